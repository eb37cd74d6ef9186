#pragma once

#include "game/account/owned.h"

namespace zorvane {

// The player's team of six for athletic matches, kept on the device.
class AthleticTeamInfo {
public:
    UserCharacters TeamMemberData{6};
};

}  // namespace zorvane
