#pragma once

#include <vector>

#include "game/account/owned.h"

namespace zorvane {

struct UserCharacterData;
enum class eAttributeType : int;
enum class eElementalType : int;

// Choosing among characters, and what several are worth.
namespace ZorvaneUtil {

int GetTeamSumPower(const UserCharacters& characters);  // some may be none
float GetCharacterSumpower_New(const UserCharacterInfo& character);

// The characters that match any of the values, grouped by value; all of them when no value is given.
UserCharacters GetFilter_PlayerType(const UserCharacters& characters, const std::vector<eElementalType>& types);
UserCharacters GetFilter_Grade(const UserCharacters& characters, const std::vector<int>& grades);
UserCharacters GetFilter_Team(const UserCharacters& characters, const std::vector<int>& teams);
UserCharacters GetFilter_AddAttribute(const UserCharacters& characters, const std::vector<eAttributeType>& types);
// Of records, by their own grade; nobody when no value is given.
std::vector<UserCharacterData> GetFilter_Grade(const std::vector<UserCharacterData>& records,
                                               const std::vector<int>& grades);
std::vector<UserCharacterData> GetFilter_Team(const std::vector<UserCharacterData>& records,
                                              const std::vector<int>& teams);
// By grade from below, and by level within a grade.
UserCharacters GetBasicSort(UserCharacters characters, bool isDescending);
inline UserCharacters GetUserCharacterList_Filter(UserCharacters characters, bool isDescending) {
    return GetBasicSort(std::move(characters), isDescending);
}

}  // namespace ZorvaneUtil
}  // namespace zorvane
