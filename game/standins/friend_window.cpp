#include "game/standins/friend_window.h"

namespace zorvane {

COMPONENT(FriendWindow)

}  // namespace zorvane
