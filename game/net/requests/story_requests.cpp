#include "game/net/requests/story_requests.h"

#include "engine/device/device.h"
#include "game/app/user_info.h"
#include "game/app/zorvane_time_manager.h"
#include "game/net/protocol/friend_records.h"
#include "game/net/protocol/stage_records.h"
#include "game/net/requests/battle_counts.h"
#include "game/net/requests/request.h"
#include "game/standins/popups.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

using engine::Action;

namespace {

TeamInfoData& header() { return account().userData.teamInfoData; }

ReqStoryStageBattleStart startWithSupporter() {
    const auto& supporter = header().SupporterInfo;
    return {.supporterCode = supporter ? supporter->friendCode : ""};
}

void onBattleStarted(const ResStoryStageBattleStart& reply, engine::Ticks now) {
    header().SetShoesUpdate(reply.shoesCount, reply.shoesUpTime);
    if (header().SupporterInfo) header().SupporterInfo->lastSupportTime = now.count;
}

ReqStoryStageBattleEnd stageEnd(int stageId, BattleResult result, const std::array<int, 3>& conditionIds,
                                const std::array<int, 3>& conditionValues, const std::map<BattleCount, int>& counts) {
    ReqStoryStageBattleEnd end;
    end.stageId = stageId;
    end.battleResult = static_cast<int>(result);
    end.battleCount = battleCounts(counts);
    end.conditionId = conditionIds;
    end.conditionValue = conditionValues;
    return end;
}

}  // namespace

void testPhotonServer::RequestStoryStageBattleIn(int inTeamNo, int StageID, Action<bool> done) {
    send<Protocol::StoryStageBattleIn>({.selectTeamNo = inTeamNo, .stageId = StageID},
                                       [done](int result, const ResStoryStageBattleIn*) { done(result == 0); });
}

void testPhotonServer::RequestStoryStageBattleStart(Action<bool> done) {
    send<Protocol::StoryStageBattleStart>(startWithSupporter(),
                                          [done](int result, const ResStoryStageBattleStart* reply) {
                                              // The rule stands even where the reply says nothing more.
                                              if (result == 0)
                                                  GameManager::ins()->currentInGameRule = eInGameRule::INGAME_STORY;
                                              if (reply) onBattleStarted(*reply, serverNow());
                                              done(result == 0);
                                          });
}

void testPhotonServer::RequestStoryStageBattleEnd(int inStageID, BattleResult inBattleResult,
                                                  const std::array<int, 3>& inConditionIds,
                                                  const std::array<int, 3>& inConditionValues,
                                                  const std::map<BattleCount, int>& inDicBattleCount,
                                                  PhotonCallBack done) {
    sendUnchecked<Protocol::StoryStageBattleEnd>(
        stageEnd(inStageID, inBattleResult, inConditionIds, inConditionValues, inDicBattleCount), std::move(done));
}

void testPhotonServer::RequestStoryWorldReward(int inWorldID, int inRewardStarCount,
                                               Action<int, int, const RewardDatabase*> done) {
    const int protocolId = static_cast<int>(Protocol::StoryWorldReward);
    send<Protocol::StoryWorldReward>(
        {.worldId = inWorldID, .rewardStarCount = inRewardStarCount}, [=](int result, ResStoryWorldStarReward* reply) {
            if (result != 0) return done(protocolId, result, nullptr);
            RewardDatabase gains;
            if (reply) gains = GameManager::ins()->UpdateRewardData(reply->rewardDatabase);
            account().storyData.GetWorldInfo(inWorldID).worldReward.push_back(inRewardStarCount);
            done(protocolId, result, &gains);
        });
}

void testPhotonServer::RequestSubStoryStageBattleIn(int inTeamNo, int StageID, Action<bool> done) {
    send<Protocol::SubStoryStageBattleIn>(
        {.selectTeamNo = inTeamNo, .stageId = StageID}, [=](int result, const ResSubStoryStageBattleIn*) {
            if (result == 0)
                GameManager::ins()->curSubStoryData = ZVTableJsonData::Instance().GetSubStoryStageData(StageID);
            done(result == 0);
        });
}

void testPhotonServer::RequestSubStoryStageBattleStart(Action<bool> done) {
    send<Protocol::SubStoryStageBattleStart>(
        startWithSupporter(), [done](int result, const ResSubStoryStageBattleStart* reply) {
            if (result == 0) GameManager::ins()->currentInGameRule = eInGameRule::INGAME_SUB_STORY;
            // The side story counts a supporter's rest by the device's clock.
            if (reply) onBattleStarted(*reply, engine::device().clock.local());
            done(result == 0);
        });
}

void testPhotonServer::RequestSubStoryStageBattleEnd(int inStageID, BattleResult inBattleResult,
                                                     const std::array<int, 3>& inConditionIds,
                                                     const std::array<int, 3>& inConditionValues,
                                                     const std::map<BattleCount, int>& inDicBattleCount,
                                                     PhotonCallBack done) {
    sendUnchecked<Protocol::SubStoryStageBattleEnd>(
        stageEnd(inStageID, inBattleResult, inConditionIds, inConditionValues, inDicBattleCount), std::move(done));
}

void testPhotonServer::RequestSubStoryShopList(Action<int, int, const std::vector<ShopInfo>*> done) {
    send<Protocol::SubStoryShopList>({}, [done](int result, const ResSubStoryShopList* reply) {
        done(static_cast<int>(Protocol::SubStoryShopList), result, reply ? &reply->shopList : nullptr);
    });
}

void testPhotonServer::RequestSubStoryShopBuy(int itemId, Action<int, int> done) {
    send<Protocol::SubStoryShopBuyItem>({.shopId = itemId}, [done](int result, ResSubStoryShopBuyItem* reply) {
        if (reply) ShowRewardPopup(GameManager::ins()->UpdateRewardData(reply->rewardDatabase));
        done(static_cast<int>(Protocol::SubStoryShopBuyItem), result);
    });
}

}  // namespace zorvane
