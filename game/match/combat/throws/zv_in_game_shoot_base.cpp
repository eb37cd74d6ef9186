/*
 * Drives a ball action through its phases: initialise, start, shoot, ball flight, catch, catch
 * finish and finish. Each phase sets `curActionStatus`, calls a virtual hook and hands it a
 * completion that opens the next one, so a hook that never calls its completion halts the chain.
 * The status also serves as a guard against a release that is reported twice. The creator's
 * listener is emptied as it is called, which lets a hit release the creator early while the chain
 * plays on to its end.
 */
#include "game/match/combat/throws/zv_in_game_shoot_base.h"

#include "game/match/combat/throws/stagecraft.h"
#include "game/match/combat/throws/zv_in_game_ball_controller.h"
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/combat/zv_in_game_damage_struct.h"
#include "game/match/lifecycle/hang_event_manager.h"
#include "game/match/lifecycle/zv_in_game_camera_controller.h"
#include "game/match/lifecycle/zv_in_game_referee_controller.h"
#include "game/match/timing/delays.h"

namespace zorvane {

using engine::Action;

// The completions that chain the phases hold a bare `this`. Whatever waits for one keeps the sequence alive: `after`,
// `tweenObject` or `kept`.

void ZVInGameShootBase::DoAction(Action<> inOnFinish) {
    // Phases may complete synchronously, so this reference keeps the object alive until the call
    // returns.
    const auto self = shared_from_this();
    // The completion is moved out here, which leaves `inOnFinish` empty for the lambda below. If a
    // listener was set already, the completion stays and runs in `DoActionFinish`, just before
    // that listener.
    if (!mFinishListener) mFinishListener = std::exchange(inOnFinish, {});
    const Action<> finish = [this, inOnFinish] { DoActionFinish(inOnFinish); };
    if (Init()) {
        mCatchFinishListener();
        return finish();
    }
    playUpToCatch([this, finish] { DoActionCatch(finish); });
}

// The chain stops after the flight: `DoActionFinish` is not reached, so `tweenObject` is not
// stopped, the finish listeners stay silent and the status remains `Ball`.
void ZVInGameShootBase::DoActionSkipCatchAni(Action<> inOnFinish) {
    const auto self = shared_from_this();
    if (Init()) return inOnFinish();
    playUpToCatch(inOnFinish);
}

// Returns true when the sequence cannot be played. The characters are filled in before `OnInit`,
// since overrides measure the path between them.
bool ZVInGameShootBase::Init() {
    curActionStatus = eShootActionStatus::Init;
    if (damageInfo && !shooterCtr) shooterCtr = damageInfo->ofnCharCtr;
    if (damageInfo && !catcherCtr) catcherCtr = damageInfo->defCharCtr;
    // `shared_from_this` works only once a shared pointer owns the object, so this cannot move
    // into the constructor.
    tweenObject = ZVInGameTweenObject(shared_from_this());
    if (!cameraCtr) cameraCtr = ZVInGameCameraController::existing();
    refereeCtr = ZVInGameRefereeController::existing();
    if (ballCtr) {
        ballCtr->object().setAngles({});
        // The skill has first say on the ball's look; if it selects none, the offence type
        // decides, or a normal shot when there is no damage record.
        if (!ballCtr->SelectShootBallObject(skillInvokeObj))
            ballCtr->SelectShootBallObject(damageInfo ? damageInfo->offenceType : eOffenceActionType::NormalShoot,
                                           shooterCtr, catcherCtr);
        curBallObject = ballCtr->goCurrentShoot;
        showBallObject(false);
    }
    if (shooterCtr) shooterCtr->SetTargetCharCtr(catcherCtr);
    if (!OnInit()) return false;
    engine::logWarning(name + " lacks a character and is left out");
    return true;
}

void ZVInGameShootBase::playUpToCatch(Done done) {
    DoActionStart([this, done] { DoActionShoot([this, done] { DoActionBallMove(done); }); });
}

void ZVInGameShootBase::DoActionStart(Done done) {
    curActionStatus = eShootActionStatus::Start;
    // The outcomes are installed before the first hook runs. With the default `OnActionStart` the
    // shoot phase has been entered by the time `mStartListener` is called, so the status is then
    // past `Start`.
    SetActionCatchFinish_Catch();
    SetActionCatchFinish_CatchPerfect();
    SetActionCatchFinish_Out();
    SetActionCatchFinish_Dodge();
    OnActionStart(done);
    mStartListener();
}

void ZVInGameShootBase::DoActionShoot(Done done) {
    curActionStatus = eShootActionStatus::Shoot;
    OnActionShoot([this, done] {
        // The first completion moves the status on to `Ball`, so a later one stops here instead of
        // launching the ball again.
        if (curActionStatus != eShootActionStatus::Shoot) return;
        SendHangEvent("OnShootThrowFinish", shared_from_this());
        done();
    });
}

void ZVInGameShootBase::DoActionBallMove(Done done) {
    curActionStatus = eShootActionStatus::Ball;
    mPassStartListener();
    OnActionBallMove(done);
}

void ZVInGameShootBase::DoActionCatch(Done done) {
    curActionStatus = eShootActionStatus::Catch;
    OnActionCatch([this, done] { DoActionCatchFinish(done); });
}

void ZVInGameShootBase::DoActionCatchFinish(Done done) {
    curActionStatus = eShootActionStatus::Catch_Finish;
    OnActionCatchFinishInit();
    OnActionCatchFinish([this, done] {
        mCatchFinishListener();
        done();
    });
}

void ZVInGameShootBase::OnActionCatchFinishAtDamage(Done done) {
    // Damage that belongs to a skill is not applied here; the event below passes the skill object
    // on. Both come before `catchOrOut`, which chooses by the hit points that are left.
    if (!skillInvokeObj && !damageInfo->isSkillDamage) catcherCtr->DoApplyDamage(damageInfo);
    catcherCtr->UpdateSkillActionEvent(eSkillActiveActionEventType::Damage, skillInvokeObj);
    catchOrOut(done);
    finishForCreator();
}

void ZVInGameShootBase::catchOrOut(Done done) {
    catcherCtr && catcherCtr->IsHPEmpty() ? DoActionCatchFinishAtOut(done) : DoActionCatchFinishAtCatch(done);
}

void ZVInGameShootBase::playOutcome(const Outcome& outcome, Done done) {
    // A copy, because a chain points `catcherCtr` at the next catcher while this outcome is still
    // playing.
    const CharacterRef catcher = catcherCtr;
    if (!outcome || !catcher) return done();
    outcome(catcher, done);
}

void ZVInGameShootBase::DoActionFinish(Done done) {
    const Action<> then = done;  // it may belong to a timer that is stopped next
    curActionStatus = eShootActionStatus::Finish;
    tweenObject.Stop();
    OnActionFinish();
    then();
    finishForCreator();
}

void ZVInGameShootBase::SendHangEvent(std::string inEventName, std::any inParams) {
    HangEventManager::Send(std::move(inEventName), nullptr, std::move(inParams));
}

// The member is emptied before the call, so neither a nested call nor the regular finish can run
// the listener a second time.
void ZVInGameShootBase::finishForCreator() { std::exchange(mFinishListener, {})(); }

Action<> ZVInGameShootBase::kept(Action<> action) {
    return [self = shared_from_this(), action = std::move(action)] { action(); };
}

void ZVInGameShootBase::after(float seconds, Action<> action) { delay(shared_from_this(), seconds, std::move(action)); }

void ZVInGameShootBase::playThrow(Action<> onRelease, Action<> onEnd) {
    // Handed over both as the release moment and as part of the end, so whichever comes first
    // opens the flight. Its hold on the sequence also covers `onEnd`, which is stored beside it.
    // Without a shooter the release comes at once and `onEnd` is not called.
    const Action<> release = kept([this, onRelease] {
        if (curActionStatus != eShootActionStatus::Shoot) return;
        stagecraft::showHandBall(shooterCtr, false);
        onRelease();
    });
    if (!shooterCtr) return release();
    const Action<> end = [onEnd, release] {
        onEnd();
        release();
    };
    shooterCtr->DirectShoot(catcherCtr, damageInfo->offenceType, end, release);
}

void ZVInGameShootBase::showBallObject(bool shown) const {
    if (curBallObject) curBallObject->setActive(shown);
}

void ZVInGameShootBase::readyBallObject() {
    showBallObject(false);
    // A scale of -1 on x mirrors the ball for a shooter who faces left.
    if (curBallObject) curBallObject->setScale({stagecraft::facesLeft(shooterCtr) ? -1.f : 1.f, 1, 1});
}

void ZVInGameShootBase::turnRefereeTo(const CharacterRef& character) const {
    if (refereeCtr) refereeCtr->MoveToLookAtTarget(stagecraft::objectOf(character.get()));
}

void ZVInGameShootBase::zoomOn(const engine::Ref<engine::Object>& target) const {
    if (cameraCtr) cameraCtr->FocusTargetWithFov(target, 18);
}

}  // namespace zorvane
