/*
 * Applies COMPONENT to the body markers, which have no behaviour of their own.
 */
#include "game/match/combat/body_markers.h"

namespace zorvane {

COMPONENT(DummyBall)
COMPONENT(DummyCenter)
COMPONENT(DummyArmRight)
COMPONENT(DummyArmLeft)
COMPONENT(DummyHead)
COMPONENT(DummyShootThrow)
COMPONENT(DummyBody)

}  // namespace zorvane
