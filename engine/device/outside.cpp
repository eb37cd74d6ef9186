/*
 * Checks links and hands them to `opener`, and passes texts to `copier`; both can be replaced.
 * While they are unset, a link is logged and a text only remembered.
 */
#include "engine/device/outside.h"

#include <SDL2/SDL.h>

#include "engine/base/log.h"

namespace engine {

void Outside::copy(std::string text) {
    m_copied = std::move(text);
    if (copier) copier(m_copied);
}

bool Outside::open(const std::string& address) {
    constexpr std::string_view allowed[] = {"https://", "http://", "market://", "mailto:"};
    const bool known = std::ranges::any_of(allowed, [&](std::string_view start) { return address.starts_with(start); });
    // Blanks and control characters are refused anywhere in the address. As unsigned char, bytes
    // from 0x80 on do not turn negative, and they pass.
    const bool plain = std::ranges::none_of(address, [](unsigned char c) { return c <= ' ' || c == 0x7F; });
    if (!known || !plain) {
        logWarning("no link: " + address);
        return false;
    }
    if (opener)
        opener(address);
    else
        logInfo("link: " + address);
    // Means that the address was accepted; a failure that the desktop's opener meets is only
    // logged.
    return true;
}

void Outside::useDesktop() {
    opener = [](const std::string& address) {
        if (SDL_OpenURL(address.c_str()) != 0) logWarning("cannot open " + address + ": " + SDL_GetError());
    };
    copier = [](const std::string& text) {
        if (SDL_SetClipboardText(text.c_str()) != 0) logWarning(std::string("cannot copy: ") + SDL_GetError());
    };
}

}  // namespace engine
