#pragma once

#include "engine/assets/check.h"

namespace zorvane {

// The design tables of the content: all are there, with fields that their records have, keys that stand once, names
// that their enumerations know and references that lead to a row.
void checkTables(const std::vector<engine::CheckedFile>& files, engine::ContentFaults& faults);

void checkTablesHaveRows(const std::vector<engine::CheckedFile>& files, engine::ContentFaults& faults);

}  // namespace zorvane
