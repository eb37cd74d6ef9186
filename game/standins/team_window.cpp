#include "game/standins/team_window.h"

namespace zorvane {

COMPONENT(TeamWindow)

}  // namespace zorvane
