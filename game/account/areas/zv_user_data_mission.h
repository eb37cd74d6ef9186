#pragma once

#include <vector>

namespace zorvane {

struct AchievementInfo;
struct MissionInfo;

// The missions with their progress.
class zvUserData_Mission {
public:
    void Refresh(const std::vector<MissionInfo>&) {}
    void SetUpdate(const std::vector<MissionInfo>&) {}
    void SetUpdate(const std::vector<AchievementInfo>&) {}
};

}  // namespace zorvane
