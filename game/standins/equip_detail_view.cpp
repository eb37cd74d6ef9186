/*
 * Holds EquipDetailView's COMPONENT line, in one source file.
 */
#include "game/standins/equip_detail_view.h"

namespace zorvane {

COMPONENT(EquipDetailView)

}  // namespace zorvane
