/*
 * Holds the COMPONENT lines of both equipment popups, detail and lock.
 */
#include "game/standins/popup_equip_detail.h"

namespace zorvane {

COMPONENT(PopupEquipDetail)
COMPONENT(PopupEquipLock)

}  // namespace zorvane
