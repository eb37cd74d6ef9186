#pragma once

// The advertisements that reward their viewer.

#include "game/net/requests/answers.h"

namespace zorvane {

struct AdvertisementInfo;

namespace testPhotonServer {

// Without an answer none is on offer.
void RequestAdvertisementInfo(OnStatus done);
// Calls back only when the view may begin.
void RequestAdvertisementWatchStart(const AdvertisementInfo& ad, OnSuccess done);
// (the advertisement as it is now, the gains); both none after a failure.
void RequestAdvertisementWatchEnd(const AdvertisementInfo& ad,
                                  engine::Action<const AdvertisementInfo*, const RewardDatabase*> done);

}  // namespace testPhotonServer

}  // namespace zorvane
