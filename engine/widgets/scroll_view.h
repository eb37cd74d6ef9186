#pragma once

#include <optional>
#include <span>

#include "engine/widgets/calls.h"
#include "engine/widgets/flick.h"
#include "engine/widgets/panel.h"
#include "engine/widgets/scroll_bar.h"

namespace engine {

ENUM(ScrollDirection, Horizontal, Vertical, Both)

// Lets the player move what a panel shows. It follows the finger, glides on, gives way softly beyond the ends and comes
// back from there. A scroll gives no click, and a finger that stops a gliding list gives none either.
class ScrollView : public Component, public TouchTarget {
    FIELDS(ScrollView, Component, m_direction, m_horizontalBar, m_verticalBar, onDragStart, onDragEnd, onStop)
public:
    Event onDragStart;
    Event onDragEnd;  // the finger has let go; the content may glide on
    Event onStop;     // it has come to rest

    ScrollDirection direction() const { return m_direction; }
    void setDirection(ScrollDirection direction) { m_direction = direction; }
    bool movesHorizontally() const { return m_direction != ScrollDirection::Vertical; }
    bool movesVertically() const { return m_direction != ScrollDirection::Horizontal; }
    Ref<Panel> panel() const { return m_panel; }

    // All shown widgets below, in the panel's units. Measured again after `recompute`, which whoever adds or moves
    // some calls, and at each new touch.
    Rect bounds();
    void recompute();
    // For lists that keep objects only for what is in sight: all that there is, in place of what is measured.
    void setContent(Rect content);
    // The bar for the way that it moves, where the layout names none.
    void setBar(Ref<ScrollBar> bar);

    // Back to the start of the content, at rest.
    void reset();
    // To a part of the way: 0 is the start, on the left or at the top, and 1 the end.
    void setShare(Vec2 share);
    // Just so far that all of the object can be seen.
    void reveal(const Object& part);
    // By exactly so much, also beyond the ends.
    void moveBy(Vec2 way);
    // Glides until the panel stands there. `ended` is not called when the player takes over.
    void springTo(Vec2 position, float strength = 8, Action<> ended = {});
    void stop();

    // Takes the place of gliding on when it is set. It gets the way that was left.
    Action<Vec2> settle;

    void created() override;
    void started() override { recompute(); }
    void update() override;
    void disabled() override;
    bool dragStarted(Touch& touch) override;
    void dragged(Touch& touch, Vec2 delta) override;
    void dragEnded(Touch& touch) override;
    bool scrolled(float notches) override;

private:
    using Axis = float Vec2::*;
    static constexpr int kNone = -1;
    // How far the content may still go towards smaller and towards larger coordinates. Negative: it is too far there.
    struct Room {
        float back, on;
        float all() const { return back + on; }
    };

    std::span<const Axis> axes() const;
    Rect view() const;
    Room room(Axis axis);
    float beyond(Axis axis);
    bool canMove();
    // Whether a scroll view around this one goes the way that this one does not.
    bool leavesToOuter(Vec2 way) const;
    bool isTouched() const;

    void shift(Axis axis, float way);
    void place(Axis axis, float share);
    float travel(Axis axis, float way);
    void pull(Axis axis, float way);
    bool glide(Axis axis);

    void viewMoved();
    void follow(const Ref<ScrollBar>& bar, Axis axis);
    void showOn(const Ref<ScrollBar>& bar, Axis axis);

    ScrollDirection m_direction = ScrollDirection::Vertical;
    Ref<ScrollBar> m_horizontalBar, m_verticalBar;

    Ref<Panel> m_panel;
    Ref<BoxCollider> m_ground;  // takes the touches between the rows
    Rect m_bounds;
    std::optional<Rect> m_content;
    bool m_stale = true;
    Flick m_flick;
    int m_finger = kNone;
    bool m_moving = false;
    bool m_bounces = true;  // over the ends; the wheel stops there
};

// Glides a panel's content, in real time, until the panel stands at `target`.
class PanelSpring : public Component {
    FIELDS(PanelSpring, Component, target, strength)
public:
    Vec2 target;
    float strength = 8;  // the rest of the way shrinks to a third in 1 / strength seconds
    Action<> ended;      // not called when it was stopped

    void start() { m_running = true; }
    void stop() { m_running = false; }
    void update() override;

private:
    bool m_running = false;
};

// Hands the drags on its object to a scroll view that may lie anywhere; without one given, to the nearest above.
// Switched off, its object cannot be dragged at all.
class DragScroll : public Component, public TouchTarget {
    FIELDS(DragScroll, Component, scrollView)
public:
    Ref<ScrollView> scrollView;
    Ref<ScrollView> target() const { return scrollView ? scrollView : object().getAbove<ScrollView>(); }

    bool dragStarted(Touch& touch) override;
    void dragged(Touch& touch, Vec2 delta) override;
    void dragEnded(Touch& touch) override;
    bool scrolled(float notches) override;
};

// Brings one child to the middle of the scroll view around it: on demand, and whenever the player lets go.
class CentreOnChild : public Component {
    FIELDS(CentreOnChild, Component, onCentred)
public:
    Event onCentred;  // it has come to rest there

    void centreOn(Ref<Object> child);
    Ref<Object> centred() const { return m_centred; }

    void started() override;

private:
    // How far the content has to go until the child is in the middle.
    Vec2 wayTo(const ScrollView& scroll, const Object& child) const;
    void centreNearest(Vec2 left);

    Ref<Object> m_centred;
};

}  // namespace engine
