#include "game/standins/screens.h"

namespace zorvane {

COMPONENT(PopupAdvice)

}  // namespace zorvane
