/*
 * Runs three popups around one item: its details, the question before a sale and the offer to
 * unlock it. The details popup keeps a single panel, of the kind that fits the item, and swaps it
 * when the kind changes. The other two store their item in SetData and hand it, or its serial, to
 * ACT_CONFIRM; the unlock popup does so only after the server has agreed.
 */
#include "game/ui/equipment/detail/popup_equip_detail.h"

#include "engine/base/format.h"
#include "engine/layouts/template.h"
#include "game/account/models/user_equipment_info_data.h"
#include "game/net/requests/equipment_requests.h"
#include "game/tables/product_kinds.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/equipment/detail/equip_detail_view.h"
#include "game/ui/equipment/equip_parts.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/widgets/cards/equip_thumbnail.h"

namespace zorvane {

using engine::bound;
using engine::format;
using engine::Ref;
using engine::toText;

COMPONENT(PopupEquipDetail)
COMPONENT(PopupSaleEquip)
COMPONENT(PopupEquipLock)

template <class View>
Ref<View> PopupEquipDetail::viewOfKind() {
    // A panel of the right kind is used again and keeps the close callback it got when it was
    // made.
    if (const Ref<View> shown = object().getBelow<View>()) return shown;
    // The panel of the other kind goes at once, so that two never hang below the popup together.
    if (const auto other = object().getBelow<EquipDetailBase>()) other->object().destroyNow();
    // The template is found by the class name, so renaming a view class means renaming its
    // template too.
    const Ref<engine::Object> made = engine::instantiate(engine::typeName<View>(), &m_Panel->object());
    const Ref<View> view = made->get<View>();
    view->ACT_CLOSE = bound(this, [this] { OnClickClose(); });
    return view;
}

// No item goes to the ordinary panel, which empties itself.
void PopupEquipDetail::SetData(UserEquipmentPtr info) {
    m_info = std::move(info);
    if (m_info && m_info->TABLE().IS_GROWSTONE())
        viewOfKind<EquipDetailView_GrowStone>()->SetData(m_info);
    else
        viewOfKind<EquipDetailView>()->SetData(m_info, nullptr);
}

void PopupEquipDetail::SetClose() {
    // The callback and the item are copied first, so that nothing of the popup is read after the
    // base has closed it.
    const engine::Action<int64_t> refresh = ACT_REFRESH;
    const UserEquipmentPtr item = m_info;
    PopupBase::SetClose();
    if (item) refresh(item->Sn);
}

void PopupEquipDetail::Refresh() {
    PopupBase::Refresh();
    // Looks the item up again by serial, as the stored one may be outdated. If the account no
    // longer has it, the panel stays as it is.
    if (const UserEquipmentPtr current = m_info ? ownedItem(m_info->Sn) : nullptr) SetData(current);
}

void ShowEquipDetailpopup(UserEquipmentPtr item) {
    if (const auto popup = item ? windows().ShowPopup<PopupEquipDetail>() : nullptr) popup->SetData(std::move(item));
}

void showSalePrice(const UserEquipmentInfoData& item, const Ref<engine::Texture>& icon,
                   const Ref<engine::Label>& count) {
    const ItemEquipInfo& row = item.TABLE();
    // Only a price in goods loads an icon; for other kinds the texture keeps what it had, while
    // the count is written in any case.
    if (ProductType(row.SELL_PRODUCT_TYPE()) == ProductType::GOODS)
        loadInto(icon, tables().GetGoodsData(row.SELL_REWARD_ID())->ItemIcon);
    setText(count, toText(row.SELL_REWARD_COUNT(), "N0"));
}

void PopupSaleEquip::SetData(UserEquipmentPtr data) {
    if (!data) return OnClickClose();
    m_EquipData = std::move(data);
    const ItemEquipInfo& row = m_EquipData->TABLE();
    setText(m_lblTitle, GetUIText(row.IS_GROWSTONE() ? "Commodity_PopupTop_SellInfo" : "Commodity_PopupTop_EquipSell"));
    setText(m_lblMessage, format(GetUIText("Commodity_PopupText_EquipItem"), row.NAME()));
    showSalePrice(*m_EquipData, m_txtGold, m_lblValue);
}

void PopupEquipLock::Offer(UserEquipmentPtr item, engine::Action<int64_t> unlocked, std::string_view textId) {
    const auto popup = windows().ShowPopup<PopupEquipLock>();
    if (!popup) return;
    // The callback is set before SetData, which may close the popup straight away when the item is
    // not locked.
    popup->ACT_CONFIRM = std::move(unlocked);
    popup->SetData(std::move(item), GetUIText(textId));
}

void PopupEquipLock::SetData(UserEquipmentPtr inEquipData) { SetData(std::move(inEquipData), GetUIText(kQuestion)); }

void PopupEquipLock::SetData(UserEquipmentPtr inEquipData, std::string_view _msg) {
    if (!inEquipData || !inEquipData->IsLock) return OnClickClose();
    m_Data = std::move(inEquipData);
    m_Thumb->UpdateView(m_Data);
    setText(m_lblMessage, _msg);
}

void PopupEquipLock::OnClickConfirm() {
    if (!m_Data) return;
    testPhotonServer::RequestEquipItemLock(m_Data, bound(this, [this](bool isSuccess) {
                                               // On failure no answer is given and the popup keeps
                                               // its item, so the player can confirm again.
                                               if (isSuccess) Answer(ACT_CONFIRM, m_Data->Sn);
                                           }));
}

}  // namespace zorvane
