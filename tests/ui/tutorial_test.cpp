/*
 * Runs tutorial groups whose steps the tests write as table rows, and checks which steps appear,
 * which progress is saved and what starts a group. The helper start() replaces the table and
 * begins the group at once, while write() only replaces the table, for groups that a window has to
 * begin. The manager reports steps into shown and the log sink collects errors, so a test can
 * compare both after letting time pass. The last test writes no steps and plays through the
 * practice match instead.
 */
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "game/account/account_steps.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/game_manager.h"
#include "game/app/state/user_info.h"
#include "game/tables/settings_records.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/characters/growth/level_up_rules.h"
#include "game/ui/equipment/node_map/equip_node_map_window.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/lobby/tutorial/tutorial_manager.h"
#include "tests/app/game_fixture.h"

namespace zorvane {
namespace {

// Unlike a fixture that fails on logged errors, this one collects them, because some tests expect
// exactly one.
class TutorialTest : public GameTest {
protected:
    static constexpr int kGroup = 20;

    void SetUp() override {
        ASSERT_TRUE(local.enterAs(LocalGame::Sample::Veteran));
        player.seconds(1);
        // Set only after the first second, so steps reported while the game was being entered are
        // not in the list.
        tutorial().ACT_STEP_CHANGE = [this](const JTutorialData& step) { shown.push_back(step.StepIndex); };
        formerSink = engine::setLogSink([this](engine::LogLevel level, std::string_view text) {
            if (level == engine::LogLevel::Error) errors.emplace_back(text);
        });
    }
    // The sink writes into errors, so it is replaced here, before the members are destroyed. The
    // tables are set up again because the tests overwrite whole tables with their few rows.
    ~TutorialTest() override {
        engine::setLogSink(formerSink);
        tables().Init();
    }

    static TutorialManager& tutorial() { return *TutorialManager::ins(); }
    // Each step is told by the fields that set it apart.
    static void write(std::initializer_list<std::string> steps, int group) {
        std::string rows;
        // The index is raised while the separator is chosen, so ids and step numbers start at 1.
        // Two steps in group 20 become rows with Id and StepIndex 1 and 2, both with GroupId 20.
        // The outer braces are added apart from the format text, where braces mark the arguments.
        for (int index = 0; const std::string& fields : steps) {
            rows += index++ ? ",{" : "{";
            rows +=
                engine::format(R"("Id":{0},"GroupId":{1},"StepIndex":{0},"UIScale":1,{2})", index, group, fields) + "}";
        }
        tables().SetTableJsonData(TABLEDATA::JTutorial, R"({"array":[)" + rows + "]}");
    }
    static void start(std::initializer_list<std::string> steps, int group = kGroup) {
        write(steps, group);
        tutorial().StartTutorial(group);
    }
    // Progress is the number of a group, not of a step, so tests compare it with group numbers.
    static int saved() { return account().userData.teamInfoData.tutorialStep; }

    std::vector<int> shown;
    std::vector<std::string> errors;
    engine::LogSink formerSink;
};

TEST_F(TutorialTest, TwoReportsEndOneStepWhichSavesWhenItIsLeft) {
    // The event names differ in case and in blanks, and still have to match the reported PING.
    start({R"("DoneEvent":" ping ","Save":1)", R"("DoneEvent":"Ping")", R"("DoneEvent":"Ping")"});
    player.seconds(2);
    // The first step asks to be saved, but while it is still on screen nothing may be stored.
    EXPECT_NE(saved(), kGroup);
    tutorial().OnCustomEvent("PING");
    // The second report comes right after the first and must not end step 2 as well; otherwise
    // step 3 would appear in the list.
    tutorial().OnCustomEvent("PING");
    player.seconds(1);
    EXPECT_EQ(shown, (std::vector{1, 2}));
    EXPECT_EQ(saved(), kGroup);
}

TEST_F(TutorialTest, AStepThatWasDueDoesNotReachTheNextGroup) {
    start({R"("Save":0)"});
    player.seconds(0.5f);
    // Half a second is too short for the first group's step to appear, so it is still pending when
    // the group is cleared.
    tutorial().Clear();
    start({R"("Save":0)", R"("Save":0)"});
    player.seconds(3);
    // The single 1 belongs to the second group. A leftover from the first would add another entry.
    EXPECT_EQ(shown, std::vector{1});
}

TEST_F(TutorialTest, ATriggerThatMatchesNothingIsLoggedAndLetsATapGoOn) {
    start({R"("TriggerName":"btn_Nowhere")"});
    player.seconds(2.5f);
    EXPECT_EQ(errors.size(), 1u);
    // The trigger was not found, so a tap on the blocker must end the step; otherwise the player
    // would be stuck. The team button then proves that the lobby takes touches again.
    player.touch("btnBlocker");
    EXPECT_FALSE(tutorial().IsTutorialRunning());
    player.touch("btn_Team");
    EXPECT_TRUE(player.waitFor([&] { return player.shown("TeamWindow"); }));
}

TEST_F(TutorialTest, DialoguesFollowEachOtherAlsoWhenEmptyOrWithoutATap) {
    // The dialogue consists of a single fade, with no line that would wait for a tap.
    tables().SetTableJsonData(TABLEDATA::JStoryModeDialog,
                              R"({"array":[{"Id":1,"StageDialogGroupId":1,"EventType":"FadeIn"}]})");
    // Group 99 has no rows. It costs one logged error, but the third step still has to follow.
    start({R"("DialogGroupId":1)", R"("DialogGroupId":99)", R"("DialogGroupId":1)"});
    EXPECT_TRUE(player.waitFor([] { return !tutorial().IsTutorialRunning(); }));
    player.frames(1);
    EXPECT_EQ(shown, (std::vector{1, 2, 3}));
    EXPECT_EQ(errors.size(), 1u);
    EXPECT_FALSE(player.shown("PopupDialog"));
}

TEST_F(TutorialTest, TheSecondGroupIsOnlySavedForAPlayerBeyondTheFirstStage) {
    start({R"("Save":0)"}, 2);
    // No step is shown and none asks to be saved, yet the group's number is stored, so the group
    // counts as done.
    player.seconds(2);
    EXPECT_TRUE(shown.empty());
    EXPECT_EQ(saved(), 2);
}

TEST_F(TutorialTest, TheTrainingIsOnlySavedForAPlayerWithoutThePartnerThatItPointsAt) {
    std::vector<int64_t> free;
    for (const UserCharacterPtr& one : account().userData.GetUserCharacterList())
        if (isFreeToFeed(*one)) free.push_back(one->Sn);
    // More than eight are needed, or there would be nothing to remove below and begin() + 8 could
    // pass the end.
    ASSERT_GT(free.size(), 8u);
    // Eight of the free characters stay. The partner is not among the remaining ones, so the group
    // is skipped and only saved.
    steps::removeCharacters({free.begin() + 8, free.end()});
    start({R"("Save":0)"}, 6);
    player.seconds(2);
    EXPECT_TRUE(shown.empty());
    EXPECT_EQ(saved(), 6);
}

TEST_F(TutorialTest, TheLeagueAndTheRaidStartTheGroupsThatBeginThere) {
    for (const EWINDOW_NAME window : {EWINDOW_NAME::LeagueWindow, EWINDOW_NAME::RaidWindow}) {
        // Read anew in each round: the first round saves its group, so the second one has to write
        // the next number.
        const int group = saved() + 1;
        write({engine::format(R"("Save":1,"StartWindow":"{0}")", engine::enumName(window))}, group);
        GameManager::ins()->ShortCut(0, std::string(engine::enumName(window)), "", "");
        player.seconds(4);
        // The touch succeeds only if the window has started the group by itself, as nothing here
        // calls StartTutorial.
        ASSERT_TRUE(player.touch("btnBlocker")) << engine::enumName(window);
        player.seconds(1);
        EXPECT_EQ(saved(), group);
    }
}

TEST_F(TutorialTest, TheNodeMapStartsItsGroupWhenItHasLoaded) {
    write({R"("StartWindow":"EquipNodeMapWindow")"}, saved() + 1);
    const auto& items = account().userData.GetUserEquipmentItemList();
    // Takes the first piece of equipment that has node information, since the map needs some to
    // show.
    const auto ring = std::ranges::find_if(items, [](const auto& item) { return bool(item->GetNodeInfo()); });
    ASSERT_NE(ring, items.end());
    windows().PushWindow<EquipNodeMapWindow>()->SetData(*ring);
    EXPECT_TRUE(player.waitFor([&] { return !shown.empty(); }));
}

TEST_F(TutorialTest, ALostPracticeMatchLeadsBackToTheStepsBeforeIt) {
    // Stands for a player who has finished group 2 and now enters the practice match.
    account().userData.teamInfoData.tutorialStep = 2;
    GameManager::ins()->currentInGameRule = eInGameRule::INGAME_STORY;
    ZorvaneScene::ChangeScene(ZorvaneScene::SceneName_InGame);
    for (const char* button : {"Next_Button", "Next_Button", "Next_Button", "Complete_Button"}) {
        ASSERT_TRUE(player.waitFor([&] { return player.shown(button); }, 60));
        player.touch(button);
    }
    // Whoever never throws does not win.
    ASSERT_TRUE(player.waitFor([&] { return player.shown("lobbyButton"); }, 900));
    // A lost practice match offers no replay, only the way back.
    EXPECT_FALSE(player.shown("replayButton"));
    player.seconds(2);
    player.touch("lobbyButton");
    EXPECT_TRUE(player.waitFor([&] { return player.shown("Tutorial_Button"); }, 30));
    // The defeat leaves the progress as it was, so the tutorial can be taken up again from the
    // same point.
    EXPECT_EQ(saved(), 2);
}

}  // namespace
}  // namespace zorvane
