/*
 * Opens real windows through SDL and checks the events, frames and errors that come out. Where a
 * window should open, the environment first selects SDL's dummy driver, so no display is needed.
 * Input is pushed into SDL's own queue and read back with poll, and drawn frames are read from the
 * surface of the SDL window.
 */
#include "engine/window/window.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include "engine/window/canvas.h"
#include "engine/window/picture.h"

namespace {

using engine::WindowEvent;

// Sets a variable of the environment, or removes it, until the end of the block.
class Variable {
public:
    Variable(const char* name, const char* value) : m_name(name) {
        // The former value is copied because the pointer from getenv may not survive the next
        // setenv.
        if (const char* former = getenv(name)) m_former = former;
        set(value);
    }
    ~Variable() { set(m_former ? m_former->c_str() : nullptr); }

private:
    void set(const char* value) { value ? setenv(m_name, value, 1) : unsetenv(m_name); }

    // Only the pointer is kept, so the name has to outlive the object; string literals do.
    const char* m_name;
    std::optional<std::string> m_former;
};

TEST(Window, HandsOnWhatTheMouseAndTheKeysDo) {
    const Variable driver("SDL_VIDEODRIVER", "dummy");
    engine::Window window("test", 320, 180);
    window.canvas().begin({0, 0, 0, 1});
    EXPECT_EQ(window.canvas().size(), (engine::Vec2{320, 180}));
    window.canvas().end();
    // Takes away what opening the window has queued, so that the list below holds only the events
    // pushed here.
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
    // Each entry is the kind, the text and a plus if held: press, release, three keys and the
    // quit. The right button leaves no trace, and Escape and the back key read the same.
    EXPECT_EQ(seen, "0 2 4Escape 4Escape 4V+ 8 ");
    EXPECT_EQ(events.at(0).at, (engine::Vec2{30, 40}));
    EXPECT_TRUE(window.poll().empty());

    EXPECT_TRUE(window.isSeen());
    SDL_HideWindow(SDL_GetGrabbedWindow() ? SDL_GetGrabbedWindow() : SDL_GetWindowFromID(1));
    EXPECT_FALSE(window.isSeen());
}

TEST(Window, KeepsItsLastFrameUntilALargePictureIsDecoded) {
    const Variable driver("SDL_VIDEODRIVER", "dummy");
    engine::Window window("test", 320, 180);
    SDL_Window* shown = nullptr;
    // Tries the ids upwards, since the one of this window need not be 1. It ends only if a window
    // is open.
    for (uint32_t id = 1; !shown; ++id) shown = SDL_GetWindowFromID(id);
    const auto frame = [&](engine::Colour ground, const engine::Picture* picture) {
        window.canvas().begin(ground);
        if (picture) window.canvas().picture(*picture, engine::Rect{0, 0, 320, 180});
        window.canvas().end();
        // One pixel is enough because ground and picture each fill the window. The mask drops the
        // byte that holds no colour.
        return *static_cast<uint32_t*>(SDL_GetWindowSurface(shown)->pixels) & 0xFFFFFF;
    };
    const auto picture = engine::Picture::read(
        R"(<svg width="1000" height="1000"><rect width="1000" height="1000" fill="#00FF00"/></svg>)", "large");
    EXPECT_EQ(frame({1, 0, 0, 1}, nullptr), 0xFF0000u);
    uint32_t seen = frame({0, 0, 1, 1}, picture.get());
    // The picture is not decoded yet. The window keeps the red frame instead of showing the blue
    // ground without its picture.
    EXPECT_EQ(seen, 0xFF0000u);
    while (seen == 0xFF0000u) seen = frame({0, 0, 1, 1}, picture.get());
    // The loop ends at the first frame that is not red, so blue in between would fail here.
    EXPECT_EQ(seen, 0x00FF00u);
}

TEST(Window, WithoutADisplayNamesTheWayToRunWithoutOne) {
    const Variable wayland("WAYLAND_DISPLAY", nullptr);
    for (const char* driver : {"x11", static_cast<const char*>(nullptr)}) {
        // Covers a driver asked for by name and one left for SDL to choose, both without a
        // display. The variables are restored after each round.
        const Variable asked("SDL_VIDEODRIVER", driver), display("DISPLAY", nullptr);
        try {
            engine::Window window("test", 320, 180);
            ADD_FAILURE() << "a window opened";
        } catch (const std::runtime_error& error) {
            EXPECT_NE(std::string(error.what()).find("--headless"), std::string::npos);
        }
    }
}

}  // namespace
