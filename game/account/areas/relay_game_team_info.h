#pragma once

#include <memory>
#include <vector>

#include "game/account/owned.h"

namespace zorvane {

struct RelayGameTeamIMember {
    UserCharacterPtr m_charInfo;  // never the account's own
};

// The player's run through a world of the relay game: its stages, its cheer cards and the squad in four lines of three.
class RelayGameTeamInfo {
public:
    using Line = std::vector<std::shared_ptr<RelayGameTeamIMember>>;
    std::vector<Line> TeamMemberData{4, Line(3)};
};

}  // namespace zorvane
