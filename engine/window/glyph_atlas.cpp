/*
 * Packs drawn characters and small pictures into square pages and remembers where a character
 * went. `find` looks it up and on a miss has `store` draw it and `add` copy it to the newest page,
 * row by row from the top. The remembered images point at pages without owning them, so `tidy`
 * drops both together.
 */
#include "engine/window/glyph_atlas.h"

#include <SDL.h>

#include "engine/window/font.h"
#include "engine/window/renderer.h"

namespace engine {
namespace {

constexpr size_t mostPages = 48;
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
    m_pages.push_back(m_renderer.blank(pageSize, pageSize));
    SDL_Surface* white = SDL_CreateRGBSurfaceWithFormat(0, whiteSize, whiteSize, 32, SDL_PIXELFORMAT_ARGB8888);
    SDL_FillRect(white, nullptr, 0xFFFFFFFF);
    m_pages.back()->change(0, 0, white);
    SDL_FreeSurface(white);
    // The row begins behind the white square, which must stay untouched: `whitePoint`, at 2 of 512
    // pixels, is its middle.
    m_x = whiteSize;
    m_y = 0;
    m_rowHeight = whiteSize;
}

const GlyphAtlas::Image& GlyphAtlas::find(char32_t code, Script script, bool bold, int pixels, int outline) {
    // Bits 0 to 20 hold the code, 21 to 23 the script, 24 bold, 25 to 39 the size and those from
    // 40 the outline. A value too large for its bits would share a key with another image.
    const uint64_t key = code | static_cast<uint64_t>(script) << 21 | static_cast<uint64_t>(bold) << 24 |
                         static_cast<uint64_t>(pixels) << 25 | static_cast<uint64_t>(outline) << 40;
    const auto [place, isNew] = m_images.try_emplace(key);
    if (isNew) place->second = store(code, script, bold, pixels, outline);
    return place->second;
}

GlyphAtlas::Image GlyphAtlas::store(char32_t code, Script script, bool bold, int pixels, int outline) {
    const GlyphImage glyph = drawGlyph(code, script, bold, pixels, outline);
    if (!glyph.pixels) return {};
    const auto [page, uv] = add(glyph.pixels, GlyphImage::margin);
    SDL_FreeSurface(glyph.pixels);
    return {page.get(),
            uv,
            {static_cast<float>(glyph.left), static_cast<float>(glyph.top)},
            {uv.width * pageSize, uv.height * pageSize}};
}

std::pair<std::shared_ptr<Raster>, Rect> GlyphAtlas::add(SDL_Surface* pixels, int margin) {
    const int width = pixels->w, height = pixels->h;
    if (m_x + width > pageSize) {
        m_x = 0;
        m_y += m_rowHeight;
        m_rowHeight = 0;
    }
    // A new page also sets the place back to its own first row, so a row begun just above is
    // dropped.
    if (m_y + height > pageSize) addPage();
    m_pages.back()->change(m_x, m_y, pixels);
    const auto part = [](int length) { return static_cast<float>(length) / pageSize; };
    const Rect uv{part(m_x + margin), part(m_y + margin), part(width - 2 * margin), part(height - 2 * margin)};
    m_x += width;
    m_rowHeight = std::max(m_rowHeight, height);
    return {m_pages.back(), uv};
}

}  // namespace engine
