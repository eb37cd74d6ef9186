#pragma once

// How the player is given things. A bundle gathers what came of it, each purse and stack once with its new total.

#include "game/tables/numbered_fields.h"
#include "server/operations.h"

namespace server {

// Empty places give nothing. A buff's count is its days.
void give(Call& call, const ProductAmount& product, RewardDatabase& bundle);
void give(Call& call, const ProductAmounts& products, RewardDatabase& bundle);

// Draws a row of JReward, without its experience.
void grant(Call& call, int rewardId, RewardDatabase& bundle);
// Draws a row of JRewardGroup: one product by rarity and grade, one of its random ones, and all of its fixed ones.
void grantGroup(Call& call, int groupId, RewardDatabase& bundle);

// Leaves a product in the mailbox. The title is a text's key.
void mail(Call& call, ActionType reason, std::string title, const ProductAmount& product);

// The rewards of the levels that this brings join the reply's bundle. `accountRewardDatabase` tells, in amounts and not
// in totals, which part of it they are.
void giveAccountExp(Call& call, int exp, ResBattleEnd& reply);
UserCharacterExp giveCharacterExp(Call& call, UserCharacter& character, int64_t exp);

// The place of a weight, drawn by them; none when nothing has any.
std::optional<size_t> drawByWeight(engine::Random& random, const std::vector<int>& weights);

// One of the rows, drawn likewise; `weight` is a function or a field.
template <class Row, class Weight>
const Row* drawRowBy(engine::Random& random, const std::vector<Row>& rows, Weight weight) {
    std::vector<int> weights;
    for (const Row& row : rows) weights.push_back(std::invoke(weight, row));
    const auto place = drawByWeight(random, weights);
    return place ? &rows[*place] : nullptr;
}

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
