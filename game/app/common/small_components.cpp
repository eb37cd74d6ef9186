/*
 * Runs small movements and timers from the engine's calls. DelayActivate and DelayDestroy count
 * frame time through runsOut, SelfDestruct hands its wait to delay, and zvTimerDelete adds a fixed
 * step each frame. Rotation and Sinus build a turn from the object's angles to work on its own
 * axes.
 */
#include "game/app/common/small_components.h"

#include <cmath>
#include <numbers>

#include "engine/objects/world.h"
#include "game/match/timing/delays.h"

namespace zorvane {

COMPONENT(Rotation)
COMPONENT(Sinus)
COMPONENT(DelayActivate)
COMPONENT(DelayDestroy)
COMPONENT(SelfDestruct)
COMPONENT(zvTimerDelete)

namespace {

// True once, in the frame in which `elapsed` reaches `delay`.
bool runsOut(float& elapsed, float delay) {
    // Once the delay is reached this test keeps the answer at false, so the action is not repeated
    // in later frames.
    if (elapsed >= delay) return false;
    elapsed += engine::frameTime();
    return elapsed >= delay;
}

constexpr float kRadians = std::numbers::pi_v<float> / 180;

engine::Affine turnedBy(engine::Vec3 angles) { return engine::Affine::of({.angles = angles}); }

engine::Vec3 anglesOf(const engine::Affine& turn) {
    const float level = std::hypot(turn.z.x, turn.z.z);
    const float pitch = std::atan2(-turn.z.y, level);
    // Looking straight up or down, the turns around the other two axes are one.
    if (level < 1e-4f) return engine::Vec3{pitch, std::atan2(-turn.x.z, turn.x.x), 0} * (1 / kRadians);
    return engine::Vec3{pitch, std::atan2(turn.z.x, turn.z.z), std::atan2(turn.x.y, turn.y.y)} * (1 / kRadians);
}

}  // namespace

// Combined as turns, not by adding angles: the new turn stands on the right and so acts about axes
// already turned.
void Rotation::update() { object().setAngles(anglesOf(turnedBy(object().angles()) * turnedBy(rotatePerFrame))); }

void Sinus::fixedUpdate() {
    a = std::fmod(a + engine::kFixedStep * (SinusSpeed + SinusSpeedoffset), 360.f);
    const float MSinX = SinX;
    SinX = Sinusdistance * std::sin(a * kRadians);
    // Only the change since the last step is added, so other movement of the object is kept: from
    // 0.2 to 0.25 it moves by 0.05.
    object().setPosition(object().position() + turnedBy(object().angles()).y * (SinX - MSinX));
}

void DelayActivate::update() {
    // The clock comes first in the test, so time is counted even while target is empty.
    if (runsOut(t, delay) && target) target->setActive(true);
}

void DelayDestroy::update() {
    if (runsOut(t, delay)) object().destroy();
}

void SelfDestruct::started() {
    zorvane::delay(this, selfdestruct_in, [this] { object().destroy(); });
}

void zvTimerDelete::update() {
    if (nowTimer < 1)
        nowTimer += engine::kFixedStep;
    else
        DestoryObject();
}

}  // namespace zorvane
