#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/dates.h"
#include "engine/objects/callbacks.h"

namespace engine {
class Label;
}

namespace zorvane {

enum class eTowerStageState { None = 0, Lock = 1, Complete = 2 };

// A floor of either tower.
struct Floor {
    int Id = 0;
    int PrevStageId = 0;
    int FloorNum = 0;
    bool isBoss = false;
    std::string tipTextId;  // empty without a tip
    std::vector<int> EnemyIdList;
    int RewardId = 0;
};

// A tower, and how far the player has come in it.
struct Climb {
    std::vector<Floor> floors;  // as its list shows them
    int lastClearId = 0;

    // The floor to be played next; the last one once all are cleared.
    int currentFloorNo() const;
    bool isComplete() const;
    eTowerStageState stateOf(const Floor& floor) const;
    // That text with the current floor, or that all is done.
    std::string progressText(std::string_view ongoingTextId) const;
};

Climb towerClimb();
Climb undergroundClimb();

// Days, or hours and minutes on the last one.
std::string untilResetText(engine::TimeSpan left);
// Tells when the underground begins anew, and calls `reset` then. While the server refuses to say when that is, the
// label stays empty, and `askAgain` runs from time to time.
void countDownToReset(const engine::Ref<engine::Label>& label, engine::Action<> reset, engine::Action<> askAgain);

}  // namespace zorvane
