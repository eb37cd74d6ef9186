/*
 * Gathers rewards from product lists, table rows and bundles into one flat list, and finds out how
 * a reward looks and how many of it the player holds. rewardLook() picks the table by type and
 * tries the types without a case of their own as reward groups. RewardRow lays a list out as a
 * centred line of cards, which it keeps between calls.
 */
#include "game/ui/widgets/rewards/reward_lists.h"

#include "engine/base/format.h"
#include "engine/layouts/template.h"
#include "game/account/models/user_item_info_data.h"
#include "game/account/zv_user_data.h"
#include "game/app/common/products.h"
#include "game/app/state/user_info.h"
#include "game/net/protocol/game_common.h"
#include "game/net/protocol/payload_records.h"
#include "game/tables/character_records.h"
#include "game/tables/item_records.h"
#include "game/tables/league_records.h"
#include "game/tables/shop_records.h"
#include "game/tables/stage_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/widgets/rewards/reward_thumbnail.h"

namespace zorvane {

COMPONENT(RewardRow)

namespace {

constexpr float kCardSize = 112;

std::string_view kindOfGroup(ProductType type) {
    constexpr std::pair<ProductType, std::string_view> kinds[] = {
        {ProductType::GOODS, "Commodity_Goods"},
        {ProductType::EQUIP_ITEM, "Commodity_TopBar_Player_Equip"},
        {ProductType::SUB_ITEM, "Inventory_Item_Normal"},
        {ProductType::CHARACTER, "Commodity_Character"}};
    for (const auto& [kind, textId] : kinds)
        if (kind == type) return textId;
    return {};
}

// The type of the group's own row decides the kind shown, not the type that the caller asked for.
std::optional<RewardLook> lookOfGroup(int id) {
    const Row<JRewardGroupData> group = tables().GetRewardGroupData(id);
    if (!group) return {};
    return RewardLook{group->DisplayIcon, GetUIText(kindOfGroup(ProductType(group->ProductType))),
                      GetUIText(group->NameId), GetUIText(group->DiscriptionId)};
}

}  // namespace

RewardInfos rewardInfos(const ProductAmounts& amounts) {
    RewardInfos rewards;
    // Only the id decides: an entry with a count of 0 still becomes a reward, one with an id of 0
    // does not.
    for (const ProductAmount& amount : amounts)
        if (amount.id > 0) rewards.emplace_back(amount.type, amount.id, amount.count);
    return rewards;
}

RewardInfos rewardInfos(const JRewardData& row) { return rewardInfos(shownRewardsOf(row)); }

RewardInfos rewardInfos(const RewardDatabase& bundle) {
    RewardInfos rewards;
    // Generic, because the lists hold different records; RewardInfo needs a constructor for each
    // of them. The order of the calls below is the order of the cards, goods first and tickets
    // last.
    const auto add = [&](const auto& records) {
        for (const auto& record : records) rewards.emplace_back(record);
    };
    add(bundle.goodsList);
    add(bundle.characterList);
    add(bundle.equipItemList);
    add(bundle.subItemList);
    add(bundle.ticketList);
    return rewards;
}

std::optional<RewardLook> rewardLook(ProductType type, int id) {
    // The member pointers name the columns for icon and description, which differ from table to
    // table. A missing row ends here, before anything is read from it.
    const auto lookOf = [&](const auto& row, auto icon, auto description) -> std::optional<RewardLook> {
        if (!row) return {};
        return RewardLook{(*row).*icon, GetProductTypeText(type, id), GetProductName(type, id),
                          GetUIText((*row).*description)};
    };
    switch (type) {
        case ProductType::GOODS:
            return lookOf(tables().GetGoodsData(id), &JGoodsData::ItemIcon, &JGoodsData::DescriptionId);
        case ProductType::EQUIP_ITEM:
            return lookOf(tables().GetItemEquipData(id), &JItem_EquipData::ItemIcon, &JItem_EquipData::DescId);
        case ProductType::SUB_ITEM: {
            const Row<JItem_SubData> item = tables().GetItemSubData(id);
            auto look = lookOf(item, &JItem_SubData::ItemIcon, &JItem_SubData::DescriptionId);
            if (item->UseType == UseType::CHOICE_CHARACTER) look->kind = GetUIText("Inventory_Item_Use");
            return look;
        }
        case ProductType::CHARACTER:
            return lookOf(tables().GetCharacterData(id), &JCharacterData::CharCardThumbResource,
                          &JCharacterData::DescriptionId);
        case ProductType::USER_BUFF: {
            const Row<JPackageBuff> buff = tables().GetPackageBuffData(id);
            auto look = lookOf(buff, &JPackageBuff::PackageBuffIcon, &JPackageBuff::PackageBuffDesc);
            // A look exists only if the row does, so this test also covers the reading of the
            // buff's value, which is put into the description.
            if (look) look->description = engine::format(look->description, buff->Value);
            return look;
        }
        case ProductType::AWAY_GAME_TICKET:
            return lookOf(tables().GetItemAwayGameData(id), &JItem_AwayGameData::ItemIcon,
                          &JItem_AwayGameData::DescriptionId);
        default:
            return lookOfGroup(id);
    }
}

int heldCount(ProductType type, int id) {
    const zvUserData& user = account().userData;
    if (type == ProductType::GOODS) return user.teamInfoData.GetGoodsCount(GoodsId(id));
    // Null stands for the other types as well as for a sub item that was not found, so both end as
    // 0.
    const UserItemPtr item = type == ProductType::SUB_ITEM ? user.GetUserItem(id) : nullptr;
    return item ? item->Count : 0;
}

std::vector<engine::Ref<RewardThumbnail>> RewardRow::Show(const RewardInfos& rewards) {
    // Cards are only ever added, so the row keeps as many as its longest list needed, and the loop
    // below hides the surplus.
    while (m_cards.size() < rewards.size())
        m_cards.push_back(engine::instantiate(cardTemplate, &object())->get<RewardThumbnail>());

    const auto count = static_cast<float>(rewards.size());
    // With the default sizes, 5 rewards keep the full pitch of 120 and a scale of 1. For 8, the
    // pitch is 608 / 8 = 76 and the scale 68 / 112, about 0.61, which fills the 600 exactly. The
    // lower limit of 1 avoids a division by zero for an empty list.
    const float pitch = std::min(size + gap, (width + gap) / std::max(1.f, count)), scale = (pitch - gap) / kCardSize;
    for (size_t i = 0; i < m_cards.size(); ++i) {
        // This has to come before UpdateView(), which ignores a card that is not active.
        show(m_cards[i], i < rewards.size());
        if (i >= rewards.size()) continue;
        // Centred on the row: three cards at a pitch of 120 stand at -120, 0 and 120, two at -60
        // and 60.
        m_cards[i]->object().setPosition({pitch * (static_cast<float>(i) - (count - 1) / 2), 0, 0});
        m_cards[i]->object().setScale({scale, scale, 1});
        m_cards[i]->UpdateView(static_cast<int>(i), rewards[i], nullptr);
    }
    return {m_cards.begin(), m_cards.begin() + std::ssize(rewards)};
}

// These are the amounts as they come; entries without a positive id are dropped only by
// rewardInfos().
ProductAmounts ZorvaneUtil::GetRewardList(int rewardId) { return shownRewardsOf(*tables().GetRewardData(rewardId)); }

}  // namespace zorvane
