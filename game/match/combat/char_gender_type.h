/*
 * Numbers the genders of a character, with 0 for none.
 */
#pragma once

#include "engine/base/fields.h"

namespace zorvane {

ENUM(eCharGenderType, None = 0, Male = 1, Female = 2)

}  // namespace zorvane
