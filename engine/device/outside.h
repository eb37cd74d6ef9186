#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace engine {

// What the game hands to the device around it: texts for the clipboard, links, and its own end.
class Outside {
public:
    Outside();

    void copy(std::string text);
    const std::string& clipboard() const { return m_clipboard; }

    // Opens web, store and mail addresses; refuses all others.
    bool open(const std::string& address);

    void quit() { m_quitting = true; }
    bool quitting() const { return m_quitting; }

    // Who carries it out. At first links are only logged and the clipboard is the game's own.
    std::function<void(const std::string& address)> opener;
    std::function<void(const std::string& text)> copier;
    // The player's own browser, mail program and clipboard.
    void useDesktop();

private:
    std::string m_clipboard;
    bool m_quitting = false;
};

}  // namespace engine
