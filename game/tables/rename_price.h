#pragma once

#include <algorithm>

#include "game/tables/settings_records.h"

namespace zorvane {

// What a new name costs after so many changes. The first one is free.
inline int64_t renamePrice(const JGlobalDataData& rules, int64_t changes) {
    if (changes <= 0) return 0;
    return std::min<int64_t>(rules.NickNameChangeDefaultCount + rules.NickNameChangeAddPrice * (changes - 1),
                             rules.NickNameChangeMaxPrice);
}

}  // namespace zorvane
