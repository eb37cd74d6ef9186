#pragma once

#include "engine/objects/callbacks.h"
#include "game/account/owned.h"
#include "game/net/protocol/enums.h"
#include "game/ui/framework/base_main_window.h"
#include "game/ui/framework/popup_base.h"

// Screens that the window framework leads to. They open and show nothing of their own.
namespace zorvane {

class PopupAdvice : public PopupBase {
    FIELDS(PopupAdvice, PopupBase)
public:
    void UpdateView(int /*inGrouId*/) {}
};

}  // namespace zorvane
