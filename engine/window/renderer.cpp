/*
 * Carries out drawing in two ways: `CardRenderer` hands triangles to SDL's renderer,
 * `MemoryRenderer` fills them itself into a surface. The card's batches are gathered by `draw` and
 * sent at `read` or `present`, so textures may still be filled in between; in memory a triangle is
 * drawn at once, with the texture as it then is. Both cast the raster they are given to their own
 * kind, so a texture must come from the same sort of renderer. A window gets what `s_maker`
 * returns, by default the card, or memory when SDL cannot make a renderer for it.
 */
#include "engine/window/renderer.h"

#include <SDL.h>

namespace engine {
namespace {

struct SurfaceFree {
    void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using Surface = std::unique_ptr<SDL_Surface, SurfaceFree>;

Surface newSurface(int width, int height) {
    return Surface(SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_ARGB8888));
}

// The pitch counts bytes and may exceed four times the width, so the step is made in bytes before
// the cast.
uint32_t* rowOf(const SDL_Surface& surface, int y) {
    return reinterpret_cast<uint32_t*>(static_cast<char*>(surface.pixels) + static_cast<ptrdiff_t>(y) * surface.pitch);
}

class CardTexture : public Raster {
public:
    CardTexture(const std::shared_ptr<SDL_Renderer>& renderer, SDL_Texture* texture)
        : m_renderer(renderer), m_texture(texture) {
        SDL_SetTextureBlendMode(m_texture, SDL_BLENDMODE_BLEND);
        SDL_SetTextureScaleMode(m_texture, SDL_ScaleModeLinear);
    }
    ~CardTexture() override {
        if (!m_renderer.expired()) SDL_DestroyTexture(m_texture);  // a renderer takes its textures with it
    }
    void change(int x, int y, SDL_Surface* part) override {
        const SDL_Rect place{x, y, part->w, part->h};
        SDL_UpdateTexture(m_texture, &place, part->pixels, part->pitch);
    }
    SDL_Texture* get() const { return m_texture; }

private:
    std::weak_ptr<SDL_Renderer> m_renderer;
    SDL_Texture* m_texture;
};

class CardRenderer : public Renderer {
public:
    explicit CardRenderer(SDL_Renderer* renderer) : m_renderer(renderer, SDL_DestroyRenderer) {}

    Vec2 begin(Colour background) override {
        const auto part = [](float value) { return static_cast<uint8_t>(value * 255 + 0.5f); };
        SDL_SetRenderDrawColor(m_renderer.get(), part(background.r), part(background.g), part(background.b), 255);
        SDL_RenderClear(m_renderer.get());
        m_batches.clear();
        return {static_cast<float>(size().x), static_cast<float>(size().y)};
    }
    // Copies corners and indices, since the caller's arrays may be gone by the time they are sent.
    // The texture is kept as a bare pointer and has to live until then.
    void draw(Raster& texture, std::span<const Corner> corners, std::span<const int> triangles) override {
        m_batches.push_back({static_cast<CardTexture&>(texture).get(),
                             {corners.begin(), corners.end()},
                             {triangles.begin(), triangles.end()}});
    }
    SDL_Surface* read() override {
        drawBatches();
        Surface frame = newSurface(size().x, size().y);
        SDL_RenderReadPixels(m_renderer.get(), nullptr, SDL_PIXELFORMAT_ARGB8888, frame->pixels, frame->pitch);
        return frame.release();
    }
    void present() override {
        drawBatches();
        SDL_RenderPresent(m_renderer.get());
    }
    std::shared_ptr<Raster> upload(SDL_Surface* pixels) override {
        return std::make_shared<CardTexture>(m_renderer, SDL_CreateTextureFromSurface(m_renderer.get(), pixels));
    }
    std::shared_ptr<Raster> blank(int width, int height) override {
        return std::make_shared<CardTexture>(m_renderer, SDL_CreateTexture(m_renderer.get(), SDL_PIXELFORMAT_ARGB8888,
                                                                           SDL_TEXTUREACCESS_STATIC, width, height));
    }

private:
    SDL_Point size() const {
        SDL_Point size{};
        SDL_GetRendererOutputSize(m_renderer.get(), &size.x, &size.y);
        return size;
    }

    // The card gets a frame once all its letters are on their textures: to change one that has just been drawn from
    // takes milliseconds.
    struct Batch {
        SDL_Texture* texture;
        std::vector<Corner> corners;
        std::vector<int> triangles;
    };
    void drawBatches() {
        // Taking the batches out first means that `read` followed by `present` does not send them
        // twice.
        for (const Batch& batch : std::exchange(m_batches, {})) {
            // A batch without corners has no front, so `draw` must be given at least one.
            const Corner& first = batch.corners.front();
            SDL_RenderGeometryRaw(m_renderer.get(), batch.texture, &first.at.x, sizeof(Corner),
                                  reinterpret_cast<const SDL_Color*>(first.colour.data()), sizeof(Corner), &first.uv.x,
                                  sizeof(Corner), static_cast<int>(batch.corners.size()), batch.triangles.data(),
                                  static_cast<int>(batch.triangles.size()), sizeof(int));
        }
    }

    std::shared_ptr<SDL_Renderer> m_renderer;
    std::vector<Batch> m_batches;
};

struct MemoryTexture : Raster {
    explicit MemoryTexture(Surface own) : pixels(std::move(own)) {}
    // Shares the caller's pixels instead of copying them: with the raised count both sides can
    // call SDL_FreeSurface, and the last one frees. `Picture` sees a count above 1 and keeps its
    // pixels.
    explicit MemoryTexture(SDL_Surface* shared) : pixels(shared) { ++shared->refcount; }
    void change(int x, int y, SDL_Surface* part) override {
        // Copies without blending or clipping: the part must lie inside the texture and have
        // 32-bit pixels too.
        for (int row = 0; row < part->h; ++row) std::copy_n(rowOf(*part, row), part->w, rowOf(*pixels, y + row) + x);
    }
    Surface pixels;
};

using Channels = std::array<float, 4>;  // red, green, blue, opacity; from 0 to 255

Channels channelsOf(uint32_t argb) {
    return {static_cast<float>(argb >> 16 & 255), static_cast<float>(argb >> 8 & 255), static_cast<float>(argb & 255),
            static_cast<float>(argb >> 24)};
}

// Between the four pixels around a place.
Channels sample(const SDL_Surface& texture, float u, float v) {
    // Pixel middles lie at halves, hence the half taken off: in a texture 4 wide, u = 0.5 gives x
    // = 1.5, which mixes pixels 1 and 2 evenly.
    const float x = u * static_cast<float>(texture.w) - 0.5f, y = v * static_cast<float>(texture.h) - 0.5f;
    const float left = std::floor(x), upper = std::floor(y);
    const float toRight = x - left, toLower = y - upper;
    const auto at = [&](float column, float row) {
        // At the border the outermost pixel is used again for its missing neighbour: x = -0.5
        // floors to -1 and reads pixel 0.
        const int cx = std::clamp(static_cast<int>(column), 0, texture.w - 1);
        return channelsOf(rowOf(texture, std::clamp(static_cast<int>(row), 0, texture.h - 1))[cx]);
    };
    // Below this share the neighbours hardly count, so a texture drawn pixel for pixel costs one
    // read instead of four.
    constexpr float nothing = 1.0f / 256;
    if (toRight < nothing && toLower < nothing) return at(left, upper);
    const Channels a = at(left, upper), b = at(left + 1, upper), c = at(left, upper + 1), d = at(left + 1, upper + 1);
    Channels mixed;
    for (int i = 0; i < 4; ++i) mixed[i] = lerp(lerp(a[i], b[i], toRight), lerp(c[i], d[i], toRight), toLower);
    return mixed;
}

void blend(uint32_t& pixel, const Channels& colour) {
    // The colour is not premultiplied. The target counts as opaque and gets opacity 255 again.
    // White at opacity 51 over black gives 255 * 0.2 = 51.
    const float opacity = std::clamp(colour[3] / 255, 0.0f, 1.0f);
    const Channels under = channelsOf(pixel);
    const auto part = [&](int i) {
        return static_cast<uint32_t>(std::clamp(lerp(under[i], colour[i], opacity) + 0.5f, 0.0f, 255.0f));
    };
    pixel = 0xFF000000 | part(0) << 16 | part(1) << 8 | part(2);
}

// Fills the pixels whose middle lies inside. Neighbouring triangles share their edges' pixels without gap or overlap.
class Triangle {
public:
    Triangle(const Corner& a, const Corner& b, const Corner& c) : m_corners{&a, &b, &c} {
        const Vec2 ab = b.at - a.at, ac = c.at - a.at;
        const float area = ab.x * ac.y - ab.y * ac.x;
        // The area is doubled and signed; the sign cancels out in the slopes, so corners may run
        // either way round. Near zero the slopes would divide by almost nothing, so such a
        // triangle draws nothing.
        m_empty = std::abs(area) < 1e-6f;
        if (m_empty) return;
        // Finds the change per pixel across and down from the values at the three corners. With b
        // 10 to the right of a, c 10 below a and values 0, 100, 0, the area is 100, across is 100
        // * 10 / 100 = 10 and down is 0.
        const auto slope = [&](float atA, float atB, float atC) {
            const float alongB = atB - atA, alongC = atC - atA;
            return Slope{atA, (alongB * ac.y - alongC * ab.y) / area, (alongC * ab.x - alongB * ac.x) / area};
        };
        m_u = slope(a.uv.x, b.uv.x, c.uv.x);
        m_v = slope(a.uv.y, b.uv.y, c.uv.y);
        for (int i = 0; i < 4; ++i) m_colour[i] = slope(a.colour[i], b.colour[i], c.colour[i]);
        m_flat = a.uv == b.uv && a.uv == c.uv;
    }

    void draw(SDL_Surface& target, const SDL_Surface& texture) const {
        if (m_empty) return;
        const auto [low, high] = std::minmax({m_corners[0]->at.y, m_corners[1]->at.y, m_corners[2]->at.y});
        // The end row is not drawn: from y = 1.2 to 3.5 the rows are 1 and 2, as the middle of row
        // 3 lies exactly on the lower end and belongs to a triangle below.
        const int end = std::min(firstMiddle(high), target.h);
        for (int y = std::max(firstMiddle(low), 0); y < end; ++y) {
            // Left and right start crossed over, so a row that meets no edge yields an empty
            // range.
            float left = std::numeric_limits<float>::max(), right = std::numeric_limits<float>::lowest();
            for (int i = 0; i < 3; ++i) cross(*m_corners[i], *m_corners[(i + 1) % 3], y, left, right);
            drawRow(target, texture, y, std::max(firstMiddle(left), 0), std::min(firstMiddle(right), target.w));
        }
    }

private:
    // A value that changes evenly over the triangle.
    struct Slope {
        float atCorner = 0, across = 0, down = 0;
        float at(Vec2 fromCorner) const { return atCorner + fromCorner.x * across + fromCorner.y * down; }
    };

    // The first pixel whose middle lies at or behind a place.
    static int firstMiddle(float place) {
        // The limits keep the cast within the range of int, also for the extreme values a row
        // starts with. A place of 2.5 gives 2, and 2.6 gives 3.
        return static_cast<int>(std::ceil(std::clamp(place, -10000.0f, 100000.0f) - 0.5f));
    }

    static void cross(const Corner& a, const Corner& b, int y, float& left, float& right) {
        // From above to below, whichever triangle asks: both then get the same place.
        const Vec2 upper = a.at.y < b.at.y ? a.at : b.at, lower = a.at.y < b.at.y ? b.at : a.at;
        const float middle = static_cast<float>(y) + 0.5f;
        // The upper end counts and the lower does not, so where one edge ends and the next goes on
        // downwards, a row through their corner meets just one of them. A level edge always
        // returns here, before the division by its height of 0.
        if (middle < upper.y || middle >= lower.y) return;
        const float x = upper.x + (lower.x - upper.x) * ((middle - upper.y) / (lower.y - upper.y));
        left = std::min(left, x);
        right = std::max(right, x);
    }

    void drawRow(SDL_Surface& target, const SDL_Surface& texture, int y, int begin, int end) const {
        uint32_t* const row = rowOf(target, y);
        Vec2 from = Vec2{static_cast<float>(begin) + 0.5f, static_cast<float>(y) + 0.5f} - m_corners[0]->at;
        Channels even;
        for (int i = 0; i < 4; ++i) even[i] = m_colour[i].at(from);
        for (int x = begin; x < end; ++x, ++from.x) {
            // This pixel's colour is taken before `even` steps on to the next; adding the slope
            // saves working out four channels anew.
            Channels colour = even;
            for (int i = 0; i < 4; ++i) even[i] += m_colour[i].across;
            if (!m_flat) {
                const Channels drawn = sample(texture, m_u.at(from), m_v.at(from));
                for (int i = 0; i < 4; ++i) colour[i] *= drawn[i] / 255;
            }
            blend(row[x], colour);
        }
    }

    std::array<const Corner*, 3> m_corners;
    Slope m_u, m_v;
    std::array<Slope, 4> m_colour;
    bool m_empty;
    bool m_flat = false;  // one colour of the texture, which is then white
};

// Draws by itself: the library's drawing without a card rounds every corner to a whole pixel, which breaks curves and
// smooth edges.
class MemoryRenderer : public Renderer {
public:
    explicit MemoryRenderer(Surface frame, SDL_Window* window = nullptr)
        : m_frame(std::move(frame)), m_window(window) {}

    Vec2 begin(Colour background) override {
        // A changed window size replaces the frame, so this comes before the fill and the returned
        // size.
        if (m_window) fitWindow();
        const auto part = [](float value) { return static_cast<uint8_t>(value * 255 + 0.5f); };
        const uint32_t colour =
            SDL_MapRGBA(m_frame->format, part(background.r), part(background.g), part(background.b), 255);
        SDL_FillRect(m_frame.get(), nullptr, colour);
        return {static_cast<float>(m_frame->w), static_cast<float>(m_frame->h)};
    }
    void draw(Raster& texture, std::span<const Corner> corners, std::span<const int> triangles) override {
        const SDL_Surface& pixels = *static_cast<MemoryTexture&>(texture).pixels;
        // One or two indices left over at the end are ignored. Later triangles are blended over
        // earlier ones, so their order matters.
        for (size_t i = 0; i + 2 < triangles.size(); i += 3) {
            Triangle(corners[triangles[i]], corners[triangles[i + 1]], corners[triangles[i + 2]])
                .draw(*m_frame, pixels);
        }
    }
    SDL_Surface* read() override { return SDL_DuplicateSurface(m_frame.get()); }
    void present() override {
        if (!m_window) return;
        SDL_SetSurfaceBlendMode(m_frame.get(), SDL_BLENDMODE_NONE);
        SDL_BlitSurface(m_frame.get(), nullptr, SDL_GetWindowSurface(m_window), nullptr);
        SDL_UpdateWindowSurface(m_window);
    }
    std::shared_ptr<Raster> upload(SDL_Surface* pixels) override { return std::make_shared<MemoryTexture>(pixels); }
    std::shared_ptr<Raster> blank(int width, int height) override {
        return std::make_shared<MemoryTexture>(newSurface(width, height));
    }

private:
    void fitWindow() {
        const SDL_Surface* shown = SDL_GetWindowSurface(m_window);
        if (shown && (shown->w != m_frame->w || shown->h != m_frame->h)) m_frame = newSurface(shown->w, shown->h);
    }

    Surface m_frame;
    SDL_Window* m_window;
};

std::shared_ptr<Renderer> usualRenderer(SDL_Window* window) {
    SDL_Renderer* card = SDL_CreateRenderer(window, -1, SDL_RENDERER_ACCELERATED | SDL_RENDERER_PRESENTVSYNC);
    if (card) return std::make_shared<CardRenderer>(card);
    // One pixel is enough to start with: `begin` fits the frame to the window.
    return std::make_shared<MemoryRenderer>(newSurface(1, 1), window);
}

std::function<std::shared_ptr<Renderer>(SDL_Window*)> s_maker = usualRenderer;

}  // namespace

// Has no decoder, so pictures are decoded at once instead of being missing from the frame until a
// worker is done.
std::shared_ptr<Renderer> memoryRenderer(int width, int height) {
    return std::make_shared<MemoryRenderer>(newSurface(width, height));
}

std::shared_ptr<Renderer> windowRenderer(SDL_Window* window) {
    const std::shared_ptr<Renderer> renderer = s_maker(window);
    renderer->decoder = std::make_unique<Worker>();
    return renderer;
}

void setWindowRenderer(std::function<std::shared_ptr<Renderer>(SDL_Window*)> maker) { s_maker = std::move(maker); }

}  // namespace engine
