/*
 * Holds the COMPONENT line of PopupPlayerEquipRelease, whose SetData is inline.
 */
#include "game/standins/popup_player_equip_release.h"

namespace zorvane {

COMPONENT(PopupPlayerEquipRelease)

}  // namespace zorvane
