#pragma once

#include "server/operations.h"

namespace server {

// Who wears what. Parts are armour 1, gloves 2, waistband 3, hairband 4, shoes 5 and ring 6.

inline constexpr int kParts = 6;

// Where a character keeps the serial of what it wears on a part.
int64_t& worn(UserCharacter& character, int part);
int partOf(Call& call, const UserEquipItem& item);  // 0 without a row

void takeOff(Player& player, UserEquipItem& item);
// In place of what the character wore there, and away from whoever wore it.
void putOn(Player& player, UserCharacter& character, UserEquipItem& item, int part);

}  // namespace server
