#pragma once

// The raid: its stages, and the road through a match on one.

#include "game/net/requests/answers.h"

namespace zorvane::testPhotonServer {

void RequestRaidStageList(OnSuccess done);
// A developer's command that changes the stages. Calls back only when they have arrived.
void RequestRaidCommand(std::string command, engine::Action<> done);
// The caller tells the player of an error.
void RequestRaidBattleIn(int inStageId, int inRank, OnResult done);
// Takes the shoes, which a lost match would not tell. The caller sets the match's rule.
void RequestRaidBattleStart(OnSuccess done);
void RequestRaidBattleEnd(int inStageID, int inRank, BattleResult inBattleResult,
                          const BattleCountMap& inDicBattleCount, PhotonCallBack done);

}  // namespace zorvane::testPhotonServer
