#pragma once

#include "game/ui/framework/base_main_window.h"

namespace zorvane {

// Shows nothing of its own yet.
class FriendWindow : public BaseMainWindow {
    FIELDS(FriendWindow, BaseMainWindow)
public:
    void Init() override { _windowName = EWINDOW_NAME::FriendWindow; }
    enum class eFriendTab { FriendList = 0 };
    void UpdateData(eFriendTab) {}
};

}  // namespace zorvane
