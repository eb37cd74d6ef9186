#pragma once

#include <string>

#include "engine/app/driver.h"

namespace engine {

// A text file of such steps, a line each:
//
//     open Popup_Message          wait 0.5              frames 3
//     touch Popup_Message/Yes     hold PATH 0.6         drag PATH 0 -200
//     key Escape                  type some words
//     expect PATH                 expect PATH = text    absent PATH
//     picture out.png             tree                  # a remark
//
// `touch`, `expect` and `absent` wait up to ten seconds for what they name. Failures are logged with file and line.
class ScriptPlayer {
public:
    explicit ScriptPlayer(App& app) : m_app(app), m_driver(app) {}
    // The number of steps that failed.
    int play(const std::string& file);

private:
    // An empty text when the step succeeded, else the reason.
    std::string step(const std::string& command, const std::string& rest);

    App& m_app;
    Driver m_driver;
};

}  // namespace engine
