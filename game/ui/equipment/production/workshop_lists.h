#pragma once

#include "game/account/models/user_equipment_info_data.h"
#include "game/account/owned.h"
#include "game/account/sort_kinds.h"
#include "game/tables/item_records.h"
#include "game/tables/row.h"

// What the workshop lists of the player's equipment, and in which order.
namespace zorvane {

// Only the first key follows the direction. A kind that it does not know leaves the order.
UserEquipments GetInvenListSort(UserEquipments items, eSORT kind, bool isAscending);

// Of a part, what some recipe's rarity and grade fit; grade 0 takes them all.
UserEquipments productionStock(UserEquipments sorted, const Rows<JEquipProductionData>& recipes, PARTS part, int grade);
// What may go into the slot of this recipe.
UserEquipments recipeMaterials(UserEquipments sorted, const JEquipProductionData& recipe);
// Of a part, what can be composed: only that equipment once `composeId` names one.
UserEquipments compositionStock(UserEquipments sorted, PARTS part, int composeId);

// The equipment that the automatic join takes: the first of which two are free, else the first free one, else 0.
int findComposeId(const UserEquipments& shown);

}  // namespace zorvane
