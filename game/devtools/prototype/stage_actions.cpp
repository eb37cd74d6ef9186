/*
 * Runs passes, shots and joint attacks as coroutines that keep players, ball and camera in step.
 * An action names the catcher before the ball is thrown, because the end of the throw animation
 * reads Current_Catcher. Shots then wait for DirectingStep to reach the ball and the catcher, and
 * end in resolveShot unless a plain shot was dodged. Passes and chosen shots are reported through
 * onPassed and onShotChosen. The throwers, the catcher and the step are shared by all actions, so
 * two running at once would disturb each other.
 */
#include "engine/motion/tween.h"
#include "game/devtools/prototype/stage_manager.h"
#include "game/devtools/prototype/stage_manager_view.h"

namespace zorvane {

using namespace engine;

namespace {

using Players = StageManager::Players;

// kBeside keeps the second thrower of a double shot from standing on the same spot as the first.
constexpr Vec3 kDoubleSpot{-1.5f, 0, 5}, kBeside{0.3f, 0, 0.3f};
// Place number and meeting spot, in the order in which the ball goes round. The first entry also
// makes the final shot, and the laps of CoTeamPass refer to entries by index.
constexpr std::pair<int, Vec3> kTeamPassPlaces[] = {
    {1, {-1.5f, 0, 7}}, {6, {9, 0, 4}}, {4, {-1.5f, 0, 1}}, {5, {4, 0, 13}}, {7, {3.5f, 0, -4}}};
struct Lap {
    float speed;
    size_t tappedAt;  // among the five
    Ref<TimingController> circle;
    // A reference to the stage's own member, so the rating outlives the lap.
    TimingRating& result;
};

Spotlight::Objects figuresOf(const Players& players) {
    Spotlight::Objects figures;
    for (const PlayerRef& player : players) figures.push_back(player->view->goPlayerFront);
    return figures;
}

std::vector<Vec3> placesOf(const Players& players) {
    std::vector<Vec3> places;
    for (const PlayerRef& player : players) places.push_back(player->place());
    return places;
}

// Needs the same players in the same order as when placesOf took the places.
void putBack(const Players& players, const std::vector<Vec3>& places) {
    for (size_t i = 0; i < players.size(); ++i) players[i]->object().setWorldPosition(places[i]);
}

}  // namespace

// Adds the numeric values of the three ratings: 9 is PERFECT, 6 to 8 GOOD, 1 to 5 BAD, and a sum
// outside 1 to 9 MISS. Values of 3, 2 and 1 make 6 and so GOOD.
TimingRating combinedRating(const std::array<TimingRating, 3>& laps) {
    using enum TimingRating;
    int sum = 0;
    for (const TimingRating lap : laps) sum += static_cast<int>(lap);
    return sum < 1 || sum > 9 ? MISS : sum == 9 ? PERFECT : sum >= 6 ? GOOD : BAD;
}

// A short flight may have ended before its beginning is seen.
Wait StageManager::reached(zorvane::DirectingStep step) {
    // Relies on the steps being numbered in the order of the flight. A shot must set the step back
    // to Shooter first, or the value left by the last shot would end the wait at once.
    return until([this, step] { return DirectingStep >= step; });
}

void StageManager::resolveShot() {
    run(CleanupProcess(Current_Catcher->DamageHandlingProcess(Current_Thrower1, ShootType, BeshotType)));
}

Routine StageManager::Attack(PlayerRef shooter) {
    // Without a shooter, or with one who already has the ball, the shot is announced at once.
    // Otherwise the ball is handed over first, so that Current_Thrower1 is the shooter when
    // onShotChosen runs.
    if (shooter && shooter != Current_Thrower1) co_await HandOver(shooter);
    onShotChosen();
}

Routine StageManager::HandOver(PlayerRef shooter) {
    // Must precede PlayPass, since OnPassEnd sends the ball to this player and does nothing
    // without one.
    Current_Catcher = shooter;
    Current_Thrower1->PlayPass(shooter);
    focusBall(18);
    co_await seconds(1);
    Current_Thrower1 = Current_Catcher;
    Current_Thrower1->SetHasBall(true);
    focus(Current_Thrower1, 18);
}

Routine StageManager::Pass(PlayerRef catcher) {
    if (!catcher) co_return;
    Current_Catcher = catcher;
    AttackType = AttackType::Pass;
    Current_Thrower1->PlayPass(catcher);
    focusBall(18);
    co_await seconds(1);
    // The thrower is still the old one here; making the catcher the new thrower is left to whoever
    // handles onPassed.
    onPassed();
}

Routine StageManager::Shoot(PlayerRef catcher) {
    Current_Catcher = catcher;
    if (ShootType == ShootType::NORMAL) AttackType = AttackType::NormalShoot;
    if (ShootType == ShootType::POWER) AttackType = AttackType::PowerShoot;
    DirectingStep = DirectingStep::Shooter;
    focus(Current_Thrower1, 12);
    Current_Thrower1->DirectShoot(catcher, ShootType);
    co_await reached(DirectingStep::Ball);
    focusBall(18);
    co_await reached(DirectingStep::Catcher);
    focus(catcher, 18);
    // A dodged shot has no one to judge, so play restarts instead of going through the cleanup.
    BeshotType == BeshotType::Avoid ? restartWith(!catcher->IsLeftTeam, 1) : resolveShot();
}

// The throwers alone, then the ball alone from the side, then the catcher alone.
Routine StageManager::CoBigShot(Players throwers, float yaw) {
    DirectingStep = DirectingStep::Shooter;
    focus(throwers.front(), 15);
    Spotlight spotlight(CamController, object(), figuresOf(throwers));
    spotlight.light({&Ball->object()});
    co_await reached(DirectingStep::Ball);

    focusBall(10);
    CamController->RotateCamY(yaw);
    spotlight.dim(figuresOf(throwers));
    co_await seconds(1.5f);

    // A pair gets the whole camera reset here. A single thrower gets only the yaw back, and
    // SpecialShoot resets the rest afterwards.
    throwers.size() > 1 ? CamController->ResetCamTransform() : CamController->RotateCamY(0);
    spotlight.dim({&Ball->object()});
    spotlight.light(figuresOf({Current_Catcher}));
    focus(Current_Catcher, 10);
    co_await seconds(3);
}

Routine StageManager::SpecialShoot(PlayerRef catcher) {
    Current_Catcher = catcher;
    AttackType = AttackType::SpecialShoot;
    Current_Thrower1->DirectShoot(catcher, ShootType);
    // The player has no throw of his own for these, and would keep the ball.
    if (ShootType >= ShootType::SPECIAL) Current_Thrower1->trigger("SpecialShoot");
    co_await CoBigShot({Current_Thrower1}, 30);
    CamController->ResetCamTransform();
    co_await reached(DirectingStep::Catcher);
    focus(catcher, 18);
    resolveShot();
}

Routine StageManager::DoubleShoot(PlayerRef catcher) {
    // Both throwers come from the left team's first two entries; with fewer the routine ends
    // before it has changed anything.
    if (LeftPlayerList.size() < 2) co_return;
    const Players pair{LeftPlayerList[0], LeftPlayerList[1]};
    // Taken before the pair moves off, as these are the places they are put back to.
    const std::vector<Vec3> homes = placesOf(pair);
    Current_Catcher = catcher;
    AttackType = AttackType::DoubleShoot;
    ShootType = ShootType::DOUBLE;
    Current_Thrower1->trigger("Pass");
    pair[0]->Move(kDoubleSpot);
    pair[1]->Move(kDoubleSpot + kBeside);
    // The throw must not start until the ball has reached the meeting spot.
    co_await Ball->MoveToSpot(kDoubleSpot, pair[0]);

    Current_Thrower1 = pair[0];
    Current_Thrower2 = pair[1];
    for (const PlayerRef& thrower : pair) thrower->trigger("DoubleShoot");
    co_await CoBigShot(pair, -60);
    // They return in one jump, after CoBigShot has moved the view to the catcher.
    putBack(pair, homes);
    co_await reached(DirectingStep::Catcher);
    focus(catcher, 18);
    resolveShot();
}

Routine StageManager::CoTeamPass(Players five) {
    // Each lap has its own speed, timing circle and result. The circle appears over the first,
    // second and fourth player in turn, as the index counts from 0.
    const Lap laps[] = {{0.5f, 0, TimingSystemCircle1, TeamPassRateResult1},
                        {0.7f, 1, TimingSystemCircle2, TeamPassRateResult2},
                        {1, 3, TimingSystemCircle3, TeamPassRateResult3}};
    std::vector<Vec3> path = placesOf(five);
    // Closes the round: five players give six points, and the ball ends with the first, who
    // shoots.
    path.push_back(path.front());
    for (int slot = 0; const Lap& lap : laps) {
        // The passes start 0.2 seconds apart, the fifth at 0.8, and all are queued before the ball
        // sets off.
        for (size_t i = 0; i < five.size(); ++i) five[i]->trigger("Pass", 0.2f * static_cast<float>(i));
        Ball->addPathValue = lap.speed;
        co_await Ball->MoveByPath(path, Current_Catcher);
        // Only in the attack phase is the circle run and waited for; otherwise the lap takes the
        // rating the circle already holds.
        if (isAttackPhase) co_await lap.circle->ProgressTimingGaugeCircle(100, path[lap.tappedAt] + Vec3{0, 1, 0});
        lap.result = lap.circle->TimingRating();
        mgrView->ShowTeamPassRate(lap.result, ++slot);
        CamController->Shake();
    }
    co_await mgrView->CoMergeTeamPassRates(
        combinedRating({TeamPassRateResult1, TeamPassRateResult2, TeamPassRateResult3}));
}

Routine StageManager::TeamAttack(PlayerRef catcher) {
    Players five;
    for (const auto& [place, spot] : kTeamPassPlaces) five.push_back(playerAt(true, place));
    // One empty place is enough to give up, and this is checked before the state or any player is
    // touched.
    if (!catcher || std::ranges::count(five, PlayerRef()) > 0) co_return;
    SetState(StageState::GameProgress);
    AttackType = AttackType::TeamAttack;
    Current_Catcher = catcher;
    focus(catcher, 18);
    // Makes the first of the five the thrower and takes the ball from the previous one in a single
    // step, while that one is still known.
    std::exchange(Current_Thrower1, five[0])->SetHasBall(false);
    const std::vector<Vec3> homes = placesOf(five);
    for (size_t i = 0; i < five.size(); ++i) five[i]->Move(kTeamPassPlaces[i].second);
    co_await seconds(1);
    {
        // The inner block ends the spotlight before the camera is reset and the players are put
        // back.
        Spotlight spotlight(CamController, object(), figuresOf(five));
        spotlight.light({catcher->view->goPlayerFront, &Ball->object()});
        co_await CoTeamPass(five);

        DirectingStep = DirectingStep::Shooter;
        focus(five[0], 10);
        five[0]->trigger("Shoot");
        co_await reached(DirectingStep::Ball);
        focusBall(10);
        spotlight.dim(figuresOf(five));
        spotlight.dim(figuresOf({catcher}));
        co_await seconds(3);
        spotlight.light(figuresOf({catcher}));
        co_await seconds(2);
    }
    CamController->ResetCamTransform();
    putBack(five, homes);
    co_await reached(DirectingStep::Catcher);
    resolveShot();
}

// Runs on fixed times, six seconds in all, instead of waiting for DirectingStep, and judges nobody
// out.
Routine StageManager::Skill(PlayerRef target) {
    AttackType = AttackType::Skill;
    Current_Thrower1->DirectShoot(target, ShootType);
    focus(Current_Thrower1, 14);
    {
        const Spotlight spotlight(CamController, object(), {&Current_Thrower1->object(), &target->object()});
        co_await seconds(4);
        focus(target, 14);
        co_await seconds(1);
    }
    co_await seconds(1);
    // The time limit is renewed before the state changes, so that input in the attack phase opens
    // with a fresh limit.
    TimeSystem->ResetLimitTime();
    SetState(isAttackPhase ? StageState::WaitInput : StageState::InputEnd);
}

}  // namespace zorvane
