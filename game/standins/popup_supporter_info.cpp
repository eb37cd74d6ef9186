/*
 * Holds the COMPONENT line of PopupSupporterInfo, whose UpdateView is inline.
 */
#include "game/standins/popup_supporter_info.h"

namespace zorvane {

COMPONENT(PopupSupporterInfo)

}  // namespace zorvane
