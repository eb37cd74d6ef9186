#pragma once

#include "engine/objects/callbacks.h"
#include "game/ui/framework/base_main_window.h"

namespace zorvane {

// What happens to the windows that are already open inside the same main window.
ENUM(ESUBWINDOW_VIEW_TYPE, NONE = 0, OVERLAP = 1, CLOSE_PREWINDOW = 2, CLOSE_ALL = 3)

// A window that opens inside a main window.
class BaseSubWindow : public BaseWindow {
    FIELDS(BaseSubWindow, BaseWindow, mViewType)
public:
    bool IsSubWindow() const override { return true; }
    using BaseWindow::Init;
    // Once, after the object is made; in place of the plain `Init`.
    virtual void Init(engine::Ref<BaseMainWindow> mainWindow) { _parentMainWindow = mainWindow; }
    engine::Ref<BaseMainWindow> MAIN_WINDOW() const { return _parentMainWindow; }

    ESUBWINDOW_VIEW_TYPE mViewType = ESUBWINDOW_VIEW_TYPE::NONE;

private:
    engine::Ref<BaseMainWindow> _parentMainWindow;
};

// One that any main window may open and that tells when it is left.
class BaseCommonWindow : public BaseSubWindow {
    FIELDS(BaseCommonWindow, BaseSubWindow)
public:
    void OnExitWindow() override;

    engine::Action<> ACT_CLOSE;  // once per setting
};

}  // namespace zorvane
