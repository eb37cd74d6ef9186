/*
 * Runs the relay game against the server: map, squad, matches, cheer cards and shop. The handlers
 * share one run, held by the account and reached through `run()`, which creates an empty one if
 * there is none. `beginRun` replaces it when the stages arrive or the game is started over, and a
 * match end that fails or cannot be read drops it. After such an end the stages have to be fetched
 * again before the run holds a map.
 */
#include "game/net/requests/relay_requests.h"

#include "game/account/account_steps.h"
#include "game/account/areas/relay_game_team_info.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/net/protocol/raid_operations.h"
#include "game/net/requests/battle_counts.h"
#include "game/net/requests/request.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/widgets/rewards/popup_reward.h"

namespace zorvane::testPhotonServer {

using namespace steps;

namespace {

constexpr int kPickUpStage = 3;

// An empty one stands in until the stages arrive.
RelayGameTeamInfo& run() {
    auto& held = owned().RelayGameTeam;
    if (!held) held = std::make_shared<RelayGameTeamInfo>();
    return *held;
}

void beginRun(const ResRelayGameStageList& reply) {
    // A new object, not a cleared one: whoever still holds the old pointer keeps the old run.
    owned().RelayGameTeam = std::make_shared<RelayGameTeamInfo>();
    run().WORLD_RESET_TIME = engine::Ticks(reply.resetTime);
    run().SetStageList(reply.stageList);
}

}  // namespace

void RequestRelayGameStage(OnSuccess done) { ask<Protocol::RelayGameStageList>({}, done, beginRun); }

void RequestRelayGameInitialization(OnSuccess done) {
    ask<Protocol::RelayGameInitialization>({}, done, [](ResRelayGameStageList& reply) {
        // A reset time of 0 is replaced by the present server time before `beginRun` stores it.
        if (reply.resetTime == 0) reply.resetTime = serverNow().count;
        beginRun(reply);
    });
}

void RequestRelayGameTeamInfo(OnStatus done) {
    ask<Protocol::RelayGameTeamInfo>({}, done, [](const ResRelayGameTeamInfo& reply) { run().UpdateTeamInfo(reply); });
}

void RequestRelayGameTeamSetting(OnSuccess done) {
    // The squad is read at the moment of asking, so changes made before the answer are not in the
    // request.
    const ReqRelayGameTeamSetting request{.equipItemSnList = run().AllEquipList(), .characters = run().AllCharList()};
    send<Protocol::RelayGameTeamSetting>(request, [done](int result, const ResEmpty*) {
        if (result == 0) run().IS_SERVER_TEAM_DATA = true;
        done(result == 0);
    });
}

void RequestRelayGameStageBattleIn(int StageID, OnSuccess done) {
    ask<Protocol::RelayGameStageBattleIn>({.stageId = StageID}, done);
}

void RequestRelayGameStageBattleStart(OnSuccess done) {
    // `send` instead of `ask`, whose handler would be skipped for a success with an empty body;
    // the rule is set by the result alone.
    send<Protocol::RelayGameStageBattleStart>({}, [done](int result, const ResRelayGameStageBattleStart*) {
        if (result == 0) game().currentInGameRule = eInGameRule::INGAME_RELAYGAME;
        done(result == 0);
    });
}

void RequestRelayGameStageBattleEnd(int inStageID, BattleResult inBattleResult, const BattleCountMap& inDicBattleCount,
                                    PhotonCallBack done) {
    const auto end = withOutcome(ReqRelayGameStageBattleEnd{.stageId = inStageID, .characters = run().AllCharList()},
                                 inBattleResult, inDicBattleCount);
    // Called after the handler below. On success the run is already updated; otherwise it is
    // dropped before `done` is told, and the next `run()` begins an empty one.
    const PhotonCallBack answered = [done](int result, int protocolId, const std::string& body) {
        // Server and squad no longer tell the same of the match.
        if (result != 0 || !readReply<Protocol::RelayGameStageBattleEnd>(body)) owned().RelayGameTeam.reset();
        done(result, protocolId, body);
    };
    askAndHandOn<Protocol::RelayGameStageBattleEnd>(end, answered, [](const ResRelayGameStageBattleEnd& reply) {
        if (reply.stage) run().SetStage(*reply.stage);
        // An empty list replaces the old cards here, unlike in `RequestRelayGameGetCheerCardList`,
        // where it leaves them as they are.
        run().SELECT_ABLE_CHEER_CARD = reply.cheerCardList;
    });
}

void RequestRelayGameSelectStage(int selectStageId, OnGains done) {
    send<Protocol::RelayGameSelectStage>(
        {.selectStageId = selectStageId}, [=](int result, ResRelayGameSelectStage* reply) {
            if (!reply) return done(result == 0, nullptr);
            for (const RelayGameStage& stage : reply->stageList) run().SetStage(stage);
            // The stage must be in the table. For a stage of type 3 the bundle is booked and its
            // gains are handed on; for another type it is not booked, and `done` hears true with
            // null.
            const bool hasReward = tables().GetRelayGameStageData(selectStageId)->StageType == kPickUpStage;
            done(true, hasReward ? takeGains(reply->rewardDatabase) : nullptr);
        });
}

void RequestRelayGameGetCheerCardList(OnStatus done) {
    ask<Protocol::RelayGameGetCheerCardList>({}, done, [](const ResRelayGameGetCheerCardList& reply) {
        if (!reply.cheerCardList.empty()) run().SELECT_ABLE_CHEER_CARD = reply.cheerCardList;
    });
}

void RequestRelayChearCardSelect(int stageId, int pickCardId, OnStatus done) {
    const ReqRelayGameSelectCheerCard request{.stageId = stageId, .pickCheerCardId = pickCardId};
    ask<Protocol::RelayGameSelectCheerCard>(request, done, [stageId](const ResRelayGameSelectCheerCard& reply) {
        if (!reply.card) return;
        run().AddBuffCardList(*reply.card);
        run().SELECT_ABLE_CHEER_CARD.clear();
        if (RelayGameStage* stage = run().GetStageInfo(stageId)) stage->buffId = reply.card->buffId;
    });
}

void RequestRelayGameShopBuyItem(int shopId, int count, OnSuccess done) {
    ask<Protocol::RelayGameShopBuyItem>({.shopId = shopId, .count = count}, done, [](ResReward& reply) {
        // `takeGains` books the purchase and the popup shows what it returns. After an error there
        // is no popup, and `done` hears false.
        ShowRewardPopup(*takeGains(reply.rewardDatabase), "Commodity_PopupTop_RelayGameCharacterReward");
    });
}

}  // namespace zorvane::testPhotonServer
