#pragma once

#include <chrono>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/math.h"

struct SDL_Window;
union SDL_Event;

namespace engine {

class Canvas;

struct WindowEvent {
    enum Kind { PointerDown, PointerMoved, PointerUp, Wheel, Key, Text, Composing, Focus, Close };

    Kind kind;
    Vec2 at = {};           // pointer: pixels of the canvas, y down
    float amount = 0;       // Wheel: notches, up is positive
    std::string text = {};  // Key: its name, such as "Escape" (the back key), "Return" or "A"; else what was typed
    bool held = false;      // Key: together with the control or command key; Focus: gained
};

// A window of the desktop with the mouse as the finger.
class Window {
public:
    // Throws std::runtime_error when there is no display.
    Window(const std::string& title, int width, int height);
    ~Window();

    Canvas& canvas() { return *m_canvas; }
    void resize(Vec2 pixels);
    // Neither minimised nor hidden.
    bool isSeen() const;
    // What has happened since the last call, in order.
    const std::vector<WindowEvent>& poll();

    // `Text` and `Composing` arrive only between these; `area` is where the text is edited, in pixels.
    void startTyping(Rect area);
    void stopTyping();

    // Sleeps until the next frame is due and returns the seconds since the last one.
    float waitForFrame(int framesPerSecond);

private:
    void take(const SDL_Event& event);
    float pixelsPerPoint() const;

    SDL_Window* m_window = nullptr;
    std::unique_ptr<Canvas> m_canvas;
    std::vector<WindowEvent> m_events;
    std::chrono::steady_clock::time_point m_lastFrame, m_nextFrame;
};

}  // namespace engine
