#include "engine/window/glyph_atlas.h"

#include <SDL.h>

#include "engine/window/font.h"
#include "engine/window/renderer.h"

namespace engine {
namespace {

constexpr size_t mostPages = 12;
constexpr int whiteSize = 4;

}  // namespace

GlyphAtlas::GlyphAtlas(Renderer& renderer) : m_renderer(renderer) { addPage(); }

void GlyphAtlas::tidy() {
    if (m_pages.size() <= mostPages) return;
    m_pages.clear();
    m_images.clear();
    addPage();
}

bool GlyphAtlas::owns(const Raster* texture) const {
    return std::ranges::any_of(m_pages, [&](const auto& page) { return page.get() == texture; });
}

void GlyphAtlas::addPage() {
    SDL_Surface* page = SDL_CreateRGBSurfaceWithFormat(0, pageSize, pageSize, 32, SDL_PIXELFORMAT_ARGB8888);
    // Clear parts are white too: filtering then leaves no dark seam around the characters.
    SDL_FillRect(page, nullptr, 0x00FFFFFF);
    const SDL_Rect corner{0, 0, whiteSize, whiteSize};
    SDL_FillRect(page, &corner, 0xFFFFFFFF);
    m_pages.push_back(m_renderer.upload(page));
    SDL_FreeSurface(page);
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
    m_pages.back()->change(m_x, m_y, glyph.pixels);
    SDL_FreeSurface(glyph.pixels);
    const auto part = [](int length) { return static_cast<float>(length) / pageSize; };
    const Rect uv{part(m_x), part(m_y), part(width), part(height)};
    m_x += width + 1;
    m_rowHeight = std::max(m_rowHeight, height + 1);
    return {m_pages.back().get(),
            uv,
            {static_cast<float>(glyph.left), static_cast<float>(glyph.top)},
            {static_cast<float>(width), static_cast<float>(height)}};
}

}  // namespace engine
