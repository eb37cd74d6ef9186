/*
 * Takes the player through a story or side story stage in three requests, in, start and end, and
 * handles star rewards and the side story's shop. Both stories share the helpers for the
 * supporter, the shoes and the end report. A successful start sets currentInGameRule, which tells
 * the two kinds of match apart. The end requests book nothing themselves and hand the raw answer
 * to the caller's callback.
 */
#include "game/net/requests/story_requests.h"

#include "game/account/account_steps.h"
#include "game/account/areas/zv_user_data_story.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/net/protocol/friend_records.h"
#include "game/net/protocol/stage_operations.h"
#include "game/net/requests/battle_counts.h"
#include "game/net/requests/request.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/widgets/rewards/popup_reward.h"

namespace zorvane::testPhotonServer {

using namespace steps;

namespace {

// The supporter is read from the account header at the moment of sending; without one the friend
// code goes out empty.
ReqStoryStageBattleStart startWithSupporter() {
    const auto& supporter = header().SupporterInfo;
    return {.supporterCode = supporter ? supporter->friendCode : ""};
}

// Books what the start has changed: the shoes with their time, and the moment at which the
// supporter was used. That moment is taken from the server's clock, and is skipped when no
// supporter is set.
void onBattleStarted(const ResStoryStageBattleStart& reply) {
    header().SetShoesUpdate(reply.shoesCount, reply.shoesUpTime);
    if (header().SupporterInfo) header().SupporterInfo->lastSupportTime = serverNow().count;
}

// Builds the end report for either story; withOutcome adds the result and the battle counts to the
// stage and its conditions.
ReqStoryStageBattleEnd stageEnd(int stageId, BattleResult result, const std::array<int, 3>& conditionIds,
                                const std::array<int, 3>& conditionValues, const BattleCountMap& counts) {
    return withOutcome(
        ReqStoryStageBattleEnd{.stageId = stageId, .conditionId = conditionIds, .conditionValue = conditionValues},
        result, counts);
}

}  // namespace

void RequestStoryStageBattleIn(int inTeamNo, int StageID, OnSuccess done) {
    ask<Protocol::StoryStageBattleIn>({.selectTeamNo = inTeamNo, .stageId = StageID}, done);
}

void RequestStoryStageBattleStart(OnSuccess done) {
    const auto onReply = [done](int result, const ResStoryStageBattleStart* reply) {
        // The rule stands even where the reply says nothing more.
        if (result == 0) game().currentInGameRule = eInGameRule::INGAME_STORY;
        if (reply) onBattleStarted(*reply);
        done(result == 0);
    };
    send<Protocol::StoryStageBattleStart>(startWithSupporter(), onReply);
}

void RequestStoryStageBattleEnd(int inStageID, BattleResult inBattleResult, const std::array<int, 3>& inConditionIds,
                                const std::array<int, 3>& inConditionValues, const BattleCountMap& inDicBattleCount,
                                PhotonCallBack done) {
    // The answer is neither checked nor read here, so `done` has to deal with errors as well as
    // rewards.
    sendUnchecked<Protocol::StoryStageBattleEnd>(
        stageEnd(inStageID, inBattleResult, inConditionIds, inConditionValues, inDicBattleCount), std::move(done));
}

void RequestStoryWorldReward(int inWorldID, int inRewardStarCount, OnStatusAndReply<RewardDatabase> done) {
    const int protocolId = idOf(Protocol::StoryWorldReward);
    const auto onReply = [=](int result, ResStoryWorldStarReward* reply) {
        // After an error the world's claimed rewards stay as they were, and the caller gets null
        // in place of gains.
        if (result != 0) return done(protocolId, result, nullptr);
        // The gains live only until this callback returns, so a caller that wants to keep them
        // must copy them. A success without a reply gives an empty bundle, not null.
        RewardDatabase gains;
        if (reply) gains = game().UpdateRewardData(reply->rewardDatabase);
        // Notes the star count of the claimed reward under its world. After claims at 10 and then
        // 20 stars, the list has gained 10 and 20. The request's own values are used, so this
        // works without a reply.
        account().storyData.GetWorldInfo(inWorldID).worldReward.push_back(inRewardStarCount);
        done(protocolId, result, &gains);
    };
    send<Protocol::StoryWorldReward>({.worldId = inWorldID, .rewardStarCount = inRewardStarCount}, onReply);
}

void RequestSubStoryStageBattleIn(int inTeamNo, int StageID, OnSuccess done) {
    const auto onReply = [=](int result, const ResSubStoryStageBattleIn*) {
        // The stage's row is chosen on entry because the later start request is not given a stage
        // id.
        if (result == 0) game().curSubStoryData = tables().GetSubStoryStageData(StageID);
        done(result == 0);
    };
    send<Protocol::SubStoryStageBattleIn>({.selectTeamNo = inTeamNo, .stageId = StageID}, onReply);
}

void RequestSubStoryStageBattleStart(OnSuccess done) {
    const auto onReply = [done](int result, const ResSubStoryStageBattleStart* reply) {
        // Set before the callback, so that whatever the caller opens next already finds the side
        // story's rule.
        if (result == 0) game().currentInGameRule = eInGameRule::INGAME_SUB_STORY;
        if (reply) onBattleStarted(*reply);
        done(result == 0);
    };
    send<Protocol::SubStoryStageBattleStart>(startWithSupporter(), onReply);
}

void RequestSubStoryStageBattleEnd(int inStageID, BattleResult inBattleResult, const std::array<int, 3>& inConditionIds,
                                   const std::array<int, 3>& inConditionValues, const BattleCountMap& inDicBattleCount,
                                   PhotonCallBack done) {
    sendUnchecked<Protocol::SubStoryStageBattleEnd>(
        stageEnd(inStageID, inBattleResult, inConditionIds, inConditionValues, inDicBattleCount), std::move(done));
}

void RequestSubStoryShopList(OnStatusAndReply<std::vector<ShopInfo>> done) {
    send<Protocol::SubStoryShopList>({}, [done](int result, const ResSubStoryShopList* reply) {
        // The list is part of the reply and is not copied; a caller that needs it longer has to
        // copy it.
        done(idOf(Protocol::SubStoryShopList), result, reply ? &reply->shopList : nullptr);
    });
}

void RequestSubStoryShopBuy(int itemId, OnStatus done) {
    send<Protocol::SubStoryShopBuyItem>({.shopId = itemId}, [done](int result, ResSubStoryShopBuyItem* reply) {
        // The popup shows what UpdateRewardData returns, so the booking comes first. Without a
        // reply no popup opens, but the caller is still told the result.
        if (reply) ShowRewardPopup(game().UpdateRewardData(reply->rewardDatabase));
        done(idOf(Protocol::SubStoryShopBuyItem), result);
    });
}

}  // namespace zorvane::testPhotonServer
