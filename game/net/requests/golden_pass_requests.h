#pragma once

// The season's golden pass. That the season has ended (INVALID_DATE) is the caller's to tell.

#include "game/net/requests/answers.h"

namespace zorvane::testPhotonServer {

void RequestGoldenPassInfo(OnStatus done);
// Answers the gains.
void RequestGoldenPassReward(int inGoldenPassId, std::vector<int> inRewardIdList, std::vector<int> inHighRewardIdList,
                             OnResultAndReply<RewardDatabase> done);
void RequestGoldenPassMissionReward(int inGoldenPassId, std::vector<int> inMissionIdList, OnResult done);
void RequestGoldenPassLevelUp(int inGoldenPassId, OnResult done);

}  // namespace zorvane::testPhotonServer
