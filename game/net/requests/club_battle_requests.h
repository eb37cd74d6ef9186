#pragma once

// The weekly battle between clubs: its phases, its two sides, the attacks, and the cheering, ranks and rewards around
// it.

#include "game/account/owned.h"
#include "game/net/requests/answers.h"

namespace zorvane {

struct GuildMatchHistory;
struct ResGuildBattleHistory;
struct ResGuildBattleIn;
struct ResGuildMatchCurrentRankList;
struct ResGuildMatchHistory;
struct ResGuildMatchLastWeekRankList;
struct ResGuildMatchTotalRankList;
struct ResGuildMatchWeeklyReward;
struct ResHighRankGuildList;
struct TeamInfo;

namespace testPhotonServer {

// Without an answer the battles rest for good.
void RequestClubBattleStatus(OnStatus done);
void RequestClubBattleApply(OnSuccess done);
// Answers at once for a player without a club.
void RequestClubBattleApplyInfo(OnStatus done);
void RequestClubBattleHomeInfo(OnSuccess done);
void RequestClubBattleAwayInfo(OnSuccess done);
void RequestClubBattleSaveTeam(TeamPtr teamData, OnSuccess done);
void RequestClubBattleLoadTeam(std::string clubCode, int64_t userSn, bool isBattle, OnValue<TeamInfo> done);

void RequestClubBattleIn(std::string inTargetGuildCode, int64_t inTargetSn, OnReply<ResGuildBattleIn> done);
// The caller tells the player of an error, and sets the match's rule.
void RequestClubBattleStart(std::string inTargetGuildCode, int64_t inTargetSn, OnResult done);
void RequestClubBattleEnd(std::string inTargetGuildCode, int64_t inTargetSn, BattleResult inBattleResult,
                          const BattleCountMap& inDicBattleCount, int inRemainCount, PhotonCallBack done);

void RequestClubBattleCurWeekRankList(OnReply<ResGuildMatchCurrentRankList> done);
void RequestClubBattleTotalRankList(OnReply<ResGuildMatchTotalRankList> done);
void RequestClubBattleLastWeekRankList(OnReply<ResGuildMatchLastWeekRankList> done);
void RequestGuildMatchHistory(OnReply<ResGuildMatchHistory> done);
void RequestGuildBattleHistory(int inPage, OnReply<ResGuildBattleHistory> done);

void RequestHighRankGuildList(OnResultAndReply<ResHighRankGuildList> done);
void RequestGuildMatchCheer(std::string guildCode, int gold, OnSuccess done);
// Answers the battles that were rewarded.
void RequestGuldMatchReward(OnReply<std::vector<GuildMatchHistory>> done);
// (the reply with its bundle as gains, success)
void RequestGuildMatchWeeklyReward(engine::Action<const ResGuildMatchWeeklyReward*, bool> done);

}  // namespace testPhotonServer

}  // namespace zorvane
