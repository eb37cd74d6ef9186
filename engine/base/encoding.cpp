/*
 * Writes bytes as percent escapes or Base64, and reads Base64 and hexadecimal colours back. The
 * readers take a text whole or not at all: a wrong length or character gives none, not a partial
 * result. readText offers the colour reader in the form that makeClass looks for.
 */
#include "engine/base/encoding.h"

#include <array>
#include <cstdint>

namespace engine {

namespace {

constexpr std::string_view base64Digits = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

constexpr std::array<int8_t, 256> base64Values = [] {
    std::array<int8_t, 256> values;
    // -1 marks bytes that are no digit. "=" is among them, so padding in the middle of a text is
    // refused.
    values.fill(-1);
    for (size_t i = 0; i < base64Digits.size(); ++i) values[static_cast<uint8_t>(base64Digits[i])] = i;
    return values;
}();

int hexValue(char digit) {
    if (digit >= '0' && digit <= '9') return digit - '0';
    const char small = digit | 0x20;
    return small >= 'a' && small <= 'f' ? small - 'a' + 10 : -1;
}

}  // namespace

std::string percentEscaped(std::string_view text) {
    constexpr std::string_view plain = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_.~";
    constexpr std::string_view hex = "0123456789ABCDEF";
    std::string escaped;
    escaped.reserve(text.size() * 3);
    for (const char c : text) {
        if (plain.find(c) != plain.npos) {
            escaped += c;
        } else {
            // A char may be negative, and shifted as such it would index outside the digits.
            const auto byte = static_cast<uint8_t>(c);
            escaped += {'%', hex[byte >> 4], hex[byte & 15]};
        }
    }
    return escaped;
}

std::string toBase64(std::string_view bytes) {
    std::string text;
    text.reserve((bytes.size() + 2) / 3 * 4);
    for (size_t at = 0; at < bytes.size(); at += 3) {
        const std::string_view group = bytes.substr(at, 3);
        uint32_t bits = 0;
        for (size_t i = 0; i < 3; ++i) bits = bits << 8 | (i < group.size() ? static_cast<uint8_t>(group[i]) : 0);
        // A group of n bytes fills n + 1 digits, the rest is padding: "M" is 0x4D, giving the
        // values 19 and 16 and so "TQ==".
        for (size_t i = 0; i < 4; ++i) text += i <= group.size() ? base64Digits[bits >> (18 - 6 * i) & 63] : '=';
    }
    return text;
}

std::optional<std::string> fromBase64(std::string_view text) {
    if (text.size() % 4 != 0) return {};
    // At most two are taken off; a third fails in the table.
    for (int padding = 0; padding < 2 && text.ends_with('='); ++padding) text.remove_suffix(1);
    std::string bytes;
    bytes.reserve(text.size() * 3 / 4);
    uint32_t bits = 0;
    int count = 0;
    for (const char c : text) {
        const int value = base64Values[static_cast<uint8_t>(c)];
        if (value < 0) return {};
        // Bits already written out drop off the top. For "TQ", 19 and 16 make 12 bits; the upper 8
        // are "M" and the last 4 are dropped.
        bits = bits << 6 | value;
        count += 6;
        if (count < 8) continue;
        count -= 8;
        bytes += static_cast<char>(bits >> count);
    }
    return bytes;
}

std::optional<Colour> colourFromHex(std::string_view digits) {
    if (digits.size() != 6 && digits.size() != 8) return {};
    // Six digits leave the fourth part, the opacity, at 1.
    float parts[4] = {1, 1, 1, 1};
    for (size_t i = 0; i < digits.size(); i += 2) {
        const int high = hexValue(digits[i]), low = hexValue(digits[i + 1]);
        if (high < 0 || low < 0) return {};
        parts[i / 2] = static_cast<float>(high * 16 + low) / 255;
    }
    return Colour{parts[0], parts[1], parts[2], parts[3]};
}

bool readText(std::string_view text, Colour& colour) {
    const std::optional<Colour> read = colourFromHex(text);
    // On failure the caller's colour keeps its value.
    if (read) colour = *read;
    return read.has_value();
}

}  // namespace engine
