/*
 * Adds up a team's battle power, either from its characters or from stat sheets. A whole team is
 * first turned into a list with one entry for each of its places.
 */
#include "game/account/models/team_sum_power.h"

#include "game/account/character_choice.h"
#include "game/account/models/team_character_info_data.h"
#include "game/account/models/user_character_info.h"

namespace zorvane {

TeamSumPower::TeamSumPower(const UserCharacters& members) {
    // Called for its effect: whoever has outdated stats recomputes them before the sum.
    for (const UserCharacterPtr& member : members)
        if (member) member->BATTLE_POWER();
    battlePower = ZorvaneUtil::GetTeamSumPower(members);
}

TeamSumPower::TeamSumPower(std::span<const ZVInGameCharacterStatObject> sheets) {
    for (const ZVInGameCharacterStatObject& sheet : sheets) {
        // Computed on a separate sheet, so that the given one stays untouched.
        ZVInGameCharacterStatObject alone = sheet.statsAlone();
        alone.UpdateCurrentStat();
        battlePower += alone.battlePower;
    }
}

void TeamSumPower::Init(const TeamCharacterInfoData& team) {
    UserCharacters members;
    for (int place = 0; place < std::ssize(team.m_PlaceSnNo()); ++place)
        members.push_back(team.GetCharacterInfoByPosition(place));
    Init(members);
}

}  // namespace zorvane
