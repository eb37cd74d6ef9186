#pragma once

// Fields that the tables number, such as SubItemId1 to SubItemId3, as lists. Places that a row leaves empty stay in
// the list, with the id 0.

#include <vector>

#include "game/tables/product_kinds.h"

namespace zorvane {

struct ProductAmount {
    ProductType type = ProductType::NONE;
    int id = 0;
    int count = 0;

    bool operator==(const ProductAmount&) const = default;
};
using ProductAmounts = std::vector<ProductAmount>;

// Of a mission, an achievement or a quest step.
template <class Mission>
ProductAmounts rewardsOf(const Mission& row) {
    return {{ProductType(row.RewardProductType1), row.RewardItemId1, row.RewardItemCount1},
            {ProductType(row.RewardProductType2), row.RewardItemId2, row.RewardItemCount2},
            {ProductType(row.RewardProductType3), row.RewardItemId3, row.RewardItemCount3}};
}

template <class Floor>
ProductAmounts sweepRewardsOf(const Floor& row) {
    return {{ProductType(row.SweepRewardProductType1), row.SweepRewardId1, row.SweepRewardCount1},
            {ProductType(row.SweepRewardProductType2), row.SweepRewardId2, row.SweepRewardCount2},
            {ProductType(row.SweepRewardProductType3), row.SweepRewardId3, row.SweepRewardCount3}};
}

// Of a level of the golden pass.
template <class Level>
ProductAmounts normalRewardsOf(const Level& row) {
    return {{ProductType(row.NormalRewardProductType1), row.NormalRewardItemId1, row.NormalRewardItemCount1},
            {ProductType(row.NormalRewardProductType2), row.NormalRewardItemId2, row.NormalRewardItemCount2}};
}
template <class Level>
ProductAmounts highRewardsOf(const Level& row) {
    return {{ProductType(row.HighRewardProductType1), row.HighRewardItemId1, row.HighRewardItemCount1},
            {ProductType(row.HighRewardProductType2), row.HighRewardItemId2, row.HighRewardItemCount2}};
}

// The sub items that a step, an upgrade or a recipe takes: two or three places.
template <class Price>
ProductAmounts materialsOf(const Price& row) {
    constexpr ProductType item = ProductType::SUB_ITEM;
    if constexpr (requires { row.MaterialSubItemId1; })
        return {{item, row.MaterialSubItemId1, row.MaterialSubItemCount1},
                {item, row.MaterialSubItemId2, row.MaterialSubItemCount2},
                {item, row.MaterialSubItemId3, row.MaterialSubItemCount3}};
    else if constexpr (requires { row.SubItemId3; })
        return {{item, row.SubItemId1, row.SubItemCount1},
                {item, row.SubItemId2, row.SubItemCount2},
                {item, row.SubItemId3, row.SubItemCount3}};
    else
        return {{item, row.SubItemId1, row.SubItemCount1}, {item, row.SubItemId2, row.SubItemCount2}};
}

// What a JReward row shows, without its empty places: each kind with the most that can be given, reward groups (of no
// type) without a count.
template <class Reward>
ProductAmounts shownRewardsOf(const Reward& row) {
    using enum ProductType;
    ProductAmounts all = {{GOODS, row.GoodsId1, row.GoodsCount1Max},
                          {GOODS, row.GoodsId2, row.GoodsCount2Max},
                          {GOODS, row.GoodsId3, row.GoodsCount3Max},
                          {NONE, row.RewardGroup1},
                          {NONE, row.RewardGroup2},
                          {NONE, row.RewardGroup3},
                          {CHARACTER, row.CharItemId1, row.CharCount1Max},
                          {CHARACTER, row.CharItemId2, row.CharCount2Max},
                          {CHARACTER, row.CharItemId3, row.CharCount3Max},
                          {EQUIP_ITEM, row.EquipItemId1, row.EquipCount1Max},
                          {EQUIP_ITEM, row.EquipItemId2, row.EquipCount2Max},
                          {EQUIP_ITEM, row.EquipItemId3, row.EquipCount3Max},
                          {SUB_ITEM, row.SubtemId1, row.SubCount1Max},
                          {SUB_ITEM, row.SubtemId2, row.SubCount2Max},
                          {SUB_ITEM, row.SubtemId3, row.SubCount3Max}};
    std::erase_if(all, [](const ProductAmount& amount) { return amount.id <= 0; });
    return all;
}

}  // namespace zorvane
