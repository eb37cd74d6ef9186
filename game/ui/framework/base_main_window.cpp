/*
 * Keeps a stack of windows inside a main window and passes the enter, start and pause calls to the
 * topmost one, or handles them itself when none is open. Pushing hides the main content and enters
 * the new window. Popping leaves the top one, then either enters the one below or brings the main
 * content back. Looking up the top also drops entries whose object is gone, so the list may shrink
 * between two calls.
 */
#include "game/ui/framework/base_main_window.h"

#include <algorithm>

#include "engine/layouts/skeleton.h"
#include "engine/widgets/widget.h"
#include "game/ui/framework/base_sub_window.h"
#include "game/ui/lobby/tutorial/tutorial_manager.h"

namespace zorvane {

using engine::Ref;

static const engine::DescribeSkeleton described("BaseMainWindow", {.frame = "UI/MainWindowFrame"});

void BaseMainWindow::created() {
    if (!subWindowParent) subWindowParent = object().addChild("SubWindowParent");
    showMainContent(true);
}

void BaseMainWindow::OnEnterWindow() {
    if (const Ref<BaseSubWindow> top = topSubWindow()) {
        top->OnEnterWindow();
        return OnPauseWindow();
    }
    showMainContent(true);  // a match may have ended what was open inside
    BaseWindow::OnEnterWindow();
    TutorialManager::ins()->OnEnterMainWindow(mWindowName());
}

void BaseMainWindow::OnStartWindow() {
    if (const Ref<BaseSubWindow> top = topSubWindow()) return top->OnStartWindow();
    BaseWindow::OnStartWindow();
}

void BaseMainWindow::OnPauseWindow() {
    if (const Ref<BaseSubWindow> top = topSubWindow()) return top->OnPauseWindow();
    BaseWindow::OnPauseWindow();
}

void BaseMainWindow::OnExitWindow() {
    // Popping the last window inside enters the main window again, so the base exit has to come
    // after it to stop the effects this may have started.
    PopAllSubWindow();
    BaseWindow::OnExitWindow();
}

// What the new window opens by itself lies above it, so it takes its place before it is entered.
void BaseMainWindow::PushSubWindow(Ref<BaseSubWindow> sub) {
    if (!sub) return;
    sub->object().setParent(subWindowParent, engine::Keep::Local);
    // Comes before the insert, because CLOSE_PREWINDOW hides whatever is on top; afterwards that
    // would be the new window itself.
    HideSubWindowsByNextWindow(*sub);
    // A window that is already in the list moves to the front and does not stand there twice:
    // pushing B onto A, B gives B, A.
    std::erase(_subWindowList, sub);
    _subWindowList.insert(_subWindowList.begin(), sub);
    showMainContent(false);
    SetWindowActive(sub, true);
}

bool BaseMainWindow::PopSubWindow() {
    const Ref<BaseSubWindow> top = topSubWindow();
    if (!top) {
        showMainContent(true);
        return false;
    }
    // Off the list before it is hidden and left, so that code run by those calls already finds the
    // next window on top.
    std::erase(_subWindowList, top);
    SetWindowActive(top, false);
    if (top) top->OnExitWindow();
    if (const Ref<BaseSubWindow> next = topSubWindow()) {
        SetWindowActive(next, true);
    } else {
        showMainContent(true);
        // The list is empty here, so this enters the main window itself.
        OnEnterWindow();
    }
    return true;
}

void BaseMainWindow::PopAllSubWindow() {
    // The count is taken once, so windows opened by the calls along the way cannot keep the loop
    // going. With three open it pops at most three times, and each lower one is entered before its
    // own turn comes.
    for (size_t open = _subWindowList.size(); open > 0; --open)
        if (!PopSubWindow()) break;
    showMainContent(true);
}

// Hidden windows stay in the list, so that a later pop can show them again. NONE and OVERLAP hide
// nothing.
void BaseMainWindow::HideSubWindowsByNextWindow(const BaseSubWindow& next) {
    if (next.mViewType == ESUBWINDOW_VIEW_TYPE::CLOSE_PREWINDOW) SetWindowActive(topSubWindow(), false);
    if (next.mViewType != ESUBWINDOW_VIEW_TYPE::CLOSE_ALL) return;
    // Goes through a copy, because the hide calls run window code that may change the list.
    for (const Ref<BaseSubWindow>& sub : std::vector(_subWindowList))
        if (sub && sub->isActive()) SetWindowActive(sub, false);
}

void BaseMainWindow::SetWindowActive(Ref<BaseSubWindow> sub, bool active) {
    if (!sub) return;
    if (active) {
        sub->object().setActive(true);
        if (sub) sub->OnEnterWindow();
    } else {
        sub->OnHideWindow();
        hide(sub);
    }
}

// A change of scene ends the windows inside.
Ref<BaseSubWindow> BaseMainWindow::topSubWindow() {
    std::erase_if(_subWindowList, [](const Ref<BaseSubWindow>& sub) { return !sub || sub->object().doomed(); });
    return _subWindowList.empty() ? nullptr : _subWindowList.front();
}

void BaseMainWindow::showMainContent(bool shown) {
    engine::show(mainWindowParent, shown);
    engine::show(subWindowParent, !shown);
}

}  // namespace zorvane
