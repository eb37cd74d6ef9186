/*
 * Components that hold an effect's place, angles, size or text against what moves around it. Those
 * that follow or pin do their work in `lateUpdate`, setting the object afresh each time instead of
 * adding to its last state. Two helpers turn values meant for the world into local ones by taking
 * out what the parents contribute. The follower must also be started, by `DoStart` or by its
 * autoplay setting.
 */
#include "game/match/effects/fx_parts.h"

#include "engine/widgets/label.h"
#include "engine/widgets/panel.h"
#include "game/match/lifecycle/zv_in_game_camera_controller.h"

namespace zorvane {

using engine::Object;
using engine::Ref;
using engine::Vec3;

COMPONENT(FollowTargetObject)
COMPONENT(BillboardObject)
COMPONENT(FxForceTransform)
COMPONENT(ZVInGameFxCanvasTextObject)
COMPONENT(ZorvanePartIndicatorFront)

namespace {

// Exact where all turn about one axis, as everything does that faces the camera.
void setWorldAngles(Object& object, Vec3 angles) {
    // The parents' angles are taken off one by one: for 90 in the world under parents turned by 30
    // and 20, the object itself gets 40.
    for (Ref<Object> above = object.parent(); above; above = above->parent()) angles -= above->angles();
    object.setAngles(angles);
}

void setWorldScale(Object& object, Vec3 scale) {
    const engine::Affine above = object.parent() ? object.parent()->toWorld() : engine::Affine();
    // The length of a parent's axis is its scale there, so a size of 2 under a scale of 4 becomes
    // 0.5. An axis of length 0 would mean dividing by zero, so the size is then used as it is.
    const auto within = [](float size, Vec3 axis) { return axis.length() > 0 ? size / axis.length() : size; };
    object.setScale({within(scale.x, above.x), within(scale.y, above.y), within(scale.z, above.z)});
}

}  // namespace

Ref<FollowTargetObject> FollowTargetObject::DoCreate(const ObjectRef& object, const ObjectInfo& info) {
    if (!object) return nullptr;
    const Ref<FollowTargetObject> follower = object->getOrAdd<FollowTargetObject>();
    // Only the goal is replaced. A follower that is already running goes on with the new one,
    // without another `DoStart`.
    follower->info = info;
    return follower;
}

Ref<FollowTargetObject> FollowTargetObject::DoCreate(const ObjectRef& object, Vec3 point) {
    return DoCreate(object, ObjectInfo{.isUseForceVecPos = true, .vecPos = point});
}

Ref<FollowTargetObject> FollowTargetObject::DoCreate(const ObjectRef& object, const ObjectRef& target) {
    return DoCreate(object, ObjectInfo{.target = target});
}

// The component stays, at rest: pooled effects will need it again.
void FollowTargetObject::DoDestroy(const ObjectRef& object) {
    const Ref<FollowTargetObject> follower = object ? object->get<FollowTargetObject>() : nullptr;
    if (!follower) return;
    // Clearing the goal as well lets go of the target, and keeps a later use from following the
    // old one.
    follower->info = {};
    follower->isStart = follower->isPause = false;
}

void FollowTargetObject::DoStart() {
    isStart = true;
    // Moves at once, so that the object does not wait at its old place for the next `lateUpdate`.
    DoMoveFollow();
}

void FollowTargetObject::DoMoveFollow() {
    // A fixed point wins over a target. With neither, the object stays where it is.
    if (info.isUseForceVecPos)
        object().setWorldPosition(info.vecPos + info.addPos);
    else if (info.target)
        object().setWorldPosition(info.target->worldPosition() + info.addPos);
}

void FollowTargetObject::started() {
    if (isAutoPlay) DoStart();
}

void FollowTargetObject::enabled() {
    // Catches up as soon as the object is shown again, since the target may have moved meanwhile.
    // A pause does not prevent this one move.
    if (isStart) DoMoveFollow();
}

void FollowTargetObject::lateUpdate() {
    if (isStart && !isPause) DoMoveFollow();
}

Ref<BillboardObject> BillboardObject::DoCreate(const Ref<Object>& inParentObject) {
    return inParentObject ? inParentObject->getOrAdd<BillboardObject>() : nullptr;
}

void BillboardObject::UpdatePosition() {
    // Without a camera the object keeps its angles.
    if (const auto camera = ZVInGameCameraController::existing()) setWorldAngles(object(), camera->object().angles());
}

void FxForceTransform::lateUpdate() {
    if (scale.isUsed) setWorldScale(object(), scale.vector);
    // Angles and place can each be pinned within the parent or in the world; the size above has no
    // such choice.
    if (rotation.isUsed)
        rotation.isLocal ? object().setAngles(rotation.vector) : setWorldAngles(object(), rotation.vector);
    if (position.isUsed)
        position.isLocal ? object().setPosition(position.vector) : object().setWorldPosition(position.vector);
}

Ref<ZVInGameFxCanvasTextObject> ZVInGameFxCanvasTextObject::DoCreate(const Ref<Object>& object, std::string_view text) {
    if (!object) return nullptr;
    const auto part = object->getOrAdd<ZVInGameFxCanvasTextObject>();
    // Set after the part exists, because `InitView` empties the text when the part is created.
    part->SetText(text);
    return part;
}

void ZVInGameFxCanvasTextObject::InitView() {
    const Ref<engine::Panel> canvas = object().getBelow<engine::Panel>();
    // Without a panel below, both references stay empty.
    if (!canvas) return;
    canvasObject = &canvas->object();
    if (const Ref<Object> text = canvasObject->find("Text")) textObject = text->get<engine::Label>();
    // Clears what the layout had written there, so that it does not show before the real text is
    // set.
    SetText("");
}

void ZVInGameFxCanvasTextObject::SetText(std::string_view inText) { engine::setText(textObject, inText); }
void ZVInGameFxCanvasTextObject::DoShow(bool inBool) { engine::show(canvasObject, inBool); }

void ZorvanePartIndicatorFront::SetActiveObjList(bool isEnable) {
    // Switches the listed parts only; `GoChestPlate` is left as it is.
    for (const Ref<Object>& part : m_GoChestPlateList) engine::show(part, isEnable);
}

}  // namespace zorvane
