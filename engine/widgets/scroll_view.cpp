/*
 * Moves a panel's content by finger, wheel, scroll bar or code. Nearly every decision rests on
 * room, which compares the content's bounds with the view along one axis. A drag runs through
 * dragStarted, dragged and dragEnded under the id kept in m_finger; after it, update carries the
 * glide on frame by frame while m_moving is set. When settle is set, as CentreOnChild does, it
 * takes over at the end of a drag and at a turn of the wheel, and works through springTo and
 * PanelSpring.
 */
#include "engine/widgets/scroll_view.h"

#include <cmath>

namespace engine {

COMPONENT(ScrollView)
COMPONENT(PanelSpring)
COMPONENT(DragScroll)
COMPONENT(CentreOnChild)

namespace {

constexpr float kNothing = 0.05f;  // units that nobody sees
constexpr float kStill = 8;        // units per second, likewise
constexpr float kCaught = 100;     // a list that glides faster is stopped by a touch, and nothing is clicked
constexpr float kNotch = 0.25f;    // the part of the view that a turn of the wheel moves by
constexpr float kGive = 0.55f;     // how far the content follows the finger just beyond an end

// Beyond the ends the content falls ever further behind the finger, and never goes as far as the view is long.
float stretched(float finger, float view) { return finger * kGive * view / (view + kGive * std::abs(finger)); }
// Turns the content's distance beyond an end back into the finger's. In a view of 400 a finger 200
// past the end puts the content 86 out, and 86 gives 200 again. The reach stays below the view's
// length, where the divisor would be zero.
float unstretched(float out, float view) {
    const float reach = std::min(std::abs(out), 0.95f * view);
    return std::copysign(reach * view / (kGive * (view - reach)), out);
}

}  // namespace

void ScrollView::created() {
    m_panel = object().get<Panel>();
    if (!m_panel) {
        const Ref<Panel> around = object().getAbove<Panel>();
        m_panel = object().add<Panel>();
        m_panel->setDepth(around ? around->depth() + 1 : 0);
        m_panel->setClipping(true);
    }
    m_ground = object().getOrAdd<BoxCollider>();
    m_panel->clipMoved.connect(this, [this] { viewMoved(); });
    follow(m_horizontalBar, &Vec2::x);
    follow(m_verticalBar, &Vec2::y);
    viewMoved();
}

std::span<const ScrollView::Axis> ScrollView::axes() const {
    static constexpr Axis both[] = {&Vec2::x, &Vec2::y};
    // Horizontal takes the first entry, Vertical skips it and takes the second, Both takes the
    // two.
    return std::span(both).subspan(movesHorizontally() ? 0 : 1, m_direction == ScrollDirection::Both ? 2 : 1);
}

// Comes back from beyond its ends when it is switched on again.
void ScrollView::disabled() {
    // With the finger forgotten, later calls for that touch return early and onDragEnd is not
    // told; m_moving lets update finish the move instead.
    m_moving |= std::exchange(m_finger, kNone) != kNone;
    m_flick.grab();
}

Rect ScrollView::bounds() {
    if (m_content) return *m_content;
    if (std::exchange(m_stale, false)) m_bounds = boundsBelow(object(), object(), Search::ActiveOnly);
    return m_bounds;
}

void ScrollView::recompute() {
    m_stale = true;
    showOn(m_horizontalBar, &Vec2::x);
    showOn(m_verticalBar, &Vec2::y);
}

void ScrollView::setContent(Rect content) {
    m_content = content;
    recompute();
}

void ScrollView::setBar(Ref<ScrollBar> bar) {
    Ref<ScrollBar>& own = movesVertically() ? m_verticalBar : m_horizontalBar;
    if (own) return;
    own = bar;
    follow(own, movesVertically() ? &Vec2::y : &Vec2::x);
    recompute();
}

// Soft edges hide what lies in them.
Rect ScrollView::view() const {
    const Rect clip = m_panel->clipArea();
    const Vec2 soft = m_panel->softness(), size = m_panel->viewSize();
    return {clip.x + soft.x, clip.y + soft.y, size.x, size.y};
}

// Along x, content from 0 to 1000 in a view from 0 to 400 has 600 back and 0 on; moved by -150 it
// has 450 and 150. The sum is the hidden length and stays the same while the content moves.
ScrollView::Room ScrollView::room(Axis axis) {
    const Rect content = bounds(), shown = view();
    const Vec2 back{content.right() - shown.right(), content.top() - shown.top()};
    const Vec2 on{shown.x - content.x, shown.y - content.y};
    Room room{back.*axis, on.*axis};
    // Without content the sum is zero and the clip offset itself counts as the distance to go
    // back.
    if (content == Rect{}) room = {-(m_panel->clipOffset().*axis), m_panel->clipOffset().*axis};
    // What fits into the view stays at the start: on the left, or at the top.
    if (room.all() < 0 && axis == &Vec2::x) room.back = -room.on;
    // The sum is now zero, so any distance from the start counts as beyond an end. Content 100
    // high at the top of a view of 400 has back 0 and on -300, which becomes 0.
    if (room.all() < 0 && axis == &Vec2::y) room.on = -room.back;
    return room;
}

// How far the content has gone too far, with the sign of that way.
float ScrollView::beyond(Axis axis) {
    const auto [back, on] = room(axis);
    return on < -kNothing ? -on : back < -kNothing ? back : 0;
}

bool ScrollView::canMove() {
    return std::ranges::any_of(axes(), [&](Axis axis) { return room(axis).all() > kNothing; });
}

void ScrollView::reset() { setShare({0, 0}); }

void ScrollView::setShare(Vec2 share) {
    stop();
    recompute();
    for (const Axis axis : axes()) place(axis, share.*axis);
}

void ScrollView::reveal(const Object& part) {
    stop();
    const Rect wanted = boundsBelow(part, m_panel->object()), shown = view();
    const Vec2 fromStart{shown.x - wanted.x, shown.y - wanted.y};
    const Vec2 fromEnd{shown.right() - wanted.right(), shown.top() - wanted.top()};
    for (const Axis axis : axes()) {
        const auto [least, most] = std::minmax(fromStart.*axis, fromEnd.*axis);
        // The two ways align the part's edges with the view's, and the way between them that is
        // nearest to zero is taken. In a view from 0 to 400 a part from 500 to 600 gives -500 and
        // -200, so the content moves by -200; a part already in sight gives 0.
        shift(axis, std::clamp(0.f, least, most));
    }
}

void ScrollView::place(Axis axis, float share) {
    const Room room = this->room(axis);
    const float hidden = share * std::max(0.f, room.all());
    // What is hidden before the start is on in x but back in y, where the start is at the top.
    // With 600 hidden in all, a share of 0.25 moves a list from its left end by -150.
    shift(axis, axis == &Vec2::x ? room.on - hidden : hidden - room.back);
}

void ScrollView::moveBy(Vec2 way) { m_panel->scrollBy(way); }

void ScrollView::shift(Axis axis, float way) {
    Vec2 both;
    both.*axis = way;
    if (way != 0) moveBy(both);
}

void ScrollView::springTo(Vec2 position, float strength, Action<> ended) {
    stop();
    const Ref<PanelSpring> spring = object().getOrAdd<PanelSpring>();
    spring->target = position;
    spring->strength = strength;
    // The view may be gone once ended has run, so it is checked again before onStop. A spring that
    // is stopped on its way calls neither.
    spring->ended = [self = Ref<ScrollView>(this), ended = std::move(ended)] {
        ended();
        if (self) self->onStop(*self);
    };
    spring->start();
}

void ScrollView::stop() {
    m_flick.grab();
    m_moving = false;
    if (const Ref<PanelSpring> spring = object().get<PanelSpring>()) spring->stop();
}

// Gives way only when the drag runs across this view's direction and an active outer view goes
// that way and has something hidden. Equal parts in x and y count as vertical.
bool ScrollView::leavesToOuter(Vec2 way) const {
    const bool across = std::abs(way.x) > std::abs(way.y);
    const auto takes = [&](const ScrollView& view) {
        return across ? view.movesHorizontally() : view.movesVertically();
    };
    if (takes(*this)) return false;
    for (Ref<Object> above = object().parent(); above; above = above->parent())
        if (const Ref<ScrollView> outer = above->get<ScrollView>())
            if (outer->isActive() && takes(*outer) && outer->canMove()) return true;
    return false;
}

bool ScrollView::dragStarted(Touch& touch) {
    const Ref<DragScroll> part = touch.pressed ? touch.pressed->get<DragScroll>() : nullptr;
    if (!isActive() || (part && !part->isEnabled())) return false;
    recompute();
    if (!canMove() || leavesToOuter(touch.position - touch.began)) return false;
    touches().cancelClick();
    if (m_finger != kNone) return true;  // a second finger changes nothing
    stop();
    m_finger = touch.id;
    onDragStart(*this);
    return true;
}

void ScrollView::dragged(Touch& touch, Vec2 delta) {
    if (touch.id != m_finger) return;
    const Ref<UIRoot> root = object().getAbove<UIRoot>();
    const Ref<Object> around = object().parent();
    // Scales the way from the root's units to those of the parent, in which the panel moves: 10
    // becomes 20 under a parent at half the root's size.
    if (root && around) delta = delta * (root->object().toWorld().x.length() / around->toWorld().x.length());
    m_flick.move(delta);
    for (const Axis axis : axes()) pull(axis, delta.*axis);
}

void ScrollView::dragEnded(Touch& touch) {
    if (touch.id != m_finger) return;
    m_finger = kNone;
    m_flick.release();
    // An axis that does not move, or is already beyond an end, starts without speed, so the
    // finger's swing cannot carry it further out.
    for (const Axis axis : {&Vec2::x, &Vec2::y})
        if (std::ranges::count(axes(), axis) == 0 || beyond(axis) != 0) m_flick.speed.*axis = 0;
    // Worked out before stop takes hold of the flick, so that settle learns how far the glide
    // would have gone.
    const Vec2 left = m_flick.speed * kSlideTime;
    m_moving = m_bounces = true;
    if (settle) {
        stop();
        settle(left);
    }
    onDragEnd(*this);
}

bool ScrollView::scrolled(float notches) {
    recompute();
    if (!isActive() || m_finger != kNone || !canMove()) return false;
    const Axis axis = movesVertically() ? &Vec2::y : &Vec2::x;
    const float way = notches * kNotch * m_panel->viewSize().*axis * (axis == &Vec2::y ? -1.f : 1.f);
    // Only the spring is stopped, not the glide, so that the speed of several notches adds up.
    if (const Ref<PanelSpring> spring = object().get<PanelSpring>()) spring->stop();
    if (settle) {
        Vec2 page;
        page.*axis = std::copysign(m_panel->viewSize().*axis * 0.6f, way);
        settle(page);
        return true;
    }
    // This is the speed whose whole glide covers the way, the reverse of the sum in dragEnded.
    m_flick.speed.*axis += way / kSlideTime;
    m_moving = true;
    m_bounces = false;
    return true;
}

// Moves by as much of the way as the content allows and returns the rest. Lists that recycle their rows make new room
// whenever they come to an end.
float ScrollView::travel(Axis axis, float way) {
    while (std::abs(way) > kNothing) {
        // Asked again after each step, since the move may have brought new rows. Of a way of 500
        // with 300 free, 200 are left for the next round, which returns them if no room was made.
        const Room room = this->room(axis);
        const float free = way > 0 ? room.on : room.back;
        if (free <= kNothing) return way;
        const float step = std::copysign(std::min(free, std::abs(way)), way);
        shift(axis, step);
        way -= step;
    }
    return 0;
}

void ScrollView::pull(Axis axis, float way) {
    const float size = std::max(1.f, m_panel->viewSize().*axis);
    // Adds up in the finger's distance, not the content's. In a view of 400, content 86 out stands
    // for 200; 50 back leaves 150, which is 68 out.
    float out = beyond(axis), finger = unstretched(out, size) + way;
    if (out * finger <= 0) {  // within the ends, or back within them
        // First exactly onto the end, then through the free room; only what travel returns is
        // stretched.
        shift(axis, -out);
        finger = travel(axis, finger);
        out = 0;
    }
    shift(axis, stretched(finger, size) - out);
}

// False when it has come to rest.
bool ScrollView::glide(Axis axis) {
    float& speed = m_flick.speed.*axis;
    const float time = unscaledFrameTime();
    if (const float out = beyond(axis); out != 0) {
        const float next = springBack(out, speed, time);
        // Close and slow enough, it is set exactly on the end. The result is still true, and the
        // next frame finds it at rest.
        const bool there = std::abs(next) < 0.5f && std::abs(speed) < 2 * kStill;
        if (there) speed = 0;
        shift(axis, there ? -out : next - out);
        return true;
    }
    if (std::abs(speed) < kStill) {
        speed = 0;
        return false;
    }
    const float left = travel(axis, slide(speed, time));
    if (left == 0) return true;
    // What found no room goes beyond the end, and springBack takes over in the next frame.
    if (m_bounces)
        shift(axis, left);
    else
        speed = 0;
    return true;
}

// Counts touches that have not become drags too, so a finger merely laid on the list holds it.
bool ScrollView::isTouched() const {
    return std::ranges::any_of(touches().all(), [&](const Touch& touch) {
        if (!touch.pressed) return false;
        const Ref<DragScroll> part = touch.pressed->get<DragScroll>();
        return touch.pressed->isBelow(object()) || (part && part->target().get() == this);
    });
}

void ScrollView::update() {
    if (!m_moving || m_finger != kNone) return;
    if (isTouched()) {
        if (m_flick.speed.length() > kCaught) touches().cancelClick();
        // m_moving stays set, so that after a touch without a drag the content still comes back
        // from beyond an end and onStop is told.
        m_flick.grab();
        return;
    }
    bool moves = false;
    // Not a short-circuiting or: the second axis has to move on even while the first still does.
    for (const Axis axis : axes()) moves |= glide(axis);
    if (moves) return;
    m_moving = false;
    onStop(*this);
}

void ScrollView::viewMoved() {
    const Rect clip = m_panel->clipArea();
    m_ground->setEnabled(m_panel->clips());
    m_ground->centre = {clip.centre().x, clip.centre().y, 0};
    m_ground->size = {clip.width, clip.height, 0};
    showOn(m_horizontalBar, &Vec2::x);
    showOn(m_verticalBar, &Vec2::y);
}

void ScrollView::follow(const Ref<ScrollBar>& bar, Axis axis) {
    if (!bar) return;
    bar->onChange.add(this, [this, bar, axis] {
        stop();
        place(axis, bar->inverted() ? 1 - bar->value() : bar->value());
    });
}

void ScrollView::showOn(const Ref<ScrollBar>& bar, Axis axis) {
    if (!bar) return;
    const Room room = this->room(axis);
    const float all = std::max(0.f, room.all()), shown = m_panel->viewSize().*axis;
    const float share = all > 0 ? (axis == &Vec2::x ? room.on : room.back) / all : 0;
    // Distance beyond an end counts as extra length and shrinks the bar: a view of 400 over 1000
    // gives 0.4, and 200 beyond gives a third.
    bar->setBarSize(all > kNothing ? shown / (shown + all + std::abs(beyond(axis))) : 1);
    bar->setValue(bar->inverted() ? 1 - share : share);
}

void PanelSpring::update() {
    const Ref<Panel> panel = m_running ? object().get<Panel>() : nullptr;
    if (!panel) return;
    const Vec3 from = object().position();
    const Vec2 left = target - Vec2{from.x, from.y};
    // The part of the way that is left after this frame: at strength 8 and 60 frames a second
    // about 0.875, so 100 units become 87.5. These parts multiply, which keeps the pace the same
    // at any frame rate.
    const float rest = std::exp(-strength * unscaledFrameTime());
    if (left.length() * rest > 0.5f) return panel->scrollBy(left * (1 - rest));
    stop();
    panel->scrollTo(target);
    // Taken out of the field first, so that the call can start a new spring with an ended of its
    // own.
    std::exchange(ended, {})();
}

bool DragScroll::dragStarted(Touch& touch) {
    const Ref<ScrollView> view = target();
    return view && view->dragStarted(touch);
}
void DragScroll::dragged(Touch& touch, Vec2 delta) {
    if (const Ref<ScrollView> view = target()) view->dragged(touch, delta);
}
void DragScroll::dragEnded(Touch& touch) {
    if (const Ref<ScrollView> view = target()) view->dragEnded(touch);
}
bool DragScroll::scrolled(float notches) {
    const Ref<ScrollView> view = target();
    return isActive() && view && view->scrolled(notches);
}

void CentreOnChild::started() {
    if (const Ref<ScrollView> scroll = object().getAbove<ScrollView>())
        scroll->settle = bound(this, [this](Vec2 left) { centreNearest(left); });
}

Vec2 CentreOnChild::wayTo(const ScrollView& scroll, const Object& child) const {
    const Vec3 at = scroll.object().pointFromWorld(child.worldPosition());
    const Vec2 way = scroll.panel()->clipArea().centre() - Vec2{at.x, at.y};
    return {scroll.movesHorizontally() ? way.x : 0, scroll.movesVertically() ? way.y : 0};
}

void CentreOnChild::centreOn(Ref<Object> child) {
    const Ref<ScrollView> scroll = object().getAbove<ScrollView>();
    if (!scroll || !child) return;
    const Vec3 from = scroll->object().position();
    // m_centred changes only on arrival; until then, or if the player cuts in, it still names the
    // child before.
    scroll->springTo(Vec2{from.x, from.y} + wayTo(*scroll, *child), 8, bound(this, [this, child] {
                         m_centred = child;
                         onCentred(*this);
                     }));
}

void CentreOnChild::centreNearest(Vec2 left) {
    const Ref<ScrollView> scroll = object().getAbove<ScrollView>();
    Ref<Object> nearest;
    float best = 0;
    for (const Ref<Object>& child : object().children()) {
        // Measured from where the glide would have ended. With 100 left, a child that needs 130 is
        // 30 away and beats one that needs 30, which is 70 away. On a tie the earlier child stays.
        const float distance = (wayTo(*scroll, *child) - left).length();
        if (!child->activeSelf() || (nearest && distance >= best)) continue;
        nearest = child;
        best = distance;
    }
    // Without an active child this passes null, and nothing moves.
    centreOn(nearest);
}

}  // namespace engine
