#pragma once

#include <span>

#include "engine/base/math.h"

namespace engine {

// One step of following a target that may move itself: fast when far, slow when near, in about `time` seconds in
// all. `velocity` belongs to the follower and is kept by the caller.
Vec3 smoothDamp(Vec3 from, Vec3 target, Vec3& velocity, float time, float step);

// The point that lies `share` of the way, from 0 to 1, along a smooth line through all points.
Vec3 alongPath(std::span<const Vec3> points, float share);

}  // namespace engine
