/*
 * Turns the place of a finger into a value along the stretch that the thumb's middle can reach.
 * pressed notes where the thumb is held and dragged goes on from there, both through follow, which
 * tells onChange. valueChanged moves a thumb object if there is one; otherwise draw paints a knob.
 */
#include "engine/widgets/slider.h"

#include "engine/widgets/faces.h"

namespace engine {

COMPONENT(Slider)

namespace {

constexpr float kTrack = 0.3f;  // its thickness in parts of the thumb's

}  // namespace

Slider::Slider() : Progress(StaysSeen) { Widget::setSize(320, 40); }

void Slider::created() {
    object().getOrAdd<BoxCollider>();
    Progress::created();
}

Vec2 Slider::thumbAt() {
    const Rect box = area();
    const float radius = box.height / 2;
    const float share = fillFrom() == FillFrom::Right ? 1 - value() : value();
    return {lerp(box.x + radius, box.right() - radius, share), box.centre().y};
}

void Slider::valueChanged() {
    Progress::valueChanged();
    if (!m_thumb) return;
    const Vec2 at = thumbAt();
    m_thumb->setPosition({at.x, at.y, m_thumb->position().z});
}

void Slider::pressed(Touch& touch, bool down) {
    m_grip.turn(down && isEnabled());
    if (!down || !isEnabled()) return;
    const float beside = pointOn(object(), touch.position).x - thumbAt().x;
    // A finger on the thumb keeps its distance from the middle, so the thumb does not jump; a
    // press beside it brings the middle under the finger.
    m_grabbed = std::abs(beside) <= height() / 2 ? beside : 0;
    follow(touch.position);
}

void Slider::dragged(Touch& touch, Vec2) { follow(touch.position); }

void Slider::follow(Vec2 pixel) {
    const Rect box = area();
    const float way = box.width - box.height;
    // A box no wider than it is high leaves the thumb no way to go, and the division below needs
    // one.
    if (way <= 0) return;
    // At 320 by 40 the middle runs from 20 to 300, so a finger 160 from the left edge, with
    // nothing grabbed, gives 140 / 280 = 0.5.
    const float share = (pointOn(object(), pixel).x - m_grabbed - box.x - box.height / 2) / way;
    const float before = value();
    setValue(fillFrom() == FillFrom::Right ? 1 - share : share);
    // Compares what is read back, so a finger that leaves the value as it was tells nothing.
    if (value() != before) onChange(*this);
}

void Slider::draw(Canvas& canvas, const Seen& seen) {
    placeOn(canvas, seen, *this);
    const Rect box = area();
    const float thumb = thumbAt().x - box.x, radius = box.height / 2, half = radius * kTrack;
    if (!foreground()) {
        const Rect track{radius - half, radius - half, box.width - 2 * (radius - half), 2 * half};
        const bool fromRight = fillFrom() == FillFrom::Right;
        drawTrack(canvas, seen, track);
        drawFill(canvas, seen,
                 fromRight ? Rect{thumb, track.y, track.right() - thumb, track.height}
                           : Rect{track.x, track.y, thumb - track.x, track.height},
                 fillColour());
    }
    if (!m_thumb) drawKnob(canvas, seen, {thumb, radius}, radius, m_grip.value());
}

}  // namespace engine
