#include "game/standins/hud.h"

namespace zorvane {

COMPONENT(ZVInGameUIManager)

}  // namespace zorvane
