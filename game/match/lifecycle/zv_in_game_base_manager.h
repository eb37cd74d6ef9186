#pragma once

#include <any>

#include "game/match/lifecycle/hang_event_manager.h"

namespace zorvane {

class ZVInGameUIManager;

// What a match's manager does whatever is played: it announces the steps of the life cycle, gives back the time scale
// and the shared managers, and knows the ways out of the scene. An overriding step calls the one here.
class ZVInGameBaseManager : public engine::Component {
    FIELDS(ZVInGameBaseManager, engine::Component)
public:
    struct ManagerInfo {
        static constexpr float timeScaleBase = 1;

        bool isGameDestroy = false;
        bool isGamePause = false;
        bool isGamePauseAble = false;  // from the ready step to the battle's end
        bool isGiveUp = false;
        float curTimeScale = 1;  // what a pause goes back to
        engine::Ref<ZVInGameUIManager> uiMgr;
    };

    virtual void DoActionGameInitParams(engine::Action<> inOnFinish) { inOnFinish(); }
    virtual void DoActionGameCreate(engine::Action<> inOnFinish);
    virtual void DoActionGameInit(engine::Action<> inOnFinish);
    virtual void DoActionGameReady(engine::Action<> inOnFinish);
    virtual void DoActionGamePlayingStart(engine::Action<> inOnFinish);
    virtual void DoActionGameGiveUp(engine::Action<> /*inOnFinish*/) { baseInfo().isGiveUp = true; }
    virtual void DoActionGameResult(engine::Action<> inOnFinish);
    virtual void DoActionGameFinish(engine::Action<> inOnFinish) { inOnFinish(); }

    virtual void Restart();  // sets the match up anew in the same scene
    virtual void GameStop(engine::Action<> inOnFinish);
    virtual void Clear();
    virtual void DoGameDestroy();

    virtual void SetGameSpeedable(bool inBool) = 0;
    virtual void DoActionGamePause(bool inBool, engine::Action<> inOnFinish = {}) = 0;

    // The ways out. Where one does not say otherwise, the windows come back as the player left them.
    void DoMoveScene_Common(engine::Action<> inOnFinish) { GameStop(std::move(inOnFinish)); }
    void DoMoveOutGame();
    void DoMoveSceneLobby();
    void DoMoveCompetition();
    void DoMoveChallengeScene();
    void DoMoveSceneWorldMap() { DoMoveOutGame(); }
    void DoMoveSceneNextStage() { DoMoveOutGame(); }
    void DoMoveSceneChallenge() { DoMoveOutGame(); }
    void DoMoveMainLeague() { DoMoveOutGame(); }
    void DoMoveAwayGame() { DoMoveOutGame(); }
    void DoMoveRelayGame() { DoMoveOutGame(); }
    // Into another battle, when the server accepts it.
    void DoMoveSceneReplay();
    void DoMoveSceneRaplaySubStory();
    void DoMoveSceneReplayTower();
    void DoMoveNextTowerStage();
    void DoMoveDailyBattleRetry();
    void DoMoveUndergroundAutoNext(engine::Action<> resetCallback);  // called when the stadium has been reset meanwhile

    void AddHangEvent(std::string inEventName, HangEventReceiveStruct::Listener inDelegate);
    void SendHangEvent(std::string inEventCode, std::any inParams = {});

    void destroyed() override { DoGameDestroy(); }

protected:
    // The derived manager's record extends this one, so that there is only one.
    virtual ManagerInfo& baseInfo() = 0;
    // Whatever was waited for will not happen.
    static void dropAllWaits();

private:
    engine::Action<> reenteringScene();
    engine::Action<> stayingAtResult();
};

}  // namespace zorvane
