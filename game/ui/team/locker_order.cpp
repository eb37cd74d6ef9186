#include "game/ui/team/locker_order.h"

#include "game/account/models/user_character_info.h"

namespace zorvane {

namespace {

enum class CharacterGroup { Ordinary, Trainer, Material, Locked, Captain, InTeam };
enum class EquipmentGroup { Free, GrowthStone, Preset, Worn };

CharacterGroup characterGroup(const UserCharacterPtr& character) {
    using enum CharacterGroup;
    if (character->IsMain) return Captain;
    if (character->IsInTeam()) return InTeam;
    if (character->IsLock) return Locked;
    if (character->m_refCharacterTableData->IsTrainer) return Trainer;
    return character->m_refCharacterTableData->IsTranscendUp ? Material : Ordinary;
}

EquipmentGroup equipmentGroup(const UserEquipmentPtr& item) {
    using enum EquipmentGroup;
    if (item->TABLE().IS_GROWSTONE()) return GrowthStone;
    if (item->IsEquiped()) return Worn;
    return item->IsPreset() ? Preset : Free;
}

}  // namespace

UserCharacters GetUcDataSort(const UserCharacters& inList, const std::optional<FilterInfo>& inFilter, SortChoice sort) {
    UserCharacters listed = GetUserCharacterListSort(inFilter ? GetUserCharacterListFilter(inList, *inFilter) : inList,
                                                     sort.kind, sort.isUp);
    std::ranges::stable_sort(listed, {}, characterGroup);
    return listed;
}

UserEquipments GetUeDataSort(const UserEquipments& inList, const EquipFilterInfo& inFilter, SortChoice sort) {
    UserEquipments listed =
        GetUserEquipmentItemListSort(GetUserEquipmentItemListFilter(inList, inFilter), sort.kind, sort.isUp);
    std::ranges::stable_sort(listed, {}, equipmentGroup);
    return listed;
}

}  // namespace zorvane
