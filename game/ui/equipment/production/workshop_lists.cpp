/*
 * Filters and orders the player's equipment for the workshop. Sorting comes first: the three stock
 * functions take a sorted list, drop what does not fit without disturbing the order, and then
 * arrange the rest by equipment class. findComposeId works on such a list and picks the equipment
 * for the automatic join.
 */
#include "game/ui/equipment/production/workshop_lists.h"

#include <set>

#include "game/tables/equipment_rules.h"
#include "game/ui/equipment/equip_classes.h"

namespace zorvane {

using enum EquipClass;

namespace {

// Drops other parts and growstones before asking the caller's test, which gets both the item and
// its table row.
UserEquipments withoutStones(UserEquipments items, PARTS part, auto keeps) {
    std::erase_if(items, [&](const UserEquipmentPtr& item) {
        return item->TABLE().PART_TYPE() != part || item->TABLE().IS_GROWSTONE() || !keeps(*item, *item->TABLE().row());
    });
    return items;
}

}  // namespace

UserEquipments GetInvenListSort(UserEquipments items, eSORT kind, bool isAscending) {
    const int64_t way = isAscending ? 1 : -1;
    // Keys are compared from left to right and ascending, so a negative sign puts large values
    // first. Descending by grade turns 3 and 5 into -3 and -5, and 5 leads. The serial comes last
    // to settle ties.
    std::ranges::stable_sort(items, {}, [&](const UserEquipmentPtr& item) -> std::array<int64_t, 6> {
        const JItem_EquipData& row = *item->TABLE().row();
        const int level = item->level, steps = item->reinforceValue;
        switch (kind) {
            case eSORT::GRADE:
                return {way * row.Grade, row.Rarity, level, row.Id, steps, item->Sn};
            case eSORT::RARE:
                return {way * row.Rarity, row.Grade, level, row.Id, steps, item->Sn};
            case eSORT::LEVEL:
                return {way * level, row.Rarity, row.Grade, row.Id, -steps, item->Sn};
            case eSORT::REINFORCE:
                return {way * steps, -row.Rarity, row.Grade, level, row.Id, item->Sn};
            case eSORT::ACQUIRE:
                return {way * item->Sn};
            default:
                // All keys are equal here, and the stable sort then keeps the incoming order.
                return {};
        }
    });
    return items;
}

UserEquipments productionStock(UserEquipments sorted, const Rows<JEquipProductionData>& recipes, PARTS part,
                               int grade) {
    std::set<int> rarities, grades;
    for (const auto& recipe : recipes) {
        rarities.insert(recipe->MaterialEquipmentRarity);
        // A chosen grade above 0 takes the place of every recipe's own grade.
        grades.insert(grade > 0 ? grade : recipe->MaterialEquipmentGrade);
    }
    const auto fits = [&](const auto&, const JItem_EquipData& row) {
        // Rarity and grade are looked up separately, so they may come from different recipes.
        // Without recipes the part alone decides.
        return recipes.empty() || (rarities.contains(row.Rarity) && grades.contains(row.Grade));
    };
    return inClassOrder(withoutStones(std::move(sorted), part, fits), {Free, Preset, Worn});
}

UserEquipments recipeMaterials(UserEquipments sorted, const JEquipProductionData& recipe) {
    const auto fits = [&](const UserEquipmentInfoData& item, const JItem_EquipData& row) {
        return fitsRecipe(recipe, row, item.level, item.reinforceValue);
    };
    return inClassOrder(withoutStones(std::move(sorted), PARTS(recipe.Parts), fits), {Free});
}

UserEquipments compositionStock(UserEquipments sorted, PARTS part, int composeId) {
    const auto fits = [&](const auto&, const JItem_EquipData& row) {
        // Before an id is fixed, a gold cost of 0 marks equipment that cannot be composed.
        return composeId != 0 ? row.Id == composeId : row.ComposeGoldCost != 0;
    };
    return inClassOrder(withoutStones(std::move(sorted), part, fits), {Free, Locked, Preset, Worn});
}

int findComposeId(const UserEquipments& shown) {
    std::vector<int> ids;
    std::map<int, int> counts;
    // Each free item adds its id to the list, repeats included, and raises that id's count.
    for (const UserEquipmentPtr& item : shown)
        if (equipClassOf(*item) == Free) ++counts[ids.emplace_back(item->ItemId)];
    // Going through ids keeps the shown order, which the map would lose: 9, 4, 4, 9 gives 9,
    // although 4 is the smaller key.
    const auto paired = std::ranges::find_if(ids, [&](int id) { return counts[id] >= 2; });
    return paired != ids.end() ? *paired : ids.empty() ? 0 : ids.front();
}

}  // namespace zorvane
