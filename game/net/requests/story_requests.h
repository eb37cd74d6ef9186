#pragma once

// The road through a stage of the story or the side story: a team is sent in, the match is paid for and begun, and its
// end is reported. Beside it, the rewards for a world's stars and the side story's shop.

#include <array>

#include "game/net/requests/answers.h"

namespace zorvane {

struct ShopInfo;

namespace testPhotonServer {

void RequestStoryStageBattleIn(int inTeamNo, int StageID, OnSuccess done);
void RequestStoryStageBattleStart(OnSuccess done);
// The match's result step reads the answer, whatever its result.
void RequestStoryStageBattleEnd(int inStageID, BattleResult inBattleResult, const std::array<int, 3>& inConditionIds,
                                const std::array<int, 3>& inConditionValues, const BattleCountMap& inDicBattleCount,
                                PhotonCallBack done);
// Answers the gains.
void RequestStoryWorldReward(int inWorldID, int inRewardStarCount, OnStatusAndReply<RewardDatabase> done);

void RequestSubStoryStageBattleIn(int inTeamNo, int StageID, OnSuccess done);
void RequestSubStoryStageBattleStart(OnSuccess done);
void RequestSubStoryStageBattleEnd(int inStageID, BattleResult inBattleResult, const std::array<int, 3>& inConditionIds,
                                   const std::array<int, 3>& inConditionValues, const BattleCountMap& inDicBattleCount,
                                   PhotonCallBack done);
void RequestSubStoryShopList(OnStatusAndReply<std::vector<ShopInfo>> done);
// Calls back after the popup with the purchase has opened.
void RequestSubStoryShopBuy(int itemId, OnStatus done);

}  // namespace testPhotonServer

}  // namespace zorvane
