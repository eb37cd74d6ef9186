#pragma once

namespace zorvane {

enum class MissionConditionType : int;

// Counts towards the achievements of the platform's game service. The counts live on the device.
class UserData_Achievement {
public:
    // Another account starts from nothing.
    void Init();
    // One more step. Nothing happens for a condition without such achievements.
    void SetCheck(MissionConditionType conditionType, int value = 0);
};

}  // namespace zorvane
