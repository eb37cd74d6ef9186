/*
 * Turns text with marks into placed characters and lines. `set` runs three steps that build on one
 * another: `readCharacters` lays everything out as one long line, `breakLines` cuts it by the
 * distances in that line, and `placeLines` moves the characters to their lines, after which those
 * distances are no longer there to measure. `Reader` strips the marks both for the layout and for
 * the functions that count or cut visible text, so with markup on they agree on what a character
 * is.
 */
#include "engine/window/text_layout.h"

#include "engine/base/encoding.h"
#include "engine/base/text.h"
#include "engine/window/font.h"

namespace engine {
namespace {

constexpr float lineHeight = 1.25f;  // in parts of the font size
constexpr float baseline = 1.0f;     // from the upper end of a line: capitals and whole ideographs look centred
constexpr char32_t wordJoiner = 0x2060;

Script script = Script::Korean;

struct Mark {
    enum Kind { None, Colour, ColourEnd, Bold, BoldEnd } kind = None;
    size_t length = 0;
    engine::Colour colour = {};
};

Mark markAt(std::string_view text, size_t at) {
    if (text[at] != '[') return {};
    const std::string_view rest = text.substr(at, 10);
    if (rest.starts_with("[-]")) return {Mark::ColourEnd, 3};
    if (rest.starts_with("[b]")) return {Mark::Bold, 3};
    if (rest.starts_with("[/b]")) return {Mark::BoldEnd, 4};
    const size_t end = rest.find(']');
    if (end == rest.npos) return {};
    const std::optional<engine::Colour> colour = colourFromHex(rest.substr(1, end - 1));
    return colour ? Mark{Mark::Colour, end + 1, *colour} : Mark{};
}

// Reads a text character by character and keeps what its marks have switched.
class Reader {
public:
    Reader(std::string_view text, bool markup) : m_text(text), m_markup(markup) {}

    // False at the end; marks behind the last character are read too.
    bool next(char32_t& code) {
        while (m_at < m_text.size()) {
            if (m_markup && apply(markAt(m_text, m_at))) continue;
            code = nextCharacter(m_text, m_at);
            if (code != wordJoiner && code != U'\r') return true;
        }
        return false;
    }
    size_t position() const { return m_at; }
    const Colour* colour() const { return m_colours.empty() ? nullptr : &m_colours.back(); }
    bool bold() const { return m_bold > 0; }

private:
    // False when there is no mark, so that `next` reads a character instead. Surplus end marks
    // vanish from the text but change nothing, and nested bold needs as many ends as beginnings.
    bool apply(const Mark& mark) {
        switch (mark.kind) {
            case Mark::None:
                return false;
            case Mark::Colour:
                m_colours.push_back(mark.colour);
                break;
            case Mark::ColourEnd:
                if (!m_colours.empty()) m_colours.pop_back();
                break;
            case Mark::Bold:
                ++m_bold;
                break;
            case Mark::BoldEnd:
                m_bold = std::max(0, m_bold - 1);
                break;
        }
        m_at += mark.length;
        return true;
    }

    std::string_view m_text;
    size_t m_at = 0;
    std::vector<Colour> m_colours;
    int m_bold = 0;
    bool m_markup;
};

bool isSpace(char32_t c) { return c == U' ' || c == U'\t' || c == 0x3000; }

// Writing in which a line may end behind any character.
bool breaksAnywhere(char32_t c) {
    return (c >= 0x1100 && c <= 0x11FF) || (c >= 0x2E80 && c <= 0xD7FF) || (c >= 0xF900 && c <= 0xFAFF) ||
           (c >= 0xFF00 && c <= 0xFFEF) || c >= 0x20000;
}
bool opens(char32_t c) { return std::u32string_view(U"([{<「『【〈《〔（［｛“‘").find(c) != std::u32string_view::npos; }
bool closes(char32_t c) {
    return std::u32string_view(
               U")]}>,.!?:;%」』】〉》〕）］｝”’、。，．！？：；％・ー…～ぁぃぅぇぉっゃゅょァィゥェォッャュョ")
               .find(c) != std::u32string_view::npos;
}

// Names and loanwords, which are hard to read when broken.
bool isKatakana(char32_t c) { return (c >= U'ァ' && c <= U'ヺ') || c == U'ー'; }

// Earlier rules win. Ideographs part anywhere except behind an opening or before a closing sign;
// two Latin letters do not part, as neither is in `breaksAnywhere`.
bool mayBreakBetween(char32_t before, char32_t after) {
    if (isSpace(after)) return false;  // spaces hang over the end of their line
    if (isSpace(before)) return true;
    if (isKatakana(before) && isKatakana(after)) return false;
    return (breaksAnywhere(before) || breaksAnywhere(after)) && !opens(before) && !closes(after);
}

}  // namespace

void setScript(Script chosen) { script = chosen; }
Script currentScript() { return script; }

void TextLayout::set(std::string_view text, const TextStyle& style) {
    // No lines means never laid out, as even empty text gets one line.
    if (!m_lines.empty() && text == m_text && style == m_style) return;
    m_text = text;
    m_style = style;
    readCharacters();
    breakLines();
    placeLines();
}

// Sets all characters side by side, as one line.
void TextLayout::readCharacters() {
    m_glyphs.clear();
    m_end = {};
    Reader reader(m_text, m_style.markup);
    for (char32_t code; reader.next(code);) {
        const Colour* colour = reader.colour();
        const bool bold = m_style.bold || reader.bold();
        m_glyphs.push_back({code, m_end, colour ? *colour : Colour{}, colour != nullptr, bold});
        // A line end stays among the characters, so that indices match what `Reader` counts, but
        // it takes no width.
        if (code != U'\n') m_end.x += advanceOf(code, m_style.script, bold) * m_style.size;
    }
}

void TextLayout::breakLines() {
    m_lines.clear();
    size_t begin = 0;
    do {
        const size_t next = lineEnd(begin);
        // The line keeps its trailing spaces, but its width leaves them out, so they do not push
        // centred or right-aligned text aside.
        size_t end = next;
        while (end > begin && (isSpace(m_glyphs[end - 1].code) || m_glyphs[end - 1].code == U'\n')) --end;
        m_lines.push_back({begin, next, edge(end) - edge(begin)});
        begin = next;
    } while (begin < m_glyphs.size());
    // An "a" with a line end behind it fills one line; this adds the empty one where the cursor
    // then stands.
    if (!m_glyphs.empty() && m_glyphs.back().code == U'\n') m_lines.push_back({begin, begin, 0});
}

size_t TextLayout::lineEnd(size_t begin) const {
    constexpr float tolerance = 0.01f;  // a label exactly as wide as its text keeps it in one line
    size_t lastChance = begin;
    for (size_t i = begin; i < m_glyphs.size(); ++i) {
        const char32_t code = m_glyphs[i].code;
        if (code == U'\n') return i + 1;
        // The first character is taken however wide it is; otherwise a narrow wrap width would
        // give empty lines without end.
        if (m_style.wrapWidth <= 0 || i == begin) continue;
        if (mayBreakBetween(m_glyphs[i - 1].code, code)) lastChance = i;
        const bool tooLong = edge(i + 1) - edge(begin) > m_style.wrapWidth + tolerance;
        // With characters 10 wide and a wrap width of 35, "ab cd" gets too long at c, where the
        // last chance has just become 3, so the line is "ab" and its space. A word without a
        // chance is cut at the character that no longer fits.
        if (tooLong && !isSpace(code)) return lastChance > begin ? lastChance : i;
    }
    return m_glyphs.size();
}

void TextLayout::placeLines() {
    m_size = {};
    for (const Line& line : m_lines) m_size.x = std::max(m_size.x, line.width);
    const float room = m_style.wrapWidth > 0 ? m_style.wrapWidth : m_size.x;
    const float step = m_style.size * lineHeight + m_style.lineSpacing;

    const float total = m_end.x;
    float y = m_style.size * baseline;
    for (const Line& line : m_lines) {
        const float share = m_style.align == Align::Left ? 0 : m_style.align == Align::Centre ? 0.5f : 1;
        const float left = (room - line.width) * share;
        const float shift = left - (line.begin < m_glyphs.size() ? m_glyphs[line.begin].at.x : total);
        for (size_t i = line.begin; i < line.end; ++i) m_glyphs[i].at = {m_glyphs[i].at.x + shift, y};
        m_end = {total + shift, y};
        y += step;
    }
    // Spacing counts between lines, not behind the last: size 20, spacing 4 and two lines give 2 *
    // 29 - 4 = 54.
    m_size.y = step * static_cast<float>(m_lines.size()) - m_style.lineSpacing;
}

float TextLayout::edge(size_t character) const {
    return character < m_glyphs.size() ? m_glyphs[character].at.x : m_end.x;
}

Vec2 TextLayout::cursorAt(size_t character) const {
    const Vec2 at = character < m_glyphs.size() ? m_glyphs[character].at : m_end;
    return {at.x, at.y - m_style.size * baseline};
}

// Puts a word joiner behind every opening bracket, so "[b]" no longer matches a mark, and `Reader`
// skips the joiner. Text such as "b" gets one in front, in case brackets outside would complete
// it.
std::string escapeMarkup(std::string_view text) {
    std::string joiner, escaped;
    appendCharacter(joiner, wordJoiner);
    // The brackets may also stand around the place where the text is inserted.
    if (markAt("[" + std::string(text) + "]", 0).kind != Mark::None) escaped = joiner;
    for (const char c : text) {
        escaped += c;
        if (c == '[') escaped += joiner;
    }
    return escaped;
}

size_t visibleLength(std::string_view text) {
    size_t length = 0;
    Reader reader(text, true);
    for (char32_t code; reader.next(code);) ++length;
    return length;
}

// Cuts right behind the last counted character: one character of "[b]ab[/b]" gives "[b]a", with
// the marks before it kept. Asking for more than there are returns the whole text, closing marks
// included.
std::string_view visiblePrefix(std::string_view text, size_t characters) {
    Reader reader(text, true);
    char32_t code;
    for (size_t i = 0; i < characters; ++i) {
        if (!reader.next(code)) return text;
    }
    return text.substr(0, reader.position());
}

}  // namespace engine
