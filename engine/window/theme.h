#pragma once

#include <string>
#include <vector>

#include "engine/base/math.h"
#include "engine/window/text_layout.h"

namespace engine {

// Tile: an icon on a coloured square. Symbol: the icon alone. Fill: nothing but the widget's own colour.
ENUM(ArtShape, Tile, Symbol, Button, Panel, Frame, Line, Gauge, Portrait, Fill)

// What one word in a name says about a picture that nobody has drawn yet.
struct ArtRule {
    std::vector<std::string> words;
    Nested<ArtShape> shape;
    std::string symbol;
    Nested<Colour> colour;
    FIELDS(ArtRule, void, words, shape, symbol, colour)
};

// What a font's name stands for: a way of writing, and how bold it is.
struct FontStyle {
    std::string name;
    Script script = Script::Korean;
    bool bold = false;
    FIELDS(FontStyle, void, name, script, bold)
};

// The look of everything that has no picture of its own.
struct Theme {
    Colour ground{0.05f, 0.07f, 0.13f, 1};  // behind every screen, from its upper edge to the lower one
    Colour groundLower{0.05f, 0.07f, 0.13f, 1};
    Colour panel{0.11f, 0.15f, 0.27f, 1};
    Colour field{0.05f, 0.07f, 0.13f, 1};  // what can be filled: inputs, the tracks of sliders and gauges
    Colour line{1, 1, 1, 0.15f};
    Colour text;
    Colour quietText{1, 1, 1, 0.6f};
    Colour accent{0.9f, 0.4f, 0.12f, 1};  // what is chosen, filled or asked for
    Colour blocker{0, 0, 0, 0.6f};        // over what waits behind a popup
    float panelRadius = 20;
    float buttonRadius = 14;

    std::vector<Colour> hues;        // for names; white is readable on each
    std::vector<Colour> buttonHues;  // fewer, so that a row of buttons stays calm
    std::vector<ArtRule> art;        // the first rule that says something counts
    FontFiles fonts;
    std::vector<FontStyle> fontNames;

    FIELDS(Theme, void, ground, groundLower, panel, field, line, text, quietText, accent, blocker, panelRadius,
           buttonRadius, hues, buttonHues, art, fonts, fontNames)
};

// "data/theme.json", read on first use.
const Theme& theme();
// A plain one in the player's way of writing when the theme lists no font of that name.
FontStyle fontStyle(std::string_view name);
// Takes the look, its fonts included, from a file. What it lacks, or all of it when it cannot be read, stays plain.
void loadTheme(const std::string& path);

}  // namespace engine
