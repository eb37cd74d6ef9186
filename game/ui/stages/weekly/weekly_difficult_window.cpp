/*
 * Shows one weekly trial's steps as a sub window, with the previews kept in a member because the
 * list goes on drawing from them after `SetView` returns.
 */
#include "game/ui/stages/weekly/weekly_difficult_window.h"

#include "game/app/state/game_manager.h"
#include "game/ui/framework/window_names.h"

namespace zorvane {

COMPONENT(WeeklyDifficultWindow)

void WeeklyDifficultWindow::Init(engine::Ref<BaseMainWindow> inParentWindow) {
    BaseSubWindow::Init(inParentWindow);
    _windowName = EWINDOW_NAME::WeeklyDifficultWindow;
}

void WeeklyDifficultWindow::OnStartWindow() {
    // In any other status the base's start is skipped as a whole.
    if (GameManager::ins()->SceneStatus == eScene_Status::OutGame) BaseSubWindow::OnStartWindow();
}

void WeeklyDifficultWindow::SetView(const WeeklySteps& inData) {
    if (!inData.empty()) showWeeklySteps(m_DifficultScroll, inData, m_previews);
}

}  // namespace zorvane
