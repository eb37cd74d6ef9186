/*
 * Declares the popup that lists the player's belongings in tabs, with one scroll view and one show
 * method for each kind of content. OnClickTabBag and outside callers share SetData as the way to a
 * tab, while SetEnterState reaches one by names. The chosen tab, part, item kind, sorting, filter
 * and ticket order are kept as fields, so they last between redraws of the same popup.
 */
#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/ui/equipment/bag/bag_lists.h"
#include "game/ui/framework/popup_base.h"
#include "game/ui/widgets/lists/ui_list_view.h"
#include "game/ui/widgets/strips/ticket_order.h"

namespace zorvane {

// Names are enough here because the header uses these classes only inside engine::Ref and as
// reference parameters. Code that touches their members must include their own headers.
class EquipThumbnail;
class InvitationThumbnail;
class ItemThumbnail;
class PlayerAllEquipItem;
class ScrollView_Equip_Tab;
class TabBar;

// The values double as tab positions, since OnClickTabBag casts the pressed index to this enum:
// index 2 becomes SubItem. Reordering the tabs means renumbering here. None lies outside the
// positions and is what m_eTab starts with.
ENUM(eTabBag, None = -1, WearingEquip = 0, Equip = 1, SubItem = 2, AwayTicket = 3)

// All that the player owns besides characters. The bag only reads the account: the popups that it opens change it, and
// it is drawn anew when they have closed.
class PopupBag : public PopupBase {
    FIELDS(PopupBag, PopupBase, m_Tabs, m_PanelFilterEquip, m_listFilterEquip, m_PanelFilterItem, m_lblMessage,
           m_Player_ScrollView, m_Equip_ScrollView, m_Item_ScrollView, m_Invitation_ScrollView, m_lblTotalValue,
           m_BtnOrder, m_BtnOrderLabel, m_BtnOrderArrow, m_BtnFilter, m_BtnExpand, m_BtnSale)
public:
    using eTabBag = zorvane::eTabBag;
    using eTabItem = zorvane::eTabItem;

    void Init() override;
    void SetData(eTabBag eTabState);
    // The name of a tab, and that of a part or of a kind of sub items.
    void SetEnterState(const std::string& depth1, const std::string& depth2) override;
    void Refresh() override;
    static PARTS ConvertPartTypeInShorCutDepth(std::string_view depth);

    void OnClickTabBag(int index) { SetData(eTabBag(index)); }
    void OnClickTabEquip(PARTS part);
    void OnClickTabItem(int index);

    void OnClickOrder();
    void OnClickOrderView(eSORT kind);
    void OnClickFilter();
    void OnClickSale();
    void OnClickExpand();

    void OnClickinvitationOrder();
    void OnClickinvitatioOrder(eInvitationOrder order);
    void OnClickinvitationSell();
    void OnClickinvitationExpand();

    // These three are static: they get the tapped object as an argument and have no popup instance
    // whose tab, sorting or filter they could read.
    static void OnClickEquip(int index, UserEquipmentPtr item);
    static void OnClickItem(int index, UserItemPtr stack);
    static void OnClickInvitation(int index, UserInvitationPtr ticket);

    void enabled() override;

private:
    void choosePart(PARTS part);
    void InitView();
    void InitScrollView();
    void showWearers();
    void showEquipment();
    void showSubItems();
    void showTickets();
    void UpdateEquipPlayerThumbSlot(PlayerAllEquipItem& row, const UserCharacterPtr& character);
    static void UpdateNonEquipThumbSlot(EquipThumbnail& card, const UserEquipmentPtr& item, int index);
    static void UpdateItemThumbSlot(ItemThumbnail& card, const UserItemPtr& stack, int index);
    static void UpdateInvitationThumbSlot(InvitationThumbnail& card, const UserInvitationPtr& ticket, int index);
    void showMessage(bool isEmpty, std::string_view textId);
    // held is unsigned and places signed, so comparing them directly would turn a negative places
    // into a huge number.
    void showCount(size_t held, int places, bool warns = false);

    engine::Ref<TabBar> m_Tabs, m_PanelFilterItem;
    engine::Ref<engine::Object> m_PanelFilterEquip, m_BtnOrderArrow;
    std::vector<engine::Ref<ScrollView_Equip_Tab>> m_listFilterEquip;
    CUIListView m_Player_ScrollView, m_Equip_ScrollView, m_Item_ScrollView, m_Invitation_ScrollView;
    engine::Ref<engine::Label> m_lblMessage, m_lblTotalValue, m_BtnOrderLabel;
    engine::Ref<engine::Button> m_BtnOrder, m_BtnFilter, m_BtnExpand, m_BtnSale;  // of equipment or of tickets

    eTabBag m_eTab = eTabBag::None;
    PARTS m_eTabParts{};
    eTabItem m_eTabItem = eTabItem::All;
    SortChoice m_sort;
    EquipFilterInfo m_Filter;
    TicketOrder m_ticketOrder;
};

}  // namespace zorvane
