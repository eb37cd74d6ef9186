#include "game/standins/cheat_box.h"

namespace zorvane {

COMPONENT(CheatBox)

}  // namespace zorvane
