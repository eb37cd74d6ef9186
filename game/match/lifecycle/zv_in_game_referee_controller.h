#pragma once

#include "game/app/common/singletons.h"

namespace engine {
class Animator;
}

namespace zorvane {

// The referee: walks along the far line to face the ball, and calls a knock-out, the end of a turn's time and the end
// of the match.
class ZVInGameRefereeController : public MonoSingletonForOneScene<ZVInGameRefereeController> {
    FIELDS(ZVInGameRefereeController, MonoSingletonForOneScene<ZVInGameRefereeController>, initParams)
public:
    using ObjectRef = engine::Ref<engine::Object>;

    struct InitParams {
        ObjectRef refereeViewObject;  // the body
        ObjectRef refereeBallObject;  // where he holds the ball
        ObjectRef posDefeault;
        ObjectRef posJumpBall;
        ObjectRef refereeCutSceneParentObject;
        FIELDS(InitParams, void, refereeViewObject, refereeBallObject, posDefeault, posJumpBall,
               refereeCutSceneParentObject)
    } initParams;

    struct ControllerInfo {
        engine::Vec3 posDefault;
        engine::Ref<engine::Animator> refereeAnimator;
    } info;

    void DoPlayAnimation(std::string_view inAniName, bool inIsForce = false);
    // Without a target, or for the origin, he goes back to his place. Calls back after 0.4 s.
    void MoveToLookAtTarget(const ObjectRef& target, engine::Action<> inOnFinish = {});
    void MoveToLookAtTarget(engine::Vec3 target, engine::Action<> inOnFinish = {});
    void DoAniamtionJumpBall(engine::Action<> inOnFinish = {});

    // A call that is not shown, as in power-save mode, is over at once.
    void DoActionCutsceneCharacterDeath(engine::Action<> inOnFinish = {});
    void DoActionCutsceneTurnTimeOver(engine::Action<> inOnFinish = {});
    void DoActionCutsceneGameOver(engine::Action<> inOnFinish = {});
    void ActiveGameObject(std::string_view inChildName, float inActiveTime, engine::Action<> inOnFinish);
    // Back at his place, with no call in sight.
    void Clear();

    void created() override;
    void started() override;
    void lateUpdate() override;

private:
    void hideCalls();
};

}  // namespace zorvane
