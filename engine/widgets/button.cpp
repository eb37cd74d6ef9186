/*
 * Turns touches into two gliding values, press and hover, from which `hold` tints and shrinks what
 * lies on the button.
 */
#include "engine/widgets/button.h"

#include "engine/widgets/taken_clicks.h"
#include "engine/widgets/widget.h"

namespace engine {

COMPONENT(Button)

namespace {

// How far the edges of a pressed button draw back; what fills the screen stays.
constexpr float kSqueeze = 5;
constexpr float kLargest = 640;

void squeeze(Seen& below, const Object& object, float share) {
    const Ref<Widget> face = object.get<Widget>();
    if (!face || share == 0) return;
    const Rect area = face->area();
    const float size = std::max(area.width, area.height);
    if (size < 2 * kSqueeze || size > kLargest) return;
    // Both edges of the longer side draw back by `kSqueeze`: for a size of 100, fully pressed, the
    // scale is 1 - 10 / 100 = 0.9. The shift then keeps the centre in place.
    const float scale = 1 - share * 2 * kSqueeze / size;
    const Vec2 shift = area.centre() * (1 - scale);
    below.toWorld = below.toWorld * Affine{{scale, 0, 0}, {0, scale, 0}, {0, 0, 1}, {shift.x, shift.y, 0}};
}

}  // namespace

void Button::created() { object().getOrAdd<BoxCollider>(); }

void Button::setEnabled(bool enabled, bool answers) {
    m_answers = answers;
    Visual::setEnabled(enabled);
}

void Button::hold(Seen& below) const {
    const float press = m_press.value();
    below.limit(isEnabled() ? lerp(lerp(m_normal, m_hovered, m_hover.value()), m_pressed, press) : m_disabled);
    // Touches meet the full size, or one near the edge would fall off as the button shrinks.
    if (!below.forTouch) squeeze(below, object(), press);
}

void Button::disabled() {
    m_press.jump(false);
    m_hover.jump(false);
}

void Button::pressed(Touch&, bool down) { m_press.turn(down && takesClicks()); }

void Button::clicked(Touch&) {
    if (!takesClicks()) return;
    // Noted before the handlers run, as they may destroy the button.
    world().part<TakenClicks>().taken(object());
    onClick(*this);
}

}  // namespace engine
