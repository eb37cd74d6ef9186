#include "game/standins/arbeit_window.h"

namespace zorvane {

COMPONENT(ArbeitWindow)

}  // namespace zorvane
