#include "game/standins/advertisement.h"

namespace zorvane {

COMPONENT(Advertisement)

}  // namespace zorvane
