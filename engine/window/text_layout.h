#pragma once

// Texts in Korean, Japanese, Chinese and English, measured without a renderer or a window.
//
// Marks inside a text: "[RRGGBB]" and "[RRGGBBAA]" switch the colour and "[-]" returns to the one before, "[b]"
// and "[/b]" switch bold. Marks nest and may stay open; anything else in brackets is shown as it stands.

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/math.h"

namespace engine {

// Some characters are drawn differently in each of these languages.
ENUM(Script, Korean = 0, Japanese = 1, Chinese = 2, TraditionalChinese = 3)

// For texts whose style names none: that of the player's language. Texts already laid out keep theirs.
void setScript(Script script);
Script currentScript();

enum class Align : uint8_t { Left, Centre, Right };

struct FontFiles {
    std::string regular = "/usr/share/fonts/opentype/noto/NotoSansCJK-Regular.ttc";
    std::string bold = "/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc";
    FIELDS(FontFiles, void, regular, bold)
};
// Takes effect for texts that are laid out afterwards. A file that cannot be read is logged once; its texts keep
// plausible sizes and draw nothing.
void setFontFiles(FontFiles files);

struct TextStyle {
    float size = 20;
    float wrapWidth = 0;  // 0: lines end only where the text says so
    float lineSpacing = 0;
    Align align = Align::Left;
    Script script = currentScript();
    bool bold = false;
    bool markup = true;

    friend bool operator==(const TextStyle&, const TextStyle&) = default;
};

struct Glyph {
    char32_t code;
    Vec2 at;  // where the baseline meets its left edge, from the layout's upper left corner
    Colour colour;
    bool coloured;  // by a mark, which replaces the label's own colour except for its opacity
    bool bold;
};

// A text set in lines. Setting an unchanged text costs a comparison.
class TextLayout {
public:
    void set(std::string_view text, const TextStyle& style);

    // With a wrap width, alignment is within that width; the size is that of the lines themselves.
    Vec2 size() const { return m_size; }
    size_t lineCount() const { return m_lines.size(); }
    const std::vector<Glyph>& glyphs() const { return m_glyphs; }
    const TextStyle& style() const { return m_style; }
    // The place of a cursor before the given character, marks not counted: the upper end of its line.
    Vec2 cursorAt(size_t character) const;

private:
    friend class Canvas;
    struct Line {
        size_t begin, end;
        float width;
    };

    void readCharacters();
    void breakLines();
    size_t lineEnd(size_t begin) const;
    void placeLines();
    float edge(size_t character) const;

    std::string m_text;
    TextStyle m_style;
    std::vector<Glyph> m_glyphs;
    std::vector<Line> m_lines;
    Vec2 m_end;  // behind the last character
    Vec2 m_size;
    mutable float m_drawnScale = 0;  // how a canvas drew it last
};

// Keeps marks in a text written by a player from acting, wherever it is inserted.
std::string escapeMarkup(std::string_view text);

// How many characters a reader sees, marks not counted.
size_t visibleLength(std::string_view text);
// The beginning of the text that shows `characters` characters, with every mark before the next one whole.
std::string_view visiblePrefix(std::string_view text, size_t characters);

}  // namespace engine
