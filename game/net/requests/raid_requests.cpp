/*
 * Loads the raid stages and carries a match on one from entry through start to end. Stages from
 * the list request and from the developer's command both pass through `takeStages`, which replaces
 * the account's list. The end of a match updates just the one stage that the reply names as next,
 * if it names one.
 */
#include "game/net/requests/raid_requests.h"

#include "game/account/account_steps.h"
#include "game/net/protocol/command_operations.h"
#include "game/net/protocol/raid_operations.h"
#include "game/net/requests/battle_counts.h"
#include "game/net/requests/request.h"

namespace zorvane::testPhotonServer {

using namespace steps;

namespace {

void takeStages(ResRaidStageList list) {
    RaidGameTeamInfo& raid = owned().RaidGameTeam;
    raid.RaidStageList = std::move(list.raidStageList);
    // Stages arriving as 3, 1, 2 are kept as 1, 2, 3; those that share an id stay in the order
    // they came.
    std::ranges::stable_sort(raid.RaidStageList, {}, &RaidStage::stageId);
    raid.reinforceRaidOpen = list.isActiveEnhanceRaid;
    raid.RaidTime = engine::Ticks(list.enhanceRaidRemainTimeTick);
}

}  // namespace

void RequestRaidStageList(OnSuccess done) { askForBody<Protocol::RaidStageList>({}, done, takeStages); }

void RequestRaidCommand(std::string command, engine::Action<> done) {
    send<Protocol::GMCommand>({.command = std::move(command)}, [done](int, const ResGmCommnad* reply) {
        // The result needs no look: after an error `send` has told the player and passes null.
        if (!reply || !reply->raidStageList || reply->raidStageList->raidStageList.empty()) return;
        takeStages(*reply->raidStageList);
        done();
    });
}

void RequestRaidBattleIn(int inStageId, int inRank, OnResult done) {
    sendUnchecked<Protocol::RaidBattleIn>({.stage = {inStageId, inRank}}, resultOnly(done));
}

void RequestRaidBattleStart(OnSuccess done) {
    ask<Protocol::RaidBattleStart>({}, done, [](const ResRaidBattleStart& reply) {
        header().SetShoesUpdate(reply.shoesCount, reply.shoesUpTime);
    });
}

void RequestRaidBattleEnd(int inStageID, int inRank, BattleResult inBattleResult,
                          const BattleCountMap& inDicBattleCount, PhotonCallBack done) {
    const auto end = withOutcome(ReqRaidBattleEnd{.stage = {inStageID, inRank}}, inBattleResult, inDicBattleCount);
    // `done` gets the raw answer after an error too, but the handler runs only for a readable
    // reply without one.
    askAndHandOn<Protocol::RaidBattleEnd>(end, done, [](const ResRaidBattleEnd& reply) {
        if (reply.nextStage) owned().RaidGameTeam.UpdateRaidStageData(reply.nextStage->stageId, reply.nextStage->rank);
    });
}

}  // namespace zorvane::testPhotonServer
