#pragma once

#include <vector>

#include "game/net/protocol/league_records.h"

namespace server {

using namespace zorvane;

// A player's place in the main league.
struct League {
    ResMainLeagueInfo standing;  // without a tier until the player has entered
    int64_t seasonBegun = 0;
    int rewardedTierId = 0;  // the best one whose first entry has been paid
    ResMainLeagueTargetList rivals;
    std::vector<MainLeagueHistory> history;  // the latest first
    FIELDS(League, void, standing, seasonBegun, rewardedTierId, rivals, history)
};

}  // namespace server
