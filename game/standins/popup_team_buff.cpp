/*
 * Holds the COMPONENT line of PopupTeamBuff, whose setters are inline.
 */
#include "game/standins/popup_team_buff.h"

namespace zorvane {

COMPONENT(PopupTeamBuff)

}  // namespace zorvane
