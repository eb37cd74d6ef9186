#pragma once

namespace zorvane {

// Where an account stands between two levels.
struct AccountProgress {
    int level = 1;
    int startExp = 0;  // the total at which the level begins
    int endExp = 0;    // and the next one; at the top level the same as `startExp`
    bool isTop = false;
    float fraction = 0;  // of the way to the next level; 1 at the top
};

AccountProgress accountProgress(int totalExp);

}  // namespace zorvane
