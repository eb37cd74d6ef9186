#pragma once

#include "engine/assets/check.h"

namespace zorvane {

// Rows that only make sense together: chances that add up to all that can happen, and steps that count on.
void checkGroups(const std::vector<engine::CheckedFile>& files, engine::ContentFaults& faults);

}  // namespace zorvane
