/*
 * Keeps the player's teams: the numbered ones for general play, the league and club defence teams,
 * and the chosen team mark. The three handlers that save a team all pass through lineUp, which
 * checks ownership, doubles and the leader before answering OK. Numbered teams are stored only
 * when filled, and list makes up the empty ones for the client.
 */
#include <set>

#include "engine/base/lists.h"
#include "game/net/protocol/character_operations.h"
#include "game/net/protocol/club_battle_operations.h"
#include "game/net/protocol/league_operations.h"
#include "game/tables/character_records.h"
#include "game/tables/settings_records.h"
#include "server/rules/club_battles.h"
#include "server/rules/rows.h"
#include "server/rules/teams.h"

namespace server {

using enum ResponseResult;

namespace {

// There is at least one basic slot whatever the settings say: a default of 0 with 2 expansions
// gives 3 slots. Team numbers run from 1 to this value.
int teamSlots(Call& call) {
    const auto& rules = globalRules(call.tables);
    return std::max(rules.DefaultTeamSlot, 1) + call.player.info.teamslotExpandCount;
}

// Every slot has its team, an empty one until the player fills it.
ResponseResult list(Call& call, const ReqTeamList&, ResTeamList& reply) {
    for (int number = 1; number <= teamSlots(call); ++number) {
        const UserTeam* team = call.player.team(number);
        reply.teamList.push_back(team ? *team : UserTeam{number});
    }
    return OK;
}

// Several characters can show one person, who plays only once in a team.
int personOf(Call& call, const UserCharacter& character) {
    const auto* row = call.tables.find<T::JCharacter>(character.characterId);
    // A character without a table row counts as a person of its own, under its character id.
    return row ? row->CharPersonId : character.characterId;
}

// One of the members leads; an empty team has no leader.
ResponseResult lineUp(Call& call, const std::vector<int64_t>& places, int64_t leaderSn, UserTeam& team) {
    // The five indexed reads below depend on this check, since places comes straight from the
    // request.
    if (places.size() != members(team).size()) return INVALID_TEAM_SLOT_NO;
    std::set<int> people;
    for (const int64_t sn : places) {
        // A 0 marks an empty place, and any number of them may occur.
        if (sn == 0) continue;
        const UserCharacter* character = call.player.character(sn);
        if (!character) return NOT_FOUND_CHARACTER;
        // The insert fails when the person is already in the set, which catches the same character
        // placed twice as well as two characters of one person.
        if (!people.insert(personOf(call, *character)).second) return INVALID_TEAM_MEMBER;
    }
    team = {team.teamNo, places[0], places[1], places[2], places[3], places[4], leaderSn};
    // hasMember looks at the new lineup, so the team has to be assigned first. A leader of 0 is
    // accepted only when every place is empty.
    const bool isLed = leaderSn == 0 ? people.empty() : hasMember(team, leaderSn);
    return isLed ? OK : INVALID_TEAM_MEMBER;
}

ResponseResult edit(Call& call, const ReqTeamEdit& request, ResTeamEdit& reply) {
    if (request.teamNo < 1 || request.teamNo > teamSlots(call)) return INVALID_TEAM_NUMBER;
    UserTeam& team = findOrAdd(call.player.teams, &UserTeam::teamNo, request.teamNo);
    const ResponseResult result = lineUp(call, request.teamCharacterSnList, request.leaderSn, team);
    // The reply must copy the team before the erase below, which can remove it from the vector and
    // leave the reference dangling.
    reply.userTeam = team;
    // Emptied teams are not kept; list shows an empty one for their number instead.
    if (request.leaderSn == 0) std::erase_if(call.player.teams, [](const UserTeam& one) { return one.leaderSn == 0; });
    return result;
}

ResponseResult saveLeagueTeam(Call& call, const ReqSaveLeagueDefTeam& request, ResEmpty&) {
    // A supporter is optional, with 0 for none, but a named one must belong to the player.
    if (request.supporterSn != 0 && !call.player.character(request.supporterSn)) return NOT_FOUND_CHARACTER;
    DefenceTeam& defence = call.player.leagueTeam;
    defence.supporterSn = request.supporterSn;
    defence.battlePower = request.battlePower;
    return lineUp(call, request.teamCharacterSnList, request.leaderSn, defence.team);
}

ResponseResult leagueTeam(Call& call, const ReqGetLeagueDefTeam&, ResGetLeagueDefTeam& reply) {
    const DefenceTeam& defence = call.player.leagueTeam;
    const UserCharacter* supporter = call.player.character(defence.supporterSn);
    // A supporter that is not found is reported with character id 0.
    reply = {teamInfo(call.player, defence), supporter ? supporter->characterId : 0, defence.supporterSn};
    return OK;
}

ResponseResult saveClubTeam(Call& call, const ReqSaveGuildBattleTeam& request, ResEmpty&) {
    // Runs while the previous lineup is still in place, before this request changes the club team.
    drawBattles(call);
    DefenceTeam& defence = call.player.clubTeam;
    defence.battlePower = request.battlePower;
    return lineUp(call, request.teamCharacterSnList, request.leaderSn, defence.team);
}

ResponseResult markList(const Player& player, const ReqTeamMarkList&, ResTeamMarkList& reply) {
    reply.teamMarkList = player.marks;
    return OK;
}

ResponseResult changeMark(Call& call, const ReqChangeTeamMark& request, ResEmpty&) {
    // Only a mark the player already owns can be shown.
    if (!engine::contains(call.player.marks, request.teamMarkId)) return UNUSEABLE_TEAM_MARK;
    call.player.info.teamMark = request.teamMarkId;
    return OK;
}

}  // namespace

void addTeamOperations(Operations& operations) {
    operations.add<Protocol::TeamList>(list);
    operations.add<Protocol::TeamEdit>(edit);
    operations.add<Protocol::SaveLeagueDefTeam>(saveLeagueTeam);
    operations.add<Protocol::GetLeagueDefTeam>(leagueTeam);
    operations.add<Protocol::SaveGuildBattleTeam>(saveClubTeam);
    operations.addReader<Protocol::TeamMarkList>(markList);
    operations.add<Protocol::ChangeTeamMark>(changeMark);
}

}  // namespace server
