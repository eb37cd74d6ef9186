#pragma once

#include <map>

#include "game/net/protocol/enums.h"
#include "game/net/protocol/payload_records.h"

namespace zorvane {

// As the end of a match reports them: one place for each kind of action.
inline BattleCounts battleCounts(const std::map<BattleCount, int>& inDicBattleCount) {
    BattleCounts counts{};
    for (const auto& [action, count] : inDicBattleCount) counts.at(static_cast<size_t>(action)) = count;
    return counts;
}

}  // namespace zorvane
