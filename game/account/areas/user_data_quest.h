#pragma once

#include <vector>

namespace zorvane {

struct Quest;

// The quests with their present steps.
class UserData_Quest {
public:
    void UpdateList(const std::vector<Quest>&) {}
};

}  // namespace zorvane
