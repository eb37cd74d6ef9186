#pragma once

#include "game/tables/item_records.h"
#include "server/operations.h"

namespace server {

// The level that a piece of equipment has with so much experience.
int levelReached(Call& call, const JItem_EquipData& row, int exp);

}  // namespace server
