/*
 * Each limit is a base number from the global rules plus the purchases made times the slots that
 * one purchase brings, worked out anew on each call.
 */
#pragma once

// How many things a player has room for, with the expansions bought.

#include "server/operations.h"
#include "server/rules/rows.h"

namespace server {

// Only the purchases are kept with the player: with a base of 100 and 10 per purchase, three of
// them make 130.
inline int characterSlots(Call& call) {
    const JGlobalDataData& rules = globalRules(call.tables);
    return rules.DefaultCharSlot + call.player.info.characterSlotExpandCount * rules.BuyCharSlot;
}

inline int equipmentSlots(Call& call) {
    const JGlobalDataData& rules = globalRules(call.tables);
    return rules.DefaultEquipSlot + call.player.info.inventorySlotExpandCount * rules.BuyEquipSlot;
}

inline int lockerCharacterSlots(Call& call) {
    const JGlobalDataData& rules = globalRules(call.tables);
    return rules.DefaultLockerRoomCharSlot +
           call.player.info.characterLockerSlotExpandCount * rules.BuyLockerRoomCharSlot;
}

inline int lockerEquipmentSlots(Call& call) {
    const JGlobalDataData& rules = globalRules(call.tables);
    return rules.DefaultLockerRoomEquipSlot +
           call.player.info.equipLockerSlotExpandCount * rules.BuyLockerRoomEquipSlot;
}

}  // namespace server
