/*
 * Moves the ball between players and tells the stage how far the throw has come. Lobs and passes
 * run as routines along a path, while a shot is a straight tween with timers beside it. Flights
 * usually begin with takeFrom(), which frees the ball from its holder, and most end by giving it
 * to the catcher. The stage's ShootType and BeshotType decide which look, speed and ending apply.
 */
#include "game/devtools/prototype/ball_controller.h"

#include "engine/motion/smooth.h"
#include "engine/motion/tween.h"
#include "game/devtools/prototype/stage_manager.h"
#include "game/match/timing/delays.h"

namespace zorvane {

using namespace engine;

COMPONENT(BallController)

namespace {

StageManager& stage() { return *StageManager::Instance(); }
Vec3 handOf(const PlayerRef& player) { return player->view->goBall->worldPosition(); }

}  // namespace

void BallController::playSound() {
    // Hidden first, because showing an object that is already on would not start the sound again.
    hide(sound);
    show(sound);
}

void BallController::takeFrom(const PlayerRef& holder) {
    if (holder) holder->SetHasBall(false);
    // Keeps the ball where it is in the world while it leaves the hand. The scale is then reset,
    // since the former parent may have changed it.
    object().setParent(nullptr, Keep::World);
    object().setScale({1, 1, 1});
}

void BallController::MoveBallUpside() {
    delays(this, {{0.4f, [this] { show(fxJumpBall), playSound(); }}, {1, [this] { hide(fxJumpBall); }}});
}

// The arguments are taken by value because the routine lives on after the call. Progress is a
// member, so two flights must not overlap.
Routine BallController::CoFly(std::vector<Vec3> waypoints, Ref<Object> look, float speed) {
    show(look);
    for (currentPathPercent = 0; currentPathPercent < 1;) {
        currentPathPercent += frameTime() * speed;
        // The last step may overshoot, for example to 1.02, and is cut to 1 so that the ball ends
        // exactly on the last point.
        object().setWorldPosition(alongPath(waypoints, std::min(currentPathPercent, 1.f)));
        co_await nextFrame();
    }
    hide(look);
}

Routine BallController::CoLob(Vec3 from, float height, Vec3 to, PlayerRef catcher) {
    const std::vector<Vec3> arc{from, {to.x * 0.5f, height, to.z * 0.5f}, to + Vec3{0, 1, 0}};
    // At speed 1 the flight takes a second. The catcher has the ball only after that.
    co_await CoFly(arc, goNormalShoot, 1);
    catcher->SetHasBall(true);
    playSound();
}

void BallController::MoveBallWithCurve(const PlayerRef& catcher) {
    // Either of the two may be holding the ball, and takeFrom() accepts null.
    takeFrom(stage().Current_Thrower1);
    takeFrom(stage().Current_Catcher);
    run(MoveWithCurve(catcher));
}

Routine BallController::MoveWithCurve(PlayerRef catcher) { return CoLob({0, 1, 10}, 5, catcher->place(), catcher); }

Routine BallController::MoveToSpot(Vec3 pos, PlayerRef catcher) {
    const PlayerRef holder = stage().Current_Thrower1;
    takeFrom(holder);
    // Without a thrower the lob starts from where the ball is.
    co_await CoLob(holder ? holder->place() : object().worldPosition(), 7, pos, catcher);
}

Routine BallController::MoveByPath(std::vector<Vec3> waypointArray, PlayerRef) {
    // Nobody receives the ball here; the routine just ends with the path.
    takeFrom(stage().Current_Thrower1);
    co_await CoFly(std::move(waypointArray), goTeamPassShoot, addPathValue);
}

Routine BallController::PassWithCurve(PlayerRef shooter, PlayerRef catcher) {
    shooter->SetHasBall(false);
    // Players at x -6 and x 2 put the middle at x -2, at a height of 3.
    const Vec3 middle = lerp(shooter->place(), catcher->place(), 0.5f);
    const std::vector<Vec3> arc{
        shooter->view->goCenter->worldPosition(), {middle.x, 3, middle.z}, catcher->view->goCenter->worldPosition()};
    co_await CoFly(arc, goNormalShoot, 1.5f);
    playSound();
    // The ball goes straight under the catcher's hand, at its origin, without SetHasBall().
    object().setParent(catcher->view->goBall, Keep::Local);
    object().setPosition({});
}

void BallController::PassToPlayer(const PlayerRef& shooter, const PlayerRef& catcher) {
    if (stage().ShootType >= ShootType::DOUBLE) return;  // these actions move the ball themselves
    stage().DirectingStep = DirectingStep::Ball;
    takeFrom(shooter);
    run(PassWithCurve(shooter, catcher));
}

void BallController::ShootToPlayer(const PlayerRef& shooter, const PlayerRef& catcher) {
    using enum ShootType;
    if (stage().ShootType == DOUBLE && shooter == stage().Current_Thrower2) return;  // two throw one ball
    takeFrom(shooter);
    object().setAngles(facingAngles(shooter->IsLeftTeam));
    object().setWorldPosition(handOf(shooter));
    stage().DirectingStep = DirectingStep::Ball;

    const ShootType type = stage().ShootType;
    // Over a distance of 20 a normal shot takes 1.4 seconds and a power shot 1. The other types
    // take 3 seconds at any distance.
    const float reach = 0.1f * (catcher->place() - handOf(shooter)).length();
    const float time = type == NORMAL ? reach * 0.7f : type == POWER ? reach * 0.5f : 3;
    if (type != SPECIAL)
        goCurrentShoot = type == POWER ? goPowerShoot : type == TEAMATTACK ? goTeamPassShoot : goNormalShoot;
    show(goCurrentShoot);

    // Fixed at the launch: the ball does not follow a catcher who moves.
    const Vec3 target = handOf(catcher);
    moveTo(object(), target, {.time = time, .ease = Ease::Linear});
    // The second timer, a second after arrival, clears the effects. For an avoided shot it is also
    // what hides the ball's look, as arrive() returns early then.
    delays(this, {{time, [=, this] { arrive(shooter, catcher, target, time); }},
                  {time + 1, [this] { hide(goCurrentShoot), hide(fxCurrentHit); }}});
}

void BallController::arrive(const PlayerRef& shooter, const PlayerRef& catcher, Vec3 target, float flightTime) {
    stage().DirectingStep = DirectingStep::Catcher;
    stage().Current_Catcher->ReceiveShoot(stage().Current_Thrower1, stage().ShootType);
    // An avoided ball flies on for twice the distance in twice the time, so its speed stays the
    // same. Nobody gets it.
    if (stage().BeshotType == BeshotType::Avoid)
        return moveTo(object(), target + (handOf(catcher) - handOf(shooter)) * 2,
                      {.time = 2 * flightTime, .ease = Ease::Linear});
    catcher->SetHasBall(true);
    playSound();
    hide(goCurrentShoot);
    // Relies on the order of ShootType: NORMAL and POWER show the normal hit, the later types the
    // power hit.
    fxCurrentHit = stage().ShootType <= ShootType::POWER ? fxNormalHit : fxPowerHit;
    show(fxCurrentHit);
}

}  // namespace zorvane
