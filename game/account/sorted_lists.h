#pragma once

#include <map>
#include <vector>

#include "game/account/models/user_equipment_info_data.h"
#include "game/account/owned.h"
#include "game/account/sort_kinds.h"

namespace zorvane {

// The account's characters and equipment as lists show them: sorted by one value, with others for those that are equal
// in it, and filtered by groups of flags. A kind that a list cannot be sorted by leaves its order.

UserCharacters GetUserCharacterListSort(const UserCharacters& characters, eSORT kind, bool isAscending);
UserEquipments GetUserEquipmentItemListSort(const UserEquipments& items, eSORT kind, bool isAscending);
// Of all that the player owns.
UserCharacters GetUserCharacterListSort(eSORT kind, bool isAscending);
UserEquipments GetUserEquipmentItemListSort(eSORT kind, bool isAscending);

// In each group the set flags choose, one after another; a group without any lets everyone pass.
struct FilterInfo {
    explicit FilterInfo(bool active = false);
    std::vector<bool> Player;  // ordinary characters, trainers, materials for transcendence
    std::vector<bool> Rare;
    std::vector<bool> Element;
    std::vector<bool> Attribute;
    std::vector<bool> Grade;
    bool IsFilter() const;  // by anything but the kind of player
};
UserCharacters GetUserCharacterListFilter(const UserCharacters& characters, const FilterInfo& filter);

struct EquipFilterInfo {
    explicit EquipFilterInfo(bool active = false);
    std::vector<bool> ITEM;  // equipment, growth stones
    std::vector<bool> TYPE;  // PARTS from 1
    std::vector<bool> RARE;
    std::vector<bool> GRADE;
    std::vector<bool> OPTION_STAT;  // an item must have all of them
    static const std::vector<eCharacterStat>& FilterOptionStatList();
};
UserEquipments GetUserEquipmentItemListFilter(const UserEquipments& items, const EquipFilterInfo& filter);
// Adds the items with an option of the stat that `target` lacks.
void GetFilterOptionStatData(const UserEquipments& source, UserEquipments& target, eCharacterStat stat);
bool IsAtkOptionExist(const std::vector<UserEquipmentInfoData::StatInfo>& options);

// Groups by one value of the characters, or by team: from 1 on, with those in no team last.
ENUM(eGroupSortType, None = 0, TeamType = 1, InTeam = 2, Lock = 3, Grade = 4, Element_1 = 5, Element_2 = 6,
     TeamMark = 7, Level = 8, ExpCharType = 9)
std::map<int, UserCharacters> GetGroupSortTable(const UserCharacters& characters, eGroupSortType type, int teamNo = -1);

// The largest first, by a single value.
ENUM(eSortType, NONE = 0, Level = 1, Grade = 2, TotalPower = 3, Health = 4, Power = 5, Defence = 6, Accuracy = 7,
     Dexterity = 8, End = 9)
UserCharacters GetSortList(const UserCharacters& characters, eSortType type);
ENUM(eCharSortType, None = 0, Level = 1, Grade = 2, CharStat = 3, Team = 4, CharType_1 = 5, CharType_2 = 6,
     BattlePower = 7)
UserCharacters GetSortList(const UserCharacters& characters, eCharSortType type, eSortType stat = eSortType::NONE);

}  // namespace zorvane
