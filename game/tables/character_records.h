#pragma once

#include "engine/base/fields.h"

namespace zorvane {

// One collectable character. Values per level hold level 1 first; a level past the end takes the last.
struct JCharacterData {
    int Id = 0;
    int TeamId = 0;        // a JTeamMark
    int CharPersonId = 0;  // several characters can show one person
    int Rarity = 0;
    int Grade = 0;
    int ElementalType = 0;      // eElementalType
    int AttributeType = 0;      // eAttributeType; 0: the match draws one
    int UpgradeId = 0;          // the character at the next grade
    int MaxTranscendGrade = 0;  // 0: cannot transcend
    int MaxLv = 0;
    std::vector<int> TranscendMaxLv;  // per transcend grade, from 1
    int MaxAwakenGrade = 0;           // 0: cannot awaken
    std::vector<int> AwakenMaxLv;     // per awakening grade, from 1; goes before TranscendMaxLv
    std::string NameId;
    std::string CharObjectResource;
    std::string CharSkillBackground;
    std::string CharBackground;
    int BodyType = 0;  // eCharBodyType
    int Gender = 0;    // eCharGenderType
    std::string CharCutSceneResource;
    std::string CharShotCutSceneResource;
    std::string CharCardThumbResource;
    std::string DescriptionId;
    std::string AttackSpeechTextId;
    int CharacterExp = 0;     // given when it is fed to another
    int LevelupGoldCost = 0;  // added to the price when it is fed to another
    std::vector<int> Health;
    std::vector<int> Attack;
    std::vector<int> Defence;
    std::vector<int> Accuracy;
    std::vector<int> Dexterity;
    float CriticalProb = 0;
    float CriticalDamage = 0;
    float MissProb = 0;
    float StealProb = 0;
    float CatchProb = 0;
    float PerfectCatch = 0;
    int SellGoldCount = 0;
    int SellSeedCount = 0;
    int SellGemCount = 0;
    int SkillGroupId = 0;
    int StackMax = 0;
    int DuoCharPersonId = 0;  // partner of the double shot
    int DuoSkillGorupId = 0;
    int CollectionId = 0;
    bool UseGaCha = false;
    bool IsTrainer = false;  // thumbnails show an experience mark
    bool IsTranscendUp = false;
    int AwakenSubItemId = 0;  // its pieces

    FIELDS(JCharacterData, void, Id, TeamId, CharPersonId, Rarity, Grade, ElementalType, AttributeType, UpgradeId,
           MaxTranscendGrade, MaxLv, TranscendMaxLv, MaxAwakenGrade, AwakenMaxLv, NameId, CharObjectResource,
           CharSkillBackground, CharBackground, BodyType, Gender, CharCutSceneResource, CharShotCutSceneResource,
           CharCardThumbResource, DescriptionId, AttackSpeechTextId, CharacterExp, LevelupGoldCost, Health, Attack,
           Defence, Accuracy, Dexterity, CriticalProb, CriticalDamage, MissProb, StealProb, CatchProb, PerfectCatch,
           SellGoldCount, SellSeedCount, SellGemCount, SkillGroupId, StackMax, DuoCharPersonId, DuoSkillGorupId,
           CollectionId, UseGaCha, IsTrainer, IsTranscendUp, AwakenSubItemId)
};

// The experience that lifts a character of this rarity and grade from the level below to `CurrentLv`.
struct JCharacterExpData {
    int Id = 0;
    int Rarity = 0;
    int Grade = 0;
    int CurrentLv = 0;
    int RequireExp = 0;

    FIELDS(JCharacterExpData, void, Id, Rarity, Grade, CurrentLv, RequireExp)
};

// The price of the next grade.
struct JCharacterUpGradeData {
    int Id = 0;
    int Rarity = 0;
    int Grade = 0;
    int ElementalType = 0;
    int SubItemId1 = 0, SubItemCount1 = 0;
    int SubItemId2 = 0, SubItemCount2 = 0;
    int SubItemId3 = 0, SubItemCount3 = 0;
    int GoodsId = 0;
    int GoodsCost = 0;

    FIELDS(JCharacterUpGradeData, void, Id, Rarity, Grade, ElementalType, SubItemId1, SubItemCount1, SubItemId2,
           SubItemCount2, SubItemId3, SubItemCount3, GoodsId, GoodsCost)
};

// The price of the next transcend grade.
struct JCharacterTranscendUpData {
    int Id = 0;
    int Rarity = 0;
    int TranscendGrade = 0;
    int ElementalType = 0;
    int SubItemId1 = 0, SubItemCount1 = 0;
    int SubItemId2 = 0, SubItemCount2 = 0;
    int SubItemId3 = 0, SubItemCount3 = 0;
    int GoodsId = 0;
    int GoodsCost = 0;

    FIELDS(JCharacterTranscendUpData, void, Id, Rarity, TranscendGrade, ElementalType, SubItemId1, SubItemCount1,
           SubItemId2, SubItemCount2, SubItemId3, SubItemCount3, GoodsId, GoodsCost)
};

// Price and gain of one awakening slot.
struct JCharacterAwakenData {
    int Id = 0;
    int ElementalType = 0;
    int Rarity = 0;
    int AttributeType = 0;
    int AwakenSlot = 0;
    int AwakenPieceCount = 0;
    int SubItemId1 = 0, SubItemCount1 = 0;
    int SubItemId2 = 0, SubItemCount2 = 0;
    int GoodsId = 0;
    int GoodsCost = 0;
    std::string StatName;  // an eCharacterStat
    float StatValue = 0;

    FIELDS(JCharacterAwakenData, void, Id, ElementalType, Rarity, AttributeType, AwakenSlot, AwakenPieceCount,
           SubItemId1, SubItemCount1, SubItemId2, SubItemCount2, GoodsId, GoodsCost, StatName, StatValue)
};

// What turning a character into pieces costs and gives.
struct JCharacterPieceExtractData {
    int Id = 0;
    int InputCharacterRarity = 0;
    int InputCharacterGrade = 0;
    int InputCharacterTranscendUp = 0;
    int SubItemId = 0;
    int SubItemCount = 0;
    int GoodsId = 0;
    int GoodsCost = 0;
    int OutputPieceCount = 0;  // of the character's AwakenSubItemId

    FIELDS(JCharacterPieceExtractData, void, Id, InputCharacterRarity, InputCharacterGrade, InputCharacterTranscendUp,
           SubItemId, SubItemCount, GoodsId, GoodsCost, OutputPieceCount)
};

// One enemy character of a stage, at a fixed level.
struct JEnemyData {
    int Id = 0;
    int TeamId = 0;
    int Rarity = 0;
    int Grade = 0;
    int CharPersonId = 0;
    std::string NameId;
    std::string EnemyObjectResource;
    std::string EnemySkillBackground;
    int BodyType = 0;
    int Gender = 0;
    int RankType = 0;  // eCharacterRankType
    std::string EnemyCutSceneResource;
    std::string EnemyShotCutSceneResource;
    std::string EnemyCardThumbResource;
    std::string AttackSpeechTextId;
    int ElementalType = 0;
    int AttributeType = 0;
    int Lv = 0;
    int TranscendGrade = 0;
    int TranscendSkillLevel = 0;
    int SkillGroupId = 0;
    int SkillLevel = 0;
    int StackMax = 0;
    int Health = 0;
    int Attack = 0;
    int Defence = 0;
    int Accuracy = 0;
    int Dexterity = 0;
    float CriticalProb = 0;
    float CriticalDamage = 0;
    float CatchProb = 0;
    float MissProb = 0;
    float StealProb = 0;
    std::vector<float> ElementalDmg;  // bonus by element
    std::vector<float> ElementalRes;
    std::vector<float> AttributeDmg;
    std::vector<float> AttributeRes;
    float PerfectCatch = 0;
    float DefThrough = 0;
    float HealPower = 0;
    float Restoration = 0;
    float RestorationDec = 0;
    int AIGroupId = 0;  // its JAi rules

    FIELDS(JEnemyData, void, Id, TeamId, Rarity, Grade, CharPersonId, NameId, EnemyObjectResource, EnemySkillBackground,
           BodyType, Gender, RankType, EnemyCutSceneResource, EnemyShotCutSceneResource, EnemyCardThumbResource,
           AttackSpeechTextId, ElementalType, AttributeType, Lv, TranscendGrade, TranscendSkillLevel, SkillGroupId,
           SkillLevel, StackMax, Health, Attack, Defence, Accuracy, Dexterity, CriticalProb, CriticalDamage, CatchProb,
           MissProb, StealProb, ElementalDmg, ElementalRes, AttributeDmg, AttributeRes, PerfectCatch, DefThrough,
           HealPower, Restoration, RestorationDec, AIGroupId)
};

// One rule of an enemy AI group: when it fires, which skills it uses and whom it targets.
struct JAIData {
    int Id = 0;
    int AIGroupId = 0;
    int Priority = 0;  // smallest first
    std::string ConditionSpecial;
    std::string ConditionType;
    float HealthPercent = 0;  // share of health that triggers the rule
    int TurnValue = 0;        // turn that triggers the rule
    std::vector<int> SkillGroupId;
    std::vector<int> SkillCount;  // index for index with SkillGroupId
    std::string AiIcon;
    int FirstTargetId = 0;   // a JTarget
    int SecondTargetId = 0;  // a JTarget

    FIELDS(JAIData, void, Id, AIGroupId, Priority, ConditionSpecial, ConditionType, HealthPercent, TurnValue,
           SkillGroupId, SkillCount, AiIcon, FirstTargetId, SecondTargetId)
};

// Which characters a skill or an AI rule selects.
struct JTargetData {
    int Id = 0;
    int Team = 0;
    int Type = 0;
    int Condition = 0;
    int ConditionType = 0;
    std::string Stat;
    std::string RefStatId;
    int RefValuePer = 0;
    int MaxRangeNumber = 0;
    std::vector<int> ElementType;
    std::vector<int> AttributeType;
    std::vector<int> TeamId;
    std::vector<int> PositionList;
    int IncludeType = 0;
    int ExcludeType = 0;

    FIELDS(JTargetData, void, Id, Team, Type, Condition, ConditionType, Stat, RefStatId, RefValuePer, MaxRangeNumber,
           ElementType, AttributeType, TeamId, PositionList, IncludeType, ExcludeType)
};

// One skill. The eight skill tables share this record; lists hold one value per skill level.
struct JSkill_CommonData {
    int Id = 0;
    int SkillGroupId = 0;
    int SkillPattenNumberId = 0;
    std::string SkillNameId;
    std::string DescripionId;
    std::string SkillIcon;
    int AnimationType = 0;
    std::string FxPrefab;
    std::string SkillSound;
    int SkillEffectType = 0;
    int SkillType = 0;
    int SpecialAction = 0;
    int TargetSetId = 0;  // a JTarget
    int SkillUseTurn = 0;
    std::string SkillProbType;
    std::vector<float> SkillProb;
    int SkillProbTargetId = 0;  // a JTarget
    int RefTargetId = 0;        // a JTarget
    std::string RefTargetStat;
    std::string RefTargetStat1;
    std::string StatTextId;
    std::string StatName;
    std::vector<float> StatAddValue;
    std::vector<float> StatAddValue1;
    std::vector<float> StatAddPercent;
    std::vector<float> StatAddPercent1;
    std::vector<int> ActiveSkillIdList;     // skills that it sets off
    std::string SkillBallResoure = "none";  // any other text, also an empty one, makes a ball skill
    std::string TargetResourceNameOnce;
    std::string TargetResourceNameKeep;
    std::string TargetResourceNameIcon;
    std::vector<int> DoubleShotChar;
    int DoubleShotMain = 0;
    std::vector<float> Variable1;
    std::vector<float> Variable2;
    std::vector<float> Variable3;

    FIELDS(JSkill_CommonData, void, Id, SkillGroupId, SkillPattenNumberId, SkillNameId, DescripionId, SkillIcon,
           AnimationType, FxPrefab, SkillSound, SkillEffectType, SkillType, SpecialAction, TargetSetId, SkillUseTurn,
           SkillProbType, SkillProb, SkillProbTargetId, RefTargetId, RefTargetStat, RefTargetStat1, StatTextId,
           StatName, StatAddValue, StatAddValue1, StatAddPercent, StatAddPercent1, ActiveSkillIdList, SkillBallResoure,
           TargetResourceNameOnce, TargetResourceNameKeep, TargetResourceNameIcon, DoubleShotChar, DoubleShotMain,
           Variable1, Variable2, Variable3)
};
using JSkill_DefenceData = JSkill_CommonData;
using JSkill_DoubleData = JSkill_CommonData;
using JSkill_LeaderData = JSkill_CommonData;
using JSkill_PowerData = JSkill_CommonData;
using JSkill_SpecialData = JSkill_CommonData;
using JSKill_TeamData = JSkill_CommonData;
using JSkill_TranscendData = JSkill_CommonData;

// Skill level caps and the skill points per level step, by rarity.
struct JSkill_GrowInfoData {
    int ID = 0;
    int Rarity = 0;
    int OffenceSkillMaxLevel = 0;
    int PowerShotMaxLevel = 0;
    int DefSkillMaxLevel = 0;
    std::vector<int> OffenceSkillCost;
    std::vector<int> PowerShotCost;
    std::vector<int> DefSkillCost;

    FIELDS(JSkill_GrowInfoData, void, ID, Rarity, OffenceSkillMaxLevel, PowerShotMaxLevel, DefSkillMaxLevel,
           OffenceSkillCost, PowerShotCost, DefSkillCost)
};

// Cap and skill points per level step of the transcend skill, by rarity and transcend grade.
struct JSkill_TranscendGrowInfoData {
    int ID = 0;
    int Rarity = 0;
    int Transcend = 0;
    int TranscendSkillMaxLevel = 0;
    std::vector<int> TranscendSkillCost;

    FIELDS(JSkill_TranscendGrowInfoData, void, ID, Rarity, Transcend, TranscendSkillMaxLevel, TranscendSkillCost)
};

// A team emblem and the passive skills it grants.
struct JTeamMarkData {
    int Id = 0;  // also a character's TeamId
    std::string NameId;
    int SortNumber = 0;
    std::string IconName;
    int SkillGroupId = 0;
    bool ShowUITeamMark = false;  // offered in the picker
    std::string GainConditionDesc;

    FIELDS(JTeamMarkData, void, Id, NameId, SortNumber, IconName, SkillGroupId, ShowUITeamMark, GainConditionDesc)
};

// Skills earned by fielding enough characters of one team.
struct JTeamCombinationData {
    int Id = 0;
    int TeamId = 0;
    int NumberOfPeople = 0;
    int SkillGroupId = 0;  // of the common skills

    FIELDS(JTeamCombinationData, void, Id, TeamId, NumberOfPeople, SkillGroupId)
};

// Skills earned by fielding a given set of persons together.
struct JPersonalCombinationData {
    int Id = 0;
    std::string IconName;
    std::vector<int> PersonId;  // all must be on the team
    int SkillGroupId = 0;       // of the common skills

    FIELDS(JPersonalCombinationData, void, Id, IconName, PersonId, SkillGroupId)
};

// The collection slots of a team and rarity.
struct JCollectionDataData {
    int Id = 0;
    int Rarity = 0;
    int TeamId = 0;
    std::string CharFrameResource;
    std::vector<int> CollectionSlot;

    FIELDS(JCollectionDataData, void, Id, Rarity, TeamId, CharFrameResource, CollectionSlot)
};

// Collection reward by rarity and grade.
struct JCollectionRewardData {
    int Id = 0;
    int Rarity = 0;
    int Grade = 0;
    int RewardGoodsId = 0;
    int RewardGoodsCount = 0;

    FIELDS(JCollectionRewardData, void, Id, Rarity, Grade, RewardGoodsId, RewardGoodsCount)
};

// Collection entry of a team.
struct JCollectionTeamData {
    int Id = 0;
    int TeamId = 0;
    std::string NameId;
    std::string IconName;
    int CollectionStar = 0;
    int RewardTeamMark = 0;

    FIELDS(JCollectionTeamData, void, Id, TeamId, NameId, IconName, CollectionStar, RewardTeamMark)
};

}  // namespace zorvane
