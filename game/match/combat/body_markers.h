#pragma once

#include "engine/objects/component.h"

namespace zorvane {

// Empty components that mark the points of a body.
#define BODY_MARKER(Name)                   \
    class Name : public engine::Component { \
        FIELDS(Name, engine::Component)     \
    };
BODY_MARKER(DummyBall)  // the ball in the hand
BODY_MARKER(DummyCenter)
BODY_MARKER(DummyArmRight)
BODY_MARKER(DummyArmLeft)
BODY_MARKER(DummyHead)
BODY_MARKER(DummyShootThrow)  // where a thrown ball starts
BODY_MARKER(DummyBody)
#undef BODY_MARKER

}  // namespace zorvane
