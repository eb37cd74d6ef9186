/*
 * Walks the referee about by tweens, plays his animations, and shows his calls as child objects of
 * a cutscene holder. Two objects move: the controller's own object for the walk along the line,
 * and the body alone for the jump ball, so a reset has to deal with both. The timed actions use
 * delays beside the tweens, and the finish callback runs from the last delay, or at once when
 * there is nothing to show. The place noted at creation is the base for the later moves.
 */
#include "game/match/lifecycle/zv_in_game_referee_controller.h"

#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "engine/widgets/widget.h"
#include "game/app/state/game_manager.h"
#include "game/match/effects/sort_order_depth_object.h"
#include "game/match/timing/delays.h"

namespace zorvane {

using engine::Action;
using engine::Ease;
using engine::Space;
using engine::Vec3;

COMPONENT(ZVInGameRefereeController)

void ZVInGameRefereeController::created() {
    MonoSingletonForOneScene::created();
    // Noted before he first moves, since the moves and Clear() measure from it or return to it.
    info.posDefault = object().worldPosition();
    if (initParams.refereeViewObject) info.refereeAnimator = initParams.refereeViewObject->getBelow<engine::Animator>();
}

void ZVInGameRefereeController::started() {
    SortOrderDepthObject::DoCreate(
        initParams.refereeViewObject,
        {.setDepthType = eSetSortOrderDepthType::World_X10000_Z1000, .isExcludeCharShadow = true});
    DoPlayAnimation("idel");
}

void ZVInGameRefereeController::lateUpdate() {
    // Needs the sorting component that started() asks for on the same body.
    if (initParams.refereeViewObject)
        SortOrderDepthObject::GetComponent(initParams.refereeViewObject)->UpdateSortOrderDepth();
}

void ZVInGameRefereeController::DoPlayAnimation(std::string_view inAniName, bool /*inIsForce*/) {
    if (info.refereeAnimator) info.refereeAnimator->play(inAniName);
}

void ZVInGameRefereeController::MoveToLookAtTarget(const ObjectRef& target, Action<> inOnFinish) {
    MoveToLookAtTarget(target ? target->worldPosition() : Vec3(), std::move(inOnFinish));
}

void ZVInGameRefereeController::MoveToLookAtTarget(Vec3 target, Action<> inOnFinish) {
    engine::stopTweens(object());
    // Undoes the offset that a jump ball leaves on the body, so that it stands on its controller
    // again.
    if (initParams.refereeViewObject) initParams.refereeViewObject->setPosition({});
    Vec3 end = info.posDefault;
    // Only x follows the target, at a tenth and at most 1 either way: 6 gives 0.6, and 25 gives 1.
    // The other two axes stay those of his own place.
    if (target != Vec3()) end.x = std::clamp(target.x * 0.1f, -1.f, 1.f);
    if ((end - object().worldPosition()).length() > 0.1f) DoPlayAnimation("walk");
    object().setAngles({0, end.x < 0 ? 2.5f : end.x > 0 ? -2.5f : 0, 0});
    engine::moveTo(object(), end, {.time = 0.3f, .ease = Ease::InCubic, .space = Space::World});
    // Runs 0.1 s after the tween's 0.3 s, so setting the end place here does not cut the walk
    // short.
    delay(this, 0.4f, [this, end, inOnFinish] {
        DoPlayAnimation("idel");
        object().setWorldPosition(end);
        inOnFinish();
    });
}

void ZVInGameRefereeController::DoAniamtionJumpBall(Action<> inOnFinish) {
    if (!info.refereeAnimator || !initParams.posJumpBall) return inOnFinish();
    DoPlayAnimation("jump ready walk");
    // The body arrives at 1.5 s, gets ready at 1.6 s, and at 2.1 s starts the fight and calls
    // back.
    engine::moveTo(initParams.refereeViewObject, initParams.posJumpBall->worldPosition(),
                   {.time = 1.5f, .ease = Ease::InOutCubic, .space = Space::World});
    delay(this, 1.6f, [this] { DoPlayAnimation("jumpball ready"); });
    delay(this, 2.1f, [this, inOnFinish] {
        DoPlayAnimation("go fight");
        inOnFinish();
    });
}

void ZVInGameRefereeController::DoActionCutsceneCharacterDeath(Action<> inOnFinish) {
    ActiveGameObject("referee_hit", 1, std::move(inOnFinish));
}

void ZVInGameRefereeController::DoActionCutsceneTurnTimeOver(Action<> inOnFinish) {
    ActiveGameObject("referee time over", 1, std::move(inOnFinish));
}

void ZVInGameRefereeController::DoActionCutsceneGameOver(Action<> inOnFinish) {
    ActiveGameObject("referee_game_set", 2, std::move(inOnFinish));
}

void ZVInGameRefereeController::ActiveGameObject(std::string_view inChildName, float inActiveTime,
                                                 Action<> inOnFinish) {
    const ObjectRef& holder = initParams.refereeCutSceneParentObject;
    const ObjectRef call = holder ? holder->find(inChildName) : nullptr;
    if (!call || GameManager::ins()->IsPowerSaveMode()) return inOnFinish();
    // Takes away a call still on show, so that two are not seen together.
    hideCalls();
    engine::show(call);
    delay(this, inActiveTime, [call, inOnFinish] {
        engine::hide(call);
        inOnFinish();
    });
}

void ZVInGameRefereeController::hideCalls() {
    if (!initParams.refereeCutSceneParentObject) return;
    for (const ObjectRef& call : initParams.refereeCutSceneParentObject->children()) engine::hide(call);
}

void ZVInGameRefereeController::Clear() {
    hideCalls();
    // Tweens stop before the places are reset; one still running would pull him away again.
    engine::stopTweens(object());
    engine::stopTweens(initParams.refereeViewObject);
    if (initParams.refereeViewObject) initParams.refereeViewObject->setPosition({});
    object().setWorldPosition(info.posDefault);
    DoPlayAnimation("idel");
}

}  // namespace zorvane
