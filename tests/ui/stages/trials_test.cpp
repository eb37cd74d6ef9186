/*
 * Checks the rules of weekly trials, towers and side stories, first as plain functions on fixed
 * dates and hand-made floors, then in a game running against a local server. The fixture enters as
 * the veteran sample. Tests that open a window set the clock, clear list or server record it
 * depends on before they push that window. Side story tests write clear data into the stage
 * records held by the game manager, so each later call of chapter() sees it.
 */
#include "game/app/state/game_manager.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/tables/stage_records.h"
#include "game/tables/weekly_days.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/stages/side_story/side_story_rules.h"
#include "game/ui/stages/towers/floors.h"
#include "game/ui/stages/weekly/weekly_difficult_window.h"
#include "server/local_server.h"
#include "server/players/sample_players.h"
#include "tests/app/game_fixture.h"

namespace zorvane {
namespace {

using engine::oneHour;
using engine::oneMinute;

// In these cases trial n opens on weekday n, Monday being 1, and also at the weekend. An open
// trial closes at the midnight after its unbroken run of open days: trial 1 on Saturday the 7th
// runs through Sunday and its own Monday, so it closes as the 10th begins. For a closed trial the
// closing time is simply the next midnight, as for trial 1 on the 4th.
TEST(WeeklyDays, ATrialOpensAndClosesByItsWeekday) {
    // March 2026 begins on a Sunday.
    const struct {
        int trial, date, daysUntilOpen, closesOn;
    } cases[] = {{3, 4, 0, 5}, {1, 4, 3, 5},  {4, 4, 1, 5}, {5, 4, 2, 5},  {5, 6, 0, 9},
                 {1, 6, 1, 7}, {1, 7, 0, 10}, {2, 7, 0, 9}, {1, 8, 0, 10}, {5, 8, 0, 9}};
    for (const auto& [trial, date, daysUntilOpen, closesOn] : cases) {
        SCOPED_TRACE(testing::Message() << "trial " << trial << " on March " << date);
        const engine::Ticks now = engine::moment(2026, 3, date, 15);
        EXPECT_EQ(weekly::daysUntilOpen(trial, weekly::dayOf(now)), daysUntilOpen);
        EXPECT_EQ(weekly::closingTime(trial, now), engine::moment(2026, 3, closesOn));
    }
}

TEST(Climb, TheCurrentFloorFollowsTheLastClearedOne) {
    using enum eTowerStageState;
    const struct {
        int lastClearId, current;
        eTowerStageState first, second;
    } cases[] = {{0, 1, None, Lock}, {11, 2, Complete, None}, {12, 2, Complete, Complete}, {99, 1, None, Lock}};
    for (const auto& [lastClearId, current, first, second] : cases) {
        SCOPED_TRACE(lastClearId);
        // A floor is given as its Id, the Id of the floor before it and its number. Clearing 11
        // makes floor 2 current. After 12 no floor follows, so 2 stays current and the climb is
        // complete. The unknown Id 99 counts like 0, nothing cleared.
        const Climb climb{{{11, 0, 1}, {12, 11, 2}}, lastClearId};
        EXPECT_EQ(climb.currentFloorNo(), current);
        EXPECT_EQ(climb.stateOf(climb.floors[0]), first);
        EXPECT_EQ(climb.stateOf(climb.floors[1]), second);
        EXPECT_EQ(climb.isComplete(), lastClearId == 12);
    }
}

class Trials : public GameTest {
protected:
    // A fatal failure here keeps the test body from running, so no test goes on without a player.
    void SetUp() override { ASSERT_TRUE(local.enterAs(LocalGame::Sample::Veteran)); }
    static sideStory::Stages chapter() { return GameManager::ins()->GetSubStoryStageInfoInChapter(1); }
};

// Units are cut, not rounded: 49 and 51 hours both give 2 days. The reset text has hours and
// minutes below a day, so 185 minutes become 03:05. Time already past reads as 0.
TEST_F(Trials, CountdownsTellTheirLargestUnitAndStopAtZero) {
    EXPECT_EQ(weeklyTimeLimitText(oneHour * 49), "Days left: 2");
    EXPECT_EQ(weeklyTimeLimitText(oneMinute * 59), "59 min left");
    EXPECT_EQ(weeklyTimeLimitText(oneMinute * -5), "0 min left");
    EXPECT_EQ(untilResetText(oneHour * 51), "Days left: 2");
    EXPECT_EQ(untilResetText(oneMinute * 185), "03:05 left");
}

TEST_F(Trials, TheServersClockSaysWhichDayItIs) {
    // Set before the window is pushed, so that the locks follow this date and not the machine's
    // own.
    ZorvaneTimeManager::Instance()->SetServerNowTime(engine::moment(2026, 3, 4, 15));  // a Wednesday
    windows().PushWindow(EWINDOW_NAME::WeeklyWindow);
    player.seconds(1);
    EXPECT_FALSE(player.shown("Day3/lockObj"));
    EXPECT_TRUE(player.shown("Day4/lockObj"));
}

TEST_F(Trials, TheStepsOfADayCanBeShownByThemselves) {
    const auto appears = [this](const char* path) { return player.waitFor([&] { return player.shown(path); }, 5); };
    windows().PushWindow(EWINDOW_NAME::WeeklyWindow);
    player.frames(60);
    // The parentheses make a list of one element, 101, and not of 1 and 101. With that stage
    // cleared, row 1 is open and row 2 still locked.
    GameManager::ins()->SetDailyBattleClearList(std::make_shared<std::vector<int>>(1, 101));
    const auto window =
        windows().PushWindow(EWINDOW_NAME::WeeklyDifficultWindow)->object().get<WeeklyDifficultWindow>();
    window->SetView(tables().all<TABLEDATA::JWeeklyGameStage>("DaySet", 1));
    // An empty list must not take the rows away: they are looked for after this call.
    window->SetView({});
    ASSERT_TRUE(appears("WeeklyDifficultWindow/m_DifficultScroll/2/m_LockObj"));
    EXPECT_FALSE(player.shown("WeeklyDifficultWindow/m_DifficultScroll/1/m_LockObj"));

    // The locked row is touched first, as a popup opened by the other row would spoil this check.
    // The wait runs its full five seconds to show that nothing comes.
    player.touch("WeeklyDifficultWindow/m_DifficultScroll/2/startBtn");
    EXPECT_FALSE(appears("PopupStageInfo"));
    player.touch("WeeklyDifficultWindow/m_DifficultScroll/1/startBtn");
    EXPECT_TRUE(appears("PopupStageInfo"));
}

TEST_F(Trials, ATowerThatWasClimbedIsNotChallengedAgain) {
    // The clear is written on the server before the window is pushed. The button stays visible and
    // only stops taking clicks, so both are checked.
    local.server().game.amend(server::kVeteranSerial, [](server::Call& call) {
        call.player.trials.towerFloorId = towerClimb().floors.front().Id;
    });
    windows().PushWindow(EWINDOW_NAME::TowerWindow);
    player.seconds(1);
    ASSERT_TRUE(player.shown("TowerWindow/m_btnChallenge"));
    EXPECT_FALSE(player.find("TowerWindow/m_btnChallenge")->get<engine::Button>()->takesClicks());
}

TEST_F(Trials, AChaptersShareCountsOnlyStarsThatWereEarned) {
    EXPECT_EQ(sideStory::starsOf({chapter().back()}).percentText(), "0%");
    chapter()[0]->m_ClearData = stageStars({101});
    // The 0 holds the place of a star that was missed, so this stage adds two stars and not three.
    chapter()[1]->m_ClearData = stageStars({101, 0, 301});
    chapter().back()->m_ClearData = stageStars({101, 201, 301});
    EXPECT_EQ(sideStory::starsOf(chapter()).percentText(), "25%");
}

TEST_F(Trials, AHarderStageTakesThePlaceOfTheOneThatWasCleared) {
    // Looked up afresh on each call, because the entry in this place changes with the clear data.
    // A stored result would go on naming the easier stage.
    const auto lastBook = [] { return sideStory::pagesOf(chapter()).at(2).back(); };
    EXPECT_EQ(sideStory::startingStage(chapter()), 1);
    EXPECT_TRUE(sideStory::isLocked(lastBook()));
    EXPECT_FALSE(sideStory::isSelectable(lastBook()));

    // Clears the first four stages. The starting stage is counted from 1, so it becomes 5, and the
    // last book opens at difficulty 1.
    for (size_t stage = 0; stage < 4; ++stage) chapter()[stage]->m_ClearData = stageStars({101});
    EXPECT_EQ(sideStory::startingStage(chapter()), 5);
    EXPECT_EQ(lastBook()->m_table->Difficulty, 1);
    EXPECT_TRUE(sideStory::isSelectable(lastBook()));

    // Once the easier stage is cleared, the harder one stands in its place, already unlocked. It
    // replaces the entry, so the page still has two.
    lastBook()->m_ClearData = stageStars({1});
    EXPECT_EQ(lastBook()->m_table->Difficulty, 2);
    EXPECT_FALSE(sideStory::isLocked(lastBook()));
    EXPECT_EQ(sideStory::pagesOf(chapter()).at(2).size(), 2u);
}

}  // namespace
}  // namespace zorvane
