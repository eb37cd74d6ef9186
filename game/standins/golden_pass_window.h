#pragma once

#include "game/ui/framework/base_main_window.h"

namespace zorvane {

// Shows nothing of its own yet.
class GoldenPassWindow : public BaseMainWindow {
    FIELDS(GoldenPassWindow, BaseMainWindow)
public:
    void Init() override { _windowName = EWINDOW_NAME::GoldenPassWindow; }
};

}  // namespace zorvane
