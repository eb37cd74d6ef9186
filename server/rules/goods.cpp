/*
 * Refreshes, refills and spends the counts in the player's purses and stacks. A payment first
 * brings the purse up to date through `recovered`, then compares, subtracts and puts the new total
 * into the caller's list, so that a reply carries totals and not differences. A price in gems is
 * split over two purses before the same step runs on each. Sub items take a path of their own,
 * which lowers the stacks one after the other and drops the empty ones at the end.
 */
#include "server/rules/goods.h"

#include "game/tables/league_records.h"
#include "game/tables/settings_records.h"
#include "server/rules/periods.h"
#include "server/rules/rows.h"

namespace server {

namespace {

using enum ResponseResult;

constexpr int kPaidGems = static_cast<int>(GoodsId::BLUE_GEM), kFreeGems = static_cast<int>(GoodsId::FREE_BLUE_GEM);

// Both kinds of gems share one error, and so do both challenge tickets. Goods that are not listed
// fall back to NOT_ENOUGH_GOODS.
constexpr std::pair<GoodsId, ResponseResult> kShortages[] = {
    {GoodsId::GOLD, NOT_ENOUGH_GOLD},
    {GoodsId::BLUE_GEM, NOT_ENOUGH_BLUE_COIN},
    {GoodsId::FREE_BLUE_GEM, NOT_ENOUGH_BLUE_COIN},
    {GoodsId::SHOES, NOT_ENOUGH_SHOES},
    {GoodsId::FRIEND_POINT, NOT_ENOUGH_FRIEND_POINT},
    {GoodsId::SKILL_POINT, NOT_ENOUGH_SKILL_POINT},
    {GoodsId::WEEKLY_TICKET, NOT_ENOUGH_WEEKLY_TICKET},
    {GoodsId::TOWER_TICKET, NOT_ENOUGH_TOWER_TICKET},
    {GoodsId::LEAGUE_TICKET, NOT_ENOUGH_LEAGUE_TICKET},
    {GoodsId::FREE_CHALLENGE_TICKET, NOT_ENOUGH_CHALLENGE_TICKET},
    {GoodsId::CHALLENGE_TICKET, NOT_ENOUGH_CHALLENGE_TICKET},
    {GoodsId::LEAGUE_COIN, NOT_ENOUGH_LEAGUE_COIN},
    {GoodsId::GUILD_COIN, NOT_ENOUGH_GUILD_COIN},
    {GoodsId::FRIEND_GATCHA_TICKET, NOT_ENOUGH_FRIEND_GATCHA_TICKET},
    {GoodsId::NORMAL_GATCHA_TICKET, NOT_ENOUGH_NORMAL_GATCHA_TICKET},
    {GoodsId::ITEM_GATCHA_TICKET, NOT_ENOUGH_ITEM_GATCHA_TICKET},
};

ResponseResult shortageOf(int goodsId) {
    for (const auto& [goods, result] : kShortages)
        if (goods == GoodsId(goodsId)) return result;
    return NOT_ENOUGH_GOODS;
}

bool isGem(int goodsId) { return goodsId == kPaidGems || goodsId == kFreeGems; }

// Credits whole steps of time only. With most 10, perStep 1 and a step of 300 seconds, a purse of
// 4 after 700 seconds becomes 6, its time moves on by 600, and the other 100 count towards the
// next step. A clock behind `lastUpdateTime` changes nothing.
UserGoods& recover(UserGoods& purse, int most, int perStep, int seconds, int64_t now) {
    const int64_t step = seconds * engine::oneSecond.count;
    const int missing = most - purse.goodsCount;
    // A full purse keeps its time at now; otherwise the hours spent full would be credited as soon
    // as something is paid from it.
    if (missing <= 0) purse.lastUpdateTime = now;
    // Also keeps the divisions below from a divisor of 0.
    if (missing <= 0 || step <= 0 || perStep <= 0) return purse;
    const int64_t steps = (now - purse.lastUpdateTime) / step;
    // The steps still needed, rounded up: 5 missing at 2 per step take 3. Below that number the
    // narrowing cast and the product stay small, and the count stays under `most`.
    if (steps >= (missing + perStep - 1) / perStep) {
        purse.goodsCount = most;
        purse.lastUpdateTime = now;
    } else if (steps > 0) {
        purse.goodsCount += static_cast<int>(steps) * perStep;
        purse.lastUpdateTime += steps * step;
    }
    return purse;
}

// Since the purse, an int, must hold at least `count`, the casts further down lose nothing. A
// count of 0 passes and still reports the purse, which `pay` relies on for its single total.
ResponseResult take(Call& call, int goodsId, int64_t count, std::vector<UserGoods>& totals) {
    if (count < 0) return INVALID_PACKET_DATA;
    UserGoods& purse = recovered(call, goodsId);
    if (purse.goodsCount < count) return shortageOf(goodsId);
    purse.goodsCount -= static_cast<int>(count);
    if (GoodsId(goodsId) == GoodsId::SHOES) call.player.athletic.today(call.now).shoesSpent += static_cast<int>(count);
    report(purse, totals);
    return OK;
}

// `id` points to the member that serves as key, so one body does for goods and sub items.
// Replacing keeps one entry for each id, with the latest total.
template <class T>
void put(const T& total, std::vector<T>& totals, int T::*id) {
    if (T* earlier = findBy(totals, id, total.*id))
        *earlier = total;
    else
        totals.push_back(total);
}

}  // namespace

// Only stamina and league tickets come back with time; the first is limited by the player's own
// maximum, the second by the league's table. Other purses are returned as they are.
UserGoods& recovered(Call& call, int goodsId) {
    UserGoods& purse = call.player.purse(goodsId);
    if (GoodsId(goodsId) == GoodsId::SHOES) {
        const auto& rules = globalRules(call.tables);
        return recover(purse, call.player.info.maxShoes, rules.ShoesRecoveryCount, rules.ShoesRecoveryTime, call.now);
    }
    if (GoodsId(goodsId) == GoodsId::LEAGUE_TICKET) {
        const auto& rules = call.tables.only<T::JMainLeague>();
        return recover(purse, rules.MaxTicketCount, 1, rules.TicketRecoveryTime, call.now);
    }
    return purse;
}

void refillTickets(Call& call) {
    if (!renew(call.player.ticketsRefilled, Period::Day, call.now)) return;
    const auto& rules = globalRules(call.tables);
    for (const auto& [ticket, daily] : {std::pair(GoodsId::WEEKLY_TICKET, rules.DefaultRechargeWeeklyGameGoods),
                                        std::pair(GoodsId::TOWER_TICKET, rules.DefaultRechargeChallengeTowerGoods),
                                        std::pair(GoodsId::FREE_CHALLENGE_TICKET, rules.TeamChallengeDailyCount)}) {
        int& held = recovered(call, ticket).goodsCount;
        // Fills up to the daily number without taking a surplus away: with 5 a day, 2 become 5 and
        // 7 stay 7.
        held = std::max(held, daily);
    }
}

void report(const UserGoods& total, std::vector<UserGoods>& totals) { put(total, totals, &UserGoods::goodsId); }
void report(const UserSubItem& total, std::vector<UserSubItem>& totals) { put(total, totals, &UserSubItem::itemId); }

ResponseResult pay(Call& call, int goodsId, int64_t count, std::vector<UserGoods>& totals) {
    if (!isGem(goodsId)) return take(call, goodsId, count, totals);
    // For a price of 100 with 30 free gems held, 70 come from the bought ones and 30 from the free
    // ones. The bought purse goes first because it alone can fall short, and a refusal then leaves
    // the free one untouched. A price below 0 ends up in `free` and is refused by `take`.
    const int64_t free = std::min<int64_t>(count, call.player.purse(kFreeGems).goodsCount);
    const ResponseResult result = count > free ? take(call, kPaidGems, count - free, totals) : OK;
    return result == OK ? take(call, kFreeGems, free, totals) : result;
}

ResponseResult pay(Call& call, int goodsId, int64_t count, engine::Nested<UserGoods>& total) {
    std::vector<UserGoods> totals;
    const ResponseResult result = pay(call, goodsId, count, totals);
    // A successful payment has reported at least one purse, so the list is not empty here. On an
    // error `total` stays as it was.
    if (result == OK) total = totals.front();
    return result;
}

ResponseResult payMaterials(Call& call, const ProductAmounts& materials, std::vector<UserSubItem>& totals,
                            std::vector<int>& usedUp) {
    for (const ProductAmount& material : materials) {
        if (material.count < 0) return INVALID_PACKET_DATA;
        // Places of the price without an id or a count ask for nothing, and no stack is looked up
        // for them.
        if (material.id <= 0 || material.count == 0) continue;
        UserSubItem& stack = call.player.subItem(material.id);
        if (stack.itemCount < material.count) return NOT_ENOUGH_SUB_ITEM;
        stack.itemCount -= material.count;
        report(stack, totals);
        // A material named twice is checked against what its first place has left. Once its stack
        // reaches 0, the id goes here and the total of 0 is erased from `totals` below.
        if (stack.itemCount == 0) usedUp.push_back(material.id);
    }
    const auto isEmpty = [](const UserSubItem& stack) { return stack.itemCount == 0; };
    std::erase_if(totals, isEmpty);
    std::erase_if(call.player.subItems, isEmpty);
    return OK;
}

}  // namespace server
