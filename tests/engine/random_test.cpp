/*
 * Holds the generator to a fixed sequence for a given seed and to the ranges of its draws, over
 * many draws and at the edges where a range is empty or as wide as int allows.
 */
#include "engine/base/random.h"

#include <gtest/gtest.h>

#include <array>
#include <limits>

namespace {

using engine::Random;

TEST(Random, DrawsTheSameNumbersOnEveryMachine) {
    Random random(7);
    std::array<int, 5> drawn;
    for (int& number : drawn) number = random.whole(0, 1000);
    // Fixed numbers: a change to the generator or to how it maps onto a range shows up here.
    EXPECT_EQ(drawn, (std::array{186, 591, 382, 330, 789}));

    // A copy takes the state along, so both draw the same next number.
    Random copy = random;
    EXPECT_EQ(random.whole(0, 1 << 30), copy.whole(0, 1 << 30));
    EXPECT_NE(Random(7).whole(0, 1 << 30), Random(8).whole(0, 1 << 30));
    engine::globalRandom() = Random(7);
    EXPECT_EQ(engine::globalRandom().whole(0, 1000), drawn[0]);
}

TEST(Random, StaysWithinItsBoundsAndReachesAllOfThem) {
    Random random(1);
    std::array<int, 6> counts{};
    float least = 1, greatest = 0;
    for (int i = 0; i < 60000; ++i) {
        const int number = random.whole(-3, 3);
        ASSERT_TRUE(number >= -3 && number < 3);
        ++counts[number + 3];
        const float part = random.fraction();
        ASSERT_TRUE(part >= 0 && part < 1);
        least = std::min(least, part);
        greatest = std::max(greatest, part);
        const float between = random.between(2.5f, 2.75f);
        ASSERT_TRUE(between >= 2.5f && between <= 2.75f);
        ASSERT_LE(random.inSphere().length(), 1);
    }
    // Six values share 60000 draws. The seed is fixed, so the counts are the same in each run.
    for (const int count : counts) EXPECT_NEAR(count, 10000, 500);
    EXPECT_LT(least, 0.01f);
    EXPECT_GT(greatest, 0.99f);

    EXPECT_EQ(random.whole(4, 4), 4);
    // An empty or reversed range gives its first bound.
    EXPECT_EQ(random.whole(4, 1), 4);
    EXPECT_EQ(random.between(4, 4), 4);
    constexpr int lowest = std::numeric_limits<int>::min(), highest = std::numeric_limits<int>::max();
    bool negative = false, positive = false;
    for (int i = 0; i < 64; ++i) (random.whole(lowest, highest) < 0 ? negative : positive) = true;
    EXPECT_TRUE(negative && positive);
}

}  // namespace
