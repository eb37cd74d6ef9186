#include "engine/window/picture.h"

#include <SDL_image.h>

#include <charconv>

#include "engine/base/log.h"
#include "engine/window/renderer.h"

namespace engine {
namespace {

// Takes the stream.
SDL_Surface* read(SDL_RWops* stream, const std::string& name) {
    SDL_Surface* raw = stream ? IMG_Load_RW(stream, 1) : nullptr;
    SDL_Surface* pixels = raw ? SDL_ConvertSurfaceFormat(raw, SDL_PIXELFORMAT_ARGB8888, 0) : nullptr;
    SDL_FreeSurface(raw);
    if (!pixels) logWarning("picture " + name + ": " + SDL_GetError());
    return pixels;
}

int cornerOf(std::string_view file) {
    constexpr std::string_view attribute = " data-corner=\"";
    const std::string_view head = file.starts_with("<svg") ? file.substr(0, file.find('>')) : "";
    int corner = 0;
    if (const size_t at = head.find(attribute); at != head.npos)
        std::from_chars(head.data() + at + attribute.size(), head.data() + head.size(), corner);
    return corner;
}

}  // namespace

std::shared_ptr<Picture> Picture::decode(std::string_view bytes, std::string name) {
    SDL_Surface* pixels = read(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), name);
    if (!pixels) return nullptr;
    std::shared_ptr<Picture> picture(new Picture(pixels, std::move(name)));
    picture->m_corner = cornerOf(bytes);
    return picture;
}

std::shared_ptr<Picture> Picture::load(const std::string& path) {
    SDL_Surface* pixels = read(SDL_RWFromFile(path.c_str(), "rb"), path);
    return pixels ? std::shared_ptr<Picture>(new Picture(pixels, path)) : nullptr;
}

Picture::Picture(SDL_Surface* pixels, std::string name)
    : m_pixels(pixels), m_width(pixels->w), m_height(pixels->h), m_name(std::move(name)) {}

Picture::~Picture() { SDL_FreeSurface(m_pixels); }

Raster& Picture::textureFor(const std::shared_ptr<Renderer>& renderer) const {
    if (!m_texture || m_renderer.lock() != renderer) {
        m_texture = renderer->upload(m_pixels);
        m_renderer = renderer;
    }
    return *m_texture;
}

}  // namespace engine
