#pragma once

#include "game/ui/framework/base_main_window.h"

namespace zorvane {

// Shows nothing of its own yet.
class ClubWindow : public BaseMainWindow {
    FIELDS(ClubWindow, BaseMainWindow)
public:
    void Init() override { _windowName = EWINDOW_NAME::ClubWindow; }
};

}  // namespace zorvane
