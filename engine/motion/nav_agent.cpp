/*
 * Finds the ground under a pixel and walks objects straight to a goal, without regard to
 * obstacles.
 */
#include "engine/motion/nav_agent.h"

#include "engine/objects/world.h"
#include "engine/widgets/view.h"

namespace engine {

COMPONENT(NavAgent)

std::optional<Vec3> groundPoint(const Camera& camera, Vec2 pixel, float height) {
    const Vec3 near = camera.toWorld({pixel.x, pixel.y, 1});
    const Vec3 way = camera.toWorld({pixel.x, pixel.y, 2}) - near;
    if (std::abs(way.y) < 1e-5f) return std::nullopt;
    const float steps = (height - near.y) / way.y;
    // `near` lies at depth 1 and `way` spans one depth, so -1 step is depth 0; what lies further
    // back is refused.
    if (steps < -1) return std::nullopt;
    return near + way * steps;
}

void NavAgent::update() {
    if (!destination) return;
    const Vec3 here = object().worldPosition();
    const float left = (*destination - here).length(), stride = speed * frameTime();
    // Arriving exactly prevents overshoot, and a distance of 0 is not divided by.
    object().setWorldPosition(left <= stride ? *destination : lerp(here, *destination, stride / left));
}

}  // namespace engine
