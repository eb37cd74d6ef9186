#include "engine/window/picture.h"

#include <SDL_image.h>

#include <atomic>
#include <charconv>

#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/window/glyph_atlas.h"
#include "engine/window/renderer.h"

namespace engine {
namespace {

// What a frame takes on, in pixels: a few icons to decode, one large ground to upload.
constexpr int mostDecoded = 200 * 200, mostUploaded = 1000 * 1000;
// The longest side of a picture that shares a texture with letters.
constexpr int longestShared = 128;

using Pixels = std::shared_ptr<SDL_Surface>;

// Of one clear pixel when the file holds no picture; `why` is then set.
Pixels pixelsOf(const std::string& file, std::string& why) {
    SDL_Surface* raw = IMG_Load_RW(SDL_RWFromConstMem(file.data(), static_cast<int>(file.size())), 1);
    SDL_Surface* pixels = raw ? SDL_ConvertSurfaceFormat(raw, SDL_PIXELFORMAT_ARGB8888, 0) : nullptr;
    SDL_FreeSurface(raw);
    if (!pixels) {
        why = SDL_GetError();
        pixels = SDL_CreateRGBSurfaceWithFormat(0, 1, 1, 32, SDL_PIXELFORMAT_ARGB8888);
    }
    return Pixels(pixels, SDL_FreeSurface);
}

// With its outermost pixels once more around it: what is drawn larger mixes them with those beside them.
Pixels withEdges(SDL_Surface& pixels) {
    SDL_Surface* wider = SDL_CreateRGBSurfaceWithFormat(0, pixels.w + 2, pixels.h + 2, 32, SDL_PIXELFORMAT_ARGB8888);
    SDL_SetSurfaceBlendMode(&pixels, SDL_BLENDMODE_NONE);
    for (const int x : {0, 2, 1})
        for (const int y : {0, 2, 1}) {  // the middle last
            SDL_Rect place{x, y, pixels.w, pixels.h};
            SDL_BlitSurface(&pixels, nullptr, wider, &place);
        }
    return Pixels(wider, SDL_FreeSurface);
}

// A whole number in the first tag of an SVG; 0 when there is none.
int numberOf(std::string_view file, std::string_view attribute) {
    const std::string_view head = file.starts_with("<svg") ? file.substr(0, file.find('>')) : "";
    const std::string start = " " + std::string(attribute) + "=\"";
    const size_t at = head.find(start);
    if (at == head.npos) return 0;
    int number = 0;
    const auto [end, error] = std::from_chars(head.data() + at + start.size(), head.data() + head.size(), number);
    return error == std::errc() && *end == '"' ? number : 0;
}

}  // namespace

struct Picture::Decoding {
    Pixels pixels;
    std::string why;
    std::atomic<bool> done = false;
};

std::shared_ptr<Picture> Picture::read(std::string_view bytes, std::string name) {
    std::shared_ptr<Picture> picture(new Picture(bytes, std::move(name)));
    if (picture->m_width > 0 && picture->m_height > 0) return picture;
    std::string why;
    picture->m_pixels = pixelsOf(*picture->m_file, why);
    picture->m_width = picture->m_pixels->w;
    picture->m_height = picture->m_pixels->h;
    if (why.empty()) return picture;
    logWarning("picture " + picture->m_name + ": " + why);
    return nullptr;
}

std::shared_ptr<Picture> Picture::load(const std::string& path) {
    std::string bytes, why;
    if (readFile(path, bytes, &why)) return read(bytes, path);
    logWarning("picture " + why);
    return nullptr;
}

Picture::Picture(std::string_view bytes, std::string name)
    : m_file(std::make_shared<std::string>(bytes)),
      m_name(std::move(name)),
      m_width(numberOf(bytes, "width")),
      m_height(numberOf(bytes, "height")),
      m_corner(numberOf(bytes, "data-corner")) {}

// Whether the pixels are there.
bool Picture::decode(Renderer& renderer) const {
    if (m_pixels) return true;
    if (!m_decoding || !renderer.decoder) {
        m_decoding = std::make_shared<Decoding>();
        const auto job = [file = m_file, decoding = m_decoding] {
            decoding->pixels = pixelsOf(*file, decoding->why);
            decoding->done = true;
        };
        const int pixels = m_width * m_height;
        if (renderer.decoder && renderer.pixelsDecoded + pixels > mostDecoded) {
            renderer.decoder->add(job);
        } else {
            renderer.pixelsDecoded += pixels;
            job();
        }
    }
    if (!m_decoding->done) return false;
    m_pixels = std::move(m_decoding->pixels);
    if (!m_decoding->why.empty()) logWarning("picture " + m_name + ": " + m_decoding->why);
    m_decoding.reset();
    return true;
}

Raster* Picture::textureFor(const std::shared_ptr<Renderer>& renderer, GlyphAtlas& atlas) const {
    if (m_texture && m_renderer.lock() == renderer) return m_texture.get();
    if (!decode(*renderer)) return nullptr;
    int& uploaded = renderer->pixelsUploaded;
    const int pixels = m_width * m_height;
    if (renderer->decoder && uploaded > 0 && uploaded + pixels > mostUploaded) return nullptr;
    uploaded += pixels;
    if (std::max(m_pixels->w, m_pixels->h) <= longestShared) {
        std::tie(m_texture, m_place) = atlas.add(withEdges(*m_pixels).get(), 1);
    } else {
        m_texture = renderer->upload(m_pixels.get());
        m_place = {0, 0, 1, 1};
    }
    m_renderer = renderer;
    if (m_pixels->refcount == 1) m_pixels.reset();  // a graphics card has them for itself
    return m_texture.get();
}

}  // namespace engine
