#include "game/standins/match.h"

namespace zorvane {

COMPONENT(ZVInGameManager)

}  // namespace zorvane
