/*
 * Ties the equipment locker and preset operations to their records. The first group finds them by
 * name; the others are spelled out because their replies are shared: ResEmpty,
 * ResEquipItemLockerList or ResPreSetUpdate.
 */
#pragma once

#include "game/net/protocol/operation.h"
#include "game/net/protocol/preset_records.h"

namespace zorvane {

OPERATIONS(EquipLockerSlotExpand, PreSetList, PreSetTapExpand, PreSetSlotExpand, PreSetUpdate, PreSetEquip)
OPERATION(EquipLockerIn, ReqEquipLockerIn, ResEmpty)
OPERATION(EquipLockerOut, ReqEquipLockerOut, ResEmpty)
OPERATION(EquipLockerList, ReqEquipLockerList, ResEquipItemLockerList)
OPERATION(EquipLockerAppendList, ReqEquipLockerAppendList, ResEquipItemLockerList)
OPERATION(PreSetRemove, ReqPreSetRemove, ResPreSetUpdate)
OPERATION(PreSetChangeTabName, ReqPreSetChangeTabName, ResEmpty)
OPERATION(PreSetChangeSlotName, ReqPreSetChangeSlotName, ResEmpty)
OPERATION(PreSetALLRemove, ReqPreSetALLRemove, ResPreSetUpdate)

}  // namespace zorvane
