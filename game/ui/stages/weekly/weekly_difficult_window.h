#pragma once

#include "game/ui/framework/base_sub_window.h"
#include "game/ui/stages/weekly/weekly_items.h"
#include "game/ui/widgets/lists/ui_list_view.h"

namespace zorvane {

// The steps of one weekly trial by themselves, inside the weekly window.
class WeeklyDifficultWindow : public BaseSubWindow {
    FIELDS(WeeklyDifficultWindow, BaseSubWindow, m_DifficultScroll)
public:
    using BaseSubWindow::Init;
    void Init(engine::Ref<BaseMainWindow> inParentWindow) override;
    void OnStartWindow() override;

    // Without a step, what is shown stays.
    void SetView(const WeeklySteps& inData);

private:
    CUIListView m_DifficultScroll;
    StagePreviews m_previews;
};

}  // namespace zorvane
