#pragma once

#include "game/devtools/prototype/ball_controller.h"
#include "game/devtools/prototype/block_system.h"
#include "game/devtools/prototype/formations.h"
#include "game/devtools/prototype/stage_controls.h"

namespace zorvane {

class StageManagerView;

ENUM(StageState, Init = 0, Ready = 1, WaitInput = 2, InputEnd = 3, GameProgress = 4, Result = 5)
ENUM(AttackType, None = 0, NormalShoot = 1, PowerShoot = 2, SpecialShoot = 3, DoubleShoot = 4, TeamAttack = 5, Pass = 6,
     Skill = 7, CaptainSkill = 8)
ENUM(DefenceType, PassStealUp = 0, DamageReduce = 1, DebuffReduce = 2, PerfectCatchUp = 3, DodgeUp = 4)

// What the three taps of a team pass come to.
TimingRating combinedRating(const std::array<TimingRating, 3>& laps);

// The core of the older, self-contained match model: the team that holds the ball attacks, whoever is hit is out, and
// play ends when a team has nobody left. It shares nothing with the game's own match.
class StageManager : public engine::Component {
    FIELDS(StageManager, engine::Component, mgrView, isAutoPlay, isLocalMode, IsAutoPlay, BeshotType,
           leftPlayerNumToChange, rightPlayerNumToChange, currentTargetAlly, currentTargetEnemy, Current_Thrower1, Ball,
           TimeSystem, BlockSystem, TimingSystemCircle1, TimingSystemCircle2, TimingSystemCircle3, CamController,
           LeftPlayerList, RightPlayerList, leftSpotList, rightSpotList)
public:
    using Players = std::vector<PlayerRef>;

    static engine::Ref<StageManager> Instance();
    void started() override;
    void update() override;
    void Init() { state = StageState::Init; }
    void InitLocalMode(engine::Action<> inOnFinish);

    StageState State() const { return state; }
    bool IsAttackPhase() const { return isAttackPhase; }  // of the left team
    int LeftScore() const { return leftScore; }
    int RightScore() const { return rightScore; }
    int TeamPointLeft() const { return teamPointLeft; }
    int TeamPointRight() const { return teamPointRight; }
    int PassBuffCount() const { return passBuffCount; }
    PlayerRef CurrentTargetAlly() const { return currentTargetAlly; }
    PlayerRef CurrentTargetEnemy() const { return currentTargetEnemy; }
    void SetState(StageState value);  // and shows or hides the target marks
    void SetIsAttackPhase(bool value);
    void SetLeftScore(int value);
    void SetRightScore(int value);
    void SetTeamPointLeft(int value);
    void SetTeamPointRight(int value);
    void SetPassBuffCount(int value);
    void SetCurrentTargetAlly(const PlayerRef& player) { mark(currentTargetAlly, player); }
    void SetCurrentTargetEnemy(const PlayerRef& player) { mark(currentTargetEnemy, player); }

    // The turn.
    void SwitchTransition();
    void UpdateSkillEffect(bool isLeftTeam);
    void BlockClickProgress(const BlockRef& selectedblock);
    void OnUseSpecialBlock(std::string_view blockType);
    void RunEnemyAiPattern() { roll(false); }
    void RunAllyAiPattern();
    void TimeOver();
    engine::Routine CleanupProcess(bool isAlive);
    engine::Routine PlayerOutProcess();
    void InitFormationPos();
    void SetFormation(bool leftTeamMove, PlayerFormation formation);

    // The actions, each a short directed scene.
    engine::Routine Attack(PlayerRef shooter);
    engine::Routine HandOver(PlayerRef shooter);
    engine::Routine Pass(PlayerRef catcher);
    engine::Routine Shoot(PlayerRef catcher);
    engine::Routine SpecialShoot(PlayerRef catcher);
    engine::Routine DoubleShoot(PlayerRef catcher);
    engine::Routine TeamAttack(PlayerRef catcher);
    engine::Routine Skill(PlayerRef target);

    void showStage() { CamController->showWhole(object()); }
    Players playersOf(bool isLeftTeam, bool areInner) const;

    // Where the model stops by itself, for a scene that makes it go on.
    engine::Action<> onTurnSwitched, onShotChosen, onPassed, onPlayEnded;

    bool IsAutoPlay = false;  // the roll plays the left team too
    zorvane::DirectingStep DirectingStep{};
    zorvane::ShootType ShootType{};
    zorvane::BeshotType BeshotType{};
    zorvane::AttackType AttackType{};
    zorvane::DefenceType DefenceType{};
    TimingRating TeamPassRateResult1{}, TeamPassRateResult2{}, TeamPassRateResult3{};
    PlayerRef Current_Thrower1, Current_Thrower2, Current_Catcher;  // the first holds the ball
    Players LeftPlayerList, RightPlayerList;
    engine::Ref<StageManagerView> mgrView;
    engine::Ref<BallController> Ball;
    engine::Ref<TimeSystemController> TimeSystem;
    engine::Ref<BlockSystemController> BlockSystem;
    engine::Ref<CameraController> CamController;

private:
    static void mark(PlayerRef& target, const PlayerRef& player);
    const Players& team(bool isLeftTeam) const { return isLeftTeam ? LeftPlayerList : RightPlayerList; }
    PlayerRef playerAt(bool isLeftTeam, int place) const;
    PlayerRef anyOf(bool isLeftTeam, bool isInner, const PlayerRef& except = {}) const;
    void roll(bool isLeftTeam);
    void passAcross(bool isLeftTeam);
    void throwTo(const PlayerRef& holder);
    void restartWith(bool isLeftTeam, float throwAfter);

    void focus(const PlayerRef& player, float fov) {
        CamController->FocusTargetWithFov(centreOf(player->object()), fov);
    }
    void focusBall(float fov) { CamController->FocusTargetWithFov(&Ball->object(), fov); }
    engine::Wait reached(zorvane::DirectingStep step);
    engine::Routine CoBigShot(Players throwers, float yaw);
    engine::Routine CoTeamPass(Players five);
    void resolveShot();

    bool isAutoPlay = true, isLocalMode = false;  // whether it enters `Init` at the start, and a second late
    StageState state = StageState::Init;
    bool isAttackPhase = false;
    int leftScore = 7, rightScore = 7, teamPointLeft = 90, teamPointRight = 90, passBuffCount = 0;
    int leftPlayerNumToChange = 5, rightPlayerNumToChange = 5;  // the next substitute and outer spot, from 1
    std::vector<engine::Vec3> leftSpotList, rightSpotList;
    PlayerRef currentTargetAlly, currentTargetEnemy;
    engine::Ref<TimingController> TimingSystemCircle1, TimingSystemCircle2, TimingSystemCircle3;
    CourtAnchors anchors;
};

}  // namespace zorvane
