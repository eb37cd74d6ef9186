/*
 * Holds the COMPONENT line of PopupTimePackageList, whose SetInfo is inline.
 */
#include "game/standins/popup_time_package_list.h"

namespace zorvane {

COMPONENT(PopupTimePackageList)

}  // namespace zorvane
