/*
 * Pins how doubles turn into ints and text into numbers. One table runs each value through
 * cutting, flooring and rounding side by side, and lists of bad texts must give an empty result,
 * not a partial or clamped number.
 */
#include "engine/base/numbers.h"

#include <gtest/gtest.h>

#include <cmath>
#include <cstdint>
#include <limits>

namespace {

TEST(Numbers, GoToWholeOnesByName) {
    constexpr int least = std::numeric_limits<int>::min(), greatest = std::numeric_limits<int>::max();
    struct {
        double value;
        int cut, down, nearest;
    } const cases[] = {{1.9, 1, 1, 2},
                       {-1.9, -1, -2, -2},
                       {0.5, 0, 0, 0},
                       {1.5, 1, 1, 2},
                       {2.5, 2, 2, 2},
                       {-2.5, -2, -3, -2},
                       {3e9, greatest, greatest, greatest},
                       {-INFINITY, least, least, least},
                       {NAN, 0, 0, 0}};
    // Ties round to the even neighbour: 1.5 and 2.5 both give 2. Values beyond int clamp to its
    // ends, and NaN gives 0.
    for (const auto& [value, cut, down, nearest] : cases) {
        EXPECT_EQ(engine::toInt(value), cut) << value;
        EXPECT_EQ(engine::floorToInt(value), down) << value;
        EXPECT_EQ(engine::roundToInt(value), nearest) << value;
    }
}

TEST(Numbers, AreReadFromText) {
    EXPECT_EQ(engine::parseNumber<int>(" +12 "), 12);
    EXPECT_EQ(engine::parseNumber<int64_t>("-9223372036854775808"), std::numeric_limits<int64_t>::min());
    EXPECT_EQ(engine::parseNumber<float>("0.35"), 0.35f);
    // 2147483648 is one more than int holds: text out of range fails where toInt would clamp.
    for (const char* text : {"", " ", "+", "+-5", "1.5", "12a", "1,000", "2147483648"})
        EXPECT_FALSE(engine::parseNumber<int>(text)) << text;
    for (const char* text : {"", "nan", "inf", "1e999", "0.5x"})
        EXPECT_FALSE(engine::parseNumber<double>(text)) << text;
}

}  // namespace
