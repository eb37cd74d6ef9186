#pragma once

#include "engine/base/fields.h"

namespace zorvane {

// Every number that describes a character. Tables and equipment records hold the names and numbers.
ENUM(eCharacterStat, Start = 0, None = 0, Health = 1, Attack = 2, Defence = 3, Accuracy = 4, Dexterity = 5,
     AttackAverage = 6, ShotSuccess = 100, PassSuccess = 101, CriticalProb = 102, CriticalDamage = 103,
     DefThrough = 104, PassionDmgAdd = 105, FightingDmgAdd = 106, CourageDmgAdd = 107, HealDmgAdd = 108,
     HealthDmgAdd = 109, AttackDmgAdd = 110, DefenceDmgAdd = 111, AccuracyDmgAdd = 112, DexterityDmgAdd = 113,
     AllElementalDmg = 114, AllAttributeDmg = 115, BossDmg = 116, EliteAddDmgPer = 117, MissProb = 200, StealProb = 201,
     CatchProb = 202, PassionRes = 203, FightingRes = 204, CourageRes = 205, HealRes = 206, HealthRes = 207,
     AttackRes = 208, DefenceRes = 209, AccuracyRes = 210, DexterityRes = 211, HealPower = 212, Restoration = 213,
     AllElementalRes = 214, AllAttributeRes = 215, PerfectCatchProb = 216, DamageReduction = 217, CoolTime = 218,
     DamageReflection = 219, DamageAbsorb = 220, ReverseHeal = 221, AntiBuff = 222, AntiDebuff = 223, LifeDrain = 224,
     PassDamagePer = 225, DotDamagePer = 226, IntensityHealthPer = 227, ShieldPower = 228, AddAttackPer = 229,
     BuffTurn = 1000, DebuffTurn = 1001, UnusualTurn = 1002, LeaderPoint = 1003, Shield = 1006, Shield_Max = 1007,
     PvpHealth = 2000, PvpAttack = 2001, PvpDefence = 2002, PvpAccuracy = 2003, PvpDexterity = 2004,
     PvpCriticalDmg = 2005, PvpCriticalProb = 2006, PvpMissProb = 2007, PvpStealProb = 2008, PvpCatchProb = 2009,
     PvpDefThrough = 2010, PvpHealthPer = 2101, PvpAttackPer = 2102, PvpDefencePer = 2103, PvpAccuracyPer = 2104,
     PvpDexterityPer = 2105, AddDmg = 10000, ReceiveAddDmg = 10001, AddDmgPer = 10002, ReceiveAddDmgPer = 10003,
     SkillDamage = 10004, AddStackPer = 10005, OffenceSubSkillProb = 10006, BaseDamage = 10007, HealthMax = 10008,
     DefenceSubSkillProb = 10009, NormalShootAddDmgPer = 10010, PowerShootAddDmgPer = 10011,
     SpecialShootAddDmgPer = 10012, AttackDamage = 100000, End = 100001)

// Where a group of stats comes from.
ENUM(eCharacterStatGroupType, None = 0, Character = 1, Team = 2, Item = 3, Emblem = 4, Skill = 5, Leader = 6)

// The stats are numbered in blocks; these are the first and last number of each.
inline constexpr int kStatBlocks[][2] = {{0, 6},       {100, 117},   {200, 229},     {1000, 1003},    {1006, 1007},
                                         {2000, 2010}, {2101, 2105}, {10000, 10012}, {100000, 100001}};

// The stats counted through without gaps; -1 for a number that is none.
constexpr int statIndex(eCharacterStat stat) {
    int before = 0;
    for (const auto& [first, last] : kStatBlocks) {
        if (static_cast<int>(stat) < first) return -1;
        if (static_cast<int>(stat) <= last) return before + static_cast<int>(stat) - first;
        before += last - first + 1;
    }
    return -1;
}
inline constexpr int kStatCount = statIndex(eCharacterStat::End) + 1;

}  // namespace zorvane
