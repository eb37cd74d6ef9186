/*
 * Checks that a draw's name puts 12.5<25, the last two arguments swapped, before 30 and 5.
 */
#include "game/match/combat/percent_struct.h"

#include <gtest/gtest.h>

namespace zorvane {
namespace {

TEST(PercentStruct, NamesTheDrawBeforeItsParts) {
    PercentStruct draw;
    draw.SetInfo("Dodge", 30, 5, 25, 12.5f);
    EXPECT_EQ(draw.name, "[Dodge](12.5<25)_30_5");
}

}  // namespace
}  // namespace zorvane
