/*
 * Holds the COMPONENT line of PopupTimePackage, whose closing is inline.
 */
#include "game/standins/popup_time_package.h"

namespace zorvane {

COMPONENT(PopupTimePackage)

}  // namespace zorvane
