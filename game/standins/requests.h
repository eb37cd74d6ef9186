#pragma once

#include "engine/objects/callbacks.h"

namespace zorvane {

struct ResShopList;

// Requests that do not go out yet: each has its answer at once.
namespace testPhotonServer {

inline void RequestShop(engine::Action<int, int, const ResShopList*> done) { done(0, 0, nullptr); }
inline void RequestMainLeagueStatus(engine::Action<bool> done) { done(true); }

}  // namespace testPhotonServer

}  // namespace zorvane
