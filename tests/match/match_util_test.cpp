/*
 * Checks the match's random draws and its small helpers for lists, number texts and scene objects.
 * Draws through a ZVRandom follow from its seed, so whole runs can be compared as texts. The
 * weighted picks are measured as shares over many draws instead, after the global generator has
 * been given a fixed seed.
 */
#include <gtest/gtest.h>

#include "engine/base/random.h"
#include "game/match/lifecycle/zv_in_game_util.h"
#include "game/match/lifecycle/zv_random.h"

namespace {

using namespace zorvane;
using Util = ZVInGameUtil;

TEST(MatchRandomTest, TheSameSeedGivesTheSameDrawsAndCount) {
    // The generator comes in by value, so each run starts from its own fresh state. Its name opens
    // the text and is compared along with the numbers.
    const auto draw = [](ZVRandom random) {
        std::string drawn = random.name;
        for (int i = 0; i < 50; ++i) {
            const int whole = random.GetRandom(-3, 4);
            const float real = random.GetRandomByFloat(2, 5);
            EXPECT_TRUE(whole >= -3 && whole < 4 && real >= 2 && real < 5);
            drawn += " " + std::to_string(whole) + " " + std::to_string(real);
        }
        random.AddRandomUseCount(0);
        // Fifty rounds of two draws make 100, and AddRandomUseCount adds one more even when it is
        // given 0.
        EXPECT_EQ(random.randomUsdCount, 101);
        return drawn;
    };
    EXPECT_EQ(draw(ZVRandom(7)), draw(ZVRandom(7)));
    EXPECT_NE(draw(ZVRandom(7)), draw(ZVRandom(8)));
    const auto source = std::make_shared<ZVRandom>(7);
    // An empty range gives its lower end, and still counts as a draw.
    EXPECT_EQ(ZVRandom::GetRandom(5, 5, source), 5);
    EXPECT_EQ(source->randomUsdCount, 1);
    // Without a generator the draw still works. The upper end is excluded, so 5 is the one
    // possible result.
    EXPECT_EQ(ZVRandom::GetRandom(5, 6, nullptr), 5);
}

TEST(MatchUtilTest, PicksByWeight) {
    engine::globalRandom() = engine::Random(1);
    const auto share = [](const auto& pick) {
        int firsts = 0;
        for (int i = 0; i < 5000; ++i) firsts += pick() == 0;
        return firsts / 5000.0;
    };
    // Whole weights of 3 and 1 give the first entry 4 draws in 5, while the same weights as floats
    // below give it 3 in 4.
    EXPECT_NEAR(share([] { return Util::GetRandomPercentKeyNameForIntArray({3, 1}); }), 0.8, 0.03);
    EXPECT_NEAR(share([] { return Util::GetRandomPercentKeyNameForFloatArray({3, 1}); }), 0.75, 0.03);
    // Without a positive weight both entries are equally likely.
    EXPECT_NEAR(share([] { return Util::GetRandomPercentKeyNameForIntArray({0, -2}); }), 0.5, 0.03);
    // Subtracting 2 turns the index 2 into the 0 that share counts, so a result of 1 means that
    // the entries of weight 0 were not drawn once.
    EXPECT_EQ(share([] { return Util::GetRandomPercentKeyNameForIntArray({0, 0, 5}) - 2; }), 1);
    EXPECT_EQ(Util::GetRandomPercentKeyNameForIntArray({}), -1);
}

TEST(MatchUtilTest, PicksAmongWhatFits) {
    // Spaces around an entry do not matter for the comparison, so " b " is left out with the empty
    // entry, but " c" is returned with its space.
    EXPECT_EQ(Util::GetHasStringArray({"a", "", " b ", " c"}, "b"), (std::vector<std::string>{"a", " c"}));
    EXPECT_EQ(Util::GetRandomSelectForStringArray({"b"}, "b"), "");
    // KEY asks for positions instead of values: the 5 stands at 1.
    EXPECT_EQ(Util::GetHasIntArray({4, 5, 4}, 4, HAS_ARRAY_RETURN_TYPE::KEY), std::vector<int>{1});
    EXPECT_EQ(Util::GetRandomSelectForIntArray({4, 5, 4}, 4), 5);
    const auto place = Util::GetRandomSelectKeyNameForIntArray;
    EXPECT_EQ(place({4, 5, 4}, 5, SelectKeyNameForIntArrayType::SELECT), 1);
    EXPECT_EQ(place({5, 4, 5}, 5, SelectKeyNameForIntArrayType::EXCEPTION), 1);
    EXPECT_EQ(place({5}, 5, SelectKeyNameForIntArrayType::EXCEPTION), -1);
}

TEST(MatchUtilTest, ReadsListsAndWritesNumbers) {
    // Gives the position of the last bound that the value has reached: 15 has passed 10 but not
    // 20, so it is 1.
    const auto band = [](float value) { return Util::GetIndexBetweenCheckValueForIntList({0, 10, 20}, value); };
    EXPECT_EQ(band(0), 0);
    EXPECT_EQ(band(15), 1);
    EXPECT_EQ(band(25), 2);
    const std::vector<int> values{4, 5, 6};
    // A position outside the list is moved to the nearest end.
    EXPECT_EQ(Util::GetValueInArray(values, 7), 6);
    EXPECT_EQ(Util::GetValueInArray(values, -1), 4);
    EXPECT_EQ(Util::GetValueInArray(std::vector<float>{}, 3), 0);
    EXPECT_EQ(Util::GetValueListForMinMax(3, 1), (std::vector<int>{3, 2, 1}));
    EXPECT_EQ(Util::GetTimeString(9), "0:09");
    EXPECT_EQ(Util::GetTimeString(60), "1:00");
    EXPECT_EQ(Util::GetTimeString(187), "3:07");
    EXPECT_EQ(Util::GetCommaString(999), "999");
    EXPECT_EQ(Util::GetCommaString(1234567), "1,234,567");
}

TEST(MatchUtilTest, PlacesObjects) {
    engine::World world;
    const engine::Ref<engine::Object> court = world.make("court"), ball = world.make("ball");
    court->setPosition({5, 0, 0});
    ball->setPosition({7, 0, 0});
    // With true the ball keeps its place in the world, so its local x becomes 7 - 5 = 2. Without
    // it, below, the ball moves onto its parent.
    Util::SetGameObjectParent(ball, court, true);
    EXPECT_EQ(ball->position().x, 2);
    Util::SetGameObjectParent(ball, court);
    EXPECT_EQ(ball->worldPosition().x, 5);
    EXPECT_EQ(Util::DoShowLog_AllParent(ball), "{[ball]<-[court]}");
    EXPECT_FALSE(Util::Instantiate(nullptr, court));
}

}  // namespace
