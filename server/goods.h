#pragma once

#include "server/operations.h"

namespace server {

// Gives the stamina that has come back since the last time, as the client counts it for itself.
UserGoods& recoveredShoes(Call& call);

// False when there are too few; nothing is spent then.
bool spend(UserGoods& purse, int count);

// Draws a row of the reward table for the player and adds what came of it to the bundle, as new totals.
void grant(Call& call, int rewardId, RewardDatabase& bundle);

// For the rows of an experience table in the order of their levels: the level that so much experience has reached.
template <class Rows>
int levelOf(const Rows& rows, int64_t exp) {
    int level = 1;
    for (const auto& row : rows) {
        exp -= row.RequireExp;
        if (exp < 0) break;
        level = row.CurrentLv;
    }
    return level;
}

}  // namespace server
