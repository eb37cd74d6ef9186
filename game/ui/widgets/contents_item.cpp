/*
 * Gives engine::DragItem a component name of its own and adds no behaviour.
 */
#include "game/ui/widgets/contents_item.h"

namespace zorvane {

COMPONENT(contents_Item)

}  // namespace zorvane
