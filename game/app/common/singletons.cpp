/*
 * Carries the COMPONENT entry of ZVKeepAcrossScenes, the header's only untemplated class.
 */
#include "game/app/common/singletons.h"

namespace zorvane {

COMPONENT(ZVKeepAcrossScenes)

}  // namespace zorvane
