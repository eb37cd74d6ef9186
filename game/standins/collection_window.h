#pragma once

#include "game/ui/framework/base_main_window.h"

namespace zorvane {

// Shows nothing of its own yet.
class CollectionWindow : public BaseMainWindow {
    FIELDS(CollectionWindow, BaseMainWindow)
public:
    void Init() override { _windowName = EWINDOW_NAME::CollectionWindow; }
};

}  // namespace zorvane
