#pragma once

#include "game/tables/numbered_fields.h"
#include "game/tables/product_kinds.h"
#include "game/tables/settings_records.h"
#include "game/tables/shop_records.h"

// What client and server both work out from the rows of draws, the pass and the secret shop.
namespace zorvane {

ENUM(GachaType, NONE = 0, PREMIUM = 1, FRIENDSHIP = 2, ITEM = 3)

inline constexpr int kTenDraw = 10;

inline bool drawsItems(const JGacha_ConfigData& config) { return GachaType(config.GachaType) == GachaType::ITEM; }

struct DrawPrice {
    int goodsId;
    int64_t count;
};

inline DrawPrice priceOf(const JGacha_ConfigData& config, int draws) {
    if (draws == kTenDraw) return {config.TenGachaGoodsId, config.TenGachaCost};
    return {config.OneGachaGoodsId, int64_t{config.OneGachaCost} * draws};
}

// A draw may overfill the player's room, up to the largest that can be bought.
inline int mostCharacters(const JGlobalDataData& rules) {
    return rules.DefaultCharSlot + rules.MaxCharSlotExpandCount * rules.BuyCharSlot;
}

// The two places of a level's track; empty ones have no type.
inline ProductAmounts passRewards(const JGoldenPassRewardData& row, bool isHigh) {
    return isHigh ? highRewardsOf(row) : normalRewardsOf(row);
}

// Row n of JSecretShopLevel tells what ends level n. `rowOf` finds one by its id.
template <class RowOf>
int secretShopLevel(int accountLevel, size_t rowCount, RowOf rowOf) {
    int level = 1;
    for (int id = 1; id <= static_cast<int>(rowCount); ++id)
        if (const auto row = rowOf(id); row && accountLevel >= row->RequireAccountLevel) level = row->CurrentLv;
    return level;
}

}  // namespace zorvane
