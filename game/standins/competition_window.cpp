/*
 * Holds CompetitionWindow's COMPONENT line, in one source file.
 */
#include "game/standins/competition_window.h"

namespace zorvane {

COMPONENT(CompetitionWindow)

}  // namespace zorvane
