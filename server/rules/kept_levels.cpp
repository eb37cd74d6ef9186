/*
 * Brings the levels and experience of characters, equipment and the account into line with the
 * tables as they are now. Running totals are built for each rarity and grade, and what the player
 * holds, in the locker too, is measured against them. Neither a level nor experience is lowered.
 */
#include "server/rules/kept_levels.h"

#include "game/tables/item_records.h"
#include "server/rules/characters.h"
#include "server/rules/rows.h"

namespace server {

namespace {

// The experience that a level takes, by rarity, grade and level.
using Needed = std::map<std::tuple<int, int, int>, int64_t>;

// Each row adds its step to the total of the level before, so rows of one rarity and grade must
// come in rising order. Steps of 0, 100 and 250 for levels 1 to 3 become 0, 100 and 350.
template <class Step>
Needed neededFor(const std::vector<Step>& steps) {
    Needed needed;
    for (const Step& step : steps)
        needed[{step.Rarity, step.Grade, step.CurrentLv}] =
            needed[{step.Rarity, step.Grade, step.CurrentLv - 1}] + step.RequireExp;
    return needed;
}

// With totals of 0, 100 and 350, a thing of level 1 with 120 experience rises to 2, and one of
// level 3 with 200 is topped up to 350. A level above the cap is kept.
template <class Row, class Thing>
void keepLevel(const Needed& needed, const Row& row, int cap, Thing& thing) {
    const auto at = [&](int level) { return needed.find({row.Rarity, row.Grade, level}); };
    // A level that the table lacks counts as not reached, which ends the climb.
    const auto reached = [&](int level) { return at(level) != needed.end() && thing.exp >= at(level)->second; };
    while (thing.level < cap && reached(thing.level + 1)) ++thing.level;
    if (at(thing.level) != needed.end() && !reached(thing.level))
        thing.exp = static_cast<decltype(thing.exp)>(at(thing.level)->second);
}

}  // namespace

// Things whose own row is not in the tables are left alone.
void keepLevels(Call& call) {
    Player& player = call.player;
    const Needed ofCharacters = neededFor(call.tables.rows<T::JCharacterExp>());
    for (auto* characters : {&player.characters, &player.locker.characters})
        for (UserCharacter& character : *characters)
            if (const auto* row = call.tables.find<T::JCharacter>(character.characterId))
                keepLevel(ofCharacters, *row, levelCapOf(*row, character), character);

    const Needed ofEquipment = neededFor(call.tables.rows<T::JEquipExp>());
    for (auto* items : {&player.equipment, &player.locker.equipment})
        for (UserEquipItem& item : *items)
            if (const auto* row = call.tables.find<T::JItem_Equip>(item.itemId))
                keepLevel(ofEquipment, *row, globalRules(call.tables).EquipMaxLevel, item);

    // A new level of the account brings rewards, which the next match gives.
    int64_t needed = 0;
    for (const JAccountInfoData& level : call.tables.rows<T::JAccountInfo>())
        if (level.CurrentLv <= player.info.level) needed += level.RequireExp;
    player.info.exp = std::max<decltype(player.info.exp)>(player.info.exp, needed);
}

}  // namespace server
