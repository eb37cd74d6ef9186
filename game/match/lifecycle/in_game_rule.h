#pragma once

#include "engine/base/fields.h"

namespace zorvane {

// What a match is played for.
ENUM(eInGameRule, NONE = 0, INGAME_STORY = 1, INGAME_SUB_STORY = 2, INGAME_TEAM_CHALLENGE = 3,
     INGAME_CHALLENGE_TOWER = 4, INGAME_CHALLENGE_DailyBattle = 5, INGAME_CHALLENGE_UNDERGROUND = 6,
     INGAME_MAINLEAGUE = 7, INGAME_AWAYGAME = 8, INGAME_FRIENDBATTLE = 9, INGAME_RELAYGAME = 10, INGAME_RAID = 11,
     INGAME_CLUBBATTLE = 12, INGAME_ATHLETIC = 13)

}  // namespace zorvane
