/*
 * Forwards an exit click to the action stored in `info` and ignores button updates.
 */
#pragma once

#include "game/match/hud/zv_in_game_ui_object.h"

namespace zorvane {

class UIIconTitleValuePatternObject;

// Shows nothing.
class ZVInGameUIAutoBattleProgressObject : public ZVInGameUIObject {
    FIELDS(ZVInGameUIAutoBattleProgressObject, ZVInGameUIObject)
public:
    // Whoever uses the object fills these in; only onClickExitAutoBattle is run by this class, so
    // it must be set before the click arrives.
    struct ObjectInfo {
        engine::Action<> onClickShowAutoBattlePopup, onClickExitAutoBattle, onClickPowerSaveMode;
    } info;
    struct UIInfo {
        engine::Ref<UIIconTitleValuePatternObject> UIHeadPattern;
    } uiInfo;
    void UpdateViewAutoBattleButton(bool /*inBool*/) {}
    void onClickExitAutoBattle() { info.onClickExitAutoBattle(); }
};

}  // namespace zorvane
