#pragma once

#include "game/match/combat/throws/zv_in_game_normal_shoot.h"

namespace zorvane {

// A shot driven by a skill, whose hit objects deal the damage when the `Damage` event reaches them.
class ZVInGameSpecialShoot : public ZVInGameNormalShoot {
public:
    explicit ZVInGameSpecialShoot(std::string className = "ZVInGameSpecialShoot")
        : ZVInGameNormalShoot(std::move(className)) {}
};

// The ball bounces from one catcher to the next; then each has its own outcome. With fewer than two it is a plain
// special shot.
class ZVInGameSpecialShoot_Chain : public ZVInGameSpecialShoot {
public:
    ZVInGameSpecialShoot_Chain() : ZVInGameSpecialShoot("ZVInGameSpecialShoot_Chain") {}

    std::vector<CharacterRef> catcherCtrList;

private:
    void OnActionStart(Done done) override;
    void OnActionCatch(Done done) override;
    void OnActionCatchFinishInit() override;
    void OnActionCatchFinishAtDamage(Done done) override;
    void SetActionCatchFinish_Out() override;
    void OnActionFinish() override;

    bool hasChain() const { return catcherCtrList.size() > 1; }
    void InitCatcherListPos();
    void DoChangeCatcherListPosOn() { DoChangeCatcherListPosOff(); }  // they take the shot where they stand
    void DoChangeCatcherListPosOff();
    void bounceOn(size_t index, Done done);
    void DoCatcherAction(const CharacterRef& inCatcherCtr, float inBallMoveTime, Done done);
    void DoCatcherActionFinish(Done done);
    void leaveBallWithLast();

    std::vector<engine::Vec3> vecPosOrgList;
};

// The ball grinds on in the catcher's hands: the skill's second variable says how often, its third how far apart.
class ZVInGameSpecialShoot_Continue : public ZVInGameSpecialShoot {
public:
    ZVInGameSpecialShoot_Continue() : ZVInGameSpecialShoot("ZVInGameSpecialShoot_Continue") {}

private:
    void OnActionCatchFinishAtDamage(Done done) override;
    void SetActionCatchFinish_Catch() override;
};

// A team mate runs up beside the thrower and strikes a pose while the ball flies.
class ZVInGameDoubleShoot : public ZVInGameSpecialShoot {
public:
    ZVInGameDoubleShoot() : ZVInGameSpecialShoot("ZVInGameDoubleShoot") {}

    CharacterRef subShooterCtr;

private:
    void OnActionShoot(Done done) override;
    void DoActionMoveSubShooter(Done done);
};

}  // namespace zorvane
