#pragma once

// The buffs that everybody has on some days, together with those of the same kinds that the player has bought.

#include "server/operations.h"

namespace server {

// Those of today and of the days to come: a client begins them by its own clock.
std::vector<GlobalBuffInfo> globalBuffs(Call& call);

// An amount of gold or experience as the running buffs of that type have left it. One after the other, and those for
// everybody first: the client's prices are rounded in this order.
int lowered(Call& call, int amount, BuffType type);
int raised(Call& call, int amount, BuffType type);

// The percentages that those two go by.
std::vector<int> buffPercents(Call& call, BuffType type);

}  // namespace server
