#pragma once

#include "engine/base/fields.h"

namespace zorvane {

// Of a story world.
ENUM(eDifficultyLevel, EASY = 1, NORMAL = 2, HARD = 3, HELL = 4)
// Of the other contents.
ENUM(eChallenge_BaseDifficulty, NONE = 0, EASY = 1, NORMAL = 2, HARD = 3)

}  // namespace zorvane
