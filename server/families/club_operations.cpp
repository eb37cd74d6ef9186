#include "game/net/protocol/club_battle_records.h"
#include "game/net/protocol/club_records.h"
#include "server/operations.h"
#include "server/rules/periods.h"

namespace server {

namespace {

ResponseResult missionList(Call& call, const ReqGuildMissionList&, ResGuildMissionList& reply) {
    reply.missionList = call.player.tasks.clubMissions;
    return ResponseResult::OK;
}

// Without clubs, their battles rest from week to week.
ResponseResult battleStatus(Call& call, const ReqGuildMatchStatus&, ResGuildMatchStatus& reply) {
    reply.endTime = endOf(Period::Week, call.now);
    return ResponseResult::OK;
}

}  // namespace

void addClubOperations(Operations& operations) {
    operations.addEmpty<Protocol::GuildInfo>();
    operations.add<Protocol::GuildMissionList>(missionList);
    operations.add<Protocol::GuildMatchStatus>(battleStatus);
    operations.addEmpty<Protocol::GuildMatchApplyInfo>();
}

}  // namespace server
