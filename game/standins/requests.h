#pragma once

#include <vector>

#include "engine/objects/callbacks.h"

namespace zorvane {

struct ResShopList;
struct TimePackage;

// Requests that do not go out yet: each has its answer at once, or none.
namespace testPhotonServer {

inline void RequestShop(engine::Action<int, int, const ResShopList*> done) { done(0, 0, nullptr); }
inline void RequestMainLeagueStatus(engine::Action<bool> done) { done(true); }
// (protocol id, result)
inline void RequestPostList(const engine::Action<int, int>& /*done*/) {}
inline void RequestGetTimePackage(const engine::Action<const std::vector<TimePackage>&>& /*done*/) {}
inline void RequestSaveTimePackage(int /*packageId*/) {}
inline void RequestOpenTimePackage(const std::vector<int>& /*packageIds*/) {}

}  // namespace testPhotonServer

}  // namespace zorvane
