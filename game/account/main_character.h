#pragma once

#include "game/account/owned.h"

namespace zorvane {

// The captain, who is the player's face; may be none.
UserCharacterPtr mainCharacter();

}  // namespace zorvane
