#pragma once

#include "engine/assets/check.h"

namespace zorvane {

// Rows that are shown at a place of their own in a layout: the story's worlds, the stages of a relay game and the days
// of an attendance board.
void checkPlaces(const std::vector<engine::CheckedFile>& files, engine::ContentFaults& faults);

}  // namespace zorvane
