#pragma once

#include "game/ui/framework/base_main_window.h"

namespace zorvane {

// Shows nothing of its own yet.
class SubQuestWindow : public BaseMainWindow {
    FIELDS(SubQuestWindow, BaseMainWindow)
public:
    void Init() override { _windowName = EWINDOW_NAME::SubQuestWindow; }
};

}  // namespace zorvane
