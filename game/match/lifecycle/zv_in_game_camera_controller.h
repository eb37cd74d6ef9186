#pragma once

#include "engine/widgets/view.h"
#include "game/match/lifecycle/in_game_rule.h"
#include "game/match/timing/zv_in_game_timer.h"

namespace zorvane {

class ScreenTransition;
class ZVInGameCharacterController;

// The match's camera: follows a target, zooms, fades the match in and out, and carries the effects that lie just in
// front of its lens. Whoever wants it shaken shakes its object.
class ZVInGameCameraController : public MonoSingletonForOneScene<ZVInGameCameraController> {
    FIELDS(ZVInGameCameraController, MonoSingletonForOneScene<ZVInGameCameraController>, screenfadeCamera)
public:
    using ObjectRef = engine::Ref<engine::Object>;

    ObjectRef Target;  // kept in the middle
    engine::Ref<engine::Camera> cam;
    uint64_t maskOrigin = 0;  // the layers that it shows outside cut-ins
    engine::Vec3 startPos;
    float applyFov = 22;  // the usual field of view on this screen
    ObjectRef fxParentObject;

    void SetPosition(engine::Vec3 inPosition);  // never beyond the court's ends
    void RotateCamY(float value);
    void ResetCamTransform();
    void InitDefulatFov();
    void SetCameraFov(float inFov);
    void shake(engine::Vec3 amount);  // it lets go of its target
    // Glide there; without a target, the former one stays.
    void FocusTargetWithFov(const ObjectRef& target, float value);
    void DoFocusTargetWithFov(const ObjectRef& inFocusObj, float inFov) { FocusTargetWithFov(inFocusObj, inFov); }
    void DoFocusTargetWithFov_Default(const ObjectRef& inFocusObj) { FocusTargetWithFov(inFocusObj, applyFov); }
    // Cuts there at once, whatever the duration.
    void FocusTargetWithFov(const ObjectRef& inTarget, float inFov, float inDuration);

    void SetTransitionsFxTexure(eInGameRule inGameRuleType);
    void DoShowScreenfadeCamera(bool inBool);
    void StartGameReady();
    void OnGameReady(engine::Action<> inOnFinish = {});
    void OnGamePlayingStart(engine::Action<> inOnFinish = {}) { inOnFinish(); }
    void OnGameExit(engine::Action<> inOnFinish = {});  // the screen stays covered
    // The exit for good: nothing can be touched from now until it calls back, and the controls fade with the court.
    void OnGameLeave(engine::Action<> inOnFinish);

    // The lens effects. Each gives none when it cannot be made, and calls back all the same.
    void AddFX(const ObjectRef& inFXObject);
    void SubFX(const ObjectRef& inFXObject) { std::erase(curFXList, inFXObject); }
    ObjectRef DoShowFxSkillBG(bool inBool, float inAlpha);  // darkens all below `DepthMaxValue`
    ObjectRef DoShowFxSpeedLine(const engine::Ref<ZVInGameCharacterController>& inCharCtr);
    ObjectRef DoShowFxSpeedLineOfDoubleShoot(const engine::Ref<ZVInGameCharacterController>& inCharCtr);
    void SetFxSpeedLineEulerAngles(engine::Vec3 inVec);
    void DoHideFxSpeedLine();
    ObjectRef DoShowFxDoubleShootCutScene(engine::Action<> inOnFinish = {});
    void DoHideFxDoubleShootCutScene() { takeAway(fxDoubleShootCutScene); }
    ObjectRef DoShowFxWhiteIn(engine::Action<> inOnFinish = {});
    void DoHideFxWhiteIn() { takeAway(fxWhiteIn); }
    ObjectRef DoShowFxWhiteOut(engine::Action<> inOnFinish = {});
    void DoHideFxWhiteOut() { takeAway(fxWhiteOut); }
    // Back to how a match finds it: at its place, without a target or any lens effect.
    void Clear();

    void created() override;
    void enabled() override { InitDefulatFov(); }
    void update() override;

private:
    engine::Vec3 placeCentredOn(const engine::Object& target) const;
    ObjectRef makeLensFx(std::string_view key, float distance);
    ObjectRef showSpeedLines(std::string_view key, const ZVInGameCharacterController& shooter);
    ObjectRef playLensFx(ObjectRef& kept, std::string_view key, float distance, engine::Action<> onFinish);
    void takeAway(ObjectRef& kept);

    engine::Ref<ScreenTransition> screenfadeCamera;
    engine::Vec3 velocity;
    std::vector<ObjectRef> curFXList;
    ObjectRef fxSkillBg, fxSpeedLine, fxDoubleShootCutScene, fxWhiteIn, fxWhiteOut;
};

// Marks the camera inside a body that films its cut-in.
class ZVCamera : public engine::Component {
    FIELDS(ZVCamera, engine::Component)
public:
    enum class eDeviceType { NONE = 0, iPhoneX_XS = 1, iPhoneXR = 2, iPhoneXS_Max = 3 };
    static eDeviceType GetDeviceType();
};

}  // namespace zorvane
