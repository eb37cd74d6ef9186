#pragma once

#include <vector>

namespace zorvane {

struct AchievementInfo;

// Packages that are on sale for a while after the player has earned them.
class UsetData_TimePackage {
public:
    // True when it was kept for another account, and is now empty.
    bool Init() { return false; }
    void SetData(const std::vector<AchievementInfo>&) {}
};

}  // namespace zorvane
