/*
 * Declares the calls for equipment, sub items and inventory slots. Two are spelled out because
 * their types don't follow the call's name: the append list shares ResEquipItemList, and combining
 * badges uses ReqCombineBadge and ResCombineBadge.
 */
#pragma once

#include "game/net/protocol/equipment_records.h"
#include "game/net/protocol/operation.h"

namespace zorvane {

OPERATIONS(InventorySlotExpand, SaveDropLockOption, EquipItemList, EquipItemEquip, EquipItemLock, EquipItemSell,
           EquipItemLevelUp, EquipItemReinforce, EquipItemMultiEquip, EquipItemProduction, EquipItemCompose,
           SubItemList, SubItemUse, SubItemSell, SubItemUseChoiceCharacter, SubItemUseChoiceItem, CombineItem,
           EquipNodeChoice, EquipUpgrade)
OPERATION(EquipItemAppendList, ReqEquipItemAppendList, ResEquipItemList)
OPERATION(SubItemCombineBadge, ReqCombineBadge, ResCombineBadge)

}  // namespace zorvane
