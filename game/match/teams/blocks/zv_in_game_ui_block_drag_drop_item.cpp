#include "game/match/teams/blocks/zv_in_game_ui_block_drag_drop_item.h"

#include <algorithm>

namespace zorvane {

COMPONENT(ZVInGameUIBlockDragDropItem)

void ZVInGameUIBlockDragDropItem::OnDragDropMove(engine::Vec2 delta) {
    if (engine::world().time().scale == 0 && !isUnscaleTime) return;
    engine::Vec3 place = object().position();
    if (dragType != eDragType::Vertical) place.x += delta.x;
    if (dragType != eDragType::Horizontal) place.y += delta.y;
    if (isUsedCollisionWidth) place.x = std::max(collisionMinX, std::min(place.x, collisionMaxX));
    if (isUsedCollisionHeight) place.y = std::max(collisionMinY, std::min(place.y, collisionMaxY));
    object().setPosition(place);
    onDragingListener();
}

// A finger that is lifted in the frame in which it moved has not told yet what the card touches now.
void ZVInGameUIBlockDragDropItem::OnDragEnd() {
    fixedUpdate();
    DragItem::OnDragEnd();
}

}  // namespace zorvane
