/*
 * Trades a ring, a second item, gold and sub items for the ring of the next grade. SetEquipData
 * finds the upgrade row, fills the before and after cards and drops any earlier material. The
 * material button opens PopupMaterialEquip, whose choice comes back through ACT_CONFIRM into
 * SetMaterialEquip, and that prices everything again. OnClickLimitBreak sends both serials;
 * success is passed on through ACT_UPGRADE and failure closes the popup. Pricing reads
 * upgradeData, so SetEquipData has to come first.
 */
#include "game/ui/equipment/growth/popup_equip_upgrade.h"

#include "engine/base/format.h"
#include "engine/widgets/touch.h"
#include "game/account/models/user_equipment_info_data.h"
#include "game/account/sorted_lists.h"
#include "game/account/zv_user_data.h"
#include "game/app/common/zorvane_util.h"
#include "game/app/state/user_info.h"
#include "game/net/protocol/payload_records.h"
#include "game/net/requests/equipment_requests.h"
#include "game/tables/numbered_fields.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/equipment/detail/popup_equip_detail.h"
#include "game/ui/equipment/equip_parts.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/widgets/cards/equip_thumbnail.h"
#include "game/ui/widgets/forms/growth_cost.h"
#include "game/ui/widgets/forms/stat_row.h"
#include "game/ui/widgets/widget_states.h"

namespace zorvane {

using engine::bound;
using engine::format;
using engine::toText;

COMPONENT(EquipUpgradeView)
COMPONENT(PopupEquipUpgrade)
COMPONENT(PopupMaterialEquip)

void EquipUpgradeView::Show(const Row<JItem_EquipData>& row, int openedNodes) {
    object().setActive(bool(row));
    if (!row) return;
    const int nodes = tables().GetEquipNodeMapCount(row->NodeType, row->Rarity, row->Grade);
    m_Thumb->UpdateView(row);
    // Both cards get the ring's own count of opened nodes, so it is capped at what this row has:
    // 12 opened on a row with 10 nodes reads 10/10.
    setText(m_Node, format("{0}/{1}", std::min(openedNodes, nodes), nodes));
    // The value is that of level 1, not of the ring's present level.
    if (m_MainStat) m_MainStat->Show(GetUIText(row->MainStatType), toText(atLevel(row->MainStat, 1), "N0"));

    // The list is a local copy, so erasing from it leaves the table as it was.
    auto options = tables().GetTableData<TABLEDATA::JEquipOption>();
    std::erase_if(options, [&](const auto& option) { return option->OptionGroupId != row->RandomOptionGroup; });
    for (size_t i = 0; i < m_SubStatList.size(); ++i) {
        // Stat rows beyond the options are hidden: with four rows and two options, rows 2 and 3
        // go. Options beyond the rows are not shown.
        show(m_SubStatList[i], i < options.size());
        if (i >= options.size()) continue;
        const bool isPlain = isBaseStat(ZorvaneUtil::EnumParse<eCharacterStat>(options[i]->StatType));
        m_SubStatList[i]->Show(GetUIText(options[i]->StatType),
                               toText(options[i]->StartSetValue) + (isPlain ? "" : " %"));
    }
}

void PopupEquipUpgrade::Init() {
    PopupBase::Init();
    onClick(m_btnLimitBreak, this, &PopupEquipUpgrade::OnClickLimitBreak);
    onClick(m_btnMaterial, this, &PopupEquipUpgrade::OnClicknMaterialEquip);
    for (const auto& slot : m_SubItems) slot->ACT_CLICK = bound(this, &PopupEquipUpgrade::OnClickSubItem);
    // The button below the card takes the touch.
    m_MaterialEquip->object().getBelow<engine::BoxCollider>()->setEnabled(false);
}

void PopupEquipUpgrade::Refresh() {
    PopupBase::Refresh();
    showPrice();
}

// The after card uses UpgradeID as an item id and the same opened nodes. The closing
// SetMaterialEquip also prices the upgrade, so upgradeData must be set before it.
void PopupEquipUpgrade::SetEquipData(UserEquipmentPtr inData) {
    if (!inData) return OnClickClose();
    m_beforEquip = std::move(inData);
    const ItemEquipInfo& ring = m_beforEquip->TABLE();
    upgradeData = tables().GetEquipUpgradeData(ring.UpgradeID());
    m_Before->Show(ring.row(), m_beforEquip->NodeMapCount());
    m_After->Show(tables().GetItemEquipData(ring.UpgradeID()), m_beforEquip->NodeMapCount());
    SetMaterialEquip(nullptr);
}

// Serves both the reset and the picker's answer. None is a valid choice: it hides the card and
// leaves the upgrade button disabled.
void PopupEquipUpgrade::SetMaterialEquip(UserEquipmentPtr materialEquip) {
    m_MaterialEquipInfo = materialEquip;
    if (materialEquip)
        m_MaterialEquip->Show(materialEquip->TABLE().row(), materialEquip->NodeMapCount());
    else
        hide(m_MaterialEquip);
    showPrice();
}

void PopupEquipUpgrade::showPrice() {
    // ShowAll fills the slots as well as telling whether the items suffice. It runs on its own
    // line because inside the && below it would be skipped when no material is chosen, and the
    // slots would go stale.
    const bool hasItems =
        EquipMaterialSlot::ShowAll(m_SubItems, materialsOf(*upgradeData), EquipMaterialSlot::Price::Upgrade);
    const bool isShort = !hasGold(upgradeData->GoldCost);
    showCost(m_GoodsLabel, toText(upgradeData->GoldCost, "N0"), isShort);
    ZorvaneUtil::SetButtonEnable(m_btnLimitBreak, m_MaterialEquipInfo && hasItems && !isShort);
}

void PopupEquipUpgrade::OnClickSubItem(int itemId) {
    offerBadgeRecipe(*tables().GetItemSubData(itemId), "ToastMsg_LimitedBundlingInfo");
}

void PopupEquipUpgrade::OnClicknMaterialEquip() {
    const auto popup = m_beforEquip ? windows().ShowPopup<PopupMaterialEquip>() : nullptr;
    if (!popup) return;
    popup->SetData(m_beforEquip, m_MaterialEquipInfo);
    popup->ACT_CONFIRM = bound(this, &PopupEquipUpgrade::SetMaterialEquip);
}

void PopupEquipUpgrade::OnClickLimitBreak() {
    if (!m_MaterialEquipInfo) return;
    const auto answered = bound(this, [this](bool isSuccess, const UserEquipItem*) {
        isSuccess ? Answer(ACT_UPGRADE, m_beforEquip->Sn) : OnClickClose();
    });
    // The upgraded ring goes by the serial of the one before, so the answer needs nothing from the
    // item it is handed.
    testPhotonServer::RequestEquipUpgrade(m_beforEquip->Sn, m_MaterialEquipInfo->Sn, answered);
}

// m_EquipData and m_accepted must be filled before the two lists are built, since both are read
// from them. Ids without a table row are dropped.
void PopupMaterialEquip::SetData(UserEquipmentPtr data, UserEquipmentPtr selectData) {
    m_EquipData = std::move(data);
    m_SelectEquipData = std::move(selectData);
    m_accepted.clear();
    const auto upgrade = tables().GetEquipUpgradeData(m_EquipData->TABLE().UpgradeID());
    for (const int id : upgrade->NeedEquipItem)
        if (auto row = tables().GetItemEquipData(id)) m_accepted.push_back(std::move(row));
    UpdateAbleEquipThumb();
    InitScrollView();
}

void PopupMaterialEquip::Refresh() {
    PopupConfirm::Refresh();
    m_ScrollView.Refresh();
}

void PopupMaterialEquip::UpdateAbleEquipThumb() {
    // Sorts a copy, so m_accepted keeps the table's order. The sort is stable: rarities 2, 4, 4
    // become 4, 4, 2 with the two fours in their old order.
    Rows<JItem_EquipData> kinds = m_accepted;
    std::ranges::stable_sort(kinds, std::greater(), [](const auto& row) { return row->Rarity; });
    m_AblePlayerGrid.Show<EquipThumbnail>(
        "EquipThumbnail", std::move(kinds),
        [](EquipThumbnail& card, const Row<JItem_EquipData>& row) { card.UpdateView(row); });
}

void PopupMaterialEquip::InitScrollView() {
    m_ScrollView.Show<EquipThumbnail>("EquipThumbnail", UpdateEquipList(),
                                      std::bind_front(&PopupMaterialEquip::UpdateEquipThumbSlot, this));
}

UserEquipments PopupMaterialEquip::UpdateEquipList() const {
    UserEquipments items;
    // The ring being upgraded may itself be of an accepted kind, so it is kept out by its serial.
    for (const auto& kind : m_accepted)
        for (const UserEquipmentPtr& item : account().userData.GetUserEquipmentItemList())
            if (item->ItemId == kind->Id && item->Sn != m_EquipData->Sn) items.push_back(item);
    return GetUserEquipmentItemListSort(items, eSORT::GRADE, false);
}

void PopupMaterialEquip::UpdateEquipThumbSlot(EquipThumbnail& card, const UserEquipmentPtr& item, int index) {
    card.UpdateButton(index, item, bound(this, &PopupMaterialEquip::OnClickItem));
    card.SetSelect(isChosen(*item));
    veilIfBound(card);
}

// Goes by serial rather than by pointer, so the mark holds even if the list hands out another
// object for the same item.
bool PopupMaterialEquip::isChosen(const UserEquipmentInfoData& item) const {
    return m_SelectEquipData && m_SelectEquipData->Sn == item.Sn;
}

void PopupMaterialEquip::OnClickItem(int, UserEquipmentPtr data) {
    if (!data) return;
    if (data->IsEquiped()) return toast("ToastMsg_WearingEquip");
    if (data->IsPreset()) return toast("EquipmentPreset_ToastMsg_Registered_Item_No_Material");
    // The lock popup's answer rebuilds the list but selects nothing, so the item takes another
    // tap.
    if (data->IsLock) return PopupEquipLock::Offer(data, bound(this, [this](int64_t) { InitScrollView(); }));
    // A second tap on the chosen item clears the choice, and confirming then hands back none.
    m_SelectEquipData = isChosen(*data) ? nullptr : data;
    m_ScrollView.Refresh();
}

}  // namespace zorvane
