#pragma once

#include "engine/widgets/drag_item.h"

namespace zorvane {

// What layouts call an object that can be dragged and does nothing else.
class contents_Item : public engine::DragItem {
    FIELDS(contents_Item, engine::DragItem)
};

}  // namespace zorvane
