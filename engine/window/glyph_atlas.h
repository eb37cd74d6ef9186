#pragma once

#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/window/text_layout.h"

struct SDL_Surface;

namespace engine {

class Renderer;
struct Raster;

// The images of drawn characters, side by side on a few textures, and small pictures among them.
class GlyphAtlas {
public:
    struct Image {
        Raster* page = nullptr;  // none for blanks
        Rect uv;
        Vec2 offset, size;  // of the ink, from the origin on the baseline, in pixels
    };

    // A new page takes its share of a frame, so pages are small.
    static constexpr int pageSize = 512;
    // Inside the part of every page that is white, for flat shapes to go out with the characters.
    static constexpr Vec2 whitePoint{2.0f / pageSize, 2.0f / pageSize};

    explicit GlyphAtlas(Renderer& renderer);

    // Frees the textures when they have become many; between frames only.
    void tidy();
    // Valid until `tidy`.
    const Image& find(char32_t code, Script script, bool bold, int pixels, int outline);
    // Where the pixels now are; the page lives on with whoever holds it.
    std::pair<std::shared_ptr<Raster>, Rect> add(SDL_Surface* pixels, int margin);
    Raster& newestPage() const { return *m_pages.back(); }
    bool owns(const Raster* texture) const;

private:
    void addPage();
    Image store(char32_t code, Script script, bool bold, int pixels, int outline);

    Renderer& m_renderer;
    std::vector<std::shared_ptr<Raster>> m_pages;
    int m_x = 0, m_y = 0, m_rowHeight = 0;
    std::unordered_map<uint64_t, Image> m_images;
};

}  // namespace engine
