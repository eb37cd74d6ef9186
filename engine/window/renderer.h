#pragma once

// What carries out a canvas's drawing: the graphics card behind a window, or plain memory.

#include <array>
#include <functional>
#include <memory>
#include <span>

#include "engine/base/math.h"
#include "engine/base/worker.h"

struct SDL_Renderer;
struct SDL_Surface;
struct SDL_Window;

namespace engine {

// A corner of a triangle: place in pixels, place in the texture from 0 to 1, and what the texture is multiplied by.
struct Corner {
    Vec2 at;
    Vec2 uv;
    std::array<uint8_t, 4> colour;
};

// A picture where the renderer needs it. Pixels are ARGB of 32 bits throughout.
struct Raster {
    virtual ~Raster() = default;
    virtual void change(int x, int y, SDL_Surface* part) = 0;
};

class Renderer {
public:
    virtual ~Renderer() = default;
    // Starts a frame and returns its size.
    virtual Vec2 begin(Colour background) = 0;
    // Each three indices are a triangle.
    virtual void draw(Raster& texture, std::span<const Corner> corners, std::span<const int> triangles) = 0;
    // The frame so far; the caller frees it.
    virtual SDL_Surface* read() = 0;
    virtual void present() = 0;

    virtual std::shared_ptr<Raster> upload(SDL_Surface* pixels) = 0;
    // To be filled piece by piece, and drawn only from there.
    virtual std::shared_ptr<Raster> blank(int width, int height) = 0;

    // For a window: decodes pictures that would hold up the frame. The last frame stays on the screen until the next
    // one is whole.
    std::unique_ptr<Worker> decoder;
    bool isWhole = true;
    int pixelsDecoded = 0, pixelsUploaded = 0;  // within the frame
};

// Without a display.
std::shared_ptr<Renderer> memoryRenderer(int width, int height);
// Uses the graphics card where there is one.
std::shared_ptr<Renderer> windowRenderer(SDL_Window* window);
// Makes it for the windows that open from now on: for measuring without a display.
void setWindowRenderer(std::function<std::shared_ptr<Renderer>(SDL_Window*)> maker);

}  // namespace engine
