/*
 * Holds the COMPONENT line of PopupSubItemCombine, whose SetData is inline.
 */
#include "game/standins/popup_sub_item_combine.h"

namespace zorvane {

COMPONENT(PopupSubItemCombine)

}  // namespace zorvane
