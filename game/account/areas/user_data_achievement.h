#pragma once

namespace zorvane {

enum class MissionConditionType : int;

// One more; a level is not counted, but taken as it is.
int countAfterStep(MissionConditionType conditionType, int count);

// Counts towards the achievements of the platform's game service. The counts live on the device.
class UserData_Achievement {
public:
    // Another account starts from nothing.
    void Init();
    // One more step. Nothing happens for a condition without such achievements.
    void SetCheck(MissionConditionType conditionType, int value = 0);
    static int GetSocialAchievement(MissionConditionType conditionType);  // the count so far
};

}  // namespace zorvane
