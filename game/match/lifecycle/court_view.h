#pragma once

#include "engine/motion/sorted_visual.h"
#include "engine/widgets/pictures.h"

namespace zorvane {

// Draws a stadium: the floor with the court's two halves and its lines, the wall behind it and the stands. Stadiums
// differ in their colours.
class CourtView : public engine::SortedVisual {
    FIELDS(CourtView, engine::SortedVisual, ground, outside, inside, lines, wall, stands, crowd)
public:
    void draw(engine::Canvas& canvas, const engine::Seen& seen) override;

private:
    engine::Colour ground;   // around the court
    engine::Colour outside;  // where those who are out stand
    engine::Colour inside;
    engine::Colour lines;
    engine::Colour wall;
    engine::Colour stands;
    std::vector<engine::Colour> crowd;  // shirts
    std::optional<engine::Art> m_spectator;
};

}  // namespace zorvane
