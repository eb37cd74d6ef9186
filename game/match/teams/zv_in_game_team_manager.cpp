/*
 * Builds the two teams of a match from two parameter records and passes match-wide calls on to
 * both. SetTeamInitParamsList has to come before Create, which fills teamCtrList; calls such as
 * GameInit and ResetGame walk that list and do nothing while it is empty.
 */
#include "game/match/teams/zv_in_game_team_manager.h"

#include "engine/base/lists.h"
#include "game/match/teams/zv_in_game_team_controller/zv_in_game_team_controller.h"

namespace zorvane {

using TeamRef = ZVInGameTeamManager::TeamRef;

COMPONENT(ZVInGameTeamManager)
COMPONENT(ZVInGameTeamSingleMgr)

namespace {

template <class Side>
TeamRef setUpSide(const engine::Ref<engine::Object>& holder, int teamTypeNo, const ZVInGameTeamBaseParams& params) {
    const TeamRef team = ZVInGameTeamController::AddComponent<Side>(holder);
    if (!team) return nullptr;
    team->info.teamTypeNo = teamTypeNo;
    team->SetInfo(params);
    return team;
}

}  // namespace

void ZVInGameUserInfo::SetInfo(const ZVInGameUserInfo& source) {
    // In PvP mode the characters already here stay in front of the new ones: two here and three in
    // source make five, otherwise only the three remain. The list is built aside because the
    // assignment below overwrites ucDataList.
    UserCharacters characters = source.isPvpMode ? ucDataList : UserCharacters();
    engine::append(characters, source.ucDataList);
    *this = source;
    ucDataList = std::move(characters);
}

void ZVInGameTeamManager::Create() {
    if (info.teamInitParamsList.size() != 2) return;
    info.playerTeamCtr = setUpSide<ZVInGameUserTeamCtr>(initParams.team1ParantObject, 1, info.teamInitParamsList[0]);
    info.enemyTeamCtr = setUpSide<ZVInGameEnemyTeamCtr>(initParams.team2ParantObject, 2, info.teamInitParamsList[1]);
    info.teamCtrList = {info.playerTeamCtr, info.enemyTeamCtr};
    // A side that could not be set up is null and is dropped here, so the loops can call each team
    // without a check.
    std::erase(info.teamCtrList, nullptr);
    for (const TeamRef& team : info.teamCtrList) team->Create();
}

void ZVInGameTeamManager::GameInit() {
    for (const TeamRef& team : info.teamCtrList) team->GameInit();
}

void ZVInGameTeamManager::ResetGame() {
    for (const TeamRef& team : info.teamCtrList) team->ResetGame();
}

void ZVInGameTeamManager::RestorePowerSaveMode() {
    for (const TeamRef& team : info.teamCtrList) team->RestorePowerSaveMode();
}

void ZVInGameTeamManager::Clear() {
    for (const TeamRef& team : info.teamCtrList)
        if (team) team->Clear();
    // This also drops the parameter records and puts a fresh ZVRandom in place, so another Create
    // needs new records first.
    info = {};
}

TeamRef ZVInGameTeamManager::GetTeamCtrForTeamTypeNo(int teamTypeNo) const {
    const size_t index = teamTypeNo == 1 ? 0 : 1;
    return engine::valueAt(info.teamCtrList, index);
}

void ZVInGameTeamManager::DoApply_AddTeamStat() {
    for (const TeamRef& team : info.teamCtrList) team->AddTeamStat();
    // Two teams make four pairs, of which the two that match a team with itself are skipped.
    // UpdateCharStat has a loop of its own, so that by then each team has received the other's
    // stats too.
    for (const TeamRef& giver : info.teamCtrList)
        for (const TeamRef& team : info.teamCtrList)
            if (team != giver && giver->info.enemyTeamAddStatObjData.IsHasStat())
                team->AddCharStat(giver->info.enemyTeamAddStatObjData.StatList);
    for (const TeamRef& team : info.teamCtrList) team->UpdateCharStat();
}

void ZVInGameTeamManager::SetRandomData(const RandomPtr& source) {
    info.randomData = source;
    for (const TeamRef& team : info.teamCtrList) team->SetRandomData(source);
}

void ZVInGameTeamManager::AddHangEvent(std::string code, HangEventReceiveStruct::Listener listener) {
    HangEventManager::Receive(std::move(code), this, std::move(listener));
}

}  // namespace zorvane
