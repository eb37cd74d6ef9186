#pragma once

#include "engine/widgets/drawing.h"
#include "game/match/lifecycle/match_rules.h"

namespace zorvane {

// Covers the court while it is set up, changed or left, and opens like a blind or a pair of doors. It begins closed.
class ScreenTransition : public engine::Visual {
    FIELDS(ScreenTransition, engine::Visual, colour, edge, duration)
public:
    ScreenTransition() : Visual(Draws) {}

    eTransitionPattern pattern = eTransitionPattern::Story;

    void TransitionEnter() { move(1, 0); }
    void TransitionExit() { move(m_closed, 1); }
    void cover() { move(1, 1); }
    void uncover() { move(0, 0); }
    // Otherwise it lies below them, where banners and notices show on it.
    void coverControls(bool covers);

    void draw(engine::Canvas& canvas, const engine::Seen& seen) override;

private:
    void move(float from, float to);

    engine::Colour colour;
    engine::Colour edge;
    float duration = 0.7f;
    float m_closed = 1;
};

}  // namespace zorvane
