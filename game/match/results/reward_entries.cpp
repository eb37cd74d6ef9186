/*
 * Turns the gains of a match into a flat list of entries to show, leaving out what the page
 * presents apart, such as event gifts and rewards for levels. The own amounts are worked out
 * first, and whatever is then empty is dropped while the list is built. Entries of one kind can
 * afterwards be merged with pileUp.
 */
#include "game/match/results/reward_entries.h"

#include "game/net/protocol/enums.h"

namespace zorvane {

namespace {

// With 50 shoes gained, 30 of them for levels, and stageShoes at 5, this gives 50 + 5 - 30 = 25.
// stageShoes counts only if the level rewards contain shoes.
int ownGoods(const UserGoods& gained, const ShownApart& apart) {
    int count = gained.goodsCount;
    const std::vector<UserGoods>& ofLevels = apart.levelRewards.goodsList;
    if (const auto found = std::ranges::find(ofLevels, gained.goodsId, &UserGoods::goodsId); found != ofLevels.end())
        count += (GoodsId(gained.goodsId) == GoodsId::SHOES ? apart.stageShoes : 0) - found->goodsCount;
    return gained.goodsId == apart.eventGoods.goodsId ? count - apart.eventGoods.goodsCount : count;
}

int ownSubItems(const UserSubItem& gained, const ShownApart& apart) {
    return gained.itemCount - (gained.itemId == apart.eventSubItem.itemId ? apart.eventSubItem.itemCount : 0);
}

}  // namespace

RewardInfos rewardEntries(const RewardDatabase& gains, const ShownApart& apart) {
    using enum ProductType;
    RewardInfos entries;
    const auto add = [&](ProductType type, int id, int count, bool isEvent = false) {
        // Drops unset event gifts as well as gains used up by the subtraction: 10 gained with 10
        // from the event leaves 0 and no entry.
        if (id > 0 && count > 0) entries.emplace_back(type, id, count, isEvent);
    };
    // Event gifts come first and carry the flag, so goods gained both ways appear as two entries.
    add(GOODS, apart.eventGoods.goodsId, apart.eventGoods.goodsCount, true);
    add(SUB_ITEM, apart.eventSubItem.itemId, apart.eventSubItem.itemCount, true);
    for (const UserGoods& goods : gains.goodsList) add(GOODS, goods.goodsId, ownGoods(goods, apart));
    for (const UserCharacterExp& character : gains.characterList) add(CHARACTER, character.characterId, 1);
    for (const UserEquipItem& item : gains.equipItemList) add(EQUIP_ITEM, item.itemId, 1);
    for (const UserSubItem& item : gains.subItemList) add(SUB_ITEM, item.itemId, ownSubItems(item, apart));
    return entries;
}

// The event flag is not compared: 3 and 2 of the same thing become 5 in the older entry, which
// keeps its own flag.
void pileUp(RewardInfos& entries, const RewardInfo& reward) {
    const auto pile = std::ranges::find_if(
        entries, [&](const RewardInfo& entry) { return entry.type == reward.type && entry.id == reward.id; });
    if (pile == entries.end())
        entries.push_back(reward);
    else
        pile->count += reward.count;
}

}  // namespace zorvane
