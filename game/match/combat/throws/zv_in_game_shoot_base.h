#pragma once

#include <any>

#include "engine/objects/world.h"
#include "game/match/combat/combat_types.h"
#include "game/match/timing/zv_in_game_tween_object.h"

namespace zorvane {

class ZVInGameBallController;
class ZVInGameCameraController;
class ZVInGameRefereeController;
class ZVInGameSkillInvokeObject;

ENUM(eShootActionStatus, None = 0, Start = 1, Init = 2, Shoot = 3, Pass = 4, Ball = 5, Catch = 6, Catch_Finish = 7,
     Finish = 8)

// One ball action from the wind-up to the catch, as a chain of phases that subclasses fill. Its creator makes it with
// `std::make_shared`, sets its parts and starts it once. It keeps itself alive while it plays, so its listeners should
// not hold it.
class ZVInGameShootBase : public std::enable_shared_from_this<ZVInGameShootBase> {
public:
    using Done = const engine::Action<>&;
    using deleChangeHasBallChar =
        engine::Action<CharacterRef, bool>;  // the holder or none; whether the shot ball shows

    virtual ~ZVInGameShootBase() = default;

    std::string name;  // for the log
    eShootActionStatus curActionStatus = eShootActionStatus::None;
    DamagePtr damageInfo;
    engine::Ref<ZVInGameBallController> ballCtr;
    CharacterRef shooterCtr;  // unless set, the damage record's attacker
    CharacterRef catcherCtr;  // and its target
    engine::Ref<ZVInGameCameraController> cameraCtr;
    engine::Ref<ZVInGameSkillInvokeObject> skillInvokeObj;  // deals the damage in place of the record

    engine::Action<> mStartListener;
    engine::Action<> mPassStartListener;  // the ball takes off
    engine::Action<> mCatchFinishListener;
    // Exactly once: at the end, or as soon as a hit has landed, while its animation plays on.
    engine::Action<> mFinishListener;
    deleChangeHasBallChar onChangeHasBallChar;
    engine::Action<CharacterRef> mCharacterDeadListener;

    // The completion becomes `mFinishListener` unless that is set. A throw that cannot be played completes at once.
    void DoAction(engine::Action<> inOnFinish = {});
    // Ends with the flight, and calls only this completion: for the legs of a team pass.
    void DoActionSkipCatchAni(engine::Action<> inOnFinish);
    void SetCharDead(const CharacterRef& inCharCtr) const { mCharacterDeadListener(inCharCtr); }

protected:
    explicit ZVInGameShootBase(std::string className) : name(std::move(className)) {}

    virtual bool OnInit() { return !shooterCtr || !catcherCtr || !damageInfo; }  // true refuses
    virtual void OnActionStart(Done done) { done(); }
    virtual void OnActionShoot(Done done) { done(); }
    virtual void OnActionBallMove(Done done) { done(); }
    virtual void OnActionCatch(Done done) { done(); }
    virtual void OnActionCatchFinishInit() {}
    virtual void OnActionCatchFinish(Done done) { done(); }
    virtual void OnActionFinish() {}

    // The ways a shot can end. Each kind of shot installs how it plays them; one that it leaves out is over at once.
    // The outcomes of a chain overlap, so each is told its catcher.
    using Outcome = std::function<void(const CharacterRef& catcher, Done done)>;
    virtual void SetActionCatchFinish_Catch() {}
    virtual void SetActionCatchFinish_CatchPerfect() {}
    virtual void SetActionCatchFinish_Out() {}
    virtual void SetActionCatchFinish_Dodge() {}
    void DoActionCatchFinishAtCatch(Done done) { playOutcome(mActionCatchFinish_Catch, done); }
    void DoActionCatchFinishAtPerfectCatch(Done done) { playOutcome(mActionCatchFinish_CatchPerfect, done); }
    void DoActionCatchFinishAtOut(Done done) { playOutcome(mActionCatchFinish_Out, done); }
    void DoActionCatchFinishAtDodge(Done done) { playOutcome(mActionCatchFinish_Dodge, done); }
    // Deals the damage and lets the creator go on while the outcome plays.
    virtual void OnActionCatchFinishAtDamage(Done done);
    void catchOrOut(Done done);

    void SetHasBallChar(const CharacterRef& inCharCtr, bool inIsShowBall) const {
        onChangeHasBallChar(inCharCtr, inIsShowBall);
    }
    static void SendHangEvent(std::string inEventName, std::any inParams);
    void finishForCreator();

    // An action that keeps the sequence alive, so that it may use `this`.
    engine::Action<> kept(engine::Action<> action);
    // Runs even when the sequence has finished meanwhile, unlike the timers of `tweenObject`.
    void after(float seconds, engine::Action<> action);
    // Plays the throw's animation. `onRelease` comes once, also when the animation has no such moment.
    void playThrow(engine::Action<> onRelease, engine::Action<> onEnd);
    // The shot ball, hidden and turned the way the shooter faces.
    void readyBallObject();
    void showBallObject(bool shown) const;
    void turnRefereeTo(const CharacterRef& character) const;
    void zoomOn(const engine::Ref<engine::Object>& target) const;

    engine::Ref<engine::Object> curBallObject;
    engine::Ref<ZVInGameRefereeController> refereeCtr;
    ZVInGameTweenObject tweenObject;
    Outcome mActionCatchFinish_Catch, mActionCatchFinish_CatchPerfect, mActionCatchFinish_Out, mActionCatchFinish_Dodge;

private:
    bool Init();
    void playUpToCatch(Done done);
    void playOutcome(const Outcome& outcome, Done done);
    void DoActionStart(Done done);
    void DoActionShoot(Done done);
    void DoActionBallMove(Done done);
    void DoActionCatch(Done done);
    void DoActionCatchFinish(Done done);
    void DoActionFinish(Done done);
};

}  // namespace zorvane
