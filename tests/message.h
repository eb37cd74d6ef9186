#pragma once

#include "game/ui/framework/popup_message.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"

namespace zorvane {

// The message that waits for the player's answer, or none.
inline engine::Ref<Popup_Message> shownMessage() {
    return dynamic_cast<Popup_Message*>(windows().GetPopup(ePopup::Popup_Message).get());
}

}  // namespace zorvane
