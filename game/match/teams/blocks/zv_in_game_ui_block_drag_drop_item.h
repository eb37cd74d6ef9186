#pragma once

#include "engine/widgets/drag_item.h"

namespace zorvane {

ENUM(eDragType, All = 0, Horizontal = 1, Vertical = 2)

// Lets a card follow the finger, along one axis or both and within bounds in its parent's units.
class ZVInGameUIBlockDragDropItem : public engine::DragItem {
    FIELDS(ZVInGameUIBlockDragDropItem, engine::DragItem, isUnscaleTime, isUsedCollisionWidth, collisionMinX,
           collisionMaxX, isUsedCollisionHeight, collisionMinY, collisionMaxY, dragType)
public:
    bool isUnscaleTime = false;  // it moves also while the match stands still
    bool isUsedCollisionWidth = false;
    float collisionMinX = 0;
    float collisionMaxX = 0;
    bool isUsedCollisionHeight = false;
    float collisionMinY = 0;
    float collisionMaxY = 0;
    eDragType dragType = eDragType::All;

    engine::Action<> onDragListener;
    engine::Action<> onDragingListener;
    engine::Action<> onDropListener;

    void Clear() { clearDrag(); }
    void Clear_Drag() { clearDrag(); }

    void OnDragDropStart() override { onDragListener(); }
    void OnDragDropMove(engine::Vec2 delta) override;
    void OnDragEnd() override;
    void OnDragDropEnd(engine::Ref<engine::Object>) override { onDropListener(); }
};

}  // namespace zorvane
