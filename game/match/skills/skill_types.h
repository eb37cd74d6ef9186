#pragma once

#include "engine/base/fields.h"
#include "game/tables/stat_kinds.h"

namespace zorvane {

// The slot of a character that a skill belongs to; the table it comes from decides it.
ENUM(eSkillType, NONE = 0, SpecialSkill = 1, DefenceSkill = 2, TranscendSkill = 3, LeaderSkill = 4, DoubleShotSkill = 5,
     TeamSkill = 6, PowerSkill = 7, AiSkill_1 = 100, AiSkill_2 = 101, AiSkill_3 = 102, AiSkill_4 = 103, AiSkill_5 = 104,
     AiSkill_6 = 105, AiSkill_7 = 106, AiSkill_8 = 107)

// The place of a skill within its group.
ENUM(eSkillGroupChildType, None = 0, Main = 1, Sub = 2, Transcend = 3)

// The class of an effect.
ENUM(eSkillEffectType, None = 0, Buff = 1, Debuff = 2, Unusual = 3, Passive = 4, DefenceSkill = 5, Fever = 6,
     Passive_Condition = 7)

// What a skill does.
ENUM(eSkillEffect, None = 0, Damage = 1, Buff = 2, DeBuff = 3, Heal = 4, DotDamage = 5, DotHeal = 6, PerUp = 7,
     Shield = 8, Chain = 9, Target = 10, Continue = 11, Provoke = 12, TurnCancel = 13, StackStat = 14)

ENUM(eSkillSpecialActionType, None = 0, Return = 1, BuffRemove = 2, DebuffRemove = 3, UnusualRemove = 4,
     OffSkillUnused = 5, DefSkillUnused = 6, Stun = 7, StealUnused = 8, CatchUnused = 9, DodgeUnused = 10,
     HealUnused = 11, Provoke = 12, Boom = 13, PerfectCatchIgnore = 14, Sneak = 15, PureDamage = 16,
     Damage_SimpleDamage = 100, Damage_NoDefence = 101, Damage_NoCritical = 102, Damage_NoElementType_1 = 103,
     Damage_NoElementType_2 = 104, Damage_NoMiss = 105, Damage_NoPercectCatch = 106, Damage_NoGoodCatche = 107)

// Whose stat a skill refers to.
ENUM(eSkillRefTargetType, None = 0, Self = 1, Attacker = 2, Select = 3, OurTeamAvg = 4, OtherTeamMax = 5)

ENUM(eSkillCharAniType, None = 0, AttackSkill = 1, BuffSkill = 2, DebuffSkill = 3, HealSkill = 4, ExtraAttackSkill = 5,
     NormalShoot = 6, PowerShoot = 7)

// How the lifetimes of skills are counted.
ENUM(eSkillTurnCountType, TurnCount = 0, Time = 1, Time_NoTimeScale = 2, TurnCount_Team = 3)

ENUM(eSkillObjType, None = 0, Invoke = 1, Hit = 2, Stat = 3)

ENUM(eSkillStatus, None = 0, Spawn = 1, Ready = 2, Invoke = 3, Active = 4, Cooltime = 5, Active_Fail = 6, Out = 7,
     NoUsed = 8)

// The kinds of floating text over a character.
ENUM(eSkillActionType, None = 0, Damage = 1, Buff = 2, Debuff = 3, Heal = 4, Dot = 5, Stun = 6, Shield = 7)

ENUM(eCharacterSkillType, None = 0, Special_Main = 1, Special_Sub = 2, Power_Main = 3, Power_Sub = 4, Defence_Main = 5,
     Defence_Sub = 6, Transcend_Main = 7, Transcend_Sub = 8, Team_Main = 9, Team_Sub = 10, Double_Main = 11,
     Double_Sub = 12, Item = 13, PlanCard = 14, GameRule = 15, Passive = 16, Fever = 17, AI_First = 18, AI_Second = 19,
     AI_Third = 20, AI_Fourth = 21, AI_Fifth = 22, AI_Sixth = 23, AI_Seventh = 24, AI_Eighth = 25)

}  // namespace zorvane
