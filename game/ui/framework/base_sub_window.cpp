/*
 * Stops the window's effects on exit, then runs its close action.
 */
#include "game/ui/framework/base_sub_window.h"

#include "engine/layouts/skeleton.h"

namespace zorvane {

static const engine::DescribeSkeleton described("BaseSubWindow", {.frame = "UI/SubWindowFrame"});

void BaseCommonWindow::OnExitWindow() {
    BaseSubWindow::OnExitWindow();
    // Emptied before the call, so an action set during it is kept for the next exit.
    std::exchange(ACT_CLOSE, {})();
}

}  // namespace zorvane
