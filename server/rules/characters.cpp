/*
 * Holds the rules for parting with a character and for how far one can grow. A character may only
 * go when nothing else depends on it; growth is read from the tables for its rarity and grade.
 */
#include "server/rules/characters.h"

#include "game/tables/growth_rules.h"
#include "server/rules/teams.h"

namespace server {

bool isAtWork(const Player& player, int64_t sn) {
    return std::ranges::any_of(player.arbeit.jobs, [sn](const ArbeitInfo& job) {
        return job.place1 == sn || job.place2 == sn || job.place3 == sn || job.place4 == sn;
    });
}

ResponseResult dismiss(Player& player, int64_t sn) {
    const UserCharacter* character = player.character(sn);
    if (!character) return ResponseResult::NOT_FOUND_CHARACTER;
    if (character->isLock) return ResponseResult::IS_LOCKED;
    if (character->isMain) return ResponseResult::IS_MAIN;
    if (isInTeam(player, sn)) return ResponseResult::IS_TEAM_MEMBER;
    if (isAtWork(player, sn)) return ResponseResult::IS_ARBEIT_CHARACTER;
    // All refusals lie above, so a refused dismissal changes nothing. The equipment is freed
    // before the character goes, or it would still name a wearer who is gone.
    for (UserEquipItem& item : player.equipment)
        if (item.equipCharacterSn == sn) item.equipCharacterSn = 0;
    std::erase_if(player.characters, [sn](const UserCharacter& owned) { return owned.sn == sn; });
    return ResponseResult::OK;
}

int levelCapOf(const JCharacterData& row, const UserCharacter& character) {
    // Only filled slots count: 3, 0, 5 makes two awakenings.
    const auto awakened = std::ranges::count_if(character.awaken, [](int slot) { return slot != 0; });
    return zorvane::levelCapOf(row, character.transcendGrade, static_cast<int>(awakened));
}

std::vector<JCharacterExpData> expSteps(Tables& tables, const JCharacterData& row, int level) {
    std::vector<JCharacterExpData> steps;
    // Includes the row of the level itself, in the table's order.
    for (const JCharacterExpData& step : tables.rows<T::JCharacterExp>())
        if (step.Rarity == row.Rarity && step.Grade == row.Grade && step.CurrentLv <= level) steps.push_back(step);
    return steps;
}

}  // namespace server
