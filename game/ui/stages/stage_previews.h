#pragma once

#include <map>

#include "game/ui/widgets/rewards/reward_lists.h"

namespace zorvane {

// What a trial's list tells of a stage before it is entered.
struct StagePreview {
    std::string enemyPower;  // as it is written
    RewardInfos rewards;     // the most that a win can bring
};

// Works each stage of one table out once, however often its row is drawn.
class StagePreviews {
public:
    const StagePreview& of(int stageId, const std::vector<int>& enemyIds, int rewardId);

private:
    std::map<int, StagePreview> m_known;
};

}  // namespace zorvane
