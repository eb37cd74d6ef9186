#pragma once

#include "engine/widgets/progress.h"
#include "engine/widgets/sprite.h"
#include "game/devtools/prototype/player_controller.h"

namespace zorvane {

// The smaller actors of the older match model.

class CameraController : public FollowingCamera {
    FIELDS(CameraController, FollowingCamera)
public:
    static engine::Ref<CameraController> Instance();
    void StartGameReady();
    // Without a target it goes on following the former one.
    void FocusTargetWithFov(const engine::Ref<engine::Object>& target, float value);
};

// The panels of the two players that an aim connects.
class InputControllerView : public engine::Component {
    FIELDS(InputControllerView, engine::Component, leftPanel, rightPanel)
public:
    engine::Ref<engine::Object> leftPanel, rightPanel;
};

// Marks the inner player under the finger as his team's target.
class InputController : public engine::Component {
    FIELDS(InputController, engine::Component, view, line)
public:
    void update() override;
    // One step of aiming from the ball's holder to another player.
    void ProcessTouchInput();

    PlayerRef PlayerBefore() const { return playerBefore; }
    PlayerRef PlayerAfter() const { return playerAfter; }
    void SetPlayerBefore(PlayerRef player);
    void SetPlayerAfter(PlayerRef player);

private:
    void aimAt(const PlayerRef& player);

    engine::Ref<InputControllerView> view;
    engine::Ref<engine::Object> line;
    PlayerRef playerBefore, playerAfter;
};

// Rates a tap on a moving bar or a shrinking circle. Await a run, then read the rating.
class TimingController : public engine::Component {
    FIELDS(TimingController, engine::Component, progressAmountDefault, progressAmountMinimum, trBall, clipBall,
           trCircle, Sprite_RatingBad, Sprite_RatingGood, Sprite_RatingPerfect, Sprite_RatingMiss)
public:
    engine::Routine ProgressTimingGaugeBar(int acc) { return CoRun(acc, {0.7f, 0.925f, 1}, 0.5f); }
    engine::Routine ProgressTimingGaugeCircle(int def, engine::Vec3 /*pos*/) {
        return CoRun(def, {0.7f, 0.9f, 0.95f}, 0);
    }

    float ProgressValue() const { return progressValue; }
    zorvane::TimingRating TimingRating() const { return timingRating; }
    void SetProgressValue(float value);
    void SetTimingRating(zorvane::TimingRating rating);

private:
    engine::Routine CoRun(int slowing, TimingBands bands, float linger);

    float progressAmountDefault = 2, progressAmountMinimum = 1.5f;  // a second
    float progressValue = 0;
    TimingStatus timingStatus = TimingStatus::READY;
    zorvane::TimingRating timingRating = zorvane::TimingRating::GOOD;
    engine::Ref<engine::Object> trBall, trCircle;
    engine::Ref<engine::Sprite> clipBall;
    engine::Ref<engine::Object> Sprite_RatingBad, Sprite_RatingGood, Sprite_RatingPerfect, Sprite_RatingMiss;
};

// "01:15"
std::string clockText(int seconds);

// The play clock and the time that is left for an input. Both run only in a scene that begins with auto play.
class TimeSystemController : public engine::Component {
    FIELDS(TimeSystemController, engine::Component, totalPlayTime, Label_PlayTime, initLimitTime, SliderInputGauge,
           SpriteInputGauge)
public:
    void started() override;

    int TotalPlayTime() const { return totalPlayTime; }
    float CurrLimitTime() const { return currLimitTime; }
    void SetTotalPlayTime(int value);
    void SetCurrLimitTime(float value);
    void ResetLimitTime() { SetCurrLimitTime(initLimitTime); }
    void OnTeamPhaseChanged(bool isAttaking);
    engine::Routine RunPlayTime();
    engine::Routine RunLimitTime();

private:
    int totalPlayTime = 0;
    float initLimitTime = 0, currLimitTime = 0;
    engine::Ref<engine::Label> Label_PlayTime;
    engine::Ref<engine::Progress> SliderInputGauge;
    engine::Ref<engine::Sprite> SpriteInputGauge;
};

// Turns the referee's actions into triggers of its animator.
class ZorvaneRefereeAnimation : public engine::Component {
    FIELDS(ZorvaneRefereeAnimation, engine::Component, animator)
public:
    void SetWalkToJumpReady() { animator->trigger("WalkToJumpReady"); }
    void SetJumpBallReady() { animator->trigger("JumpBallReady"); }
    void SetGoFight() { animator->trigger("GoFight"); }
    void SetWalk() { animator->trigger("Walk"); }
    void SetIdle() { animator->trigger("Idle"); }
    void SetDirectRight() { animator->trigger("DirectRight"); }
    void SetDirectLeft() { animator->trigger("DirectLeft"); }

private:
    engine::Ref<engine::Animator> animator;
};

}  // namespace zorvane
