#pragma once

#include <string_view>

#include "game/match/combat/character_stat_group.h"

namespace zorvane {

// The stat sheet of a character or an item: groups from its sources, what a match has changed, and what both make.
// After a change to any of them, UpdateCurrentStat() brings the current stats and the battle power up to date.
class ZVInGameCharacterStatObject {
public:
    bool isUsePvpStat = false;  // bonuses against other players count
    int battlePower = 0;
    // Shared with whoever made them, so that they can change. One that is listed twice counts twice.
    std::vector<StatGroupPtr> StatList;
    ZVInGameCharacterStatGroupSturct updateStat;  // damage, healing and lost shields of a match
    ZVInGameCharacterStatGroupSturct totalStat;   // of all groups
    // Never none. Each update makes a new one; a former one keeps its numbers.
    StatGroupPtr curStat = std::make_shared<ZVInGameCharacterStatGroupSturct>();

    // A character's own groups and its items are initial ones: they raise how much health and shield it can have.
    void AddStat(StatGroupPtr group, bool isInit);
    void AddStat(std::span<const StatGroupPtr> groups, bool isInit);
    void SubStat(const StatGroupPtr& group);  // once
    void SubStat(std::span<const StatGroupPtr> groups);
    void SubStat(std::string_view codeName);
    void SubStat(eCharacterStatGroupType type);
    bool IsHasStat() const { return !StatList.empty(); }
    void Clear();
    // The same groups and stats on a sheet that knows no rarity, no skill levels and no other players.
    ZVInGameCharacterStatObject statsAlone() const;

    // For the battle power alone.
    void SetCharacterInfo(int rarity, int specialSkill, int powerSkill, int defenceSkill, int transcendSkill);

    void UpdateCurrentStat();
    // Its steps. Clamping makes the applied value the flat one.
    static ZVInGameCharacterStatGroupSturct& GetUpdatePvpStatGroup(ZVInGameCharacterStatGroupSturct& group);
    static void UpdateMinMaxStatValue(ZVInGameCharacterStatGroupSturct& group, eCharacterStat stat, eCharacterStat max,
                                      float min);
    static void UpdateShildStatValue(ZVInGameCharacterStatGroupSturct& group);
    static void UpdateHPStatValue(ZVInGameCharacterStatGroupSturct& group);
    static void UpdateMinMaxStatValue_Auto(ZVInGameCharacterStatGroupSturct& group);

    // The battle power's parts, of the current stats.
    int GetBattlePowerValue() const;
    float GetAttackTotalValue() const;
    float GetDefenceTotalValue() const;
    float GetDexToTalValue() const;
    int GetTranscendValue() const;

private:
    float cur(eCharacterStat stat) const { return curStat->GetStatApplyValue(stat); }

    int m_Rarity = 0;
    int m_SpecialSkillLevel = 1;
    int m_PowerSkillLevel = 1;
    int m_DefenceSkillLevel = 1;
    int m_TranscendSkillLevel = 0;
};

}  // namespace zorvane
