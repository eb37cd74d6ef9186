#include "tests/match/series_fixture.h"

namespace zorvane {
namespace {

TEST_F(SeriesTest, ItsMatchesLeaveNothingBehind) {
    const std::vector<Round> rounds = playSeries(12);
    ASSERT_EQ(rounds.size(), 12);
    EXPECT_EQ(rounds.back().timers, rounds[5].timers);
    EXPECT_EQ(rounds.back().subscriptions, rounds[5].subscriptions);
    // A match may begin while an effect is still fading; what is left behind raises the least count too.
    const auto fewest = [&](int from) {
        return std::ranges::min(std::span(rounds).subspan(from, 4), {}, &Round::objects).objects;
    };
    EXPECT_LE(fewest(8), fewest(4));
}

}  // namespace
}  // namespace zorvane
