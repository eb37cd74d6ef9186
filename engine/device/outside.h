#pragma once

#include <functional>
#include <string>

namespace engine {

// What the game hands to the programs around it: links and texts for the clipboard.
class Outside {
public:
    // Opens web, store and mail addresses; refuses all others.
    bool open(const std::string& address);

    void copy(std::string text);
    const std::string& copied() const { return m_copied; }

    // Who carries it out. At first nobody: links are only logged.
    std::function<void(const std::string& address)> opener;
    std::function<void(const std::string& text)> copier;
    // The player's own browser, mail program and clipboard.
    void useDesktop();

private:
    std::string m_copied;
};

}  // namespace engine
