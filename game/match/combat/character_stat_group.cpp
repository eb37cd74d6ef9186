/*
 * Keeps the stats of a character in a short list, with a table beside it that leads from a stat to
 * its place in that list. Adding and setting go through entry, which makes a record on first use;
 * reading goes through GetStatData, which makes none. Sum merges several groups into one.
 */
#include "game/match/combat/character_stat_group.h"

#include "game/tables/character_records.h"
#include "game/tables/row.h"

namespace zorvane {

using enum eCharacterStat;

// Room for either SetInfo without growing: a character row adds 11 stats, an enemy row 14.
constexpr size_t kUsualStatCount = 16;

ZVInGameCharacterStatGroupSturct ZVInGameCharacterStatGroupSturct::Sum(std::span<const StatGroupPtr> groups) {
    ZVInGameCharacterStatGroupSturct sum;
    for (const StatGroupPtr& group : groups)
        if (group) sum.AddStat(*group);
    return sum;
}

// Only the first five stats grow with the level. Values are added to what the group holds, so
// filling it a second time needs Clear first.
void ZVInGameCharacterStatGroupSturct::SetInfo(const JCharacterData& row, int level) {
    AddStat(Accuracy, atLevel(row.Accuracy, level), 0);
    AddStat(Attack, atLevel(row.Attack, level), 0);
    AddStat(Defence, atLevel(row.Defence, level), 0);
    AddStat(Dexterity, atLevel(row.Dexterity, level), 0);
    AddStat(Health, atLevel(row.Health, level), 0);
    AddStat(CatchProb, row.CatchProb, 0);
    AddStat(CriticalProb, row.CriticalProb, 0);
    AddStat(CriticalDamage, row.CriticalDamage, 0);
    AddStat(MissProb, row.MissProb, 0);
    AddStat(StealProb, row.StealProb, 0);
    AddStat(PerfectCatchProb, row.PerfectCatch, 0);
}

void ZVInGameCharacterStatGroupSturct::SetInfo(const JEnemyData& row) {
    codeName = std::to_string(row.Id);
    AddStat(Accuracy, row.Accuracy, 0);
    AddStat(Attack, row.Attack, 0);
    AddStat(Defence, row.Defence, 0);
    AddStat(Dexterity, row.Dexterity, 0);
    AddStat(Health, row.Health, 0);
    AddStat(CriticalProb, row.CriticalProb, 0);
    AddStat(CriticalDamage, row.CriticalDamage, 0);
    AddStat(CatchProb, row.CatchProb, 0);
    AddStat(MissProb, row.MissProb, 0);
    AddStat(StealProb, row.StealProb, 0);
    AddStat(PerfectCatchProb, row.PerfectCatch, 0);
    AddStat(DefThrough, row.DefThrough, 0);
    AddStat(HealPower, row.HealPower, 0);
    AddStat(Restoration, row.Restoration, 0);
}

// Null for a number outside the stat blocks. The pointer holds only until the next new stat, which
// may move the list.
ZVInGameCharacterStatStruct* ZVInGameCharacterStatGroupSturct::entry(eCharacterStat stat) {
    const int index = statIndex(stat);
    if (index < 0) return nullptr;
    uint8_t& place = m_places[index];
    // Places count from 1, so that 0 can mean absent: the first stat added gets place 1 and lies
    // at m_stats[0]. Each stat has at most one record and the blocks hold 92 numbers, so a place
    // fits in a uint8_t.
    if (place == 0) {
        if (m_stats.empty()) m_stats.reserve(kUsualStatCount);
        m_stats.push_back({stat});
        place = static_cast<uint8_t>(m_stats.size());
    }
    return &m_stats[place - 1];
}

void ZVInGameCharacterStatGroupSturct::AddStat(eCharacterStat stat, float value, float percent) {
    AddStat({stat, value, percent});
}

void ZVInGameCharacterStatGroupSturct::AddStat(const ZVInGameCharacterStatStruct& record) {
    // A stat with an unknown number is dropped without a word.
    if (ZVInGameCharacterStatStruct* held = entry(record.statType)) held->AddStat(record);
}

void ZVInGameCharacterStatGroupSturct::SetStat(eCharacterStat stat, float value, float percent) {
    if (ZVInGameCharacterStatStruct* held = entry(stat)) *held = {stat, value, percent};
}

void ZVInGameCharacterStatGroupSturct::AddStat(const ZVInGameCharacterStatGroupSturct& other) {
    for (const auto& [stat, value, percent] : other.m_stats) AddStat(stat, value, percent);
}

// Replaces only the stats that the other group holds; the rest keep their values.
void ZVInGameCharacterStatGroupSturct::SetStat(const ZVInGameCharacterStatGroupSturct& other) {
    for (const auto& [stat, value, percent] : other.m_stats) SetStat(stat, value, percent);
}

// Both go together, as a place left behind would point into the emptied list.
void ZVInGameCharacterStatGroupSturct::Clear() {
    m_stats.clear();
    m_places.fill(0);
}

const ZVInGameCharacterStatStruct* ZVInGameCharacterStatGroupSturct::GetStatData(eCharacterStat stat) const {
    const int index = statIndex(stat);
    return index < 0 || m_places[index] == 0 ? nullptr : &m_stats[m_places[index] - 1];
}

// An absent stat reads as 0, like one that holds 0; GetStatData tells the two apart.
float ZVInGameCharacterStatGroupSturct::GetStatValue(eCharacterStat stat) const {
    const ZVInGameCharacterStatStruct* held = GetStatData(stat);
    return held ? held->Value : 0;
}

float ZVInGameCharacterStatGroupSturct::GetStatValueAddPercent(eCharacterStat stat) const {
    const ZVInGameCharacterStatStruct* held = GetStatData(stat);
    return held ? held->ValueAddPercent : 0;
}

float ZVInGameCharacterStatGroupSturct::GetStatApplyValue(eCharacterStat stat) const {
    const ZVInGameCharacterStatStruct* held = GetStatData(stat);
    return held ? held->ApplyValue() : 0;
}

}  // namespace zorvane
