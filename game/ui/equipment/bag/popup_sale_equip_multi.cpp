/*
 * Lets the player pick many pieces of equipment and sell them in one request. The filters decide
 * m_listUcDataSort, the list on show; m_listSelect holds the choice, and changes to it end in
 * RefreshSelectState, which redraws the total, the count, the buttons and the cards. Confirm opens
 * a second popup, whose consent sends the serials. After a successful sale the choice is emptied,
 * the list is built again and the gains are shown; a refusal changes nothing here.
 */
#include "game/ui/equipment/bag/popup_sale_equip_multi.h"

#include "engine/base/format.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/net/requests/equipment_requests.h"
#include "game/ui/equipment/bag/bag_lists.h"
#include "game/ui/equipment/detail/popup_equip_detail.h"
#include "game/ui/equipment/equip_classes.h"
#include "game/ui/equipment/equip_parts.h"
#include "game/ui/framework/button_change_state.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/widgets/cards/equip_thumbnail.h"
#include "game/ui/widgets/rewards/popup_reward.h"
#include "game/ui/widgets/tooltips/tool_tip_owned.h"
#include "game/ui/widgets/widget_states.h"

namespace zorvane {

using engine::bound;
using engine::format;

COMPONENT(PopupSaleEquipMulti)
COMPONENT(PopupSeleEquipMultiConfirm)

void PopupSaleEquipMulti::Init() {
    PopupConfirm::Init();
    m_listFilterItem.front()->ActiveButton(true);
    for (const FlagToggles* group : {&m_listFilterItem, &m_listFilterRare, &m_listFilterGrade})
        for (const auto& toggle : *group) toggle->ACT_CLICK = bound(this, &PopupSaleEquipMulti::OnClickFilter);
    onClick(m_btnAutoSelect, this, &PopupSaleEquipMulti::OnClickAutoSelect);
    onClick(m_btnAutoClear, this, &PopupSaleEquipMulti::OnClickAutoClear);
    // The table's limit replaces the 30 set in the header.
    MAX_SELL_COUNT = tables().GetGlobalData()->EquipmentBatchSelectionMaxCount;
}

// Builds the list anew from the flags but leaves m_listSelect alone, so callers that must drop the
// choice clear it first. RefreshSelectState comes last because the auto select button is judged by
// the new list.
void PopupSaleEquipMulti::UpdateEquipList(CUIListView::Scroll scroll) {
    EquipFilterInfo filter;
    filter.ITEM = flagsOf(m_listFilterItem);
    filter.RARE = flagsOf(m_listFilterRare);
    filter.GRADE = flagsOf(m_listFilterGrade);
    m_listUcDataSort = inSaleOrder(account().userData.GetUserEquipmentItemList(), filter);
    setText(m_lblMessage, m_listUcDataSort.empty() ? GetUIText("Inventory_Message_Equip") : "");
    _ScrollView.Show<EquipThumbnail>("EquipThumbnail", m_listUcDataSort,
                                     std::bind_front(&PopupSaleEquipMulti::UpdateEquipThumbSlot, this), scroll);
    RefreshSelectState();
}

void PopupSaleEquipMulti::UpdateEquipThumbSlot(EquipThumbnail& card, const UserEquipmentPtr& item, int index) {
    card.UpdateButton(index, item, bound(this, &PopupSaleEquipMulti::OnClickItem));
    // Chosen pieces are found by serial, not by pointer, so the mark holds for another object of
    // the same piece.
    card.SetSelect(bool(zvUserData::GetUserEquipmentItem(item->Sn, m_listSelect)));
    onHold(card, this, &PopupSaleEquipMulti::OnPressItem, &PopupSaleEquipMulti::OnLongPressItem);
    veilIfBound(card);
}

void PopupSaleEquipMulti::OnPressItem(bool isPress) {
    if (!isPress) m_ToolTip.close();
}

void PopupSaleEquipMulti::OnLongPressItem(const UserEquipmentPtr& item, engine::Vec3 cardPlace) {
    explainBeside(cardPlace, item, m_ToolTip);
}

void PopupSaleEquipMulti::RefreshSelectState() {
    int64_t total = 0;
    for (const UserEquipmentPtr& item : m_listSelect) total += item->TABLE().SELL_REWARD_COUNT();
    setText(m_lblTotalValue, engine::toText(total, "N0"));
    // The second number counts all equipment owned, not just what the filters let through.
    setText(m_lblSelectState, format(GetUIText("Commodity_PopupText_EquipSelectCount"), m_listSelect.size(),
                                     account().userData.GetUserEquipmentItemList().size()));
    ZorvaneUtil::SetButtonEnable(m_btnConfirm, !m_listSelect.empty());
    // Tries an empty choice with a limit of 1: the button thus depends on the list alone, not on
    // what is already chosen.
    ZorvaneUtil::SetButtonEnable(m_btnAutoSelect, !filledUp({}, m_listUcDataSort, 1).empty());
    _ScrollView.Refresh();
}

void PopupSaleEquipMulti::OnClickItem(int, UserEquipmentPtr data) {
    if (!data) return;
    // A press on a chosen piece takes it out before the class is looked at, so one that has been
    // locked since can still be removed.
    if (std::erase_if(m_listSelect, [&](const UserEquipmentPtr& item) { return item->Sn == data->Sn; }))
        return RefreshSelectState();
    switch (equipClassOf(*data)) {
        case EquipClass::Worn:
            return toast("ToastMsg_WearingEquip");
        case EquipClass::Locked:
            return offerUnlock(data);
        case EquipClass::Preset:
            return toast("EquipmentPreset_ToastMsg_Registered_Item_No_Sell");
        default:
            return add(data);
    }
}

void PopupSaleEquipMulti::add(UserEquipmentPtr item) {
    // With a limit of 30 and 30 chosen, the next piece is refused with a toast and the choice
    // stays as it is.
    if (std::ssize(m_listSelect) >= MAX_SELL_COUNT)
        return windows().ShowToastPopup(format(GetUIText("ToastMsg_LimitedBundlingInfo"), MAX_SELL_COUNT));
    m_listSelect.push_back(std::move(item));
    RefreshSelectState();
}

void PopupSaleEquipMulti::offerUnlock(UserEquipmentPtr item) {
    PopupEquipLock::Offer(std::move(item),
                          bound(this, [this](int64_t) { UpdateEquipList(CUIListView::Scroll::Stay); }));
}

void PopupSaleEquipMulti::OnClickFilter() {
    // Without this, pieces that the new filter hides would stay chosen and go into the sale.
    m_listSelect.clear();
    RefreshView();
}

void PopupSaleEquipMulti::OnClickAutoSelect() {
    m_listSelect = filledUp(std::move(m_listSelect), m_listUcDataSort, MAX_SELL_COUNT);
    RefreshSelectState();
}

void PopupSaleEquipMulti::OnClickAutoClear() {
    m_listSelect.clear();
    RefreshSelectState();
}

void PopupSaleEquipMulti::OnClickConfirm() {
    const auto popup = m_listSelect.empty() ? nullptr : windows().ShowPopup<PopupSeleEquipMultiConfirm>();
    if (!popup) return;
    popup->SetData(m_listSelect);
    // The copy in sold keeps the request to the pieces that this popup counted, whatever happens
    // to m_listSelect before the answer.
    popup->ACT_CONFIRM = bound(this, [this, sold = m_listSelect] { RequestEquipSale(sold); });
}

void PopupSaleEquipMulti::RequestEquipSale(const UserEquipments& sold) {
    std::vector<int64_t> serials;
    for (const UserEquipmentPtr& item : sold) serials.push_back(item->Sn);
    testPhotonServer::RequestSellEquipItem(std::move(serials), bound(this, &PopupSaleEquipMulti::ResultEquipSale));
}

void PopupSaleEquipMulti::ResultEquipSale(bool isSuccess, const RewardDatabase* reward) {
    if (!isSuccess) return;
    // Emptied before RefreshView, which would otherwise work out the total from pieces already
    // sold.
    m_listSelect.clear();
    RefreshView();
    if (reward) ShowRewardPopup(*reward, "Commodity_PopupTop_Notice");
}

void PopupSeleEquipMultiConfirm::SetData(const UserEquipments& listSelect) {
    setText(m_lblSaleCount, format(GetUIText("Commodity_PopupText_EquipSellCount"), listSelect.size()));
    setText(m_lblMessage, GetUIText("Commodity_PopupText_EquipSell"));
    setText(m_lblWarning, GetUIText(saleWarning(listSelect)));
}

}  // namespace zorvane
