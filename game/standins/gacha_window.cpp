#include "game/standins/gacha_window.h"

namespace zorvane {

COMPONENT(GachaWindow)

}  // namespace zorvane
