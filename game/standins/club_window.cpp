#include "game/standins/club_window.h"

namespace zorvane {

COMPONENT(ClubWindow)

}  // namespace zorvane
