#pragma once

#include "game/match/lifecycle/in_game_rule.h"
#include "game/match/lifecycle/zv_in_game_base_manager.h"
#include "game/match/lifecycle/zv_in_game_local_mode_init_params.h"
#include "game/match/lifecycle/zv_in_game_stage_data.h"
#include "game/match/teams/zv_in_game_team_base_params.h"

namespace zorvane {

class ZVInGameMapManager;
class ZVInGamePlayingManager;
class ZVInGameTeamManager;
struct MatchRule;
struct ZVBackButtonEventStruct;
enum class BattleCount : int;
enum class BattleResult : int;
enum class eBattleSpeed : int;

// What a stage can ask for a star.
ENUM(BattleResultConditionId, NONE = 0, STAGE_CLEAR = 101, OUT_COUNT = 201, REMAIN_TIME = 301, USE_TEAMSKILL = 401,
     USE_PASS = 501, USE_SPECIALSKILL = 601, USE_DOUBLESHOT = 701, PASSION_COUNT = 801, FIGHTING_COUNT = 811,
     COURAGE_COUNT = 821, HEALTH_COUNT = 901, ATTACK_COUNT = 911, DEFENCE_COUNT = 921, ACCURACY_COUNT = 931,
     DEXTERITY_COUNT = 941)

ENUM(eGameStatus, None = 0, Open = 1, Loading = 2, GameSceneStart = 3, InitParam = 4, Create = 5, Load = 6, Init = 7,
     Ready = 8, ReStart = 9, PlayingStart = 10, Playing = 11, GiveUp = 12, Result = 13, Finish = 14)

// Takes one match from the start of its scene to the way out: sets up stage and teams, loads them, hands play to the
// turn engine and has the battle's end reported. Each state's step calls back when it is done, and that enters the
// next:
//
//     InitParam, Create, Load, Init, Ready, PlayingStart, (play), Result, Finish
//
// It also owns the match's speed and its pause.
class ZVInGameManager : public ZVInGameBaseManager {
    FIELDS(ZVInGameManager, ZVInGameBaseManager, isAutoPlay, isUse, debugSwitch, localModeInitParams, initParams)
public:
    using eGameStatus = zorvane::eGameStatus;

    struct DebugSwitch {
        bool isLocalMode = false;     // without the server: rule and stage are those of `initParams`
        bool isUsedTestTeam = false;  // the enemies are those of `localModeInitParams`
        bool isSkipGameIntroduce = false;
        bool isRepeatBattle = false;  // of normal play
        FIELDS(DebugSwitch, void, isLocalMode, isUsedTestTeam, isSkipGameIntroduce)
    };

    struct InitParams {
        eInGameRule gameRuleType = eInGameRule::NONE;
        int stageID = 0;
        bool isTutirial = false;
        engine::Ref<ZVInGamePlayingManager> gamePlayingManager;
        engine::Ref<ZVInGameTeamManager> teamManager;
        engine::Ref<ZVInGameMapManager> mapManager;
        engine::Ref<ZVInGameUIManager> uiManager;
        FIELDS(InitParams, void, gameRuleType, stageID, isTutirial, gamePlayingManager, teamManager, mapManager,
               uiManager)
    };

    struct ManagerInfo : ZVInGameBaseManager::ManagerInfo {
        eGameStatus curGameStatus = eGameStatus::None;

        eInGameRule curGameRuleType = eInGameRule::NONE;
        bool isTutorial = false;
        bool isSkipSkillAction = false;
        int curStageID = 0;
        std::string curStageName;
        int stadiumID = 0;
        std::shared_ptr<ZVInGameStageData> stageData = std::make_shared<ZVInGameStageData>();
        ZVInGameTeamBaseParams team1BaseParams;  // the player's
        ZVInGameTeamBaseParams team2BaseParams;

        BattleResult resultType{};
        std::vector<int> resultClearStar;  // the stage's conditions that this match has met
        std::vector<int> preClearStar;     // and those met before

        engine::Ref<ZVInGamePlayingManager> playingMgr;
        engine::Ref<ZVInGameTeamManager> teamMgr;
        engine::Ref<ZVInGameMapManager> mapMgr;

        // The three speeds that the player can choose. In a run of repeated battles all are that run's own.
        static float timeScaleDefault();
        static float timeScaleFast();
        static float timeScaleQuad();
        static float timeScaleOf(eBattleSpeed speed);
    };

    bool isAutoPlay = true;  // starts with its scene
    bool isUse = true;
    DebugSwitch debugSwitch;
    ZVInGameLocalModeInitParams localModeInitParams;
    InitParams initParams;
    ManagerInfo info;

    // The stage as that of one rule; none under another.
    template <class Stage>
    const Stage* stage() const {
        return dynamic_cast<const Stage*>(info.stageData.get());
    }
    const MatchRule& rule() const;
    void playStageMusic() const;

    // zv_in_game_manager.cpp: the states that a match goes through.
    void started() override;
    void pauseChanged(bool paused) override;
    void DoActionStart();
    void GameActionForGameStatus(eGameStatus inGameStatus);
    void DoActionGameCreate(engine::Action<> inOnFinish) override;
    void DoActionGameInit(engine::Action<> inOnFinish) override;
    void DoActionGameReady(engine::Action<> inOnFinish) override;
    void DoActionGamePlayingStart(engine::Action<> inOnFinish) override;  // calls back when play has ended
    // Halts play and ends the battle as lost. Nothing happens, and nobody is called, once the battle has its result.
    void DoActionGameGiveUp(engine::Action<> inOnFinish) override;
    void DoActionGameFinish(engine::Action<> inOnFinish) override;
    void DoActionUpdateLoagingView();
    // For a replay in place, before `Ready` is entered again: stage, teams and figures stay.
    void ResetGame();
    void Restart() override;
    // Fades out, then clears.
    void GameStop(engine::Action<> inOnFinish) override;
    void Clear() override;
    void DoGameDestroy() override;

    // stage_set_up.cpp. Those of a rule answer false when the tables do not know the stage.
    void DoActionGameInitParams(engine::Action<> inOnFinish) override;
    void InitManager();
    void InitLocalMode();
    bool InitStageSetting();
    bool InitStageSetting_Tutorial();
    bool InitStageSetting_Story();
    bool InitStageSetting_SubStory();
    bool InitStageSetting_TeamChallenge();
    bool InitStageSetting_ChallengeTower();
    bool InitStageSetting_DailyBattle();
    bool InitStageSetting_UndergroundStadium();
    bool InitStageSetting_MainLeague();
    bool InitStageSetting_AwayGame();
    bool InitStageSettin_FriendMatch();
    bool InitStageSetting_RelayGame();
    bool InitStageSetting_Raid();
    bool InitStageSetting_ClubBattle();
    bool InitStageSetting_Athletic();

    // team_set_up.cpp
    void InitPlayerTeamUCDataList(int inTeamId);
    void InitPlayerTeamUCDataList_Relay();
    void InitPlayerTeamUCDataList_Raid();
    void InitPlayerTeamUCDataList_Athletic();
    void InitTeamUserCharData();

    // loading.cpp
    engine::Routine DoActionGameLoad(engine::Action<> inOnFinish);

    // speed.cpp: speed, pause and the repeat switch.
    void SetGameSpeedable(bool inBool) override;  // off: the base speed, whatever the player chose
    void SetGameSpeed(float inValue, bool inIsForce);
    // A request to pause that does not pause (again, or in an athletic match) does not call back.
    void DoActionGamePause(bool inBool, engine::Action<> inOnFinish = {}) override;
    bool IsRepeatBattle() const { return debugSwitch.isRepeatBattle; }
    void SetRepeatBattle(bool inBool);
    void DoChangeRepeatBattle() { SetRepeatBattle(!IsRepeatBattle()); }

    // exits.cpp. Behind a fade, the player's next raid team takes the court.
    void ChangeNextRaidTeam(int inCurTeamIndex, engine::Action<> inOnFinish);

    // battle_end.cpp: the report of the result.
    void DoActionGameResult(engine::Action<> inOnFinish) override;
    std::map<BattleCount, int> GetBattleCount() const;
    int GetStageClearCondition(BattleResultConditionId inConditionId) const;  // as it stands now

    // battle_answers.cpp: what the server says to it. `inOnFinish` runs only where the match is left without a result.
    bool hadNoStar() const;  // on this stage, before this win
    void ResStoryStageBattleResult(int result, const std::string& value, engine::Action<> inOnFinish);
    void ResSubStoryStageBattleResult(int result, const std::string& value, engine::Action<> inOnFinish);
    void ResTeamChallengeBattleResult(int result, const std::string& value, engine::Action<> inOnFinish);
    void ResChallengeTowerBattleResult(int result, const std::string& value, engine::Action<> inOnFinish);
    void ResChallengeDailyBattleResult(int result, const std::string& value, engine::Action<> inOnFinish);
    void ResUndergroundStadiumBattleResult(int result, const std::string& value, engine::Action<> inOnFinish);
    void ResMainLeaugeBattleResult(int result, const std::string& value, engine::Action<> inOnFinish);
    void ResAwayGameBattleResult(int result, const std::string& value, engine::Action<> inOnFinish);
    void ResFriendMatchBattleResult(int result, const std::string& value, engine::Action<> inOnFinish);
    void ResRelayGameBattleResult(int result, const std::string& value, engine::Action<> inOnFinish);
    void ResRaidBattleResult(int result, const std::string& value, engine::Action<> inOnFinish);
    void ResClubBattleResult(int result, const std::string& value, engine::Action<> inOnFinish);
    void ResAthleticBattleResult(int result, const std::string& value, engine::Action<> inOnFinish);
    // Whether a series may go on without a result. When it may not, the power-save screen is switched off.
    bool IsBattleStart() const;
    bool IsBattleStart_UnderGround() const;

private:
    ManagerInfo& baseInfo() override { return info; }
    engine::Action<> entering(eGameStatus status);
    void showIntro(engine::Action<> inOnFinish);
    void introduceStage(engine::Action<> inOnFinish);
    CharacterRef stageBoss() const;  // none where the rule shows none

    template <class Stage>
    Stage& makeStage();
    template <class Stage>
    bool setUpTableStage(int chosenId);
    bool playAgainst(ZVInGameLocalModeTeamInitParams enemies);
    bool playCurrentTeamAgainst(ZVInGameLocalModeTeamInitParams enemies);
    ZVInGameTeamBaseParams makeTeam(const ZVInGameLocalModeTeamInitParams& described, bool isPlayers) const;

    static void endLoading();
    engine::Routine CoLoadTeam(ZVInGameTeamBaseParams team, bool isPlayers);
    engine::Routine CoSpawnTeams();
    engine::Routine CoSpawnGhosts(std::vector<std::shared_ptr<ZVInGameCharacterData>> ghosts);

    engine::Routine CoLeaveWithNotice();

    std::shared_ptr<ZVBackButtonEventStruct> m_backKey;
    bool m_hasResult = false;
};

// The rule of the match in this scene; NONE outside one.
eInGameRule currentMatchRule();

}  // namespace zorvane
