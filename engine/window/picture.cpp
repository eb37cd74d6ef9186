#include "engine/window/picture.h"

#include <SDL_image.h>

#include "engine/base/log.h"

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

}  // namespace

std::shared_ptr<Picture> Picture::decode(std::string_view bytes, std::string name) {
    SDL_Surface* pixels = read(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), name);
    return pixels ? std::shared_ptr<Picture>(new Picture(pixels, std::move(name))) : nullptr;
}

std::shared_ptr<Picture> Picture::load(const std::string& path) {
    SDL_Surface* pixels = read(SDL_RWFromFile(path.c_str(), "rb"), path);
    return pixels ? std::shared_ptr<Picture>(new Picture(pixels, path)) : nullptr;
}

Picture::Picture(SDL_Surface* pixels, std::string name)
    : m_pixels(pixels), m_width(pixels->w), m_height(pixels->h), m_name(std::move(name)) {}

Picture::~Picture() { SDL_FreeSurface(m_pixels); }

SDL_Texture* Picture::textureFor(const std::shared_ptr<SDL_Renderer>& renderer) const {
    if (m_texture && m_renderer.lock() == renderer) return m_texture.get();
    SDL_Texture* texture = SDL_CreateTextureFromSurface(renderer.get(), m_pixels);
    if (!texture) {
        logOnce(LogLevel::Warning, "picture " + m_name + " cannot be drawn: " + SDL_GetError());
        return nullptr;
    }
    SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
    SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
    m_renderer = renderer;
    // A renderer destroys its textures when it goes.
    m_texture.reset(texture, [life = m_renderer](SDL_Texture* old) {
        if (!life.expired()) SDL_DestroyTexture(old);
    });
    return texture;
}

}  // namespace engine
