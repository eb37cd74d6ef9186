#pragma once

#include "game/match/combat/throws/zv_in_game_shoot_base.h"

namespace zorvane {

// A pass to a team mate, along an arc or with a bounce.
class ZVInGamePass : public ZVInGameShootBase {
public:
    explicit ZVInGamePass(std::string className = "ZVInGamePass") : ZVInGameShootBase(std::move(className)) {}

    // The points after the start, the catcher's last. A plain pass without a height arcs as high as it is long.
    static std::vector<engine::Vec3> GetPassMovePosList(engine::Vec3 inShooterPos, engine::Vec3 inCatcherPos,
                                                        float inHightMax = 0, bool inCustomPass = false);
    static std::vector<engine::Vec3> GetBoundPassMovePosList(engine::Vec3 inShooterPos, engine::Vec3 inCatcherPos,
                                                             float inHightLow);

    bool isUsedCameraFocus = true;
    bool isBoundPass = false;
    bool isCustomPass = false;  // the next two hold
    float customBallMoveTime = 0;
    float customHeightMax = 0;
    float ballMoveTime = 1;  // known once it has started

protected:
    bool OnInit() override;
    void OnActionShoot(Done done) override;
    void OnActionBallMove(Done done) override;
    void OnActionCatchFinish(Done done) override;

    void flyAlongPath(bool withCamera);

    std::vector<engine::Vec3> vecBallMovePosList;
};

// A pass that a defender runs into and takes.
class ZVInGamePassSteal : public ZVInGamePass {
public:
    ZVInGamePassSteal() : ZVInGamePass("ZVInGamePassStill") {}

    CharacterRef passStillCharCtr;  // the stealer

private:
    bool OnInit() override;
    void OnActionShoot(Done done) override;
    void OnActionBallMove(Done done) override;
    void OnActionCatchFinishInit() override;
    void OnActionCatchFinish(Done done) override;

    void DoActionMovePassStill();
    void endPathAtInterception();
    void takeBall(Done done);
};

}  // namespace zorvane
