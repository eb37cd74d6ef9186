/*
 * Answers the list requests of the challenge tower and the weekly game with the player's ticket
 * counts, taken through `recovered`.
 */
#include "game/net/protocol/stage_records.h"
#include "server/goods.h"

namespace server {

namespace {

ResponseResult towerList(Call& call, const ReqChallengeTowerList&, ResChallengeTowerList& reply) {
    reply.towerTicket = recovered(call, GoodsId::TOWER_TICKET).goodsCount;
    return ResponseResult::OK;
}

ResponseResult weeklyList(Call& call, const ReqWeeklyGameList&, ResWeeklyGameList& reply) {
    // Assigning a whole record sets the fields not named here to their defaults.
    reply = {.dungeonTicket = recovered(call, GoodsId::WEEKLY_TICKET).goodsCount, .serverTime = call.now};
    return ResponseResult::OK;
}

}  // namespace

void addTrialOperations(Operations& operations) {
    operations.add<Protocol::ChallengeTowerClearList>(towerList);
    operations.add<Protocol::WeeklyGameClearList>(weeklyList);
}

}  // namespace server
