#include "engine/window/font.h"

#include <SDL_ttf.h>

#include "engine/base/log.h"
#include "engine/window/theme.h"

namespace engine {
namespace {

constexpr int measuredSize = 200;

struct FontClose {
    void operator()(TTF_Font* font) const { TTF_CloseFont(font); }
};
using Font = std::unique_ptr<TTF_Font, FontClose>;

// One style of one script. Two openings of the file: changing the size of one throws away what it knows.
struct Face {
    Font measured, drawn;
    int drawnSize = 0;
    std::unordered_map<char32_t, float> advances;
};

std::optional<FontFiles> files;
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

Font open(const std::string& path, int size, int index) {
    Font font(TTF_OpenFontIndex(path.c_str(), size, index));
    if (!font && index > 0) font.reset(TTF_OpenFontIndex(path.c_str(), size, 0));  // a file with one face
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
        const std::string& path = bold ? files->bold : files->regular;
        face.emplace();
        face->measured = open(path, measuredSize, indexInFile(script));
        if (face->measured) face->drawn = open(path, measuredSize, indexInFile(script));
    }
    return *face;
}

// What a character would take in most fonts.
float plausibleAdvance(char32_t code) { return code >= 0x1100 ? 1.0f : 0.55f; }

}  // namespace

void setFontFiles(FontFiles chosen) {
    files = std::move(chosen);
    for (std::optional<Face>& face : faces) face.reset();
}

float advanceOf(char32_t code, Script script, bool bold) {
    Face& face = faceFor(script, bold);
    const auto known = face.advances.find(code);
    if (known != face.advances.end()) return known->second;
    int width = 0;
    const bool measured =
        face.measured && TTF_GlyphMetrics32(face.measured.get(), code, nullptr, nullptr, nullptr, nullptr, &width) == 0;
    return face.advances[code] = measured ? static_cast<float>(width) / measuredSize : plausibleAdvance(code);
}

GlyphImage drawGlyph(char32_t code, Script script, bool bold, int pixels, int outline) {
    Face& face = faceFor(script, bold);
    TTF_Font* font = face.drawn.get();
    if (!font) return {};
    if (face.drawnSize != pixels) TTF_SetFontSize(font, face.drawnSize = pixels);
    if (TTF_GetFontOutline(font) != outline) TTF_SetFontOutline(font, outline);

    int left = 0, top = 0;  // an outline widens the ink, but leaves its left edge where it was
    if (TTF_GlyphMetrics32(font, code, &left, nullptr, nullptr, &top, nullptr) != 0) return {};
    SDL_Surface* whole = TTF_RenderGlyph32_Blended(font, code, {255, 255, 255, 255});
    if (!whole) return {};

    // The image has the height of a line; only the ink is worth its place in an atlas.
    SDL_Rect ink{whole->w, whole->h, 0, 0};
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
        image.pixels = SDL_CreateRGBSurfaceWithFormat(0, ink.w, ink.h, 32, SDL_PIXELFORMAT_ARGB8888);
        SDL_SetSurfaceBlendMode(whole, SDL_BLENDMODE_NONE);
        SDL_BlitSurface(whole, &ink, image.pixels, nullptr);
        image.left = left - outline;
        image.top = outline - top;
    }
    SDL_FreeSurface(whole);
    return image;
}

}  // namespace engine
