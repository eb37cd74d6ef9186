#include "game/standins/screens.h"

namespace zorvane {

COMPONENT(MissionWindow)
COMPONENT(PopupChatView)
COMPONENT(PopupMail)
COMPONENT(PopupAdvice)

}  // namespace zorvane
