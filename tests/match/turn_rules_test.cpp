/*
 * Checks the rules of a turn as plain functions, with numbers small enough to work out by hand and
 * without any match.
 */
#include "game/match/turns/turn_rules.h"

#include <gtest/gtest.h>

#include "game/net/protocol/league_records.h"
#include "game/tables/settings_records.h"

namespace zorvane {
namespace {

// Both ends are drawn, so there are 101 draws. Equal sides give the left 0 to 50, which is 51
// wins; 10 against 20 is a third, 0 to 33, which is 34.
int jumpBallsWon(float left, float right) {
    int won = 0;
    for (int draw = 0; draw <= 100; ++draw) won += leftWinsJumpBall(left, right, draw);
    return won;
}

TEST(TurnRules, TheJumpBallGoesByTheShareOfDexterity) {
    EXPECT_EQ(jumpBallsWon(40, 40), 51);
    EXPECT_EQ(jumpBallsWon(10, 20), 34);
    EXPECT_EQ(jumpBallsWon(0, 40), 1);
    EXPECT_EQ(jumpBallsWon(40, 0), 101);
    EXPECT_EQ(jumpBallsWon(0, 0), 101);
}

TEST(TurnRules, APassIsAsLikelyAsTheTeamsAveragesMakeIt) {
    JGameFormulaData formula;
    formula.PassBasePer = 70;
    formula.PassPerAcc = 100;
    formula.PassPerAccBase = 5;
    formula.PassPerDex = 50;
    formula.PassPerDexBase = 2;
    formula.PassMin = 30;
    // 12.5 - 8 + 70 + (2 - 3)
    EXPECT_EQ(passChance(formula, {4, 1000, 8}, {2, 400, 6}), 73);
    // Sums are divided by the first number: 40000 / 2 / 50 * 2 takes away 800, and the minimum of
    // 30 holds.
    EXPECT_EQ(passChance(formula, {4, 1000, 8}, {2, 40000, 6}), 30);
    // An empty team adds nothing: 12.5 + 70 + 2 is 84.5, rounded down.
    EXPECT_EQ(passChance(formula, {4, 1000, 8}, {}), 84);
    EXPECT_EQ(passChance(formula, {}, {}), 70);
}

TEST(TurnRules, TheTeamPassGaugeIsFoundByItsGroup) {
    JGlobalDataData global;
    global.TeamSkillMaxPoint = {"1", "2^80^9", "x^5", "3^120"};
    // An entry without a maximum counts as not found.
    EXPECT_EQ(teamPassGaugeMax(global, 1), std::nullopt);
    EXPECT_EQ(teamPassGaugeMax(global, 2), 80);
    EXPECT_EQ(teamPassGaugeMax(global, 3), 120);
}

TEST(TurnRules, ACapsuleShowsTheBestRewardOfItsLevel) {
    const std::vector<AthleticLevelReward> rewards = {
        {1, 0, {{200}, {101}}}, {2, 0, {{101}, {300}}}, {3, 0, {{301}, {201}}}, {4, 0, {}}};
    std::vector<int> grades;
    for (int level = 1; level <= 5; ++level) grades.push_back(capsuleGrade(rewards, level));
    // Level 4 has no rewards and level 5 no row; both fall back to 1.
    EXPECT_EQ(grades, (std::vector{1, 2, 3, 1, 1}));
}

}  // namespace
}  // namespace zorvane
