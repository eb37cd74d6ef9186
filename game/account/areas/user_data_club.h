#pragma once

namespace zorvane {

// The player's club, its members and missions.
class UserData_Club {
public:
    void Init() {}
};

}  // namespace zorvane
