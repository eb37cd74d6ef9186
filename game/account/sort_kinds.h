#pragma once

#include "engine/base/fields.h"

namespace zorvane {

// What lists of owned characters and equipment are sorted by.
ENUM(eSORT, None = 0, ID = 1, GRADE = 2, RARE = 3, LEVEL = 4, BP = 5, REINFORCE = 6, ACQUIRE = 7)

}  // namespace zorvane
