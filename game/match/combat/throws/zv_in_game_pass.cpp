/*
 * Plays passes between team mates as a ball moved along a prepared list of points, plus a variant
 * in which a third character cuts the pass off. Path and flight time are worked out while the
 * sequence initialises, the release of the throw opens the ball phase, and a timer of the same
 * length as the flight opens the catch. The steal reuses the path and the flying code but shortens
 * the path during the throw phase, which has to happen before the ball takes off: the stealer's
 * run and the ball both aim at the last point left in that shared list.
 */
#include "game/match/combat/throws/zv_in_game_pass.h"

#include "engine/motion/tween.h"
#include "game/match/combat/throws/stagecraft.h"
#include "game/match/combat/throws/zv_in_game_ball_controller.h"
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/combat/zv_in_game_character_view.h"
#include "game/match/combat/zv_in_game_damage_struct.h"
#include "game/match/lifecycle/zv_in_game_camera_controller.h"

namespace zorvane {

using namespace stagecraft;
using engine::Ease;
using engine::Vec3;

namespace {

constexpr float kBounceDepth = -2;
constexpr float kStolenPassHeight = 5;

// Points at even shares of the way, each lifted by its share of the height.
std::vector<Vec3> pathThrough(Vec3 from, Vec3 to, float height, std::initializer_list<float> shares) {
    const Vec3 way = to - from;
    std::vector<Vec3> points;
    for (const float share : shares) {
        // The size is read before the new point goes in, so five shares give 1/6, 2/6 and so on up
        // to 5/6 of the way. The end itself follows after the loop.
        const float along = static_cast<float>(points.size() + 1) / static_cast<float>(shares.size() + 1);
        points.push_back(from + way * along + Vec3{0, way.y + share * height, 0});
    }
    points.push_back(to);
    return points;
}

}  // namespace

std::vector<Vec3> ZVInGamePass::GetPassMovePosList(Vec3 inShooterPos, Vec3 inCatcherPos, float inHightMax,
                                                   bool inCustomPass) {
    // A custom pass keeps its height even when that is 0, which gives a flat path; otherwise 0
    // stands for the distance. The shares peak at 0.33, so between two points 10 apart on the same
    // level the lifts are 2, 3, 3.3, 3.3, 3 and 2.
    const float height = inHightMax > 0 || inCustomPass ? inHightMax : (inCatcherPos - inShooterPos).length();
    return pathThrough(inShooterPos, inCatcherPos, height, {0.2f, 0.3f, 0.33f, 0.33f, 0.3f, 0.2f});
}

// A negative height pulls the path under the straight line, deepest halfway. With -2 and both ends
// level, the five points lie 0.66, 1.32, 2, 1.32 and 0.66 below it.
std::vector<Vec3> ZVInGamePass::GetBoundPassMovePosList(Vec3 inShooterPos, Vec3 inCatcherPos, float inHightLow) {
    return pathThrough(inShooterPos, inCatcherPos, inHightLow, {0.33f, 0.66f, 1, 0.66f, 0.33f});
}

// A bounce takes precedence over a custom height, though a custom pass still brings its own time.
// The time is measured from hand to hand, the path from centre to centre.
bool ZVInGamePass::OnInit() {
    ballMoveTime = isCustomPass ? customBallMoveTime : flightTime(handOf(shooterCtr), handOf(catcherCtr));
    const Vec3 from = centreOf(shooterCtr), to = centreOf(catcherCtr);
    vecBallMovePosList = isBoundPass ? GetBoundPassMovePosList(from, to, kBounceDepth)
                                     : GetPassMovePosList(from, to, isCustomPass ? customHeightMax : 0, isCustomPass);
    return ZVInGameShootBase::OnInit();
}

// The release ends this phase, while the second action waits for the end of the animation, so the
// ball may be in the air before the shooter idles.
void ZVInGamePass::OnActionShoot(Done done) {
    playThrow(done, [this] {
        shooterCtr->HasBall = false;
        idle(shooterCtr);
    });
}

void ZVInGamePass::OnActionBallMove(Done done) {
    readyBallObject();
    // `done` is a reference, so the lambda takes a copy that outlives this call. The phase lasts
    // `ballMoveTime` even when there is no ball to move, because the timer does not depend on the
    // tween.
    after(0, [this, done] {
        SetHasBallChar(nullptr, true);
        flyAlongPath(isUsedCameraFocus);
        after(ballMoveTime, done);
    });
}

void ZVInGamePass::flyAlongPath(bool withCamera) {
    if (!ballCtr) return;
    if (withCamera) zoomOn(&ballCtr->object());
    showBallObject(true);
    // A tween still running on the ball would compete with the new one. The list leaves out the
    // start, hence the jump to the shooter's centre.
    engine::stopTweens(ballCtr);
    ballCtr->object().setWorldPosition(centreOf(shooterCtr));
    engine::moveAlong(ballCtr, vecBallMovePosList,
                      {.time = ballMoveTime, .ease = Ease::Linear, .space = engine::Space::World});
}

void ZVInGamePass::OnActionCatchFinish(Done done) {
    if (!catcherCtr) return done();
    showHandBall(catcherCtr, true);
    SetHasBallChar(catcherCtr, true);
    if (!catcherCtr->info.isGhost) playThenIdle(catcherCtr, "catch pass");
    const Vec3 place = placeOf(catcherCtr);
    // A small recoil: 0.2 along x, signed by the facing, and back within 0.3 seconds. The timer at
    // 0.4 sets the exact place once more before it reports the end.
    put(catcherCtr, place + Vec3{facesLeft(catcherCtr) ? -0.2f : 0.2f, 0, 0});
    slide(catcherCtr, place, 0.3f, Ease::OutBack);
    after(0.4f, [this, place, done] {
        put(catcherCtr, place);
        done();
    });
}

// Bypasses the pass's own `OnInit`, so the bounce and custom settings have no effect on a steal. A
// missing stealer refuses the sequence, just as a missing thrower or catcher does.
bool ZVInGamePassSteal::OnInit() {
    const Vec3 from = centreOf(shooterCtr), to = centreOf(catcherCtr);
    ballMoveTime = flightTime(from, to);
    vecBallMovePosList = GetPassMovePosList(from, to, kStolenPassHeight);
    return !passStillCharCtr || ZVInGameShootBase::OnInit();
}

// The thrower feints, which gives the stealer its head start.
void ZVInGamePassSteal::OnActionShoot(Done done) {
    SetHasBallChar(shooterCtr, true);
    shooterCtr->DirectShoot(catcherCtr, damageInfo->offenceType, {});
    const auto release = [this, done] {
        SetHasBallChar(nullptr, true);
        done();
    };
    // The stealer sets off 0.3 seconds after the feint begins, and the real throw follows 0.1
    // later. Setting off also cuts the path, so it must precede the release that leads to the
    // flight.
    after(0.3f, [this, release] {
        DoActionMovePassStill();
        after(0.1f, [this, release] { playThrow(release, [this] { idle(shooterCtr); }); });
    });
}

void ZVInGamePassSteal::DoActionMovePassStill() {
    // Reads the time from `OnInit`; the ball phase later overwrites it with its own.
    const float time = flightTime(handOf(shooterCtr), handOf(catcherCtr), ballMoveTime);
    endPathAtInterception();
    const Vec3 point = vecBallMovePosList.back();
    dash(passStillCharCtr, {point.x, placeOf(passStillCharCtr).y, point.z}, time);
    after(time, [this] {
        face(passStillCharCtr, ballCtr.get());
        idle(passStillCharCtr);
    });
}

// At the first point, or halfway between two, that lies deep enough in the stealer's half. The ball comes down there.
void ZVInGamePassSteal::endPathAtInterception() {
    std::vector<Vec3>& path = vecBallMovePosList;
    path.pop_back();  // there the receiver would hide the stealer
    const auto endAt = [&](size_t index, Vec3 point) {
        path.resize(index + 1);
        path.back() = {point.x, centreOf(passStillCharCtr).y, point.z};
    };
    // For a path with x at -4, -2, 0, 2, 4, 6, a stealer at positive x and a reach of 2.5, the
    // point at 2 fails but the midpoint at 3 passes. It replaces the point at 2, which leaves -4,
    // -2, 0, 3.
    const float reach = engine::globalRandom().between(0.5f, 7);
    const float side = placeOf(passStillCharCtr).x >= 0 ? 1 : -1;
    for (size_t i = 0; i + 1 < path.size(); ++i)
        for (const Vec3 point : {path[i], engine::lerp(path[i], path[i + 1], 0.5f)})
            if (point.x * side > reach) return endAt(i, point);
    // Nothing lay deep enough, for instance because the pass stays in the other half. The last
    // remaining point then serves, lowered to the stealer's centre.
    endAt(path.size() - 1, path.back());
}

// The stealer has the ball in its hands a moment after the flight.
void ZVInGamePassSteal::OnActionBallMove(Done done) {
    // The phase ends 0.1 seconds before the tween does. `takeBall` uses up that rest before it
    // stops the tween and hides the ball.
    ballMoveTime = 0.6f;
    readyBallObject();
    after(0, [this, done] {
        flyAlongPath(true);
        after(0.5f, done);
    });
}

void ZVInGamePassSteal::OnActionCatchFinishInit() {
    turnRefereeTo(catcherCtr);
    if (cameraCtr && cameraCtr->object().worldPosition().z > 8) zoomOn(objectOf(catcherCtr.get()));
}

void ZVInGamePassSteal::OnActionCatchFinish(Done done) {
    face(shooterCtr, catcherCtr.get());
    face(catcherCtr, shooterCtr.get());
    face(passStillCharCtr, ballCtr.get());
    idle(shooterCtr);
    // The catcher still grabs for the ball, with a hop of 0.5 towards x = 0 and back. That runs
    // alongside `takeBall`, whose last timer is the one that reports the end.
    after(0, [this, done] {
        const Vec3 place = placeOf(catcherCtr);
        play(catcherCtr, "catch pass");
        put(catcherCtr, place + Vec3{place.x > 0 ? -0.5f : 0.5f, 0, 0});
        slide(catcherCtr, place, 0.3f, Ease::InBack);
        after(0.3f, [this, place] {
            put(catcherCtr, place);
            idle(catcherCtr);
        });
        takeBall(done);
    });
}

void ZVInGamePassSteal::takeBall(Done done) {
    SetHasBallChar(passStillCharCtr, true);
    play(passStillCharCtr, "pass steal");
    after(0.1f, [this] {
        engine::stopTweens(ballCtr);
        showBallObject(false);
        showHandBall(passStillCharCtr, true);
        if (passStillCharCtr) passStillCharCtr->view->DoShowFxSteal();
    });
    after(0.8f, [this, done] {
        if (passStillCharCtr) {
            passStillCharCtr->view->DoAnimationWin();
            passStillCharCtr->UpdateSkillActionEvent(eSkillActiveActionEventType::Steal, skillInvokeObj);
        }
        done();
    });
}

}  // namespace zorvane
