/*
 * Draws a cover over the screen from one number, m_closed, where 0 is open and 1 is fully closed.
 * Entering, leaving and the instant changes all go through move, which animates that number, and
 * draw turns it into doors or slats by the pattern.
 */
#include "game/match/lifecycle/screen_transition.h"

#include "engine/motion/tween.h"
#include "engine/widgets/view.h"

namespace zorvane {

using engine::Vec2;

COMPONENT(ScreenTransition)

void ScreenTransition::move(float from, float to) {
    // An older tween would go on writing m_closed against the new one.
    engine::stopTweens(object());
    // Set at once, so that a draw before the tween's first update already shows the start.
    m_closed = from;
    engine::valueTo(
        object(), from, to,
        {.time = duration, .ease = engine::Ease::InOutCubic, .onUpdate = [this](float now) { m_closed = now; }});
}

void ScreenTransition::coverControls(bool covers) {
    constexpr float kBelowControls = 5, kAboveControls = 30;
    object().get<engine::Camera>()->depth = covers ? kAboveControls : kBelowControls;
}

void ScreenTransition::draw(engine::Canvas& canvas, const engine::Seen&) {
    const Vec2 screen = canvas.size();
    canvas.place({});
    if (m_closed <= 0) return;
    if (m_closed >= 1) return canvas.rect({0, 0, screen.x, screen.y}, colour);
    // A leaning strip from the top of the screen to its bottom.
    const float lean = screen.y / 4;
    const auto strip = [&](float left, float width, engine::Colour fill) {
        const Vec2 corners[] = {{left, 0}, {left + width, 0}, {left + width - lean, screen.y}, {left - lean, screen.y}};
        canvas.polygon(corners, fill);
    };
    // The strips' lower ends lie further left by the lean, so the width needs that much more to
    // reach the bottom right corner. On a 1600 by 800 screen the lean is 200 and this is 1800.
    const float across = screen.x + lean;
    if (pattern == eTransitionPattern::Competition) {
        // Half closed, each door there is 450 wide, with a rim of about 13 in the edge colour
        // showing beyond it.
        const float door = across / 2 * m_closed, rim = screen.y / 60;
        strip(0, door + rim, edge);
        strip(across - door - rim, door + rim, edge);
        strip(0, door, colour);
        strip(across - door, door, colour);
    } else {
        constexpr int kSlats = 9;
        // Each slat grows from its own left edge: of 200 apiece, half closed covers 100, and at 1
        // they meet.
        for (int slat = 0; slat < kSlats; ++slat) strip(across * slat / kSlats, across / kSlats * m_closed, colour);
    }
}

}  // namespace zorvane
