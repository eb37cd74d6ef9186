/*
 * Answers whether an athletic event is running at the moment of the call, and with which id and
 * times.
 */
#include "game/net/protocol/league_records.h"
#include "game/tables/league_records.h"
#include "server/operations.h"
#include "server/rules/periods.h"

namespace server {

namespace {

ResponseResult athleticStatus(Call& call, const ReqAthleticStatus&, ResAthleticStatus& reply) {
    // When no event is running, the reply keeps its default values and the answer is still OK.
    if (const auto* event = firstRunning(call.tables.rows<JAthleticData>("JAthletic"), call.now))
        reply = {event->Id, true, ticksOf(event->StartTime), ticksOf(event->EndTime)};
    return ResponseResult::OK;
}

}  // namespace

void addLeagueOperations(Operations& operations) { operations.add<Protocol::AthleticStatus>(athleticStatus); }

}  // namespace server
