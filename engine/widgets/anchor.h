#pragma once

#include "engine/widgets/widget.h"

namespace engine {

// Keeps its object at an edge, at a corner or in the middle of the screen, however wide that is.
class Anchor : public Component {
    FIELDS(Anchor, Component, side, offset)
    HANDLERS(place)
public:
    Pivot side = Pivot::Center;
    Vec2 offset;  // UI units from there

    void place();
    void created() override;
    void enabled() override { place(); }
};

}  // namespace engine
