/*
 * Holds the COMPONENT line of PopupClubCheer, whose SetData is inline.
 */
#include "game/standins/popup_club_cheer.h"

namespace zorvane {

COMPONENT(PopupClubCheer)

}  // namespace zorvane
