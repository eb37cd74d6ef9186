/*
 * Walks typed text one character at a time, refusing forbidden characters at once and adding up a
 * weighted length that must lie within both limits, ends included. Names are checked against what
 * is allowed, notices against a short list of what is not.
 */
#include "game/app/common/check_string_filter.h"

#include "engine/base/text.h"
#include "game/net/protocol/name_characters.h"

namespace zorvane {

namespace {

bool within(char32_t c, char32_t first, char32_t last) { return first <= c && c <= last; }
bool isHangul(char32_t c) { return isHangulSyllable(c) || within(c, 0x3131, 0x3163); }
bool isOneOf(char32_t c, std::u32string_view characters) { return characters.find(c) != characters.npos; }
bool isBlank(char32_t c) { return within(c, '\t', '\r') || within(c, 0x2000, 0x200A) || isOneOf(c, U" \u00A0\u3000"); }

}  // namespace

bool CCheckStringFilter::checkLengthAndSpecialChar(std::string_view strText, int iMinLength, int iMaxLength,
                                                   bool applyMultiLang) {
    int length = 0;
    for (size_t at = 0; at < strText.size();) {
        const char32_t c = engine::nextCharacter(strText, at);
        if (!isNameCharacter(c)) return false;
        // This line and the next add up: a Latin letter gets 0 + 1, a Hangul syllable 1 + 0, an
        // ideograph 1 + 1. One of each makes 4, or 1 + 2 + 3 = 6 with applyMultiLang.
        if (!isLatinOrDigit(c)) length += applyMultiLang ? 2 : 1;
        if (!isHangulSyllable(c)) ++length;
    }
    return iMinLength <= length && length <= iMaxLength;
}

CCheckStringFilter::eNOTY_ERROR_TYPE CCheckStringFilter::checkLengthAndSpecialCharForNoty(std::string_view strText,
                                                                                          int iMinLength,
                                                                                          int iMaxLength) {
    int length = 0;
    for (size_t at = 0; at < strText.size();) {
        const char32_t c = engine::nextCharacter(strText, at);
        if (isOneOf(c, U"‘’'@%")) return eNOTY_ERROR_TYPE::DB_STRING_DETECTION;
        // Single Hangul letters weigh two just as whole syllables do, and so do characters beyond
        // 0xFFFF, such as most emoji.
        if (!isBlank(c)) length += isHangul(c) || c > 0xFFFF ? 2 : 1;
    }
    return iMinLength <= length && length <= iMaxLength ? eNOTY_ERROR_TYPE::OK : eNOTY_ERROR_TYPE::LENGTH_ERROR;
}

}  // namespace zorvane
