/*
 * Answers each request for a story dialog with null, whatever the stage.
 */
#pragma once

#include "game/match/hud/zv_in_game_ui_manager.h"

namespace zorvane {

// No stage has a dialog.
class zvPopupStoryDialog : public engine::Component {
    FIELDS(zvPopupStoryDialog, engine::Component)
public:
    // Callers must test the result before they set dialogFinishListener, and must go on by
    // themselves, as no dialog will report its end.
    static engine::Ref<zvPopupStoryDialog> DoShowPopup(StoryIngameType, eInGameRule, int /*stageId*/,
                                                       const engine::Ref<engine::Object>& /*parent*/) {
        return nullptr;
    }
    engine::Action<> dialogFinishListener;
    void InitViewData() {}
    void OnClickBackKey() {}
};

}  // namespace zorvane
