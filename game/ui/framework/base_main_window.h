#pragma once

#include <vector>

#include "game/ui/framework/base_window.h"

namespace zorvane {

class BaseSubWindow;

// A window with a stack of others inside. While one of those is open, it stands for the main window: the main content
// is hidden, and what the main window is told goes on to the topmost.
class BaseMainWindow : public BaseWindow {
    FIELDS(BaseMainWindow, BaseWindow, subWindowParent, mainWindowParent)
public:
    bool IsMainWindow() const override { return true; }
    bool ShouldUseCustomTopButton() const override { return false; }
    void OnEnterWindow() override;
    void OnStartWindow() override;
    void OnPauseWindow() override;
    void OnExitWindow() override;

    virtual void PushSubWindow(engine::Ref<BaseSubWindow> sub);
    // False when none was open.
    virtual bool PopSubWindow();
    virtual void HideSubWindowsByNextWindow(const BaseSubWindow& next);
    virtual void ResetUtilWindowOpenState() {}
    virtual void PopAllSubWindow();
    // Shows and enters a window inside, or covers and hides it.
    void SetWindowActive(engine::Ref<BaseSubWindow> sub, bool active);

    engine::Ref<engine::Object> subWindowParent;
    engine::Ref<engine::Object> mainWindowParent;

    void created() override;

private:
    engine::Ref<BaseSubWindow> topSubWindow();
    void showMainContent(bool shown);

    std::vector<engine::Ref<BaseSubWindow>> _subWindowList;  // the topmost first
};

}  // namespace zorvane
