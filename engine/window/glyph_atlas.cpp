#include "engine/window/glyph_atlas.h"

#include <SDL.h>

#include "engine/window/font.h"

namespace engine {
namespace {

constexpr int pageSize = 1024;
constexpr size_t mostPages = 12;
constexpr int whiteSize = 4;

}  // namespace

GlyphAtlas::GlyphAtlas(SDL_Renderer* renderer) : m_renderer(renderer) { addPage(); }

void GlyphAtlas::tidy() {
    if (m_pages.size() <= mostPages) return;
    for (SDL_Texture* page : m_pages) SDL_DestroyTexture(page);
    m_pages.clear();
    m_images.clear();
    addPage();
}

bool GlyphAtlas::owns(SDL_Texture* texture) const {
    return std::find(m_pages.begin(), m_pages.end(), texture) != m_pages.end();
}

void GlyphAtlas::addPage() {
    SDL_Texture* page =
        SDL_CreateTexture(m_renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, pageSize, pageSize);
    // Clear parts are white too: filtering then leaves no dark seam around the characters.
    std::vector<uint32_t> pixels(pageSize * pageSize, 0x00FFFFFF);
    for (int y = 0; y < whiteSize; ++y) std::fill_n(pixels.begin() + y * pageSize, whiteSize, 0xFFFFFFFF);
    SDL_UpdateTexture(page, nullptr, pixels.data(), pageSize * sizeof(uint32_t));
    SDL_SetTextureBlendMode(page, SDL_BLENDMODE_BLEND);
    SDL_SetTextureScaleMode(page, SDL_ScaleModeLinear);
    m_pages.push_back(page);
    m_x = whiteSize + 1;
    m_y = 0;
    m_rowHeight = whiteSize + 1;
}

const GlyphAtlas::Image& GlyphAtlas::find(char32_t code, Script script, bool bold, int pixels, int outline) {
    const uint64_t key = code | static_cast<uint64_t>(script) << 21 | static_cast<uint64_t>(bold) << 24 |
                         static_cast<uint64_t>(pixels) << 25 | static_cast<uint64_t>(outline) << 40;
    const auto [place, isNew] = m_images.try_emplace(key);
    if (isNew) place->second = store(code, script, bold, pixels, outline);
    return place->second;
}

GlyphAtlas::Image GlyphAtlas::store(char32_t code, Script script, bool bold, int pixels, int outline) {
    const GlyphImage glyph = drawGlyph(code, script, bold, pixels, outline);
    if (!glyph.pixels) return {};
    const int width = glyph.pixels->w, height = glyph.pixels->h;
    if (m_x + width > pageSize) {
        m_x = 0;
        m_y += m_rowHeight;
        m_rowHeight = 0;
    }
    if (m_y + height > pageSize) addPage();
    const SDL_Rect place{m_x, m_y, width, height};
    SDL_UpdateTexture(m_pages.back(), &place, glyph.pixels->pixels, glyph.pixels->pitch);
    SDL_FreeSurface(glyph.pixels);
    m_x += width + 1;
    m_rowHeight = std::max(m_rowHeight, height + 1);

    const auto part = [](int length) { return static_cast<float>(length) / pageSize; };
    return {m_pages.back(),
            {part(place.x), part(place.y), part(width), part(height)},
            {static_cast<float>(glyph.left), static_cast<float>(glyph.top)},
            {static_cast<float>(width), static_cast<float>(height)}};
}

}  // namespace engine
