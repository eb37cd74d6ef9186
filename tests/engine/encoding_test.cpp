/*
 * Checks percent escapes, Base64 and hexadecimal colours against fixed pairs of text and value,
 * and that malformed text gives no value at all.
 */
#include "engine/base/encoding.h"

#include <gtest/gtest.h>

namespace {

TEST(Encoding, EscapesWhatAnAddressCannotHold) {
    EXPECT_EQ(engine::percentEscaped("A-z_0.~ a+b&c=/가\n"), "A-z_0.~%20a%2Bb%26c%3D%2F%EA%B0%80%0A");
}

TEST(Encoding, WritesAndReadsBase64) {
    struct {
        std::string bytes;
        const char* text;
    } const cases[] = {{"", ""},        {"f", "Zg=="},          {"fo", "Zm8="},
                       {"foo", "Zm9v"}, {"foobar", "Zm9vYmFy"}, {std::string("\xFB\xFF\0", 3), "+/8A"}};
    for (const auto& [bytes, text] : cases) {
        EXPECT_EQ(engine::toBase64(bytes), text);
        EXPECT_EQ(engine::fromBase64(text), bytes);
    }
    // Padding that is missing or misplaced, blanks, line breaks and the "-" of the URL alphabet
    // are refused, not skipped.
    for (const char* text : {"Zg", "Zg=", "Z===", "====", "Zm9v\n", "Zm=v", "Zm 8", "Zm9-"})
        EXPECT_FALSE(engine::fromBase64(text)) << text;
}

TEST(Encoding, ReadsColours) {
    // Six digits leave alpha at 1, eight give it last. 33 is 51 of 255, so 0.2.
    EXPECT_EQ(engine::colourFromHex("FF0033"), (engine::Colour{1, 0, 0.2f, 1}));
    EXPECT_EQ(engine::colourFromHex("00ff6600"), (engine::Colour{0, 1, 0.4f, 0}));
    for (const char* text : {"", "FFF", "FF00GG", "FF003", "FF00330", "+F0033", "[FF003]"})
        EXPECT_FALSE(engine::colourFromHex(text)) << text;
}

}  // namespace
