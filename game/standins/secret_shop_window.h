#pragma once

#include "game/ui/framework/base_main_window.h"

namespace zorvane {

struct ResSecretShopList;

// Shows nothing of its own yet.
class SecretShopWindow : public BaseMainWindow {
    FIELDS(SecretShopWindow, BaseMainWindow)
public:
    void Init() override { _windowName = EWINDOW_NAME::SecretShopWindow; }
    void SetData(const ResSecretShopList&) {}
};

}  // namespace zorvane
