#pragma once

// In which order the locker room lists things: what can be moved at once comes first.

#include <optional>

#include "game/ui/widgets/strips/strip_order.h"

namespace zorvane {

// Ordinary characters, trainers, materials for the limit break, locked ones, the captain, those in a team.
UserCharacters GetUcDataSort(const UserCharacters& inList, const std::optional<FilterInfo>& inFilter, SortChoice sort);

// Free items, growth stones, those in a preset, those that are worn.
UserEquipments GetUeDataSort(const UserEquipments& inList, const EquipFilterInfo& inFilter, SortChoice sort);

}  // namespace zorvane
