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

// The events of a match that trigger skills and that are counted for each character.
ENUM(eSkillActiveActionEventType, None = 0, Damage = 1, Miss = 2, Steal = 3, Catch = 4, TurnEnd = 5, TurnStart = 6,
     Dead = 7, Hit = 8, PerfectCatch = 9, NormalShoot = 10, StrongShoot = 11, SpecialSkill = 12, SubSpecialSkill = 13,
     DefenceSkill = 14, SubDefenceSkill = 15, LeaderSkill = 16, SubLeaderSkill = 17, TeamSkill = 18, SubTeamSkill = 19,
     DoubleShoot = 20, DoubleShoot_Sub = 21, ItemSkill = 22, SpecialBlockItem = 23, PlanCardBlockItem = 24,
     TranscendSkill = 25, SubTranscendSkill = 26, PowerSkill = 30, SubPowerSkill = 31, GameStart = 100,
     OffenceTurn = 101, DefenceTurn = 102, CharacterOut = 103, Inside = 201, Outside = 202, SkillDamage = 301,
     CritialcalDamage = 302, ElementalDamage = 303, Heal = 304, SkillTurnDown = 305, ChangeHealth = 306,
     ChangeShild = 307, Buff = 401, Debuff = 402, HasBuff = 403, HasDebuff = 404, Pass = 501, Fever = 502,
     Targeted = 602, AISkill_1 = 700, AISkill_2 = 701, AISkill_3 = 702, AISkill_4 = 703, AISkill_5 = 704,
     AISkill_6 = 705, AISkill_7 = 706, AISkill_8 = 707, DamageValue = 1001, NormalDamageValue = 1002,
     SkillDamageValue = 1003, HealValue = 1004, ContributionValue = 1005, RevivalValue = 1006, ShildValue = 1007,
     Normal = 1010)

}  // namespace zorvane
