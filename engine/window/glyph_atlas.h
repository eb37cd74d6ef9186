#pragma once

#include <unordered_map>
#include <vector>

#include "engine/window/text_layout.h"

struct SDL_Renderer;
struct SDL_Texture;

namespace engine {

// The images of drawn characters, side by side on a few textures.
class GlyphAtlas {
public:
    struct Image {
        SDL_Texture* page = nullptr;  // none for blanks
        Rect uv;
        Vec2 offset, size;  // of the ink, from the origin on the baseline, in pixels
    };

    explicit GlyphAtlas(SDL_Renderer* renderer);

    // Frees the textures when they have become many; between frames only.
    void tidy();
    // Valid until `tidy`.
    const Image& find(char32_t code, Script script, bool bold, int pixels, int outline);
    // A texture that is white in its upper left corner, so that flat shapes go out with the characters.
    SDL_Texture* white() const { return m_pages.back(); }
    bool owns(SDL_Texture* texture) const;

private:
    void addPage();
    Image store(char32_t code, Script script, bool bold, int pixels, int outline);

    SDL_Renderer* m_renderer;
    std::vector<SDL_Texture*> m_pages;
    int m_x = 0, m_y = 0, m_rowHeight = 0;
    std::unordered_map<uint64_t, Image> m_images;
};

}  // namespace engine
