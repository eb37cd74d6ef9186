/*
 * Moves the match's camera and keeps effects and a screen transition in front of its lens. While a
 * target is set, update() eases the position each frame towards the place where the target is
 * centred, and SetPosition() limits that move sideways. Zooms run as a tween named "valueto",
 * which has to be stopped before the view is set directly. Lens effects hang under one FX object
 * and are listed, so that Clear() can remove them together. created() must have run before, since
 * it records the place and the layers that Clear() restores.
 */
#include "game/match/lifecycle/zv_in_game_camera_controller.h"

#include "engine/base/lists.h"
#include "engine/motion/animator.h"
#include "engine/motion/appearance.h"
#include "engine/motion/smooth.h"
#include "engine/motion/tween.h"
#include "engine/widgets/widget.h"
#include "game/app/state/game_manager.h"
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/effects/effect_controller.h"
#include "game/match/effects/effects.h"
#include "game/match/lifecycle/screen_transition.h"
#include "game/match/lifecycle/zv_in_game_util.h"
#include "game/match/timing/delays.h"

namespace zorvane {

using engine::Action;
using engine::Vec3;
using ObjectRef = ZVInGameCameraController::ObjectRef;

COMPONENT(ZVInGameCameraController)
COMPONENT(ZVCamera)

namespace {

constexpr float kTilt = 20;
constexpr float kReach = 8;  // to either side of the centre line
constexpr float kDampTime = 0.15f;
constexpr float kTransitionTime = 2;

constexpr float defaultFov = 22;
constexpr float defaultFov_16x10 = 26;
constexpr float defaultFov_4x3 = 30;

std::string specialShootBgEffectPrefabName(eElementalType element) {
    switch (element) {
        case eElementalType::PASSION:
            return "StrikerSpeedLines";
        case eElementalType::COURAGE:
            return "DefenderSpeedLines";
        default:
            return "AttackerSpeedLines";
    }
}

}  // namespace

void ZVInGameCameraController::created() {
    MonoSingletonForOneScene::created();
    cam = object().get<engine::Camera>();
    startPos = object().worldPosition();
    if (cam) maskOrigin = cam->layerMask();
    fxParentObject = object().addChild("FX");
    // The usual view depends on the screen's shape, so it is worked out again after each change,
    // not only in enabled().
    engine::world().part<engine::Screen>().changed.connect(this, [this] { InitDefulatFov(); });
}

void ZVInGameCameraController::update() {
    // While no frame time passes, the camera stands still even with a target.
    if (!Target || !cam || engine::frameTime() <= 0) return;
    SetPosition(engine::smoothDamp(object().worldPosition(), placeCentredOn(*Target), velocity, kDampTime,
                                   engine::frameTime()));
}

// Where the camera has the target in its middle, at the same distance as now.
Vec3 ZVInGameCameraController::placeCentredOn(const engine::Object& target) const {
    // The middle of the view is taken at the target's own depth, and the camera shifts by the gap
    // between the two points. With the camera at x 0, that middle at x 1 and the target at x 3,
    // the result is x 2. The caller must have checked `cam`.
    const Vec3 point = target.worldPosition();
    return object().worldPosition() + (point - cam->fromViewport({0.5f, 0.5f, cam->toViewport(point).z}));
}

void ZVInGameCameraController::SetPosition(Vec3 inPosition) {
    // Only x is limited: -9.5 becomes -8, while y and z pass unchanged. A target far to the side
    // is therefore followed but not centred.
    inPosition.x = std::clamp(inPosition.x, -kReach, kReach);
    object().setWorldPosition(inPosition);
}

void ZVInGameCameraController::RotateCamY(float value) { object().setAngles({kTilt, value, 0}); }

void ZVInGameCameraController::ResetCamTransform() {
    SetPosition(startPos);
    RotateCamY(0);
}

// A narrower screen needs a wider view to show the whole court.
void ZVInGameCameraController::InitDefulatFov() {
    const engine::Screen& screen = engine::world().part<engine::Screen>();
    const float ratio = screen.width() / screen.height();
    // The bounds are tested from narrow to wide: 1024 by 768 is 1.33 and gives 30, 1280 by 800 is
    // 1.6 and gives 26, 1920 by 1080 is 1.78 and gives 22.
    applyFov = ratio < 1.6f ? defaultFov_4x3 : ratio < 1.7f ? defaultFov_16x10 : defaultFov;
    SetCameraFov(applyFov);
}

void ZVInGameCameraController::SetCameraFov(float inFov) {
    // A zoom still running would overwrite the new value at its next step. `applyFov` stays as it
    // is, so the usual view can be restored later.
    engine::stopTweens(object(), "valueto");
    if (cam) cam->fieldOfView = inFov;
}

void ZVInGameCameraController::FocusTargetWithFov(const ObjectRef& target, float value) {
    if (!cam) return;
    // Only the view is tweened here; the position follows through update(), which picks up the new
    // target in the next frame.
    if (target) Target = target;
    engine::stopTweens(object(), "valueto");
    engine::valueTo(object(), cam->fieldOfView, value,
                    {.time = 0.2f, .onUpdate = [this](float fov) { cam->fieldOfView = fov; }});
}

void ZVInGameCameraController::FocusTargetWithFov(const ObjectRef& inTarget, float inFov, float /*inDuration*/) {
    if (!cam) return;
    SetCameraFov(inFov);
    // Without a target only the view changes, and the former target is still followed.
    if (!inTarget) return;
    engine::stopTweens(object(), "moveto");
    SetPosition(placeCentredOn(*inTarget));
    Target = inTarget;
}

void ZVInGameCameraController::shake(Vec3 amount) {
    // With a target set, update() would go on moving the object against the shake.
    Target = nullptr;
    engine::shake(object(), amount, {.time = 0.2f});
}

void ZVInGameCameraController::SetTransitionsFxTexure(eInGameRule inGameRuleType) {
    if (inGameRuleType == eInGameRule::NONE || !screenfadeCamera) return;
    screenfadeCamera->pattern = matchRule(inGameRuleType).transition;
    // The transition covers before it is shown, so the court does not show through at first.
    screenfadeCamera->cover();
    DoShowScreenfadeCamera(true);
}

void ZVInGameCameraController::DoShowScreenfadeCamera(bool inBool) { engine::show(screenfadeCamera, inBool); }

void ZVInGameCameraController::StartGameReady() {
    if (const auto animator = object().get<engine::Animator>()) animator->setEnabled(true);
}

void ZVInGameCameraController::OnGameReady(Action<> inOnFinish) {
    object().setPosition(startPos);
    const Action<> uncover = [this, inOnFinish] {
        if (screenfadeCamera) screenfadeCamera->uncover();
        DoShowScreenfadeCamera(false);
        inOnFinish();
    };
    // Without a transition, or in power save mode, the match is uncovered at once and the
    // continuation still runs. Otherwise it runs after a delay of 1 and then one of 2 for the
    // transition, 3 in all.
    if (!screenfadeCamera || GameManager::ins()->IsPowerSaveMode()) return uncover();
    delay(this, 1, [this, uncover] {
        DoShowScreenfadeCamera(true);
        screenfadeCamera->TransitionEnter();
        delay(this, kTransitionTime, uncover);
    });
}

void ZVInGameCameraController::OnGameExit(Action<> inOnFinish) {
    if (!screenfadeCamera) return inOnFinish();
    delay(this, 0.2f, [this, inOnFinish] {
        DoShowScreenfadeCamera(true);
        screenfadeCamera->TransitionExit();
        delay(this, kTransitionTime, inOnFinish);
    });
}

void ZVInGameCameraController::OnGameLeave(Action<> inOnFinish) {
    if (!screenfadeCamera) return inOnFinish();
    // The controls are covered here because OnGameExit() waits 0.2 before it starts its
    // transition. They are given back just before `inOnFinish` runs.
    screenfadeCamera->coverControls(true);
    DoShowScreenfadeCamera(true);
    OnGameExit([this, inOnFinish] {
        screenfadeCamera->coverControls(false);
        inOnFinish();
    });
}

void ZVInGameCameraController::AddFX(const ObjectRef& inFXObject) {
    if (!inFXObject) return;
    // An effect that is added again is not listed twice, so Clear() removes it once.
    engine::addOnce(curFXList, inFXObject);
    ZVInGameUtil::SetGameObjectParent(inFXObject, fxParentObject);
}

ObjectRef ZVInGameCameraController::makeLensFx(std::string_view key, float distance) {
    const ObjectRef effect = makeFx(key, {.parent = fxParentObject});
    AddFX(effect);
    if (effect) effect->setPosition({0, 0, distance});
    return effect;
}

void ZVInGameCameraController::takeAway(ObjectRef& kept) {
    // It leaves the list first, so that Clear() does not meet it again. The exchange empties the
    // member, which makes the next call build a new effect.
    SubFX(kept);
    removeFx(std::exchange(kept, {}));
}

ObjectRef ZVInGameCameraController::DoShowFxSkillBG(bool inBool, float inAlpha) {
    // The effect is made at the first call, even one that hides it, and kept for later ones. The
    // opacity is set only when showing, so hiding leaves it as it was.
    if (!fxSkillBg) fxSkillBg = makeLensFx("InGame/FX/UIFX_Black_Opacity", 10);
    if (fxSkillBg && inBool) engine::setOpacity(*fxSkillBg, inAlpha);
    engine::show(fxSkillBg, inBool);
    return fxSkillBg;
}

ObjectRef ZVInGameCameraController::DoShowFxSpeedLine(const CharacterRef& inCharCtr) {
    if (!inCharCtr) return nullptr;
    return showSpeedLines("InGame/FX/" + specialShootBgEffectPrefabName(inCharCtr->info.playerType), *inCharCtr);
}

ObjectRef ZVInGameCameraController::DoShowFxSpeedLineOfDoubleShoot(const CharacterRef& inCharCtr) {
    return inCharCtr ? showSpeedLines("InGame/FX/DoubleSpeedLines", *inCharCtr) : nullptr;
}

ObjectRef ZVInGameCameraController::showSpeedLines(std::string_view key, const ZVInGameCharacterController& shooter) {
    // The lines depend on the shooter, so the former ones are taken away instead of being reused.
    DoHideFxSpeedLine();
    fxSpeedLine = makeLensFx(key, 5);
    // The effect is used as it is for a shooter facing left and mirrored by an x scale of -1
    // otherwise.
    if (fxSpeedLine) fxSpeedLine->setScale({shooter.info.curDirectionType == eDirectionType::Left ? 1.f : -1.f, 1, 1});
    return fxSpeedLine;
}

void ZVInGameCameraController::SetFxSpeedLineEulerAngles(Vec3 inVec) {
    if (fxSpeedLine) fxSpeedLine->setAngles(inVec);
}

void ZVInGameCameraController::DoHideFxSpeedLine() { takeAway(fxSpeedLine); }

ObjectRef ZVInGameCameraController::playLensFx(ObjectRef& kept, std::string_view key, float distance,
                                               Action<> onFinish) {
    // An effect kept from an earlier call is used again; `key` and `distance` count only when
    // there is none.
    if (!kept) kept = makeLensFx(key, distance);
    // One that is still there begins anew.
    engine::hide(kept);
    engine::show(kept);
    EffectController::DoFxFinishDurationForAnimator(kept, 0, std::move(onFinish));
    return kept;
}

ObjectRef ZVInGameCameraController::DoShowFxDoubleShootCutScene(Action<> inOnFinish) {
    return playLensFx(fxDoubleShootCutScene, "Prefab/Character/Skill/Common_DoubleShoot", 6.5f, [this, inOnFinish] {
        // The effect is gone before the continuation runs, so a cut scene started from there gets
        // a new one. The white effects have no such step and stay until they are hidden or
        // cleared.
        DoHideFxDoubleShootCutScene();
        inOnFinish();
    });
}

ObjectRef ZVInGameCameraController::DoShowFxWhiteIn(Action<> inOnFinish) {
    return playLensFx(fxWhiteIn, "InGame/FX/DirectUI_WhiteIn", 0.5f, std::move(inOnFinish));
}

ObjectRef ZVInGameCameraController::DoShowFxWhiteOut(Action<> inOnFinish) {
    return playLensFx(fxWhiteOut, "InGame/FX/DirectUI_WhiteOut", 0.5f, std::move(inOnFinish));
}

void ZVInGameCameraController::Clear() {
    // The list is emptied before the loop, so a SubFX() call during the removal cannot disturb it.
    for (const ObjectRef& effect : std::exchange(curFXList, {})) removeFx(effect);
    // Tweens stop before the place and the view are reset, or they would move them again. The
    // velocity is zeroed below so that the next target is not approached with the old drift.
    engine::stopTweens(object());
    Target = nullptr;
    velocity = {};
    ResetCamTransform();
    SetCameraFov(applyFov);
    if (cam) cam->setLayerMask(maskOrigin);
}

ZVCamera::eDeviceType ZVCamera::GetDeviceType() {
    // Only the exact width counts: 2436 gives iPhoneX_XS, and a width that is not listed gives
    // NONE.
    switch (static_cast<int>(engine::world().part<engine::Screen>().width())) {
        case 2436:
            return eDeviceType::iPhoneX_XS;
        case 1792:
            return eDeviceType::iPhoneXR;
        case 2688:
            return eDeviceType::iPhoneXS_Max;
        default:
            return eDeviceType::NONE;
    }
}

}  // namespace zorvane
