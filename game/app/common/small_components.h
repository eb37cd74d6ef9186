#pragma once

#include "engine/base/math.h"
#include "engine/objects/object.h"

namespace zorvane {

namespace TransformExtensions {

// On the whole tree.
inline void SetLayer(const engine::Ref<engine::Object>& object, int layer) { object->setLayerBelow(layer); }

}  // namespace TransformExtensions

// Little movements and timers that layouts put on their objects.

// Turns its object about its own axes by these degrees each frame.
class Rotation : public engine::Component {
    FIELDS(Rotation, engine::Component, rotatePerFrame)
public:
    engine::Vec3 rotatePerFrame;
    void update() override;
};

// Bobs its object along its own upright axis, around the place where it began.
class Sinus : public engine::Component {
    FIELDS(Sinus, engine::Component, StartAngle, Sinusdistance, SinusSpeed, SinusSpeedoffset)
public:
    float StartAngle = 0;  // degrees
    float Sinusdistance = 0.5f;
    float SinusSpeed = 100;  // degrees a second
    float SinusSpeedoffset = 0;

    void started() override { a = StartAngle; }
    void fixedUpdate() override;

private:
    float a = 0;
    float SinX = 0;
};

// Switches another object on after a while.
class DelayActivate : public engine::Component {
    FIELDS(DelayActivate, engine::Component, target, delay)
public:
    engine::Ref<engine::Object> target;
    float delay = 1;
    void update() override;

private:
    float t = 0;
};

// Ends its object after a while.
class DelayDestroy : public engine::Component {
    FIELDS(DelayDestroy, engine::Component, delay)
public:
    float delay = 1;
    void update() override;

private:
    float t = 0;
};

// The same, counted on while the object is hidden.
class SelfDestruct : public engine::Component {
    FIELDS(SelfDestruct, engine::Component, selfdestruct_in)
public:
    float selfdestruct_in = 4;
    void started() override;
};

// Ends its object after as many frames as a second has fixed steps.
class zvTimerDelete : public engine::Component {
    FIELDS(zvTimerDelete, engine::Component)
public:
    void update() override;

private:
    void DestoryObject() { object().destroy(); }

    float nowTimer = 0;
};

}  // namespace zorvane
