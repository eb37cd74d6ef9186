/*
 * Tells whether a character belongs to a team, and gathers a defence team for others to see: its
 * places, then its members' records, then the items that those members wear.
 */
#include "server/rules/teams.h"

#include "engine/base/lists.h"

namespace server {

bool hasMember(const UserTeam& team, int64_t sn) { return engine::contains(members(team), sn); }

bool isInTeam(const Player& player, int64_t sn) {
    return std::ranges::any_of(player.teams, [sn](const UserTeam& team) { return hasMember(team, sn); }) ||
           hasMember(player.leagueTeam.team, sn) || player.leagueTeam.supporterSn == sn;
}

TeamInfo teamInfo(const Player& player, const DefenceTeam& defence) {
    const UserTeam& team = defence.team;
    TeamInfo info{player.info.teamMark, defence.battlePower, team.placeNo1, team.placeNo2,
                  team.placeNo3,        team.placeNo4,       team.placeNo5, team.leaderSn};
    // A serial without a character is passed over, so the list of characters may be shorter than
    // the places copied above.
    for (const int64_t sn : members(team))
        if (const auto member = std::ranges::find(player.characters, sn, &UserCharacter::sn);
            member != player.characters.end())
            info.characters.push_back(*member);
    // An unworn item has wearer 0 and is ruled out before the members are asked.
    for (const UserEquipItem& item : player.equipment)
        if (item.equipCharacterSn != 0 && hasMember(team, item.equipCharacterSn)) info.equip_items.push_back(item);
    return info;
}

}  // namespace server
