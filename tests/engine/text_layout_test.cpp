/*
 * Lays out marked-up text and checks glyphs, line breaks, sizes and cursor places. Most tests go
 * through laidOut, which fills a fresh TextLayout, and the line-break cases turn its glyphs back
 * into strings with linesOf. The markup tests also hold the helpers for counting, cutting and
 * escaping against what the layout shows. Font files are a setting shared by the whole program, so
 * the test that changes them has to put them back.
 */
#include "engine/window/text_layout.h"

#include <gtest/gtest.h>

#include "engine/base/text.h"

namespace {

using engine::TextLayout;
using engine::TextStyle;

TextLayout laidOut(std::string_view text, const TextStyle& style = {}) {
    TextLayout layout;
    layout.set(text, style);
    return layout;
}

std::vector<std::string> linesOf(const TextLayout& layout) {
    std::vector<std::string> lines;
    // No glyph is expected at -1, so the first one opens a line. A line without glyphs leaves no
    // entry here, while a line break counts as the last glyph of the line it ends.
    float y = -1;
    for (const engine::Glyph& glyph : layout.glyphs()) {
        if (glyph.at.y != y) lines.emplace_back();
        y = glyph.at.y;
        engine::appendCharacter(lines.back(), glyph.code);
    }
    return lines;
}

TEST(Markup, SwitchesColourAndWeightAndShowsTheRest) {
    // Colours nest: in the second case the first [-] goes back from blue to red, and the next one
    // to no colour. Brackets that form no full tag, such as [ff00], are shown as they are.
    const struct {
        std::string_view text;
        size_t visible;
        std::string colours;  // for each character: the first letter of its colour, "." without one
        std::string weights;
    } cases[] = {
        {"a[FF0000]b[-]c", 3, ".r.", "..."},
        {"[FF0000]a[0000ff]b[-]c[-]d", 4, "rbr.", "...."},
        {"[ff000080]a[b]b", 2, "rr", ".b"},
        {"[b]a[/b]b[-]", 2, "..", "b."},
        {"[ff00]a [x] [", 13, ".............", "............."},
        {"[[0000FF]가[-]]", 3, ".b.", "..."},
        {"[GG0000]", 8, "........", "........"},
    };
    for (const auto& [text, visible, colours, weights] : cases) {
        SCOPED_TRACE(text);
        const TextLayout layout = laidOut(text);
        EXPECT_EQ(engine::visibleLength(text), visible);
        ASSERT_EQ(layout.glyphs().size(), visible);
        std::string seenColours, seenWeights;
        for (const engine::Glyph& glyph : layout.glyphs()) {
            // This works because the cases use no colours but red and blue: whatever is coloured
            // and has no full red counts as blue.
            seenColours += !glyph.coloured ? '.' : glyph.colour.r == 1 ? 'r' : 'b';
            seenWeights += glyph.bold ? 'b' : '.';
        }
        EXPECT_EQ(seenColours, colours);
        EXPECT_EQ(seenWeights, weights);
    }
}

TEST(Markup, OfPlayersStaysText) {
    for (const std::string_view name : {"[ff0000]boss", "[b]", "[[-]", "ff0000", "-", "b", "plain [x]"}) {
        SCOPED_TRACE(name);
        const std::string safe = engine::escapeMarkup(name);
        // The surroundings could complete a tag that the name alone does not form: "b" between
        // brackets would read as [b]. So each escaped name is also tried in brackets and between
        // colour tags.
        for (const std::string& text : {safe, "[" + safe + "]", "[00FF00]" + safe + "[-]"}) {
            std::string shown;
            const TextLayout layout = laidOut(text);
            for (const engine::Glyph& glyph : layout.glyphs()) engine::appendCharacter(shown, glyph.code);
            EXPECT_NE(shown.find(name), std::string::npos) << shown;
        }
    }
}

TEST(Markup, IsTypedInWholeTags) {
    const std::string_view text = "[ff0000]가나[-]b";
    EXPECT_EQ(engine::visiblePrefix(text, 0), "");
    // The number counts visible characters, not bytes or tags. The opening tag comes along whole
    // with the first one.
    EXPECT_EQ(engine::visiblePrefix(text, 1), "[ff0000]가");
    // The text shows three characters, so 3 already gives all of it with the closing tag, and 9
    // gives no more.
    EXPECT_EQ(engine::visiblePrefix(text, 3), text);
    EXPECT_EQ(engine::visiblePrefix(text, 9), text);
}

TEST(TextLayout, BreaksLinesAsEachLanguageDoes) {
    // Widths are multiples of the font size. The extra 0.1 leaves room for rounding where four or
    // seven full-width characters should just fit. A width of 0 means no wrapping.
    const float em = 20;
    const struct {
        std::string_view text;
        float width;
        std::vector<std::string> lines;
    } cases[] = {
        {"aaaa bbbb cccc", 5 * em, {"aaaa bbbb ", "cccc"}},
        {"one\ntwo\n", 0, {"one\n", "two\n"}},
        {"日本語日本語", 4.1f * em, {"日本語日", "本語"}},
        {"日本語日、本語", 4.1f * em, {"日本語", "日、本語"}},  // no line begins with a comma
        {"ハーバー・パフィンズ", 7.1f * em, {"ハーバー・", "パフィンズ"}},
        {"パフィンズ", 4.1f * em, {"パフィン", "ズ"}},
        {"일이삼 사오육", 4.5f * em, {"일이삼 사", "오육"}},
        {"wwwwwwwwww", 4 * em, {"wwwww", "wwwww"}},
    };
    for (const auto& [text, width, lines] : cases) {
        SCOPED_TRACE(text);
        const TextLayout layout = laidOut(text, {.size = em, .wrapWidth = width});
        EXPECT_EQ(linesOf(layout), lines);
        EXPECT_TRUE(width == 0 || layout.size().x <= width);
    }
    // The last line break opens a third line, which has no glyphs and so would not show up in
    // linesOf.
    EXPECT_EQ(laidOut("one\ntwo\n").lineCount(), 3u);
    // Empty text still takes the height of one line, though no width.
    EXPECT_EQ(laidOut("").size().y, laidOut("a").size().y);
    EXPECT_EQ(laidOut("").size().x, 0);
}

TEST(TextLayout, KeepsALabelAsWideAsItsTextInOneLine) {
    const std::string_view text = "The quick brown fox 가나다 1,234";
    // The measured width goes straight back in as the limit, so rounding must not push the last
    // word onto a second line.
    const float width = laidOut(text).size().x;
    EXPECT_EQ(laidOut(text, {.wrapWidth = width}).lineCount(), 1u);
}

TEST(TextLayout, AlignsEachLine) {
    const TextLayout layout = laidOut("ab\na", {.wrapWidth = 100, .align = engine::Align::Right});
    // Place 2 is behind "ab" and before the line break, place 4 is behind the last "a". Both line
    // ends must touch the right edge.
    EXPECT_NEAR(layout.cursorAt(2).x, 100, 0.01f);
    EXPECT_NEAR(layout.cursorAt(4).x, 100, 0.01f);
    EXPECT_GT(layout.cursorAt(4).y, layout.cursorAt(2).y);
    const TextLayout centred = laidOut("a", {.wrapWidth = 100, .align = engine::Align::Centre});
    // The cursor places before and after the letter lie equally far from the middle at 50, so they
    // add up to 100.
    EXPECT_NEAR(centred.cursorAt(0).x + centred.cursorAt(1).x, 100, 0.01f);
}

TEST(TextLayout, HasASizeWithoutAFont) {
    engine::setFontFiles({.regular = "/none.ttc", .bold = "/none.ttc"});
    const engine::Vec2 size = laidOut("가나 ab", {.size = 10}).size();
    // Back to the usual fonts before the checks, so that later tests do not measure without one.
    engine::setFontFiles({});
    EXPECT_GT(size.x, 30);
    EXPECT_LT(size.x, 50);
    EXPECT_GT(size.y, 10);
}

}  // namespace
