#include "game/standins/screens.h"

#include "game/ui/framework/window_manager.h"

namespace zorvane {

COMPONENT(LobbyWindow)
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
COMPONENT(PopupNaviMenu)
COMPONENT(PopupAdvice)

bool LobbyWindow::OnClickBackButton() { return bool(windows().ShowPopupApplicationClose()); }

}  // namespace zorvane
