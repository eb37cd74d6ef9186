#pragma once

namespace zorvane {

// The tutorials that the player has seen.
class zvUserData_Tutorial {
public:
    struct cTutorialInfo {
        bool isTutorialAllClear = false;
    } userTutorialInfodata;
};

}  // namespace zorvane
