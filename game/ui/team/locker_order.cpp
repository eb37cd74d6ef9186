/*
 * Builds both locker room lists in the same three passes: filter, sort by the player's choice,
 * then gather by state. The gathering comes last, so it outranks the chosen sort.
 */
#include "game/ui/team/locker_order.h"

#include "game/account/models/user_character_info.h"
#include "game/ui/equipment/equip_classes.h"

namespace zorvane {

namespace {

// The values are the order of the groups on the screen, so moving a name here moves its characters
// in the list.
enum Group { Ordinary, Trainer, Material, Locked, Captain, InTeam };

// The first match wins: a locked trainer counts as Locked, and a captain is never put under
// InTeam.
Group groupOf(const UserCharacterInfo& character) {
    if (character.IsMain) return Captain;
    if (character.IsInTeam()) return InTeam;
    if (character.IsLock) return Locked;
    if (character.m_refCharacterTableData->IsTrainer) return Trainer;
    return character.m_refCharacterTableData->IsTranscendUp ? Material : Ordinary;
}

}  // namespace

UserCharacters GetUcDataSort(const UserCharacters& inList, const std::optional<FilterInfo>& inFilter, SortChoice sort) {
    const UserCharacters passing = inFilter ? GetUserCharacterListFilter(inList, *inFilter) : inList;
    return inGroups(GetUserCharacterListSort(passing, sort.kind, sort.isUp), groupOf);
}

UserEquipments GetUeDataSort(const UserEquipments& inList, const EquipFilterInfo& inFilter, SortChoice sort) {
    const UserEquipments passing = GetUserEquipmentItemListFilter(inList, inFilter);
    return inClassOrder(GetUserEquipmentItemListSort(passing, sort.kind, sort.isUp),
                        {EquipClass::Free, EquipClass::Stone, EquipClass::Preset, EquipClass::Worn});
}

}  // namespace zorvane
