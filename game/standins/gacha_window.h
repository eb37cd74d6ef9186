#pragma once

#include "game/ui/framework/base_main_window.h"

namespace zorvane {

struct ResGachaTutorialInfo;

// Shows nothing of its own yet.
class GachaWindow : public BaseMainWindow {
    FIELDS(GachaWindow, BaseMainWindow)
public:
    void Init() override { _windowName = EWINDOW_NAME::GachaWindow; }
    void SetData(int /*configId*/) {}
    void SetResemara(const ResGachaTutorialInfo&) {}
};

}  // namespace zorvane
