#pragma once

#include "game/match/timing/zv_in_game_tween_object.h"
#include "game/ui/missions/clickgame/zv_in_game_click_game_click_object.h"

namespace engine {
class Camera;
}

namespace zorvane {

// A place of the click game. It holds one target at a time, lets the player try for it and throws the stone.
class ZVInGameClickGameClickSlotObject : public engine::Component {
    FIELDS(ZVInGameClickGameClickSlotObject, engine::Component, info, shootTime, shootBallStartPos, shootBallStartScale)
public:
    using Result = eGameClickGameClickResultType;
    using OnClickResult = engine::Action<Result>;

    void SetClickGaugeObjectParent(engine::Ref<engine::Object> inParent) { info.clickGaugeObjectParent = inParent; }

    // Places a target. The callback runs with the target's finish listener, or at once when none was placed.
    void DoActionClickObject(const ClickTargetData& inData, engine::Action<> inOnFinish);
    // Times are real seconds. Nothing happens without a target, both cameras and a parent for the gauge; the result is
    // None when the gauge has no template.
    void DoActionClickObject(float inTime, float inSuccessTime, OnClickResult inOnResult);
    // A ring shrinks, and a tap before `inSuccessTime` fails.
    void DoActionClickGaugeObject(float inTime, float inSuccessTime, OnClickResult inOnResult);
    void DoActionTouchObject(float inTime, OnClickResult inOnResult);  // any tap in time succeeds

    virtual void DoActionOfnBlockTimingEventResult(Result inResultType, engine::Ref<engine::Object> inPosObject,
                                                   engine::Action<> inOnFinish);
    void DoActionShootBall(Result inResultType, float inTime, engine::Action<> inOnFinish);

    void DoAction_FeverMode(bool inBool);  // from the next try on
    void DoPauseCount(bool inBool);
    void DoAction_Finish();  // a try that is under way tells no result
    // Ends the try for the target that it holds, and stays usable. Calls back only when it holds none.
    void DoAction_Hide(engine::Action<> inOnFinish);

    struct ObjectInfo {
        bool isFinish = false;
        bool isFever = false;
        eGameClickGameClickActionType curTouchActionType = eGameClickGameClickActionType::TimeGauge;
        std::string name;
        int no = 0;
        engine::Ref<engine::Object> clickGaugeObjectParent;
        engine::Ref<engine::Camera> gameCamera, uiCamera;
        engine::Ref<ZVInGameClickGameClickObject> curClickObj;
        engine::Ref<engine::Object> curClickGaugeObj;
        FIELDS(ObjectInfo, void, name, no, clickGaugeObjectParent, gameCamera, uiCamera)
    } info;
    float shootTime = 0.5f;
    engine::Vec3 shootBallStartPos;  // zero: at the game's camera
    engine::Vec3 shootBallStartScale{5, 5, 1};

private:
    struct Try {
        std::string_view gauge;
        float time, successTime;
        bool shrinks;
        OnClickResult onResult;
    };

    void begin(Try attempt);
    void count(const Try& attempt);
    void judgeTap(const Try& attempt);
    void end(const Try& attempt, Result result);
    void stopCounting();
    void removeGauge();
    engine::Vec3 landingOf(Result result) const;

    TimerPtr clickGaugeTimer;
    ZVInGameTweenObject clickGaugeTweenObj{this};
};

}  // namespace zorvane
