/*
 * Lets the player lay two copies of one piece of equipment into two places, previews the outcome
 * and sends the request to join them. The two serials in m_sources are the state that counts, with
 * 0 for an empty place. Clicks and the automatic join change them through replace, which redraws
 * both cards, the preview, the cost and the button. The button leads through a confirm popup to
 * the request, and a successful answer empties the places and reveals the new item.
 */
#include "game/ui/equipment/production/common_equip_product_compose.h"

#include "engine/base/format.h"
#include "engine/base/lists.h"
#include "game/account/models/user_equipment_info_data.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/net/protocol/payload_records.h"
#include "game/net/requests/equipment_requests.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/equipment/equip_classes.h"
#include "game/ui/equipment/equip_parts.h"
#include "game/ui/equipment/production/workshop_lists.h"
#include "game/ui/equipment/production/workshop_popups.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/widgets/cards/equip_thumbnail.h"
#include "game/ui/widgets/price_texts.h"
#include "game/ui/widgets/tooltips/tool_tip_owned.h"
#include "game/ui/widgets/tooltips/tool_tip_reward.h"
#include "game/ui/widgets/widget_states.h"

namespace zorvane {

using engine::bound;
using engine::Ref;
using engine::toText;

COMPONENT(Common_EquipProduct_Compose)

namespace {

// The part's number is the index, so the order of these names has to follow the numbering of
// PARTS.
std::string_view frameSprite(PARTS part) {
    constexpr std::string_view frames[] = {"",
                                           "Raid_Combine_Item_Icon_Body",
                                           "Raid_Combine_Item_Icon_Hand",
                                           "Raid_Combine_Item_Icon_Arm",
                                           "Raid_Combine_Item_Icon_Head",
                                           "Raid_Combine_Item_Icon_Foot",
                                           "Raid_Combine_Item_Icon_Ring"};
    const auto index = static_cast<size_t>(part);
    // The seven entries cover 0 to 6; without the check a part numbered 7 would read past the
    // array.
    return index < std::size(frames) ? frames[index] : "";
}

}  // namespace

void Common_EquipProduct_Compose::created() {
    using Self = Common_EquipProduct_Compose;
    onClick(m_BtnCompose, this, &Self::OnClickCompose);
    for (const auto& source : {m_Source_1, m_Source_2})
        onHold(*source, this, &Self::OnPressInvenItem, &Self::OnLongPressInvenItem);
    onHold(*m_ComposeThumb, this, &Self::OnPressAfter, &Self::OnLongPressAfter);
}

// Only the release matters here: it closes the tooltip that a long press opened. The preview card
// shares m_ToolTip, so OnPressAfter comes here too.
void Common_EquipProduct_Compose::OnPressInvenItem(bool isPress) {
    if (!isPress) m_ToolTip.close();
}

void Common_EquipProduct_Compose::OnLongPressInvenItem(const UserEquipmentPtr& item, engine::Vec3 cardPlace) {
    explainBeside(cardPlace, item, m_ToolTip);
}

// The preview is built from an id and is no owned item, so it is explained as a reward. Without an
// item no tooltip opens.
void Common_EquipProduct_Compose::OnLongPressAfter(const UserEquipmentPtr& item, engine::Vec3 cardPlace) {
    if (const auto tip = item ? openToolTip<ToolTipReward>(m_ToolTip) : nullptr)
        tip->SetData(RewardInfo(*item), cardPlace);
}

// A serial that no longer leads to an owned item is passed over, so the second source can supply
// the id when the first cannot.
int Common_EquipProduct_Compose::COMPOSE_ID() const {
    for (const int64_t serial : m_sources)
        if (const UserEquipmentPtr item = ownedItem(serial)) return item->ItemId;
    return 0;
}

void Common_EquipProduct_Compose::InitView() {
    m_sources = {};
    UpdateSource();
}

void Common_EquipProduct_Compose::SetUpdate(PARTS part) {
    // exchange stores the new part and hands back the old one, so the sources are dropped on a
    // change of part and survive a repeated call with the same one.
    if (std::exchange(m_eParstTab, part) != part) m_sources = {};
    setSprite(m_ComposeFrame, frameSprite(part));
    UpdateSource();
}

// Since 0 marks an empty place, replace(0, serial) fills the first empty one and replace(serial,
// 0) clears the one that holds it. The view is redrawn only when something was found.
bool Common_EquipProduct_Compose::replace(int64_t former, int64_t serial) {
    const auto source = std::ranges::find(m_sources, former);
    if (source == m_sources.end()) return false;
    *source = serial;
    UpdateSource();
    return true;
}

void Common_EquipProduct_Compose::InputInvenItem(const UserEquipmentInfoData& item) {
    // The first source fixes the equipment: while one lies there, an item with another id is
    // ignored without a message.
    if (COMPOSE_ID() != 0 && COMPOSE_ID() != item.ItemId) return;
    // The order makes this a toggle. Clearing is tried first, so a second click on a source takes
    // it out instead of laying it in twice; the toast comes only when the item is new and no place
    // is empty.
    if (!replace(item.Sn, 0) && !replace(0, item.Sn)) toast("ToastMsg_Equipment_Slot_Full");
}

void Common_EquipProduct_Compose::OnClickSource(int, UserEquipmentPtr item) {
    if (item) RemoveInvenItem(item->Sn);
}

void Common_EquipProduct_Compose::RemoveInvenItem(int64_t serial) {
    replace(serial, 0);
    ACT_REFRESH_INVEN();
}

void Common_EquipProduct_Compose::AutoJoinItem(const UserEquipments& list) {
    // Taken once before the loop. A source already laid in decides the id; otherwise the list
    // does, and free items 7, 9, 9 give 9.
    const int id = COMPOSE_ID() != 0 ? COMPOSE_ID() : findComposeId(list);
    for (const UserEquipmentPtr& item : list) {
        const bool fits =
            item->ItemId == id && equipClassOf(*item) == EquipClass::Free && !engine::contains(m_sources, item->Sn);
        // The first fitting item that finds no empty place ends the search; a lone source gets
        // just one partner.
        if (fits && !replace(0, item->Sn)) break;
    }
    ACT_REFRESH_INVEN();
}

void Common_EquipProduct_Compose::UpdateSource() {
    const auto clicked = bound(this, &Common_EquipProduct_Compose::OnClickSource);
    // Line and card are hidden for an empty place, and the card is filled only when there is an
    // item to show.
    const auto showSource = [&](int index, const Ref<EquipThumbnail>& card, const Ref<engine::Object>& line) {
        const UserEquipmentPtr item = ownedItem(m_sources[index]);
        show(line, item != nullptr);
        show(card, item != nullptr);
        if (item) card->UpdateButton(index, item, clicked);
    };
    showSource(0, m_Source_1, m_ActiveLine_1);
    showSource(1, m_Source_2, m_ActiveLine_2);
    // One source is enough for the preview, because both have to be the same equipment.
    show(m_ComposeThumb, COMPOSE_ID() != 0);
    if (COMPOSE_ID() != 0) m_ComposeThumb->UpdateView(newEquipment(COMPOSE_ID()));
    UpdateComposeButton();
}

void Common_EquipProduct_Compose::UpdateComposeButton() {
    const int cost = tables().GetItemEquipData(COMPOSE_ID())->ComposeGoldCost;
    setText(m_lblComposeCost, redIf(!hasGold(cost), toText(cost, "N0")));
    // The cost turns red for lack of gold alone, while the button also needs both serials to lead
    // to owned items.
    ZorvaneUtil::SetButtonEnable(m_BtnCompose, ownedItem(SOURCE_1()) && ownedItem(SOURCE_2()) && hasGold(cost));
}

void Common_EquipProduct_Compose::OnClickCompose() {
    const auto popup = windows().ShowPopup<PopupEquipComposeConfirm>();
    if (!popup) return;
    // The serials are copied into the callback, so a confirmation sends the pair that the popup
    // was opened with, even if m_sources has changed since.
    popup->ACT_CONFIRM = bound(this, [this, sources = m_sources] { RequestEquipCompose(sources[0], sources[1]); });
    popup->SetData(SOURCE_1(), SOURCE_2());
}

void Common_EquipProduct_Compose::RequestEquipCompose(int64_t source1, int64_t source2) {
    // A failed answer leaves the sources in place. On success they are emptied before the
    // inventory refresh, so that its listeners no longer find the used serials here.
    const auto answered = bound(this, [this](bool isSuccess, const UserEquipItem* made) {
        if (!isSuccess) return;
        InitView();
        ACT_REFRESH_INVEN();
        PopupEquipRevealBase::Reveal(ePopup::PopupEquipComposeResult, made);
    });
    testPhotonServer::RequestEquipItemCompose(source1, source2, answered);
}

void Common_EquipProduct_Compose::TestShowResultPopup() {
    const UserEquipments& owned = account().userData.GetUserEquipmentItemList();
    if (owned.empty()) return;
    if (const auto popup = windows().ShowPopup<PopupEquipRevealBase>(ePopup::PopupEquipComposeResult))
        popup->SetData(owned.front());
}

}  // namespace zorvane
