/*
 * Helps to stage a throw: it rates timing, reads touches, moves the camera and lights single
 * figures. The camera glides in update() towards Target, while field of view and shaking run as
 * tweens. A Spotlight borrows that camera, narrows its layer mask, and gives it back in its
 * destructor.
 */
#include "game/devtools/directing.h"

#include "engine/motion/smooth.h"
#include "engine/motion/tween.h"
#include "engine/widgets/touch.h"
#include "game/match/combat/body_markers.h"

namespace zorvane {

using namespace engine;

namespace {

constexpr float kTilt = 20, kStageFov = 18;

void putOnLayer(const Spotlight::Objects& objects, std::string_view layer) {
    for (const Ref<Object>& object : objects)
        if (object) object->setLayerBelow(layerNumber(layer));
}

}  // namespace

TimingRating TimingBands::rate(float value) const {
    using enum TimingRating;
    // The bounds must ascend, and each belongs to the band above it. With 0.5, 0.8 and 0.95, a
    // value of 0.8 is PERFECT and 0.95 is MISS.
    return value < good ? BAD : value < perfect ? GOOD : value < miss ? PERFECT : MISS;
}

bool pointerWentDown() { return std::ranges::any_of(touches().all(), &Touch::down); }

std::optional<Vec2> heldPointer() {
    for (const Touch& touch : touches().all())
        if (touch.held || touch.down) return touch.position;
    return std::nullopt;
}

Ref<Object> centreOf(const Object& figure) {
    const auto marker = figure.getBelow<DummyCenter>();
    return marker ? &marker->object() : nullptr;
}

// A half turn about y reverses the x axis, so the tilt changes sign to lean the same way in the
// world.
Vec3 facingAngles(bool facesRight) { return facesRight ? Vec3{kTilt, 0, 0} : Vec3{-kTilt, 180, 0}; }

void FollowingCamera::created() {
    cam = object().get<Camera>();
    startPos = object().worldPosition();
}

Vec3 FollowingCamera::placeFor(const Object& target) const {
    const Vec3 goal = target.worldPosition();
    // Finds the point now at the view's centre, at the target's depth, and moves the camera by the
    // gap. If that point has x 2 and the target x 5, the camera moves by 3.
    return object().worldPosition() + goal - cam->fromViewport({0.5f, 0.5f, cam->toViewport(goal).z});
}

void FollowingCamera::update() {
    // Frames without elapsed time are skipped. The velocity is kept from frame to frame for the
    // damping.
    if (Target && frameTime() > 0)
        object().setWorldPosition(
            smoothDamp(object().worldPosition(), placeFor(*Target), velocity, dampTime, frameTime()));
}

void FollowingCamera::ChangeFov(float value, float time) {
    valueTo(cam, cam->fieldOfView, value,
            {.time = time, .onUpdate = [cam = cam](float now) { cam->fieldOfView = now; }});
}

void FollowingCamera::RotateCamY(float value) { object().setAngles({kTilt, value, 0}); }

void FollowingCamera::ResetCamTransform() {
    object().setWorldPosition(startPos);
    RotateCamY(0);
}

void FollowingCamera::Shake() { shake(object(), {0.2f, 0.2f, 0}, {.time = 0.3f}); }

void FollowingCamera::showWhole(Object& stage) {
    Target = &stage;
    ChangeFov(kStageFov);
}

Spotlight::Spotlight(Ref<FollowingCamera> camera, Object& stage, const Objects& lit)
    : m_camera(camera), m_stage(&stage), m_mask(camera->cam->layerMask()) {
    // The old mask is already saved in m_mask here. The one is 64 bits wide so that layers above
    // 31 can be shifted to as well.
    camera->cam->setLayerMask(uint64_t{1} << layerNumber("IngameUI"));
    light(lit);
}

Spotlight::~Spotlight() {
    // The objects are dimmed first, even if the camera is gone by now.
    dim(m_lit);
    if (!m_camera || !m_camera->cam) return;
    m_camera->cam->setLayerMask(m_mask);
    m_camera->RotateCamY(0);
    if (m_stage) m_camera->showWhole(*m_stage);
}

void Spotlight::light(const Objects& objects) {
    // Remembered so that the destructor also dims what was lit later.
    m_lit.insert(m_lit.end(), objects.begin(), objects.end());
    putOnLayer(objects, "IngameUI");
}

void Spotlight::dim(const Objects& objects) { putOnLayer(objects, "Default"); }

}  // namespace zorvane
