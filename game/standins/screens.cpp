#include "game/standins/screens.h"

namespace zorvane {

COMPONENT(PopupChatView)
COMPONENT(PopupMail)
COMPONENT(PopupAdvice)

}  // namespace zorvane
