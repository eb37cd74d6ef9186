#pragma once

#include <vector>

#include "game/account/areas/guide_mission.h"
#include "game/ui/missions/goal.h"

namespace zorvane {

// Its rewards go from the highest product type to the lowest.
Goal guideGoal(const GuideMission& mission);

// For the order and the marks of the days, a story stage counts as soon as it has a star.
Goal::State guideState(const GuideMission& mission);
std::vector<GuideMission> inGuideOrder(std::vector<GuideMission> missions);

}  // namespace zorvane
