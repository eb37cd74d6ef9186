#pragma once

#include "engine/objects/callbacks.h"
#include "game/ui/widgets/visit.h"

namespace zorvane {

// Collects the rewards of finished battles and shows their results one after another. The visit must outlast the call.
void collectBattleResults(const Visit& visit, engine::Action<> isFinish);

}  // namespace zorvane
