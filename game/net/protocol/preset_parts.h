#pragma once

#include <algorithm>

#include "game/net/protocol/preset_records.h"

namespace zorvane {

// A preset holds every part but the ring: armour 1, gloves 2, waistband 3, hairband 4, shoes 5.
inline constexpr int kPresetParts = 5;

// Where a preset keeps the serial of its item for one of those parts.
inline auto& serialOn(std::derived_from<PreSetUpdateInfo> auto& preset, int part) {
    using Set = PreSetUpdateInfo;
    static constexpr int64_t Set::*places[kPresetParts] = {&Set::armorSn, &Set::gloveSn, &Set::beltSn, &Set::headbandSn,
                                                           &Set::shoesSn};
    return preset.*places[part - 1];
}

inline bool holdsNothing(const PreSetUpdateInfo& preset) {
    return std::max({preset.armorSn, preset.gloveSn, preset.beltSn, preset.headbandSn, preset.shoesSn}) < 1;
}

}  // namespace zorvane
