/*
 * Runs the draws and keeps each group's state in GachaInfo. A roll notes the mileage before
 * sending, compares it with the reply to place the bonus, then stores the group's new state. The
 * tutorial's rolls only hand their reply on; rewards enter the account when the draw is confirmed.
 */
#include "game/net/requests/gacha_requests.h"

#include "game/account/account_steps.h"
#include "game/net/protocol/shop_operations.h"
#include "game/net/requests/request.h"
#include "game/tables/shop_records.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane::testPhotonServer {

using namespace steps;

namespace {

// Points into GachaInfo, so the result must not be kept once that list is replaced or grows.
Gatcha* drawOf(int groupId) {
    const auto found = std::ranges::find(game().GachaInfo, groupId, &Gatcha::gatchaGroupId);
    return found == game().GachaInfo.end() ? nullptr : &*found;
}

// The server lists the mileage's bonus last. It is shown at the draw that earned it.
void placeBonus(std::vector<UserCharacterExp>& drawn, int mileageBefore, const Gatcha& after) {
    // Say MileageCount is 100, the mileage was 95 and 11 entries came back with 5 left over. 95 +
    // 11 reaches 100, so place is 11 - 5 - 1 = 5: the last entry moves to index 5, behind the five
    // draws that filled the mileage, and the rest shift back by one. The clamp keeps the place
    // inside the list.
    const Row<JGacha_ConfigData> draw = tables().GetGatchaConfigData(after.gatchaGroupId);
    const int64_t count = std::ssize(drawn);
    if (count == 0 || !draw || mileageBefore + count < draw->MileageCount) return;
    const int64_t place = std::clamp<int64_t>(count - after.mileageCount - 1, 0, count - 1);
    std::rotate(drawn.begin() + place, drawn.end() - 1, drawn.end());
}

void setMileage(const Gatcha& draw) {
    if (Gatcha* held = drawOf(draw.gatchaGroupId))
        *held = draw;
    else
        game().GachaInfo.push_back(draw);
}

}  // namespace

void RequestGachaList(OnStatus done) {
    ask<Protocol::GatchaList>({}, done, [](const ResGatchaList& reply) { game().GachaInfo = reply.gatchaList; });
}

void RequestGachaRolling(int inGatchaId, int inCount, OnDrawn done) {
    const Gatcha* held = drawOf(inGatchaId);
    // Copied before sending, as the held state may change before the reply comes. An unknown group
    // counts from 0.
    const int mileageBefore = held ? held->mileageCount : 0;
    send<Protocol::GatchaRolling>({.gatchaId = inGatchaId, .gatchaCount = inCount}, [=](int, ResGatchaRolling* reply) {
        if (!reply) return done(false, nullptr, {});
        setGoods(reply->updateGoodsList);
        takeRewards(reply->rewardDatabase);
        if (reply->gatchaInfo) {
            // Reorders the very list that done receives, so it has to run before done.
            placeBonus(reply->rewardDatabase.characterList, mileageBefore, *reply->gatchaInfo);
            setMileage(*reply->gatchaInfo);
        }
        countAchievement(MissionConditionType::UseGatcha_Count);
        done(true, &reply->rewardDatabase, reply->resultIds);
    });
}

void RequestGachaTutorialInfo(OnValue<ResGachaTutorialInfo> done) { askForBody<Protocol::GachaTutorialInfo>({}, done); }

void RequestGachaTutorialRolling(OnValue<ResGachaTutorialInfo> done) {
    askForBody<Protocol::GachaTutorialRolling>({}, done);
}

void RequestGachaTutorialConfirm(OnSuccess done) {
    askForBody<Protocol::GachaTutorialConfirm>({}, done,
                                               [](const ResReward& reply) { takeRewards(reply.rewardDatabase); });
}

}  // namespace zorvane::testPhotonServer
