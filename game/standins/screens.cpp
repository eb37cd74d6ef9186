#include "game/standins/screens.h"

namespace zorvane {

COMPONENT(ShopWindow)
COMPONENT(MissionWindow)
COMPONENT(PopupShopBuy)
COMPONENT(PopupShopResult)
COMPONENT(PopupChatView)
COMPONENT(PopupMail)
COMPONENT(PopupAdvice)

}  // namespace zorvane
