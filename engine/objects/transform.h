#pragma once

#include "engine/base/math.h"

namespace engine {

// Place, size and angles of an object relative to its parent. Angles are degrees, turned about z, then x, then y.
struct Transform {
    Vec3 position;
    Vec3 angles;
    Vec3 scale{1, 1, 1};

    friend bool operator==(const Transform&, const Transform&) = default;
    FIELDS(Transform, void, position, angles, scale)
};

// A place, turn and stretch in one: p' = x * p.x + y * p.y + z * p.z + origin.
struct Affine {
    Vec3 x{1, 0, 0}, y{0, 1, 0}, z{0, 0, 1}, origin;

    static Affine of(const Transform& transform);
    Vec3 apply(Vec3 p) const { return turn(p) + origin; }
    Vec3 turn(Vec3 p) const { return x * p.x + y * p.y + z * p.z; }
    Affine operator*(const Affine& inner) const {
        return {turn(inner.x), turn(inner.y), turn(inner.z), apply(inner.origin)};
    }
    // A direction that is squeezed flat comes back as zero.
    Affine inverse() const;
};

}  // namespace engine
