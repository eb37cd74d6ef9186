#pragma once

// The font files behind texts: widths for layouts, images for canvases.

#include "engine/window/text_layout.h"

struct SDL_Surface;

namespace engine {

// Of a character, in parts of the font size.
float advanceOf(char32_t code, Script script, bool bold);

struct GlyphImage {
    // Clear and white all around the ink: filtering then leaves no dark seam.
    static constexpr int margin = 1;

    SDL_Surface* pixels = nullptr;  // white with opacity, cut to ink and margin; none for blanks. The caller frees it.
    int left = 0, top = 0;          // of the ink, from the origin on the baseline, y down
};
// `outline` widens the shape by that many pixels all around.
GlyphImage drawGlyph(char32_t code, Script script, bool bold, int pixels, int outline);

}  // namespace engine
