#pragma once

#include "engine/base/fields.h"

namespace zorvane {

// A character's element.
ENUM(eElementalType, NONE = 0, PASSION = 1, FIGHTING = 2, COURAGE = 3, END = 4)

// The same, as the account's lists name and group it.
ENUM(eCharacterPlayerType, PASSION = 1, FIGHTING = 2, ENDURANCE = 3, HEAL = 4, ALL = 5)

// What a character is best at.
ENUM(eAttributeType, None = 0, Health = 1, Attack = 2, Defence = 3, Accuracy = 4, Dexterity = 5, End = 6)

}  // namespace zorvane
