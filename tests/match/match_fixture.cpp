/*
 * Prepares an account and a few table rows with which a match of each rule can start, then drives
 * the game to the moment a test asks for. The constructor loads the tables, picks two story stages
 * and passes their enemies on to the other rules' stages and to the rival. After that enter
 * changes the scene and seeds the random sources, start builds on enter, and lineUp builds on
 * start. Tables, account and game manager are reached through global accessors, so the order of
 * these steps matters.
 */
#include "tests/match/match_fixture.h"

#include <unistd.h>

#include <filesystem>

#include "engine/base/json.h"
#include "engine/base/random.h"
#include "engine/layouts/scene.h"
#include "game/account/areas/club_battle_info.h"
#include "game/account/areas/relay_game_team_info.h"
#include "game/account/areas/zv_user_data_competition.h"
#include "game/account/areas/zv_user_data_friend.h"
#include "game/account/areas/zv_user_data_story.h"
#include "game/account/models/user_invitation_info_data.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/app/zorvane_application.h"
#include "game/app/zorvane_data_storage.h"
#include "game/app/zorvane_scene.h"
#include "game/net/protocol/friend_records.h"
#include "game/net/protocol/raid_records.h"
#include "game/tables/mission_records.h"
#include "game/tables/stage_records.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

namespace {

using T = TABLEDATA;

constexpr int kPersons = 15;

// Feeds the rows through the same JSON form the tables read, an object whose "array" holds them,
// and returns the first one as the table now stores it. The list must not be empty, because front
// is taken without a check.
template <TABLEDATA table>
Row<RecordOf<table>> setRows(const std::vector<RecordOf<table>>& rows) {
    tables().SetTableJsonData(table, R"({"array":)" + engine::toJson(rows) + "}");
    return tables().GetTableData<table>().front();
}

// The first character of each person.
std::vector<UserCharacter> roster() {
    std::vector<UserCharacter> characters;
    int person = 0;
    // The exchange compares a row's person with that of the row before, so persons 1, 1, 2 yield
    // the first and third rows. This counts on a person's rows standing together. The serial is
    // the size before the insertion plus one, hence 1 to 15.
    for (const Row<JCharacterData>& row : tables().GetTableData<T::JCharacter>())
        if (characters.size() < kPersons && std::exchange(person, row->CharPersonId) != row->CharPersonId)
            characters.push_back({.sn = std::ssize(characters) + 1,
                                  .characterId = row->Id,
                                  .level = 10,
                                  .offenceSkillLevel = 1,
                                  .powerShootLevel = 1,
                                  .defenceSkillLevel = 1});
    return characters;
}

void fillAccount() {
    ZorvaneApplication::Instance()->isServerEnable = false;
    zvUserData& user = account().userData;
    user.teamInfoData.Name = "Home";
    user.teamInfoData.friendCode = "HOME";
    // A match started at step 2 becomes the tutorial, so the account has to be further on.
    user.teamInfoData.tutorialStep = 5;
    for (const UserCharacter& record : roster()) {
        const auto character = std::make_shared<UserCharacterInfo>();
        character->ConvertUserCharacterData(record);
        user.SetUserCharacterDataInLogin(character);
    }
    // Team 1 has the serials 1 to 5 in its five places; the last number is the captain's serial.
    user.UpdateUserTeam({1, 1, 2, 3, 4, 5, 2});
    user.ATHLETIC_INFO.JoinTeam({1, 2, 3, 4, 5, 6});
    user.RelayGameTeam = std::make_shared<RelayGameTeamInfo>();
    // The first argument runs fastest: serial 1 goes to (0, 0), serial 5 to (0, 1) and serial 12
    // to (3, 2). The characters must already be in the account, since they are looked up by
    // serial.
    for (int sn = 1; sn <= 12; ++sn)
        user.RelayGameTeam->SetMember((sn - 1) % 4, (sn - 1) / 4, user.GetUserCharacter(sn));
}

void chooseStages(const std::vector<int>& enemies, const std::vector<int>& bossTeam) {
    GameManager& game = *GameManager::ins();
    game.curSubStoryData = setRows<T::JSubStoryStage>({{.Id = 1, .StadiumId = 2, .EnemyIdList = enemies}});
    game.TeamChallengeData = setRows<T::JTeamChallenge>({{.Id = 1, .StadiumId = 3, .EnemyIdList = bossTeam}});
    game.ChallengeTowerData = setRows<T::JChallengeTower>({{.Id = 1, .StadiumId = 4, .EnemyIdList = enemies}});
    game.ChallengeDailyBattleData =
        setRows<T::JWeeklyGameStage>({{.Id = 1, .DaySet = 1, .EnemyIdList = enemies, .StadiumId = 5}});
    game.UnderGroundStadiumData = setRows<T::JUndergroundStadium>({{.Id = 1, .StadiumId = 4, .EnemyIdList = enemies}});

    game.AthleticData = setRows<T::JAthletic>({{.Id = 1, .PlayTime = 60, .StadiumId = 3, .Bgm = 5}});
    std::vector<JAthleticLevelData> levels;
    // One level for each enemy, with ids counted from 1: five enemies give the levels 1 to 5.
    for (const int enemy : enemies) levels.push_back({.Id = static_cast<int>(levels.size()) + 1, .EnemyId = enemy});
    setRows<T::JAthleticLevel>(levels);

    zvUserData& user = account().userData;
    setRows<T::JRelayGameStage>({{.Id = 1, .WorldId = 1, .GroundId = 1, .StadiumId = 2}});
    setRows<T::JRelayGameEnemy>({{.Id = 1, .EnemyList = enemies}});
    user.RelayGameTeam->SetStageList({{.groundId = 1, .worldId = 1, .stageId = 1, .enemyId = 1, .isStay = 1}});

    setRows<T::JRaidStadium>({{.Id = 1, .RaidType = 2, .RaidStageGroupId = 1, .MaxRank = 1}});
    setRows<T::JRaidRank>({{.Id = 1, .RaidStageGroupId = 1, .RaidRank = 1}});
    // Joined to the stadium and rank rows by the group id 1. The boss is also the first of the
    // stage's enemies.
    setRows<T::JRaidStage>(
        {{.Id = 1, .RaidStageGroupId = 1, .StadiumId = 5, .BossEnemyId = bossTeam.front(), .EnemyIdList = bossTeam}});
    user.RaidGameTeam.SetRaidStageData(1, 1);
    // Five serials a team: 1 to 5, 6 to 10, 11 to 15. This is what requires kPersons to be 15.
    for (int64_t team = 0, sn = 1; team < RaidGameTeamInfo::teamCount; ++team, sn += 5)
        user.RaidGameTeam.JoinRaidTeam(static_cast<int>(team), {sn, sn + 1, sn + 2, sn + 3, sn + 4});
}

// One rival for every rule that is played against another player.
void chooseRival(const std::vector<int>& botTeam) {
    ResFriendlyBattleTeamInfo reply{.name = "Rival", .characters = roster()};
    // Keeps the last five persons, serials 11 to 15, so that the rival differs from the player's
    // own team. The roster must hold at least five.
    reply.characters.erase(reply.characters.begin(), reply.characters.end() - 5);
    TeamCharacterInfoData_PVP rival;
    rival.ConvertTeamCharacterInfoData(reply);

    setRows<T::JMainLeagueGrade>({{.Id = 1, .StadiumId = 2}});
    setRows<T::JMainLeagueTier>({{.Id = 1, .LeagueGrade = 1}});
    // Tier 1 leads to grade 1, whose row names stadium 2.
    account().competitionData.LeagueData.UserInfo.currentTierId = 1;
    account().competitionData.LeagueData.targetTeamInfoData = rival;
    account().friendData.targetTeamInfoData = rival;

    setRows<T::JClubBattleResult>({{.Id = 1, .ClubBattleType = "FIRST_BATTLE", .StadiumId = 4}});
    setRows<T::JClubBattleSet>({{.BlockSpawnId = 6}});
    account().CLUB_BATTLE.MATCH_STATE = eGUILD_MATCH_STATUS::FIRST_BATTLE;
    account().CLUB_BATTLE.TargetTeamInfo = rival;

    setRows<T::JItem_AwayGame>({{.Id = 1, .StadiumId = 3}});
    setRows<T::JMainLeagueEnemy>({{.Id = 1, .EnemyList = botTeam}});
    account().userData.targetTeamInfoData = rival;
    account().userData.curAwayGameTicketData = std::make_shared<UserInvitationInfoData>(
        AwayGameTicket{.ticketSn = 1, .ticketId = 1, .poolSn = 1, .isBot = 1, .name = "Host"});
}

}  // namespace

// The process id keeps the settings of test programs running side by side apart. The sink holds a
// reference to the errors, which are therefore declared before this member, and it is in place
// before the game is built, so errors at its start count too.
MatchTest::Surroundings::Surroundings(std::vector<std::string>& errors)
    : settings(testing::TempDir() + "/match_" + std::to_string(getpid())),
      formerLog(engine::setLogSink([&errors](engine::LogLevel level, std::string_view text) {
          if (level == engine::LogLevel::Error) errors.emplace_back(text);
      })) {}

// Runs after the driver and the game are destroyed, as they are declared later. Until then they
// may still log or use the settings folder. The tables are set up again because the fixture has
// overwritten rows in them.
MatchTest::Surroundings::~Surroundings() {
    engine::setLogSink(formerLog);
    std::filesystem::remove_all(settings);
    tables().Init();
}

MatchTest::MatchTest() {
    engine::loadScene(engine::Template::make("Empty", [](engine::Object&) {}));
    for (int table = 0; table < static_cast<int>(T::MAX); ++table) tables().LoadTable(static_cast<T>(table), false);
    ZorvaneDataStorage::Instance()->buildSkillIndex();
    ZorvaneDataStorage::Instance()->isDataLoadComplate = true;
    ZorvaneApplication::Instance()->isStorydialogSkip = true;

    const Rows<JStoryStageData> stages = tables().GetTableData<T::JStoryStage>();
    // Finds the first stage of a type with five enemies. The table must contain one, because the
    // result is dereferenced unchecked.
    const auto firstFull = [&](int stageType) {
        return *std::ranges::find_if(
            stages, [&](auto& row) { return row->StageType == stageType && row->EnemyIdList.size() == 5; });
    };
    const Row<JStoryStageData> first = account().storyData.curStoryStageData = firstFull(1);
    // Has to come before chooseStages, which uses the relay team created here.
    fillAccount();
    chooseStages(first->EnemyIdList, firstFull(2)->EnemyIdList);
    chooseRival(first->EnemyIdList);
}

// The body runs before the members are destroyed, so a test that expects errors must have removed
// them from the list by its end.
MatchTest::~MatchTest() { EXPECT_EQ(errors, std::vector<std::string>()); }

// Needs a match scene, so call it after enter. The reference ends with that scene; ask again after
// another enter or a restart.
ZVInGameManager& MatchTest::match() { return *GameManager::ins()->inGameManager(); }

void MatchTest::enter(eInGameRule rule, int seed) {
    const engine::Ref<ZVInGameManager> former = GameManager::ins()->inGameManager();
    GameManager::ins()->currentInGameRule = rule;
    engine::globalRandom() = engine::Random(seed);
    if (!ZorvaneScene::Instance()) engine::instantiate("StartLoading/LoadingScreen");
    ZorvaneScene::ChangeScene(ZorvaneScene::SceneName_InGame);
    // A second match in one test starts while the former manager may still exist. Waiting for its
    // end as well keeps the new seeds from going to the old match.
    ASSERT_TRUE(player.waitFor([&] { return !former && GameManager::ins()->inGameManager(); }));
    turns().SetRandomData(seed);
    // Until play begins, each side draws from a source of its own.
    for (const auto& team : engine::world().all<ZVInGameTeamController>())
        team->SetRandomData(std::make_shared<ZVRandom>(seed));
}

void MatchTest::start(eInGameRule rule, int seed) {
    enter(rule, seed);
    ASSERT_TRUE(reach(eGameStatus::PlayingStart));
}

void MatchTest::lineUp(eInGameRule rule, int seed) {
    start(rule, seed);
    match().ResetGame();
    player.seconds(3.2f);  // the court is uncovered
}

// Compares by the order of the status values, so a match that has already gone past the wanted
// status counts as having reached it.
bool MatchTest::reach(eGameStatus status, float most) {
    return player.waitFor([&] { return match().info.curGameStatus >= status; }, most);
}

void MatchTest::picture(const std::string& name) {
    if (!std::getenv("MATCH_PICTURES")) return;
    std::filesystem::create_directories("build/pictures");
    game.app.savePicture("build/pictures/" + name + ".png");
}

}  // namespace zorvane
