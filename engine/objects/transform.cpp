/*
 * Turns position, angles and scale into an affine map, and inverts such maps. A map is three
 * column vectors and an origin, so scaling a column stretches along the object's own axis before
 * the turn.
 */
#include "engine/objects/transform.h"

#include <numbers>

namespace engine {

Affine Affine::of(const Transform& t) {
    Affine made{{t.scale.x, 0, 0}, {0, t.scale.y, 0}, {0, 0, t.scale.z}, t.position};
    if (t.angles == Vec3{}) return made;
    constexpr float radians = std::numbers::pi_v<float> / 180;
    const float cx = std::cos(t.angles.x * radians), sx = std::sin(t.angles.x * radians);
    const float cy = std::cos(t.angles.y * radians), sy = std::sin(t.angles.y * radians);
    const float cz = std::cos(t.angles.z * radians), sz = std::sin(t.angles.z * radians);
    // With z at 90 degrees and scale 1, x becomes (0, 1, 0) and y becomes (-1, 0, 0).
    made.x = Vec3{cy * cz + sy * sx * sz, cx * sz, cy * sx * sz - sy * cz} * t.scale.x;
    made.y = Vec3{sy * sx * cz - cy * sz, cx * cz, sy * sz + cy * sx * cz} * t.scale.y;
    made.z = Vec3{sy * cx, -sx, cy * cx} * t.scale.z;
    return made;
}

Affine Affine::inverse() const {
    constexpr auto cross = [](Vec3 a, Vec3 b) {
        return Vec3{a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
    };
    const Vec3 yz = cross(y, z), zx = cross(z, x), xy = cross(x, y);
    const float volume = x.x * yz.x + x.y * yz.y + x.z * yz.z;
    const float share = volume == 0 ? 0 : 1 / volume;
    // The cross products over the volume are the rows of the inverse, so they are laid out across
    // the columns.
    Affine made{Vec3{yz.x, zx.x, xy.x} * share, Vec3{yz.y, zx.y, xy.y} * share, Vec3{yz.z, zx.z, xy.z} * share, {}};
    // `turn` ignores the origin, which is still zero here.
    made.origin = -made.turn(origin);
    return made;
}

}  // namespace engine
