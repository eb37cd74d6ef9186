#pragma once

#include <string_view>

namespace zorvane {

// Whether what the player has typed may be a name or a notice.
struct CCheckStringFilter {
    enum class eNOTY_ERROR_TYPE { OK = 0, DB_STRING_DETECTION = 1, LENGTH_ERROR = 2 };

    // Names are made of ASCII digits and letters, Hangul syllables and ideographs. In the length an ideograph counts as
    // two; with `applyMultiLang` Hangul counts as two and an ideograph as three.
    static bool checkLengthAndSpecialChar(std::string_view strText, int iMinLength, int iMaxLength,
                                          bool applyMultiLang);
    // Blanks weigh nothing in a notice, and Hangul counts as two.
    static eNOTY_ERROR_TYPE checkLengthAndSpecialCharForNoty(std::string_view strText, int iMinLength, int iMaxLength);
};

}  // namespace zorvane
