// Where the window manager leads to a certain screen.

#include "engine/base/numbers.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/net/requests/arbeit_requests.h"
#include "game/net/requests/league_requests.h"
#include "game/net/requests/shop_requests.h"
#include "game/tables/settings_records.h"
#include "game/tables/shop_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/characters/player_window.h"
#include "game/ui/equipment/bag/popup_bag.h"
#include "game/ui/equipment/bag/popup_expand_inven.h"
#include "game/ui/framework/popup_message.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/missions/mission_window.h"
#include "game/ui/shop/buying/popup_shop_buy.h"
#include "game/ui/shop/shop/shop_window.h"

namespace zorvane {

using engine::Action;

namespace {

constexpr int kShoesInShop = 10001;

void openBag(PopupBag::eTabBag tab) {
    // ShowPopup can give null, in which case no tab is set.
    if (const auto bag = windows().ShowPopup<PopupBag>()) bag->SetData(tab);
}

// Says that there is no room left: the player can tidy up or, as long as there are some, buy more places.
void tellFull(std::string_view messageId, std::string_view tidyId, void (*tidy)(), std::string_view buyId,
              void (PopupExpandInven::*buy)(), bool offersMore) {
    // The three callers differ in texts, in the tidy action and in which PopupExpandInven method
    // prepares the purchase; the rest of the notice is built here.
    const auto popup = windows().ShowPopup<Popup_Message>();
    if (!popup) return;
    // Wraps an action so that the notice closes before the action runs. The next window or popup
    // then opens over the view that lay below the notice, not over the notice itself. The popup
    // handle is tested again on the press, as the popup may have gone by then.
    const auto closeAnd = [popup](auto next) {
        return [popup, next] {
            if (popup) windows().ClosePopup(&popup->object());
            next();
        };
    };
    const std::string& title = GetUIText("Commodity_PopupTop_Notice");
    const std::string& message = GetUIText(messageId);
    if (offersMore) {
        const auto expand = [buy] {
            // The member pointer picks the kind of place to buy, and it is called on the popup
            // only once that is open.
            if (const auto shop = windows().ShowPopup<PopupExpandInven>()) ((*shop).*buy)();
        };
        // Buying takes the confirm side and tidying the close side, so both buttons lead
        // somewhere. Without an offer, tidying moves to the confirm side.
        popup->SetData(title, message, closeAnd(expand), closeAnd(tidy), GetUIText(buyId), GetUIText(tidyId));
    } else {
        popup->SetData(title, message, closeAnd(tidy), GetUIText(tidyId));
    }
    popup->ActiveCloseButton(true);
}

}  // namespace

void WindowManager::ShowNotEnoughCharSlotMessagePopup() {
    const auto tidy = [] {
        if (const auto players = windows().PushWindow<PlayerWindow>())
            players->SetData(PlayerWindow::eManageTab::Info, "");
    };
    // The offer ends once the count reaches the limit: with a limit of 5, a count of 4 still shows
    // the buy button, while 5 < 5 is false and leaves just the tidy button.
    tellFull(
        "PlayerSlot_Popup_NoEnoughSlotMsg", "PlayerSlot_Popup_PlayerMenuBtn", tidy, "PlayerSlot_Popup_SlotBuyBtn",
        &PopupExpandInven::SetExpendInven_Char,
        account().userData.teamInfoData.characterSlotExpandCount < tables().GetGlobalData()->MaxCharSlotExpandCount);
}

void WindowManager::ShowNotEnoughEquipSlotMessagePopup() {
    tellFull(
        "Equipment_Popup_NoEnoughSlotMsg", "Equipment_Popup_PlayerMenuBtn", [] { openBag(PopupBag::eTabBag::Equip); },
        "Equipment_Popup_SlotBuyBtn", &PopupExpandInven::SetExpendInven_Equip,
        account().userData.teamInfoData.inventorySlotExpandCount < tables().GetGlobalData()->MaxEquipSlotExpandCount);
}

void WindowManager::ShowNotEnoughTicketSlotMessagePopup() {
    tellFull(
        "Story_Repeat_Popup_ExpandAwayGameTicketSlot", "Commodity_Button_InvenOpen",
        [] { openBag(PopupBag::eTabBag::AwayTicket); }, "Equipment_Popup_SlotBuyBtn",
        &PopupExpandInven::SetExpendInvitation,
        account().userData.teamInfoData.ticketSlotExpandCount < tables().GetGlobalData()->MaxAwayGameSlotExpandCount);
}

// The popup makes the purchase itself.
void WindowManager::ShowShoesRechargePopup() {
    const auto shop = ShowPopup<PopupShopBuy>();
    if (!shop) return;
    // The data has to follow the opening, as it is set on the popup that ShowPopup returns.
    shop->SetData({ShopType::Normal, tables().GetShopNormalData(kShoesInShop)});
    // With no confirm action set, the popup falls back on its own purchase and no caller is told
    // of it here.
    shop->ACT_CONFIRM = nullptr;
}

void WindowManager::ShortCutWindow(EWINDOW_NAME window, const std::string& depth_1, const std::string& depth_2) {
    // Text that is no number counts as 0: a depth_1 of "12" opens 12, while an empty one opens 0.
    // depth_2 has no effect for the shop.
    if (window == EWINDOW_NAME::ShopWindow) return ShopWindow::Open(engine::parseNumber<int>(depth_1).value_or(0));
    // Missions open on the daily list whatever the two depths say.
    if (window == EWINDOW_NAME::MissionWindow) {
        if (const auto missions = PushWindow<MissionWindow>()) missions->SetData(MissionType::DAILY);
        return;
    }
    // Captures by value because two of the paths below call it from a server answer, when the
    // caller's strings may no longer exist. It reaches the manager through windows() and so holds
    // no pointer to it.
    const auto open = [=] {
        if (const auto opened = windows().PushWindow(window)) opened->SetEnterState(depth_1, depth_2);
    };
    // This window waits for its server data: it opens on result 0, and another result opens
    // nothing here.
    if (window == EWINDOW_NAME::ArbeitWindow) {
        return testPhotonServer::RequestArbeitInfo([open](int, int result) {
            if (result == 0) open();
        });
    }
    // Windows that need no answer from the server open at once, before this call returns.
    if (window != EWINDOW_NAME::LeagueWindow) return open();
    // The league's state is asked for on each call, so a closed league ends in a notice and its
    // window is not pushed.
    testPhotonServer::RequestMainLeagueStatus([open](bool isOpen) {
        if (isOpen) return open();
        windows().ShowPopupConfirmMessage(GetUIText("Commodity_Msg_Notice"),
                                          GetUIText("Commodity_PopupText_ClosedMainLeague"));
    });
}

}  // namespace zorvane
