#include "tests/match/series_fixture.h"

namespace zorvane {
namespace {

TEST_F(SeriesTest, ItsMatchesLeaveNothingBehind) {
    const std::vector<Round> rounds = playSeries(12);
    ASSERT_EQ(rounds.size(), 12);
    EXPECT_EQ(rounds.back().timers, rounds[5].timers);
    EXPECT_EQ(rounds.back().subscriptions, rounds[5].subscriptions);
    EXPECT_EQ(rounds.back().objects, rounds[5].objects);
}

}  // namespace
}  // namespace zorvane
