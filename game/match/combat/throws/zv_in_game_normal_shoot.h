#pragma once

#include "game/match/combat/throws/zv_in_game_shoot_base.h"

namespace zorvane {

// A shot at a marked target: the run-up, the throw, a straight flight, and the outcome that the damage record decided.
class ZVInGameNormalShoot : public ZVInGameShootBase {
public:
    explicit ZVInGameNormalShoot(std::string className = "ZVInGameNormalShoot")
        : ZVInGameShootBase(std::move(className)) {}

protected:
    void OnActionShoot(Done done) override;
    void OnActionBallMove(Done done) override;
    void OnActionCatchFinishInit() override;
    void OnActionCatchFinish(Done done) override;
    void SetActionCatchFinish_Catch() override;
    void SetActionCatchFinish_CatchPerfect() override;
    void SetActionCatchFinish_Out() override;
    void SetActionCatchFinish_Dodge() override;

    void knockOut(const CharacterRef& catcher);
    void showHitFx(const CharacterRef& catcher);

private:
    float runUp(engine::Vec3& spot);
    void walkBack();
    void hitObject(const CharacterRef& catcher, Done done);
    void handOver(const CharacterRef& catcher, Done done);
    void faceEachOther(const CharacterRef& catcher);
    void shakeCamera();

    engine::Vec3 vecShooterPosOrg;
};

}  // namespace zorvane
