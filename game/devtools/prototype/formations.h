#pragma once

#include <array>

#include "engine/base/math.h"

namespace zorvane {

ENUM(PlayerFormation, Normal = 0, Center = 1, Top = 2, Bottom = 3, Left = 4, Right = 5)

// The points of the court's left half that formations are made of; the right half mirrors them.
struct CourtAnchors {
    using Places = std::array<engine::Vec3, 4>;  // 1 to 4

    static CourtAnchors around(const Places& leftTeam);
    // An unknown formation is the normal one.
    Places placesOf(PlayerFormation formation, bool isLeftTeam) const;

    engine::Vec3 topLeft, topRight, leftTop, leftBottom, rightTop, rightBottom, bottomLeft, bottomRight;
    engine::Vec3 centerLeft, centerRight, centerTop, centerBottom, centerMiddle;
};

}  // namespace zorvane
