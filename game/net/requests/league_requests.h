#pragma once

// The main league. While it is closed, the requests of its window say so in a notice and call back with nothing; after
// any other error they do not call back at all.

#include "game/account/owned.h"
#include "game/net/requests/answers.h"

namespace zorvane {

struct ResGetLeagueDefTeam;
struct ResMainLeagueBattleIn;
struct ResMainLeagueBattleStart;
struct ResMainLeagueHistory;
struct ResMainLeagueRankList;
struct ResMainLeagueTargetRefresh;
struct ResMainLeagueTargetRefreshStatus;

namespace testPhotonServer {

// The window's own.
void RequestMainLeagueInfo(OnSuccess done);
void RequestMainLeagueTargetList(OnSuccess done);
// The caller applies the price.
void RequestMainLeageTargetRefresh(OnReply<ResMainLeagueTargetRefresh> done);
void RequestMainLeagueHistory(OnReply<ResMainLeagueHistory> done);
void RequestMainLeagueRankList(OnReply<ResMainLeagueRankList> done);
void RequestMainLeagueRankReward(OnGains done);
// The notice; confirming it leaves the window.
void ShowMainLeageCalculate();

// These always call back. The first answers whether the league is open.
void RequestMainLeagueStatus(engine::Action<bool> done);
void RequestMainLeagueTargetRefreshStatus(OnReply<ResMainLeagueTargetRefreshStatus> done);
void RequestMainLeagueDefenceTeamSave(TeamPtr teamData, engine::Action<bool, TeamPtr> done);
void RequestMainLeagueDefenceTeamLoad(OnResultFirst<ResGetLeagueDefTeam> done);

// The caller tells the player of an error.
void RequestMainLeagueBatleIn(int64_t targetSn, OnResultAndReply<ResMainLeagueBattleIn> done);
// Calls back only when the match has begun.
void RequestMainLeagueBatleStart(int teamId, int64_t targetSn, bool autoMode, OnReply<ResMainLeagueBattleStart> done);
void RequestMainLeagueBattleEnd(BattleResult inResult, int64_t inTargetSn, bool isAutoMode,
                                const BattleCountMap& inDicBattleCount, PhotonCallBack done);

}  // namespace testPhotonServer

}  // namespace zorvane
