#pragma once

#include "game/tables/item_records.h"
#include "server/operations.h"

namespace server {

// The level that a piece of equipment has with so much experience.
int levelReached(Call& call, const JItem_EquipData& row, int exp);
// The least experience with which it has that level.
int expForLevel(Call& call, const JItem_EquipData& row, int level);

}  // namespace server
