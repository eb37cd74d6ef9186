#pragma once

#include "server/operations.h"

namespace server {

bool hasMember(const UserTeam& team, int64_t sn);
// Whether the character stands in a numbered team or in the league's defence, or supports that.
bool isInTeam(const Player& player, int64_t sn);

// The team as other players meet it: with its characters and what they wear.
TeamInfo teamInfo(const Player& player, const DefenceTeam& team);

}  // namespace server
