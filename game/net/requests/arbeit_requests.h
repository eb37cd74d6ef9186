#pragma once

// The part-time jobs that characters are sent to.

#include "game/net/requests/answers.h"

namespace zorvane {

enum class GoodsId : int;
struct ArbeitInfo;

namespace testPhotonServer {

void RequestArbeitInfo(OnStatus done);
void RequestArbeitReset(GoodsId goodsId, OnSuccess done);
void RequestArbeitOpen(int index, OnSuccess done);
// (job, success): the job as it is now, after a failure the given one.
void RequestArbeitApply(const ArbeitInfo& job, std::vector<int64_t> characterSns,
                        engine::Action<const ArbeitInfo*, bool> done);
void RequestArbeitCancel(const ArbeitInfo& job, engine::Action<const ArbeitInfo*, bool> done);
// (the job level before the rewards, success)
void RequestArbeitReward(std::vector<int> indexes, engine::Action<int, bool> done);

}  // namespace testPhotonServer

}  // namespace zorvane
