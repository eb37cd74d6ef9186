/*
 * Sends the player's tickets in pages limited by MAX_SEND_TICKET_COUNT, and hands back the index
 * that the client sends to ask for more.
 */
#include "game/net/protocol/away_records.h"
#include "game/net/protocol/game_common.h"
#include "server/operations.h"

namespace server {

namespace {

ResponseResult appendList(Call& call, const ReqAppendList& request, ResAwayGameTicketList& reply) {
    reply.shouldRequestIndex =
        page(call.player.tickets, request.shouldRequestIndex, reply.ticketList, GameCommon::MAX_SEND_TICKET_COUNT);
    return ResponseResult::OK;
}

ResponseResult list(Call& call, const ReqAwayGameTicketList&, ResAwayGameTicketList& reply) {
    // The opening request carries no index, so a default one stands in and both operations share
    // one path.
    return appendList(call, {}, reply);
}

}  // namespace

void addAwayOperations(Operations& operations) {
    operations.add<Protocol::AwayGameTicketList>(list);
    operations.add<Protocol::AwayGameTicketAppendList>(appendList);
}

}  // namespace server
