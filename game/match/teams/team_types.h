#pragma once

#include "engine/base/fields.h"

namespace zorvane {

ENUM(eTeamFormationType, None = 0, Default = 1, Offence = 2, Defence_Inside = 3, Defence_Outside_Top = 4,
     Defence_Outside_Middle = 5, Defence_Outside_Bottom = 6, Result = 7, TeamPass_Blackhole = 8, TeamPass_FiveStar3 = 9,
     TeamPass_FiveStar4 = 10, TeamPass_V = 11, TeamPass_Power = 12, Athletic = 13)

// Where a character stands: in its own half, or on a line around the other one.
ENUM(eFormationSideType, Inside = 0, Outside = 1, Outside_Top = 2, Outside_Middle = 3, Outside_Bottom = 4)

// One of the four places inside.
ENUM(eTeamInsideFormationType, None = 0, no_1 = 1, no_2 = 2, no_3 = 3, no_4 = 4)

}  // namespace zorvane
