/*
 * Applies COMPONENT to the tooltip class, which is otherwise inline.
 */
#include "game/standins/zv_popup_item_tool_tip.h"

namespace zorvane {

COMPONENT(zvPopupItemToolTip)

}  // namespace zorvane
