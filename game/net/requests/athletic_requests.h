#pragma once

// The athletic event against a boss team.

#include "game/net/requests/answers.h"

namespace zorvane {

struct ResAthleticInfo;

namespace testPhotonServer {

void RequestAthleticStatus(OnStatus done);
// With these three the caller tells the player of an error, and sets the match's rule.
void RequestAthleticInfo(OnResultAndReply<ResAthleticInfo> done);
void RequestAthleticBattleIn(OnResult done);
void RequestAthleticBattleStart(int64_t inLeaderSn, std::vector<int64_t> inCharacterSn, OnResult done);
// The levels are those of the bosses that were put out.
void RequestAthleticBattleEnd(int inDamage, std::vector<int> inLevelIdList, PhotonCallBack done);

}  // namespace testPhotonServer

}  // namespace zorvane
