#pragma once

#include "engine/objects/component.h"

namespace engine {
class SpriteRenderer;
}

namespace zorvane {

// On a body: gives its parts the colours of a team, and the hair and skin of a person. Who looks how is told in
// data/figures.json.
class FigureLook : public engine::Component {
    FIELDS(FigureLook, engine::Component)
public:
    // A body keeps its own colours for a team or a person that the list lacks.
    void Dress(int teamTypeNo, int personId);
};

}  // namespace zorvane
