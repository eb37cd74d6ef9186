/*
 * Derives the anchor points of the left half from four given places, then picks four of them for a
 * formation. The right team gets the same points with x negated.
 */
#include "game/devtools/prototype/formations.h"

namespace zorvane {

using namespace engine;

CourtAnchors CourtAnchors::around(const Places& leftTeam) {
    constexpr Vec3 right{2, 0, 0}, forward{0, 0, 2};
    const auto& [first, second, third, fourth] = leftTeam;
    CourtAnchors a{.topLeft = second,
                   .topRight = second + right,
                   .leftTop = third + forward,
                   .leftBottom = third,
                   .rightTop = first,
                   .rightBottom = first - forward,
                   .bottomLeft = fourth - right,
                   .bottomRight = fourth};
    // The middle must come first, because the four points below are halfway between it and an
    // outer anchor. With leftTop (-8, 0, 2) and rightBottom (-2, 0, 0) it is (-5, 0, 1), and
    // centerLeft becomes (-6.5, 0, 1.5).
    a.centerMiddle = lerp(a.leftTop, a.rightBottom, 0.5f);
    a.centerLeft = lerp(a.centerMiddle, a.leftTop, 0.5f);
    a.centerRight = lerp(a.centerMiddle, a.rightBottom, 0.5f);
    a.centerTop = lerp(a.centerMiddle, a.topRight, 0.5f);
    a.centerBottom = lerp(a.centerMiddle, a.bottomLeft, 0.5f);
    return a;
}

CourtAnchors::Places CourtAnchors::placesOf(PlayerFormation formation, bool isLeftTeam) const {
    // Rows follow the values of PlayerFormation, and columns are places 1 to 4.
    const Places formations[] = {
        {rightTop, topLeft, leftBottom, bottomRight},         // Normal
        {centerTop, centerLeft, centerBottom, centerRight},   // Center
        {rightTop, topRight, leftTop, centerMiddle},          // Top
        {rightBottom, centerMiddle, leftBottom, bottomLeft},  // Bottom
        {centerMiddle, topLeft, leftTop, bottomLeft},         // Left
        {rightBottom, topRight, centerMiddle, bottomRight},   // Right
    };
    const auto index = static_cast<size_t>(formation);
    Places places = formations[index < std::size(formations) ? index : 0];
    if (!isLeftTeam)
        for (Vec3& place : places) place = {-place.x, 0, place.z};
    return places;
}

}  // namespace zorvane
