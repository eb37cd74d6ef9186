/*
 * Holds GuideMissionButtonObject's COMPONENT line, in one source file.
 */
#include "game/standins/guide_mission_button_object.h"

namespace zorvane {

COMPONENT(GuideMissionButtonObject)

}  // namespace zorvane
