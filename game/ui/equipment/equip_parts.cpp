/*
 * Small pieces that the equipment screens share: looking up, copying and making items, wording
 * stats and prices, and filling headings and material slots. Items come from the account by
 * serial, while copies and new items are separate objects that the account does not hold. For a
 * price, ShowAll passes each slot its material, and the slots report whether the player has
 * enough.
 */
#include "game/ui/equipment/equip_parts.h"

#include "engine/base/format.h"
#include "engine/base/lists.h"
#include "game/account/zv_user_data.h"
#include "game/app/common/products.h"
#include "game/app/state/user_info.h"
#include "game/net/protocol/payload_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/widgets/cards/equip_thumbnail.h"
#include "game/ui/widgets/kind_looks.h"
#include "game/ui/widgets/price_texts.h"
#include "game/ui/widgets/rewards/reward_lists.h"
#include "game/ui/widgets/rewards/reward_thumbnail.h"
#include "game/ui/widgets/scopes.h"
#include "game/ui/widgets/tooltips/tool_tip_reward.h"

namespace zorvane {

using engine::bound;
using engine::format;
using engine::Ref;
using engine::toText;

COMPONENT(EquipHeading)
COMPONENT(EquipMaterialSlot)

namespace {

// Words the held and needed counts as each price wants them. With 1200 held of 3000, Reinforcement
// gives "[ff0000]1,200[-]/3,000"; with enough held the colour tags are gone.
std::string countText(EquipMaterialSlot::Price price, int held, int needed) {
    using enum EquipMaterialSlot::Price;
    const bool isShort = held < needed;
    const std::string& worded = GetUIText("Commodity_ItemAccount");
    switch (price) {
        case Reinforcement:
            return format(isShort ? "[ff0000]{0:N0}[-]/{1:N0}" : "{0:N0}/{1:N0}", held, needed);
        case Upgrade:
            return materialCountText(held, needed);
        case Node:
            // The inner format builds the text, the outer one puts the whole of it in red or
            // black. Recipe instead reddens the held count alone.
            return format(isShort ? Constants::COLOR_TEXT_RED_CODE : Constants::COLOR_TEXT_BLACK_CODE,
                          format(worded, toText(held, "N0"), toText(needed, "N0")));
        case Recipe:
            return format(worded, redIf(isShort, toText(held, "N0")), needed);
    }
    return "";
}

}  // namespace

UserEquipmentPtr ownedItem(int64_t serial) { return account().userData.GetUserEquipmentItem(serial); }

UserEquipmentPtr copyOf(const UserEquipmentInfoData& item) {
    // A new object, not a second pointer to the same item, so later changes to the item do not
    // reach the copy.
    auto copy = std::make_shared<UserEquipmentInfoData>();
    copy->ConvertUserEquipmentItemInfoData(item);
    return copy;
}

UserEquipmentPtr newEquipment(int equipId) {
    auto item = std::make_shared<UserEquipmentInfoData>();
    item->ConvertUserEquipmentItemInfoData(UserEquipItem{.itemId = equipId, .level = 1});
    return item;
}

std::string statValueText(const UserEquipmentInfoData::StatInfo& stat) {
    // Base stats are plain numbers, the others are percentages.
    return isBaseStat(stat.eType) ? toText(stat.Value) : percentText(toText(stat.Value));
}

bool hasGold(int cost) { return account().userData.teamInfoData.GetGoodsCount(GoodsId::GOLD) >= cost; }

void veilIfBound(EquipThumbnail& card) {
    card.ActiveEquipState(true);
    // The card must already show an item, as INFO is read unchecked. The lock comes first: an item
    // both locked and in a preset gets only the lock mark.
    if (card.INFO()->IsLock)
        card.ActiveLockState(true);
    else if (card.INFO()->IsPreset())
        card.ActivePresetState(true);
}

void explainAsReward(EquipThumbnail& card) {
    // Both callbacks share the holder, so the release closes the very tooltip that the press
    // opened. It lives as long as the card keeps either of them.
    const auto holder = std::make_shared<ScopedObject>();
    card.ACT_LONG_PRESS_REWARD = [holder](const RewardInfo& reward, engine::Vec3 place) {
        if (const auto tip = openToolTip<ToolTipReward>(*holder)) tip->SetData(reward, place);
    };
    card.LONG_PRESS_END = [holder] { holder->close(); };
}

void EquipHeading::Show(const UserEquipmentPtr& item, bool isColoured) {
    m_Thumb->UpdateView(item);
    // Without an item the labels are cleared by hand, so that the texts of the previous one do not
    // linger.
    if (!item) {
        for (const auto& label : {m_lblName, m_lblRare, m_lblDesc}) setText(label, "");
        return;
    }
    const ItemEquipInfo& row = item->TABLE();
    setText(m_lblName, isColoured ? ZorvaneUtil::GetEquipColorName(row) : row.NAME());
    setText(m_lblRare, isColoured ? ZorvaneUtil::GetEquipColorRarity(row) : row.getRarityText());
    setText(m_lblDesc, row.DESC());
}

bool EquipMaterialSlot::ShowAll(const std::vector<Ref<EquipMaterialSlot>>& slots,
                                const std::vector<ProductAmount>& materials, Price price) {
    bool isEnough = true;
    // Uses &= rather than &&, so that the slots after a short one are still filled. Materials past
    // the last slot are neither shown nor counted.
    for (size_t i = 0; i < slots.size(); ++i) isEnough &= slots[i]->SetData(engine::valueAt(materials, i), price);
    return isEnough;
}

bool EquipMaterialSlot::SetData(const ProductAmount& material, Price price) {
    const bool isNeeded = bool(tables().GetItemSubData(material.id));
    object().setActive(isNeeded);
    // A hidden slot counts as paid, otherwise a price with fewer materials than slots could not be
    // met.
    if (!isNeeded) return true;
    const int held = heldCount(material.type, material.id);
    // The id is captured by value, because the material is only a reference and may be gone by the
    // time of the click.
    m_Thumb->UpdateView(0, RewardInfo(material.type, material.id, 0),
                        bound(this, [this, id = material.id](int, const RewardInfo&) { ACT_CLICK(id); }));
    // The card's own count is switched off, as the label below tells both held and needed.
    m_Thumb->ActiveCount(false);
    setText(m_lblName, GetProductName(material.type, material.id));
    setText(m_lblCount, countText(price, held, material.count));
    return held >= material.count;
}

}  // namespace zorvane
