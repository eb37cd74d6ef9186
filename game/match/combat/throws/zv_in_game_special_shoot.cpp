/*
 * Stages the skill-driven shots: a ball that bounces through several catchers, one that hits the
 * same catcher repeatedly, and one thrown with a partner alongside. They override single phases of
 * the normal shot and leave the order to the base chain. The chain deals its damage events during
 * the catch phase and plays the outcomes afterwards, whereas the repeating shot does both in the
 * damage step. Timers of `tweenObject` end with the sequence, so steps that must still run later
 * go through `after`.
 */
#include "game/match/combat/throws/zv_in_game_special_shoot.h"

#include "engine/base/numbers.h"
#include "game/match/combat/throws/stagecraft.h"
#include "game/match/combat/throws/zv_in_game_ball_controller.h"
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/combat/zv_in_game_damage_struct.h"
#include "game/match/skills/zv_in_game_skill_invoke_object.h"
#include "game/match/timing/delays.h"

namespace zorvane {

using namespace stagecraft;

namespace {

constexpr auto kDamage = eSkillActiveActionEventType::Damage;

}  // namespace

void ZVInGameSpecialShoot_Chain::OnActionStart(Done done) {
    InitCatcherListPos();
    done();
}

// Places are stored by index, so `catcherCtrList` must keep its size and order until they are
// restored. Without a chain the list stays empty and restoring does nothing.
void ZVInGameSpecialShoot_Chain::InitCatcherListPos() {
    if (!hasChain()) return;
    for (const CharacterRef& catcher : catcherCtrList) vecPosOrgList.push_back(placeOf(catcher));
}

void ZVInGameSpecialShoot_Chain::DoChangeCatcherListPosOff() {
    for (size_t i = 0; i < vecPosOrgList.size(); ++i) put(catcherCtrList[i], vecPosOrgList[i]);
}

void ZVInGameSpecialShoot_Chain::OnActionCatch(Done done) {
    // Other reactions skip the bouncing and go straight on to the catch finish.
    const eCatcherActionType reaction = damageInfo->catcherActionType;
    if (!hasChain() || (reaction != eCatcherActionType::Normal && reaction != eCatcherActionType::Catch)) return done();
    if (ballCtr) ballCtr->SelectShootBallObject("Chain_Shoot");
    bounceOn(0, done);
}

// The ball is with the first catcher already, and gets faster with each bounce.
void ZVInGameSpecialShoot_Chain::bounceOn(size_t index, Done done) {
    if (index == catcherCtrList.size()) return DoCatcherActionFinish(done);
    // The flights take 0, 0.3, 0.2 and 0.1 seconds, and 0 from the fifth catcher on; the clamp
    // keeps the time from going negative in longer chains.
    const float time = index == 0 ? 0 : std::max(0.4f - 0.1f * static_cast<float>(index), 0.f);
    DoCatcherAction(catcherCtrList[index], time, [this, index, done] { bounceOn(index + 1, done); });
}

void ZVInGameSpecialShoot_Chain::DoCatcherAction(const CharacterRef& inCatcherCtr, float inBallMoveTime, Done done) {
    // An empty entry is passed over at once, so the bounce goes on to the next catcher.
    if (!inCatcherCtr) return done();
    if (ballCtr) {
        ballCtr->DoShowCurrentBallObject(true);
        tweenObject.AddiTweenObject(&ballCtr->object());
        ballCtr->FlyTo(centreOf(inCatcherCtr), inBallMoveTime);
    }
    jolt(inCatcherCtr);
    // The hit comes 0.05 seconds after the ball's arrival. With the flight times above, three
    // catchers take 0.05 + 0.35 + 0.25 = 0.65 seconds in all.
    tweenObject.AddTimer(inBallMoveTime + 0.05f, [this, inCatcherCtr, done] {
        if (inCatcherCtr) {
            playThenIdle(inCatcherCtr, "damage");
            inCatcherCtr->UpdateSkillActionEvent(kDamage, skillInvokeObj, {}, false);
            inCatcherCtr->ApplySkillFxToApplySkillHit(kDamage, skillInvokeObj);
        }
        done();
    });
}

void ZVInGameSpecialShoot_Chain::DoCatcherActionFinish(Done done) {
    if (ballCtr) ballCtr->DoShowCurrentBallObject(false);
    done();
}

void ZVInGameSpecialShoot_Chain::OnActionCatchFinishInit() {
    ZVInGameSpecialShoot::OnActionCatchFinishInit();
    // Puts the catchers back where they stood at the start, before their outcomes play.
    DoChangeCatcherListPosOff();
}

// The damage events went out during the bounces, so this just picks and plays an outcome for each
// catcher. Unlike the base version it does not release the creator early; that waits for the
// regular finish.
void ZVInGameSpecialShoot_Chain::OnActionCatchFinishAtDamage(Done done) {
    if (!hasChain()) return ZVInGameSpecialShoot::OnActionCatchFinishAtDamage(done);
    // Counts one completion per list entry, which is why an empty entry has to report too:
    // otherwise the total would never be reached and the shot would not end. The last one is
    // followed by a pause of 0.5 seconds.
    const engine::Action<> oneDone =
        whenAllDone(catcherCtrList.size(), [this, done] { tweenObject.AddTimer(0.5f, done); });
    // Three catchers start at 0, 0.3 and 0.6 seconds, so their outcomes may overlap.
    for (size_t i = 0; i < catcherCtrList.size(); ++i)
        tweenObject.AddTimer(static_cast<float>(i) * 0.3f, [this, catcher = catcherCtrList[i], oneDone] {
            if (!catcher) return oneDone();
            // `catchOrOut` reads this member, so it must name the current catcher first.
            catcherCtr = catcher;
            catchOrOut(oneDone);
            leaveBallWithLast();
        });
}

// Where it has bounced to.
void ZVInGameSpecialShoot_Chain::leaveBallWithLast() {
    // Repeated after each outcome starts. The last catcher shows the ball if still standing; if
    // that one is knocked out or the entry is empty, nobody does.
    for (const CharacterRef& catcher : catcherCtrList)
        showHandBall(catcher, catcher == catcherCtrList.back() && catcher && !catcher->IsHPEmpty());
}

void ZVInGameSpecialShoot_Chain::SetActionCatchFinish_Out() {
    mActionCatchFinish_Out = [this](const CharacterRef& catcher, Done done) {
        knockOut(catcher);
        // The catcher is captured by value, as the parameter is a reference that may not last the
        // 2 seconds.
        after(2, [this, catcher, done] {
            face(catcher, shooterCtr.get());
            done();
        });
    };
}

// By now `tweenObject` has been stopped, so no pending bounce can bring the ball back after it is
// hidden here.
void ZVInGameSpecialShoot_Chain::OnActionFinish() {
    SetHasBallChar(nullptr, true);
    if (ballCtr) ballCtr->DoShowCurrentBallObject(false);
    for (const CharacterRef& catcher : catcherCtrList) showHandBall(catcher, false);
}

// Without a skill object the step ends at once, with no outcome played.
void ZVInGameSpecialShoot_Continue::OnActionCatchFinishAtDamage(Done done) {
    if (!skillInvokeObj) return done();
    SetHasBallChar(catcherCtr, true);
    if (ballCtr) ballCtr->DoShowCurrentBallObject(false);
    showHitFx(catcherCtr);
    const int repeats = engine::toInt(skillInvokeObj->tableData->subValue_2);
    // With no repeats the outcome follows directly, without a damage event.
    if (repeats < 1) return catchOrOut(done);
    // Three repeats 0.2 apart fall at 0, 0.2 and 0.4 seconds. The outcome is chosen right after
    // the last event, so it takes account of the hit points left by all of them.
    for (int i = 0; i < repeats; ++i)
        tweenObject.AddTimer(static_cast<float>(i) * skillInvokeObj->tableData->subValue_3, [this, i, repeats, done] {
            if (catcherCtr) catcherCtr->UpdateSkillActionEvent(kDamage, skillInvokeObj, {}, i == 0);
            if (i == repeats - 1) catchOrOut(done);
        });
}

void ZVInGameSpecialShoot_Continue::SetActionCatchFinish_Catch() {
    mActionCatchFinish_Catch = [this](const CharacterRef& catcher, Done done) {
        jolt(catcher);
        playThenIdle(catcher, "damage");
        tweenObject.AddTimer(0.5f, done);
    };
}

// The throw waits for the partner's run to end, and the pose follows 0.3 seconds after the throw
// begins. Without a partner the phase is over at once and neither animation plays.
void ZVInGameDoubleShoot::OnActionShoot(Done done) {
    if (!subShooterCtr) return done();
    DoActionMoveSubShooter([this, done] {
        ZVInGameSpecialShoot::OnActionShoot(done);
        after(0.3f, [this] { playThenIdle(subShooterCtr, "defSkill"); });
    });
}

void ZVInGameDoubleShoot::DoActionMoveSubShooter(Done done) {
    const engine::Vec3 thrower = placeOf(shooterCtr);
    // Beside the thrower, 0.75 towards x = 0 and 0.75 further along z: a thrower at x = -4, z = 1
    // gets a partner at x = -3.25, z = 1.75.
    const engine::Vec3 spot = thrower + engine::Vec3{thrower.x < 0 ? 0.75f : -0.75f, 0, 0.75f};
    dash(subShooterCtr, spot, 0.5f);
    after(0.5f, [this, spot, done] {
        // Sets the exact spot once the dash time is up, before the partner turns to the catcher
        // and the throw may begin.
        put(subShooterCtr, spot);
        face(subShooterCtr, catcherCtr.get());
        idle(subShooterCtr);
        done();
    });
}

}  // namespace zorvane
