#pragma once

#include "engine/base/fields.h"

namespace zorvane {

// How well the player stopped the timing gauge of an attack.
ENUM(eOfnBlockTimingEventResultType, None = 0, Bad = 1, Good = 2, Great = 3, Perfect = 4, Miss = 5)

}  // namespace zorvane
