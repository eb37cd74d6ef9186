#pragma once

#include <vector>

#include "game/tables/row.h"

namespace zorvane {

struct JStoryStageData;

// How far the player has come in the story.
class zvUserData_Story {
public:
    Row<JStoryStageData> curStoryStageData;  // being played

    // The flags of the stage's stars; none earned where there is no record.
    std::vector<int> GetStoryStageClearStar(int /*inWorldID*/, int /*inStageID*/) const { return {0, 0, 0}; }
};

}  // namespace zorvane
