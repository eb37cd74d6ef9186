#pragma once

#include <algorithm>
#include <array>
#include <vector>

namespace zorvane {

// One flag for each star of a stage; any value but 0 is an earned one.
using StageStars = std::array<int, 3>;

// Stars that a record does not name are not earned.
inline StageStars stageStars(const std::vector<int>& flags) {
    StageStars stars{};
    std::copy_n(flags.begin(), std::min(flags.size(), stars.size()), stars.begin());
    return stars;
}

inline int starCount(const StageStars& stars) { return 3 - static_cast<int>(std::ranges::count(stars, 0)); }

// An earned star stays.
inline void addStars(StageStars& held, const StageStars& earned) {
    for (size_t i = 0; i < held.size(); ++i)
        if (held[i] == 0) held[i] = earned[i];
}

}  // namespace zorvane
