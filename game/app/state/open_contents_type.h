#pragma once

#include "engine/base/fields.h"

namespace zorvane {

// The contents that open as the player gets on. The table of open contents names them.
ENUM(eOPEN_CONTENTS_TYPE, None = 0, WeeklyMatch = 202, ChallengeTower = 203, MainLeague = 301, AwayGame = 302,
     Arbeit = 401, SubStory = 402, RelayGame = 403, TeamChallenge = 404)

// What opens one.
ENUM(eOPEN_CONTENTS_CONDITION, AccountLevel = 1, StageClear = 2)

}  // namespace zorvane
