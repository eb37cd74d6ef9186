#include "engine/window/window.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include "engine/window/canvas.h"

namespace {

using engine::WindowEvent;

TEST(Window, HandsOnWhatTheMouseAndTheKeysDo) {
    setenv("SDL_VIDEODRIVER", "dummy", 1);
    engine::Window window("test", 320, 180);
    window.canvas().begin({0, 0, 0, 1});
    EXPECT_EQ(window.canvas().size(), (engine::Vec2{320, 180}));
    window.canvas().end();
    window.poll();

    const auto push = [](auto fill) {
        SDL_Event event{};
        fill(event);
        SDL_PushEvent(&event);
    };
    const auto button = [&](uint32_t type, uint8_t which) {
        push([&](SDL_Event& e) { e.button = {.type = type, .button = which, .x = 30, .y = 40}; });
    };
    button(SDL_MOUSEBUTTONDOWN, SDL_BUTTON_RIGHT);  // only the left one is a finger
    button(SDL_MOUSEBUTTONDOWN, SDL_BUTTON_LEFT);
    button(SDL_MOUSEBUTTONUP, SDL_BUTTON_LEFT);
    push([](SDL_Event& e) { e.key = {.type = SDL_KEYDOWN, .keysym = {.sym = SDLK_ESCAPE}}; });
    push([](SDL_Event& e) { e.key = {.type = SDL_KEYDOWN, .keysym = {.sym = SDLK_AC_BACK}}; });
    push([](SDL_Event& e) { e.key = {.type = SDL_KEYDOWN, .keysym = {.sym = SDLK_v, .mod = KMOD_LCTRL}}; });
    push([](SDL_Event& e) { e.type = SDL_QUIT; });

    const std::vector<WindowEvent>& events = window.poll();
    std::string seen;
    for (const WindowEvent& event : events) {
        seen += std::to_string(event.kind) + event.text + (event.held ? "+ " : " ");
    }
    EXPECT_EQ(seen, "0 2 4Escape 4Escape 4V+ 8 ");
    EXPECT_EQ(events.at(0).at, (engine::Vec2{30, 40}));
    EXPECT_TRUE(window.poll().empty());
}

TEST(Window, WithoutADisplayNamesTheWayToRunWithoutOne) {
    setenv("SDL_VIDEODRIVER", "x11", 1);
    const char* display = getenv("DISPLAY");
    const std::string former = display ? display : "";
    setenv("DISPLAY", "nowhere:99", 1);
    try {
        engine::Window window("test", 320, 180);
        ADD_FAILURE() << "a window opened";
    } catch (const std::runtime_error& error) {
        EXPECT_NE(std::string(error.what()).find("--headless"), std::string::npos);
    }
    former.empty() ? unsetenv("DISPLAY") : setenv("DISPLAY", former.c_str(), 1);
    unsetenv("SDL_VIDEODRIVER");
}

}  // namespace
