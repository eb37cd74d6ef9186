#pragma once

#include <SDL.h>

#include "engine/window/canvas.h"
#include "engine/window/renderer.h"

namespace zorvane {

// Takes the place of a graphics card: counts what a frame asks of it, and copies each picture as an upload does.
class Counter : public engine::Renderer {
public:
    engine::Vec2 begin(engine::Colour) override {
        triangles = calls = 0;
        return {1280, 720};
    }
    void draw(engine::Raster&, std::span<const engine::Corner>, std::span<const int> corners) override {
        triangles += std::ssize(corners) / 3;
        ++calls;
    }
    SDL_Surface* read() override { return nullptr; }
    void present() override {}
    std::shared_ptr<engine::Raster> upload(SDL_Surface* pixels) override { return std::make_shared<Copy>(pixels); }
    std::shared_ptr<engine::Raster> blank(int, int) override { return std::make_shared<Page>(); }

    int64_t triangles = 0;
    int64_t calls = 0;

private:
    struct Page : engine::Raster {
        void change(int, int, SDL_Surface* part) override { SDL_FreeSurface(SDL_DuplicateSurface(part)); }
    };
    struct Copy : engine::Raster {
        explicit Copy(SDL_Surface* of) : pixels(SDL_DuplicateSurface(of), SDL_FreeSurface) {}
        void change(int x, int y, SDL_Surface* part) override {
            SDL_Rect place{x, y, part->w, part->h};
            SDL_BlitSurface(part, nullptr, pixels.get(), &place);
        }
        std::shared_ptr<SDL_Surface> pixels;
    };
};

// A canvas as a window has it, for nobody.
inline std::unique_ptr<engine::Canvas> countedCanvas(const std::shared_ptr<Counter>& counter) {
    engine::setWindowRenderer([counter](SDL_Window*) { return counter; });
    return std::make_unique<engine::Canvas>(static_cast<SDL_Window*>(nullptr));
}

}  // namespace zorvane
