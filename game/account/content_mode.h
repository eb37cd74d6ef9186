#pragma once

#include "engine/base/fields.h"

namespace zorvane {

// Each remembers on the device, under its name, which team the player last took there.
ENUM(ContentMode, NONE = 0, STORY_MODE = 1, WEEKLY_GAME_MODE = 2, CHALLENGE_TOWER_MODE = 3, RAID_MODE = 4,
     MAINLEAGUE_MODE = 5, AWAY_GAME_MODE = 6, FRIEND_GAME_MODE = 7, SUB_STORY_MODE = 8, RELAY_GAME_MODE = 9,
     GUILD_MATCH_MODE = 10, ATHLETIC_MODE = 11, UNDERGROUND_MODE = 12, TEAM_CHALLENGE_MODE = 13)

}  // namespace zorvane
