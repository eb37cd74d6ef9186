#include "game/net/requests/raid_requests.h"

#include "game/account/account_steps.h"
#include "game/net/protocol/raid_records.h"
#include "game/net/requests/battle_counts.h"
#include "game/net/requests/request.h"

namespace zorvane::testPhotonServer {

using namespace steps;

void RequestRaidStageList(engine::Action<> done) {
    send<Protocol::RaidStageList>({}, [done](int, ResRaidStageList* reply) {
        if (!reply) return;
        RaidGameTeamInfo& raid = owned().RaidGameTeam;
        raid.RaidStageList = std::move(reply->raidStageList);
        std::ranges::stable_sort(raid.RaidStageList, {}, &RaidStage::stageId);
        raid.reinforceRaidOpen = reply->isActiveEnhanceRaid;
        raid.RaidTime = engine::Ticks(reply->enhanceRaidRemainTimeTick);
        done();
    });
}

void RequestRaidBattleIn(int inStageId, int inRank, OnResult done) {
    sendUnchecked<Protocol::RaidBattleIn>({.stage = {inStageId, inRank}}, resultOnly(done));
}

void RequestRaidBattleStart(OnSuccess done) { ask<Protocol::RaidBattleStart>({}, done); }

void RequestRaidBattleEnd(int inStageID, int inRank, BattleResult inBattleResult,
                          const BattleCountMap& inDicBattleCount, PhotonCallBack done) {
    const auto end = withOutcome(ReqRaidBattleEnd{.stage = {inStageID, inRank}}, inBattleResult, inDicBattleCount);
    askAndHandOn<Protocol::RaidBattleEnd>(end, done, [](const ResRaidBattleEnd& reply) {
        if (reply.nextStage) owned().RaidGameTeam.UpdateRaidStageData(reply.nextStage->stageId, reply.nextStage->rank);
    });
}

}  // namespace zorvane::testPhotonServer
