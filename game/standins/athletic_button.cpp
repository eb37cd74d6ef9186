/*
 * Holds AthleticButton's COMPONENT line, outside the header that others include.
 */
#include "game/standins/athletic_button.h"

namespace zorvane {

COMPONENT(AthleticButton)

}  // namespace zorvane
