#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/base/math.h"

struct SDL_Surface;

namespace engine {

class GlyphAtlas;
class Renderer;
struct Raster;

// A picture of an asset or a file. Its size is known at once. It is decoded and uploaded when a canvas first draws it,
// and the upload goes with the last holder.
class Picture {
public:
    // None, and a line in the log, when the bytes or the file hold no picture. `name` is what the log calls it.
    static std::shared_ptr<Picture> read(std::string_view bytes, std::string name);
    static std::shared_ptr<Picture> load(const std::string& path);

    int width() const { return m_width; }
    int height() const { return m_height; }
    // How many pixels at each corner keep their shape when it is stretched: what an SVG says with `data-corner`.
    int corner() const { return m_corner; }
    const std::string& name() const { return m_name; }

private:
    friend class Canvas;
    struct Decoding;

    Picture(std::string_view bytes, std::string name);
    bool decode(Renderer& renderer) const;
    // None while it is decoded in the background. A small one goes to the atlas, so that it is drawn in one go with the
    // letters around it.
    Raster* textureFor(const std::shared_ptr<Renderer>& renderer, GlyphAtlas& atlas) const;

    std::shared_ptr<const std::string> m_file;  // as it was stored: another renderer needs the pixels again
    std::string m_name;
    int m_width, m_height;
    int m_corner;
    mutable std::shared_ptr<Decoding> m_decoding;  // under way in the background
    mutable std::shared_ptr<SDL_Surface> m_pixels;
    mutable std::shared_ptr<Raster> m_texture;
    mutable Rect m_place;                        // on the texture
    mutable std::weak_ptr<Renderer> m_renderer;  // of the texture
};

}  // namespace engine
