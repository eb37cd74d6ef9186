// The parameter step: which stage is played, and who the enemies are, rule by rule.

#include "engine/base/format.h"
#include "game/account/areas/club_battle_info.h"
#include "game/account/areas/relay_game_team_info.h"
#include "game/account/areas/zv_user_data_competition.h"
#include "game/account/areas/zv_user_data_friend.h"
#include "game/account/areas/zv_user_data_story.h"
#include "game/account/models/user_invitation_info_data.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/match/hud/zv_in_game_ui_manager/zv_in_game_ui_manager.h"
#include "game/match/lifecycle/match_rules.h"
#include "game/match/lifecycle/zv_in_game_manager/zv_in_game_manager.h"
#include "game/match/turns/zv_in_game_playing_manager/zv_in_game_playing_manager.h"
#include "game/net/protocol/raid_records.h"
#include "game/tables/league_records.h"
#include "game/tables/stage_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

namespace {

using Team = ZVInGameLocalModeTeamInitParams;

// Decides which stage is played and against whom, before anything is loaded.
// DoActionGameInitParams links the managers, settles the rule and the tutorial flag, and lets
// InitStageSetting call the set-up method that belongs to the rule. A set-up puts a new stage into
// info.stageData, describes the player's team and normally ends in playAgainst, which copies the
// stage's name and stadium and hands over the enemies. If a set-up returns false, the finish
// callback is not called and the player leaves with a notice.
constexpr int kLastTutorialStep = 2;
constexpr int kPlaces = 5;

// An id of 0 stands for an empty place and is dropped, so the list closes up: 7, 0, 9 gives two
// enemies. The other set-up code relies on this when it pads a list with zeros.
Team tableTeam(const ZVInGameStageData::Enemies& enemies) {
    Team team{.name = enemies.name, .markId = enemies.markId};
    for (const int id : enemies.ids)
        if (id != 0) team.characterInitParamsList.push_back({.isEnemyData = true, .characterID = id});
    return team;
}

Team rivalTeam(const TeamCharacterInfoData_PVP& rival) {
    Team team{.name = rival.userName, .markId = rival.teamMarkId};
    // For a bot all five places are looked at, whatever its count says. For a player the count is
    // capped: 3 stays 3, and 7 becomes 5.
    const int places = rival.m_IsBot ? kPlaces : std::min(rival.GetTeamCharacterCount(), kPlaces);
    for (int place = 0; place < places; ++place) {
        const UserCharacterPtr character = rival.GetCharacterInfoByPosition(place);
        // Places without a character are skipped, so the resulting team may be smaller than the
        // number of places searched.
        if (!character || character->IsNullOrEmpty()) continue;
        // Each member is marked as PvP, but only a bot's character is marked as enemy data.
        team.characterInitParamsList.push_back({.isEnemyData = character->m_IsBot, .isPvpType = true});
        team.characterInitParamsList.back().SetInfo(character);
    }
    return team;
}

// Who invites to an away game: a team of the league's tables, or another player's.
Team hostTeam(const AwayGameTicket& ticket) {
    if (ticket.isBot) {
        const Row<JMainLeagueEnemyData> bot = tables().GetMainLeagueEnemyData(static_cast<int>(ticket.poolSn));
        std::vector<int> ids = bot->EnemyList;
        // Brings the list to exactly five: longer ones are cut, shorter ones filled with zeros,
        // which tableTeam then leaves out.
        ids.resize(kPlaces);
        Team team = tableTeam({GetUIText(bot->TeamName), bot->TeamMark, ids});
        // The level is read from each enemy's own table row, so every id that is not 0 needs one.
        for (auto& enemy : team.characterInitParamsList) enemy.level = tables().GetEnemyData(enemy.characterID)->Lv;
        return team;
    }
    Team team = rivalTeam(account().userData.targetTeamInfoData);
    team.name = ticket.name;
    // rivalTeam has marked these members as PvP. In an away game they are to count as enemy data
    // instead, as the league's table teams do, so both flags are turned round.
    for (auto& enemy : team.characterInitParamsList) {
        enemy.isEnemyData = true;
        enemy.isPvpType = false;
    }
    return team;
}

}  // namespace

void ZVInGameManager::DoActionGameInitParams(engine::Action<> inOnFinish) {
    // Has to come first, because the lines below already use info.playingMgr and the set-up uses
    // info.uiMgr.
    InitManager();
    if (debugSwitch.isLocalMode) {
        info.curGameRuleType = initParams.gameRuleType;
        info.isTutorial = initParams.isTutirial;
        info.curStageID = initParams.stageID;
        if (debugSwitch.isUsedTestTeam) InitLocalMode();
    } else {
        info.curGameRuleType = GameManager::ins()->currentInGameRule;
        // Steps up to and including 2 are the tutorial; from step 3 on the rule's own set-up is
        // used.
        info.isTutorial = account().userData.teamInfoData.tutorialStep <= kLastTutorialStep;
        info.isSkipSkillAction = true;
        // The playing manager keeps its own copy of the switch, so both are set. The load step
        // reads the one in info to leave out skill prefabs.
        if (info.playingMgr) info.playingMgr->debugSwitch.isSkipSkillAction = true;
        // The repeat setting is taken over only if the rule allows repeats and this is no
        // tutorial; otherwise debugSwitch keeps what it had.
        if (rule().repeats && !info.isTutorial) debugSwitch.isRepeatBattle = GameManager::ins()->isRepeatBattle;
    }
    if (InitStageSetting())
        inOnFinish();
    else
        run(CoLeaveWithNotice());
}

// Copies the managers out of initParams and links them to one another. The playing manager and the
// HUD may be missing, and their links are then left out. Later steps reach the managers through
// info, so this must run before them.
void ZVInGameManager::InitManager() {
    info.teamMgr = initParams.teamManager;
    info.playingMgr = initParams.gamePlayingManager;
    info.mapMgr = initParams.mapManager;
    info.uiMgr = initParams.uiManager;
    if (info.playingMgr) {
        info.playingMgr->info.gameMgr = this;
        info.playingMgr->info.teamMgr = info.teamMgr;
        info.playingMgr->info.uiMgr = info.uiMgr;
    }
    if (info.uiMgr) {
        info.uiMgr->info.gameMgr = this;
        info.uiMgr->info.playingMgr = info.playingMgr;
        info.uiMgr->info.teamMgr = info.teamMgr;
    }
}

void ZVInGameManager::InitLocalMode() {
    if (debugSwitch.isLocalMode) info.stadiumID = localModeInitParams.stadiumID;
}

bool ZVInGameManager::InitStageSetting() {
    if (info.uiMgr) {
        info.uiMgr->InitUI();
        info.uiMgr->UpdateNoUseSwitch();
    }
    // The tutorial takes precedence over the rule. A rule without a set-up method gives false,
    // which leads to the notice and not to a call through a null pointer.
    const auto setUp = info.isTutorial ? &ZVInGameManager::InitStageSetting_Tutorial : rule().setUp;
    return setUp && (this->*setUp)();
}

// Replaces info.stageData and returns it as its real type. The cast holds because the object was
// made as a Stage on the same line, and the reference is good until the next stage takes its
// place.
template <class Stage>
Stage& ZVInGameManager::makeStage() {
    return static_cast<Stage&>(*(info.stageData = std::make_shared<Stage>()));
}

// What every set-up ends with, once the stage stands and the player's team is described.
bool ZVInGameManager::playAgainst(Team enemies) {
    // An empty stage stops here, before its name, stadium or enemies reach the match.
    if (info.stageData->IsNullOrEmpty()) return false;
    info.curStageName = info.stageData->name;
    info.stadiumID = info.stageData->stadiumID;
    // With a test team switched on, the enemies already configured are kept and those passed in
    // are dropped.
    if (!debugSwitch.isUsedTestTeam) localModeInitParams.team2InitParams = std::move(enemies);
    // Comes last, when the parameters of both teams are settled.
    InitTeamUserCharData();
    return true;
}

// In local mode the player's team stays as configured; otherwise it is built from the team
// currently chosen in the account. Modes with a line-up of their own call playAgainst directly.
bool ZVInGameManager::playCurrentTeamAgainst(Team enemies) {
    if (!debugSwitch.isLocalMode) InitPlayerTeamUCDataList(account().userData.currentTeamIndex);
    return playAgainst(std::move(enemies));
}

// Shared by the modes whose stage and enemies both come from one table row. In local mode the id
// from initParams stands and chosenId is ignored.
template <class Stage>
bool ZVInGameManager::setUpTableStage(int chosenId) {
    if (!debugSwitch.isLocalMode) info.curStageID = chosenId;
    makeStage<Stage>().SetInfo(info.curStageID);
    return playCurrentTeamAgainst(tableTeam(info.stageData->enemies));
}

bool ZVInGameManager::InitStageSetting_Story() {
    return setUpTableStage<ZVInGameStageData_Story>(account().storyData.curStoryStageData->Id);
}

bool ZVInGameManager::InitStageSetting_SubStory() {
    return setUpTableStage<ZVInGameStageData_SubStory>(GameManager::ins()->curSubStoryData->Id);
}

bool ZVInGameManager::InitStageSetting_TeamChallenge() {
    return setUpTableStage<ZVInGameStageData_TeamChallenge>(GameManager::ins()->TeamChallengeData->Id);
}

bool ZVInGameManager::InitStageSetting_ChallengeTower() {
    return setUpTableStage<ZVInGameStageData_ChallengeTower>(GameManager::ins()->ChallengeTowerData->Id);
}

bool ZVInGameManager::InitStageSetting_DailyBattle() {
    return setUpTableStage<ZVInGameStageData_DailyBattle>(GameManager::ins()->ChallengeDailyBattleData->Id);
}

bool ZVInGameManager::InitStageSetting_UndergroundStadium() {
    return setUpTableStage<ZVInGameStageData_UndergroundStadium>(GameManager::ins()->UnderGroundStadiumData->Id);
}

// The stage follows from the player's tier, while the enemies are the rival team stored with the
// league data, not a table's list.
bool ZVInGameManager::InitStageSetting_MainLeague() {
    const auto& league = account().competitionData.LeagueData;
    makeStage<ZVInGameStageData_League>().SetInfo(league.UserInfo.currentTierId);
    return playCurrentTeamAgainst(rivalTeam(league.targetTeamInfoData));
}

bool ZVInGameManager::InitStageSetting_AwayGame() {
    const UserInvitationPtr ticket = account().userData.curAwayGameTicketData;
    if (!ticket) return false;
    makeStage<ZVInGameStageData_AwayGame>().SetInfo(ticket->ticketId);
    playCurrentTeamAgainst(hostTeam(*ticket));
    // playAgainst has just stored the stage's name, so the area name must be written after it to
    // be the one that stays.
    info.curStageName = info.stageData->areaName;
    return true;
}

bool ZVInGameManager::InitStageSettin_FriendMatch() {
    makeStage<ZVInGameStageData_FriendMatch>().SetInfo(0);
    return playCurrentTeamAgainst(rivalTeam(account().friendData.targetTeamInfoData));
}

bool ZVInGameManager::InitStageSetting_RelayGame() {
    const auto run = account().userData.RelayGameTeam;
    // Without a run, or a stage where it now stands, there is nothing to play, and false leads to
    // the notice.
    if (!run || !run->GetStayStageInfo()) return false;
    auto& stage = makeStage<ZVInGameStageData_RelayGame>();
    stage.SetInfo(info.curStageID = run->CURRENT_STAGE_ID());
    // The enemies come from the run's present stage and not from the stage id, so they are filled
    // in separately, before tableTeam reads them below.
    stage.SetInfoEnemy(run->GetStayStageInfo()->enemyId);
    InitPlayerTeamUCDataList_Relay();
    return playAgainst(tableTeam(stage.enemies));
}

bool ZVInGameManager::InitStageSetting_Raid() {
    const RaidGameTeamInfo& raid = account().userData.RaidGameTeam;
    auto& stage = makeStage<ZVInGameStageData_Raid>();
    stage.SetInfo(info.curStageID = raid.TABLE_STAGE()->Id);
    // Must follow SetInfo, since the group and element are read from the raidStageData of the
    // stage set up there.
    stage.SetInfoRank(stage.raidStageData->RaidStageGroupId, stage.raidStageData->ElementalType, raid.Rank());
    InitPlayerTeamUCDataList_Raid();
    return playAgainst(tableTeam(stage.enemies));
}

bool ZVInGameManager::InitStageSetting_ClubBattle() {
    const ClubBattleInfo& battle = account().CLUB_BATTLE;
    makeStage<ZVInGameStageData_ClubBattle>().SetInfo(battle.MATCH_STATE);
    InitPlayerTeamUCDataList(account().userData.currentTeamIndex);
    return playAgainst(rivalTeam(battle.TargetTeamInfo));
}

bool ZVInGameManager::InitStageSetting_Athletic() {
    constexpr int kFirstLevel = 1;
    // The playing manager is told the same level the stage is built from, so the two start in step
    // at 1.
    if (info.playingMgr) info.playingMgr->info.athleticLastLevel = kFirstLevel;
    makeStage<ZVInGameStageData_Athletic>().SetInfo(kFirstLevel);
    InitPlayerTeamUCDataList_Athletic();
    return playAgainst(tableTeam(info.stageData->enemies));
}

// Everybody else knows it as a stage of the story.
bool ZVInGameManager::InitStageSetting_Tutorial() {
    // Only the first row of the table is used; an empty table gives false.
    const Rows<JTutorialStageData> rows = tables().GetTableData<TABLEDATA::JTutorialStage>();
    if (rows.empty()) return false;
    const JTutorialStageData& row = *rows.front();
    auto& stage = makeStage<ZVInGameStageData_Story>();
    // The tutorial row is copied into a story record, so code that reads storyStageData finds its
    // usual fields. EnemyTeamName receives the finished text and not its key, which is why it goes
    // to tableTeam below without another lookup.
    stage.storyStageData = Row(JStoryStageData{.Id = row.Id,
                                               .StageTitleTextId = row.StageTitleTextId,
                                               .StadiumId = row.StadiumId,
                                               .EnemyTeamMark = row.EnemyTeamMark,
                                               .EnemyTeamName = GetUIText(row.EnemyTeamName),
                                               .EnemyIdList = row.EnemyIdList,
                                               .EnemyBlockSpawnId = row.EnemyBlockSpawnId,
                                               .StoryPrologue = row.StoryPrologue,
                                               .StoryEpilogue = row.StoryEpilogue,
                                               .Bgm = row.Bgm});
    stage.name = stage.areaName = GetUIText(row.StageTitleTextId);
    stage.subName = GetUIText("Tutorial_IngameTitle");
    stage.stadiumID = row.StadiumId;
    stage.bgm = row.Bgm;
    stage.setBlockSpawn(1);
    playCurrentTeamAgainst(tableTeam({stage.storyStageData->EnemyTeamName, row.EnemyTeamMark, row.EnemyIdList}));
    // Set after the team step because playAgainst writes info.curStageName as well. The line below
    // then replaces it with the area name and the tutorial title on two lines.
    info.curStageID = row.Id;
    info.curStageName = engine::format("{0} \n {1}", stage.areaName, stage.subName);
    return true;
}

}  // namespace zorvane
