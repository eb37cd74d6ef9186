/*
 * Runs the bag popup, in which each tab has a list of its own. SetData is the common way to
 * redraw: it records the tab, InitView then shows the matching widgets and sets what the shared
 * buttons do, and InitScrollView fills that tab's list from the account. The lists are filled with
 * Scroll::Stay, so handlers that change the order or the selection call RepositionScrollView
 * themselves before they redraw.
 */
#include "game/ui/equipment/bag/popup_bag.h"

#include "engine/base/format.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/content/zv_resource_manager.h"
#include "game/ui/equipment/bag/popup_expand_inven.h"
#include "game/ui/equipment/bag/popup_sale_equip_multi.h"
#include "game/ui/equipment/bag/popup_sub_item.h"
#include "game/ui/equipment/detail/player_all_equip_item.h"
#include "game/ui/equipment/detail/popup_equip_detail.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/leagues/away/invitation_popups.h"
#include "game/ui/leagues/away/ticket_widgets.h"
#include "game/ui/widgets/cards/equip_thumbnail.h"
#include "game/ui/widgets/cards/item_thumbnail.h"
#include "game/ui/widgets/forms/tab_bar.h"
#include "game/ui/widgets/strips/popup_filter_select.h"
#include "game/ui/widgets/strips/scroll_order_view.h"
#include "game/ui/widgets/strips/scroll_view_equip.h"

namespace zorvane {

using engine::bound;
using Scroll = CUIListView::Scroll;

COMPONENT(PopupBag)

void PopupBag::Init() {
    PopupBase::Init();
    m_Tabs->ACT_SELECT = bound(this, &PopupBag::OnClickTabBag);
    m_PanelFilterItem->ACT_SELECT = bound(this, &PopupBag::OnClickTabItem);
    for (const auto& tab : m_listFilterEquip) tab->ACT_CLICK_EQUIP = bound(this, &PopupBag::OnClickTabEquip);
    onClick(m_BtnFilter, this, &PopupBag::OnClickFilter);
    InitView();
}

void PopupBag::enabled() {
    // Draws the tab anew each time the popup is enabled, so changes made elsewhere show up, but
    // not before a tab has been set.
    if (m_eTab != eTabBag::None) SetData(m_eTab);
}

void PopupBag::Refresh() {
    PopupBase::Refresh();
    SetData(m_eTab);
}

void PopupBag::SetData(eTabBag eTabState) {
    m_eTab = eTabState;
    InitView();
    InitScrollView();
}

void PopupBag::SetEnterState(const std::string& depth1, const std::string& depth2) {
    // The tab to fall back on when depth1 names none; that is only logged, and the bag still
    // opens.
    eTabBag tab = eTabBag::WearingEquip;
    if (!engine::parseEnum(depth1, tab)) engine::logInfo("Not Found Enum : " + depth1 + " " + depth2);
    // The second word means an item tab or an equipment part, depending on the first. Both must be
    // settled before SetData, which draws from them.
    if (tab == eTabBag::SubItem) engine::parseEnum(depth2, m_eTabItem);
    if (tab == eTabBag::Equip) choosePart(ConvertPartTypeInShorCutDepth(depth2));
    SetData(tab);
}

PARTS PopupBag::ConvertPartTypeInShorCutDepth(std::string_view depth) {
    static constexpr std::string_view kWords[] = {"Armor", "Gloves", "KneePads", "HairBand", "Shoes", "Ring"};
    const auto word = std::ranges::find(kWords, depth);
    // The place in the list plus one is the part's value: "Armor" gives 1 and "Ring" 6, and any
    // other word gives NONE. The words must therefore stay in the order of PARTS.
    return word == std::end(kWords) ? PARTS::NONE : PARTS(word - kWords + 1);
}

void PopupBag::InitView() {
    const bool isEquipment = m_eTab == eTabBag::Equip;
    const bool isTickets = m_eTab == eTabBag::AwayTicket;
    m_Tabs->Select(static_cast<int>(m_eTab));
    // The lists stand in the order of eTabBag's values, counted from 0; changing one order without
    // the other would show the wrong list.
    for (int tab = 0;
         CUIListView * list : {&m_Player_ScrollView, &m_Equip_ScrollView, &m_Item_ScrollView, &m_Invitation_ScrollView})
        show(list->m_ItemList, m_eTab == eTabBag(tab++));

    show(m_PanelFilterEquip, isEquipment);
    // Marks the part that was last chosen, which is why choosePart keeps it beside the filter.
    for (const auto& tab : m_listFilterEquip) tab->ActiveButton(tab->PART_TYPE() == m_eTabParts);
    show(m_PanelFilterItem, m_eTab == eTabBag::SubItem);
    m_PanelFilterItem->Select(static_cast<int>(m_eTabItem));

    // The tab of worn equipment sets no count, so the label is hidden rather than left with
    // another tab's numbers.
    show(m_lblTotalValue, m_eTab != eTabBag::WearingEquip);
    show(m_BtnFilter, isEquipment);
    show(m_BtnOrder, isEquipment || isTickets);
    // The worn equipment tab has these two buttons as well, where they act on equipment; only the
    // order button is missing there.
    for (const auto& button : {m_BtnSale, m_BtnExpand})
        show(button, isEquipment || isTickets || m_eTab == eTabBag::WearingEquip);
    // Equipment and tickets share these three buttons, so their actions are set with each draw to
    // suit the open tab.
    onClick(m_BtnOrder, this, isTickets ? &PopupBag::OnClickinvitationOrder : &PopupBag::OnClickOrder);
    onClick(m_BtnSale, this, isTickets ? &PopupBag::OnClickinvitationSell : &PopupBag::OnClickSale);
    onClick(m_BtnExpand, this, isTickets ? &PopupBag::OnClickinvitationExpand : &PopupBag::OnClickExpand);
    // Label and arrow are taken from the same order that the button changes; tickets and equipment
    // each remember their own.
    showOrder(m_BtnOrderLabel, m_BtnOrderArrow, isTickets ? m_ticketOrder.text() : m_sort.text(),
              isTickets ? m_ticketOrder.isTurned : m_sort.isUp);
}

void PopupBag::InitScrollView() {
    switch (m_eTab) {
        case eTabBag::WearingEquip:
            return showWearers();
        case eTabBag::Equip:
            return showEquipment();
        case eTabBag::SubItem:
            return showSubItems();
        case eTabBag::AwayTicket:
            return showTickets();
        case eTabBag::None:
            return;
    }
}

void PopupBag::showWearers() {
    UserCharacters shown = wearers(account().userData.GetUserCharacterList());
    // Has to read the list before it is moved into the view below; the other tabs keep to this
    // order too.
    showMessage(shown.empty(), "Inventory_Message_Wearing");
    m_Player_ScrollView.Show<PlayerAllEquipItem>("PlayerAllEquipItem", std::move(shown),
                                                 std::bind_front(&PopupBag::UpdateEquipPlayerThumbSlot, this),
                                                 Scroll::Stay);
}

void PopupBag::UpdateEquipPlayerThumbSlot(PlayerAllEquipItem& row, const UserCharacterPtr& character) {
    row.SetData(character);
    // Following a row to the player's window closes the bag.
    row.ACT_MOVE_PLAYERWINDOW = bound(this, &PopupBag::OnClickClose);
}

void PopupBag::showEquipment() {
    const zvUserData& user = account().userData;
    UserEquipments shown = inBagOrder(user.GetUserEquipmentItemList(), m_Filter, m_sort);
    showMessage(shown.empty(), "Inventory_Message_Equip");
    // Counts all equipment held, not what the filter leaves: with 120 held and 15 shown it still
    // says 120.
    showCount(user.GetUserEquipmentItemList().size(), user.teamInfoData.CurrentInventorySlot);
    m_Equip_ScrollView.Show<EquipThumbnail>("EquipThumbnail", std::move(shown), &UpdateNonEquipThumbSlot, Scroll::Stay);
}

// Static, as is its click handler, so the cards need no reference to the popup.
void PopupBag::UpdateNonEquipThumbSlot(EquipThumbnail& card, const UserEquipmentPtr& item, int index) {
    card.UpdateButton(index, item, &OnClickEquip);
    card.ActiveEquipState(true);
}

void PopupBag::showSubItems() {
    const zvUserData& user = account().userData;
    UserItems shown = stacksOf(user.GetUserItemList(), m_eTabItem);
    showMessage(shown.empty(), "Inventory_Message_Item");
    // Counts the listed entries of the open item tab after splitting, so one item that fills three
    // stacks counts as 3.
    showCount(shown.size(), user.teamInfoData.CurrentInventorySlot);
    m_Item_ScrollView.Show<ItemThumbnail>("ItemThumbnail", std::move(shown), &UpdateItemThumbSlot, Scroll::Stay);
}

void PopupBag::UpdateItemThumbSlot(ItemThumbnail& card, const UserItemPtr& stack, int index) {
    card.UpdateButton(index, stack, &OnClickItem);
}

void PopupBag::showTickets() {
    const zvUserData& user = account().userData;
    UserInvitations shown = m_ticketOrder.sorted(user.GetUserInvitationList());
    const int places = user.teamInfoData.CurrentInvitationSlot;
    showMessage(shown.empty(), "AwayGame_NotTicket");
    // Warns only beyond the limit: 30 tickets in 30 places stay plain, the 31st turns the number
    // red.
    showCount(shown.size(), places, std::ssize(shown) > places);
    m_Invitation_ScrollView.Show<InvitationThumbnail>("InvitationThumbnail", std::move(shown),
                                                      &UpdateInvitationThumbSlot, Scroll::Stay);
}

void PopupBag::UpdateInvitationThumbSlot(InvitationThumbnail& card, const UserInvitationPtr& ticket, int index) {
    card.UpdateButton(index, ticket, &OnClickInvitation, -1, false);
}

void PopupBag::showMessage(bool isEmpty, std::string_view textId) {
    // Set for a filled list as well, since all tabs share the label and another one's message may
    // still be in it.
    setText(m_lblMessage, isEmpty ? GetUIText(textId) : "");
}

void PopupBag::showCount(size_t held, int places, bool warns) {
    // Only the number held is coloured, not the places.
    setText(m_lblTotalValue, engine::format(warns ? "[FF2424]{0}[-]/{1}" : "{0}/{1}", held, places));
}

// A part takes the place of those that were chosen in the filter, and leaves its other flags.
void PopupBag::choosePart(PARTS part) {
    // The field marks the button and the filter picks the items, so the two have to change
    // together.
    m_eTabParts = part;
    filterByPart(m_Filter, part);
}

void PopupBag::OnClickTabEquip(PARTS part) {
    choosePart(part);
    m_Equip_ScrollView.RepositionScrollView();
    SetData(m_eTab);
}

void PopupBag::OnClickTabItem(int index) {
    // Stored first, as SetData reads it both to mark the tab and to choose the items.
    m_eTabItem = eTabItem(index);
    m_Item_ScrollView.RepositionScrollView();
    SetData(m_eTab);
}

void PopupBag::OnClickOrder() {
    openSortMenu<ScrollOrderView_Equip>(m_BtnOrder, bound(this, &PopupBag::OnClickOrderView))->SetData(true);
}

void PopupBag::OnClickOrderView(eSORT kind) {
    m_sort.choose(kind);
    m_Equip_ScrollView.RepositionScrollView();
    SetData(m_eTab);
}

void PopupBag::OnClickFilter() {
    // The filter is handed over itself, and this callback only sees to the scroll position.
    editFilter(*this, m_Filter, true, [this] { m_Equip_ScrollView.RepositionScrollView(); });
}

void PopupBag::OnClickSale() {
    if (const auto popup = windows().ShowPopup<PopupSaleEquipMulti>()) popup->SetData();
}

void PopupBag::OnClickExpand() { PopupExpandInven::Offer(PopupExpandInven::eExpandType::Equip); }

void PopupBag::OnClickinvitationOrder() {
    // Opens over the same button as the equipment's sort menu, but its choice goes to
    // m_ticketOrder and leaves m_sort alone.
    InvitationOrder::OpenOver(m_BtnOrder, bound(this, &PopupBag::OnClickinvitatioOrder));
}

void PopupBag::OnClickinvitatioOrder(eInvitationOrder order) {
    m_ticketOrder.choose(order);
    m_Invitation_ScrollView.RepositionScrollView();
    SetData(m_eTab);
}

void PopupBag::OnClickinvitationSell() {
    // The sale starts with the kind of order chosen here; its direction is not passed on.
    if (const auto popup = windows().ShowPopup<PopupInvitationSell>()) popup->SetData(m_ticketOrder.kind);
}

void PopupBag::OnClickinvitationExpand() { PopupExpandInven::Offer(PopupExpandInven::eExpandType::Invitation); }

void PopupBag::OnClickEquip(int, UserEquipmentPtr item) { ShowEquipDetailpopup(std::move(item)); }

void PopupBag::OnClickItem(int, UserItemPtr stack) {
    // A card without a stack opens nothing.
    if (const auto popup = stack ? windows().ShowPopup<PopupSubItemInfo>() : nullptr) popup->SetInfo(stack);
}

// A sale there needs no word back: the bag is drawn anew when it is on top again.
void PopupBag::OnClickInvitation(int, UserInvitationPtr ticket) {
    if (const auto popup = ticket ? windows().ShowPopup<PopupInvitationInfo>() : nullptr) popup->SetData(ticket, {});
}

}  // namespace zorvane
