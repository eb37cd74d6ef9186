/*
 * Defines the messages of the stage modes, from the lists of what is open or cleared to the three
 * battle steps. An "in" request names the team and the stage, the start reply confirms the stage,
 * and the end messages extend ReqBattleEnd and ResBattleEnd with the mode's own id and the
 * balances to refresh. The side story borrows most of the story's records through aliases, so an
 * edit to a story record usually changes both modes. The shop records are needed for ShopInfo,
 * which the side story shop lists.
 */
#pragma once

// The modes played against the computer: story, side story, tower, weekly game, team challenge and underground
// stadium. Each goes from "in" (a stage is reserved for a team) over "start" (its price is paid) to "end".

#include "game/net/protocol/base_records.h"
#include "game/net/protocol/payload_records.h"
#include "game/net/protocol/shop_records.h"

namespace zorvane {

struct BattleRecordBase {
    int Win = 0;
    int Lose = 0;
    int Draw = 0;
    int Disconnect = 0;
    int KillCount = 0;
    int ContinueWin = 0;
    FIELDS(BattleRecordBase, void, Win, Lose, Draw, Disconnect, KillCount, ContinueWin)
};

struct BattleMember {
    std::string Name;
    int Level = 0;
    FIELDS(BattleMember, void, Name, Level)
};

struct BattleUserData {
    std::string TeamName;
    // Starts at 1, while the Level of BattleMember starts at 0, so a test for 0 does not detect an
    // unfilled record here.
    int Level = 1;
    int TeamMark = 1;
    int MainLeagueType = 0;
    FIELDS(BattleUserData, void, TeamName, Level, TeamMark, MainLeagueType)
};

using ReqUserStoryWorld = ReqBase;

struct ResUserWorldList {
    std::vector<UserWorld> userWorldList;
    FIELDS(ResUserWorldList, void, userWorldList)
};

using ReqUserStoryStage = ReqBase;

struct ResUserStageList {
    std::vector<UserStage> userStageList;
    FIELDS(ResUserStageList, void, userStageList)
};

// The side story sends this record too, through the alias ReqSubStoryStageBattleIn.
struct ReqStoryStageBattleIn : ReqBase {
    int selectTeamNo = 0;
    int stageId = 0;
    FIELDS(ReqStoryStageBattleIn, ReqBase, selectTeamNo, stageId)
};

using ResStoryStageBattleIn = ResEmpty;

// Carries no stage id: the stage is the one reserved by the "in" call before it, and the reply
// repeats its stageId. The steps therefore have to be sent in order.
struct ReqStoryStageBattleStart : ReqBase {
    std::string supporterCode;  // friend code of the supporter
    FIELDS(ReqStoryStageBattleStart, ReqBase, supporterCode)
};

struct ResStoryStageBattleStart {
    int stageId = 0;
    // Shoes come back with this step because starting is what costs. The end reply has the same
    // two members, so the display can be refreshed at both points.
    int shoesCount = 0;
    int64_t shoesUpTime = 0;
    FIELDS(ResStoryStageBattleStart, void, stageId, shoesCount, shoesUpTime)
};

struct ReqStoryStageBattleEnd : ReqBattleEnd {
    int stageId = 0;
    // The braces set the three elements to 0. std::array has no constructor that clears it, so
    // without them a default-made record would hold indeterminate values.
    std::array<int, 3> conditionId{};
    // Runs parallel to conditionId: the value at index 1 belongs to the id at index 1, so fill or
    // reorder both arrays together.
    std::array<int, 3> conditionValue{};
    FIELDS(ReqStoryStageBattleEnd, ReqBattleEnd, stageId, conditionId, conditionValue)
};

struct ResStoryStageBattleEnd : ResBattleEnd {
    int stageId = 0;
    int starCount = 0;
    // Fixed at three entries, so with fewer stars the rest stay at their default of 0. Read it
    // together with starCount.
    std::array<int, 3> starClearId{};
    std::array<bool, 4> buffApplyPosition{};
    int shoesCount = 0;
    int64_t shoesUpTime = 0;
    std::string AwayGameTicketName;
    // This and the two drops below can each be empty, as a battle need not bring any of them. Test
    // each before use.
    engine::Nested<AwayGameTicket> ticket;
    engine::Nested<UserGoods> globalDropGoods;
    engine::Nested<UserSubItem> globalDropSubItem;
    FIELDS(ResStoryStageBattleEnd, ResBattleEnd, stageId, starCount, starClearId, buffApplyPosition, shoesCount,
           shoesUpTime, AwayGameTicketName, ticket, globalDropGoods, globalDropSubItem)
};

struct ReqStoryWorldStarReward : ReqBase {
    int worldId = 0;
    // The claim names a star count within the world rather than a reward id, so both members are
    // needed to identify the reward.
    int rewardStarCount = 0;
    FIELDS(ReqStoryWorldStarReward, ReqBase, worldId, rewardStarCount)
};

using ResStoryWorldStarReward = ResReward;
using ReqChallengeTowerList = ReqBase;

struct ResChallengeTowerList {
    int towerTicket = 0;
    int lastClearTowerId = 0;
    FIELDS(ResChallengeTowerList, void, towerTicket, lastClearTowerId)
};

struct ReqChallengeTowerBattleIn : ReqBase {
    int selectTeamNo = 0;
    int towerId = 0;
    FIELDS(ReqChallengeTowerBattleIn, ReqBase, selectTeamNo, towerId)
};

using ResChallengeTowerBattleIn = ResEmpty;

// Names the tower again, unlike the story's start request, which relies on the stage reserved
// before.
struct ReqChallengeTowerBattleStart : ReqBase {
    int towerId = 0;
    FIELDS(ReqChallengeTowerBattleStart, ReqBase, towerId)
};

struct ResChallengeTowerBattleStart {
    int towerId = 0;
    FIELDS(ResChallengeTowerBattleStart, void, towerId)
};

struct ReqChallengeTowerBattleEnd : ReqBattleEnd {
    int towerId = 0;
    FIELDS(ReqChallengeTowerBattleEnd, ReqBattleEnd, towerId)
};

struct ResChallengeTowerBattleEnd : ResBattleEnd {
    int towerId = 0;
    // The ticket count arrives with this reply and with the sweep's. The tower's start reply has
    // no such member, so a shown count cannot be refreshed from there.
    int towerTicket = 0;
    std::array<bool, 4> buffApplyPosition{};
    FIELDS(ResChallengeTowerBattleEnd, ResBattleEnd, towerId, towerTicket, buffApplyPosition)
};

struct ReqChallengeTowerSweepReward : ReqBase {
    int towerId = 0;
    FIELDS(ReqChallengeTowerSweepReward, ReqBase, towerId)
};

// A sweep has no battle, so this does not extend ResBattleEnd and brings its rewards in a member
// of its own.
struct ResChallengeTowerSweepReward {
    int towerId = 0;
    int towerTicket = 0;
    RewardDatabase rewardDatabase;
    FIELDS(ResChallengeTowerSweepReward, void, towerId, towerTicket, rewardDatabase)
};

using ReqWeeklyGameList = ReqBase;

struct ResWeeklyGameList {
    int dungeonTicket = 0;
    // Sent along with the cleared ids, which lets the caller reckon with the server's time instead
    // of the device's clock.
    int64_t serverTime = 0;
    std::vector<int> clearList;
    FIELDS(ResWeeklyGameList, void, dungeonTicket, serverTime, clearList)
};

struct ReqWeeklyGameBattleIn : ReqBase {
    int selectTeamNo = 0;
    int dungeonId = 0;
    FIELDS(ReqWeeklyGameBattleIn, ReqBase, selectTeamNo, dungeonId)
};

using ResWeeklyGameBattleIn = ResEmpty;

struct ReqWeeklyGameBattleStart : ReqBase {
    int dungeonId = 0;
    FIELDS(ReqWeeklyGameBattleStart, ReqBase, dungeonId)
};

struct ResWeeklyGameBattleStart {
    int dungeonId = 0;
    FIELDS(ResWeeklyGameBattleStart, void, dungeonId)
};

struct ReqWeeklyGameBattleEnd : ReqBattleEnd {
    int dungeonId = 0;
    FIELDS(ReqWeeklyGameBattleEnd, ReqBattleEnd, dungeonId)
};

// Same shape as the tower's end reply, with the dungeon's id and ticket in place of the tower's.
struct ResWeeklyGameBattleEnd : ResBattleEnd {
    int dungeonId = 0;
    int dungeonTicket = 0;
    std::array<bool, 4> buffApplyPosition{};
    FIELDS(ResWeeklyGameBattleEnd, ResBattleEnd, dungeonId, dungeonTicket, buffApplyPosition)
};

using ReqSubStoryStageList = ReqBase;

struct ResSubStoryStageList {
    // Further pages are asked for through SubStoryStageAppendList, whose reply is this same
    // record. If the first reply has 2 here and the next has 0, two pages were read and the loop
    // ends. Add each page's stages to those already read.
    int shouldRequestIndex = 0;  // above 0: ask for the next page with it
    std::vector<UserStage> userStageList;
    FIELDS(ResSubStoryStageList, void, shouldRequestIndex, userStageList)
};

using ReqSubStoryStageBattleIn = ReqStoryStageBattleIn;
using ResSubStoryStageBattleIn = ResEmpty;
using ReqSubStoryStageBattleStart = ReqStoryStageBattleStart;
using ResSubStoryStageBattleStart = ResStoryStageBattleStart;
using ReqSubStoryStageBattleEnd = ReqStoryStageBattleEnd;

// The side story has its own end reply, unlike its other battle steps: it leaves out the buff
// positions, the away ticket and the global drops that the story's reply has.
struct ResSubStoryStageBattleEnd : ResBattleEnd {
    int stageId = 0;
    int starCount = 0;
    std::array<int, 3> starClearId{};
    int shoesCount = 0;
    int64_t shoesUpTime = 0;
    FIELDS(ResSubStoryStageBattleEnd, ResBattleEnd, stageId, starCount, starClearId, shoesCount, shoesUpTime)
};

using ReqSubStoryShopList = ReqBase;

struct ResSubStoryShopList {
    std::vector<ShopInfo> shopList;
    FIELDS(ResSubStoryShopList, void, shopList)
};

// Sends neither a shop type nor a count, unlike ReqShopBuyItem.
struct ReqSubStoryShopBuyItem : ReqBase {
    int shopId = 0;
    FIELDS(ReqSubStoryShopBuyItem, ReqBase, shopId)
};

using ResSubStoryShopBuyItem = ResReward;
using ReqSubStoryStageAppendList = ReqAppendList;
using ReqUnderGroundStadiumInfo = ReqBase;

struct ResUnderGroundStadiumInfo {
    int nowStadiumId = 0;
    int64_t nextResetTime = 0;
    FIELDS(ResUnderGroundStadiumInfo, void, nowStadiumId, nextResetTime)
};

struct ReqUnderGroundStadiumIn : ReqBase {
    int selectTeamNo = 0;
    int stadiumId = 0;
    FIELDS(ReqUnderGroundStadiumIn, ReqBase, selectTeamNo, stadiumId)
};

using ResUnderGroundStadiumIn = ResEmpty;
using ReqUnderGroundStadiumStart = ReqBase;

// The start request is a bare ReqBase, so stadiumId in this reply is what tells the caller which
// stadium was started.
struct ResUnderGroundStadiumStart {
    int stadiumId = 0;
    int shoesCount = 0;
    int64_t shoesUpTime = 0;
    FIELDS(ResUnderGroundStadiumStart, void, stadiumId, shoesCount, shoesUpTime)
};

struct ReqUnderGroundStadiumEnd : ReqBattleEnd {
    int stadiumId = 0;
    FIELDS(ReqUnderGroundStadiumEnd, ReqBattleEnd, stadiumId)
};

// Repeats the shoes of the start reply, so the later of the two replies holds the current values.
struct ResUnderGroundStadiumEnd : ResBattleEnd {
    int stadiumId = 0;
    int shoesCount = 0;
    int64_t shoesUpTime = 0;
    FIELDS(ResUnderGroundStadiumEnd, ResBattleEnd, stadiumId, shoesCount, shoesUpTime)
};

using ReqTeamChallengeStageList = ReqBase;

struct ResTeamChallengeStageList {
    std::vector<int> stageList;
    FIELDS(ResTeamChallengeStageList, void, stageList)
};

struct ReqTeamChallengeStageIn : ReqBase {
    int selectTeamNo = 0;
    int stageId = 0;
    FIELDS(ReqTeamChallengeStageIn, ReqBase, selectTeamNo, stageId)
};

using ResTeamChallengeStageIn = ResEmpty;

struct ReqTeamChallengeStageStart : ReqBase {
    // Starts as true, so a caller that does not want to spend a paid ticket has to set it to false
    // explicitly.
    bool usePaidTicket = true;
    FIELDS(ReqTeamChallengeStageStart, ReqBase, usePaidTicket)
};

struct ResTeamChallengeStageStart {
    int stageId = 0;
    FIELDS(ResTeamChallengeStageStart, void, stageId)
};

struct ReqTeamChallengeStageEnd : ReqBattleEnd {
    int stageId = 0;
    FIELDS(ReqTeamChallengeStageEnd, ReqBattleEnd, stageId)
};

struct ResTeamChallengeStageEnd : ResBattleEnd {
    int stageId = 0;
    // A list, where other replies have a single Nested goods record: apply every entry, and expect
    // that it may be empty.
    std::vector<UserGoods> goodsList;
    FIELDS(ResTeamChallengeStageEnd, ResBattleEnd, stageId, goodsList)
};

}  // namespace zorvane
