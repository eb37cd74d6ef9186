/*
 * Walks UTF-8 text by code points: nextCharacter decodes one and moves the position, and the
 * counting, cutting, lowering and comparing functions loop over it, so they agree on how broken
 * bytes count. Trimming, splitting and joining work on bytes instead, and replacing is a split
 * followed by a join.
 */
#include "engine/base/text.h"

#include <algorithm>

namespace engine {

namespace {

constexpr char32_t replacement = 0xFFFD;

// Capitals whose small letter, `distance` away, has the same size in UTF-8: every `step`-th of an ascending range.
struct Capitals {
    char32_t first, last;
    int step, distance;
};
// Must stay in ascending order without overlaps, because the search gives up at the first range
// that begins above the character.
constexpr Capitals capitals[] = {
    // Latin, plain and with accents
    {'A', 'Z', 1, 32},
    {0xC0, 0xD6, 1, 32},
    {0xD8, 0xDE, 1, 32},
    {0x100, 0x12E, 2, 1},
    {0x132, 0x136, 2, 1},
    {0x139, 0x147, 2, 1},
    {0x14A, 0x176, 2, 1},
    {0x179, 0x17D, 2, 1},
    // Greek
    {0x391, 0x3A1, 1, 32},
    {0x3A3, 0x3AB, 1, 32},
    // Cyrillic
    {0x400, 0x40F, 1, 80},
    {0x410, 0x42F, 1, 32},
    // Vietnamese
    {0x1EA0, 0x1EFE, 2, 1},
    // Latin of full width
    {0xFF21, 0xFF3A, 1, 32},
};

char32_t lowerCase(char32_t character) {
    for (const Capitals& range : capitals) {
        if (character < range.first) return character;
        // With step 2, capitals alternate with their small letters: 0x100 has offset 0 and becomes
        // 0x101, while 0x101 has offset 1 and stays.
        if (character <= range.last) return character + ((character - range.first) % range.step ? 0 : range.distance);
    }
    return character;
}

}  // namespace

char32_t nextCharacter(std::string_view text, size_t& at) {
    // Past the end this gives 0, which is no trailing byte, so a sequence cut short by the end of
    // the text fails the check in the loop.
    const auto byte = [&](size_t i) { return i < text.size() ? static_cast<unsigned char>(text[i]) : 0u; };
    const char32_t lead = byte(at);
    // Moves by one byte at first; only a complete, valid sequence moves further. The bytes E2 82
    // 41 therefore give U+FFFD twice and then "A".
    const size_t begin = at++;
    if (lead < 0x80) return lead;
    const int more = lead >= 0xF0 ? 3 : lead >= 0xE0 ? 2 : 1;
    if (lead < 0xC2 || lead > 0xF4) return replacement;
    // Keeps the lead byte's share of the value: 5, 4 or 3 bits for one, two or three trailing
    // bytes.
    char32_t character = lead & (0x3F >> more);
    for (int i = 1; i <= more; ++i) {
        const char32_t next = byte(begin + i);
        if ((next & 0xC0) != 0x80) return replacement;
        character = character << 6 | (next & 0x3F);
    }
    // Refuses values written with more bytes than they need: E0 80 AF would give 0x2F, which is
    // below 0x800.
    const bool tooLong = character < (more == 3 ? 0x10000u : more == 2 ? 0x800u : 0x80u);
    const bool surrogate = character >= 0xD800 && character < 0xE000;
    if (tooLong || surrogate || character > 0x10FFFF) return replacement;
    at = begin + 1 + more;
    return character;
}

// Picks the size by value and does not check for surrogates. U+20AC takes the third branch and
// becomes E2 82 AC.
void appendCharacter(std::string& text, char32_t character) {
    const auto trail = [&](int shift) { text += static_cast<char>(0x80 | (character >> shift & 0x3F)); };
    if (character < 0x80) {
        text += static_cast<char>(character);
    } else if (character < 0x800) {
        text += static_cast<char>(0xC0 | character >> 6);
        trail(0);
    } else if (character < 0x10000) {
        text += static_cast<char>(0xE0 | character >> 12);
        trail(6);
        trail(0);
    } else {
        text += static_cast<char>(0xF0 | character >> 18);
        trail(12);
        trail(6);
        trail(0);
    }
}

size_t characterCount(std::string_view text) {
    size_t count = 0;
    for (size_t at = 0; at < text.size(); ++count) nextCharacter(text, at);
    return count;
}

std::string firstCharacters(std::string_view text, size_t count) {
    size_t at = 0;
    while (count-- > 0 && at < text.size()) nextCharacter(text, at);
    return std::string(text.substr(0, at));
}

size_t unitCount(std::string_view text) {
    size_t count = 0;
    for (size_t at = 0; at < text.size();) count += nextCharacter(text, at) > 0xFFFF ? 2 : 1;
    return count;
}

std::string lowerCase(std::string_view text) {
    std::string lower;
    lower.reserve(text.size());
    for (size_t at = 0; at < text.size();) {
        const size_t begin = at;
        const char32_t character = nextCharacter(text, at);
        const char32_t small = lowerCase(character);
        // An unchanged character is copied as its original bytes: a broken byte stays one byte,
        // where encoding U+FFFD would write three and shift all later positions.
        if (small == character)
            lower += text.substr(begin, at - begin);
        else
            appendCharacter(lower, small);
    }
    return lower;
}

bool equalIgnoringCase(std::string_view a, std::string_view b) {
    if (a.size() != b.size()) return false;
    for (size_t atA = 0, atB = 0; atA < a.size();)
        if (lowerCase(nextCharacter(a, atA)) != lowerCase(nextCharacter(b, atB))) return false;
    return true;
}

std::string_view trimmed(std::string_view text) {
    constexpr std::string_view blanks = " \t\r\n\v\f";
    const size_t first = text.find_first_not_of(blanks);
    if (first == text.npos) return {};
    return text.substr(first, text.find_last_not_of(blanks) - first + 1);
}

std::vector<std::string> split(std::string_view text, std::string_view separator) {
    std::vector<std::string> pieces;
    while (true) {
        // An empty separator would be found at 0 again and again and the loop would not end, so it
        // leaves the text in one piece.
        const size_t end = separator.empty() ? text.npos : text.find(separator);
        pieces.emplace_back(text.substr(0, end));
        if (end == text.npos) return pieces;
        text.remove_prefix(end + separator.size());
    }
}

std::string join(const std::vector<std::string>& pieces, std::string_view separator) {
    std::string text;
    for (const std::string& piece : pieces) {
        // Compares addresses, not contents, so a later piece equal to the first still gets its
        // separator.
        if (&piece != &pieces.front()) text += separator;
        text += piece;
    }
    return text;
}

std::string replaceAll(std::string_view text, std::string_view from, std::string_view to) {
    // What `to` brings in is not searched again, and an empty `from` changes nothing.
    return join(split(text, from), to);
}

}  // namespace engine
