#pragma once

#include <vector>

#include "game/net/protocol/enums.h"
#include "game/ui/missions/goal.h"

namespace zorvane {

// A mission of the account, or the next grade of one of its achievement groups.
struct MissionUIData : Goal {
    MissionType m_type = MissionType::NONE;  // none when the table names no type: it cannot be claimed
    int m_id = 0;                            // of the table's row
    int m_Group = 0;                         // of an achievement
    int m_Grade = 0;                         // the grades that were claimed before
};

// Those to be claimed, those under way, those that are done. One that the tables do not know is left out.
std::vector<MissionUIData> missionsOf(MissionType type);

// Notes in the account that the server has paid it. An event may have told so before.
void markClaimed(const MissionUIData& mission);

}  // namespace zorvane
