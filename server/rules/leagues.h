#pragma once

#include "server/operations.h"

namespace server {

// Tickets for away games, and what sample players bring to the league.

// A new ticket of the player's, with opponent, buffs and rewards drawn by lot.
AwayGameTicket issueTicket(Call& call, int ticketId);

// The player takes part with that score, defended by the first team.
void joinLeague(Call& call, int score);

}  // namespace server
