#pragma once

#include "engine/base/fields.h"

namespace zorvane {

// A text of the game in its languages; all text tables share this record.
struct JLocalizeData {
    std::string Id;
    std::string KOR;  // the market's own text
    std::string ENG;
    std::string JPN;

    FIELDS(JLocalizeData, void, Id, KOR, ENG, JPN)
};

// A row of a table that nothing reads yet.
struct JUnreadData {
    int Id = 0;

    FIELDS(JUnreadData, void, Id)
};

}  // namespace zorvane
