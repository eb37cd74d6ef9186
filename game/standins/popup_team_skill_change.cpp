/*
 * Holds the COMPONENT line of PopupTeamSkillChange, whose SetData is inline.
 */
#include "game/standins/popup_team_skill_change.h"

namespace zorvane {

COMPONENT(PopupTeamSkillChange)

}  // namespace zorvane
