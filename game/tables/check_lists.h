#pragma once

#include "engine/assets/check.h"

namespace zorvane {

// Lists in one row that go together: what stands side by side has the same length, and a character has its values for
// each level that it can reach.
void checkLists(const std::vector<engine::CheckedFile>& files, engine::ContentFaults& faults);

}  // namespace zorvane
