#include "engine/motion/smooth.h"

#include <algorithm>
#include <cmath>

namespace engine {

// A spring that is damped just so much that it never swings over; solved exactly, so that the way does not depend on
// the length of the frames.
Vec3 smoothDamp(Vec3 from, Vec3 target, Vec3& velocity, float time, float step) {
    const float pull = 2 / std::max(time, 0.0001f);
    const float left = std::exp(-pull * step);
    const Vec3 away = from - target;
    const Vec3 drift = (velocity + away * pull) * step;
    velocity = (velocity - drift * pull) * left;
    return target + (away + drift) * left;
}

Vec3 alongPath(std::span<const Vec3> points, float share) {
    if (points.empty()) return {};
    const int last = static_cast<int>(points.size()) - 1;
    const float way = std::clamp(share, 0.f, 1.f) * last;
    const int leg = std::clamp(static_cast<int>(way), 0, std::max(last - 1, 0));
    const float t = way - leg;
    if (t == 0) return points[leg];
    if (leg + 1 == last && t == 1) return points[last];
    // The line goes on straight before the first point and after the last.
    const auto point = [&](int i) {
        if (i < 0) return points[0] * 2 - points[1];
        if (i > last) return points[last] * 2 - points[last - 1];
        return points[i];
    };
    const Vec3 a = point(leg - 1), b = point(leg), c = point(leg + 1), d = point(leg + 2);
    return (b * 2 + (c - a) * t + (a * 2 - b * 5 + c * 4 - d) * (t * t) + (b * 3 - a - c * 3 + d) * (t * t * t)) * 0.5f;
}

}  // namespace engine
