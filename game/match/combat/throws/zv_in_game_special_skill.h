#pragma once

#include "game/match/combat/throws/zv_in_game_shoot_base.h"

namespace zorvane {

// Stages a skill that throws no ball: the court darkens or a cut-in plays, and the invoker strikes its pose. The
// creator applies the skill in `mCatchFinishListener`.
class ZVInGameSpecialSkill : public ZVInGameShootBase {
public:
    ZVInGameSpecialSkill() : ZVInGameShootBase("ZVInGameSpecialSkill") {}

    bool isNoShowCutScene = false;
    bool isOffenceSkill = true;

private:
    bool OnInit() override { return !shooterCtr; }
    void OnActionStart(Done done) override;
    void OnActionShoot(Done done) override;
    void OnActionCatchFinish(Done done) override;

    bool hasCutIn() const { return isOffenceSkill && !isNoShowCutScene; }
    void spotlight(bool on);
    void showCutIn();
    void hideCutIn();
};

}  // namespace zorvane
