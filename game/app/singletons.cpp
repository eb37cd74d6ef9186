#include "game/app/singletons.h"

namespace zorvane {

COMPONENT(ZVKeepAcrossScenes)

}  // namespace zorvane
