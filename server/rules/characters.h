#pragma once

#include "game/tables/character_records.h"
#include "server/operations.h"

namespace server {

// On a part-time job, until that is collected or called back.
bool isAtWork(const Player& player, int64_t sn);
// Takes a character away for good; what it wore stays.
ResponseResult dismiss(Player& player, int64_t sn);

// The highest level that the character's limit breaks and awakenings allow.
int levelCapOf(const JCharacterData& row, const UserCharacter& character);
// The rows of the experience table that lead such a character up to a level.
std::vector<JCharacterExpData> expSteps(Tables& tables, const JCharacterData& row, int level);

}  // namespace server
