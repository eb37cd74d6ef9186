#pragma once

#include "game/ui/framework/popup_base.h"

namespace zorvane {

class zvPopupStoryDialog;

// A scripted dialogue outside a match, played on the same stage as the story's.
class PopupDialog : public PopupBase {
    FIELDS(PopupDialog, PopupBase, m_stage)
public:
    // Starts the script. It never ends inside this call, not even an empty one.
    void SetData(int dialogGroupId);
    // Runs once, when the popup has closed: it may open the next one.
    engine::Action<> dialogFinishListener;

    void update() override;

private:
    void Close();

    engine::Ref<zvPopupStoryDialog> m_stage;
};

}  // namespace zorvane
