#pragma once

// Text is UTF-8. A character is a code point; a byte that belongs to none counts as one, read as U+FFFD.
// The operators of std::string compare in the order of the code points.

#include <concepts>
#include <cstddef>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace engine {

// The character that begins at `at`, which moves behind it.
char32_t nextCharacter(std::string_view text, size_t& at);
void appendCharacter(std::string& text, char32_t character);

size_t characterCount(std::string_view text);
std::string firstCharacters(std::string_view text, size_t count);
// The length in 16-bit units: characters above U+FFFF count twice.
size_t unitCount(std::string_view text);

// Keeps every character's place and size in bytes, so that a position found in the result holds in `text` too.
std::string lowerCase(std::string_view text);
bool equalIgnoringCase(std::string_view a, std::string_view b);

std::string_view trimmed(std::string_view text);
template <std::same_as<std::string> Temporary>
std::string trimmed(Temporary&& text) {
    return std::string(trimmed(std::string_view(text)));
}

// Empty pieces are kept: a text without the separator is one piece, also when it is empty.
std::vector<std::string> split(std::string_view text, std::string_view separator);
std::string join(const std::vector<std::string>& pieces, std::string_view separator);
std::string replaceAll(std::string_view text, std::string_view from, std::string_view to);

struct TextHash {
    using is_transparent = void;
    size_t operator()(std::string_view text) const { return std::hash<std::string_view>()(text); }
};
// By text keys, found without making a string.
template <class T>
using TextMap = std::unordered_map<std::string, T, TextHash, std::equal_to<>>;

}  // namespace engine
