#pragma once

// The packages that go on sale for a while: see UsetData_TimePackage.

#include "game/net/requests/answers.h"

namespace zorvane {

struct TimePackage;

namespace testPhotonServer {

// The offers so far, as far as the answer holds any.
void RequestGetTimePackage(engine::Action<const std::vector<TimePackage>&> done);
void RequestSaveTimePackage(int packageId, OnSuccess done = {});
void RequestOpenTimePackage(std::vector<int> packageIds, OnSuccess done = {});

}  // namespace testPhotonServer

}  // namespace zorvane
