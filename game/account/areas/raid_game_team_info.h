#pragma once

#include <vector>

#include "game/account/owned.h"

namespace zorvane {

// The raid that the player prepares: its stage, and three teams of five places.
class RaidGameTeamInfo {
public:
    std::vector<UserCharacters> TeamMemberData{3, UserCharacters(5)};
};

}  // namespace zorvane
