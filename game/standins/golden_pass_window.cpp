/*
 * Holds GoldenPassWindow's COMPONENT line, in one source file.
 */
#include "game/standins/golden_pass_window.h"

namespace zorvane {

COMPONENT(GoldenPassWindow)

}  // namespace zorvane
