/*
 * Holds plain value types without methods of their own. Each number starts at zero, each flag at
 * false, and texts and lists start empty, so a record nobody filled cannot be told from one that
 * was sent as zeros. Records nest by value, which fixes their order: CharacterInfoSimple and the
 * two raid parts must stand above the records that hold them. The requests derive from ReqBase,
 * and several names are mere aliases, so a change to the aliased type reaches all of its names.
 */
#pragma once

// Records that the protocol declares but no operation carries, so they have no field lists. Some hold the account's
// own, and therefore stand above it.

#include "game/account/models/battle_records.h"
#include "game/account/models/result_records.h"
#include "game/net/protocol/stage_records.h"

namespace zorvane {

struct ReqUserDuplicateLoginCheck : ReqBase {
    int connectionId = 0;
    // Text, while the Sn fields of the other records here are 64-bit numbers; comparing the two
    // needs a conversion.
    std::string userSn;
    std::string userKey;
    std::string computerName;
    int serverType = 0;
    std::string serverId;
};

// Has no members, so two of them cannot differ.
struct RewardDataInfo {};

struct RewardDataList {
    // With empty elements the list can tell only how many there are: three rewards are a size of 3
    // and nothing more.
    std::vector<RewardDataInfo> list;
};

struct UserAccountData {
    std::string Id;
    std::string UserNo;
};

struct PostBoxDataSimple {
    int64_t Sn = 0;
    int TabType = 0;
    int64_t ExpireTime = 0;
};

struct TutorialInfo {
    int TutorialGroupId = 0;
    bool IsReward = false;
};

struct UserAchievementRewardInfo {
    int Level = 0;
    bool IsReward = false;
};

struct MissionData {
    int Type = 0;
    int Id = 0;
    int TargetCount = 0;
    // An int here but a bool in the two records above, so it can hold more than two values, and a
    // comparison with true matches 1 alone.
    int IsReward = 0;
};

struct AttendanceLogData {
    int Day = 0;
    bool IsReceiveReward = false;
};

struct EventAttendanceRewardInfo {
    int Day = 0;
    int RewardType = 0;
    int RewardId = 0;
    int RewardCount = 0;
    // An int, unlike the 64-bit times in the records around it: a value above 2147483647 does not
    // fit.
    int RewardTime = 0;
};

struct EventAttendanceRewardDayInfo {
    int Day = 0;
    int64_t ReceiveTime = 0;
};

// Holds three lists by value, so copying one copies them all. The entries of Rewards and of
// RewardDayList each bring their own Day, and nothing keeps the two lists equally long, so a
// position in one says nothing about the other.
struct EventAttendanceInfo {
    int Id = 0;
    int Type = 0;
    int TitleNameId = 0;
    int SubNameId = 0;
    std::string TitleIcon;
    std::string EventPrefab;
    int64_t StartTime = 0;
    int64_t EndTime = 0;
    int ResetType = 0;
    int RewardActionType = 0;
    std::vector<EventAttendanceRewardInfo> Rewards;
    std::vector<int> SpeechList;
    std::vector<EventAttendanceRewardDayInfo> RewardDayList;
    int CurrentDay = 0;
    std::string EventImg;
    int64_t CheckTime = 0;
};

struct EventInfo {
    int64_t Event_sn = 0;
    std::string Title;
    std::string TitleImage;
    std::string ButtonImage;
    int64_t StartTime = 0;
    int64_t EndTime = 0;
};

struct UserCharacterDataSimple {
    int64_t Sn = 0;
    int64_t TotalExp = 0;
    int Level = 0;
    int Grade = 0;
};

// Has no Sn, so two characters of one team with the same Id and the same values cannot be told
// apart by it.
struct CharacterInfoSimple {
    int Id = 0;
    int Level = 0;
    int SecondAttribute = 0;
    int TranscendGrade = 0;
};

struct UnderStadiumInfo {
    int64_t USKeySn = 0;
    int Score = 0;
    int Win = 0;
    int Lose = 0;
    int Draw = 0;
    int Disconnect = 0;
    int ContinueWin = 0;
    int Rank = 0;
};

struct UnderStadiumUserInfo {
    int64_t Sn = 0;
    bool IsWeeklyReceiveReward = false;
    int64_t USKeySn = 0;
    int64_t CreateTime = 0;
};

struct UserStoryData {
    int StoryMode = 0;
    int StoryLevel = 0;
    int Chapter = 0;
    std::string StageRank;
};

struct UserMapData {
    int Map = 0;
    int MapReward = 0;
    int Difficult = 0;
};

// Repeats the fields of UserMapData and adds Area, but does not derive from it: a function that
// takes the one does not accept the other.
struct UserMapAreaData {
    int Map = 0;
    int Area = 0;
    int AreaReward = 0;
    int Difficult = 0;
};

struct TrainingData {
    int CenterSlot = 0;
    int64_t CharacterSn = 0;
    int64_t ExpireTime = 0;
    bool IsStart = false;
};

struct ExpCharacterData {
    int CharacterId = 0;
    int Count = 0;
};

struct RaidBattleTargetData {
    int teamId = 0;
    int characterId = 0;
};

struct RaidBattleDamageData {
    int shooterCharNo = 0;
    int catcherCharNo = 0;
    int ofnActionType = 0;
    int catcherActionType = 0;
    bool isAbleDead = false;
    bool isSkillDamage = false;
    bool isShootAttack = false;
    bool isCritical = false;
    int damageValue = 0;
    int damageValueAtClassType = 0;
    int damageValueAtClassType_2 = 0;
    int damageValueAtCritical = 0;
    int damageValueAtBase = 0;
    // The only fraction among whole numbers. A product with it is a float, and storing that in an
    // int cuts the fraction off: 101 times 1.5 is 151.5 and becomes 151.
    float criticalMultiplyValue = 0;
};

struct RaidBattleStateData {
    int teamId = 0;
    int teamActionId = 0;
    int characterId = 0;
    int characterActionId = 0;
    std::vector<RaidBattleTargetData> targetList;
    // One damage record for the whole targetList: with three targets there is still room for a
    // single set of values.
    RaidBattleDamageData damageData;
};

struct RaidBattleResultInfo {
    int64_t sn = 0;
    // A 32-bit sum, so a total above 2147483647 does not fit.
    int totalDamage = 0;
};

struct MainLeagueInfo {
    int64_t MLKeySn = 0;
    int LeagueType = 0;
    int LeagueScore = 0;
    int LeagueWin = 0;
    int LeagueLose = 0;
    int LeagueDraw = 0;
    int LeagueDisconnect = 0;
    int LeagueContinueWin = 0;
    int LeagueRank = 0;
};

struct MainLeagueUserInfo {
    int64_t Sn = 0;
    bool IsWeeklyReceiveReward = false;
    // A number, while the weekly counterpart above is a flag; the two cannot be tested in the same
    // way.
    int DailyReceiveReward = 0;
    int64_t MLKeySn = 0;
    int64_t CreateTime = 0;
    int LeagueType = 0;
};

struct MainLeagueHistoryInfo {
    int64_t Sn = 0;
    int Rank = 0;
    std::string TeamName;
    int CharacterId = 0;
    int Level = 0;
    int Score = 0;
    int Result = 0;
    // The spelling is part of the name, here and in the record below; RankDataSimple calls its own
    // battleRecore.
    BattleRecordBase recoreBase;
    int PlayTime = 0;
    int64_t SortValue = 0;
    int TranscendGrade = 0;
};

// Carries the whole list of characters but no Sn. The simple form below has an Sn and a single
// CharacterId instead, so neither can be made from the other without further data.
struct MainLeagueBattleHistoryInfo {
    std::string TeamName;
    int TeamLevel = 0;
    int TeamMark = 0;
    std::vector<CharacterInfoSimple> CharacterSimpleList;
    BattleRecordBase recoreBase;
    int Result = 0;
    int Rank = 0;
    int TeamPower = 0;
};

struct MainLeagueBattleHistoryInfoSimple {
    std::string TeamName;
    int TeamLevel = 0;
    int TeamMark = 0;
    int CharacterId = 0;
    int Result = 0;
    int64_t Sn = 0;
    int CharacterSecondAttribute = 0;
    int TranscendGrade = 0;
};

struct RankDataSimple {
    std::string TeamName;
    int TeamMark = 0;
    int CharacterId = 0;
    int Score = 0;
    BattleRecordBase battleRecore;
    int TranscendGrade = 0;
};

struct MyRankData {
    int RankType = 0;
    int Rank = 0;
    int Score = 0;
};

struct EventLeagueListInfo {
    int64_t Sn = 0;
    int DayOfWeek = 0;
    int BattleType = 0;
    int RuleType = 0;
    int RuleValue = 0;
    int64_t StartTime = 0;
    int64_t EndTime = 0;
    int64_t BeforeEventLeagueListSn = 0;
};

// MinRank and MaxRank are not put in order here. Left at their defaults both are zero, and an
// inclusive test would then accept rank 0 alone.
struct EventLeagueRewardListInfo {
    int64_t EventLeagueListSn = 0;
    bool IsRankRate = false;
    int MinRank = 0;
    int MaxRank = 0;
    int RewardId = 0;
};

struct EventLeagueUserInfo {
    int64_t EventLeagueListSn = 0;
    bool IsReceiveReward = false;
};

struct ArenaInfo {
    int ArenaTier = 0;
    int ArenaScore = 0;
    int ArenaWin = 0;
    int ArenaLose = 0;
    int ArenaDraw = 0;
    int ArenaDisconnect = 0;
    int ArenaBestContinueWin = 0;
    int ArenaContinueWin = 0;
    int ArenaRank = 0;
    // The play time and the three counters after it are 64 bits wide, while the scores and wins
    // above are ints; adding one of these into an int may lose its upper part.
    int64_t ArenaPlayTime = 0;
    int64_t ArenaOutCount = 0;
    int64_t EarnedCoin = 0;
    int64_t EarnedScore = 0;
};

struct ArenaRoomPlayer {
    int64_t userInfoSn = 0;
    bool isBot = false;
    std::string TeamName;
    int Level = 0;
    int TeamMark = 0;
    int ArenaTier = 0;
    int selectedTeamNo = 0;
    int teamPower = 0;
    int teamDex = 0;
    int ArenaSeasonWin = 0;
    int ArenaSeasonLose = 0;
    int ArenaSeasonDraw = 0;
    int ArenaSeasonDisconnect = 0;
    int ArenaSeasonContinueWin = 0;
    int ArenaSeasonScore = 0;
    int arenaSeasonRank = 0;
    int roomNo = 0;
    int playerSeq = 0;
    int rockPaperScissors = 0;
    // Held by value, so a copy of a player brings a copy of the team along.
    BattleUserTeamData teamData;
};

struct ArenaTeamActions {
    int actionNo = 0;
    int randomSeed = 0;
    float ofnBlockAddDamagePercent = 0;
    int turnTypeNo = 0;
    int teamNo = 0;
    int actionCharNo = 0;
    int actionTypeNo = 0;
    // May be empty, so its first entry must not be read without a look at the size.
    std::vector<int> targetCharPosNoList;
    int temp1 = 0;
    int temp2 = 0;
};

struct ArenaBattleHistoryInfo {
    std::string TeamName;
    int TeamLevel = 0;
    int TeamMark = 0;
    std::vector<CharacterInfoSimple> CharacterSimpleList;
    // The type is written with its namespace because the member takes the same name. Inside this
    // struct the plain name means the member from here on.
    zorvane::BattleRecordBase BattleRecordBase;
    // An int with the name of the type that the battle requests use; within the struct the name
    // means this number, so that type would need its namespace.
    int BattleResult = 0;
    int ArenaSeasonRank = 0;
    int ArenaSeasonScore = 0;
    int TeamPower = 0;
};

struct ArenaBattleHistoryInfoSimple {
    int64_t BattleSn = 0;
    std::string TeamName;
    int TeamLevel = 0;
    int TeamMark = 0;
    int BattleTeamPower = 0;
    int BattleTeamDex = 0;
    int CharacterId = 0;
    int CharacterLevel = 0;
    int CharacterSecondAttribute = 0;
    int TranscendGrade = 0;
    bool IsBot = false;
    int64_t ArenaSeasonKeySn = 0;
    int BattleResult = 0;
};

struct ArenaRankDataSimple {
    int64_t UserInfoSn = 0;
    std::string TeamName;
    int TeamMark = 0;
    int CharacterId = 0;
    int Score = 0;
    BattleRecordBase battleRecore;
    int TranscendGrade = 0;
};

// ArenaSeasonServerInfoData, further down, is another name for this very type, so the two cannot
// be overloaded apart and a new field appears in both.
struct ArenaSeasonInfoData {
    int64_t ArenaSeasonKeySn = 0;
    int SeasonType = 0;
    int64_t RegularSeasonStartDate = 0;
    int RegularSeasonResetWeek = 0;
    int64_t RegularSeasonResetDate = 0;
};

// Two numbers of the same type side by side: a swap in a positional initializer compiles without a
// word, so set them by name.
struct ArenaRegularSeasonRewardData {
    int64_t PlayerRewardSn = 0;
    int64_t RankRewardSn = 0;
};

struct ArenaRewardInfo {
    int64_t SeasonKeySn = 0;
    ResultDataBase resultDataBase;
};

struct ShopItemData {
    int Id = 0;
    std::string Name;
    int LabelType = 0;
    int SaleType = 0;
    int TotalCount = 0;
    int ProductType = 0;
    int ProductId = 0;
    int ProductCount = 0;
    int PriceType = 0;
    // The four prices are whole numbers. A price with a fraction has to be scaled before it is
    // stored, since 0.99 turned straight into an int is 0.
    int Price_KOR = 0;
    int Price_JPN = 0;
    int Price_CHN = 0;
    int Price_USA = 0;
    int IconType = 0;
    std::string Desc;
    int64_t ExpireTime = 0;
    int64_t StartTime = 0;
};

struct FriendUserInfo {
    int64_t UserInfoSn = 0;
    int TeamMark = 0;
    int TeamLevel = 0;
    std::string TeamName;
    int CharacterCount = 0;
    int Win = 0;
    int Lose = 0;
    int Draw = 0;
};

struct FriendListData {
    int64_t UserInfoSn = 0;
    int TeamMark = 0;
    int TeamLevel = 0;
    std::string TeamName;
    int64_t LastLoginTime = 0;
    int64_t GiftSendTime = 0;
    int GiftSendCount = 0;
    std::string Memo;
    int64_t LastLogoutTime = 0;
    int TitleCharacterId = 0;
    int MaxTeamPower = 0;
    bool ArrivalGift = false;
    int FriendGrade = 0;
    int FriendLike = 0;
    int MainLeagueType = 0;
    int TranscendGrade = 0;
};

// Each field is also in FriendListData, so an entry there can be brought up to date by matching
// UserInfoSn. The count and the time stand in the opposite order, so copy them by name.
struct FriendSendTime {
    int64_t UserInfoSn = 0;
    int GiftSendCount = 0;
    int64_t GiftSendTime = 0;
    int FriendGrade = 0;
    int FriendLike = 0;
};

// Names no stage, while the tower and weekly requests below start with towerId and dungeonId. The
// other three fields are the same in all three, and each answer is ResEmpty, which has no fields
// for the turn.
struct ReqStoryStageBattleTurn : ReqBase {
    int attackType = 0;
    int skillId = 0;
    int attackDamage = 0;
};
using ResStoryStageBattleTurn = ResEmpty;

struct ReqChallengeTowerBattleTurn : ReqBase {
    int towerId = 0;
    int attackType = 0;
    int skillId = 0;
    int attackDamage = 0;
};
using ResChallengeTowerBattleTurn = ResEmpty;

struct ReqWeeklyGameBattleTurn : ReqBase {
    int dungeonId = 0;
    int attackType = 0;
    int skillId = 0;
    int attackDamage = 0;
};
using ResWeeklyGameBattleTurn = ResEmpty;

using ArenaSeasonServerInfoData = ArenaSeasonInfoData;
using ReqUserAgree = ReqBase;
using ReqGachaTutorialRolling = ReqBase;
using ResAchievement = ResEmpty;
using ResEquipItemLockerIn = ReqBase;
using ResEquipItemLockerOut = ReqBase;
using ResPreSetChangeTabName = ResEmpty;
using ResPreSetChangeSlotName = ResEmpty;

}  // namespace zorvane
