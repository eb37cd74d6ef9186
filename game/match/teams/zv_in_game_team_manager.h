#pragma once

#include "game/match/lifecycle/hang_event_manager.h"
#include "game/match/lifecycle/zv_random.h"
#include "game/match/teams/zv_in_game_team_base_params.h"

namespace zorvane {

class ZVInGameTeamController;

// Owns the two sides of a match; everybody else finds a team here.
class ZVInGameTeamManager : public engine::Component {
    FIELDS(ZVInGameTeamManager, engine::Component, initParams)
public:
    using TeamRef = engine::Ref<ZVInGameTeamController>;

    struct InitParams {
        engine::Ref<engine::Object> team1ParantObject;  // the player's
        engine::Ref<engine::Object> team2ParantObject;
        FIELDS(InitParams, void, team1ParantObject, team2ParantObject)
    } initParams;

    struct ManagerInfo {
        RandomPtr randomData = std::make_shared<ZVRandom>();
        TeamRef playerTeamCtr, enemyTeamCtr;
        TeamRef ofnTeamCtr, defTeamCtr, winTeamCtr, loseTeamCtr;  // written by the turn engine
        std::vector<TeamRef> teamCtrList;                         // the player's first
        std::vector<ZVInGameTeamBaseParams> teamInitParamsList;
    } info;

    // None outside a match.
    static engine::Ref<ZVInGameTeamManager> curTeamMgr() { return _curTeamMgr; }

    void SetTeamInitParamsList(std::vector<ZVInGameTeamBaseParams> teams) {
        info.teamInitParamsList = std::move(teams);
    }
    void Create();  // from exactly two records
    void GameInit();
    void ResetGame();
    void RestorePowerSaveMode();
    void Clear();

    // The player's for 1, the enemy's for every other number.
    TeamRef GetTeamCtrForTeamTypeNo(int teamTypeNo) const;
    // At the start of play: each team's stats go to its own characters and to the other's.
    void DoApply_AddTeamStat();

    void SetRandomData(const RandomPtr& source);
    float GetRandom(float min, float max) { return ZVRandom::GetRandom(min, max, info.randomData); }
    int GetRandom(int min, int max) { return ZVRandom::GetRandom(min, max, info.randomData); }

    void AddHangEvent(std::string code, HangEventReceiveStruct::Listener listener);
    void OnGameCreate(const HangEventSendStruct&) { Create(); }

    void created() override { _curTeamMgr = this; }

private:
    inline static engine::Ref<ZVInGameTeamManager> _curTeamMgr;
};

class ZVInGameTeamSingleMgr : public ZVInGameTeamManager {
    FIELDS(ZVInGameTeamSingleMgr, ZVInGameTeamManager)
};

}  // namespace zorvane
