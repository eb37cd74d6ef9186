#include "game/standins/equip_preset.h"

namespace zorvane {

COMPONENT(EquipPreset)

}  // namespace zorvane
