#include "game/standins/screens.h"

namespace zorvane {

COMPONENT(ShopWindow)
COMPONENT(MissionWindow)
COMPONENT(PlayerWindow)
COMPONENT(PopupShopBuy)
COMPONENT(PopupShopResult)
COMPONENT(PopupBag)
COMPONENT(PopupExpandInven)
COMPONENT(PopupPlayerView)
COMPONENT(PopupSalePlayerMulti)
COMPONENT(PopupSaleEquipMulti)
COMPONENT(PopupChatView)
COMPONENT(PopupMail)
COMPONENT(PopupAdvice)

}  // namespace zorvane
