/*
 * Holds the data for a club battle from application and status through the fights to history,
 * ranks and rewards. A fight runs through ReqGuildBattleIn, ReqGuildBattleStart and
 * ReqGuildBattleEnd, and each repeats targetGuildCode and targetSn, so none depends on an earlier
 * one to name the opponent. Some records begin their member names with a capital and others do
 * not. FIELDS is given the names exactly as they stand, so a change of case is a change to the
 * message and has to be made on both sides.
 */
#pragma once

// The weekly battle between clubs.

#include "game/net/protocol/base_records.h"
#include "game/net/protocol/payload_records.h"
#include "game/net/protocol/stage_records.h"

namespace zorvane {

// Describes either side: the player's own club in ResGuildMatchInfo and the opponent in
// ResGuildMatchTargetInfo.
struct GuildMatchGuildInfo {
    std::string guildCode;
    int guildMark = 0;
    std::string guildName;
    int guildLevel = 0;
    int memberCount = 0;
    int totalAttackCount = 0;
    int totalWin = 0;
    int totalLose = 0;
    int totalStarCount = 0;
    int totalBattlePoint = 0;
    FIELDS(GuildMatchGuildInfo, void, guildCode, guildMark, guildName, guildLevel, memberCount, totalAttackCount,
           totalWin, totalLose, totalStarCount, totalBattlePoint)
};

struct GuildMatchMemberInfo {
    // Identifies the member as a number; together with a club code it is what
    // ReqGetGuildBattleTeam asks for.
    int64_t userSn = 0;
    std::string friendCode;
    std::string name;
    int level = 0;
    int mainCharacterId = 0;
    int transcendGrade = 0;
    std::vector<int> awaken;
    int battlePower = 0;
    int area = 0;
    int attackCount = 0;
    int starCount = 0;
    int battlePoint = 0;
    bool isFight = false;
    FIELDS(GuildMatchMemberInfo, void, userSn, friendCode, name, level, mainCharacterId, transcendGrade, awaken,
           battlePower, area, attackCount, starCount, battlePoint, isFight)
};

struct GuildMatchHistory {
    int64_t GuildSeq = 0;
    std::string GuildCode;
    std::string GuildName;
    int GuildMark = 0;
    int GuildLevel = 0;
    int Star = 0;
    int BattlePoint = 0;
    int64_t TargetGuildSeq = 0;
    std::string TargetGuildCode;
    std::string TargetGuildName;
    int TargetGuildMark = 0;
    int TargetGuildLevel = 0;
    int TargetStar = 0;
    int TargetBattlePoint = 0;
    // The value is not relative to the viewer. For a club that stands in the Target members, 1
    // means a loss, and any other value a win, so a draw cannot be expressed.
    int BattleResult = 0;  // 1: the first club won, otherwise the target
    int Status = 0;        // eGUILD_MATCH_STATUS
    int64_t BattleTime = 0;
    FIELDS(GuildMatchHistory, void, GuildSeq, GuildCode, GuildName, GuildMark, GuildLevel, Star, BattlePoint,
           TargetGuildSeq, TargetGuildCode, TargetGuildName, TargetGuildMark, TargetGuildLevel, TargetStar,
           TargetBattlePoint, BattleResult, Status, BattleTime)
};

struct GuildMatchPair {
    std::string homeCode;
    std::string awayCode;
    std::string cheerGuildCode;
    FIELDS(GuildMatchPair, void, homeCode, awayCode, cheerGuildCode)
};

struct GuildMatchRankInfo {
    std::string GuildCode;
    std::string GuildName;
    int GuildMark = 0;
    // Starts at 1, while the other club records start their level at 0, so 0 is no test for an
    // unset level here.
    int GuildLevel = 1;
    int Rank = 0;
    int Score = 0;
    FIELDS(GuildMatchRankInfo, void, GuildCode, GuildName, GuildMark, GuildLevel, Rank, Score)
};

struct GuildBattleHistory {
    BattleMember Member;
    BattleMember TargetMember;
    int64_t BattleTime = 0;
    bool IsAttack = false;
    int BattlePoint = 0;
    int StarCount = 0;
    // Seen from the attacker's side: when IsAttack is false, an attack that was won is a defence
    // that was lost.
    int State = 0;  // BattleResult of the attack
    FIELDS(GuildBattleHistory, void, Member, TargetMember, BattleTime, IsAttack, BattlePoint, StarCount, State)
};

struct GuildCheerInfo {
    int64_t GuildSeq = 0;
    std::string GuildCode;
    std::string GuildName;
    int GuildMark = 0;
    int GuildLevel = 0;
    int MemberCount = 0;
    int Rank = 0;
    int TotalWin = 0;
    int TotalLose = 0;
    // Needs 64 bits because a sum of int battle powers can pass 2,147,483,647: 30 members with
    // 100,000,000 each make 3,000,000,000.
    int64_t TotalBattlePower = 0;
    int TotalBattlePoint = 0;
    int TotalAttackCount = 0;
    int TotalStarCount = 0;
    FIELDS(GuildCheerInfo, void, GuildSeq, GuildCode, GuildName, GuildMark, GuildLevel, MemberCount, Rank, TotalWin,
           TotalLose, TotalBattlePower, TotalBattlePoint, TotalAttackCount, TotalStarCount)
};

struct UserGuildBattleAttackHistory {
    std::string name;
    int state = 0;  // BattleResult
    int starCount = 0;
    int battlePoint = 0;
    FIELDS(UserGuildBattleAttackHistory, void, name, state, starCount, battlePoint)
};

using ReqGuildMatchStatus = ReqBase;

struct ResGuildMatchStatus {
    int nowStatus = 0;  // eGUILD_MATCH_STATUS
    // Sent along with the present status, so that the client can show what follows once endTime
    // has passed.
    int nextStatus = 0;
    int64_t endTime = 0;
    FIELDS(ResGuildMatchStatus, void, nowStatus, nextStatus, endTime)
};

using ReqGuildMatchApplyInfo = ReqBase;

struct ResGuildMatchApplyInfo {
    bool isApply = false;
    bool isMatch = false;
    // Needed because isMatch alone is ambiguous: isApply true with both others false is a club
    // still waiting, while isApply and noMatch true is one left without an opponent.
    bool noMatch = false;  // applied, but no opponent was found
    int totalWin = 0;
    int totalLose = 0;
    int rank = 0;
    FIELDS(ResGuildMatchApplyInfo, void, isApply, isMatch, noMatch, totalWin, totalLose, rank)
};

using ReqGuildMatchApply = ReqBase;
using ResGuildMatchApply = ResEmpty;
using ReqGuildMatchTotalRankList = ReqBase;

struct ResGuildMatchTotalRankList {
    std::vector<GuildMatchRankInfo> RankList;
    FIELDS(ResGuildMatchTotalRankList, void, RankList)
};

using ReqGuildMatchLastWeekRankList = ReqBase;

struct ResGuildMatchLastWeekRankList {
    // This and RunnerUp can be absent, so test each before use; RankList is a plain list and may
    // simply be empty.
    engine::Nested<GuildMatchRankInfo> Winner;
    engine::Nested<GuildMatchRankInfo> RunnerUp;
    std::vector<GuildMatchRankInfo> RankList;
    FIELDS(ResGuildMatchLastWeekRankList, void, Winner, RunnerUp, RankList)
};

using ReqGuildMatchHistory = ReqBase;

struct ResGuildMatchHistory {
    std::vector<GuildMatchHistory> guildMatchHistories;
    FIELDS(ResGuildMatchHistory, void, guildMatchHistories)
};

using ReqGuildMatchInfo = ReqBase;

struct ResGuildMatchInfo {
    engine::Nested<GuildMatchGuildInfo> matchGuild;
    std::vector<GuildMatchMemberInfo> memberInfo;
    // The player's own entry is kept apart from memberInfo and may be absent. The reply about the
    // target has no such member.
    engine::Nested<GuildMatchMemberInfo> myMemberInfo;
    FIELDS(ResGuildMatchInfo, void, matchGuild, memberInfo, myMemberInfo)
};

using ReqGuildMatchTargetInfo = ReqBase;

struct ResGuildMatchTargetInfo {
    engine::Nested<GuildMatchGuildInfo> matchGuild;
    std::vector<GuildMatchMemberInfo> memberInfo;
    FIELDS(ResGuildMatchTargetInfo, void, matchGuild, memberInfo)
};

struct ReqGuildMatchCheer : ReqBase {
    std::string guildCode;
    int gold = 0;
    FIELDS(ReqGuildMatchCheer, ReqBase, guildCode, gold)
};

struct ResGuildMatchCheer {
    engine::Nested<UserGoods> updateGoods;
    FIELDS(ResGuildMatchCheer, void, updateGoods)
};

using ReqHighRankGuildList = ReqBase;

// The pairs hold nothing but club codes. Names, marks and totals have to be looked up in
// guildInfos by GuildCode, so the two lists are of use only together.
struct ResHighRankGuildList {
    int currentStatus = 0;  // eGUILD_MATCH_STATUS
    std::vector<GuildMatchPair> matchPairs;
    std::vector<GuildCheerInfo> guildInfos;
    FIELDS(ResHighRankGuildList, void, currentStatus, matchPairs, guildInfos)
};

using ReqGuldMatchReward = ReqBase;

struct ResGuldMatchReward {
    std::vector<GuildMatchHistory> histories;
    RewardDatabase rewardDatabase;
    FIELDS(ResGuldMatchReward, void, histories, rewardDatabase)
};

using ReqGuildMatchWeeklyReward = ReqBase;

struct ResGuildMatchWeeklyReward {
    int rank = 0;
    // Wider than the int Score in GuildMatchRankInfo, so copying it there can cut off large
    // values.
    int64_t score = 0;
    RewardDatabase rewardDatabase;
    FIELDS(ResGuildMatchWeeklyReward, void, rank, score, rewardDatabase)
};

// Has no teamNo, unlike ReqTeamEdit, so there is one club battle team to save and not a choice of
// several.
struct ReqSaveGuildBattleTeam : ReqBase {
    int64_t leaderSn = 0;
    std::vector<int64_t> teamCharacterSnList;
    int battlePower = 0;
    FIELDS(ReqSaveGuildBattleTeam, ReqBase, leaderSn, teamCharacterSnList, battlePower)
};

using ResSaveGuildBattleTeam = ResEmpty;

struct ReqGetGuildBattleTeam : ReqBase {
    bool useBattle = false;
    std::string guildCode;
    int64_t userSn = 0;
    FIELDS(ReqGetGuildBattleTeam, ReqBase, useBattle, guildCode, userSn)
};

using ResGetGuildBattleTeam = TeamInfo;

struct ReqGuildBattleHistory : ReqBase {
    // Pages are counted from 1: with a pageCount of 3 the last request asks for page 3. This
    // differs from the lists that are continued by shouldRequestIndex.
    int page = 1;
    FIELDS(ReqGuildBattleHistory, ReqBase, page)
};

struct ResGuildBattleHistory {
    std::vector<GuildBattleHistory> guildBattleHistories;
    int pageCount = 0;
    int64_t totalCount = 0;
    FIELDS(ResGuildBattleHistory, void, guildBattleHistories, pageCount, totalCount)
};

struct ReqGuildBattleIn : ReqBase {
    std::string targetGuildCode;
    int64_t targetSn = 0;
    FIELDS(ReqGuildBattleIn, ReqBase, targetGuildCode, targetSn)
};

// Extends TeamInfo with the state of the duel, and passes it to FIELDS as the base so that the
// opposing team is part of the same reply.
struct ResGuildBattleIn : TeamInfo {
    int level = 0;
    bool isFighting = false;
    int myStarCount = 3;
    std::vector<UserGuildBattleAttackHistory> myAttackHistory;
    // Counts down from 3: after attacks that have taken 2 stars, 1 is left.
    int targetStarCount = 3;  // still to be won
    std::vector<UserGuildBattleAttackHistory> targetAttackHistory;
    FIELDS(ResGuildBattleIn, TeamInfo, level, isFighting, myStarCount, myAttackHistory, targetStarCount,
           targetAttackHistory)
};

struct ReqGuildBattleStart : ReqBase {
    std::string targetGuildCode;
    int64_t targetSn = 0;
    FIELDS(ReqGuildBattleStart, ReqBase, targetGuildCode, targetSn)
};

using ResGuildBattleStart = ResEmpty;

struct ReqGuildBattleEnd : ReqBattleEnd {
    std::string targetGuildCode;
    int64_t targetSn = 0;
    int remainCount = 0;  // own characters left on the court
    FIELDS(ReqGuildBattleEnd, ReqBattleEnd, targetGuildCode, targetSn, remainCount)
};

// Does not extend ResBattleEnd, unlike ResAwayGameBattleEnd, although its request does extend
// ReqBattleEnd. Code that handles the shared battle reply cannot take this one.
struct ResGuildBattleEnd {
    int starCount = 0;
    int battlePoint = 0;
    RewardDatabase rewardDatabase;
    FIELDS(ResGuildBattleEnd, void, starCount, battlePoint, rewardDatabase)
};

using ReqGuildMatchCurrentRankList = ReqBase;

// Has the same layout as ResGuildMatchTotalRankList but is a type of its own, so the compiler
// keeps the current ranks and the total ranks apart.
struct ResGuildMatchCurrentRankList {
    std::vector<GuildMatchRankInfo> RankList;
    FIELDS(ResGuildMatchCurrentRankList, void, RankList)
};

}  // namespace zorvane
