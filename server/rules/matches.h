#pragma once

// The road that every mode's match takes: it is reserved, begun once it is paid for, and ended once. `in` is the
// operation that reserves it, by which the modes are told apart.

#include "server/operations.h"

namespace server {

// How long the scouter watches one stage, in seconds.
inline constexpr int kScouterStay = 3 * 60 * 60;

ResponseResult reserveMatch(Call& call, Protocol in, int stageId, int teamNo);
ResponseResult beginMatch(Call& call, Protocol in);
// Judges the report. `player.match` still tells stage and team afterwards, but cannot be ended again.
ResponseResult endMatch(Call& call, Protocol in, int stageId, const ReqBattleEnd& report);

inline bool isWon(const ReqBattleEnd& report) { return report.battleResult == static_cast<int>(BattleResult::WIN); }

// A row of JReward, with its experience for the account and for the team that played. Buffs of that mode raise gold and
// experience.
void rewardMatch(Call& call, Protocol in, int rewardId, ResBattleEnd& reply);
void giveMatchExp(Call& call, int characterExp, int accountExp, ResBattleEnd& reply);

}  // namespace server
