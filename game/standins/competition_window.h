#pragma once

#include "game/ui/framework/base_main_window.h"

namespace zorvane {

// Shows nothing of its own yet.
class CompetitionWindow : public BaseMainWindow {
    FIELDS(CompetitionWindow, BaseMainWindow)
public:
    void Init() override { _windowName = EWINDOW_NAME::CompetitionWindow; }
};

}  // namespace zorvane
