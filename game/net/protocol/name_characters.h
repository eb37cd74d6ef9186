#pragma once

// What the names that players choose may be made of, for the client that asks and the server that judges.

namespace zorvane {

inline bool isLatinOrDigit(char32_t c) {
    return (c >= '0' && c <= '9') || (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z');
}
inline bool isHangulSyllable(char32_t c) { return c >= 0xAC00 && c <= 0xD7A3; }
inline bool isIdeograph(char32_t c) { return c >= 0x3400 && c <= 0x9FFF; }

inline bool isNameCharacter(char32_t c) { return isLatinOrDigit(c) || isHangulSyllable(c) || isIdeograph(c); }

}  // namespace zorvane
