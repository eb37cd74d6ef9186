/*
 * Opens a desktop window through SDL and turns SDL's queue of events into the engine's own. poll()
 * empties the queue, and take() translates what has a counterpart and drops the rest. SDL counts
 * in points and the canvas in pixels, so pointer positions, sizes given to resize() and the typing
 * area are converted with pixelsPerPoint(). waitForFrame() paces the caller's loop with two times:
 * when the next frame is due, and when the last wait ended.
 */
#include "engine/window/window.h"

#include <SDL.h>

#include <stdexcept>
#include <thread>

#include "engine/window/canvas.h"

namespace engine {

using Clock = std::chrono::steady_clock;

namespace {

// Without a display the library falls back to windows that nobody sees. Only a user who asks for one gets it.
bool hasDisplay() {
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return false;
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    // A driver named in the environment counts as asking for it, even an invisible one.
    if (SDL_getenv("SDL_VIDEODRIVER") || (driver != "offscreen" && driver != "dummy")) return true;
    // Leaves a reason for the constructor, whose message quotes SDL_GetError().
    SDL_SetError("only the %s driver is there", driver.data());
    return false;
}

}  // namespace

Window::Window(const std::string& title, int width, int height) : m_lastFrame(Clock::now()), m_nextFrame(m_lastFrame) {
    const auto fail = [](const std::string& what) {
        // Copied before the subsystem closes, because SDL's error text lies in a buffer that later
        // calls may overwrite.
        const std::string reason = SDL_GetError();
        // A constructor that throws gets no destructor call, so what hasDisplay() started is ended
        // here.
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        throw std::runtime_error(what + " (" + reason + "). Use --headless to run without a window.");
    };
    if (!hasDisplay()) fail("There is no display to open a window on");
    SDL_SetHint(SDL_HINT_IME_SHOW_UI, "1");
    m_window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                                SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!m_window) fail("The window cannot be opened");
    m_canvas = std::make_unique<Canvas>(m_window);
    // SDL can switch text input on by itself when video starts; without this, typed text would
    // arrive before startTyping().
    SDL_StopTextInput();
}

Window::~Window() {
    // The canvas was made for this window, so it has to go while the window still exists.
    m_canvas.reset();
    SDL_DestroyWindow(m_window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

void Window::resize(Vec2 pixels) {
    if (m_canvas->size() == pixels) return;
    // SDL takes the size in points: at 2 pixels per point, a width of 1920 pixels becomes 960.
    const Vec2 points = pixels * (1 / pixelsPerPoint());
    SDL_SetWindowSize(m_window, static_cast<int>(points.x), static_cast<int>(points.y));
}

bool Window::isSeen() const { return !(SDL_GetWindowFlags(m_window) & (SDL_WINDOW_MINIMIZED | SDL_WINDOW_HIDDEN)); }

const std::vector<WindowEvent>& Window::poll() {
    // The caller gets a reference to this very list, so its events last only until the next poll.
    m_events.clear();
    for (SDL_Event event; SDL_PollEvent(&event);) take(event);
    return m_events;
}

void Window::take(const SDL_Event& event) {
    const auto pointer = [&](WindowEvent::Kind kind, int x, int y) {
        // At 2 pixels per point, a click at (100, 50) is reported as (200, 100).
        m_events.push_back({kind, Vec2{static_cast<float>(x), static_cast<float>(y)} * pixelsPerPoint()});
    };
    switch (event.type) {
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            if (event.button.button != SDL_BUTTON_LEFT) break;
            pointer(event.type == SDL_MOUSEBUTTONDOWN ? WindowEvent::PointerDown : WindowEvent::PointerUp,
                    event.button.x, event.button.y);
            break;
        case SDL_MOUSEMOTION:
            pointer(WindowEvent::PointerMoved, event.motion.x, event.motion.y);
            break;
        case SDL_MOUSEWHEEL:
            pointer(WindowEvent::Wheel, event.wheel.mouseX, event.wheel.mouseY);
            // The last event is the one that pointer() has just added; the amount may be a
            // fraction of a notch on fine wheels and touchpads.
            m_events.back().amount = event.wheel.preciseY;
            break;
        case SDL_KEYDOWN: {
            // The back key goes out under the name of Escape, so that listeners need to handle
            // only one of them.
            const bool back = event.key.keysym.sym == SDLK_AC_BACK;
            const bool held = event.key.keysym.mod & (KMOD_CTRL | KMOD_GUI);
            m_events.push_back({.kind = WindowEvent::Key,
                                .text = back ? "Escape" : SDL_GetKeyName(event.key.keysym.sym),
                                .held = held});
            break;
        }
        case SDL_TEXTINPUT:
            m_events.push_back({.kind = WindowEvent::Text, .text = event.text.text});
            break;
        case SDL_TEXTEDITING:
            m_events.push_back({.kind = WindowEvent::Composing, .text = event.edit.text});
            break;
        case SDL_WINDOWEVENT:
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED ||
                event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) {
                m_events.push_back(
                    {.kind = WindowEvent::Focus, .held = event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED});
            }
            break;
        case SDL_QUIT:
            m_events.push_back({.kind = WindowEvent::Close});
            break;
    }
}

// The desktop counts in points, which hold several pixels each on a fine display.
float Window::pixelsPerPoint() const {
    int points = 0, pixels = 0;
    SDL_GetWindowSize(m_window, &points, nullptr);
    SDL_GetWindowSizeInPixels(m_window, &pixels, nullptr);
    // A width of 0 points would divide by zero, so it counts as one pixel per point. Otherwise
    // 1600 pixels over 800 points give 2.
    return points > 0 ? static_cast<float>(pixels) / static_cast<float>(points) : 1;
}

void Window::startTyping(Rect area) {
    const float scale = pixelsPerPoint();
    const SDL_Rect place{static_cast<int>(area.x / scale), static_cast<int>(area.y / scale),
                         static_cast<int>(area.width / scale), static_cast<int>(area.height / scale)};
    SDL_SetTextInputRect(&place);
    SDL_StartTextInput();
}

void Window::stopTyping() { SDL_StopTextInput(); }

float Window::waitForFrame(int framesPerSecond) {
    const auto interval =
        std::chrono::duration_cast<Clock::duration>(std::chrono::duration<double>(1.0 / framesPerSecond));
    // Due times advance by whole intervals, so a sleep that runs a little over does not delay the
    // frames after it. A late frame starts at once, and the plan goes on from there instead of
    // rushing to catch up. With an interval of 20 ms and the last frame due at 100, a call at 110
    // waits until 120, while one at 150 returns at once and makes 170 the next due time.
    m_nextFrame = std::max(m_nextFrame + interval, Clock::now());
    std::this_thread::sleep_until(m_nextFrame);
    const Clock::time_point now = Clock::now();
    // The exchange stores this moment and yields the former one, so the result covers both the
    // caller's work and the sleep.
    return std::chrono::duration<float>(now - std::exchange(m_lastFrame, now)).count();
}

}  // namespace engine
