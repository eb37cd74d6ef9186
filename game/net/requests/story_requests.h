#pragma once

// The road through a stage of the story or the side story: a team is sent in, the match is paid for and begun, and its
// end is reported. Beside it, the rewards for a world's stars and the side story's shop.

#include <array>
#include <map>
#include <vector>

#include "game/net/connection/server_packet_manager.h"

namespace zorvane {

enum class BattleCount : int;
enum class BattleResult : int;
struct RewardDatabase;
struct ShopInfo;

namespace testPhotonServer {

void RequestStoryStageBattleIn(int inTeamNo, int StageID, engine::Action<bool> done);
void RequestStoryStageBattleStart(engine::Action<bool> done);
// The match's result step reads the answer, whatever its result.
void RequestStoryStageBattleEnd(int inStageID, BattleResult inBattleResult, const std::array<int, 3>& inConditionIds,
                                const std::array<int, 3>& inConditionValues,
                                const std::map<BattleCount, int>& inDicBattleCount, PhotonCallBack done);
// (protocol id, result, gains); the gains are none after an error.
void RequestStoryWorldReward(int inWorldID, int inRewardStarCount,
                             engine::Action<int, int, const RewardDatabase*> done);

void RequestSubStoryStageBattleIn(int inTeamNo, int StageID, engine::Action<bool> done);
void RequestSubStoryStageBattleStart(engine::Action<bool> done);
void RequestSubStoryStageBattleEnd(int inStageID, BattleResult inBattleResult, const std::array<int, 3>& inConditionIds,
                                   const std::array<int, 3>& inConditionValues,
                                   const std::map<BattleCount, int>& inDicBattleCount, PhotonCallBack done);
// (protocol id, result, products); the products are none after an error.
void RequestSubStoryShopList(engine::Action<int, int, const std::vector<ShopInfo>*> done);
// (protocol id, result), after the popup with the purchase has opened.
void RequestSubStoryShopBuy(int itemId, engine::Action<int, int> done);

}  // namespace testPhotonServer

}  // namespace zorvane
