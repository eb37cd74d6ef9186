/*
 * Holds the COMPONENT line of PopupChangeTeamMark, whose SetData is inline.
 */
#include "game/standins/popup_change_team_mark.h"

namespace zorvane {

COMPONENT(PopupChangeTeamMark)

}  // namespace zorvane
