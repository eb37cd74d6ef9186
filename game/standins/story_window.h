#pragma once

#include "game/ui/framework/base_main_window.h"

namespace zorvane {

// Shows nothing of its own yet.
class StoryWindow : public BaseMainWindow {
    FIELDS(StoryWindow, BaseMainWindow)
public:
    void Init() override { _windowName = EWINDOW_NAME::StoryWindow; }
};

}  // namespace zorvane
