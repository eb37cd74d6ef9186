#pragma once

#include <memory>
#include <string>
#include <string_view>

struct SDL_Surface;

namespace engine {

class Renderer;
struct Raster;

// A picture of an asset or a file. Its size is known at once; a canvas uploads it when it is first drawn, and the
// upload goes with the last holder.
class Picture {
public:
    // None, and a line in the log, when the bytes or the file hold no picture. `name` is what the log calls it.
    static std::shared_ptr<Picture> decode(std::string_view bytes, std::string name);
    static std::shared_ptr<Picture> load(const std::string& path);

    ~Picture();
    int width() const { return m_width; }
    int height() const { return m_height; }
    // How many pixels at each corner keep their shape when it is stretched: what an SVG says with `data-corner`.
    int corner() const { return m_corner; }
    const std::string& name() const { return m_name; }

private:
    friend class Canvas;
    Picture(SDL_Surface* pixels, std::string name);
    Raster& textureFor(const std::shared_ptr<Renderer>& renderer) const;

    SDL_Surface* m_pixels;
    int m_width, m_height;
    int m_corner = 0;
    std::string m_name;
    mutable std::shared_ptr<Raster> m_texture;
    mutable std::weak_ptr<Renderer> m_renderer;  // of the texture
};

}  // namespace engine
