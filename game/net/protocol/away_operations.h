/*
 * Lists the ticket match operations; AwayGameTicketAppendList is spelled out because it shares its
 * reply type with AwayGameTicketList.
 */
#pragma once

#include "game/net/protocol/away_records.h"
#include "game/net/protocol/operation.h"

namespace zorvane {

OPERATIONS(AwayGameScouterInfo, AwayGameTicketSlotExpand, AwayGameTicketList, AwayGameTicketSell, AwayGameBattleIn,
           AwayGameBattleStart, AwayGameBattleEnd, AwayGameEnemyInfo, AwayGameTicketExchange)
OPERATION(AwayGameTicketAppendList, ReqAwayGameTicketAppendList, ResAwayGameTicketList)

}  // namespace zorvane
