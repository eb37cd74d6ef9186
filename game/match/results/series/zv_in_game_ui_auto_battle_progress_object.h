/*
 * Ties the bar's buttons to callbacks that the owner puts into `info`. A click handler passes its
 * button from `uiInfo` and the matching action to `press`, so the three clicks share one path. A
 * new button needs a reference in `uiInfo`, an action in `info` and a handler that joins them.
 */
#pragma once

#include "game/match/hud/zv_in_game_ui_object.h"
#include "game/ui/widgets/ui_icon_title_value_pattern_object.h"

namespace zorvane {

// The HUD's bar during a series: how far it has come, and buttons for its record, its end and power saving.
class ZVInGameUIAutoBattleProgressObject : public ZVInGameUIObject {
    FIELDS(ZVInGameUIAutoBattleProgressObject, ZVInGameUIObject)
public:
    struct ObjectInfo {
        bool isAutoBattleView = false;
        engine::Action<> onClickShowAutoBattlePopup, onClickExitAutoBattle, onClickPowerSaveMode;
    } info;
    struct UIInfo {
        engine::Ref<engine::Object> headParent, m_SpeedX2Obj, buttonParent;
        engine::Ref<UIIconTitleValuePatternObject> UIHeadPattern;
        engine::Ref<engine::Button> Button_OpenAutoBattleRewardInfoPopup, Button_ExitAutoBattle, Button_PowerSaveMode;
    } uiInfo;

    void UpdateViewAutoBattleButton(bool inBool);
    void DoShowAutoBattleButton();

    void onClickAutoBattleRewardInfoPopup() {
        press(uiInfo.Button_OpenAutoBattleRewardInfoPopup, info.onClickShowAutoBattlePopup);
    }
    void onClickExitAutoBattle() { press(uiInfo.Button_ExitAutoBattle, info.onClickExitAutoBattle); }
    void onClickPowerSaveMode() { press(uiInfo.Button_PowerSaveMode, info.onClickPowerSaveMode); }

    void created() override;

private:
    // Being const, it cannot replace the members of `info` or `uiInfo`; state that a press should
    // change has to be handled elsewhere.
    void press(const engine::Ref<engine::Button>& button, const engine::Action<>& action) const;
};

}  // namespace zorvane
