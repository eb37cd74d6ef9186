#pragma once

#include <vector>

#include "game/net/protocol/league_records.h"

namespace server {

using namespace zorvane;

struct LeagueSeason {
    int64_t begun = 0;
    ResMainLeagueInfo standing;  // without a tier until the player has entered
    FIELDS(LeagueSeason, void, begun, standing)
};

// A player's place in the main league.
struct League : LeagueSeason {
    LeagueSeason lastSeason;
    int rewardedTierId = 0;  // the best one whose first entry has been paid
    ResMainLeagueTargetList rivals;
    std::vector<MainLeagueHistory> history;  // the latest first
    FIELDS(League, LeagueSeason, lastSeason, rewardedTierId, rivals, history)
};

}  // namespace server
