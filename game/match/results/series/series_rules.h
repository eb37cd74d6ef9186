#pragma once

#include <string_view>
#include <vector>

#include "game/match/lifecycle/in_game_rule.h"
#include "game/ui/widgets/rewards/reward_lists.h"

namespace zorvane {

// The ids of what a series says. One in the underground stadium climbs floors, and has words of its own.
struct SeriesWords {
    std::string_view title, stopQuestion;
    std::string_view bar, barTitle;  // the bar over the match, and the popups that it opens
    std::string_view finished, lost;
    std::string_view charactersFull, equipmentFull, ticketsFull;
};
const SeriesWords& seriesWords(bool climbs);
const SeriesWords& seriesWords(eInGameRule rule);

bool hasMatchesLeft();
// Why the next match's rewards would find no place; empty when they would.
std::string_view lackOfRoom(const SeriesWords& words);
// The match in this scene goes on as a single one. The record stays, for the popup that tells of the end.
void endSeries();

// What the wins of a series have brought, in the order in which it came.
struct SeriesHaul {
    int64_t gold = 0;
    RewardInfos rewards;  // goods and sub items are added up
};
SeriesHaul seriesHaul(const std::vector<RewardDatabase>& bundles);

}  // namespace zorvane
