#include "server/rules/matches.h"

#include "game/tables/item_records.h"
#include "server/rules/rewards.h"

namespace server {

using enum ResponseResult;

ResponseResult reserveMatch(Call& call, Protocol in, int stageId, int teamNo) {
    if (!call.player.team(teamNo)) return INVALID_TEAM_NUMBER;
    call.player.match = {static_cast<int>(in), stageId, teamNo};
    return OK;
}

ResponseResult beginMatch(Call& call, Protocol in) {
    Match& match = call.player.match;
    if (match.protocol != static_cast<int>(in) || match.begun) return INVALID_BATTLE_SEQUENCE;
    match.begun = true;
    return OK;
}

ResponseResult endMatch(Call& call, Protocol in, int stageId, const ReqBattleEnd& report) {
    Match& match = call.player.match;
    if (match.protocol != static_cast<int>(in) || !match.begun || match.stageId != stageId)
        return INVALID_BATTLE_SEQUENCE;
    if (std::ranges::min(report.battleCount) < 0) return INVALID_PACKET_DATA;
    match = {.stageId = match.stageId, .teamNo = match.teamNo};
    return OK;
}

void rewardMatch(Call& call, int rewardId, ResBattleEnd& reply) {
    const auto* reward = call.tables.find<JRewardData>("JReward", rewardId);
    if (!reward) return;
    grant(call, rewardId, reply.rewardDatabase);
    giveMatchExp(call, reward->CharacterEXP, reward->AccountEXP, reply);
}

void giveMatchExp(Call& call, int characterExp, int accountExp, ResBattleEnd& reply) {
    if (const UserTeam* team = call.player.team(call.player.match.teamNo))
        for (const int64_t sn : members(*team))
            if (UserCharacter* character = call.player.character(sn))
                reply.characterExp.push_back(giveCharacterExp(call, *character, characterExp));
    giveAccountExp(call, accountExp, reply);
}

}  // namespace server
