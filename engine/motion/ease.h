#pragma once

#include "engine/base/fields.h"

namespace engine {

// How a motion speeds up and slows down. In: slow at the start; Out: slow at the end.
ENUM(Ease, Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic, InQuart,
     OutQuart, InOutQuart, InQuint, OutQuint, InOutQuint, InExpo, OutExpo, InOutExpo, InCirc, OutCirc, InOutCirc,
     InBack, OutBack, InOutBack, InBounce, OutBounce, InOutBounce)

// How far a motion has come when `share` of its time has passed, both from 0 to 1. The Back eases overshoot.
float eased(Ease ease, float share);

// What a motion does when its time is over.
ENUM(Repeat, Once, Loop, PingPong)

struct CurveKey {
    float time = 0;
    float value = 0;
    float slopeIn = 0;  // towards the key, and from it on
    float slopeOut = 0;
    FIELDS(CurveKey, void, time, value, slopeIn, slopeOut)
};

// A smooth line through its keys, which stand in the order of their times. Without keys it is the straight line from
// (0, 0) to (1, 1); before the first key and after the last it keeps their values.
struct Curve {
    std::vector<CurveKey> keys;

    float at(float time) const;
    FIELDS(Curve, void, keys)
};

}  // namespace engine
