/*
 * Checks how single values become text under a style and how patterns with numbered places are
 * filled. Styles are short codes such as N0 or digit pictures such as 0.##; a style that is not
 * understood falls back to the general form in toText(), while format() leaves the whole place as
 * it stands.
 */
#include "engine/base/format.h"

#include <gtest/gtest.h>

#include <limits>

namespace {

using engine::format;
using engine::toText;

// Rounding works on the shortest decimal digits and not on the binary value: 1.005f is stored
// slightly below 1.005, yet F2 gives 1.01. A result that rounds to zero loses its minus sign, so
// -0.4f under N0 is "0".
TEST(Format, WritesNumbersInTheirStyle) {
    // The least value has no positive counterpart in 64 bits, so simply negating it to write the
    // digits would overflow.
    constexpr int64_t leastWhole = std::numeric_limits<int64_t>::min();
    struct {
        engine::FormatValue value;
        const char* style;
        const char* text;
    } const cases[] = {
        {0, "N0", "0"},
        {999, "N0", "999"},
        {1000, "N0", "1,000"},
        {-1234567, "N0", "-1,234,567"},
        {leastWhole, "N0", "-9,223,372,036,854,775,808"},
        {16777217.0, "N0", "16,777,217"},
        {1234.5f, "N2", "1,234.50"},
        {12, "F1", "12.0"},
        {125 * 0.1f, "F1", "12.5"},
        {202, "D4", "0202"},
        {-5, "D2", "-05"},
        {123, "D2", "123"},
        {7, "00", "07"},
        {0.04f, "0.0", "0.0"},
        {59.96f, "0.", "60"},
        {2.0f, "0.##", "2"},
        {2.345f, "0.##", "2.35"},
        {0, "#.##", ""},
        {0.5f, "#.##", ".5"},
        {-10.25, "#.##", "-10.25"},
        // Halves go away from zero on the digits that are seen.
        {0.5, "N0", "1"},
        {2.5f, "N0", "3"},
        {-2.5f, "N0", "-3"},
        {1.005f, "F2", "1.01"},
        {999.995, "N2", "1,000.00"},
        {0.05f, "N0", "0"},
        {-0.4f, "N0", "0"},
        // No style: the general form.
        {true, "", "True"},
        {0.35f, "", "0.35"},
        {10.0f, "", "10"},
        {0.1f + 0.2f, "", "0.3"},
        {100.0f / 3, "", "33.33333"},
        {12345678.0f, "", "12345680"},
        {0.1 + 0.2, "", "0.3"},
        {-0.0f, "", "0"},
        {std::numeric_limits<float>::quiet_NaN(), "N0", "NaN"},
        {std::numeric_limits<float>::min(), "N2", "0.00"},
        // An unknown style counts as none, and text needs none.
        {1234, "Q3", "1234"},
        {1234, "N123", "1234"},
        {1234, "0.0.0", "1234"},
        {"blue", "N0", "blue"},
    };
    for (const auto& [value, style, text] : cases) EXPECT_EQ(toText(value, style), text) << style << " " << text;
    // The largest double has 309 digits before the point, and F0 adds neither separators nor
    // decimals, so none may be cut off.
    EXPECT_EQ(toText(std::numeric_limits<double>::max(), "F0").size(), 309u);
}

TEST(Format, FillsPatternsThatComeFromTables) {
    const std::string name = "{0}[-]";
    EXPECT_EQ(format("{0} : {1:N0}", std::string("Power"), 12345), "Power : 12,345");
    EXPECT_EQ(format(std::string("{0:00}:{1:00}:{2:00}"), 26, 3, 9), "26:03:09");
    // 'a' - 96 is the int 1, not a character. A place may be used twice, and an argument without a
    // place is ignored.
    EXPECT_EQ(format("{1}{0}{1}", 'a' - 96, "b", "spare"), "b1b");
    EXPECT_EQ(format("{0}{1}", name, 2), "{0}[-]2") << "inserted text is not a pattern";
    // The inner call puts in a text that itself holds {0}, and the outer call then fills that
    // place.
    EXPECT_EQ(format(format("[0AFF00]{0}[-]", "Needs grade {0}"), "S"), "[0AFF00]Needs grade S[-]");

    // Only argument 0 is given, so {9} has nothing to show. The others are unclosed, have no
    // usable number, hold a stray blank or name an unknown style, and come back character for
    // character.
    const char* const unchanged[] = {"",
                                     "{",
                                     "}",
                                     "{}",
                                     "{0",
                                     "{9}",
                                     "{-1}",
                                     "{StatAddValue_12}",
                                     "{0:Q}",
                                     "{0 :N0}",
                                     "{99999999999999999999}",
                                     "{0:N0",
                                     "{:N0}"};
    for (const char* pattern : unchanged) EXPECT_EQ(format(pattern, 1), pattern);
    // Doubled braces are no escape: the inner {0} is filled and the outer pair stays.
    EXPECT_EQ(format("{{0}}", 1), "{1}");
    // An opening brace that starts no place is plain text, and the search goes on right behind it.
    EXPECT_EQ(format("{x {0}", 1), "{x 1");
}

}  // namespace
