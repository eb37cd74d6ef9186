#pragma once

#include <map>
#include <vector>

#include "game/net/protocol/payload_records.h"
#include "game/tables/row.h"

namespace zorvane {

struct JStoryStageData;

// How far the player has come in the story.
class zvUserData_Story {
public:
    Row<JStoryStageData> curStoryStageData;  // being played

    // The flags of the stage's stars; none earned where there is no record.
    std::vector<int> GetStoryStageClearStar(int /*inWorldID*/, int /*inStageID*/) const { return {0, 0, 0}; }

    // Makes the record of a world that has none.
    UserWorld& GetWorldInfo(int worldId) {
        UserWorld& world = m_worlds[worldId];
        world.worldId = worldId;
        return world;
    }

private:
    std::map<int, UserWorld> m_worlds;
};

}  // namespace zorvane
