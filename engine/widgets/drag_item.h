#pragma once

#include "engine/objects/callbacks.h"
#include "engine/widgets/touch.h"

namespace engine {

ENUM(DragRestriction, None, Horizontal, Vertical,  // a drag has to begin in this direction
     PressAndHold)                                 // it begins by itself when the finger has rested long enough

// An object that the player drags. One touch at a time moves it. The steps can be overridden; those that the class
// brings along let it follow the finger and leave it where it is let go.
class DragItem : public Component, public TouchTarget {
    FIELDS(DragItem, Component, restriction, holdTime, interactable)
public:
    DragRestriction restriction = DragRestriction::None;
    float holdTime = 1;  // real seconds, for PressAndHold
    bool interactable = true;

    bool isPressed() const { return m_touch != kNone; }
    bool isDragging() const { return m_dragging; }
    int touchId() const { return m_touch; }  // of the finger on it, or -1

    // Ends the drag as if the finger had let go over `surface`.
    void stopDragging(Ref<Object> surface = {});
    // Forgets finger and drag; no step is taken.
    void clearDrag();

    // At each fixed step of a drag, with every object of the same layer whose box collider meets its own.
    Action<Ref<Object>> onOverlap;

    // In the order in which they come.
    virtual void OnPress(bool down);
    virtual void OnDragStart();    // the finger has begun to move
    virtual void StartDragging();  // the restriction allows it
    virtual void OnDragDropStart() {}
    virtual void OnDrag(Vec2 delta);  // UI units
    virtual void OnDragDropMove(Vec2 delta);
    virtual void OnDragEnd();
    virtual void OnDragDropRelease(Ref<Object> surface);
    virtual void OnDragDropEnd(Ref<Object> /*surface*/) {}

    void update() override;
    void fixedUpdate() override;
    void disabled() override;
    void pressed(Touch& touch, bool down) override;
    bool dragStarted(Touch& touch) override;
    void dragged(Touch& touch, Vec2 delta) override;
    void dragEnded(Touch& touch) override;

private:
    static constexpr int kNone = -1;

    int m_touch = kNone;
    double m_pressedAt = 0;
    bool m_dragging = false;
    bool m_wandered = false;  // the finger moved before the item was its own
};

}  // namespace engine
