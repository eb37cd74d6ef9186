#pragma once

#include "game/devtools/prototype/player_controller.h"

namespace zorvane {

// The one ball of the older match model. It is seen only in flight; between flights the holder's hand stands for it.
class BallController : public engine::Component {
    FIELDS(BallController, engine::Component, goCurrentShoot, goNormalShoot, goPowerShoot, goTeamPassShoot, fxNormalHit,
           fxPowerHit, ListPassBuff, fxJumpBall, sound)
public:
    void MoveBallUpside();
    void MoveBallWithCurve(const PlayerRef& catcher);
    void ShootToPlayer(const PlayerRef& shooter, const PlayerRef& catcher);
    void PassToPlayer(const PlayerRef& shooter, const PlayerRef& catcher);

    engine::Routine MoveWithCurve(PlayerRef catcher);
    engine::Routine MoveToSpot(engine::Vec3 pos, PlayerRef catcher);
    engine::Routine MoveByPath(std::vector<engine::Vec3> waypointArray, PlayerRef catcher);
    engine::Routine PassWithCurve(PlayerRef shooter, PlayerRef catcher);

    std::vector<engine::Ref<engine::Object>> ListPassBuff;
    float addPathValue = 1;  // laps a second, in a team pass

private:
    engine::Routine CoFly(std::vector<engine::Vec3> waypoints, engine::Ref<engine::Object> look, float speed);
    engine::Routine CoLob(engine::Vec3 from, float height, engine::Vec3 to, PlayerRef catcher);
    void takeFrom(const PlayerRef& holder);
    void arrive(const PlayerRef& shooter, const PlayerRef& catcher, engine::Vec3 target, float flightTime);
    void playSound();

    engine::Ref<engine::Object> goCurrentShoot, goNormalShoot, goPowerShoot, goTeamPassShoot;
    engine::Ref<engine::Object> fxCurrentHit, fxNormalHit, fxPowerHit, fxJumpBall;
    engine::Ref<engine::Object> sound;  // plays whenever it is switched on
    float currentPathPercent = 0;
};

}  // namespace zorvane
