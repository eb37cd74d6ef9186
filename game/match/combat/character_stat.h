#pragma once

#include "engine/base/fields.h"
#include "game/tables/stat_kinds.h"

namespace zorvane {

// Where a group of stats comes from.
ENUM(eCharacterStatGroupType, None = 0, Character = 1, Team = 2, Item = 3, Emblem = 4, Skill = 5, Leader = 6)

// The stats are numbered in blocks; these are the first and last number of each.
inline constexpr int kStatBlocks[][2] = {{0, 6},       {100, 117},   {200, 229},     {1000, 1003},    {1006, 1007},
                                         {2000, 2010}, {2101, 2105}, {10000, 10012}, {100000, 100001}};

// The stats counted through without gaps; -1 for a number that is none.
constexpr int statIndex(eCharacterStat stat) {
    int before = 0;
    for (const auto& [first, last] : kStatBlocks) {
        if (static_cast<int>(stat) < first) return -1;
        if (static_cast<int>(stat) <= last) return before + static_cast<int>(stat) - first;
        before += last - first + 1;
    }
    return -1;
}
inline constexpr int kStatCount = statIndex(eCharacterStat::End) + 1;

}  // namespace zorvane
