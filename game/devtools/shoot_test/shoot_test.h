/*
 * Splits the staging of a shot among components that find one another through their static i() or
 * through references held as fields. The act manager chooses the sides and orders the steps, a
 * player controller animates a body and reports the release, and the ball flies and reports the
 * catch. They keep in step through actStep: the manager sets Shooter, the ball sets Ball, and the
 * manager returns it to Ready. Camera and gauge keep no order of their own and are driven by the
 * manager's routines.
 */
#pragma once

#include "engine/motion/animator.h"
#include "engine/widgets/label.h"
#include "engine/widgets/progress.h"
#include "engine/widgets/sprite.h"
#include "game/devtools/directing.h"

namespace zorvane {

// A scene in which one shot at a time is staged between two of the match's bodies, to watch how it is directed.

class UIIconTitleValuePatternObject;
class ZorvanePartIndicatorFront;

// One of the two sides. Its body calls it back by name.
class TestPlayerController : public engine::Component {
    FIELDS(TestPlayerController, engine::Component, color, specialShootId, isAlly)
    HANDLERS(OnShootEnd, OnShowFxForPrefab)
public:
    // Replaces the current body. The tilt is an angle about x, and a flipped body is mirrored.
    void wear(std::string_view bodyTemplate, float tilt, bool isFlipped);
    void AnimationShoot(ShootType shotType);
    void OnShootEnd();
    void OnCatchShoot() { trigger("Catch2"); }
    // Takes the name of a template; an empty one, or one that yields no object, shows nothing.
    virtual void OnShowFxForPrefab(const std::string& effect);
    void DoShowCharAniFx(const engine::Ref<engine::Object>& effectObject);

    // Read for special shots only, where 1 and 2 have an animation each.
    int specialShootId = 1;
    // Also decides which way the ball faces and which gauge goes with a special shot.
    bool isAlly = true;

private:
    void trigger(std::string name);

    // Set by wear() from the new body. While it is null, triggers are dropped.
    engine::Ref<engine::Animator> ani;
    engine::Ref<ZorvanePartIndicatorFront> partIndicator;
    engine::Colour color;
};

// A single moving object for all types of shot. It shows the object that belongs to the type at
// launch and hides it on arrival.
class TestBallManager : public engine::Component {
    FIELDS(TestBallManager, engine::Component, goNormalShoot, goPowerShoot, goSpecialShoot, hitSpecialTemplate,
           goFiveStarPass)
public:
    static engine::Ref<TestBallManager> i();
    void ShootToPlayer(const engine::Ref<TestPlayerController>& shooter,
                       const engine::Ref<TestPlayerController>& catcher);
    void MakeSpecialHitEffect();

    // Set for each shot before the animation starts, and read at the release.
    ShootType shootType{};
    engine::Ref<engine::Object> goFiveStarPass;

private:
    // goCurrentShoot is no field of the scene: ShootToPlayer picks it from the other three.
    engine::Ref<engine::Object> goCurrentShoot, goNormalShoot, goPowerShoot, goSpecialShoot;
    engine::Ref<engine::Object> hitSpecialTemplate;  // hidden; hits are copies of it
};

// Adds a timed move to the following camera. Target is what it follows, and other components set
// it directly for a cut.
class TestCameraController : public FollowingCamera {
    FIELDS(TestCameraController, FollowingCamera)
public:
    static engine::Ref<TestCameraController> i();
    // Moves there in a straight line, and follows from then on.
    void FocusTargetWithFov(const engine::Ref<engine::Object>& target, float fov, float duration);
};

// A gauge that advances once a frame until it is touched.
class TestTimingController : public engine::Component {
    FIELDS(TestTimingController, engine::Component, progressAmount, gaugeBar, gaugeCircle, Label_timingRating1,
           Label_timingRating2)
public:
    // Both runs share CoRun and differ in the limits of the rating and in the gauge that is hidden
    // at the end.
    engine::Routine ProgressTimingGaugeBar() { return CoRun({0.7f, 0.975f, 1}, gaugeBar); }
    engine::Routine ProgressTimingGaugeCircle() { return CoRun({0.7f, 0.9f, 0.925f}, gaugeCircle); }

    float ProgressValue() const { return progressValue; }
    zorvane::TimingRating TimingRating() const { return timingRating; }
    // Moves the bar and the circle together, whichever of them the run is for.
    void SetProgressValue(float value);
    void SetTimingRating(zorvane::TimingRating rating);

private:
    engine::Routine CoRun(TimingBands bands, engine::Ref<engine::Component> gauge);

    // progressAmount is the share added in one frame: at 0.02 a full run takes about 50 frames.
    float progressAmount = 0.02f, progressValue = 0;
    TimingStatus timingStatus{};
    zorvane::TimingRating timingRating{};
    engine::Ref<engine::Progress> gaugeBar;
    engine::Ref<engine::Sprite> gaugeCircle;
    engine::Ref<engine::Label> Label_timingRating1, Label_timingRating2;
};

class TestTeamPassManager : public engine::Component {
    FIELDS(TestTeamPassManager, engine::Component, loop, ball)
public:
    engine::Routine PassOn() { co_await engine::nextFrame(); }
    engine::Routine PassOff();

private:
    bool loop = true;
    engine::Ref<TestBallManager> ball;
};

// The scene's director.
class TestActManager : public engine::Component {
    FIELDS(TestActManager, engine::Component, playerTemplate, playerAlly, playerOpponent, current_Shooter,
           current_Catcher, goSpeedLine, teamPassManager, defaultCameraFOV, defaultCameraRotX, timingGauge)
    HANDLERS(OnButtonNormalShoot, OnButtonStrongShoot, OnButtonPowerShoot, OnButtonSpecialShoot, OnButtonSpecialShoot2,
             OnButtonDefence1, OnButtonDefence2, OnButtonTeamPass)
public:
    using Side = engine::Ref<TestPlayerController>;

    // A button that announces one of a character's animations.
    struct ActionButtonObject {
        void SetUIPattern(const engine::Ref<UIIconTitleValuePatternObject>& pattern) const;
        void PlayAnimation() const;

        std::string aniName;
        Side charCtr;
        engine::Action<> onAniStartListener;
    };

    static engine::Ref<TestActManager> i();
    void started() override;
    // Dresses both sides upright, where started() tilts the shooter by the camera's angle.
    void CreateCharacterData(std::string_view bodyTemplate) { dress(bodyTemplate, 0); }
    void OnButtonNormalShoot() { press({ShootType::NORMAL}); }
    void OnButtonStrongShoot() { press({ShootType::POWER}); }
    void OnButtonPowerShoot() { press({ShootType::POWER}); }
    // Leaves out the type because ShotButton defaults to SPECIAL. The camera's turn becomes 0.
    void OnButtonSpecialShoot() { press({.specialShootId = 1}); }
    void OnButtonSpecialShoot2() { press({.specialShootId = 2, .camRotateY = -60}); }
    // The defence buttons stage the same two special shots with the sides exchanged; the second
    // turns the camera by 60 instead of -60.
    void OnButtonDefence1() { press({.isDefence = true, .specialShootId = 1}); }
    void OnButtonDefence2() { press({.isDefence = true, .specialShootId = 2, .camRotateY = 60}); }
    void OnButtonTeamPass();
    engine::Routine ShootProcess(ShootType shotType, Side shooter, Side catcher);
    engine::Routine ActShoot();

    // Written by the ball as well as by the director. Anything but Ready turns new shots away.
    DirectingStep actStep = DirectingStep::Ready;
    Side current_Shooter, current_Catcher;

private:
    // The buttons fill this with designated initialisers, so the members must keep their order.
    struct ShotButton {
        ShootType type = ShootType::SPECIAL;
        bool isDefence = false;  // the opponent shoots
        int specialShootId = 0;  // 0 leaves it, and the camera's turn, as they are
        float camRotateY = 0;
    };

    void press(const ShotButton& button);
    void dress(std::string_view bodyTemplate, float shooterTilt);
    static void look(const engine::Ref<engine::Object>& target, float fov);
    engine::Wait ballLaunched();

    std::string playerTemplate;
    Side playerAlly, playerOpponent;
    engine::Ref<engine::Object> goSpeedLine;
    engine::Ref<TestTeamPassManager> teamPassManager;
    engine::Ref<TestTimingController> timingGauge;
    bool useTeamPass = false;
    // The first turn of -30 holds until a button with a special id replaces it.
    float camRotateY = -30, defaultCameraFOV = 15, defaultCameraRotX = 20;
};

}  // namespace zorvane
