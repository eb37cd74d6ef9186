#pragma once

// Records that the protocol declares but no operation carries. Some hold the account's own, so they stand above it.

#include "game/account/models/battle_records.h"
#include "game/account/models/result_records.h"
#include "game/net/protocol/stage_records.h"

namespace zorvane {

// clang-format off
struct ReqUserDuplicateLoginCheck : ReqBase { int connectionId = 0; std::string userSn, userKey, computerName;
    int serverType = 0; std::string serverId; };
struct RewardDataInfo {};
struct RewardDataList { std::vector<RewardDataInfo> list; };
struct UserAccountData { std::string Id, UserNo; };
struct PostBoxDataSimple { int64_t Sn = 0; int TabType = 0; int64_t ExpireTime = 0; };
struct TutorialInfo { int TutorialGroupId = 0; bool IsReward = false; };
struct UserAchievementRewardInfo { int Level = 0; bool IsReward = false; };
struct MissionData { int Type = 0, Id = 0, TargetCount = 0, IsReward = 0; };
struct AttendanceLogData { int Day = 0; bool IsReceiveReward = false; };
struct EventAttendanceRewardInfo { int Day = 0, RewardType = 0, RewardId = 0, RewardCount = 0, RewardTime = 0; };
struct EventAttendanceRewardDayInfo { int Day = 0; int64_t ReceiveTime = 0; };
struct EventAttendanceInfo { int Id = 0, Type = 0, TitleNameId = 0, SubNameId = 0; std::string TitleIcon, EventPrefab;
    int64_t StartTime = 0, EndTime = 0; int ResetType = 0, RewardActionType = 0;
    std::vector<EventAttendanceRewardInfo> Rewards; std::vector<int> SpeechList;
    std::vector<EventAttendanceRewardDayInfo> RewardDayList; int CurrentDay = 0; std::string EventImg;
    int64_t CheckTime = 0; };
struct EventInfo { int64_t Event_sn = 0; std::string Title, TitleImage, ButtonImage; int64_t StartTime = 0,
    EndTime = 0; };
struct UserCharacterDataSimple { int64_t Sn = 0, TotalExp = 0; int Level = 0, Grade = 0; };
struct CharacterInfoSimple { int Id = 0, Level = 0, SecondAttribute = 0, TranscendGrade = 0; };
struct UnderStadiumInfo { int64_t USKeySn = 0; int Score = 0, Win = 0, Lose = 0, Draw = 0, Disconnect = 0,
    ContinueWin = 0, Rank = 0; };
struct UnderStadiumUserInfo { int64_t Sn = 0; bool IsWeeklyReceiveReward = false; int64_t USKeySn = 0,
    CreateTime = 0; };
struct UserStoryData { int StoryMode = 0, StoryLevel = 0, Chapter = 0; std::string StageRank; };
struct UserMapData { int Map = 0, MapReward = 0, Difficult = 0; };
struct UserMapAreaData { int Map = 0, Area = 0, AreaReward = 0, Difficult = 0; };
struct TrainingData { int CenterSlot = 0; int64_t CharacterSn = 0, ExpireTime = 0; bool IsStart = false; };
struct ExpCharacterData { int CharacterId = 0, Count = 0; };
struct RaidBattleTargetData { int teamId = 0, characterId = 0; };
struct RaidBattleDamageData { int shooterCharNo = 0, catcherCharNo = 0, ofnActionType = 0, catcherActionType = 0;
    bool isAbleDead = false, isSkillDamage = false, isShootAttack = false, isCritical = false; int damageValue = 0,
    damageValueAtClassType = 0, damageValueAtClassType_2 = 0, damageValueAtCritical = 0, damageValueAtBase = 0;
    float criticalMultiplyValue = 0; };
struct RaidBattleStateData { int teamId = 0, teamActionId = 0, characterId = 0, characterActionId = 0;
    std::vector<RaidBattleTargetData> targetList; RaidBattleDamageData damageData; };
struct RaidBattleResultInfo { int64_t sn = 0; int totalDamage = 0; };
struct MainLeagueInfo { int64_t MLKeySn = 0; int LeagueType = 0, LeagueScore = 0, LeagueWin = 0, LeagueLose = 0,
    LeagueDraw = 0, LeagueDisconnect = 0, LeagueContinueWin = 0, LeagueRank = 0; };
struct MainLeagueUserInfo { int64_t Sn = 0; bool IsWeeklyReceiveReward = false; int DailyReceiveReward = 0;
    int64_t MLKeySn = 0, CreateTime = 0; int LeagueType = 0; };
struct MainLeagueHistoryInfo { int64_t Sn = 0; int Rank = 0; std::string TeamName; int CharacterId = 0, Level = 0,
    Score = 0, Result = 0; BattleRecordBase recoreBase; int PlayTime = 0; int64_t SortValue = 0;
    int TranscendGrade = 0; };
struct MainLeagueBattleHistoryInfo { std::string TeamName; int TeamLevel = 0, TeamMark = 0;
    std::vector<CharacterInfoSimple> CharacterSimpleList; BattleRecordBase recoreBase; int Result = 0, Rank = 0,
    TeamPower = 0; };
struct MainLeagueBattleHistoryInfoSimple { std::string TeamName; int TeamLevel = 0, TeamMark = 0, CharacterId = 0,
    Result = 0; int64_t Sn = 0; int CharacterSecondAttribute = 0, TranscendGrade = 0; };
struct RankDataSimple { std::string TeamName; int TeamMark = 0, CharacterId = 0, Score = 0;
    BattleRecordBase battleRecore; int TranscendGrade = 0; };
struct MyRankData { int RankType = 0, Rank = 0, Score = 0; };
struct EventLeagueListInfo { int64_t Sn = 0; int DayOfWeek = 0, BattleType = 0, RuleType = 0, RuleValue = 0;
    int64_t StartTime = 0, EndTime = 0, BeforeEventLeagueListSn = 0; };
struct EventLeagueRewardListInfo { int64_t EventLeagueListSn = 0; bool IsRankRate = false; int MinRank = 0, MaxRank = 0,
    RewardId = 0; };
struct EventLeagueUserInfo { int64_t EventLeagueListSn = 0; bool IsReceiveReward = false; };
struct ArenaInfo { int ArenaTier = 0, ArenaScore = 0, ArenaWin = 0, ArenaLose = 0, ArenaDraw = 0, ArenaDisconnect = 0,
    ArenaBestContinueWin = 0, ArenaContinueWin = 0, ArenaRank = 0; int64_t ArenaPlayTime = 0, ArenaOutCount = 0,
    EarnedCoin = 0, EarnedScore = 0; };
struct ArenaRoomPlayer { int64_t userInfoSn = 0; bool isBot = false; std::string TeamName; int Level = 0, TeamMark = 0,
    ArenaTier = 0, selectedTeamNo = 0, teamPower = 0, teamDex = 0, ArenaSeasonWin = 0, ArenaSeasonLose = 0,
    ArenaSeasonDraw = 0, ArenaSeasonDisconnect = 0, ArenaSeasonContinueWin = 0, ArenaSeasonScore = 0,
    arenaSeasonRank = 0, roomNo = 0, playerSeq = 0, rockPaperScissors = 0; BattleUserTeamData teamData; };
struct ArenaTeamActions { int actionNo = 0, randomSeed = 0; float ofnBlockAddDamagePercent = 0; int turnTypeNo = 0,
    teamNo = 0, actionCharNo = 0, actionTypeNo = 0; std::vector<int> targetCharPosNoList; int temp1 = 0, temp2 = 0; };
struct ArenaBattleHistoryInfo { std::string TeamName; int TeamLevel = 0, TeamMark = 0;
    std::vector<CharacterInfoSimple> CharacterSimpleList; zorvane::BattleRecordBase BattleRecordBase;
    int BattleResult = 0, ArenaSeasonRank = 0, ArenaSeasonScore = 0, TeamPower = 0; };
struct ArenaBattleHistoryInfoSimple { int64_t BattleSn = 0; std::string TeamName; int TeamLevel = 0, TeamMark = 0,
    BattleTeamPower = 0, BattleTeamDex = 0, CharacterId = 0, CharacterLevel = 0, CharacterSecondAttribute = 0,
    TranscendGrade = 0; bool IsBot = false; int64_t ArenaSeasonKeySn = 0; int BattleResult = 0; };
struct ArenaRankDataSimple { int64_t UserInfoSn = 0; std::string TeamName; int TeamMark = 0, CharacterId = 0, Score = 0;
    BattleRecordBase battleRecore; int TranscendGrade = 0; };
struct ArenaSeasonInfoData { int64_t ArenaSeasonKeySn = 0; int SeasonType = 0; int64_t RegularSeasonStartDate = 0;
    int RegularSeasonResetWeek = 0; int64_t RegularSeasonResetDate = 0; };
struct ArenaRegularSeasonRewardData { int64_t PlayerRewardSn = 0, RankRewardSn = 0; };
struct ArenaRewardInfo { int64_t SeasonKeySn = 0; ResultDataBase resultDataBase; };
struct ShopItemData { int Id = 0; std::string Name; int LabelType = 0, SaleType = 0, TotalCount = 0, ProductType = 0,
    ProductId = 0, ProductCount = 0, PriceType = 0, Price_KOR = 0, Price_JPN = 0, Price_CHN = 0, Price_USA = 0,
    IconType = 0; std::string Desc; int64_t ExpireTime = 0, StartTime = 0; };
struct FriendUserInfo { int64_t UserInfoSn = 0; int TeamMark = 0, TeamLevel = 0; std::string TeamName;
    int CharacterCount = 0, Win = 0, Lose = 0, Draw = 0; };
struct FriendListData { int64_t UserInfoSn = 0; int TeamMark = 0, TeamLevel = 0; std::string TeamName;
    int64_t LastLoginTime = 0, GiftSendTime = 0; int GiftSendCount = 0; std::string Memo; int64_t LastLogoutTime = 0;
    int TitleCharacterId = 0, MaxTeamPower = 0; bool ArrivalGift = false; int FriendGrade = 0, FriendLike = 0,
    MainLeagueType = 0, TranscendGrade = 0; };
struct FriendSendTime { int64_t UserInfoSn = 0; int GiftSendCount = 0; int64_t GiftSendTime = 0; int FriendGrade = 0,
    FriendLike = 0; };
struct ReqStoryStageBattleTurn : ReqBase { int attackType = 0, skillId = 0, attackDamage = 0; };
using ResStoryStageBattleTurn = ResEmpty;
struct ReqChallengeTowerBattleTurn : ReqBase { int towerId = 0, attackType = 0, skillId = 0, attackDamage = 0; };
using ResChallengeTowerBattleTurn = ResEmpty;
struct ReqWeeklyGameBattleTurn : ReqBase { int dungeonId = 0, attackType = 0, skillId = 0, attackDamage = 0; };
using ResWeeklyGameBattleTurn = ResEmpty;
using ArenaSeasonServerInfoData = ArenaSeasonInfoData;
using ReqUserAgree = ReqBase;
using ReqGachaTutorialRolling = ReqBase;
using ResAchievement = ResEmpty;
using ResEquipItemLockerIn = ReqBase;
using ResEquipItemLockerOut = ReqBase;
using ResPreSetChangeTabName = ResEmpty;
using ResPreSetChangeSlotName = ResEmpty;
// clang-format on

}  // namespace zorvane
