/*
 * Holds the COMPONENT line of PlayerAllEquipItem, whose SetData is inline.
 */
#include "game/standins/player_all_equip_item.h"

namespace zorvane {

COMPONENT(PlayerAllEquipItem)

}  // namespace zorvane
