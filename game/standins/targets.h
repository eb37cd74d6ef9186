#pragma once

namespace zorvane {

// Selects nobody yet.
struct ZVInGameTargetSelectData {
    ZVInGameTargetSelectData() = default;
    explicit ZVInGameTargetSelectData(int id) : targetId(id) {}
    int targetId = 0;
};

}  // namespace zorvane
