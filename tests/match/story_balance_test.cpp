/*
 * Checks the difficulty of the story for a player who gains one level with each stage. Some tests
 * play seeded matches at a given level; others compare only tables, namely the experience that
 * rewards bring and the power of both sides. All of them take the expected level from the place of
 * a stage among the stage ids. The matches run through wins, which sets up the team and the stage
 * before the fixture plays.
 */
#include "game/account/areas/zv_user_data_story.h"
#include "game/app/state/user_info.h"
#include "game/tables/character_records.h"
#include "game/tables/item_records.h"
#include "game/tables/stage_records.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/stages/entry/entry_stage.h"
#include "tests/match/newcomer_fixture.h"

namespace zorvane {
namespace {

// How a newcomer fares in the story, whom each win has brought a level.
class StoryBalance : public NewcomerTest {
protected:
    static Rows<JStoryStageData> road() { return tables().GetTableData<TABLEDATA::JStoryStage>(); }

    // A newcomer's level at a stage.
    static int levelAt(int stageId) {
        // Counts the stages with a smaller id, so the order of the rows does not matter: the first
        // stage gives level 1, the fifth level 5.
        return 1 + static_cast<int>(std::ranges::count_if(road(), [&](const auto& row) { return row->Id < stageId; }));
    }

    bool wins(int stageId, int level, bool withCare = false, int seed = 1) {
        field(level);
        account().storyData.curStoryStageData = tables().GetStoryStageData(stageId);
        // The qualification is needed, as this method hides the one of the base class.
        return NewcomerTest::wins(eInGameRule::INGAME_STORY, withCare, seed);
    }
};

TEST_F(StoryBalance, AutoPlayWinsTheFirstFourStages) {
    for (const int stage : {1011001, 1011002, 1011003, 1011004}) EXPECT_TRUE(wins(stage, levelAt(stage))) << stage;
}

TEST_F(StoryBalance, TrainingDecides) {
    // Each entry holds a stage, a level that must lose and one that must win, both on auto play
    // with seed 1.
    for (const auto& [stage, tooLow, enough] :
         {std::tuple(1012001, 1, 20), {1012010, 8, 30}, {1021010, 16, 40}, {1022010, 24, 55}}) {
        EXPECT_FALSE(wins(stage, tooLow)) << stage;
        EXPECT_TRUE(wins(stage, enough)) << stage;
    }
}

TEST_F(StoryBalance, EachWinBringsALevel) {
    int64_t exp = 0;
    for (const Row<JStoryStageData>& stage : road()) {
        // Keeps a running balance: the reward is added, then the cost of the next level is taken
        // off. A surplus carries over to later stages, but the balance must not fall below zero at
        // any stage.
        exp += tables().GetRewardData(stage->StageRewardId)->CharacterEXP;
        for (const auto& step : tables().GetTableData<TABLEDATA::JCharacterExp>())
            if (step->Rarity == 3 && step->Grade == 3 && step->CurrentLv == levelAt(stage->Id) + 1)
                exp -= step->RequireExp;
        EXPECT_GE(exp, 0) << stage->Id;
    }
}

// Two stages with fewer rivals stand lower.
TEST_F(StoryBalance, ThePowerShownIsEvenWhereTheOddsAre) {
    for (const Row<JStoryStageData>& stage : road()) {
        if (stage->EnemyIdList.size() < 5) continue;
        // field sets up the team at that level and returns its power. Enemies with 950 against
        // 1000 give 0.95, which is inside the limits.
        const float share = float(entryStage(stage).enemyPower()) / float(field(levelAt(stage->Id)));
        EXPECT_GT(share, 0.9f) << stage->Id;
        EXPECT_LT(share, 1.15f) << stage->Id;
    }
}

// Single matches tell only that there is no wall. MATCH_SEEDS=50 plays that many of each case, prints the shares that
// were won and compares them with the goals.
TEST_F(StoryBalance, ANewcomerFollowsTheCurve) {
    constexpr struct {
        int stage;
        float onAuto, withCare;
    } goals[] = {{1011005, 0.8f, 0.9f},  {1011007, 0.8f, 0.9f},  {1011010, 0.67f, 0.9f}, {1012001, 0.8f, 0.9f},
                 {1012005, 0.8f, 0.9f},  {1012010, 0.67f, 0.9f}, {1021001, 0.8f, 0.9f},  {1021005, 0.8f, 0.9f},
                 {1021010, 0.67f, 0.9f}, {1022001, 0.8f, 0.9f},  {1022005, 0.8f, 0.9f},  {1022010, 0.67f, 0.9f}};
    const std::optional<int> asked = matchesAsked();
    const int matches = asked.value_or(1);
    for (const bool withCare : {false, true}) {
        int wonInAll = 0;
        for (const auto& goal : goals) {
            int won = 0;
            // A win counts as 1. The seeds are the same for each goal and both ways of playing, so
            // a run can be repeated.
            for (int seed = 1; seed <= matches; ++seed) won += wins(goal.stage, levelAt(goal.stage), withCare, seed);
            wonInAll += won;
            if (!asked) continue;
            const float share = float(won) / float(matches);
            std::cout << goal.stage << (withCare ? " with care: " : " on auto play: ") << share << std::endl;
            // The tolerance is wide because the samples are small: for a goal of 0.67 a share from
            // 0.47 to 0.87 passes.
            EXPECT_NEAR(share, withCare ? goal.withCare : goal.onAuto, 0.2f) << goal.stage;
        }
        // With one match for each of the twelve goals, at least 4 must be won on auto play and 8
        // with care. The division comes last, so that no fraction is lost early.
        EXPECT_GE(wonInAll, matches * std::ssize(goals) * (withCare ? 2 : 1) / 3);
    }
}

}  // namespace
}  // namespace zorvane
