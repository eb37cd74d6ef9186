#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/assets/assets.h"
#include "engine/device/device.h"
#include "engine/objects/world.h"
#include "engine/sound/mixer.h"

namespace engine {

class Canvas;
class Window;

// How the program was asked to run.
struct AppOptions {
    bool headless = false;  // frames as fast as they can, on a clock of their own
    std::string open;       // a window, popup or scene to begin with
    std::string script;     // a file of steps to play; the program ends with it
    std::string picture;    // a PNG of the last frame
    bool tree = false;      // print what is visible at the end
    float seconds = 1;      // how long to run without a window and a script
    int width = 0;          // 0: as the device profile says
    int height = 0;
    std::string data = "data";
    std::string settings;           // a folder for what the player's device keeps; empty: as the profile says
    std::vector<std::string> rest;  // for the game

    // Throws std::invalid_argument with a sentence for the player.
    static AppOptions parse(int count, const char* const* words);
    static const char* usage();
};

// The program around a game: the device, the content, the world, and a window or none.
class App {
public:
    explicit App(AppOptions options);
    ~App();

    // Until the game quits or the window closes. The process's exit code.
    int run();
    // One frame of `dt` real seconds without a window.
    void frame(float dt);
    void savePicture(const std::string& path);
    // Writes the picture and the tree that the options ask for.
    void finish();

    const AppOptions options;
    Device device;
    Assets assets;
    Mixer mixer;
    World world;

    std::string title;  // of the window
    // What `--open NAME` does; at first, a template below the UI root.
    std::function<bool(const std::string& name)> open;
    // For whoever watches a script being played.
    Action<> afterFrame;

private:
    int runInWindow();
    int runAlone();

    std::unique_ptr<Window> m_window;
    std::unique_ptr<Canvas> m_canvas;
};

// The objects that players see, a line each: names, components, texts.
std::string visibleTree();

// Makes the UI root with its camera where a scene has none.
Ref<Object> uiRoot();

}  // namespace engine
