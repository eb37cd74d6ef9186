/*
 * Turns a share of time into a share of motion, either by a named ease or by a curve through keys.
 * Each ease family has just its slow start in `kIn`, and `eased` mirrors or halves that for the
 * other forms.
 */
#include "engine/motion/ease.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace engine {

namespace {

// Four ever smaller leaps; times count in 1/2.75 of the whole.
float bounce(float t) {
    struct Leap {
        float end, middle, height;
    };
    // Each height is 1 less the square of half the leap's width, so neighbouring leaps meet at 1:
    // (1 - 1.5)² + 0.75 = 1.
    constexpr Leap leaps[] = {{1, 0, 0}, {2, 1.5f, 0.75f}, {2.5f, 2.25f, 0.9375f}, {2.75f, 2.625f, 0.984375f}};
    const float time = t * 2.75f;
    for (const Leap& leap : leaps)
        if (time < leap.end) return (time - leap.middle) * (time - leap.middle) + leap.height;
    return 1;
}

// The slow start of each family, in the order of the enumeration; the other two forms are made of it.
constexpr float (*kIn[])(float) = {
    [](float t) { return 1 - std::cos(t * std::numbers::pi_v<float> / 2); },
    [](float t) { return t * t; },
    [](float t) { return t * t * t; },
    [](float t) { return t * t * t * t; },
    [](float t) { return t * t * t * t * t; },
    [](float t) { return t <= 0 ? 0 : std::exp2(10 * (t - 1)); },
    [](float t) { return 1 - std::sqrt(std::max(0.f, 1 - t * t)); },
    [](float t) { return t * t * (2.70158f * t - 1.70158f); },
    [](float t) { return 1 - bounce(1 - t); },
};

}  // namespace

float eased(Ease ease, float share) {
    if (ease == Ease::Linear) return share;
    // The enumeration must keep its triples in the order of `kIn`. InOutQuad is number 5: family
    // 1, form 2; at 0.75 it gives 1 - 0.5² / 2 = 0.875.
    const int number = static_cast<int>(ease) - static_cast<int>(Ease::InSine);
    const auto in = kIn[number / 3];
    switch (number % 3) {
        case 0:
            return in(share);
        case 1:
            return 1 - in(1 - share);
        default:
            return share < 0.5f ? in(2 * share) / 2 : 1 - in(2 - 2 * share) / 2;
    }
}

float Curve::at(float time) const {
    if (keys.empty()) return time;
    // The first key later than `time`, so `span` stays above 0 even where two keys share a time.
    const auto next = std::ranges::upper_bound(keys, time, {}, &CurveKey::time);
    if (next == keys.begin()) return keys.front().value;
    if (next == keys.end()) return keys.back().value;
    const CurveKey &a = *(next - 1), &b = *next;
    const float span = b.time - a.time, t = (time - a.time) / span, rest = 1 - t;
    // A cubic Hermite curve; slopes are per unit of time, hence the factor `span`.
    return (1 + 2 * t) * rest * rest * a.value + t * rest * rest * span * a.slopeOut + t * t * (3 - 2 * t) * b.value -
           t * t * rest * span * b.slopeIn;
}

}  // namespace engine
