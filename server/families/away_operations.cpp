/*
 * Issues away-game tickets and lets players list, sell, exchange and play them. issueTicket
 * settles the opponent, the buffs and the possible rewards when a ticket is created, and the later
 * steps read them from the ticket. A match goes through enter, start and end in this order, with
 * the ticket's serial as its stage id. Selling, exchanging and ending a match take the ticket away
 * through use, whether the match was won or lost.
 */
#include "server/rules/leagues.h"

#include <cstdlib>
#include <limits>

#include "game/net/protocol/away_operations.h"
#include "game/net/protocol/game_common.h"
#include "game/tables/item_records.h"
#include "game/tables/league_records.h"
#include "game/tables/settings_records.h"
#include "server/players/players.h"
#include "server/rules/goods.h"
#include "server/rules/matches.h"
#include "server/rules/rewards.h"
#include "server/rules/rows.h"
#include "server/rules/teams.h"

namespace server {

namespace {

using enum ResponseResult;

constexpr int kCertain = 1000;  // a reward's rate

// Null for an unknown ticket id. Tickets that come from held or use have passed this lookup, which
// is why their rows are dereferenced without a test.
const JItem_AwayGameData* rowOf(Call& call, int ticketId) { return call.tables.find<T::JItem_AwayGame>(ticketId); }

// None for a ticket that the player lacks or the table does not know.
AwayGameTicket* held(Call& call, int64_t sn) {
    AwayGameTicket* ticket = findBy(call.player.tickets, &AwayGameTicket::ticketSn, sn);
    return ticket && rowOf(call, ticket->ticketId) ? ticket : nullptr;
}

// Takes the ticket from the player.
std::optional<AwayGameTicket> use(Call& call, int64_t sn) {
    const AwayGameTicket* ticket = held(call, sn);
    if (!ticket) return {};
    // Copied before the erase, which would leave the pointer dangling.
    AwayGameTicket used = *ticket;
    std::erase_if(call.player.tickets, [sn](const AwayGameTicket& one) { return one.ticketSn == sn; });
    return used;
}

// Up to so many different rows among those that fit.
template <T table>
std::vector<RecordOf<table>> draw(Call& call, int count, auto fits) {
    std::vector<RecordOf<table>> rows;
    std::ranges::copy_if(call.tables.rows<table>(), std::back_inserter(rows), fits);
    // Removes random rows until enough are gone, so each fitting row is equally likely to stay and
    // none appears twice. The rest keep the table's order. A count of 0 or less gives an empty
    // list, and a count above the number of rows gives all of them.
    while (std::ssize(rows) > std::max(count, 0))
        rows.erase(rows.begin() + call.random.whole(0, static_cast<int>(rows.size())));
    return rows;
}

// Appends to two parallel lists, where the value at a position belongs to the id at the same
// position.
void drawBuffs(Call& call, int group, int count, std::vector<int>& ids, std::vector<float>& values) {
    constexpr int steps = 10;
    for (const auto& buff :
         draw<T::JAwayGameBuff>(call, count, [&](const auto& row) { return row.GroupId == group; })) {
        ids.push_back(buff.Id);
        // Picks one of eleven evenly spaced values, both ends included. Between 2 and 4, a draw of
        // 5 gives 3.
        values.push_back(
            std::lerp(buff.ValueMin, buff.ValueMax, static_cast<float>(call.random.whole(0, steps + 1)) / steps));
    }
}

// A computer team or another player's defence, of the strength that the ticket names. Without any, the nearest to it.
void drawOpponent(Call& call, const JItem_AwayGameData& row, AwayGameTicket& ticket) {
    int met = 0, leastGap = std::numeric_limits<int>::max();
    const auto consider = [&](int64_t poolSn, bool isBot, const std::string& name, int power) {
        // The distance from the wanted range, 0 inside it. For 100 to 200, a power of 90 has a gap
        // of 10 and a power of 250 one of 50.
        const int gap = std::max({0, row.MatchMin - power, power - row.MatchMax});
        // Chooses fairly in one pass. The n-th candidate inside the range replaces the former one
        // with a chance of 1 in n, so the first is taken for certain and all end up equally
        // likely. Outside the range only a smaller gap wins, and once a fitting candidate has been
        // met, no other gap can.
        if (gap == 0 ? call.random.whole(0, ++met) != 0 : gap >= leastGap) return;
        leastGap = gap;
        std::tie(ticket.poolSn, ticket.isBot, ticket.name, ticket.battlePower) = std::tie(poolSn, isBot, name, power);
    };
    for (const auto& bot : call.tables.rows<T::JMainLeagueEnemy>())
        consider(bot.Id, true, bot.TeamName, bot.BattlePoint);
    // Without a list of players the choice stays among the computer teams. The player is left out
    // of the search below.
    if (!call.players) return;
    for (const auto& [serial, other] : call.players->all())
        if (serial != call.player.serial) consider(serial, false, other.info.name, other.leagueTeam.battlePower);
}

ResponseResult appendList(Call& call, const ReqAppendList& request, ResAwayGameTicketList& reply) {
    reply.shouldRequestIndex =
        page(call.player.tickets, request.shouldRequestIndex, reply.ticketList, GameCommon::MAX_SEND_TICKET_COUNT);
    return OK;
}

// The first page is the append request with its default index.
ResponseResult list(Call& call, const ReqAwayGameTicketList&, ResAwayGameTicketList& reply) {
    return appendList(call, {}, reply);
}

ResponseResult sell(Call& call, const ReqAwayGameTicketSell& request, ResAwayGameTicketSell& reply) {
    for (const int64_t sn : request.sellTicketSnList) {
        // Taking the ticket before paying makes a serial listed twice fail the second time, when
        // it is no longer held.
        const auto ticket = use(call, sn);
        if (!ticket) return NOT_FIND_TICKET;
        const JItem_AwayGameData& row = *rowOf(call, ticket->ticketId);
        if (!row.Sellable) return INVALID_TICKET_STATE;
        give(call, {ProductType::GOODS, kGold, row.SellGoldCost}, reply.rewardDatabase);
    }
    reply.sellTicketSnList = request.sellTicketSnList;
    return OK;
}

ResponseResult exchange(Call& call, const ReqAwayGameTicketExchange& request, ResAwayGameTicketExchange& reply) {
    const JItem_AwayGameData* given = nullptr;
    for (const int64_t sn : request.ticketSnList) {
        const auto ticket = use(call, sn);
        if (!ticket) return NOT_FIND_TICKET;
        const JItem_AwayGameData* row = rowOf(call, ticket->ticketId);
        // The first ticket sets the grade that the others must match, and its row supplies the
        // chance and the price.
        if (!given) given = row;
        if (row->Grade != given->Grade) return INVALID_TICKET_GRADE;
    }
    const int top = globalRules(call.tables).AwayGameTicketExchangeMaxGrade;
    const int count = static_cast<int>(request.ticketSnList.size());
    // Also protects given, which is null for an empty list: a count of 0 fails the first test
    // before given is read. Two to five tickets are allowed, but exactly two at the top grade.
    if (count < 2 || count > (given->Grade == top ? 2 : 5)) return INVALID_PACKET_DATA;
    if (given->Grade > top) return INVALID_TICKET_GRADE;

    // The chance in percent grows with each ticket: 15 with 4 tickets makes 60 in 100. At the top
    // grade the result stays in the same grade, and so does a failed attempt below it.
    const bool rises = given->Grade < top && call.random.whole(0, 100) < given->AwayGameExchangeSuccessProb * count;
    const auto got =
        draw<T::JItem_AwayGame>(call, 1, [&](const auto& row) { return row.Grade == given->Grade + rises; });
    // The target grade may have no ticket at all; front below needs at least one row.
    if (got.empty()) return INVALID_TICKET_GRADE;
    reply.ticket = issueTicket(call, got.front().Id);
    reply.removeTicketSnList = request.ticketSnList;
    return pay(call, kGold, given->AwayGameExchangGoldCost * count, reply.updateGoods);
}

ResponseResult enemyInfo(Call& call, const ReqAwayGameEnemyInfo& request, ResAwayGameEnemyInfo& reply) {
    const AwayGameTicket* ticket = held(call, request.ticketSn);
    if (!ticket) return NOT_FIND_TICKET;
    // A computer team has no player behind it, so it gets the same answer as a player who cannot
    // be found.
    const Player* other = ticket->isBot ? nullptr : call.players->find(ticket->poolSn);
    if (!other) return NOT_FIND_POOL;
    reply = {teamInfo(*other, other->leagueTeam)};
    return OK;
}

ResponseResult enter(Call& call, const ReqAwayGameBattleIn& request, ResEmpty&) {
    // Checked here and once more in start, since the ticket may have been sold or exchanged in
    // between.
    if (!held(call, request.ticketSn)) return NOT_FIND_TICKET;
    return reserveMatch(call, Protocol::AwayGameBattleIn, static_cast<int>(request.ticketSn), request.selectTeamNo);
}

ResponseResult start(Call& call, const ReqAwayGameBattleStart&, ResEmpty&) {
    if (const auto result = beginMatch(call, Protocol::AwayGameBattleIn); result != OK) return result;
    // The request itself is not read; the serial comes from the match reserved by enter.
    const AwayGameTicket* ticket = held(call, call.player.match.stageId);
    if (!ticket) return NOT_FIND_TICKET;
    call.did("AwayGame_Play");
    // The reply has no room for the changed purse, so the list that pay fills is dropped.
    std::vector<UserGoods> shoes;
    return pay(call, static_cast<int>(GoodsId::SHOES), rowOf(call, ticket->ticketId)->EnergyCount, shoes);
}

void reward(Call& call, const AwayGameTicket& ticket, ResBattleEnd& reply) {
    give(call, {ProductType::GOODS, kGold, ticket.rewardGold}, reply.rewardDatabase);
    for (size_t i = 0; i < ticket.rewardRate.size(); ++i)
        if (call.random.whole(0, kCertain) < ticket.rewardRate[i])
            give(call, {ProductType(ticket.rewardProductType[i]), ticket.rewardItemId[i], ticket.rewardCount[i]},
                 reply.rewardDatabase);
    giveMatchExp(call, ticket.rewardCharacterExp, rowOf(call, ticket.ticketId)->RewardAccountExp, reply);
}

ResponseResult end(Call& call, const ReqAwayGameBattleEnd& request, ResAwayGameBattleEnd& reply) {
    const ResponseResult ended =
        endMatch(call, Protocol::AwayGameBattleIn, static_cast<int>(request.ticketSn), request);
    if (ended != OK) return ended;
    // Taken after endMatch has accepted the result, so a refused one leaves the ticket with the
    // player. The copy lives on for the reward below.
    const auto ticket = use(call, request.ticketSn);
    if (!ticket) return NOT_FIND_TICKET;
    reply.ticketSn = ticket->ticketSn;
    // Set for every outcome, because reward, which handles experience, runs for a win alone.
    reply.userAccountExp = UserAccountExp{call.player.info.level, call.player.info.exp};
    if (isWon(request)) reward(call, *ticket, reply);
    tellShoes(call, reply);
    return OK;
}

}  // namespace

// Adds a ticket to the player and fills it in place through the reference, then answers a copy.
// For an id without a row the ticket stays as addTicket made it, and held will not find it.
AwayGameTicket issueTicket(Call& call, int ticketId) {
    AwayGameTicket& ticket = call.player.addTicket(ticketId);
    const JItem_AwayGameData* row = rowOf(call, ticketId);
    if (!row) return ticket;
    drawOpponent(call, *row, ticket);
    drawBuffs(call, row->GoodAwayGameBuffGroup, row->GoodAwayGameBuffCount, ticket.goodBuffId, ticket.goodBuffValue);
    drawBuffs(call, row->BadAwayGameBuffGroup, row->BadAwayGameBuffCount, ticket.badBuffId, ticket.badBuffValue);
    // The table keeps these amounts as text. atoi reads the leading digits and gives 0 where there
    // are none.
    ticket.rewardGold = std::atoi(row->RewardGold.c_str());
    ticket.rewardCharacterExp = std::atoi(row->RewardCharacterExp.c_str());
    const auto isOfGroup = [row](const auto& one) { return one.GroupId == row->AwayGameRewardGroup; };
    // Fills four parallel lists, one entry each per reward. They must keep the same length,
    // because reward reads them all with one index.
    for (const auto& one : draw<T::JAwayGameReward>(call, row->AwayGameRewardCount, isOfGroup)) {
        ticket.rewardProductType.push_back(one.RewardProductType);
        ticket.rewardItemId.push_back(one.RewardItemId);
        ticket.rewardCount.push_back(std::atoi(one.RewardCount.c_str()));
        ticket.rewardRate.push_back(std::atoi(one.RewardRate.c_str()));
    }
    return ticket;
}

void addAwayOperations(Operations& operations) {
    operations.add<Protocol::AwayGameTicketList>(list);
    operations.add<Protocol::AwayGameTicketAppendList>(appendList);
    operations.add<Protocol::AwayGameTicketSell>(sell);
    operations.add<Protocol::AwayGameTicketExchange>(exchange);
    operations.add<Protocol::AwayGameEnemyInfo>(enemyInfo);
    operations.add<Protocol::AwayGameBattleIn>(enter);
    operations.add<Protocol::AwayGameBattleStart>(start);
    operations.add<Protocol::AwayGameBattleEnd>(end);
}

}  // namespace server
