/*
 * Pairs the club battle operations with their records purely by name, so a spelling such as
 * GuldMatchReward has to be the same here and in both records.
 */
#pragma once

#include "game/net/protocol/club_battle_records.h"
#include "game/net/protocol/operation.h"

namespace zorvane {

OPERATIONS(GuildMatchStatus, GuildMatchApplyInfo, GuildMatchApply, GuildMatchTotalRankList, GuildMatchLastWeekRankList,
           GuildMatchHistory, GuildMatchInfo, GuildMatchTargetInfo, GuildMatchCheer, HighRankGuildList, GuldMatchReward,
           GuildMatchWeeklyReward, SaveGuildBattleTeam, GetGuildBattleTeam, GuildBattleHistory, GuildBattleIn,
           GuildBattleStart, GuildBattleEnd, GuildMatchCurrentRankList)

}  // namespace zorvane
