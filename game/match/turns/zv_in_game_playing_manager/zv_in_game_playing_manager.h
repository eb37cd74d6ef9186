#pragma once

#include <any>

#include "game/match/lifecycle/hang_event_manager.h"
#include "game/match/lifecycle/in_game_rule.h"
#include "game/match/lifecycle/zv_random.h"
#include "game/match/timing/delays.h"
#include "game/match/turns/turn_types.h"

namespace zorvane {

class StackBlockManager;
class ZVInGameAIEnemyManager;
class ZVInGameBallController;
class ZVInGameCameraController;
class ZVInGameCharacterController;
class ZVInGameManager;
class ZVInGamePlayingBlockManager;
class ZVInGamePowerSaveMode;
class ZVInGameRefereeController;
class ZVInGameShootBase;
class ZVInGameSkillInvokeObject;
class ZVInGameSpecialShoot;
class ZVInGameTeamController;
class ZVInGameTeamManager;
class ZVInGameUIManager;
struct TurnRules;
struct ZVInGameDamageStruct;
enum class eCatcherActionType : int;
enum class eCharacterSkillType : int;
enum class eCharacterStat : int;
enum class eTeamInsideFormationType : int;

// The turn engine: plays a match from the jump ball to a win, a loss or a draw. It has no loop of its own; each state
// runs one step, whose completion enters the next:
//
//     Start, JumpBallStart, MatchStart,
//     (TurnReady, (TurnActionReady, WaitingControl, TurnActionStart, TurnActionFinish, TurnCheck)+, TurnChange)+,
//     GamePlayResult, GamePlayResult_Animation, Finish
//
// The inner round repeats while the same side keeps the ball. Each group of operations below names its file.
class ZVInGamePlayingManager : public engine::Component {
public:
    using Character = engine::Ref<ZVInGameCharacterController>;
    using Characters = std::vector<Character>;
    using Team = engine::Ref<ZVInGameTeamController>;
    using Damage = std::shared_ptr<ZVInGameDamageStruct>;
    using Skill = engine::Ref<ZVInGameSkillInvokeObject>;
    using SkillShot = std::shared_ptr<ZVInGameSpecialShoot>;
    using ObjectRef = engine::Ref<engine::Object>;
    using Done = engine::Action<>;

    struct InitParams {
        engine::Ref<ZVInGamePlayingBlockManager> playingBlockManager;
        engine::Ref<ZVInGameAIEnemyManager> enemyAIManager;
        ObjectRef gamePlayingRoot;            // holds the ball
        ObjectRef gamePlayingFXPerent;        // made when missing
        ObjectRef gamePlayingUICanvasParent;  // made when missing
        FIELDS(InitParams, void, playingBlockManager, enemyAIManager, gamePlayingRoot, gamePlayingFXPerent,
               gamePlayingUICanvasParent)
    };

    // How the match is played, and what a tester forces.
    struct DebugSwitch {
        bool isAutoPlay = false;
        bool isFullAutoMode = false;  // the player has no say at all
        bool isSkipSkillAction = false;
        eBattleSpeed battleSpeed = eBattleSpeed::BASE;

        bool isSkipJumpBall = false;
        bool isNoUsedGameTime = false;
        bool isForceStartOffenceTeam = false;
        eTeamType forceStartOffenctTeam = eTeamType::Team_Left;
        bool isForceEnemyTeamTarget = false;
        eTeamInsideFormationType forceEnemyTeamTargetNoType{};
        bool isForceEnemyShooterNo = false;
        eTeamInsideFormationType forceEnemyShooterNoType{};
        bool isForceOfnBlockTimingEventResut = false;
        eOfnBlockTimingEventResultType forceOfnBlockTimingEventResut = eOfnBlockTimingEventResultType::None;
        bool isForceOffenceType = false;  // of the enemy
        eOffenceActionType forceOffenceType = eOffenceActionType::NormalShoot;
        bool isForceTeamPassSkillGauge = false;
        bool isForcePassStill = false;
        bool isForceAllKillEnemyTeam = false;
        bool isForceAllKillPlayerTeam = false;
        int KillEnemyFormationNo = 0;  // places count from 1 here
        int KillPlayerFormationNo = 0;

        // Handed to the damage records at the start of each turn action.
        bool isAttackDamageMultiply = false;
        float attackDamageMultiply = 1;
        bool isForceCatcherAction = false;
        eCatcherActionType forceCatcherActionType{};
        bool isForceCritical = false;
        bool isForceSubDamageType_1 = false;
        bool isForceSubDamageType_2 = false;
        bool isForceNoDead = false;
        bool isForceNoDamage = false;
        bool isForceNoDamage_MyTeam = false;

        bool isAutoEnemyAllKillGamePlay = false;
        // The same, kept from match to match for as long as the rule stays.
        inline static bool IsAutoEnemyAllKillGamePlay = false;
        inline static eInGameRule LastInGameRuleType = eInGameRule::NONE;
    };

    // What a replay in place begins anew.
    struct PlayInfo {
        eGamePlayingStatus curGamePlayingStatus = eGamePlayingStatus::None;
        bool isGamePlayFinish = false;
        bool isSkipWaitingSelect = false;  // the same side goes on, at the same targets
        bool isSelectBlock = false;        // the player's blocks are locked
        Team winTeamCtr;                   // none for both: a draw
        Team loseTeamCtr;

        TimerPtr gamePlayingTimer = std::make_shared<ZVInGameTimer>();
        float gamePlayTime = 600;  // seconds
        int curPlayTime = 0;
        int curPlayingTurnCount = 1;  // a round is one offence of each side
        int curChangeTurnCount = 0;
        int curPassCount = 0;
        int passCountMax = 3;
        int curMissCount = 0;

        eOffenceActionType curOffenceType = eOffenceActionType::None;
        float curOfnBlockAddDamagePercent = 0;
        eOfnBlockTimingEventResultType curOfnBlockTimingEventResultType = eOfnBlockTimingEventResultType::None;
        bool reserveTeamPassSkill = false;      // for auto play
        bool reserveDoActionTurnStart = false;  // the action waits for its attacker's next macro shot
        eTurnCheckType curTurnCheckType = eTurnCheckType::None;
        Characters curDeadCharCtrList;  // without health, but still on the court
        bool isReflectionTurn = false;
        Damage damageReflectionObject;

        // Of the player's team, for the server.
        int useCountTeamSkill = 0;
        int useCountPass = 0;
        int useCountPowerSkill = 0;
        int useCountSpecialSkill = 0;
        int useCountDoubleShot = 0;
        int useCountDisturbBlockDestroyDouble = 0;

        float athleticTotalDamage = 0;  // the health of the levels beaten
        int athleticLastLevel = 1;
        std::vector<int> atlheticLevelIdList;
    };

    struct ManagerInfo : PlayInfo {
        const Character& curHasBallCharCtr() const { return _curHasBallCharCtr; }
        // Moves the has-ball flag alone; `SetHasBallCharacter` also moves the ball.
        void SetCurHasBallCharCtr(const Character& holder);
        void ResetGame();
        void Clear();

        RandomPtr randomData = std::make_shared<ZVRandom>();
        Character _curHasBallCharCtr;
        Character curOfnCharCtr;
        Character curDefCharCtr;
        int curAddPassLevel = 0;
        Damage curDamageInfo;  // none before the first turn action
        float athleticOverflowDamage = 0;
        Character athleticShootCharCtr;
        Characters ghostCharacterList;

        engine::Ref<ZVInGameManager> gameMgr;
        engine::Ref<ZVInGameUIManager> uiMgr;
        engine::Ref<ZVInGameTeamManager> teamMgr;
        Team playerTeamCtr;
        Team enemyTeamCtr;
        Team ofnTeamCtr;
        Team defTeamCtr;
        engine::Ref<ZVInGameRefereeController> refreeCtr;
        engine::Ref<ZVInGameBallController> ballCtr;
        engine::Ref<ZVInGameCameraController> camaraCtr;
        engine::Ref<ZVInGamePlayingBlockManager> playingBlockMgr;
        engine::Ref<ZVInGameAIEnemyManager> enemyAIMgr;
        ObjectRef fxParentObject;
        std::vector<ObjectRef> fxObjectList;
        ObjectRef uiCanvasParent;
        ObjectRef uiCanvas_HPParent;
        Done onFinishListener;

        // Set by the scene; they outlast `Clear`.
        engine::Ref<ZVInGamePowerSaveMode> powerSaveMode;
        ObjectRef uiCameraCtr;
        engine::Ref<StackBlockManager> stackBlockManager;
        FIELDS(ManagerInfo, void, powerSaveMode, uiCameraCtr, stackBlockManager)
    };

    // How a pass differs from the ordinary one.
    struct PassStyle {
        bool changeCatcherTeamFormation = true;
        bool isCustomPass = false;  // the next two count
        float ballMoveTime = 1;
        float heightMax = 0;
        bool skipCatchAni = false;
        bool isBoundPass = false;
    };

    bool isUsed = true;
    DebugSwitch debugSwitch;
    InitParams initParams;
    ManagerInfo info;
    std::shared_ptr<ZVInGameShootBase> curShootInfo;  // the throw under way
    FIELDS(ZVInGamePlayingManager, engine::Component, isUsed, initParams, info)

    // set_up.cpp
    void started() override;
    void OnGameCreate() { Create(); }
    void OnGamePlayingStart();
    void Create();
    void InitUICanvas();
    void InitFx();
    void GameInit();
    void SetRandomData(const RandomPtr& inRandomData);
    void SetRandomData(int inRandomSeed) { SetRandomData(std::make_shared<ZVRandom>(inRandomSeed)); }
    // Both drop whatever step is still under way.
    void ResetGame();
    void Clear();
    void DoActionToggleGameSpeed(eBattleSpeed battleSpeed);
    void DoActionToggleAuto(bool inBool);

    // zv_in_game_playing_manager.cpp: the states and the clock. Once the result is reached, only its own later states
    // can be entered.
    void DoActionGamePlaying(eGamePlayingStatus inGamePlayingStatus);
    // Ends play where it stands, without a result: for giving up.
    void Halt();
    bool IsGamePlaying() const;
    TimerPtr DoGamePlayTimeStart();
    TimerPtr DoGamePlayTimeStart(int inTime, Done inOnChangeTime, Done inOnFinish);
    void DoGamePlayTimePause() { info.gamePlayingTimer->DoPauseCount(true); }
    void DoGamePlayTimeResume() { info.gamePlayingTimer->DoPauseCount(false); }
    void DoPauseCount(bool inBool);
    void SendHangEvent(std::string inEventName, std::any inParams = {});
    void AddHangEvent(std::string inEventName, HangEventReceiveStruct::Listener inDelegate);
    int GetRandom(int inMin, int inMax) const { return ZVRandom::GetRandom(inMin, inMax, info.randomData); }
    float GetRandom(float inMin, float inMax) const { return ZVRandom::GetRandom(inMin, inMax, info.randomData); }

    // jump_ball.cpp
    void DoActionJumpBallStart(Done inOnFinish);
    void UpdateJumpBallSelectOffenceTeam();
    bool GetJumpballSuccess_LeftTeam(const Team& inTeamCtr_Left, const Team& inTeamCtr_Right);
    std::vector<Team> GetJumpballSuccess_TeamList(const Team& inTeamCtr_Left, const Team& inTeamCtr_Right);

    // turn_phases.cpp
    void DoActionGamePlayingReady(Done inOnFinish);
    void DoActionMatchStart(Done inOnFinish);
    void DoActionTurnReady(Done inOnFinish);
    void DoActionTurnActionReady(Done inOnFinish);
    void DoActionTurnFinish();
    void DoActionTeamChange(Done inOnFinish);
    void DoActionRefereeGiveBall(Done inOnFinish);
    void SelectOffenceTeam(bool isSelectTeam1);
    // The flag counts only when nobody gets the ball.
    void SetHasBallCharacter(Character inCharCtr, bool inIsShowBall);

    // player_choice.cpp
    void DoActionWaittingSelectOffence();
    void SetBlockSelectable(bool inBool);
    void DoSelectOffenceAction();
    void DoActionSelectOffenceAction();
    void DoNoAction();
    Character DoSelectOffencePassCatcherInOtherLine();
    bool TeamPassSkillUsable() const;
    bool ToggleReserveTeamPassSkill();
    void DoActionSelectOffenceActionTeamPassSkill();
    void ApplyAutoGamePlay();

    // enemy_choice.cpp
    void DoActionSelectDefenceActionForRandom_EnemyTeam();
    void DoSelectOffenceBlockEnemyAI();
    void DoActionWaittingSelectDefenceTeamAtMyOffenceTurn(Done inOnFinish);
    void SetEnemyAISkillInvoke(Done inOnFinish);
    void UpdateEnemyAiSkill(Done inOnFinish);
    static bool IsCheckEnemyStatCondition(const Character& inCharacter, eCharacterStat inStat, float inPercent);

    // targets.cpp
    void DoSelectCharacter(Character inCharCtr, bool InIsForce);
    void DoSelectNextEnemyTarget();
    void DoNoSelectCharacter(Character inCharCtr);
    void UpdateEnemyTeamSelectTargeting();
    Character GetLeagueTargetCharacter(const Character& inAttacker);

    // turn_action.cpp. A team pass does not call back: it ends by starting a turn action of its own.
    void DoActionTurnStart(Done inOnFinish);
    Damage CreateDamageData();
    void UpdateTurnCheckType(const ZVInGameShootBase* inShootStruct);
    bool GetIsPassSuccess(const Team& inOfnTeamCtr, const Team& inDefTeamCtr);
    void DoActionPass(Character inShooter, Character inCatcher, Done inOnFinish);
    void DoActionPass(Character inShooter, Character inCatcher, Done inOnFinish, const PassStyle& style);
    void DoActionDefCharCatchPassiveSkillActive(Done inOnFinish);

    // skill_actions.cpp
    void DoActionSkill(const Skill& inSkillInvkeObject, Done inOnFinish);
    void DoActionSkill(const Character& inCharCtr, eCharacterSkillType inSkillType, Done inOnFinish);
    void DoActionSpecialShoot(const Skill& inSkillInvkeObject, Done inOnFinish);
    void DoActionSpecialShoot(const Skill& inSkillInvkeObject, const SkillShot& inShootObject, Done inOnFinish);
    void DoActionSpecialShootSub(const Skill& inSkillInvkeObject, Done inOnFinish);
    void DoActionSpecialShootSub(const Skill& inSkillInvkeObject, const SkillShot& inShootObject, Done inOnFinish);
    void DoActionDoubleShoot(const Skill& inSkillInvkeObject, Done inOnFinish);

    // transcend.cpp
    bool CastTranscendSkill(const Character& inSkillStarter);
    void CancelTranscendSkill(const Character& inSkillStarter);

    // team_pass.cpp. Ghosts fill the places that a pass finds empty.
    void PrepareGhostCharacter(bool inIsPlayerTeam);
    void HideGhostCharacter(bool inDoMove);
    bool CheckHideGhostCharacter(const Character& inCharCtr);
    static engine::Vec3 GetCharHandOffset(const Character& inCharCtr);

    // athletic.cpp
    void MacroNormalShoot(const Character& inShooter, const Character& inCatcher);
    void SubAthleticCharacterTurnCount(const Character& inCharCtr);

    // end_of_play.cpp. When a team has nobody left, the result follows in place of the completion.
    void DoActionOutForDeadCharList(Done inOnFinish);
    void DoActionGamePlayResult(Done inOnFinish);
    void DoActionGameResultAnimation(Done inOnFinish);

    // forced_kills.cpp. `DoActionAllKill` calls back only when it answers true.
    bool DoActionAllKill(Done inOnFinish);
    void DoActionTestKill();
    void DoActionEnemyAllKillPlay(bool inBool);
    bool GetEnemyAllKillPlay();

    // marks.cpp: what the court and the HUD show of the play.
    void DoShowFxEnemyTargeting(const Character& inCharCtr);
    void DoShowFxPlayerTeamTargeting(const Character& inCharCtr);
    void DoShowFxHasBall(const ObjectRef& inParent);
    void CameraDarkness_On(float inAlpha, const Characters& inExceptCharacterControllers = {});
    void CameraDarkness_Off();
    void SetCameraZoom(const ObjectRef& inTarget, float inValue);
    void AddUIHpBar(const ObjectRef& inUIHPObject);
    void UpdateTeamCharCount(int inTeamTypeNo);
    void UpdateCaptainSkillPoint();
    void DoShowCaptainSkillPoint(bool inBool);
    void AddFx(const ObjectRef& inFxObject);
    void SubFx(const ObjectRef& inFxObject);
    void RefleshFxObjectList();
    void RemoveFxObjectList();

private:
    struct TeamPass;
    struct AiSkills {
        Character character;
        std::vector<eCharacterSkillType> slots;
    };

    // The steps of a match hang on these, so that its end or a replay calls off whatever is still under way.
    Done step(Done action);
    Done entering(eGamePlayingStatus status);
    void after(float seconds, Done action);
    void playShow(std::initializer_list<TimedAction> actions);
    void dropSteps();

    eInGameRule rule() const;
    TurnRules rules() const;
    bool isAthletic() const { return rule() == eInGameRule::INGAME_ATHLETIC; }
    bool playerAttacks() const { return info.ofnTeamCtr == info.playerTeamCtr; }
    std::array<Team, 2> teams() const { return {info.playerTeamCtr, info.enemyTeamCtr}; }
    Characters everybody() const;
    // One draw from the shared source; none without anybody to pick.
    Character pick(const Characters& characters) const;

    void SetGamePlayTime();
    void InitSelectChar();
    void LoadSettingPrefs();
    void setUpBlocks();
    void setUpHud();
    void setUpTeamPassGauge();
    void chooseAutoAndSpeed();
    void storeSetting(std::string_view key, int value) const;

    bool mayEnter(eGamePlayingStatus status) const;
    void openPlay();
    void showTutorialStep(Done done);
    void waitForControl();
    void startTurnAction();
    void finishTurnAction();
    void showClock();

    void showJumpBall(const Characters& jumpers, Done done);

    void onHealthChanged(const Character& character);
    void fireTurnEvents();
    void announceTurn();
    void takeFormations(Done done);
    bool isStillCatching() const;
    void setSides(Team offence, Team defence);
    void forgetTimingResult();
    void releaseBall(bool isShown);

    bool awaitsChoice() const { return info.curGamePlayingStatus == eGamePlayingStatus::WaitingControl; }
    void actOnChoice();
    void takeTimingResult();
    void takeChosenBlock(bool isProvoked);
    engine::Routine CrtApplyAutoGamePlay(float inPeriod);

    Character collectAiSkills();
    void forceEnemyChoice();

    void refreshTargets();
    Character settleTarget(const Team& team);
    Character chooseEnemyTarget();
    Character targetByAiRows(const Character& attacker);

    void prepareThrow(ZVInGameShootBase& shot, Damage damage);
    void handOver(Done then);
    void playPlainShot(Done done);
    void playPass(Done done);
    void completePass(Done done);
    void stealPass(const Character& thief, Done done);
    Character callGhostReceiver();
    Character nearestDefender() const;

    void playSkillOffence(eCharacterSkillType slot, Done done);
    void throwBallSkill(const Skill& main, Done done);
    void playCutIn(const Character& character, Done then);
    void resumeAfterCutIn();
    void leaveSkillStage();
    void followSkillAction(const Character& thrower, eCharacterSkillType subSlot, Done done);
    void followSkillShot(eCharacterSkillType subSlot, Done done);
    void aimSkillShot(const Skill& skill, bool canDodge, bool canCatch);
    void prepareSkillShot(const Skill& skill, const SkillShot& shot, Done checked);

    bool updateTranscendSkills();
    bool isTranscendDue(const Character& character);

    void playTeamPass(Done onRefused);
    std::shared_ptr<TeamPass> lineUpTeamPass();
    void playTeamPassLeg(const std::shared_ptr<TeamPass>& pass, size_t leg);
    void finishTeamPass(const Character& finisher);

    engine::Routine CrtMacroNormalShoot();
    bool takeMacroTurn(const Character& shooter, const Character& target);
    bool raiseAthleticBoss();

    void sendOff(Done done);
    void withBothSidesManned(Done playOn);
    void decideOutcome();
    void lineUpPlayers();

    void moveMark(ObjectRef& mark, Character& marked, std::string_view key, const Character& character);
    void focusOnCourt();
    void refreshCharacterStatus();

    int m_stepsDropped = 0;  // how often; a step from before the last time is void
    int m_ballsGiven = 0;    // by the referee; an earlier throw no longer hands the ball on
    std::weak_ptr<ZVInGameShootBase> m_lastThrow;

    bool autoGamePlayApplied = false;
    engine::RoutineSlot m_autoWait, m_autoChoice;
    std::vector<AiSkills> dic_AiSkill;  // still to fire in this turn
    float normalShootPanalty = 1;
    std::vector<engine::Ref<ZVInGameBallController>> m_macroBalls;

    Characters _camEffectExceptList;
    ObjectRef fxHasBall, fxEnemyTargeting, fxPlayerTeamTargeting;
    Character curSelectTargetCtr, curSelectPlayerTargetCtr;
};

// The turn engine of a match that one player plays alone.
class ZVInGameSinglePlayingMgr : public ZVInGamePlayingManager {
    FIELDS(ZVInGameSinglePlayingMgr, ZVInGamePlayingManager)
};

}  // namespace zorvane
