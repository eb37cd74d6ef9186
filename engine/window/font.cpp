/*
 * Measures characters and draws them as small images through SDL_ttf. Both jobs fetch a face from
 * faceFor, which opens it at first need and keeps it in a shared table. A face has one size and
 * outline at a time, so they are set before each request for metrics or pixels. Without a usable
 * font, advances are guessed and images stay empty.
 */
#include "engine/window/font.h"

#include <SDL_ttf.h>

#include "engine/base/log.h"
#include "engine/window/theme.h"

namespace engine {
namespace {

// Advances come in whole pixels, so a large size keeps the rounding small: 110 pixels give 0.55,
// exact to 1/200.
constexpr int measuredSize = 200;

struct FontClose {
    void operator()(TTF_Font* font) const { TTF_CloseFont(font); }
};
using Font = std::unique_ptr<TTF_Font, FontClose>;

// One style of one script. Opening its file takes longer than anything else here, so it happens once.
struct Face {
    Font font;
    int size = measuredSize;
    // In parts of the font size, guesses included.
    std::unordered_map<char32_t, float> advances;

    void set(int pixels, int outline) {
        // SDL_ttf drops its cached glyphs when size or outline is set, so only real changes are
        // passed on.
        if (size != pixels) TTF_SetFontSize(font.get(), size = pixels);
        if (TTF_GetFontOutline(font.get()) != outline) TTF_SetFontOutline(font.get(), outline);
    }
};

std::optional<FontFiles> files;
// Two slots for each script, regular before bold; the values of Script must stay within 0 to 3.
std::array<std::optional<Face>, 8> faces;

// The collections hold the forms of each script in this order.
int indexInFile(Script script) {
    switch (script) {
        case Script::Japanese:
            return 0;
        case Script::Korean:
            return 1;
        case Script::Chinese:
            return 2;
        case Script::TraditionalChinese:
            return 3;
    }
    return 0;
}

Font open(const std::string& path, int index) {
    Font font(TTF_OpenFontIndex(path.c_str(), measuredSize, index));
    if (!font && index > 0) font.reset(TTF_OpenFontIndex(path.c_str(), measuredSize, 0));  // a file with one face
    if (!font) {
        logOnce(LogLevel::Warning, "font " + path + ": " + TTF_GetError() + "; texts are measured but not drawn");
        return font;
    }
    TTF_SetFontHinting(font.get(), TTF_HINTING_LIGHT_SUBPIXEL);
    return font;
}

Face& faceFor(Script script, bool bold) {
    if (!files) theme();  // which names them
    std::optional<Face>& face = faces[static_cast<size_t>(script) * 2 + bold];
    if (!face) {
        if (!TTF_WasInit()) TTF_Init();
        // The slot is filled even if opening fails, so a bad file is not tried again until
        // setFontFiles.
        face.emplace();
        face->font = open(bold ? files->bold : files->regular, indexInFile(script));
    }
    return *face;
}

// What a character would take in most fonts.
float plausibleAdvance(char32_t code) { return code >= 0x1100 ? 1.0f : 0.55f; }

}  // namespace

void setFontFiles(FontFiles chosen) {
    files = std::move(chosen);
    // Also discards the advances, which belong to the old files.
    for (std::optional<Face>& face : faces) face.reset();
}

float advanceOf(char32_t code, Script script, bool bold) {
    Face& face = faceFor(script, bold);
    const auto known = face.advances.find(code);
    if (known != face.advances.end()) return known->second;
    // The guess is stored first and overwritten through the reference, so every way out leaves a
    // remembered value.
    float& advance = face.advances[code] = plausibleAdvance(code);
    if (!face.font) return advance;
    face.set(measuredSize, 0);
    int width = 0;
    if (TTF_GlyphMetrics32(face.font.get(), code, nullptr, nullptr, nullptr, nullptr, &width) == 0)
        advance = static_cast<float>(width) / measuredSize;
    return advance;
}

GlyphImage drawGlyph(char32_t code, Script script, bool bold, int pixels, int outline) {
    Face& face = faceFor(script, bold);
    TTF_Font* font = face.font.get();
    if (!font) return {};
    face.set(pixels, outline);

    int left = 0, top = 0;  // an outline widens the ink, but leaves its left edge where it was
    if (TTF_GlyphMetrics32(font, code, &left, nullptr, nullptr, &top, nullptr) != 0) return {};
    SDL_Surface* whole = TTF_RenderGlyph32_Blended(font, code, {255, 255, 255, 255});
    if (!whole) return {};

    // The image has the height of a line; only the ink is worth its place in an atlas.
    SDL_Rect ink{whole->w, whole->h, 0, 0};
    // One past the last inked column and row. They stay 0 for a blank glyph, which then gets no
    // pixels.
    int inkRight = 0, inkBottom = 0;
    for (int y = 0; y < whole->h; ++y) {
        const auto* row = reinterpret_cast<const uint32_t*>(static_cast<const char*>(whole->pixels) + y * whole->pitch);
        for (int x = 0; x < whole->w; ++x) {
            if (!(row[x] & whole->format->Amask)) continue;
            ink.x = std::min(ink.x, x);
            ink.y = std::min(ink.y, y);
            inkRight = std::max(inkRight, x + 1);
            inkBottom = std::max(inkBottom, y + 1);
        }
    }
    GlyphImage image;
    if (inkRight > 0) {
        ink.w = inkRight - ink.x;
        ink.h = inkBottom - ink.y;
        constexpr int margin = GlyphImage::margin;
        image.pixels =
            SDL_CreateRGBSurfaceWithFormat(0, ink.w + 2 * margin, ink.h + 2 * margin, 32, SDL_PIXELFORMAT_ARGB8888);
        // Transparent white rather than black, so that smoothing at the edges does not darken
        // them.
        SDL_FillRect(image.pixels, nullptr, 0x00FFFFFF);
        // Copies alpha as it is instead of blending it with the empty target.
        SDL_SetSurfaceBlendMode(whole, SDL_BLENDMODE_NONE);
        SDL_Rect inside{margin, margin, ink.w, ink.h};
        SDL_BlitSurface(whole, &ink, image.pixels, &inside);
        // The corner of the ink without its margin, y down from the baseline: left 3, top 20 and
        // outline 2 give 1 and -18.
        image.left = left - outline;
        image.top = outline - top;
    }
    SDL_FreeSurface(whole);
    return image;
}

}  // namespace engine
