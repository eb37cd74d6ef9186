/*
 * Accepts the back key without acting on it. The popup reference and the page's actions are only
 * stored here, for other code to use.
 */
#pragma once

#include "game/ui/framework/popup_base.h"

namespace zorvane {

struct ResultPageInfo {
    bool isClicked = false;
    engine::Action<> onClickReplayListener, onAutoNextStagePlayListener;
};

class ZVInGameUIResultPopupObject_Story : public engine::Component {
    FIELDS(ZVInGameUIResultPopupObject_Story, engine::Component)
public:
    void OnClickBackKey() {}
    engine::Ref<PopupBase> popupBase;
};

}  // namespace zorvane
