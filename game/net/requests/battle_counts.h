#pragma once

#include "game/net/protocol/enums.h"
#include "game/net/protocol/payload_records.h"
#include "game/net/requests/answers.h"

namespace zorvane {

// Completes the report of a match's end with its outcome and one count for each kind of action.
template <std::derived_from<ReqBattleEnd> End>
End withOutcome(End end, BattleResult result, const BattleCountMap& counts) {
    end.battleResult = static_cast<int>(result);
    for (const auto& [action, count] : counts) end.battleCount.at(static_cast<size_t>(action)) = count;
    return end;
}

}  // namespace zorvane
