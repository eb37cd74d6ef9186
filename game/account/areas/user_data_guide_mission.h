#pragma once

namespace zorvane {

struct GuideMissionListInfo;

// The guide missions of the first days.
class UserData_GuideMission {
public:
    void UpdateList(const GuideMissionListInfo&) {}
};

}  // namespace zorvane
