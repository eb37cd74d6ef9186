#pragma once

#include "engine/base/fields.h"

namespace zorvane {

// A raid stadium as the raid window offers it.
struct JRaidStadiumData {
    int Id = 0;
    int RaidType = 0;
    std::string RaidStadiumName;
    std::string RaidStadiumIcon;
    int RaidStageGroupId = 0;
    int MaxRank = 0;

    FIELDS(JRaidStadiumData, void, Id, RaidType, RaidStadiumName, RaidStadiumIcon, RaidStageGroupId, MaxRank)
};

// A raid stage: one boss and its team at one element.
struct JRaidStageData {
    int Id = 0;
    int RaidStageGroupId = 0;
    int ElementalType = 0;
    int StadiumId = 0;
    std::string RaidStageStadiumInfoDesc;
    int EnergyCount = 0;
    int EnemyTeamMark = 0;
    int BossEnemyId = 0;  // a JEnemy
    std::vector<int> EnemyIdList;
    int ShowPreviewSubItemId = 0;
    int Bgm = 0;

    FIELDS(JRaidStageData, void, Id, RaidStageGroupId, ElementalType, StadiumId, RaidStageStadiumInfoDesc, EnergyCount,
           EnemyTeamMark, BossEnemyId, EnemyIdList, ShowPreviewSubItemId, Bgm)
};

// How one raid rank strengthens the enemies, and its reward. The stat lists belong together index by index.
struct JRaidRankData {
    int Id = 0;
    int RaidStageGroupId = 0;
    int ElementalType = 0;
    int RaidRank = 0;
    std::vector<std::string> StatName;  // eCharacterStat
    std::vector<float> StatAddValue;
    std::vector<float> StatAddPercent;
    int RewardId = 0;
    int AiGroupId = 0;  // of the boss

    FIELDS(JRaidRankData, void, Id, RaidStageGroupId, ElementalType, RaidRank, StatName, StatAddValue, StatAddPercent,
           RewardId, AiGroupId)
};

// Opening times of the raid.
struct JRaidOpenTimeSettingData {
    int Id = 0;
    std::string RaidOpenTime;
    std::string RaidCloseTime;
    int Status = 0;

    FIELDS(JRaidOpenTimeSettingData, void, Id, RaidOpenTime, RaidCloseTime, Status)
};

// A point of the relay-game map.
struct JRelayGameStageData {
    int Id = 0;
    int WorldId = 0;
    int GroundId = 0;              // place on the map
    std::vector<int> OpenStageId;  // opened by clearing this one
    std::vector<int> PrevStageId;
    int StageType = 0;
    std::string StageTitleTextId;
    int StadiumId = 0;
    int EnemyGroupId = 0;
    int EnemyBlockSpawnId = 0;
    std::vector<int> CheerCardSlot1;
    std::vector<int> CheerCardSlot2;
    std::vector<int> CheerCardSlot3;
    std::vector<int> Slot1Rate;
    std::vector<int> Slot2Rate;
    std::vector<int> Slot3Rate;
    int Bgm = 0;
    int RewardId = 0;

    FIELDS(JRelayGameStageData, void, Id, WorldId, GroundId, OpenStageId, PrevStageId, StageType, StageTitleTextId,
           StadiumId, EnemyGroupId, EnemyBlockSpawnId, CheerCardSlot1, CheerCardSlot2, CheerCardSlot3, Slot1Rate,
           Slot2Rate, Slot3Rate, Bgm, RewardId)
};

// An enemy team of the relay game.
struct JRelayGameEnemyData {
    int Id = 0;
    int GroupId = 0;
    int TeamMark = 0;
    std::string TeamName;
    std::vector<int> EnemyList;

    FIELDS(JRelayGameEnemyData, void, Id, GroupId, TeamMark, TeamName, EnemyList)
};

// A cheer card of the relay game; its buffs are those of its buff group.
struct JRelayGameCheerCardData {
    int Id = 0;
    int Grade = 0;
    int CheerBuffGroupId = 0;
    std::string CheerCardImage;

    FIELDS(JRelayGameCheerCardData, void, Id, Grade, CheerBuffGroupId, CheerCardImage)
};

// One buff of a cheer card.
struct JRelayGameCheerBuffData {
    int Id = 0;
    int GroupId = 0;
    int TargetSetId = 0;  // a JTarget
    std::string StatType;
    int Value = 0;
    std::string BuffText;

    FIELDS(JRelayGameCheerBuffData, void, Id, GroupId, TargetSetId, StatType, Value, BuffText)
};

// An item of the relay-game store.
struct JRelayGameShopData {
    int Id = 0;
    int PriceGoodsId = 0;
    int PriceGoodsCount = 0;
    int RewardGroupId = 0;

    FIELDS(JRelayGameShopData, void, Id, PriceGoodsId, PriceGoodsCount, RewardGroupId)
};

// An athletic event.
struct JAthleticData {
    int Id = 0;
    std::string AthleticIcon;
    std::string IconName;
    int RankPlayerCount = 0;
    std::vector<int> EnterGuageValue;
    int NormalShootPenalty = 0;
    int PlayTime = 0;
    int StadiumId = 0;
    int Bgm = 0;
    int DamageErrorValue = 0;
    std::string StartTime;
    std::string EndTime;

    FIELDS(JAthleticData, void, Id, AthleticIcon, IconName, RankPlayerCount, EnterGuageValue, NormalShootPenalty,
           PlayTime, StadiumId, Bgm, DamageErrorValue, StartTime, EndTime)
};

// A level of the athletic event: its enemy and rewards.
struct JAthleticLevelData {
    int Id = 0;
    int EnemyId = 0;
    int RewardCountMin = 0;
    int RewardCountMax = 0;
    std::vector<int> AthleticRewardGroupId;
    std::vector<int> AthleticRewardRate;
    int FinalRewardGold = 0;

    FIELDS(JAthleticLevelData, void, Id, EnemyId, RewardCountMin, RewardCountMax, AthleticRewardGroupId,
           AthleticRewardRate, FinalRewardGold)
};

// One reward of an athletic reward group.
struct JAthleticRewardData {
    int Id = 0;
    int GroupId = 0;
    std::string CapsulImage;
    int RewardProductType = 0;
    int RewardItemId = 0;
    int RewardCount = 0;

    FIELDS(JAthleticRewardData, void, Id, GroupId, CapsulImage, RewardProductType, RewardItemId, RewardCount)
};

// Settings of the main league.
struct JMainLeagueData {
    int Id = 0;
    int MaxTicketCount = 0;
    int TicketRecoveryTime = 0;  // seconds per ticket
    int AllClearRewardGoodsId = 0;
    int AllClearRewardCount = 0;
    int MatchListFreeRenewalTime = 0;  // seconds
    int MatchListRenewalGoodsId = 0;
    int MatchListRenewalCost = 0;
    int MatchListRenewalIncreaseCost = 0;
    int MatchListMaxCount = 0;
    int WinningMatchPoint = 0;
    int DefenceWinningMatchPoint = 0;
    int AutoModeWinningMatchPointBonus = 0;
    int DefeatMatchPoint = 0;
    int DefenceDefeatMatchPoint = 0;
    int WinningMatchRewardGoodsId = 0;
    int WinningMatchRewardCount = 0;
    int DefeatMatchRewardGoodsId = 0;
    int DefeatMatchRewardCount = 0;
    int NoSubtractPointsLeagueId = 0;

    FIELDS(JMainLeagueData, void, Id, MaxTicketCount, TicketRecoveryTime, AllClearRewardGoodsId, AllClearRewardCount,
           MatchListFreeRenewalTime, MatchListRenewalGoodsId, MatchListRenewalCost, MatchListRenewalIncreaseCost,
           MatchListMaxCount, WinningMatchPoint, DefenceWinningMatchPoint, AutoModeWinningMatchPointBonus,
           DefeatMatchPoint, DefenceDefeatMatchPoint, WinningMatchRewardGoodsId, WinningMatchRewardCount,
           DefeatMatchRewardGoodsId, DefeatMatchRewardCount, NoSubtractPointsLeagueId)
};

// A league grade (division).
struct JMainLeagueGradeData {
    int Id = 0;
    std::string LeagueIcon;
    std::string LeagueName;
    std::string LeagueEntryCondition;
    int StadiumId = 0;

    FIELDS(JMainLeagueGradeData, void, Id, LeagueIcon, LeagueName, LeagueEntryCondition, StadiumId)
};

// A tier within a league grade: entry conditions and rewards.
struct JMainLeagueTierData {
    int Id = 0;
    int TierIndex = 0;
    int LeagueGrade = 0;  // a JMainLeagueGrade
    int TierGrade = 0;
    std::string TierName;
    int EntryConditionPoint = 0;
    int EntryConditionRank = 0;
    int FirstEntryRewardGoodsId = 0;
    int FirstEntryRewardGoodsCount = 0;
    int RankingRewardGoodsId1 = 0, RankingRewardGoodsCount1 = 0;
    int RankingRewardGoodsId2 = 0, RankingRewardGoodsCount2 = 0;
    int AdjustmentTierId = 0;

    FIELDS(JMainLeagueTierData, void, Id, TierIndex, LeagueGrade, TierGrade, TierName, EntryConditionPoint,
           EntryConditionRank, FirstEntryRewardGoodsId, FirstEntryRewardGoodsCount, RankingRewardGoodsId1,
           RankingRewardGoodsCount1, RankingRewardGoodsId2, RankingRewardGoodsCount2, AdjustmentTierId)
};

// A winning-streak bonus of the main league.
struct JMainLeagueWinData {
    int Id = 0;
    int WinningStreak = 0;
    int WinningStreakBonusPoint = 0;
    int WinningStreakBonusRewardGoodsId = 0;
    int WinningStreakBonusRewardCount = 0;

    FIELDS(JMainLeagueWinData, void, Id, WinningStreak, WinningStreakBonusPoint, WinningStreakBonusRewardGoodsId,
           WinningStreakBonusRewardCount)
};

// A computer-made opponent team of the main league.
struct JMainLeagueEnemyData {
    int Id = 0;
    int BattlePoint = 0;  // team power
    int TierId = 0;
    int LeaguePoint = 0;
    int TeamLv = 0;
    std::string TeamName;
    int TeamMark = 0;
    std::vector<int> EnemyList;
    int MainCharId = 0;
    int SupporterCharId = 0;

    FIELDS(JMainLeagueEnemyData, void, Id, BattlePoint, TierId, LeaguePoint, TeamLv, TeamName, TeamMark, EnemyList,
           MainCharId, SupporterCharId)
};

}  // namespace zorvane
