#pragma once

#include <optional>

#include "engine/objects/object.h"
#include "engine/widgets/view.h"

namespace zorvane {

// What the older match model and the shoot test scene share in showing a throw.

ENUM(ShootType, NORMAL = 0, POWER = 1, SPECIAL = 2, DOUBLE = 3, TEAMATTACK = 4)
ENUM(DirectingStep, Ready = 0, Shooter = 1, Ball = 2, Catcher = 3)
ENUM(TimingStatus, READY = 0, PROGRESS = 1)
ENUM(TimingRating, BAD = 1, GOOD = 2, PERFECT = 3, MISS = 4)

// Where the better ratings of a gauge begin.
struct TimingBands {
    float good, perfect, miss;

    TimingRating rate(float value) const;
};

bool pointerWentDown();  // in this frame
std::optional<engine::Vec2> heldPointer();

// The centre marker of a figure; none for one without.
engine::Ref<engine::Object> centreOf(const engine::Object& figure);
// The angles of what stands upright before the tilted camera.
engine::Vec3 facingAngles(bool facesRight);

// A camera that glides until its target is at the centre of its view.
class FollowingCamera : public engine::Component {
    FIELDS(FollowingCamera, engine::Component, dampTime, Target)
public:
    void created() override;
    void update() override;

    void ChangeFov(float value, float time = 0.2f);
    void RotateCamY(float value);
    void ResetCamTransform();
    void Shake();
    void showWhole(engine::Object& stage);

    engine::Ref<engine::Object> Target;
    engine::Ref<engine::Camera> cam;

protected:
    engine::Vec3 placeFor(const engine::Object& target) const;

private:
    float dampTime = 0.15f;
    engine::Vec3 startPos, velocity;
};

// While it lasts, the camera sees only what is lit. At its end the layers are as they were and the camera shows the
// stage, also when the routine that holds it is stopped.
class Spotlight {
public:
    using Objects = std::vector<engine::Ref<engine::Object>>;

    Spotlight(engine::Ref<FollowingCamera> camera, engine::Object& stage, const Objects& lit);
    ~Spotlight();
    Spotlight(const Spotlight&) = delete;
    Spotlight& operator=(const Spotlight&) = delete;

    void light(const Objects& objects);
    static void dim(const Objects& objects);

private:
    engine::Ref<FollowingCamera> m_camera;
    engine::Ref<engine::Object> m_stage;
    uint64_t m_mask;
    Objects m_lit;
};

}  // namespace zorvane
