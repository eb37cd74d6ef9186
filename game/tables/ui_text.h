#pragma once

#include <string>
#include <string_view>

namespace zorvane {

// The text of a key in the language of the device; "" for an unknown key. It stays valid for good.
const std::string& GetUIText(std::string_view key);

// Keys of numbered texts.
inline std::string GetUITextGame(int id, bool isSystemMsg) {
    return (isSystemMsg ? "System_" : "UIText_") + std::to_string(id);
}
inline const std::string& numberedText(int id) { return GetUIText(GetUITextGame(id, false)); }
inline std::string GetTextGame(int id) { return "TextGame_" + std::to_string(id); }

}  // namespace zorvane
