/*
 * Plays a throw in stages: the shooter may run up and throws, the ball flies, and the catcher
 * dodges, catches or is knocked out. A stage takes a done callback, sets its steps on timers and
 * calls done at the end to let the turn go on. damageInfo decides the path, and kStyles gives the
 * run-up and animations for its kind of shot. The SetActionCatchFinish methods play nothing
 * themselves: they store closures that play an outcome when called. Characters can go between
 * timers, so delayed outcome steps test the catcher again.
 */
#include "game/match/combat/throws/zv_in_game_normal_shoot.h"

#include <numbers>

#include "engine/motion/tween.h"
#include "game/match/combat/throws/stagecraft.h"
#include "game/match/combat/throws/zv_in_game_ball_controller.h"
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/combat/zv_in_game_character_view.h"
#include "game/match/combat/zv_in_game_damage_struct.h"
#include "game/match/effects/zorvane_ani_event_controller.h"
#include "game/match/lifecycle/zv_in_game_camera_controller.h"
#include "game/match/lifecycle/zv_in_game_manager/zv_in_game_manager.h"
#include "game/match/lifecycle/zv_in_game_map_manager.h"
#include "game/match/lifecycle/zv_in_game_referee_controller.h"

namespace zorvane {

using namespace stagecraft;
using engine::Ease;
using engine::Vec3;

namespace {

using Event = eSkillActiveActionEventType;
using Offence = eOffenceActionType;

constexpr float kRunUpLine = 3;  // from the middle
constexpr float kRunSpeed = 5;

// How a kind of shot is thrown and taken.
struct ShotStyle {
    Offence type = Offence::None;
    bool runsUp = false;
    bool hidesRing = false;
    bool walksBack = false;  // after a knock-out
    std::string_view catchAnimation;
    std::string_view objectAnimation;
};

constexpr ShotStyle kStyles[] = {
    {.type = Offence::NormalShoot, .catchAnimation = "catch normal", .objectAnimation = "Normal_Hit"},
    {Offence::PowerShoot, true, false, true, "catch over strong", "Strong_Hit"},
    {Offence::SpecialShoot, false, true, true, "catch strong end", "Strong_Hit"},
    {.type = Offence::DoubleShoot, .catchAnimation = "catch strong end", .objectAnimation = "Strong_Hit"},
    {.type = Offence::SpecialShootSkip, .hidesRing = true, .walksBack = true},
    {Offence::TeamPassShoot, true, false, true, "catch strong end", "Strong_Hit"}};

ShotStyle styleOf(const ZVInGameDamageStruct& shot) {
    // A kind of shot not in the table gets the default style: no run-up, no walk back, and empty
    // animation names, which the catch and object steps take as nothing to play.
    const auto style = std::ranges::find(kStyles, shot.offenceType, &ShotStyle::type);
    return style == std::end(kStyles) ? ShotStyle{} : *style;
}

bool fliesPast(const ZVInGameDamageStruct& shot) {
    return shot.catcherActionType == eCatcherActionType::Dodge || shot.catcherActionType == eCatcherActionType::Miss;
}

bool isAthletic() { return currentMatchRule() == eInGameRule::INGAME_ATHLETIC; }

// Away from the middle, but not out of the court. The reach holds for the right half only.
void recoil(const CharacterRef& catcher, float reach, float time) {
    Vec3 place = placeOf(catcher);
    const bool isRight = place.x > 0;
    // On the right, a reach of 2 pushes the catcher out by 1.5 to 2 units; on the left it is 0.5
    // to 1 whatever the reach.
    place.x += isRight ? engine::globalRandom().between(reach - 0.5f, reach) : -engine::globalRandom().between(0.5f, 1);
    const auto court = ZVInGameMapManager::existing();
    const eMapCollisionPosType side = isRight ? eMapCollisionPosType::RM : eMapCollisionPosType::LM;
    // With a limit at x = 8, a push from 7 to 8.8 ends at 8. Without a map or its marker the push
    // is not bounded.
    if (const auto limit = court ? court->GetMapInsideCollisionPosObject(side) : nullptr)
        place.x = isRight ? std::min(place.x, limit->worldPosition().x) : std::max(place.x, limit->worldPosition().x);
    slide(catcher, place, time, Ease::OutBack);
}

engine::Ref<ZorvaneAniEventController> cameraCuesOf(const CharacterRef& character) {
    return character ? character->object().getBelow<ZorvaneAniEventController>() : nullptr;
}

}  // namespace

void ZVInGameNormalShoot::OnActionShoot(Done done) {
    // Both start as the standing place. runUp may then move spot to the line, while
    // vecShooterPosOrg keeps the place that walkBack returns to.
    Vec3 spot = vecShooterPosOrg = placeOf(shooterCtr);
    const float runTime = runUp(spot);
    if (styleOf(*damageInfo).hidesRing) shooterCtr->ShowRingEquipFX(false);
    showHandBall(shooterCtr, true);
    turnRefereeTo(shooterCtr);
    const auto release = [this, done] {
        SetHasBallChar(nullptr, true);
        done();
    };
    const auto end = [this] {
        shooterCtr->view->DoAnimationStop();
        idle(shooterCtr);
        // The walk back is set off when the catcher has no HP left and the style asks for it, 0.2
        // s after the throw animation has given way to idle.
        if (catcherCtr && catcherCtr->IsHPEmpty() && styleOf(*damageInfo).walksBack)
            tweenObject.AddTimer(0.2f, [this] { walkBack(); });
        shooterCtr->ShowRingEquipFX(true);
    };
    after(runTime, [this, spot, release, end] {
        // put ends the run-up tween and sets the exact spot, so the throw starts there even if the
        // slide is a frame behind.
        put(shooterCtr, spot);
        playThrow(release, end);
    });
}

float ZVInGameNormalShoot::runUp(Vec3& spot) {
    if (!styleOf(*damageInfo).runsUp || std::abs(spot.x) < kRunUpLine || isAthletic()) return 0;
    // From x = -8 the run covers 5 units in 1 s and stops at -3, copysign keeping the side.
    // OnActionShoot holds back the throw for the returned time.
    const float time = (std::abs(spot.x) - kRunUpLine) / kRunSpeed;
    spot.x = std::copysign(kRunUpLine, spot.x);
    face(shooterCtr, catcherCtr.get());
    play(shooterCtr, "run");
    slide(shooterCtr, spot, time, Ease::InCubic);
    return time;
}

void ZVInGameNormalShoot::walkBack() {
    if (!shooterCtr || (vecShooterPosOrg - placeOf(shooterCtr)).length() < 0.1f) return;
    shooterCtr->UpdateChracterDirection(vecShooterPosOrg);
    play(shooterCtr, "walk");
    tweenObject.AddiTweenObject(&shooterCtr->object());
    slide(shooterCtr, vecShooterPosOrg, 0.5f, Ease::InCubic);
    // The timer lasts as long as the slide; change the two together, or the walk animation stops
    // before or after the arrival.
    tweenObject.AddTimer(0.5f, [this] {
        face(shooterCtr, refereeCtr.get());
        idle(shooterCtr);
    });
}

void ZVInGameNormalShoot::OnActionBallMove(Done done) {
    const float time = flightTime(handOf(shooterCtr), handOf(catcherCtr));
    readyBallObject();
    SetHasBallChar(nullptr, true);
    after(0, [this, time, done] {
        showBallObject(true);
        if (ballCtr && shooterCtr) {
            ballCtr->DoShowStackFx(shooterCtr->GetTurnStackUsed());
            // A dodged or missed ball is sent three times as far in three times the time, so its
            // speed is unchanged and it reaches the catcher when a caught one would, with the rest
            // of the flight still to go.
            const float stretch = fliesPast(*damageInfo) ? 3 : 1;
            const Vec3 start = centreOf(shooterCtr), way = centreOf(catcherCtr) - start;
            // The climb in degrees: 10 units across and 1 up give about 5.7. It tilts the ball's
            // whole object, while lateUpdate spins m_Ball alone within it, and is negated for a
            // left-facing shooter.
            const float rise = std::atan2(way.y, std::hypot(way.x, way.z)) * 180 / std::numbers::pi_v<float>;
            ballCtr->object().setAngles({0, 0, facesLeft(shooterCtr) ? -rise : rise});
            ballCtr->object().setWorldPosition(start);
            ballCtr->FlyTo(start + way * stretch, time * stretch);
        }
        // This timer stands outside the test, so the turn goes on even without a ball or a
        // shooter.
        after(time, [this, done] {
            showBallObject(false);
            done();
        });
    });
}

void ZVInGameNormalShoot::OnActionCatchFinishInit() {
    turnRefereeTo(catcherCtr);
    faceEachOther(catcherCtr);
}

void ZVInGameNormalShoot::OnActionCatchFinish(Done done) {
    if (!catcherCtr) return done();
    if (fliesPast(*damageInfo)) return DoActionCatchFinishAtDodge(done);
    if (damageInfo->catcherActionType == eCatcherActionType::PerfectCatch)
        return DoActionCatchFinishAtPerfectCatch(done);
    OnActionCatchFinishAtDamage(done);
}

void ZVInGameNormalShoot::SetActionCatchFinish_Dodge() {
    mActionCatchFinish_Dodge = [this](const CharacterRef&, Done done) {
        // The flight stage hid the ball at the catcher while its longer tween was still under way;
        // shown again, it is seen to pass by until it is hidden after 1 s.
        if (ballCtr) ballCtr->DoShowCurrentBallObject(true);
        play(catcherCtr, "Dodge");
        catcherCtr->view->DoShowFxMiss();
        const Vec3 place = placeOf(catcherCtr);
        engine::Random& random = engine::globalRandom();
        // The catcher jumps aside by up to 1.5 units in x and y, then slides back to the place
        // that was read before the jump.
        put(catcherCtr, place + Vec3{random.between(-1.5f, 1.5f), random.between(-1.5f, 1.5f), 0});
        slide(catcherCtr, place, 0.4f, Ease::OutBack);
        if (const auto cues = cameraCuesOf(catcherCtr)) cues->CameraZoom(17);
        after(0.5f, [this] { play(shooterCtr, "idel2"); });
        after(1, [this, done] {
            if (ballCtr) ballCtr->DoShowCurrentBallObject(false);
            if (catcherCtr) catcherCtr->UpdateSkillActionEvent(Event::Miss, skillInvokeObj);
            done();
        });
    };
}

void ZVInGameNormalShoot::SetActionCatchFinish_CatchPerfect() {
    mActionCatchFinish_CatchPerfect = [this](const CharacterRef&, Done done) {
        showHandBall(catcherCtr, true);
        play(catcherCtr, "catch normal");
        // The ball is the catcher's at once, where an ordinary catch waits for handOver.
        SetHasBallChar(catcherCtr, true);
        recoil(catcherCtr, 1, 0.2f);
        after(0.2f, [this] {
            if (catcherCtr) catcherCtr->view->DoShowFxPrefectCatch();
            shakeCamera();
        });
        after(1, [this, done] {
            if (catcherCtr) catcherCtr->UpdateSkillActionEvent(Event::PerfectCatch, skillInvokeObj);
            done();
        });
    };
}

void ZVInGameNormalShoot::SetActionCatchFinish_Catch() {
    mActionCatchFinish_Catch = [this](const CharacterRef& catcher, Done done) {
        showHandBall(catcher, true);
        SetHasBallChar(nullptr, false);
        // Objects leave here: they play a hit, do not recoil and are not given the ball.
        if (catcher->IsMatter()) return hitObject(catcher, done);
        if (const std::string_view animation = styleOf(*damageInfo).catchAnimation; !animation.empty())
            play(catcher, animation);
        const bool isHard = damageInfo->offenceType == Offence::PowerShoot;
        if (isHard)
            recoil(catcher, 2, 0.3f);
        else
            isAthletic() ? recoil(catcher, 0, 0) : recoil(catcher, 1, 0.2f);
        after(0.2f, [this, catcher, isHard] {
            showHitFx(catcher);
            if (const auto cues = isHard ? cameraCuesOf(catcher) : nullptr) cues->CameraShake(0.3f);
        });
        handOver(catcher, done);
    };
}

void ZVInGameNormalShoot::hitObject(const CharacterRef& catcher, Done done) {
    const std::string_view animation = styleOf(*damageInfo).objectAnimation;
    if (!animation.empty() && !catcher->info.isDead && !catcher->view->IsOpenState()) playThenIdle(catcher, animation);
    showHitFx(catcher);
    after(0.5f, [this, done] {
        face(shooterCtr, refereeCtr.get());
        done();
    });
}

// After a catch or a critical hit the catcher needs one more animation to get hold of the ball.
void ZVInGameNormalShoot::handOver(const CharacterRef& catcher, Done done) {
    const bool caught = damageInfo->catcherActionType == eCatcherActionType::Catch;
    const bool struggles = caught || damageInfo->isCritical;
    const auto takeBall = [this, catcher] {  // from which a chain may have bounced on
        if (catcher && catcher == catcherCtr && !catcher->info.isDead) SetHasBallChar(catcher, true);
    };
    if (struggles)
        after(caught ? 0.5f : 1, [this, catcher, caught, takeBall] {
            play(catcher, caught ? "catch over strong" : "damage", kept([catcher, takeBall] {
                     takeBall();
                     idle(catcher);
                 }));
        });
    // Counted from the same moment as the animation's delay: a catch starts it at 0.5 s and ends
    // the stage at 1.5, a critical hit at 1 and 2, and a plain hit ends at 0.5. done does not wait
    // for the animation itself, so a long one may take the ball later.
    const float wait = caught ? 1.5f : struggles ? 2 : 0.5f;
    after(wait, [this, catcher, struggles, takeBall, done] {
        if (!struggles) takeBall();
        face(shooterCtr, refereeCtr.get());
        face(catcher, shooterCtr.get());
        done();
    });
}

void ZVInGameNormalShoot::SetActionCatchFinish_Out() {
    mActionCatchFinish_Out = [this](const CharacterRef& catcher, Done done) {
        SetHasBallChar(nullptr, true);
        if (ballCtr) ballCtr->DoShowCurrentBallObject(false);
        knockOut(catcher);
        shakeCamera();
        showHitFx(catcher);
        faceEachOther(catcher);
        after(2, done);
    };
}

void ZVInGameNormalShoot::knockOut(const CharacterRef& catcher) {
    showHandBall(catcher, false);
    // Objects skip the dying and hit animations, yet are still marked dead and still clear the
    // pass effect below.
    if (!catcher->IsMatter()) {
        catcher->DoActionDead_Ready();
        catcher->view->DoAnimationHit();
    }
    SetCharDead(catcher);
    if (ballCtr) ballCtr->DoShowPassFx(0);
}

void ZVInGameNormalShoot::showHitFx(const CharacterRef& catcher) {
    // No callback is passed, so the effect plays alongside and does not hold up the stage's
    // timers.
    if (ballCtr && catcher) ballCtr->DoShowEffectAtCatch(damageInfo->offenceType, catcher);
}

void ZVInGameNormalShoot::faceEachOther(const CharacterRef& catcher) {
    face(shooterCtr, catcher.get());
    if (catcher && !catcher->IsMatter()) face(catcher, shooterCtr.get());
}

void ZVInGameNormalShoot::shakeCamera() {
    if (cameraCtr) cameraCtr->shake({1, 1, 1});
}

}  // namespace zorvane
