/*
 * Checks the string helpers: walking UTF-8 by characters, lower case, and splitting, joining,
 * replacing and trimming. The character test runs one table through decoding and both counting
 * functions, so that they must agree on broken input too. Expected values are written out in full.
 */
#include "engine/base/text.h"

#include <gtest/gtest.h>

namespace {

using List = std::vector<std::string>;

TEST(Text, IsWalkedByCharacters) {
    // The units are those of UTF-16: the emoji takes two, so four characters make five units.
    // Strings with a zero byte carry their length, as a plain literal would end there.
    struct {
        std::string text;
        std::u32string characters;
        size_t units;
    } const cases[] = {
        {"", U"", 0},
        {"aé가😀", U"aé가😀", 5},
        {std::string("\0b", 2), std::u32string(U"\0b", 2), 2},
        // Broken bytes: a lone trail, a cut character, one written too long, half a pair, beyond the last.
        {"\x80z", U"\uFFFDz", 2},
        {"\xEA\xB0", U"\uFFFD\uFFFD", 2},
        {"\xC0\xAF", U"\uFFFD\uFFFD", 2},
        {"\xE0\x80\xAF", U"\uFFFD\uFFFD\uFFFD", 3},
        {"\xED\xA0\x80", U"\uFFFD\uFFFD\uFFFD", 3},
        {"\xF4\x90\x80\x80", U"\uFFFD\uFFFD\uFFFD\uFFFD", 4},
        {"\xFF", U"\uFFFD", 1},
    };
    for (const auto& [text, characters, units] : cases) {
        std::u32string walked;
        // There is no step in the loop header: nextCharacter moves the position itself, and must
        // do so on broken bytes too, or the loop would not end.
        for (size_t at = 0; at < text.size();) walked += engine::nextCharacter(text, at);
        EXPECT_EQ(walked, characters) << text;
        EXPECT_EQ(engine::characterCount(text), characters.size()) << text;
        EXPECT_EQ(engine::unitCount(text), units) << text;
    }
    std::string rebuilt;
    for (const char32_t character : std::u32string_view(U"aé가😀")) engine::appendCharacter(rebuilt, character);
    EXPECT_EQ(rebuilt, "aé가😀");
    EXPECT_EQ(engine::firstCharacters(rebuilt, 3), "aé가");
    EXPECT_EQ(engine::firstCharacters(rebuilt, 9), rebuilt);
    EXPECT_EQ(engine::firstCharacters(rebuilt, 0), "");
}

// The byte length must stay the same, so that a position found in the lower-case text also fits
// the original. İ is left alone, as a plain i would be one byte shorter, and the broken last byte
// passes through.
TEST(Text, InLowerCaseKeepsEveryPosition) {
    const std::string mixed = "BAD ÀÖØÞ×ß ĀĹŽŸİ ΑΣΫ ЀЯ ỆỲ Ｚ 가 K\xFF";
    const std::string lower = engine::lowerCase(mixed);
    EXPECT_EQ(lower, "bad àöøþ×ß āĺžŸİ ασϋ ѐя ệỳ ｚ 가 k\xFF");
    EXPECT_EQ(lower.size(), mixed.size());
    EXPECT_TRUE(engine::equalIgnoringCase(mixed, lower));
    EXPECT_FALSE(engine::equalIgnoringCase("none", "nine"));
    EXPECT_FALSE(engine::equalIgnoringCase("none", "none "));
}

TEST(Text, IsTakenApartAndPutTogether) {
    // Empty parts are kept: three separators give four parts. An empty text gives one empty part.
    EXPECT_EQ(engine::split("a||b|", "|"), (List{"a", "", "b", ""}));
    EXPECT_EQ(engine::split("", ","), (List{""}));
    EXPECT_EQ(engine::split("one(EndLine)two", "(EndLine)"), (List{"one", "two"}));
    // An empty separator splits nothing.
    EXPECT_EQ(engine::split("a,b", ""), (List{"a,b"}));
    EXPECT_EQ(engine::join({"", "5", ""}, ","), ",5,");
    EXPECT_EQ(engine::join({}, ","), "");
    EXPECT_EQ(engine::replaceAll("1,234,567", ",", ""), "1234567");
    // The search goes on behind each replacement: the first two letters become "ab" and the single
    // "a" left over is no match.
    EXPECT_EQ(engine::replaceAll("aaa", "aa", "ab"), "aba");
    EXPECT_EQ(engine::replaceAll("same", "", "x"), "same");
    EXPECT_EQ(engine::trimmed(" \t charOn1\r\n"), "charOn1");
    EXPECT_EQ(engine::trimmed(" \n"), "");
    const std::string kept = engine::trimmed(engine::lowerCase("  A text that is too long for the string itself "));
    EXPECT_EQ(kept, "a text that is too long for the string itself");
}

}  // namespace
