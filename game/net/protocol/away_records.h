/*
 * Holds the data for listing, trading and playing tickets. The enemy, battle-in and battle-end
 * requests each name their ticket by ticketSn, so the client has to keep that number until the
 * match is over. Team and battle results extend shared records, and FIELDS is given that base so
 * that the inherited members are covered too.
 */
#pragma once

// Away games: matches played on a ticket that names the opponent, the buffs and the rewards.

#include "game/net/protocol/base_records.h"
#include "game/net/protocol/payload_records.h"

namespace zorvane {

using ReqAwayGameScouterInfo = ReqBase;

struct ResAwayGameScouterInfo {
    bool isClear = false;
    int scouterStageId = 0;
    int64_t scouterCoolTime = 0;
    FIELDS(ResAwayGameScouterInfo, void, isClear, scouterStageId, scouterCoolTime)
};

using ReqAwayGameTicketSlotExpand = ReqBase;
using ResAwayGameTicketSlotExpand = ResSlotExpand;
using ReqAwayGameTicketList = ReqBase;

struct ResAwayGameTicketList {
    // If this is 200, ReqAwayGameTicketAppendList goes out with 200 and is answered by this same
    // type; the pages end when it is 0.
    int shouldRequestIndex = 0;  // above 0: ask for the next page with it
    std::vector<AwayGameTicket> ticketList;
    FIELDS(ResAwayGameTicketList, void, shouldRequestIndex, ticketList)
};

using ReqAwayGameTicketAppendList = ReqAppendList;

struct ReqAwayGameTicketSell : ReqBase {
    std::vector<int64_t> sellTicketSnList;
    FIELDS(ReqAwayGameTicketSell, ReqBase, sellTicketSnList)
};

struct ResAwayGameTicketSell {
    RewardDatabase rewardDatabase;
    std::vector<int64_t> sellTicketSnList;
    FIELDS(ResAwayGameTicketSell, void, rewardDatabase, sellTicketSnList)
};

struct ReqAwayGameEnemyInfo : ReqBase {
    int64_t ticketSn = 0;
    FIELDS(ReqAwayGameEnemyInfo, ReqBase, ticketSn)
};

struct ResAwayGameEnemyInfo : TeamInfo {
    int supporterId = 0;
    FIELDS(ResAwayGameEnemyInfo, TeamInfo, supporterId)
};

struct ReqAwayGameBattleIn : ReqBase {
    int selectTeamNo = 0;
    int64_t ticketSn = 0;
    FIELDS(ReqAwayGameBattleIn, ReqBase, selectTeamNo, ticketSn)
};

using ResAwayGameBattleIn = ResEmpty;
using ReqAwayGameBattleStart = ReqBase;
using ResAwayGameBattleStart = ResEmpty;

// Repeats the ticket number because ReqAwayGameBattleStart carries nothing that would tie the
// result to a ticket.
struct ReqAwayGameBattleEnd : ReqBattleEnd {
    int64_t ticketSn = 0;
    FIELDS(ReqAwayGameBattleEnd, ReqBattleEnd, ticketSn)
};

struct ResAwayGameBattleEnd : ResBattleEnd {
    int64_t ticketSn = 0;
    int shoesCount = 0;
    int64_t shoesUpTime = 0;
    FIELDS(ResAwayGameBattleEnd, ResBattleEnd, ticketSn, shoesCount, shoesUpTime)
};

struct ReqAwayGameTicketExchange : ReqBase {
    std::vector<int64_t> ticketSnList;
    FIELDS(ReqAwayGameTicketExchange, ReqBase, ticketSnList)
};

struct ResAwayGameTicketExchange {
    // This and updateGoods may each be absent, so test both before use; the removed tickets are
    // listed separately.
    engine::Nested<AwayGameTicket> ticket;
    engine::Nested<UserGoods> updateGoods;
    std::vector<int64_t> removeTicketSnList;
    FIELDS(ResAwayGameTicketExchange, void, ticket, updateGoods, removeTicketSnList)
};

}  // namespace zorvane
