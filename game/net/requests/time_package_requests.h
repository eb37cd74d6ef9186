#pragma once

// The packages that go on sale for a while: see UsetData_TimePackage.

#include <vector>

#include "engine/objects/callbacks.h"

namespace zorvane {

struct TimePackage;

namespace testPhotonServer {

// The offers so far; none after an error.
void RequestGetTimePackage(engine::Action<const std::vector<TimePackage>&> done);
void RequestSaveTimePackage(int packageId, engine::Action<bool> done = {});
void RequestOpenTimePackage(std::vector<int> packageIds, engine::Action<bool> done = {});

}  // namespace testPhotonServer

}  // namespace zorvane
