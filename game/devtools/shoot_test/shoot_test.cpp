/*
 * Stages one shot from button to catch. A press starts ShootProcess, which names the sides, gives
 * the ball its type and starts the shooter's animation; the flight begins only when OnShootEnd is
 * called on the shooter. The ball then sets actStep to Ball, which is what the waiting routine
 * looks for before it moves the camera. On arrival the ball shows a hit and tells the catcher, and
 * the routine sets actStep back to Ready to let the next shot in.
 */
#include "game/devtools/shoot_test/shoot_test.h"

#include "engine/base/numbers.h"
#include "engine/layouts/template.h"
#include "engine/motion/tween.h"
#include "game/match/combat/body_markers.h"
#include "game/match/effects/effect_controller.h"
#include "game/match/effects/fx_parts.h"
#include "game/match/effects/zorvane_fx_setting_object.h"
#include "game/match/timing/delays.h"
#include "game/ui/widgets/ui_icon_title_value_pattern_object.h"

namespace zorvane {

using namespace engine;

COMPONENT(TestPlayerController)
COMPONENT(TestBallManager)
COMPONENT(TestCameraController)
COMPONENT(TestTimingController)
COMPONENT(TestTeamPassManager)
COMPONENT(TestActManager)

namespace {

// Added to the shooter's position for a power shot and subtracted again afterwards, so both uses
// must share this one value.
constexpr Vec3 kRunUp{4, 0, 0};

// Falls back on the character's own position when its body has no active marker of this kind, so
// callers get a point either way.
template <class Marker>
Vec3 pointOf(const Object& character) {
    const auto marker = character.getBelow<Marker>(Search::ActiveOnly);
    return (marker ? marker->object() : character).worldPosition();
}

// A type without a row here leaves its effect at the character's own position.
constexpr std::pair<eFxPosType, Vec3 (*)(const Object&)> fxSettingTypeParserTable_2[] = {
    {eFxPosType::Char_Head, pointOf<DummyHead>},
    {eFxPosType::Char_Body, pointOf<DummyBody>},
    {eFxPosType::Char_Arm, pointOf<DummyArmLeft>},
    {eFxPosType::Char_Center, pointOf<DummyCenter>},
    {eFxPosType::Char_ShootThrow, pointOf<DummyShootThrow>},
};

}  // namespace

void TestPlayerController::wear(std::string_view bodyTemplate, float tilt, bool isFlipped) {
    // The worn body is expected to be child 0, so a new body replaces the old one instead of
    // standing beside it.
    if (const Ref<Object> former = object().child(0)) former->destroyNow();
    const Ref<Object> body = instantiate(bodyTemplate, &object());
    if (!body) return;
    // A negative x scale mirrors the body.
    body->setTransform({.angles = {tilt, 0, 0}, .scale = {isFlipped ? -1.f : 1.f, 1, 1}});
    ani = body->get<Animator>();
    partIndicator = body->get<ZorvanePartIndicatorFront>();
}

void TestPlayerController::trigger(std::string name) {
    if (ani) ani->trigger(std::move(name));
}

// Starts the movement only. The ball stays where it is until OnShootEnd.
void TestPlayerController::AnimationShoot(ShootType shotType) {
    if (shotType == ShootType::NORMAL) trigger("Shoot");
    if (shotType == ShootType::POWER) {
        // PowerShoot is triggered as the one-second run ends, and the run-up is taken back later,
        // so an x of 0 goes to 4 and returns to 0 for the next shot.
        moveTo(object(), object().position() + kRunUp, {.time = 1});
        trigger("Run");
        delays(this, {{1, [this] { trigger("PowerShoot"); }},
                      {3.5f, [this] { object().setPosition(object().position() - kRunUp); }}});
    }
    if (shotType != ShootType::SPECIAL) return;
    if (specialShootId == 1) trigger("SpecialShoot");
    if (specialShootId == 2) trigger("SpecialShoot2");
    if (partIndicator) run(partIndicator->ChangeSprite(0.3f, color));
}

// Both managers are tested here because ShootToPlayer uses the act manager without a test of its
// own.
void TestPlayerController::OnShootEnd() {
    if (TestBallManager::i() && TestActManager::i())
        TestBallManager::i()->ShootToPlayer(this, TestActManager::i()->current_Catcher);
}

void TestPlayerController::OnShowFxForPrefab(const std::string& effect) {
    if (const Ref<Object> made = effect.empty() ? nullptr : instantiate(effect, &object())) DoShowCharAniFx(made);
}

void TestPlayerController::DoShowCharAniFx(const Ref<Object>& effectObject) {
    // Detached first, so the effect stays in the world where it started and does not move with the
    // character. The character's position is the default that a row of the table may then replace.
    effectObject->setParent(nullptr, Keep::World);
    effectObject->setWorldPosition(object().worldPosition());
    for (const auto& [type, point] : fxSettingTypeParserTable_2)
        if (type == ZorvaneFxSettingObject::GetFxPosType(effectObject)) effectObject->setWorldPosition(point(object()));
    // The effect may be gone before its duration has run out, hence the test in the callback.
    EffectController::DoFxFinishDuration(effectObject, 0, [effectObject] {
        if (effectObject) effectObject->destroy();
    });
}

// Searches the world on every call and may find nothing, so callers test the result or rely on a
// test made earlier in the shot.
Ref<TestBallManager> TestBallManager::i() { return world().first<TestBallManager>(); }

void TestBallManager::ShootToPlayer(const Ref<TestPlayerController>& shooter,
                                    const Ref<TestPlayerController>& catcher) {
    object().setAngles(facingAngles(shooter->isAlly));
    // Releases whoever waits in ballLaunched(). It comes before the early return below, so the
    // director goes on even if there is no object to fly.
    TestActManager::i()->actStep = DirectingStep::Ball;
    object().setWorldPosition(pointOf<DummyCenter>(shooter->object()));

    // Flight time grows with distance: over 10 units a normal shot takes 1 s and a power shot 0.7
    // s, while a special shot takes 3 s at any distance.
    const float reach = 0.1f * (catcher->object().worldPosition() - object().worldPosition()).length();
    const std::pair<Ref<Object>, float> flights[] = {
        {goNormalShoot, reach}, {goPowerShoot, reach * 0.7f}, {goSpecialShoot, 3}};
    float time = 0;
    // The type is the index, so the rows above must stay in the order of the enum's values. A type
    // beyond SPECIAL keeps the object of the shot before it, with a time of 0.
    if (shootType <= ShootType::SPECIAL) std::tie(goCurrentShoot, time) = flights[static_cast<int>(shootType)];
    if (!goCurrentShoot) return;
    show(goCurrentShoot);
    moveTo(object(), pointOf<DummyCenter>(catcher->object()), {.time = time, .ease = Ease::Linear});
    // Waits exactly as long as the move takes, so the hit and the catch fall on the ball's
    // arrival.
    delay(this, time, [this, catcher] {
        hide(goCurrentShoot);
        MakeSpecialHitEffect();
        catcher->OnCatchShoot();
    });
}

// Runs for each shot that lands, whatever its type. Without a template there is no effect, and the
// catch still follows.
void TestBallManager::MakeSpecialHitEffect() {
    if (!hitSpecialTemplate) return;
    const Ref<Object> hit = world().copy(*hitSpecialTemplate, nullptr);
    hit->setPosition(object().worldPosition());
    show(hit);
    delay(this, 0.5f, [hit] { hit->destroy(); });
}

Ref<TestCameraController> TestCameraController::i() { return world().first<TestCameraController>(); }

void TestCameraController::FocusTargetWithFov(const Ref<Object>& target, float fov, float duration) {
    if (!cam || !target) return;
    ChangeFov(fov, duration);
    // An earlier move still under way would pull the camera against the new one.
    stopTweens(object(), "moveto");
    moveTo(object(), placeFor(*target),
           {.time = duration, .ease = Ease::Linear, .space = Space::World, .onEnd = [this, target] {
                if (target) Target = target;
            }});
}

void TestTimingController::SetProgressValue(float value) {
    progressValue = value;
    setValue(gaugeBar, value);
    // The circle closes in as the value rises: 0 gives a width of 600, 0.25 gives 450, and 1 or
    // more gives 0. The height stays as it is.
    if (gaugeCircle)
        gaugeCircle->setSize(static_cast<float>(std::max(toInt((1 - value) * 600), 0)), gaugeCircle->height());
}

void TestTimingController::SetTimingRating(zorvane::TimingRating rating) {
    timingRating = rating;
    for (const Ref<Label>& label : {Label_timingRating1, Label_timingRating2}) setText(label, enumName(rating));
}

// One run of a gauge from 0 to a touch or a miss. The value, the rating and the status are
// members, so two runs at once on the same controller would disturb each other.
Routine TestTimingController::CoRun(TimingBands bands, Ref<Component> gauge) {
    SetProgressValue(0);
    timingStatus = TimingStatus::PROGRESS;
    // The touch is tested before the step, so it keeps the value already on display. The step is
    // per frame, which ties the gauge's speed to the frame rate.
    while (timingStatus == TimingStatus::PROGRESS && !pointerWentDown()) {
        SetProgressValue(progressValue + progressAmount);
        SetTimingRating(bands.rate(progressValue));
        // A miss ends the run without a touch, through the status that the loop tests.
        if (timingRating == TimingRating::MISS) timingStatus = TimingStatus::READY;
        co_await nextFrame();
    }
    timingStatus = TimingStatus::READY;
    // Leaves the result readable for a second before the gauge goes.
    co_await seconds(1);
    hide(gauge);
}

Routine TestTeamPassManager::PassOff() {
    loop = false;
    if (ball) hide(ball->goFiveStarPass);
    co_await nextFrame();
}

void TestActManager::ActionButtonObject::SetUIPattern(const Ref<UIIconTitleValuePatternObject>& pattern) const {
    if (!pattern) return;
    pattern->SetTitle(aniName);
    // The listener holds a copy of the button, so it works on after this object is gone.
    pattern->classInfo.onClickOneselfButtonListener = [button = *this] { button.PlayAnimation(); };
}

// Triggers no animation itself: it runs the listener 0.1 s later, and does nothing without a
// character.
void TestActManager::ActionButtonObject::PlayAnimation() const {
    if (charCtr) delay(charCtr.get(), 0.1f, onAniStartListener);
}

Ref<TestActManager> TestActManager::i() { return world().first<TestActManager>(); }

void TestActManager::started() {
    const auto camera = TestCameraController::i();
    if (playerTemplate.empty() || !camera) return;
    camera->object().setAngles({defaultCameraRotX, 0, 0});
    dress(playerTemplate, defaultCameraRotX);
    // dress() has just set the camera's Target to the shooter; it is held for 0.1 s and then
    // cleared.
    delay(this, 0.1f, [camera] { camera->Target = nullptr; });
}

void TestActManager::dress(std::string_view bodyTemplate, float shooterTilt) {
    // std::exchange returns the side that held the role until now, and that side puts the body on;
    // from here on playerAlly is the shooter, and below playerOpponent the catcher. Both roles
    // must be filled before the call.
    std::exchange(current_Shooter, playerAlly)->wear(bodyTemplate, shooterTilt, false);
    std::exchange(current_Catcher, playerOpponent)->wear(bodyTemplate, 0, true);
    look(centreOf(current_Shooter->object()), defaultCameraFOV);
}

void TestActManager::look(const Ref<Object>& target, float fov) {
    TestCameraController::i()->Target = target;
    TestCameraController::i()->ChangeFov(fov);
}

void TestActManager::press(const ShotButton& button) {
    if (button.specialShootId != 0) {
        current_Shooter->specialShootId = button.specialShootId;
        camRotateY = button.camRotateY;
    }
    run(button.isDefence ? ShootProcess(button.type, playerOpponent, playerAlly)
                         : ShootProcess(button.type, playerAlly, playerOpponent));
}

void TestActManager::OnButtonTeamPass() {
    useTeamPass = !useTeamPass;
    if (teamPassManager) run(useTeamPass ? teamPassManager->PassOn() : teamPassManager->PassOff());
}

// Ends when ShootToPlayer sets the step, or at once if it has done so already.
Wait TestActManager::ballLaunched() {
    return until([this] { return actStep == DirectingStep::Ball; });
}

Routine TestActManager::ShootProcess(ShootType shotType, Side shooter, Side catcher) {
    // Lets one shot run at a time: a call that comes while another is staged ends here without
    // touching the sides or the ball.
    if (actStep != DirectingStep::Ready || !TestBallManager::i() || !TestCameraController::i()) co_return;
    current_Shooter = shooter;
    current_Catcher = catcher;
    actStep = DirectingStep::Shooter;
    // Must be set before the animation starts, because the ball picks its object and flight time
    // by it when the body lets go.
    TestBallManager::i()->shootType = shotType;
    shooter->AnimationShoot(shotType);
    // Started without waiting, so the gauge runs beside the shot and a late touch does not hold it
    // up.
    if (shotType == ShootType::POWER) run(timingGauge->ProgressTimingGaugeBar());
    // Normal and power shots wait for the launch here; a special shot does its own waiting in
    // ActShoot.
    if (shotType <= ShootType::POWER) {
        co_await ballLaunched();
        TestCameraController::i()->Target = &TestBallManager::i()->object();
        co_await seconds(1);
    }
    if (shotType == ShootType::SPECIAL) co_await ActShoot();
    co_await seconds(1);
    look(centreOf(current_Shooter->object()), defaultCameraFOV);
    // Comes last, as it reopens the test at the top for the next shot.
    actStep = DirectingStep::Ready;
}

// Relies on ShootProcess for the two current sides and for having found the ball and the camera,
// which it uses untested.
Routine TestActManager::ActShoot() {
    const auto camera = TestCameraController::i();
    const Ref<Object> ball = &TestBallManager::i()->object();
    const Spotlight::Objects sides{&current_Shooter->object(), &current_Catcher->object()};
    look(centreOf(current_Shooter->object()), 14);
    Spotlight spotlight(camera, object(), sides);
    spotlight.light({ball});
    co_await seconds(1.5f);
    // The ball may leave during the 1.5 s above. The step stays at Ball until ShootProcess ends,
    // so the wait then passes straight through.
    co_await ballLaunched();

    // An ally's shot is timed on the bar, an opponent's on the circle.
    run(current_Shooter->isAlly ? timingGauge->ProgressTimingGaugeBar() : timingGauge->ProgressTimingGaugeCircle());
    show(goSpeedLine);
    look(ball, 10);
    camera->RotateCamY(camRotateY);
    spotlight.dim(sides);
    // As long as a special shot's flight, so the close view and the speed lines last until the
    // ball is caught.
    co_await seconds(3);

    camera->ResetCamTransform();
    hide(goSpeedLine);
}

}  // namespace zorvane
