/*
 * Turns a finger's place on the bar into a value, and a value into the thumb's place. A press
 * notes where the thumb is held, and follow() then keeps that point under the finger, at the press
 * and at each drag. Calls of setValue() from code tell nobody; follow() tells the handlers itself.
 */
#include "engine/widgets/scroll_bar.h"

#include "engine/widgets/faces.h"
#include "engine/window/theme.h"

namespace engine {

COMPONENT(ScrollBar)

namespace {

constexpr float kShortest = 36;
constexpr float kThin = 0.6f;  // as long as nobody holds it

}  // namespace

void ScrollBar::created() { object().getOrAdd<BoxCollider>(); }

Rect ScrollBar::thumb() {
    const float w = width(), h = height(), length = std::max(w, h);
    // On a track of 320 a share of 0.05 would give 16, so the thumb gets 36; a track shorter than
    // that is filled by it.
    const float size = std::min(length, std::max(kShortest, m_barSize * length));
    // The thumb's corner has just the rest of the track to move in: with 320 and 36, a value of
    // 0.5 puts it at 142.
    const float at = (m_inverted ? 1 - m_value : m_value) * (length - size);
    return w > h ? Rect{at, 0, size, h} : Rect{0, at, w, size};
}

Vec2 ScrollBar::fingerAt(Vec2 pixel) {
    const Vec2 point = pointOn(object(), pixel);
    const Rect box = area();
    return {point.x - box.x, box.top() - point.y};
}

void ScrollBar::pressed(Touch& touch, bool down) {
    m_grip.turn(down && isEnabled());
    if (!down || !isEnabled()) return;
    const Rect held = thumb();
    const Vec2 finger = fingerAt(touch.position);
    // A press beside the thumb takes it by its middle, so it jumps to the finger.
    m_grabbed = held.contains(finger) ? finger - Vec2{held.x, held.y} : Vec2{held.width / 2, held.height / 2};
    follow(touch.position);
}

void ScrollBar::dragged(Touch& touch, Vec2) { follow(touch.position); }

void ScrollBar::follow(Vec2 pixel) {
    const Rect held = thumb();
    const Vec2 corner = fingerAt(pixel) - m_grabbed;
    const bool lies = width() > height();
    const float way = lies ? width() - held.width : height() - held.height;
    // A thumb as long as its track cannot move, and the division below would be by zero.
    if (way <= 0) return;
    const float share = std::clamp((lies ? corner.x : corner.y) / way, 0.f, 1.f), before = m_value;
    setValue(m_inverted ? 1 - share : share);
    if (m_value != before) onChange(*this);
}

void ScrollBar::draw(Canvas& canvas, const Seen& seen) {
    if (m_barSize >= 1) return;
    placeOn(canvas, seen, *this);
    const float grip = m_grip.value(), side = std::min(width(), height());
    // A bar 10 thick that nobody holds is inset by 2 on both sides and looks 6 thick; its touch
    // area stays.
    const float inset = side * (1 - lerp(kThin, 1.f, grip)) / 2;
    const auto bar = [&](Rect area, Colour colour, float strength) {
        const bool lies = width() > height();
        (lies ? area.y : area.x) += inset;
        (lies ? area.height : area.width) -= 2 * inset;
        colour.a *= strength;
        canvas.rect(area, seen.shown(colour), side / 2 - inset);
    };
    bar({0, 0, width(), height()}, theme().line, 0.5f);
    bar(thumb(), theme().quietText, lerp(0.6f, 1.f, grip));
}

}  // namespace engine
