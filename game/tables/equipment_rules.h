/*
 * Works out what equipment is worth as feeding material, whether a piece fits a production recipe,
 * and which state a node of a ring's map is in. Nothing is stored here: callers pass the table
 * rows and a predicate that tells which nodes are opened, and nodeStateOf combines the smaller
 * node checks.
 */
#pragma once

#include <algorithm>
#include <functional>

#include "engine/base/numbers.h"
#include "game/tables/item_records.h"
#include "game/tables/settings_records.h"

// How equipment grows, from table rows alone: the screens promise by these rules, and the server keeps the promise by
// them.
namespace zorvane {

inline constexpr int kMostEquipMaterials = 10;
inline constexpr int kTopReinforcement = 10;

// What a material is worth to an item, with the share of its own experience that it passes on.
inline int equipMaterialExp(const JGlobalDataData& rules, const JItem_EquipData& material, int materialTotalExp,
                            const JItem_EquipData& target) {
    float worth = static_cast<float>(material.EquipExp);
    // The bonus raises only the material's own EquipExp, not the experience passed on. With
    // EquipExp 100, bonus 20, rate 50 and 300 total experience, matching parts give 120 + 150 =
    // 270.
    if (material.Parts == target.Parts) worth *= 1 + static_cast<float>(rules.EquipPartsExpBonus) * 0.01f;
    return engine::toInt(worth +
                         static_cast<float>(rules.ReduceExpRate) * 0.01f * static_cast<float>(materialTotalExp));
}

// Rarity and grade must match exactly, so a better piece is refused; level and reinforcement are
// minimums.
inline bool fitsRecipe(const JEquipProductionData& recipe, const JItem_EquipData& material, int level,
                       int reinforcement) {
    return material.Parts == recipe.Parts && !material.IsGrowStone &&
           material.Rarity == recipe.MaterialEquipmentRarity && material.Grade == recipe.MaterialEquipmentGrade &&
           level >= recipe.MaterialEquipmentLevel && reinforcement >= recipe.MaterialEquipmentReinforce;
}

enum class eEquipNodeMapNodeState { CLOSE = 0, ACTIVE = 1, COMPLETE = 2 };

using IsNodeOpened = std::function<bool(int number)>;

inline bool CheckNodeDataRareAndGrade(const JItem_EquipData& ring, const JEquipNodeMapData& node) {
    // Grade decides only at equal rarity: a ring of (3, 1) passes a node of (2, 5), one of (2, 4)
    // does not.
    return std::pair(ring.Rarity, ring.Grade) >= std::pair(node.Rarity, node.Grade);
}

inline bool hasCondition(const JEquipNodeMapData& node) {
    return !node.ConditionNum.empty() && node.ConditionNum[0] != 0;
}

inline bool CheckNodeDataOpenCondition(const JEquipNodeMapData& node, const IsNodeOpened& isOpened) {
    // True for an empty list too, which is why nodeStateOf asks hasCondition first.
    return std::ranges::all_of(node.ConditionNum, [&](int number) { return number == 0 || isOpened(number); });
}

// `map` points to the rows of the ring's map.
bool CheckConnectOpenNode(int number, const auto& map, const IsNodeOpened& isOpened) {
    // Links are stored on the opening node, so the whole map is searched; one opened neighbour is
    // enough.
    return std::ranges::any_of(
        map, [&](const auto& other) { return std::ranges::count(other->OpenNum, number) > 0 && isOpened(other->Num); });
}

eEquipNodeMapNodeState nodeStateOf(const JEquipNodeMapData& node, const auto& map, const JItem_EquipData& ring,
                                   const IsNodeOpened& isOpened) {
    using enum eEquipNodeMapNodeState;
    // Tested first, so an opened node stays COMPLETE whatever the ring.
    if (isOpened(node.Num)) return COMPLETE;
    if (!CheckNodeDataRareAndGrade(ring, node)) return CLOSE;
    if (node.StartNum || CheckConnectOpenNode(node.Num, map, isOpened)) return ACTIVE;
    return hasCondition(node) && CheckNodeDataOpenCondition(node, isOpened) ? ACTIVE : CLOSE;
}

}  // namespace zorvane
