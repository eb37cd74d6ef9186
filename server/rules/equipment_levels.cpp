/*
 * Converts experience to a level and back, using the steps of JEquipExp that match the item's
 * rarity and grade.
 */
#include "server/rules/equipment_levels.h"

#include "server/rules/rewards.h"
#include "server/rules/rows.h"

namespace server {

namespace {

std::vector<JEquipExpData> stepsOf(Call& call, const JItem_EquipData& row) {
    std::vector<JEquipExpData> steps;
    for (const JEquipExpData& step : call.tables.rows<T::JEquipExp>())
        if (step.Rarity == row.Rarity && step.Grade == row.Grade) steps.push_back(step);
    return steps;
}

}  // namespace

int levelReached(Call& call, const JItem_EquipData& row, int exp) {
    return std::min(levelOf(stepsOf(call, row), exp), globalRules(call.tables).EquipMaxLevel);
}

// With steps of 10, 20 and 30 at `CurrentLv` 1, 2 and 3, level 2 gives 30.
int expForLevel(Call& call, const JItem_EquipData& row, int level) {
    int exp = 0;
    for (const JEquipExpData& step : stepsOf(call, row))
        if (step.CurrentLv <= level) exp += step.RequireExp;
    return exp;
}

}  // namespace server
