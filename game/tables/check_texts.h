#pragma once

#include "engine/assets/check.h"

namespace zorvane {

// Every text stands in both languages with the same placeholders, and those that layouts and dialogues name are there.
void checkTexts(const std::vector<engine::CheckedFile>& files, engine::ContentFaults& faults);

}  // namespace zorvane
