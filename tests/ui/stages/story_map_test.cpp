/*
 * Opens the story window on a chosen set of cleared stages and checks what the map shows: stars,
 * locks, the scouter mark and the running character. Progress is stored before the window is
 * pushed, and after a later change the tests lay the map out again before they look. The same
 * buttons serve one world after another, so several checks are about traces of the previous one.
 * The star gauge is checked apart, as plain arithmetic.
 */
#include "game/account/areas/zv_user_data_story.h"
#include "game/tables/stage_records.h"
#include "game/ui/stages/story/story_window.h"
#include "game/ui/stages/story/zv_character_moving_story.h"
#include "game/ui/stages/story/zv_map_info.h"
#include "game/ui/stages/story/zv_reward_info.h"
#include "tests/ui/widgets/widgets_fixture.h"

namespace zorvane {
namespace {

using engine::Vec3;

// Each threshold owns an equal part of the bar, filled evenly from the threshold before it. With
// {2, 12}, a count of 7 fills the first half and half of the second, as 7 lies midway between 2
// and 12, which gives 0.75. Counts past the last threshold stay at 1, and an empty list gives 0.
TEST(StarGauge, GivesEachThresholdAnEqualPart) {
    const std::vector even{10, 20, 30}, uneven{2, 12};
    EXPECT_EQ(starGauge(even, 0), 0);
    EXPECT_FLOAT_EQ(starGauge(even, 15), 0.5f);
    EXPECT_FLOAT_EQ(starGauge(even, 20), 2.f / 3);
    EXPECT_EQ(starGauge(even, 31), 1);
    EXPECT_FLOAT_EQ(starGauge(uneven, 7), 0.75f);
    EXPECT_EQ(starGauge({}, 7), 0);
}

class StoryMap : public WidgetsTest {
protected:
    // At step 3 the map shows its ordinary stage buttons; at step 2 it shows the tutorial's alone.
    StoryMap() { user().teamInfoData.tutorialStep = 3; }

    void openWith(const std::vector<UserStage>& cleared) {
        account().storyData.ResStageInfo(cleared);
        windows().PushWindow<StoryWindow>();
        player.seconds(0.5f);
    }
    // As "*-* locked".
    std::string stateOf(const std::string& button) {
        // Gathers one sign for each sprite below StarParent, told apart by sprite name.
        std::string state;
        for (const auto& star : player.find(button + "/StarParent")->allBelow<engine::Sprite>())
            state += star->name() == "Story_ModeStageStar_JP" ? '*' : '-';
        return player.shown(button + "/Lock") ? state + " locked" : state;
    }
    // Both lookups are dereferenced unchecked, so the window must be open before either is used.
    static zvCharacterMoving_Story& runner() { return *engine::world().first<zvCharacterMoving_Story>(); }
    static zvMapInfo& map() { return *engine::world().first<zvMapInfo>(); }
};

TEST_F(StoryMap, ShowsStarsLocksAndTheRunnerAndForgetsThemOnReuse) {
    openWith({{1011001, {1, 0, 1}}});
    EXPECT_EQ(stateOf("chapterNumber_1"), "*-*");
    EXPECT_EQ(stateOf("chapterNumber_2"), "---");
    EXPECT_EQ(stateOf("chapterNumber_3"), "--- locked");
    EXPECT_EQ(runner().object().position(), map().GetStageButtonPos(1));

    // Progress is wiped while the window stays open, so stars or an unlocked state still showing
    // afterwards would be left over from the first layout.
    account().storyData.ResStageInfo({});
    // The last argument names the stage that gets the scouter. Here that is the second stage of
    // world 1021, and the 0 passed further down marks none.
    map().ChangeLayout(eDifficultyLevel::NORMAL, 1021, false, 1021002);
    EXPECT_EQ(stateOf("chapterNumber_1"), "--- locked");
    EXPECT_TRUE(player.shown("chapterNumber_2/stageScouter"));
    EXPECT_FALSE(player.shown("CharacterObj"));
    map().ChangeLayout(eDifficultyLevel::EASY, 1011, false, 0);
    EXPECT_EQ(stateOf("chapterNumber_1"), "---");
    EXPECT_FALSE(player.shown("stageScouter"));
}

TEST_F(StoryMap, AfterTheVeryLastStageTheRunnerStandsThereOnly) {
    openWith({{1022009, {1, 0, 0}}});
    // Records the last stage as won after the window has opened. No stage follows it, so the
    // runner stays at place 9, counted from 0, and is hidden in other worlds.
    account().storyData.SetStoryStageClearStar(tables().GetStoryStageData(1022010), {1, 0, 0});
    map().ChangeLayout(eDifficultyLevel::NORMAL, 1022, false, 0);
    EXPECT_EQ(runner().object().position(), map().GetStageButtonPos(9));
    map().ChangeLayout(eDifficultyLevel::NORMAL, 1021, false, 0);
    EXPECT_FALSE(player.shown("CharacterObj"));
}

TEST_F(StoryMap, AWorldThatIsNotLaidOutIsBare) {
    openWith({});
    std::string told;
    // The sink writes into a local string, so the previous one is put back straight after the
    // call. Texts are appended, so a second message would also fail the comparison.
    const engine::LogSink strict = engine::setLogSink([&](engine::LogLevel, std::string_view text) { told += text; });
    map().ChangeLayout(eDifficultyLevel::HARD, 1031, false, 0);
    engine::setLogSink(strict);
    EXPECT_EQ(told, "no layout has places for the stages of world 1031");
    EXPECT_FALSE(player.shown("chapterNumber_1"));
    EXPECT_FALSE(player.shown("m_thumb"));
    EXPECT_EQ(player.textOf("laCondition"), "0/0");
}

TEST_F(StoryMap, TheTutorialHasOneButtonUntilItsMatchIsWon) {
    user().teamInfoData.tutorialStep = 2;
    openWith({});
    EXPECT_EQ(player.textOf("TutorialChapter/StageName"), "Practice");
    EXPECT_FALSE(player.shown("chapterNumber_1"));
    user().teamInfoData.tutorialStep = 3;
    // The button changes with this call, made after the step was raised.
    map().ReSetChageLayout(0);
    EXPECT_FALSE(player.shown("TutorialChapter"));
    EXPECT_TRUE(player.shown("chapterNumber_1"));
}

TEST_F(StoryMap, TheRunnerFacesItsWayAndJumpsBeforeALongOne) {
    openWith({});
    runner().InitCharacterView({}, 0);
    int ends = 0;
    runner().MovingEndMsg = [&] { ++ends; };
    // A path of three places is run from where the runner stands, so the position is unchanged at
    // first. The last leg goes from 200 back to 150, which leaves it facing left.
    runner().ShowCharacter_Moving({{100, 0, 0}, {200, 0, 0}, {150, 0, 0}}, 0);
    EXPECT_EQ(runner().object().position(), Vec3());
    player.seconds(1);
    EXPECT_EQ(runner().object().position(), (Vec3{150, 0, 0}));
    EXPECT_TRUE(runner().isVecLeft());

    // With four places the runner is put on the first one at once, with the start effect, and runs
    // on from there to the right.
    runner().ShowCharacter_Moving({{10, 0, 0}, {20, 0, 0}, {30, 0, 0}, {40, 0, 0}}, 0);
    EXPECT_EQ(runner().object().position(), (Vec3{10, 0, 0}));
    EXPECT_TRUE(player.shown("StartEffect"));
    player.seconds(1.5f);
    EXPECT_FALSE(runner().isVecLeft());
    // The count covers both moves: the message is set once, before the first, and told once in
    // all.
    EXPECT_EQ(ends, 1);
}

}  // namespace
}  // namespace zorvane
