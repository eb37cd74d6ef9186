#pragma once

#include "tests/match/match_fixture.h"

namespace zorvane {

// A newcomer with the best five after the first draw, without equipment or supporter, and ten more on the bench.
class NewcomerTest : public MatchTest {
protected:
    // Returns the team's battle power. Whoever has outgrown a grade has been promoted.
    static int field(int level);
    // Ten others, who train less: they have two thirds of that level. Returns the power of all fifteen.
    static int fieldWithBench(int level);

    // Plays a match that has been chosen, on auto play or by the careful player's hand.
    bool wins(eInGameRule rule, bool withCare = false, int seed = 1);

    // How many matches of each case the environment asks for; none without MATCH_SEEDS.
    static std::optional<int> matchesAsked();
};

}  // namespace zorvane
