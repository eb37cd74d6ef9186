#pragma once

// What the player's purses and stacks regain by themselves, and how a price is paid from them. Whatever changes is
// reported as its new total.

#include "game/tables/numbered_fields.h"
#include "server/operations.h"

namespace server {

inline constexpr int kGold = static_cast<int>(GoodsId::GOLD);

// The player's purse, with the stamina or league tickets that have come back, as the client counts them for itself.
UserGoods& recovered(Call& call, int goodsId);
inline UserGoods& recovered(Call& call, GoodsId goods) { return recovered(call, static_cast<int>(goods)); }
// For the replies of matches that cost stamina.
template <class Reply>
void tellShoes(Call& call, Reply& reply) {
    const UserGoods& shoes = recovered(call, GoodsId::SHOES);
    reply.shoesCount = shoes.goodsCount;
    reply.shoesUpTime = shoes.lastUpdateTime;
}
// At such a match's end, whose bundle tells a gain of stamina less what the match has cost.
template <class Reply>
void tellShoes(Call& call, Reply& reply, int cost) {
    tellShoes(call, reply);
    for (UserGoods& total : reply.rewardDatabase.goodsList)
        if (GoodsId(total.goodsId) == GoodsId::SHOES) total.goodsCount -= cost;
}

// Fills up the entries of the trials, once a day.
void refillTickets(Call& call);

// Puts a total into a reply's list, in place of an earlier one of the same thing.
void report(const UserGoods& total, std::vector<UserGoods>& totals);
void report(const UserSubItem& total, std::vector<UserSubItem>& totals);

// The error is the one for too few of those goods; a price below 0 is refused. Gems are paid with the free ones first.
ResponseResult pay(Call& call, int goodsId, int64_t count, std::vector<UserGoods>& totals);
// For a reply with room for one total. Where both purses of gems have paid, it tells of the bought ones, and the client
// asks for the rest.
ResponseResult pay(Call& call, int goodsId, int64_t count, engine::Nested<UserGoods>& total);

// Takes sub items. A stack that is used up is named in `usedUp`, the others in `totals`.
ResponseResult payMaterials(Call& call, const ProductAmounts& materials, std::vector<UserSubItem>& totals,
                            std::vector<int>& usedUp);

}  // namespace server
