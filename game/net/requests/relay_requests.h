#pragma once

// The relay game: its map, its one squad, the cheer cards between its matches and its shop.

#include "game/net/requests/answers.h"

namespace zorvane::testPhotonServer {

// Both begin the account's run anew, with the squad that the device keeps.
void RequestRelayGameStage(OnSuccess done);
void RequestRelayGameInitialization(OnSuccess done);
// Fetches the server's squad, or hands it the account's.
void RequestRelayGameTeamInfo(OnStatus done);
void RequestRelayGameTeamSetting(OnSuccess done);

void RequestRelayGameStageBattleIn(int StageID, OnSuccess done);
void RequestRelayGameStageBattleStart(OnSuccess done);
// Reports the squad's health too.
void RequestRelayGameStageBattleEnd(int inStageID, BattleResult inBattleResult, const BattleCountMap& inDicBattleCount,
                                    PhotonCallBack done);

// Only a stage with a reward to pick up has gains.
void RequestRelayGameSelectStage(int selectStageId, OnGains done);
void RequestRelayGameGetCheerCardList(OnStatus done);
void RequestRelayChearCardSelect(int stageId, int pickCardId, OnStatus done);
// Calls back after the popup with the purchase has opened.
void RequestRelayGameShopBuyItem(int shopId, int count, OnSuccess done);

}  // namespace zorvane::testPhotonServer
