#pragma once

#include <optional>

#include "engine/base/math.h"
#include "engine/objects/component.h"

namespace engine {

class Camera;

// Where the ray through a pixel meets the level ground at that height. None when it runs beside it or away from it.
std::optional<Vec3> groundPoint(const Camera& camera, Vec2 pixel, float height);

// Walks its object straight to a goal, in scaled time.
class NavAgent : public Component {
    FIELDS(NavAgent, Component, speed)
public:
    float speed = 3.5f;
    std::optional<Vec3> destination;

    void update() override;
};

}  // namespace engine
