/*
 * Takes real matches through loading, play, pause, giving up, restart and the way back to the
 * lobby, and checks what the player would notice as well as the state left behind. The fixture
 * supplies an account and a stage for each rule; tests change these before they enter, because the
 * match reads them while it sets itself up. Debug switches and event receivers go in between enter
 * and reach, while the manager has not begun. Time passes through the driver, so a check after a
 * wait sees what the running game has done.
 */
#include "engine/base/json.h"
#include "game/account/areas/zv_user_data_story.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/app/zorvane_scene.h"
#include "game/content/sound_manager.h"
#include "game/content/zv_resource_manager.h"
#include "game/match/combat/zv_in_game_character_data.h"
#include "game/match/timing/delays.h"
#include "game/net/protocol/enums.h"
#include "game/tables/stage_records.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/zv_back_button_manager.h"
#include "tests/match/match_fixture.h"

namespace zorvane {
namespace {

using enum eInGameRule;

float timeScale() { return engine::world().time().scale; }
bool isInLobby() { return engine::world().sceneName() == ZorvaneScene::SceneName_OutGame; }

// What one rule should produce. The three middle counts are the player's characters on the inside,
// on the outside and on the bench; blockSpawn is the id the stage data should carry.
struct RuleCase {
    eInGameRule rule;
    int stadium, blockSpawn;
    size_t inside, outside, bench, enemies;
    bool teamSkill, pvp, repeats;
};

class RuleTest : public MatchTest, public testing::WithParamInterface<RuleCase> {};

// clang-format off
const RuleCase kRuleCases[] = {
    // rule                        stadium, blocks; the player's places; enemies; team skill, PvP, repeats
    {INGAME_STORY,                 2,  1,   4, 1,  0,   5,   true,  false, true},
    {INGAME_SUB_STORY,             2,  1,   4, 1,  0,   5,   true,  false, true},
    {INGAME_TEAM_CHALLENGE,        3, 11,   4, 1,  0,   5,   true,  false, true},
    {INGAME_CHALLENGE_TOWER,       4,  4,   4, 1,  0,   5,   true,  false, false},
    {INGAME_CHALLENGE_DailyBattle, 5,  5,   4, 1,  0,   5,   true,  false, true},
    {INGAME_CHALLENGE_UNDERGROUND, 4,  4,   4, 1,  0,   5,   true,  false, true},
    {INGAME_MAINLEAGUE,            2,  6,   4, 1,  0,   5,   true,  true,  false},
    {INGAME_AWAYGAME,              3,  7,   4, 1,  0,   5,   true,  false, false},
    {INGAME_FRIENDBATTLE,          1,  1,   4, 1,  0,   5,   true,  true,  false},
    {INGAME_RELAYGAME,             2,  2,   4, 0,  8,   4,   false, false, false},
    {INGAME_RAID,                  5,  9,   4, 1, 10,   5,   true,  false, true},
    {INGAME_CLUBBATTLE,            4,  6,   4, 1,  0,   5,   false, true,  false},
    {INGAME_ATHLETIC,              3,  1,   6, 0,  0,   1,   false, false, false},
};
// clang-format on
INSTANTIATE_TEST_SUITE_P(All, RuleTest, testing::ValuesIn(kRuleCases),
                         [](const auto& test) { return std::string(engine::enumName(test.param.rule)); });

TEST_P(RuleTest, SetsUpItsStageAndTeamsAndLeavesAgain) {
    const RuleCase& expected = GetParam();
    // Asked for under each rule, so that the check of IsRepeatBattle below shows which rules allow
    // a run of battles and which ignore the wish.
    GameManager::ins()->isRepeatBattle = true;
    GameManager::ins()->SetPowerSaveMode(false);
    // A fatal assertion inside lineUp returns from that function alone; this wrapper ends the test
    // as well.
    ASSERT_NO_FATAL_FAILURE(lineUp(expected.rule));
    picture("line_up_" + std::string(engine::enumName(expected.rule)));
    EXPECT_TRUE(player.shown("Stadium_" + std::to_string(expected.stadium)));
    EXPECT_EQ(match().info.stageData->aiBlockSpawnID, expected.blockSpawn);
    // The three counts add up to the squad the fixture enters: 4 + 1 + 10 = 15 in a raid, 4 + 0 +
    // 8 = 12 in the relay, and 6 + 0 + 0 in the athletic match.
    EXPECT_EQ(home().info.insideCharCtrList.size(), expected.inside);
    EXPECT_EQ(home().info.outsideCharCtrList.size(), expected.outside);
    EXPECT_EQ(home().info.benchCharCtrList.size(), expected.bench);
    EXPECT_EQ(guests().info.charCtrList.size(), expected.enemies);
    EXPECT_EQ(home().info.teamPassSkillGroupId > 0, expected.teamSkill);
    EXPECT_EQ(home().info.charDataList[0]->isPvpMode, expected.pvp);
    EXPECT_EQ(match().IsRepeatBattle(), expected.repeats);
    EXPECT_EQ(guests().info.charCtrList[0]->IsMatter(), expected.rule == INGAME_ATHLETIC);

    match().DoMoveSceneLobby();
    ASSERT_TRUE(player.waitFor(isInLobby));
    // Leaving must undo the match's speed and rule, which would otherwise carry over into the
    // lobby and the next match.
    EXPECT_EQ(timeScale(), 1);
    EXPECT_EQ(GameManager::ins()->currentInGameRule, NONE);
}

TEST_F(MatchTest, LoadsBehindABarThatOnlyGrowsAndAnnouncesEachState) {
    enter();
    std::vector<std::string> heard;
    const std::vector<std::string> codes{"OnGameSceneStart", "OnGameCreate", "OnGameInit", "OnGameReady",
                                         "OnGamePlayingStart"};
    // Registered before the manager begins, or the first codes would be missed. Comparing the
    // whole list later also catches a state announced twice.
    for (const std::string& code : codes)
        match().AddHangEvent(code, [&](const HangEventSendStruct& event) { heard.push_back(event.eventCode); });
    std::vector<float> bar;
    // Samples the bar once per poll while the status is Load. Before loading the list is still
    // empty, so the wait goes on; after loading it ends, provided that at least one sample was
    // taken.
    ASSERT_TRUE(player.waitFor([&] {
        if (match().info.curGameStatus != eGameStatus::Load) return !bar.empty();
        bar.push_back(ZorvaneScene::Instance()->loadingPercent);
        if (bar.size() == 12) picture("loading");
        EXPECT_TRUE(player.shown("Panel_Loading"));
        return false;
    }));
    EXPECT_TRUE(std::ranges::is_sorted(bar));
    // The last sample, taken while still in Load, must already be full.
    EXPECT_EQ(bar.back(), 1);
    ASSERT_TRUE(reach(eGameStatus::PlayingStart));
    EXPECT_EQ(heard, codes);
    EXPECT_EQ(turns().info.ghostCharacterList.size(), 3u);
    EXPECT_TRUE(player.waitFor([&] { return !player.shown("Panel_Loading"); }));
}

TEST_F(MatchTest, ThePauseIsHeardWhenItOpensAndLetsTheMatchSoundAgain) {
    const auto sound = SoundManager::ins();
    // Loads the sound table to its end before the match, so that keys can be played from the
    // start.
    sound->run(sound->LoadSoundTable());
    std::set<std::string> heard;
    SoundManager::onPlayed = [&](const std::string& key) { heard.insert(key); };
    start();
    player.frames(10);
    // Shows that the sound heard below comes from the pause and not from the match's beginning.
    EXPECT_FALSE(heard.contains("UI_Open"));
    match().DoActionGamePause(true);
    player.frames(10);
    EXPECT_TRUE(heard.contains("UI_Open"));
    // The hook is static and refers to a local set, so it must be cleared before the test returns.
    SoundManager::onPlayed = {};

    match().DoActionGamePause(false);
    player.seconds(8);
    // Ends play so that it starts no further sounds; the eight seconds after it let those under
    // way run out.
    turns().Halt();
    player.seconds(8);
    EXPECT_EQ(engine::mixer().heard().size(), 1u)
        << "the match's own sounds have gone on, and ended: the music is left";
}

TEST_F(MatchTest, AnUnknownRuleOrStageEndsInANoticeAndTheLobby) {
    account().storyData.curStoryStageData = {};
    // NONE is no known rule; the story rule is known, but its stage was cleared above. Both must
    // end in the same notice. As the fixture fails on a logged error, the notice has to come
    // without one.
    for (const eInGameRule rule : {NONE, INGAME_STORY}) {
        enter(rule);
        ASSERT_TRUE(player.waitFor([&] { return player.shown("Popup_Message"); }));
        player.seconds(1);
        picture("stage_missing");
        ASSERT_TRUE(player.touch("Popup_Message/m_btnConfirm"));
        ASSERT_TRUE(player.waitFor(isInLobby));
    }
}

TEST_F(MatchTest, TheTutorialHasItsOwnStageWhateverTheRule) {
    account().userData.teamInfoData.tutorialStep = 2;
    enter(INGAME_STORY);
    // Forces the other side to begin, which the tutorial must override.
    turns().debugSwitch.isForceStartOffenceTeam = true;
    turns().debugSwitch.forceStartOffenctTeam = eTeamType::Team_Right;
    ASSERT_TRUE(reach(eGameStatus::PlayingStart));
    EXPECT_EQ(turns().info.ofnTeamCtr.get(), &home()) << "a newcomer always begins";
    const auto row = tables().GetTableData<TABLEDATA::JTutorialStage>().front();
    EXPECT_TRUE(match().info.isTutorial);
    EXPECT_EQ(match().info.curStageID, row->Id);
    EXPECT_EQ(guests().info.charCtrList.size(), row->EnemyIdList.size());
}

TEST_F(MatchTest, EmptyPlacesAreClosedAndOnlyFiveEnemyPlacesRead) {
    const int enemy = account().storyData.curStoryStageData->EnemyIdList[0];
    // The places 1, 3 and 5 are filled among the first five, which makes three enemies. The two
    // behind them must not be read, or there would be five.
    JSubStoryStageData stage{.Id = 1, .EnemyTeamMark = 3, .EnemyIdList = {enemy, 0, enemy, 0, enemy, enemy, enemy}};
    tables().SetTableJsonData(TABLEDATA::JSubStoryStage, R"({"array":[)" + engine::toJson(stage) + "]}");
    // Team 2 has the serials 1, 3 and 5, with its second and fourth places empty and serial 5 as
    // captain. The three who are there are expected inside, with serial 1 as the jumper.
    account().userData.UpdateUserTeam({2, 1, 0, 3, 0, 5, 5});
    account().userData.currentTeamIndex = 2;
    const Row<JSKill_TeamData> teamSkill = tables().GetTableData<TABLEDATA::JSKill_Team>().back();
    // Set on the team chosen by the index above, so that the check of the skill group shows that
    // this team's own skill was taken.
    account().userData.GetUserTeamInfo(2)->SetTeamSkill(teamSkill->Id);
    start(INGAME_SUB_STORY);
    EXPECT_EQ(home().info.teamPassSkillGroupId, teamSkill->SkillGroupId);
    EXPECT_EQ(guests().info.charCtrList.size(), 3u);
    EXPECT_EQ(guests().info.markId, 3);
    EXPECT_EQ(home().info.insideCharCtrList.size(), 3u);
    EXPECT_EQ(home().info.jumperCharCtr->info.charSn, 1);
    EXPECT_EQ(home().info.captainCharCtr->info.charSn, 5);
}

TEST_F(MatchTest, InARaidTheBossIsMarkedAndADuoMustShareATeam) {
    // The persons 9 and 10 are each other's partner.
    const auto isDuo = [&](int64_t sn) {
        // A serial that is not in the match counts as no duo.
        for (const CharacterDataPtr& data : home().info.charDataList)
            if (data->sn == sn) return data->IsDuoState;
        return false;
    };
    start(INGAME_RAID);
    EXPECT_EQ(turns().info.gamePlayTime, tables().GetGlobalData()->HardRaidGameTime);
    EXPECT_EQ(guests().info.charDataList[0]->rankType, eCharacterRankType::Boss);
    EXPECT_TRUE(isDuo(9));
    const auto& characters = home().info.charCtrList;
    EXPECT_EQ(characters[0]->info.doubleSkillCharCtrList, std::vector{characters[1]});
    EXPECT_TRUE(characters[4]->info.doubleSkillCharCtrList.empty()) << "the partner plays in another team";
    // The fixture had 6 to 10 in one raid team. Moving 10 to the next team parts it from 9, so in
    // a new match 9 must no longer count as a duo, although both still take part.
    account().userData.RaidGameTeam.JoinRaidTeam(1, {6, 7, 8, 9});
    account().userData.RaidGameTeam.JoinRaidTeam(2, {10});
    start(INGAME_RAID);
    EXPECT_FALSE(isDuo(9));
}

TEST_F(MatchTest, SpeedsFollowThePlayerOrARunOfBattles) {
    start();
    for (const auto& [speed, scale] :
         {std::pair{eBattleSpeed::BASE, 1.65f}, {eBattleSpeed::X2, 3.3f}, {eBattleSpeed::X4, 6.6f}}) {
        // The base speed is already 1.65 times real time; the others are its double and its
        // fourfold.
        turns().DoActionToggleGameSpeed(speed);
        EXPECT_FLOAT_EQ(timeScale(), scale);
        match().SetGameSpeedable(false);  // a cut-in has the usual speed, and gives the chosen one back
        EXPECT_EQ(timeScale(), 1);
        match().SetGameSpeedable(true);
        EXPECT_FLOAT_EQ(timeScale(), scale);
    }
    match().SetRepeatBattle(true);
    GameManager::ins()->SetRepeatBattleSpeed(eRepeatBattleSpeed::BASE);
    // The chosen speed is still X4, yet the scale becomes 2: in a run of battles the run's own
    // speed takes its place.
    match().SetGameSpeedable(true);
    EXPECT_EQ(timeScale(), 2);

    // Puts the scale back to 1. From there 3.3 is accepted, while 6.6 meets a scale that is no
    // longer 1 and is refused.
    match().SetGameSpeedable(false);
    match().SetGameSpeed(3.3f, false);
    match().SetGameSpeed(6.6f, false);
    EXPECT_EQ(timeScale(), 3.3f) << "only a change from the base speed gets through";
}

TEST_F(MatchTest, APauseHoldsTheMatchAndGivesItsSpeedBack) {
    start();
    turns().DoActionToggleGameSpeed(eBattleSpeed::X4);
    int answers = 0;
    match().DoActionGamePause(true, [&] { ++answers; });
    // The match is already paused, so this second request must not call its answer.
    match().DoActionGamePause(true, [&] { ++answers; });
    EXPECT_EQ(answers, 1);
    // Compared after three seconds to show that the pause holds the state of play and not just the
    // picture.
    const eGamePlayingStatus state = turns().info.curGamePlayingStatus;
    player.seconds(3);
    EXPECT_EQ(turns().info.curGamePlayingStatus, state);
    match().DoActionGamePause(false);
    EXPECT_FLOAT_EQ(timeScale(), 6.6f);

    ASSERT_TRUE(player.waitFor([&] { return turns().IsGamePlaying(); }));
    // Pausing the world is separate from the match's own pause. Lifting it must leave the match
    // paused until the player resumes.
    engine::world().setPaused(true);
    engine::world().setPaused(false);
    EXPECT_TRUE(match().info.isGamePause) << "who comes back to the game finds it paused";
}

TEST_F(MatchTest, AnAthleticMatchNeverPausesAndItsResumeReleasesNothing) {
    start(INGAME_ATHLETIC);
    // The clock must be running before the test can show that something holds it.
    ASSERT_TRUE(player.waitFor([&] { return turns().info.gamePlayingTimer->isStart; }));
    match().DoActionGamePause(true);
    EXPECT_GT(timeScale(), 0);
    // Holds the clock by a direct call. As the match itself was never paused, the resume has
    // nothing to give back and must leave this hold in place.
    turns().DoGamePlayTimePause();
    match().DoActionGamePause(false);
    EXPECT_TRUE(turns().info.gamePlayingTimer->isPause);
}

TEST_F(MatchTest, GivingUpHaltsPlayAndIsTheOnlyResult) {
    start();
    turns().DoActionToggleAuto(true);
    player.seconds(8);
    int ends = 0;
    // Giving up is done from within a pause, so the scale of 1 checked at the end also shows that
    // the pause did not outlast it.
    match().DoActionGamePause(true);
    match().DoActionGameGiveUp([&] { ++ends; });
    // The second call and the later request for Result come too late: the callback runs once, and
    // the status stays GiveUp.
    match().DoActionGameGiveUp([&] { ++ends; });
    match().GameActionForGameStatus(eGameStatus::Result);
    // Noted after the end. With auto play still on, fifteen seconds would move both numbers if the
    // turns had not been halted.
    const int turn = turns().info.curChangeTurnCount, clock = turns().info.curPlayTime;
    player.seconds(15);
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(match().info.curGameStatus, eGameStatus::GiveUp);
    EXPECT_EQ(match().info.resultType, BattleResult::LOSE);
    EXPECT_EQ(timeScale(), 1);
    EXPECT_EQ(turns().info.curChangeTurnCount, turn);
    EXPECT_EQ(turns().info.curPlayTime, clock);
}

TEST_F(MatchTest, AReplayInPlaceKeepsOneBackKey) {
    start();
    const size_t keys = ZVBackButtonManager::ins()->onBackButtonEventInfoList.size();
    match().ResetGame();
    // Goes through Ready a second time in the same scene. A key added again without replacing the
    // former would make the list longer with each replay.
    match().GameActionForGameStatus(eGameStatus::Ready);
    EXPECT_EQ(ZVBackButtonManager::ins()->onBackButtonEventInfoList.size(), keys);
    // The one key left must still work, and in a match it opens the pause.
    ZVBackButtonManager::ins()->OnBackButtonEvent();
    EXPECT_TRUE(match().info.isGamePause);
}

TEST_F(MatchTest, ARestartSetsTheSameSceneUpAnew) {
    start();
    const CharacterRef former = home().info.captainCharCtr;
    const size_t characters = engine::world().all<ZVInGameCharacterController>().size();
    bool late = false;
    // Belongs to the match that is about to end. The loading and the twenty seconds of play below
    // reach past its moment, so it would fire if the restart had left it alive.
    ZVInGameTimer::Delay(20, [&] { late = true; });
    match().Restart();
    ASSERT_TRUE(reach(eGameStatus::PlayingStart));
    // The reference turns false once its character is destroyed, which shows that the characters
    // were built anew and not reused.
    EXPECT_FALSE(former);
    turns().DoActionToggleAuto(true);
    player.seconds(20);
    EXPECT_FALSE(late);
    EXPECT_GT(turns().info.curPlayTime, 0);
    // An equal count shows that the former characters have gone and that the new ones were created
    // once.
    EXPECT_EQ(engine::world().all<ZVInGameCharacterController>().size(), characters);
    EXPECT_EQ(player.find("ZVInGameResourceManager")->childCount(), 1u) << "one stadium";
}

TEST_F(MatchTest, LeavingGivesEveryObjectBack) {
    std::vector<size_t> objects;
    // The first round is the measure, since it also creates what stays for good. An equal round
    // must then add nothing, and a shorter one leaves play at another point.
    for (const float playTime : {12, 12, 5}) {
        start();
        turns().DoActionToggleAuto(true);
        player.seconds(playTime);
        match().DoActionGamePause(true);
        // Leaves out of a pause, after a stretch of auto play, so that effects and timers may
        // still be under way.
        match().DoMoveOutGame();
        ASSERT_TRUE(player.waitFor(isInLobby));
        player.seconds(1);
        // The cache keeps an empty shelf for each kind that has ever waited in it.
        objects.push_back(engine::world().objectCount() - zvResourceManager::ins()->object().childCount());
        EXPECT_FALSE(engine::world().first<ZVInGameCharacterController>());
    }
    EXPECT_EQ(objects[1], objects[0]);
    EXPECT_EQ(objects[2], objects[0]);
}

}  // namespace
}  // namespace zorvane
