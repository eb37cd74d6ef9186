/*
 * Describes two kinds of competition. In the main league a player stores a defence team, picks a
 * target from a list, enters, starts and ends a battle, and reads standing, history and ranks
 * through further calls. In the athletic event the rewards of the levels are handed out at the
 * start, and the client reports at the end which levels it put out. Tickets, goods and rewards
 * come back inside the answers, so the client keeps its own copy up to date from them.
 */
#pragma once

// The main league against other players' defence teams, and the athletic event against a boss team.

#include "game/net/protocol/base_records.h"
#include "game/net/protocol/payload_records.h"

namespace zorvane {

// One possible opponent. Check isBot before using userSn or name, as both mean something else for
// a computer team.
struct MainLeagueTarget {
    int64_t userSn = 0;  // of a computer team: its row in the enemy table
    int tierId = 0;
    int mainCharId = 0;
    int transcendGrade = 0;
    std::vector<int> awaken;
    std::string name;  // of a computer team: a text key
    int score = 0;
    int state = 0;  // MainLeagueState
    bool isBot = false;
    FIELDS(MainLeagueTarget, void, userSn, tierId, mainCharId, transcendGrade, awaken, name, score, state, isBot)
};

// One past battle. It holds no serial number, so an entry can be shown but does not tell whom to
// challenge again.
struct MainLeagueHistory {
    int tierId = 0;
    int mainCharId = 0;
    int transcendGrade = 0;
    std::vector<int> awaken;
    std::string name;  // of a computer team: a text key
    int score = 0;
    int changeScore = 0;
    int state = 0;  // MainLeagueState
    int64_t battleTime = 0;
    bool isBot = false;
    FIELDS(MainLeagueHistory, void, tierId, mainCharId, transcendGrade, awaken, name, score, changeScore, state,
           battleTime, isBot)
};

// A ranked player, identified by friendCode instead of a serial number.
struct MainLeagueRank {
    std::string friendCode;
    int tierId = 0;
    int mainCharId = 0;
    int transcendGrade = 0;
    std::vector<int> awaken;
    std::string name;
    int rank = 0;
    int score = 0;
    FIELDS(MainLeagueRank, void, friendCode, tierId, mainCharId, transcendGrade, awaken, name, rank, score)
};

// The player's own state in the event; entries by ticket and by goods are counted apart.
struct AthleticInfo {
    int athleticId = 0;
    int useTicketCount = 0;
    int useGoodsCount = 0;  // counts towards further entries
    int bestDamage = 0;
    FIELDS(AthleticInfo, void, athleticId, useTicketCount, useGoodsCount, bestDamage)
};

struct AthleticRank {
    std::string friendCode;
    std::string name;
    int mainCharacterID = 0;
    int transcendGrade = 0;
    std::vector<int> awaken;
    int damage = 0;
    int rank = 0;
    FIELDS(AthleticRank, void, friendCode, name, mainCharacterID, transcendGrade, awaken, damage, rank)
};

struct AthleticReward {
    int rewardId = 0;
    int productType = 0;
    int rewardItemId = 0;
    int rewardCount = 0;
    FIELDS(AthleticReward, void, rewardId, productType, rewardItemId, rewardCount)
};

// What one level of the boss gives. The levelId is what ReqAthleticEnd later sends back for a
// level that was put out.
struct AthleticLevelReward {
    int levelId = 0;
    int finalRewardGold = 0;
    std::vector<AthleticReward> rewardList;
    FIELDS(AthleticLevelReward, void, levelId, finalRewardGold, rewardList)
};

struct ReqSaveLeagueDefTeam : ReqBase {
    // The index is the place, so keep the zeros: {11, 0, 13} leaves the second place empty, while
    // {11, 13} would move 13 into it.
    std::vector<int64_t> teamCharacterSnList;  // by place, 0 for an empty one
    int64_t leaderSn = 0;
    int64_t supporterSn = 0;
    int battlePower = 0;
    FIELDS(ReqSaveLeagueDefTeam, ReqBase, teamCharacterSnList, leaderSn, supporterSn, battlePower)
};

using ResSaveLeagueDefTeam = ResEmpty;
using ReqGetLeagueDefTeam = ReqBase;

// Adds the supporter to the members of TeamInfo, with both its id and its serial number; the
// battle answer below gives only the id.
struct ResGetLeagueDefTeam : TeamInfo {
    int supporterId = 0;
    int64_t supporterSn = 0;
    FIELDS(ResGetLeagueDefTeam, TeamInfo, supporterId, supporterSn)
};

struct ReqMainLeagueBattleIn : ReqBase {
    // The userSn of the chosen MainLeagueTarget, which for a computer team is a row of the enemy
    // table.
    int64_t targetSn = 0;
    FIELDS(ReqMainLeagueBattleIn, ReqBase, targetSn)
};

// The opponent's team arrives here, on entry, and not with the answer to the start.
struct ResMainLeagueBattleIn : TeamInfo {
    bool isBot = false;
    int level = 0;
    int supporterId = 0;
    engine::Nested<UserGoods> leagueTicket;
    FIELDS(ResMainLeagueBattleIn, TeamInfo, isBot, level, supporterId, leagueTicket)
};

// Names the target a second time and adds the own team and the mode, which entering does not ask
// for.
struct ReqMainLeagueBattleStart : ReqBase {
    int selectTeamNo = 0;
    int64_t targetSn = 0;
    bool autoMode = false;
    FIELDS(ReqMainLeagueBattleStart, ReqBase, selectTeamNo, targetSn, autoMode)
};

struct ResMainLeagueBattleStart {
    // Also part of the answer on entry; the later one replaces it.
    engine::Nested<UserGoods> leagueTicket;
    FIELDS(ResMainLeagueBattleStart, void, leagueTicket)
};

// Builds on ReqBattleEnd and not directly on ReqBase. Target and autoMode are repeated from the
// start, so the client has to keep them during the battle.
struct ReqMainLeagueBattleEnd : ReqBattleEnd {
    int64_t targetSn = 0;
    bool autoMode = false;
    FIELDS(ReqMainLeagueBattleEnd, ReqBattleEnd, targetSn, autoMode)
};

struct ResMainLeagueBattleEnd {
    // A difference and not the new score, which is found in ResMainLeagueInfo.
    int changeScore = 0;
    int winningStreak = 0;
    RewardDatabase rewardDatabase;
    FIELDS(ResMainLeagueBattleEnd, void, changeScore, winningStreak, rewardDatabase)
};

using ReqMainLeagueInfo = ReqBase;

// The player's standing: figures named current and total are kept side by side for attack and
// defence, so a won defence never shows among the attacks.
struct ResMainLeagueInfo {
    int currentTierId = 0;
    int currentRank = 0;
    int currentScore = 0;
    int currentAttackWin = 0;
    int currentAttackLose = 0;
    int currentDefenceWin = 0;
    int currentDefenceLose = 0;
    int totalAttackWin = 0;
    int totalAttackLose = 0;
    int totalDefenceWin = 0;
    int totalDefenceLose = 0;
    int maxTierId = 0;
    int prevMaxTierId = 0;
    int maxRank = 0;
    int maxScore = 0;
    // Tells the tier the reward is for as well as that there is one; 0 means that none waits.
    int lastRewardTierId = 0;  // above 0: a season reward waits
    engine::Nested<UserGoods> leagueTicket;
    RewardDatabase rewardDatabase;
    FIELDS(ResMainLeagueInfo, void, currentTierId, currentRank, currentScore, currentAttackWin, currentAttackLose,
           currentDefenceWin, currentDefenceLose, totalAttackWin, totalAttackLose, totalDefenceWin, totalDefenceLose,
           maxTierId, prevMaxTierId, maxRank, maxScore, lastRewardTierId, leagueTicket, rewardDatabase)
};

using ReqMainLeagueHistory = ReqBase;

struct ResMainLeagueHistory {
    std::vector<MainLeagueHistory> mainLeagueHistories;
    FIELDS(ResMainLeagueHistory, void, mainLeagueHistories)
};

using ReqMainLeagueTargetList = ReqBase;

struct ResMainLeagueTargetList {
    // Before this time a refresh is paid for and counts in resetCount.
    int64_t resetTime = 0;  // the next refresh is free from then on
    int resetCount = 0;     // paid refreshes so far
    int winningStreak = 0;
    std::vector<MainLeagueTarget> targets;
    FIELDS(ResMainLeagueTargetList, void, resetTime, resetCount, winningStreak, targets)
};

using ReqMainLeagueTargetRefresh = ReqBase;

// Is a full target list with the changed goods added, so code that takes a ResMainLeagueTargetList
// can take it too. Replace the old targets with it.
struct ResMainLeagueTargetRefresh : ResMainLeagueTargetList {
    std::vector<UserGoods> updateGoods;
    FIELDS(ResMainLeagueTargetRefresh, ResMainLeagueTargetList, updateGoods)
};

using ReqMainLeagueRankReward = ReqBase;
using ResMainLeagueRankReward = ResReward;
using ReqMainLeagueStatus = ReqBase;

struct ResMainLeagueStatus {
    bool isOpen = false;
    FIELDS(ResMainLeagueStatus, void, isOpen)
};

using ReqMainLeagueRankList = ReqBase;

// Two separate lists; a player may stand in both, so don't join them without looking for
// duplicates.
struct ResMainLeagueRankList {
    std::vector<MainLeagueRank> topRank;
    std::vector<MainLeagueRank> nearRank;
    FIELDS(ResMainLeagueRankList, void, topRank, nearRank)
};

using ReqMainLeagueTargetRefreshStatus = ReqBase;

// Tells whether a refresh is free without sending the targets along.
struct ResMainLeagueTargetRefreshStatus {
    bool isFree = false;
    FIELDS(ResMainLeagueTargetRefreshStatus, void, isFree)
};

using ReqAthleticStatus = ReqBase;

// Holds the period as well as isActive, so the client can show when the event starts or ends.
struct ResAthleticStatus {
    int athleticId = 0;
    bool isActive = false;
    int64_t startTime = 0;
    int64_t endTime = 0;
    FIELDS(ResAthleticStatus, void, athleticId, isActive, startTime, endTime)
};

using ReqAthleticInfo = ReqBase;

struct ResAthleticInfo {
    engine::Nested<AthleticInfo> athleticInfo;
    std::vector<AthleticRank> rankList;
    FIELDS(ResAthleticInfo, void, athleticInfo, rankList)
};

using ReqAthleticIn = ReqBase;
using ResAthleticIn = ResEmpty;

// Unlike the league battle it lists the characters themselves, not the number of a stored team.
struct ReqAthleticStart : ReqBase {
    int64_t leaderSn = 0;
    std::vector<int64_t> teamCharacterSnList;
    FIELDS(ReqAthleticStart, ReqBase, leaderSn, teamCharacterSnList)
};

// The rewards of the levels are known before the fight, so keep this list: the client can show
// what a level gives as soon as it is put out.
struct ResAthleticStart {
    std::vector<AthleticLevelReward> allRewardList;
    FIELDS(ResAthleticStart, void, allRewardList)
};

struct ReqAthleticEnd : ReqBase {
    int damage = 0;
    // Values of AthleticLevelReward::levelId. If the start listed levels 1, 2 and 3 and the first
    // two were put out, this holds 1 and 2.
    std::vector<int> levelIdList;  // levels of the boss that were put out
    FIELDS(ReqAthleticEnd, ReqBase, damage, levelIdList)
};

// Brings the state after the fight, so it replaces the AthleticInfo kept from ResAthleticInfo. The
// rank list is not part of it and has to be asked for again.
struct ResAthleticEnd {
    engine::Nested<AthleticInfo> athleticInfo;
    RewardDatabase rewardDatabase;
    FIELDS(ResAthleticEnd, void, athleticInfo, rewardDatabase)
};

}  // namespace zorvane
