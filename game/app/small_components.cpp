/*
 * Small components that turn, sway, switch on or destroy an object. DelayActivate and DelayDestroy
 * count frame time through runsOut(), which fires once; SelfDestruct instead hands its wait to a
 * timer when it starts.
 */
#include "game/app/small_components.h"

#include <cmath>
#include <numbers>

#include "engine/objects/world.h"
#include "game/match/lifecycle/delays.h"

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
    // Makes the answer true only once: after the delay has been reached, each later call ends
    // here.
    if (elapsed >= delay) return false;
    elapsed += engine::frameTime();
    return elapsed >= delay;
}

}  // namespace

void Rotation::update() { object().setAngles(object().angles() + rotatePerFrame); }

void Sinus::fixedUpdate() {
    // Wrapping at 360 degrees leaves the sine the same and keeps the angle from growing until a
    // float loses precision.
    a = std::fmod(a + engine::kFixedStep * (SinusSpeed + SinusSpeedoffset), 360.f);
    const float before = SinX;
    SinX = Sinusdistance * std::sin(a * std::numbers::pi_v<float> / 180);
    // Adds only the change since the last step, so the sway does not undo movement that comes from
    // elsewhere.
    object().setPosition(object().position() + engine::Vec3{0, SinX - before, 0});
}

void DelayActivate::update() {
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
        object().destroy();
}

}  // namespace zorvane
