#pragma once

#include "game/ui/framework/base_main_window.h"

namespace zorvane {

// Shows nothing of its own yet.
class ArbeitWindow : public BaseMainWindow {
    FIELDS(ArbeitWindow, BaseMainWindow)
public:
    void Init() override { _windowName = EWINDOW_NAME::ArbeitWindow; }
};

}  // namespace zorvane
