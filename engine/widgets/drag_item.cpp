/*
 * Lets one touch carry its object about. `m_touch` tells which touch holds the item and
 * `m_dragging` whether it is being carried. A drag begins when the touch moves in an allowed
 * direction or, for PressAndHold, in `update` after the hold time; it ends on release or when the
 * item is disabled.
 */
#include "engine/widgets/drag_item.h"

#include <cmath>

namespace engine {

COMPONENT(DragItem)

namespace {

// The upright box around a collider, in world units.
Rect worldBox(const BoxCollider& box) {
    const Rect area = box.area();
    const Affine place = box.object().toWorld();
    const Vec3 middle = place.apply({area.centre().x, area.centre().y, box.centre.z});
    const Vec3 across = place.x * (area.width / 2), up = place.y * (area.height / 2);
    // The extents of both turned sides add up: a square with sides of 2, turned by 45 degrees, has
    // half extents of about 0.71 + 0.71 = 1.41.
    const Vec2 half{std::abs(across.x) + std::abs(up.x), std::abs(across.y) + std::abs(up.y)};
    return {middle.x - half.x, middle.y - half.y, 2 * half.x, 2 * half.y};
}

// Boxes that only share an edge don't meet.
bool meet(const Rect& a, const Rect& b) { return a.x < b.right() && b.x < a.right() && a.y < b.top() && b.y < a.top(); }

}  // namespace

void DragItem::OnPress(bool down) {
    m_touch = down && interactable ? touches().current().id : kNone;
    m_pressedAt = realTime();
}

void DragItem::OnDragStart() {
    const Touch touch = touches().current();
    if (!interactable || !isActive() || touch.id != m_touch) return;
    const Vec2 way{std::abs(touch.position.x - touch.began.x), std::abs(touch.position.y - touch.began.y)};
    // PressAndHold matches none of these, so moving can't start it. A way of 12 across and 8 up
    // starts Horizontal but not Vertical; an even one starts both.
    const bool allowed = restriction == DragRestriction::None ||
                         (restriction == DragRestriction::Horizontal && way.x >= way.y) ||
                         (restriction == DragRestriction::Vertical && way.x <= way.y);
    if (allowed) StartDragging();
}

void DragItem::StartDragging() {
    if (!interactable || std::exchange(m_dragging, true)) return;
    OnDragDropStart();
}

void DragItem::OnDrag(Vec2 delta) {
    if (interactable && m_dragging && isActive()) OnDragDropMove(delta);
}

void DragItem::OnDragDropMove(Vec2 delta) { object().setPosition(object().position() + Vec3{delta.x, delta.y, 0}); }

void DragItem::OnDragEnd() { stopDragging(touches().objectAt(touches().current().position)); }

void DragItem::OnDragDropRelease(Ref<Object> surface) { OnDragDropEnd(surface); }

void DragItem::stopDragging(Ref<Object> surface) {
    // The flag falls before the release runs, so a stop from within it does nothing more.
    if (std::exchange(m_dragging, false)) OnDragDropRelease(surface);
}

void DragItem::clearDrag() {
    m_touch = kNone;
    m_dragging = false;
}

void DragItem::update() {
    // A touch that moved off before the time was up has wandered, and can't start a drag until the
    // next press.
    const bool held = restriction == DragRestriction::PressAndHold && isPressed() && !m_dragging && !m_wandered;
    if (!held || realTime() - m_pressedAt < holdTime) return;
    touches().cancelClick();
    StartDragging();
}

void DragItem::fixedUpdate() {
    const Ref<BoxCollider> own = m_dragging && onOverlap ? object().get<BoxCollider>() : nullptr;
    if (!own) return;
    const Rect box = worldBox(*own);
    for (const Ref<BoxCollider>& other : world().all<BoxCollider>()) {
        // Looked at in each round because `onOverlap` may have ended the drag.
        if (!m_dragging) return;
        if (!other || other == own || !other->isActive() || other->object().layer() != object().layer()) continue;
        if (meet(box, worldBox(*other))) onOverlap(&other->object());
    }
}

void DragItem::disabled() {
    stopDragging(&object());
    clearDrag();
}

void DragItem::pressed(Touch& touch, bool down) {
    // While one touch holds the item, presses by others are ignored, and only its own release
    // counts.
    if (down ? isPressed() || !isActive() : touch.id != m_touch) return;
    m_wandered = false;
    OnPress(down);
    // Lets go of an item picked up by holding whose touch never began to drag; otherwise
    // `dragEnded` does it.
    if (!down && !touch.dragging) stopDragging(touches().objectAt(touch.position));
}

bool DragItem::dragStarted(Touch& touch) {
    if (touch.id != m_touch) return false;
    if (!m_dragging) OnDragStart();
    if (m_dragging) touches().cancelClick();
    m_wandered = !m_dragging;
    return m_dragging;
}

void DragItem::dragged(Touch&, Vec2 delta) {
    if (m_dragging) OnDrag(delta);
}

void DragItem::dragEnded(Touch&) {
    if (m_dragging) OnDragEnd();
}

}  // namespace engine
