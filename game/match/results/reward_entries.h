#pragma once

#include "game/net/protocol/payload_records.h"
#include "game/ui/widgets/rewards/reward_lists.h"

namespace zorvane {

// The parts of a match's gains that are shown elsewhere.
struct ShownApart {
    RewardDatabase levelRewards;  // by the level-up popup
    int stageShoes = 0;           // what the stage cost: a gain of shoes is stated net of it
    UserGoods eventGoods;         // as entries of their own, in front
    UserSubItem eventSubItem;
};

// The entries of a bundle that has been applied: goods, characters, equipment and sub items, without empty ones.
RewardInfos rewardEntries(const RewardDatabase& gains, const ShownApart& apart = {});

// Raises the first entry of the same type and id, or appends one.
void pileUp(RewardInfos& entries, const RewardInfo& reward);

}  // namespace zorvane
