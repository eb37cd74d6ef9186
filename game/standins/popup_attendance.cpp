/*
 * Holds the COMPONENT line of PopupAttendance, whose UpdateView is inline.
 */
#include "game/standins/popup_attendance.h"

namespace zorvane {

COMPONENT(PopupAttendance)

}  // namespace zorvane
