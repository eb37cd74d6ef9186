/*
 * Adds up a character's numbers in two ways. The main stats are whole numbers, worked out on each
 * call from the table row at the character's level and the main and sub stats of what it wears.
 * The rates are floats that RateSheet gathers once, in its constructor, and only hands out
 * afterwards. The second way builds on the first: accuracy and dexterity, equipment included, feed
 * the rate formulas.
 */
#include "game/ui/characters/character_sheet.h"

#include <cmath>

#include "engine/base/format.h"
#include "engine/base/numbers.h"
#include "game/account/models/user_character_info.h"
#include "game/account/models/user_equipment_info_data.h"
#include "game/app/common/zorvane_util.h"
#include "game/tables/item_records.h"
#include "game/tables/settings_records.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

using enum eCharacterStat;
using ZorvaneUtil::EnumParse;

namespace {

// Main stats and rates both walk this list, so a part that is missing here counts for neither.
constexpr PARTS kParts[] = {PARTS::ARMOR, PARTS::WAISTBAND, PARTS::GLOVES, PARTS::HAIRBAND, PARTS::SHOES, PARTS::RING};

int ownValue(const JCharacterData& row, eCharacterStat stat, int level) {
    switch (stat) {
        case Health:
            return atLevel(row.Health, level);
        case Attack:
            return atLevel(row.Attack, level);
        case Defence:
            return atLevel(row.Defence, level);
        case Accuracy:
            return atLevel(row.Accuracy, level);
        case Dexterity:
            return atLevel(row.Dexterity, level);
        default:
            return 0;
    }
}

}  // namespace

int GetTotalValue(const UserCharacterInfo& character, eCharacterStat stat, bool addEquipStat) {
    // The character must have its table row, which is read unchecked. Awakenings are not part of
    // this sum; they count in RateSheet alone.
    return ownValue(*character.m_refCharacterTableData, stat, character.Level) +
           (addEquipStat ? GetEquipStat(character, stat) : 0);
}

int GetEquipStat(const UserCharacterInfo& character, eCharacterStat statType) {
    int sum = 0;
    for (const PARTS part : kParts) sum += GetAddStat(character, part, statType);
    return sum;
}

int GetAddStat(const UserCharacterInfo& character, PARTS eParts, eCharacterStat inStat) {
    const UserEquipmentPtr item = character.GetUserEquipmentInfoData(eParts);
    if (!item) return 0;
    const auto main = item->STAT_MAIN();
    const auto* sub = item->GetSubStat(inStat);
    // The two values are cut before they are added: 10.7 as main stat and 5.6 as sub stat give 10
    // + 5 = 15, not 16.
    return (main.eType == inStat ? engine::toInt(main.Value) : 0) + (sub ? engine::toInt(sub->m_Value) : 0);
}

int GetUserCharNowExp(const UserCharacterInfo& character) { return static_cast<int>(character.GetCurrentExp()); }

RateSheet::RateSheet(const UserCharacterInfo& character) {
    const JCharacterData& row = *character.m_refCharacterTableData;
    AddPlayerExpandStat(CriticalProb, row.CriticalProb);
    AddPlayerExpandStat(CriticalDamage, row.CriticalDamage);
    AddPlayerExpandStat(MissProb, row.MissProb);
    AddPlayerExpandStat(StealProb, row.StealProb);
    AddPlayerExpandStat(CatchProb, row.CatchProb);
    AddPlayerExpandStat(PerfectCatchProb, row.PerfectCatch);
    // A slot whose awakening has no row adds nothing.
    for (const int slot : character.AwakenSlot)
        if (const Row<JCharacterAwakenData> awakening = tables().GetCharacterAwakenData(slot))
            AddPlayerExpandStat(EnumParse<eCharacterStat>(awakening->StatName), awakening->StatValue);
    SetCharStatData(character);
    for (const PARTS part : kParts) AddEquipOptionStat(character, part);
}

RateSheet::Rate RateSheet::operator[](eCharacterStat stat) const {
    // Looks the stat up with find, as a const map has no inserting access; a stat that nothing
    // added to reads as zero.
    const auto rate = m_rates.find(stat);
    return rate == m_rates.end() ? Rate() : rate->second;
}

void RateSheet::SetCharStatData(const UserCharacterInfo& character) {
    const Row<JGameFormulaData> f = tables().GetGameFormulaData();
    // Without the formulas the sheet still keeps what the row, the awakenings and the equipment
    // give.
    if (!f) return;
    const auto acc = static_cast<float>(GetTotalValue(character, Accuracy, true));
    const auto dex = static_cast<float>(GetTotalValue(character, Dexterity, true));
    // Each term is a bonus per so many points. With CriProbAccBase 2 and CriProbAcc 100, an
    // accuracy of 250 adds 2 * 2.5 = 5; as acc is a float, the half step is not lost.
    AddPlayerExpandStat(CriticalProb,
                        f->CriProbAccBase * (acc / f->CriProbAcc) + dex / f->CriProbDex * f->CriProbDexBase);
    AddPlayerExpandStat(CriticalDamage,
                        f->CriDmgAccBase * (acc / f->CriDmgAcc) + dex / f->CriDmgDex * f->CriDmgDexBase);
    AddPlayerExpandStat(ShotSuccess, f->AttackBasePer + f->AtkPerAccBase * (acc / f->AtkPerAcc));
    AddPlayerExpandStat(PassSuccess, f->PassBasePer + f->PassPerAccBase * (acc / f->PassPerAcc));
    // Starts from what AttackBasePer leaves of 100: a base of 80 adds 20 here, on top of the row's
    // own MissProb. The steal rate does the same with PassBasePer.
    AddPlayerExpandStat(MissProb, (100 - f->AttackBasePer) + f->AtkPerDexBase * (dex / f->AtkPerDex));
    AddPlayerExpandStat(StealProb, (100 - f->PassBasePer) + f->PassPerDexBase * (dex / f->PassPerDex));
}

void RateSheet::AddEquipOptionStat(const UserCharacterInfo& character, PARTS ePart) {
    const UserEquipmentPtr item = character.GetUserEquipmentInfoData(ePart);
    if (!item) return;
    for (const auto& option : item->STAT_OPTION()) addFromEquipment(option.eType, option.Value);
    // Only the ring goes on to the node map; other parts end with their options.
    if (ePart != PARTS::RING) return;
    std::map<eCharacterStat, float> sums;
    for (int index = 0;
         const Row<JEquipNodeMapData>& node : tables().GetEquipNodeMapDataList(item->TABLE().NODE_TYPE()))
        if (item->GetNodeSelect(index++)) sums[EnumParse<eCharacterStat>(node->StatName)] += node->StatValue;
    for (const auto& [stat, sum] : sums) addFromEquipment(stat, sum);
}

void RateSheet::addFromEquipment(eCharacterStat stat, float value) {
    // The value goes into both numbers, so stat_add is a share of stat and not an extra. What worn
    // accuracy and dexterity bring through the formulas is in stat alone.
    m_rates[stat].stat += value;
    m_rates[stat].stat_add += value;
}

std::string rateText(float rate) { return engine::format(std::fmod(rate, 1.f) > 0 ? "{0:0.##}" : "{0}", rate); }

}  // namespace zorvane
