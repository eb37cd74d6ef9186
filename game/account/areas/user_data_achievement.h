#pragma once

namespace zorvane {

// The achievements with their progress.
class UserData_Achievement {
public:
    // Forgets what the device has stored.
    void Init() {}
};

}  // namespace zorvane
