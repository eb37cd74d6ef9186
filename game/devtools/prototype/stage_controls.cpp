/*
 * Turns touches into targets and aims, rates a tap on a gauge, and counts down the play clock and
 * the input clock. Target marking and the input clock depend on the state of StageManager: both
 * work only in WaitInput. When the input clock is spent, control goes back to the manager, through
 * TimeOver in attack or through InputEnd in defence. The gauge stands apart from this; its routine
 * moves a value frame by frame, and the setters keep the picture in step with it.
 */
#include "game/devtools/prototype/stage_controls.h"

#include "engine/base/format.h"
#include "engine/widgets/touch.h"
#include "game/devtools/prototype/stage_manager.h"
#include "game/match/timing/delays.h"

namespace zorvane {

using namespace engine;

COMPONENT(CameraController)
COMPONENT(InputControllerView)
COMPONENT(InputController)
COMPONENT(TimingController)
COMPONENT(TimeSystemController)
COMPONENT(ZorvaneRefereeAnimation)

namespace {

constexpr float kClocksStart = 15, kLimitTick = 0.1f;

PlayerRef playerOf(const Ref<Object>& hit) { return hit ? hit->get<PlayerController>() : nullptr; }

}  // namespace

Ref<CameraController> CameraController::Instance() { return world().first<CameraController>(); }

void CameraController::StartGameReady() {
    if (const auto animator = object().get<Animator>()) animator->setEnabled(true);
}

void CameraController::FocusTargetWithFov(const Ref<Object>& target, float value) {
    if (target) Target = target;
    ChangeFov(value);
}

void InputController::update() {
    const auto pointer = heldPointer();
    const auto stage = pointer ? StageManager::Instance() : nullptr;
    // A missing pointer leaves stage null too, which is why the pointer can be dereferenced below.
    // While the finger stays down the test is repeated, so a drag across players moves the mark
    // along.
    if (!stage || stage->State() != StageState::WaitInput) return;
    const PlayerRef player = playerOf(touches().objectAt(*pointer));
    if (!player || !player->IsInner) return;
    player->IsLeftTeam ? stage->SetCurrentTargetAlly(player) : stage->SetCurrentTargetEnemy(player);
}

void InputController::ProcessTouchInput() {
    const auto pointer = heldPointer();
    if (!pointer) {
        SetPlayerBefore(nullptr);
        aimAt(nullptr);
        return hide(line);
    }
    const Ref<Object> hit = touches().objectAt(*pointer);
    const PlayerRef player = playerOf(hit);
    // An aim can begin only on the player who has the ball; until the finger finds him nothing is
    // selected.
    if (!playerBefore) {
        if (!player || !player->HasBall()) return;
        SetPlayerBefore(player);
        show(line);
        if (line) line->setWorldPosition(player->place());
    } else if (!hit) {
        aimAt(nullptr);
    } else if (player && player != playerBefore && (player->IsInner || hit->tag() == playerBefore->object().tag())) {
        // An inner player of either team can be aimed at, an outer one only if he shares the
        // holder's tag. A hit that fits neither case keeps the former aim, while hitting nothing
        // at all drops it.
        aimAt(player);
    }
}

void InputController::aimAt(const PlayerRef& player) {
    if (playerAfter) playerAfter->SetIsSelected(false);
    SetPlayerAfter(player);
    if (player) player->SetIsSelected(true);
}

void InputController::SetPlayerBefore(PlayerRef player) {
    playerBefore = player;
    if (view) show(view->leftPanel, bool(player));
}

void InputController::SetPlayerAfter(PlayerRef player) {
    playerAfter = player;
    if (view) show(view->rightPanel, bool(player));
}

void TimingController::SetProgressValue(float value) {
    progressValue = value;
    if (trBall) trBall->setPosition({10 * value, 0, 0});
    if (clipBall) clipBall->setFill(value);
    // The circle has scale 2.5 at value 0, 0.25 at 0.9 and none at 1; at 0.9 the ball stands at x
    // = 9.
    if (trCircle) trCircle->setScale(Vec3{1, 1, 1} * ((1 - value) * 2.5f));
}

void TimingController::SetTimingRating(zorvane::TimingRating rating) {
    timingRating = rating;
    show(Sprite_RatingBad, rating == TimingRating::BAD);
    show(Sprite_RatingGood, rating == TimingRating::GOOD);
    show(Sprite_RatingPerfect, rating == TimingRating::PERFECT);
    show(Sprite_RatingMiss, rating == TimingRating::MISS);
}

Routine TimingController::CoRun(int slowing, TimingBands bands, float linger) {
    object().setActive(true);
    SetProgressValue(0);
    // With the default fields, a slowing of 200 gives 1.8 a second, and from 500 upwards the
    // minimum of 1.5 holds.
    const float speed = std::max(progressAmountMinimum, progressAmountDefault - 0.001f * static_cast<float>(slowing));
    timingStatus = TimingStatus::PROGRESS;
    // The tap is looked for after the frame wait, so the rating that remains belongs to the last
    // position set before it. Without a tap, a MISS ends the run.
    while (timingStatus == TimingStatus::PROGRESS && !pointerWentDown()) {
        SetProgressValue(progressValue + speed * frameTime());
        SetTimingRating(bands.rate(progressValue));
        if (timingRating == TimingRating::MISS) timingStatus = TimingStatus::READY;
        co_await nextFrame();
    }
    timingStatus = TimingStatus::READY;
    if (linger > 0) co_await seconds(linger);
    object().setActive(false);
}

std::string clockText(int seconds) { return format("{0:00}:{1:00}", seconds / 60, seconds % 60); }

void TimeSystemController::started() {
    // Read once, so switching auto play on later does not start the clocks from here.
    if (!StageManager::Instance()->IsAutoPlay) return;
    delay(this, kClocksStart, [this] {
        ResetLimitTime();
        run(RunPlayTime());
        run(RunLimitTime());
    });
}

void TimeSystemController::SetTotalPlayTime(int value) { setText(Label_PlayTime, clockText(totalPlayTime = value)); }

void TimeSystemController::SetCurrLimitTime(float value) {
    currLimitTime = value;
    // With 5 left of 20 the gauge shows 0.25. Without a limit it is empty, and nothing is divided
    // by zero.
    setValue(SliderInputGauge, initLimitTime > 0 ? value / initLimitTime : 0);
}

void TimeSystemController::OnTeamPhaseChanged(bool isAttaking) {
    setSprite(SpriteInputGauge, isAttaking ? "timegage_Attack" : "timegage__Defence");
}

Routine TimeSystemController::RunPlayTime() {
    for (;;) {
        co_await seconds(1);
        SetTotalPlayTime(totalPlayTime - 1);
    }
}

Routine TimeSystemController::RunLimitTime() {
    for (const auto stage = StageManager::Instance();;) {
        co_await seconds(kLimitTick);
        // The input clock stands still while a scene plays or the teams line up.
        if (stage->State() != StageState::WaitInput) continue;
        SetCurrLimitTime(currLimitTime - kLimitTick);
        if (currLimitTime > 0) continue;
        // In attack the turn is lost, so the clock is refilled and the ball changes sides. In
        // defence InputEnd lets the manager roll the enemy's move, and the refill comes with
        // CleanupProcess.
        if (stage->IsAttackPhase()) {
            ResetLimitTime();
            stage->TimeOver();
        } else {
            stage->SetState(StageState::InputEnd);
        }
    }
}

}  // namespace zorvane
