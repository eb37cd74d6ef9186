/*
 * Declares the calls of the main league and the athletic event, each name having its Req and Res
 * type in the league records.
 */
#pragma once

#include "game/net/protocol/league_records.h"
#include "game/net/protocol/operation.h"

namespace zorvane {

OPERATIONS(SaveLeagueDefTeam, GetLeagueDefTeam, MainLeagueBattleIn, MainLeagueBattleStart, MainLeagueBattleEnd,
           MainLeagueInfo, MainLeagueHistory, MainLeagueTargetList, MainLeagueTargetRefresh, MainLeagueRankReward,
           MainLeagueStatus, MainLeagueRankList, MainLeagueTargetRefreshStatus, AthleticStatus, AthleticInfo,
           AthleticIn, AthleticStart, AthleticEnd)

}  // namespace zorvane
