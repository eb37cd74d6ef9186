#pragma once

// The draws, and the tutorial's draw that may be repeated before it is kept.

#include "game/net/requests/answers.h"

namespace zorvane {

struct ResGachaTutorialInfo;

namespace testPhotonServer {

void RequestGachaList(OnStatus done);
// (success, what was drawn in the order to show it and with its totals, the rows of an item draw)
using OnDrawn = engine::Action<bool, const RewardDatabase*, const std::vector<int>&>;
void RequestGachaRolling(int inGatchaId, int inCount, OnDrawn done);

void RequestGachaTutorialInfo(OnValue<ResGachaTutorialInfo> done);
void RequestGachaTutorialRolling(OnValue<ResGachaTutorialInfo> done);
void RequestGachaTutorialConfirm(OnSuccess done);

}  // namespace testPhotonServer

}  // namespace zorvane
