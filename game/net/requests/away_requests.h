#pragma once

// Away games: the tickets that invite to them, and the road through a match on one.

#include "game/net/requests/answers.h"

namespace zorvane {

struct AwayGameTicket;
struct ResAwayGameEnemyInfo;
struct ResAwayGameScouterInfo;
struct ResAwayGameTicketList;

namespace testPhotonServer {

// Both add to the tickets that are held.
void RequestAwayGameTicketList(OnStatusAndReply<ResAwayGameTicketList> done);
void RequestAwayGameTicketAppendList(int shouldRequestIndex, OnValue<ResAwayGameTicketList> done);
void RequestAwayGameTicketSell(std::vector<int64_t> ticketSnList, OnGains done);
// (result, body, the new ticket)
void RequestAwayGameTicketExchange(std::vector<int64_t> ticketSnList,
                                   engine::Action<int, const std::string&, const AwayGameTicket*> done);
void RequestAwayGameTicketSlotExpand(OnStatus done);

// The caller stores the offer.
void RequestAwayGameScouterInfo(OnValue<ResAwayGameScouterInfo> done);
void RequestAwayGameEnemyInfo(int64_t ticketSn, OnValue<ResAwayGameEnemyInfo> done);

void RequestAwayGameBattleIn(int64_t ticketSn, int teamNo, OnSuccess done);
void RequestAwayGameBattleStart(OnSuccess done);
// (result, body). The ticket that was played is used up; the match's result step applies the rewards.
void RequestAwayGameBattleEnd(int64_t ticketSn, BattleResult battleResult, const BattleCountMap& counts,
                              engine::Action<int, const std::string&> done);

}  // namespace testPhotonServer

}  // namespace zorvane
