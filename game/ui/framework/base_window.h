#pragma once

#include <string>

#include "game/ui/framework/base_view.h"

namespace zorvane {

enum class EWINDOW_NAME : int;

// A full screen outside a match. It is made once and then kept, so that it first shows what it showed last: the opener
// fills it after `OnEnterWindow` and `OnStartWindow` have run.
//
// Screens redraw in `OnStartWindow`: it runs whenever nothing covers the window any more.
class BaseWindow : public BaseView {
    FIELDS(BaseWindow, BaseView)
    HANDLERS(TryToPopWindow)
public:
    EWINDOW_NAME mWindowName() const { return _windowName; }

    // Once, after the object is made.
    virtual void Init() { _windowName = {}; }
    virtual void Close() {}
    virtual bool IsMainWindow() const { return false; }
    virtual bool IsSubWindow() const { return false; }
    // Shortcuts choose a tab or an item with these.
    virtual void SetEnterState(const std::string& Depth1, const std::string& Depth2) {
        SetEnterState(Depth1, Depth2, {});
    }
    virtual void SetEnterState(const std::string& Depth1, const std::string& Depth2, const std::string& Depth3);
    virtual bool ShouldUseCustomTopButton() const { return true; }
    virtual bool IsWindowActive() const { return object().activeSelf(); }

    virtual void OnEnterWindow();    // it becomes the current window; leads to one of the next two
    virtual void OnStartWindow();    // nothing lies over it
    virtual void OnPauseWindow();    // a popup lies over it
    virtual void OnHideWindow();     // another window inside the same main window covers it
    virtual void OnExitWindow();     // it is left
    virtual void OnRestoreWindow();  // the player is back from a match

    bool TryToPopWindow();
    void ActiveTween();  // plays its entrance again

    void enabled() override;

protected:
    // Each window tells its name in `Init`.
    EWINDOW_NAME _windowName{};
};

}  // namespace zorvane
