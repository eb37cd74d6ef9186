#pragma once

#include "game/ui/framework/base_main_window.h"

namespace zorvane {

// Shows nothing of its own yet.
class ChallengeWindow : public BaseMainWindow {
    FIELDS(ChallengeWindow, BaseMainWindow)
public:
    void Init() override { _windowName = EWINDOW_NAME::ChallengeWindow; }
};

}  // namespace zorvane
