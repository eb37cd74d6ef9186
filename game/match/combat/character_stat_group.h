#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "game/match/combat/character_stat.h"

namespace zorvane {

struct JCharacterData;
struct JEnemyData;

// One stat: a flat value and a percentage on top of it.
struct ZVInGameCharacterStatStruct {
    eCharacterStat statType = eCharacterStat::None;
    float Value = 0;
    float ValueAddPercent = 0;

    float ApplyValue() const { return Value + Value * (ValueAddPercent * 0.01f); }
    void AddStat(const ZVInGameCharacterStatStruct& other) {
        Value += other.Value;
        ValueAddPercent += other.ValueAddPercent;
    }
};

class ZVInGameCharacterStatGroupSturct;
using StatGroupPtr = std::shared_ptr<ZVInGameCharacterStatGroupSturct>;

// The stats that come from one source, in the order they were first added. Summed up, values add to values and
// percentages to percentages, so that a percentage raises what all sources give.
class ZVInGameCharacterStatGroupSturct {
public:
    std::string codeName;  // finds the group again
    eCharacterStatGroupType type = eCharacterStatGroupType::None;

    ZVInGameCharacterStatGroupSturct() = default;
    ZVInGameCharacterStatGroupSturct(std::string name, eCharacterStatGroupType kind)
        : codeName(std::move(name)), type(kind) {}
    explicit ZVInGameCharacterStatGroupSturct(const JEnemyData& row) { SetInfo(row); }
    static ZVInGameCharacterStatGroupSturct Sum(std::span<const StatGroupPtr> groups);  // some may be none

    // The stats of a table row are added to those held.
    void SetInfo(const JCharacterData& row, int level);
    void SetInfo(const JEnemyData& row);

    // Numbers that are no stat are ignored.
    void AddStat(eCharacterStat stat, float value, float percent);
    void SetStat(eCharacterStat stat, float value, float percent);
    void AddStat(const ZVInGameCharacterStatStruct& record);
    void SetStat(const ZVInGameCharacterStatStruct& record) {
        SetStat(record.statType, record.Value, record.ValueAddPercent);
    }
    void AddStat(const ZVInGameCharacterStatGroupSturct& other);
    void AddStatGroup(const ZVInGameCharacterStatGroupSturct& other) { AddStat(other); }
    void SetStat(const ZVInGameCharacterStatGroupSturct& other);
    void Clear();

    bool IsHasStat() const { return !m_stats.empty(); }
    const std::vector<ZVInGameCharacterStatStruct>& statDataList() const { return m_stats; }
    const ZVInGameCharacterStatStruct* GetStatData(eCharacterStat stat) const;
    // 0 for a stat that the group lacks.
    float GetStatValue(eCharacterStat stat) const;
    float GetStatValueAddPercent(eCharacterStat stat) const;
    float GetStatApplyValue(eCharacterStat stat) const;

private:
    ZVInGameCharacterStatStruct* entry(eCharacterStat stat);  // made when missing; none for what is no stat

    std::vector<ZVInGameCharacterStatStruct> m_stats;
    std::array<uint8_t, kStatCount> m_places{};  // in the list, from 1
};

}  // namespace zorvane
