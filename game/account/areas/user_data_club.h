#pragma once

#include <vector>

namespace zorvane {

struct MissionInfo;

// The player's club, its members and missions.
class UserData_Club {
public:
    void SetMission(const std::vector<MissionInfo>&) {}
    void UpdateMission(const std::vector<MissionInfo>&) {}
    void Init() {}
};

}  // namespace zorvane
