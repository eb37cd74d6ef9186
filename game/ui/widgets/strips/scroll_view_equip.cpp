/*
 * Shows the player's equipment for one part at a time and keeps track of the focused piece. A tab
 * leads to SetTab, which drops the focus and reloads the list; sorting and filtering reload it
 * too, and the list is always put together from _ePARTS, m_Filter and m_sort. A tap on a card goes
 * through OnClickItem to UpdateEquipInv, which redraws the cards and tells the owner through
 * m_actChangeFocus.
 */
#include "game/ui/widgets/strips/scroll_view_equip.h"

#include "engine/base/format.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/tables/settings_records.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/equipment/bag/popup_expand_inven.h"
#include "game/ui/equipment/bag/popup_sale_equip_multi.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/cards/equip_thumbnail.h"
#include "game/ui/widgets/strips/popup_filter_select.h"
#include "game/ui/widgets/strips/scroll_order_view.h"

namespace zorvane {

using engine::bound;

COMPONENT(ScrollView_Equip_Tab)
COMPONENT(ScrollView_Invitation_Tab)
COMPONENT(ScrollView_Equip)

void ScrollView_Equip_Tab::Init() {
    ButtonTab::Init();
    // A tab with PARTS::NONE stands for no single part, so its icon keeps the sprite from the
    // layout.
    const engine::Ref<engine::Object> icon = m_ePARTS == PARTS::NONE ? nullptr : object().find("Icon");
    if (icon) setSprite(icon->get<engine::Sprite>(), partSprite(m_ePARTS));
}

void ScrollView_Equip_Tab::OnClick() {
    ButtonTab::OnClick();
    ACT_CLICK_EQUIP(m_ePARTS);
}

void ScrollView_Invitation_Tab::Init() {
    Button_ChangeState::Init();
    onClick(m_BtnTap, this, &ScrollView_Invitation_Tab::OnClickTap);
}

void ScrollView_Equip::created() {
    OwnedStrip::created();
    // Tapping a tab reports its part, and SetTab then updates the state of all tabs together.
    for (const auto& tab : m_Tabs) tab->ACT_CLICK_EQUIP = bound(this, [this](PARTS part) { SetTab(part); });
}

void ScrollView_Equip::SetData(PARTS part, engine::Action<UserEquipmentPtr> changed) {
    if (changed) m_actChangeFocus = std::move(changed);
    // This also fills the list, so a new action has to be stored before it.
    SetTab(part);
    SetOrderButtonState();
}

void ScrollView_Equip::SetTab(PARTS part) {
    _ePARTS = part;
    for (const auto& tab : m_Tabs) tab->ActiveButton(tab->PART_TYPE() == part);
    // The focus is dropped without a call to m_actChangeFocus; the owner hears only of a newly
    // focused piece.
    curEquipData.reset();
    InitScrollView();
}

void ScrollView_Equip::initSelectItem() {
    curEquipData.reset();
    // Unlike InitScrollView, this leaves the list at its scroll position.
    UpdateEquipList(CUIListView::Scroll::Stay);
}

void ScrollView_Equip::UpdateEquipList(CUIListView::Scroll scroll) {
    const zvUserData& user = account().userData;
    const UserEquipments& owned = user.GetUserEquipmentItemList();
    // Counts everything owned, not just what the part and filter let through: 120 pieces in 200
    // slots read "120/200" on each tab.
    setText(m_lblItemCount, engine::format("{0}/{1}", owned.size(), user.teamInfoData.CurrentInventorySlot));
    if (owned.empty()) curEquipData.reset();

    // The part, filter and sort are applied anew on each call, so whoever changes one of them has
    // to come through here.
    _ListView.Show<EquipThumbnail>("EquipThumbnail", inStripOrder(owned, _ePARTS, m_Filter, m_sort),
                                   std::bind_front(&ScrollView_Equip::UpdateEquipThumbSlot, this), scroll);
}

void ScrollView_Equip::UpdateEquipThumbSlot(EquipThumbnail& card, const UserEquipmentPtr& equipment, int index) {
    card.SetSelect(isFocused(equipment));
    card.UpdateButton(index, equipment, bound(this, &ScrollView_Equip::OnClickItem));
    card.ActiveEquipState();
    card.DisAbleGrowStone(false);
}

void ScrollView_Equip::OnClickItem(int, UserEquipmentPtr equipment) {
    // A tap on the focused piece is ignored, so the owner is not told twice of the same one.
    if (equipment && !isFocused(equipment)) UpdateEquipInv(std::move(equipment));
}

bool ScrollView_Equip::isFocused(const UserEquipmentPtr& equipment) const {
    // Compared by Sn, not by pointer, so the focus still matches when the account holds another
    // object for the same piece.
    return curEquipData && curEquipData->Sn == equipment->Sn;
}

void ScrollView_Equip::UpdateEquipInv(UserEquipmentPtr equipment) {
    // Set before the refresh, because UpdateEquipThumbSlot asks isFocused, which reads it.
    curEquipData = std::move(equipment);
    RefreshData();
    m_actChangeFocus(curEquipData);
}

void ScrollView_Equip::OnClickOrder() { openSortMenu<ScrollOrderView_Equip>(m_BtnOrder, sortChosen())->SetData(true); }

void ScrollView_Equip::OnClickFilter() {
    // With false, the buttons for the kind of item are disabled, though their flags still count.
    // The tabs choose the part, which goes to the list separately.
    editFilter(*this, m_Filter, false, [this] { InitScrollView(); });
}

void ScrollView_Equip::OnClickSale() {
    if (const auto popup = windows().ShowPopup<PopupSaleEquipMulti>()) popup->SetData();
}

void ScrollView_Equip::OnClickExpand() { PopupExpandInven::Offer(PopupExpandInven::eExpandType::Equip); }

}  // namespace zorvane
