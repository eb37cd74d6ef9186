#pragma once

#include "engine/base/fields.h"

namespace zorvane {

// The game's global constants. Percentages are whole numbers, times are seconds.
struct JGlobalDataData {
    int GameTime = 0;
    int NormalRaidGameTime = 0;
    int HardRaidGameTime = 0;
    int PowerShot = 0;
    int MinDamage = 0;
    int CatchDmgRate = 0;  // percentage that a catch takes off the damage
    int PerfectCatchDmgRate = 0;
    int BattleAutoPassProb = 0;  // chance that auto play keeps a pass block
    int WeeklyGameCount = 0;
    int ShoesRecoveryTime = 0;  // per regeneration step
    int ShoesRecoveryCount = 0;
    int ReduceExpRate = 0;    // share of a material's own experience that is passed on
    int ElementExpBonus = 0;  // for a material of the same element
    int EquipMaxLevel = 0;
    int EquipMaxReinforce = 0;
    int EquipPartsExpBonus = 0;  // for a material of the same part
    int DefaultCharSlot = 0;
    int MaxCharSlotExpandCount = 0;
    int BuyCharSlot = 0;  // slots that one expansion adds
    int BuyCharSlotGoodsId = 0;
    int BuyCharSlotCost = 0;  // price of one expansion
    int DefaultEquipSlot = 0;
    int MaxEquipSlotExpandCount = 0;
    int BuyEquipSlot = 0;
    int BuyEquipSlotGoodsId = 0;
    int BuyEquipSlotCost = 0;
    int DefaultAwayGameSlot = 0;
    int MaxAwayGameSlotExpandCount = 0;
    int BuyAwayGameSlot = 0;
    int BuyAwayGameSlotGoodsId = 0;
    int BuyAwayGameSlotCost = 0;
    int DefaultTeamSlot = 0;
    int TeamSlotExpandCount = 0;
    int TeamSlotPriceGoodsId = 0;
    int TeamSlotPrice = 0;
    int DefaultLockerRoomCharSlot = 0;
    int MaxLockerRoomCharSlotExpandCount = 0;
    int BuyLockerRoomCharSlot = 0;
    int BuyLockerRoomCharSlotGoodsId = 0;
    int BuyLockerRoomCharSlotCost = 0;
    int DefaultLockerRoomEquipSlot = 0;
    int MaxLockerRoomEquipSlotExpandCount = 0;
    int BuyLockerRoomEquipSlot = 0;
    int BuyLockerRoomEquipSlotGoodsId = 0;
    int BuyLockerRoomEquipSlotCost = 0;
    std::vector<int> StartCharacter;
    int PostExpiryHour = 0;
    int PostHistoryExpiryHour = 0;
    int PostDisplayLimitCount = 0;
    int PostHistoryLimitCount = 0;
    int AttackMaxDamage = 0;
    int DefaultTeamMark = 0;
    int DefaultMaxFriend = 0;
    int DefaultMaxShoes = 0;
    std::vector<std::string> TeamSkillMaxPoint;  // "group^size": the gauge of each team skill group
    int TeamSKillPassPoint = 0;                  // per pass, times the pass level
    int TeamSkillNormalPoint = 0;
    int TeamSkillPowerPoint = 0;
    int TeamSkillSpecialPoint = 0;
    int TeamSkillDoublePoint = 0;
    int PVPAIGorupId = 0;  // AI group of opposing players
    int DefaultRechargeWeeklyGameGoods = 0;
    int DefaultRechargeChallengeTowerGoods = 0;
    int GachaTutorialCount = 0;
    int ScouterCoolTime = 0;
    int AdMobContinuousViewCount = 0;  // views in a row
    int AdMobResetCoolTime = 0;
    int AdMobMaxViewCycleCount = 0;
    std::vector<int> AdMobRewardProductType;
    std::vector<int> AdMobRewardItemId;
    std::vector<int> AdMobRewardItemCount;
    std::string GlobalDropStartDay;
    std::string GlobalDropEndDay;
    int GlobalDropGoodsId = 0;
    std::vector<int> GlobalDropGoodsCount;
    std::vector<int> GlobalDropGoodsRate;
    int GlobalDropSubItemId = 0;
    std::vector<int> GlobalDropSubItemCount;
    std::vector<int> GlobalDropSubItemRate;
    int CharacterBatchSelectionMaxCount = 0;
    int EquipmentBatchSelectionMaxCount = 0;
    int AwayTicketBatchSelectionMaxCount = 0;
    int NickNameChangeGoodsId = 0;
    int NickNameChangeDefaultCount = 0;  // price of the second change; the first is free
    int NickNameChangeAddPrice = 0;
    int NickNameChangeMaxPrice = 0;
    int ItemAutoLockCharacterRarity = 0;
    int ItemAutoLockCharacterGrade = 0;
    int ItemAutoLockEquipRarity = 0;
    int ItemAutoLockEquipGrade = 0;
    int AwayGameTicketExchangeMaxGrade = 0;
    int TeamChallengeDailyCount = 0;
    int SecretShopResetTime = 0;
    int SecretShopResetCost = 0;
    int SecretShopCount = 0;
    int ShopOnceBuyMaxCount = 0;

    FIELDS(JGlobalDataData, void, GameTime, NormalRaidGameTime, HardRaidGameTime, PowerShot, MinDamage, CatchDmgRate,
           PerfectCatchDmgRate, BattleAutoPassProb, WeeklyGameCount, ShoesRecoveryTime, ShoesRecoveryCount,
           ReduceExpRate, ElementExpBonus, EquipMaxLevel, EquipMaxReinforce, EquipPartsExpBonus, DefaultCharSlot,
           MaxCharSlotExpandCount, BuyCharSlot, BuyCharSlotGoodsId, BuyCharSlotCost, DefaultEquipSlot,
           MaxEquipSlotExpandCount, BuyEquipSlot, BuyEquipSlotGoodsId, BuyEquipSlotCost, DefaultAwayGameSlot,
           MaxAwayGameSlotExpandCount, BuyAwayGameSlot, BuyAwayGameSlotGoodsId, BuyAwayGameSlotCost, DefaultTeamSlot,
           TeamSlotExpandCount, TeamSlotPriceGoodsId, TeamSlotPrice, DefaultLockerRoomCharSlot,
           MaxLockerRoomCharSlotExpandCount, BuyLockerRoomCharSlot, BuyLockerRoomCharSlotGoodsId,
           BuyLockerRoomCharSlotCost, DefaultLockerRoomEquipSlot, MaxLockerRoomEquipSlotExpandCount,
           BuyLockerRoomEquipSlot, BuyLockerRoomEquipSlotGoodsId, BuyLockerRoomEquipSlotCost, StartCharacter,
           PostExpiryHour, PostHistoryExpiryHour, PostDisplayLimitCount, PostHistoryLimitCount, AttackMaxDamage,
           DefaultTeamMark, DefaultMaxFriend, DefaultMaxShoes, TeamSkillMaxPoint, TeamSKillPassPoint,
           TeamSkillNormalPoint, TeamSkillPowerPoint, TeamSkillSpecialPoint, TeamSkillDoublePoint, PVPAIGorupId,
           DefaultRechargeWeeklyGameGoods, DefaultRechargeChallengeTowerGoods, GachaTutorialCount, ScouterCoolTime,
           AdMobContinuousViewCount, AdMobResetCoolTime, AdMobMaxViewCycleCount, AdMobRewardProductType,
           AdMobRewardItemId, AdMobRewardItemCount, GlobalDropStartDay, GlobalDropEndDay, GlobalDropGoodsId,
           GlobalDropGoodsCount, GlobalDropGoodsRate, GlobalDropSubItemId, GlobalDropSubItemCount,
           GlobalDropSubItemRate, CharacterBatchSelectionMaxCount, EquipmentBatchSelectionMaxCount,
           AwayTicketBatchSelectionMaxCount, NickNameChangeGoodsId, NickNameChangeDefaultCount, NickNameChangeAddPrice,
           NickNameChangeMaxPrice, ItemAutoLockCharacterRarity, ItemAutoLockCharacterGrade, ItemAutoLockEquipRarity,
           ItemAutoLockEquipGrade, AwayGameTicketExchangeMaxGrade, TeamChallengeDailyCount, SecretShopResetTime,
           SecretShopResetCost, SecretShopCount, ShopOnceBuyMaxCount)
};

// Constants of the match formulas.
struct JGameFormulaData {
    float AttackBasePer = 0;  // success of an attack: base, steps, percentage per step, least
    int AtkPerAcc = 0;
    int AtkPerDex = 0;
    float AtkPerAccBase = 0;
    float AtkPerDexBase = 0;
    float AtkMin = 0;
    float PassBasePer = 0;  // the same for a pass
    int PassPerAcc = 0;
    int PassPerDex = 0;
    float PassPerAccBase = 0;
    float PassPerDexBase = 0;
    float PassMin = 0;
    float MaxPassRate = 0;
    float CriProbRevise = 0;  // critical probability
    int CriProbAcc = 0;
    int CriProbDex = 0;
    float CriProbAccBase = 0;
    float CriProbDexBase = 0;
    float CriProbMax = 0;
    float CriDmgRevise = 0;  // critical damage
    int CriDmgAcc = 0;
    int CriDmgDex = 0;
    float CriDmgAccBase = 0;
    float CriDmgDexBase = 0;
    float CriDmgMax = 0;
    int MaxPassN = 0;      // passes in one attack
    float PassAddPer = 0;  // damage per pass
    float PassBlockProb = 0;
    float DoubleShotProb = 0;
    float DisturbBlockProb = 0;
    int DoubleShotMaxCount = 0;
    float ElementAddDmg = 0;
    float ElementDecreaseDmg = 0;
    std::vector<int> SkillTiming;  // result kinds of the skill timing; window and damage index for index
    std::vector<float> SkillTimingTime;
    std::vector<float> SkillTimingDmg;
    float SkillTimingDelay = 0;

    FIELDS(JGameFormulaData, void, AttackBasePer, AtkPerAcc, AtkPerDex, AtkPerAccBase, AtkPerDexBase, AtkMin,
           PassBasePer, PassPerAcc, PassPerDex, PassPerAccBase, PassPerDexBase, PassMin, MaxPassRate, CriProbRevise,
           CriProbAcc, CriProbDex, CriProbAccBase, CriProbDexBase, CriProbMax, CriDmgRevise, CriDmgAcc, CriDmgDex,
           CriDmgAccBase, CriDmgDexBase, CriDmgMax, MaxPassN, PassAddPer, PassBlockProb, DoubleShotProb,
           DisturbBlockProb, DoubleShotMaxCount, ElementAddDmg, ElementDecreaseDmg, SkillTiming, SkillTimingTime,
           SkillTimingDmg, SkillTimingDelay)
};

// Block-spawn probabilities of an enemy team.
struct JBlockSpawnData {
    int Id = 0;
    int Type = 0;
    std::vector<float> OneBlockProb;
    std::vector<float> TwoBlockProb;
    std::vector<float> ThreeBlockProb;
    float PassBlockProb = 0;
    float DoubleShotProb = 0;
    std::vector<float> DisturbBlock;

    FIELDS(JBlockSpawnData, void, Id, Type, OneBlockProb, TwoBlockProb, ThreeBlockProb, PassBlockProb, DoubleShotProb,
           DisturbBlock)
};

// Effect of an animation part.
struct JAnimationEffectData {
    int Id = 0;
    int Part = 0;
    std::string EffectResourceName;

    FIELDS(JAnimationEffectData, void, Id, Part, EffectResourceName)
};

// A music track.
struct JBgmData {
    int Id = 0;
    std::string FileName;

    FIELDS(JBgmData, void, Id, FileName)
};

// A picture of the loading window.
struct JLoadingData {
    int Id = 0;
    std::string FileName;

    FIELDS(JLoadingData, void, Id, FileName)
};

// A picture of the sliding puzzle and its pieces.
struct JMiniGameData {
    int Id = 0;
    std::string IllustFilename;
    std::string Block_num1, Block_num2, Block_num3, Block_num4, Block_num5, Block_num6, Block_num7, Block_num8;

    FIELDS(JMiniGameData, void, Id, IllustFilename, Block_num1, Block_num2, Block_num3, Block_num4, Block_num5,
           Block_num6, Block_num7, Block_num8)
};

// A word that names and chat may not contain, whatever its case.
struct JStringFilterData {
    int Id = 0;
    std::string Texts;

    FIELDS(JStringFilterData, void, Id, Texts)
};

// A court of the match.
struct JStadiumData {
    int Id = 0;
    std::string NameId;
    std::string StadiumObject;
    std::string StadiumThumbnail;

    FIELDS(JStadiumData, void, Id, NameId, StadiumObject, StadiumThumbnail)
};

// A star condition of a stage.
struct JStarclearConditionData {
    int Id = 0;
    int ClearConditionType = 0;
    std::string ClearConditionTextId;  // the stage's value fills its {0}

    FIELDS(JStarclearConditionData, void, Id, ClearConditionType, ClearConditionTextId)
};

// What the crowd shouts for a person.
struct JSupporterCheerData {
    int PersonId = 0;
    int Rarity = 0;
    std::string MissSupporterText;
    std::string PerfectSupporterText;
    std::string StealSupporterText;
    std::string GetOutSupporterText;
    std::string OutSupporterText;

    FIELDS(JSupporterCheerData, void, PersonId, Rarity, MissSupporterText, PerfectSupporterText, StealSupporterText,
           GetOutSupporterText, OutSupporterText)
};

// One account level.
struct JAccountInfoData {
    int Id = 0;
    int CurrentLv = 0;
    int RequireExp = 0;  // to reach CurrentLv from the level below
    int MaxShoes = 0;    // stamina
    int MaxFriend = 0;
    int RewardId = 0;

    FIELDS(JAccountInfoData, void, Id, CurrentLv, RequireExp, MaxShoes, MaxFriend, RewardId)
};

// What opens a content area. An area without a row is open.
struct JOpenContentsData {
    int Id = 0;
    int OpenContentsType = 0;  // eOPEN_CONTENTS_CONDITION
    int Value = 0;             // account level, or story stage to clear
    std::string ContentsType;
    std::string DescriptionTextId;

    FIELDS(JOpenContentsData, void, Id, OpenContentsType, Value, ContentsType, DescriptionTextId)
};

// Goods shown in the top bar of a screen.
struct JCommodity_TopBarData {
    int Id = 0;
    int ViewType = 0;
    std::string SceneTextId;
    std::vector<int> GoodsList;
    int SubBtnType = 0;

    FIELDS(JCommodity_TopBarData, void, Id, ViewType, SceneTextId, GoodsList, SubBtnType)
};

// One step of a tutorial group.
struct JTutorialData {
    int Id = 0;
    int GroupId = 0;
    int StepIndex = 0;
    int DialogGroupId = 0;
    std::string TextId;
    std::string TriggerName;
    std::string DoneEvent;
    std::string Layer;
    std::string StartWindow;
    int Save = 0;  // progress stored when the step is reached
    float UIScale = 0;
    bool IsBlock = false;  // no touches outside the highlight

    FIELDS(JTutorialData, void, Id, GroupId, StepIndex, DialogGroupId, TextId, TriggerName, DoneEvent, Layer,
           StartWindow, Save, UIScale, IsBlock)
};

// The game tips of a screen location.
struct JGameTipGroupData {
    int Id = 0;
    std::string GroupText;
    std::string LocationType;
    std::string Location;

    FIELDS(JGameTipGroupData, void, Id, GroupText, LocationType, Location)
};

// One page of a game-tip group.
struct JGameTipCategoryData {
    int Id = 0;
    int GameTipGroupId = 0;
    int SortId = 0;
    std::string CategoryName;
    std::string Image;
    std::string Text;

    FIELDS(JGameTipCategoryData, void, Id, GameTipGroupId, SortId, CategoryName, Image, Text)
};

// A lobby banner and what a touch on it does between its two moments.
struct JLobbyBanner {
    int Id = 0;
    std::string Platform;
    std::string BannerImage;
    std::string LinkType;     // a BannerType
    std::string StringValue;  // web address
    int Value = 0;            // id for the other link types
    std::string StartTime;
    std::string EndTime;

    FIELDS(JLobbyBanner, void, Id, Platform, BannerImage, LinkType, StringValue, Value, StartTime, EndTime)
};

// Settings of the rewarded-ad offer.
struct JAdMobMainData {
    int Id = 0;
    int AdMobContinuousViewCount = 0;
    int AdMobResetCoolTime = 0;
    int AdMobMaxViewCycleCount = 0;
    std::string AdMobRewardIcon;
    int AdMobRewardId = 0;
    bool IsUse = false;

    FIELDS(JAdMobMainData, void, Id, AdMobContinuousViewCount, AdMobResetCoolTime, AdMobMaxViewCycleCount,
           AdMobRewardIcon, AdMobRewardId, IsUse)
};

// One possible reward of a rewarded-ad group.
struct JAdMobRewardData {
    int Id = 0;
    int GroupId = 0;
    int Type = 0;  // ProductType
    int EquipmentLv = 0;
    int ItemId = 0;
    int ItemCount = 0;
    int ItemRatio = 0;  // weight

    FIELDS(JAdMobRewardData, void, Id, GroupId, Type, EquipmentLv, ItemId, ItemCount, ItemRatio)
};

}  // namespace zorvane
