#pragma once

#include "engine/assets/check.h"

namespace zorvane {

// Words that the tables take from the game's own lists, and the forms of effects.
void checkWords(const std::vector<engine::CheckedFile>& files, engine::ContentFaults& faults);

}  // namespace zorvane
