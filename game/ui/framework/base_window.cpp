/*
 * Gives full screens their default answers to being entered, covered and left. Entering updates
 * the top bar and the waiting toasts, then leads to pause if a popup is open and to start
 * otherwise. Start runs the looping effects, while pause, hide and exit stop them. These calls are
 * virtual, so entering reaches the start or pause of the derived window.
 */
#include "game/ui/framework/base_window.h"

#include "engine/base/format.h"
#include "engine/motion/widget_tween.h"
#include "game/ui/framework/window_manager/window_manager.h"

namespace zorvane {

void BaseWindow::enabled() {
    ActiveTween();
    UpdateSafeArea();
}

void BaseWindow::ActiveTween() { engine::restartTweens(object()); }

void BaseWindow::SetEnterState(const std::string& Depth1, const std::string& Depth2, const std::string& Depth3) {
    engine::logInfo(engine::format("{0} SetEnterState() {1} {2} {3}", object().name(), Depth1, Depth2, Depth3));
}

void BaseWindow::OnEnterWindow() {
    windows().UpdateTopBar(mWindowName());
    windows().ShowToastSystemWait();
    windows().IS_ACTIVE_POPUP() ? OnPauseWindow() : OnStartWindow();
}

void BaseWindow::OnStartWindow() {
    ActiveEffect(true);
    windows().UpdateNaviButton();
}
void BaseWindow::OnPauseWindow() { ActiveEffect(false); }
void BaseWindow::OnHideWindow() { ActiveEffect(false); }
void BaseWindow::OnExitWindow() { ActiveEffect(false); }
// A return from a match counts as a new entry, so the choice between start and pause is made
// again.
void BaseWindow::OnRestoreWindow() { OnEnterWindow(); }

bool BaseWindow::TryToPopWindow() { return windows().PopWindow(); }

}  // namespace zorvane
