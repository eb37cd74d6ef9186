/*
 * Lists a player's teams and saves an edited one. `edit` checks the whole request before it
 * changes anything, so a refused one leaves the teams as they were.
 */
#include <set>

#include "game/net/protocol/character_records.h"
#include "game/tables/character_records.h"
#include "game/tables/settings_records.h"
#include "server/operations.h"

namespace server {

namespace {

ResponseResult list(Call& call, const ReqTeamList&, ResTeamList& reply) {
    reply.teamList = call.player.teams;
    return ResponseResult::OK;
}

// Several characters can show one person, who plays only once in a team.
int personOf(Call& call, int64_t sn) {
    // Expects a number that belongs to the player, which `edit` checks first. Without a table row
    // the character's own id stands for the person.
    const UserCharacter* character = call.player.character(sn);
    const auto* row = call.tables.find<JCharacterData>("JCharacter", character->characterId);
    return row ? row->CharPersonId : character->characterId;
}

ResponseResult edit(Call& call, const ReqTeamEdit& request, ResTeamEdit& reply) {
    const auto& rules = call.tables.only<JGlobalDataData>("JGlobalData");
    // The default counts as at least one slot: a DefaultTeamSlot of 0 and 2 expansions give 3.
    const int slots = std::max(rules.DefaultTeamSlot, 1) + call.player.info.teamslotExpandCount;
    if (request.teamNo < 1 || request.teamNo > slots) return ResponseResult::INVALID_TEAM_NUMBER;
    const std::vector<int64_t>& places = request.teamCharacterSnList;
    if (places.size() != 5) return ResponseResult::INVALID_TEAM_SLOT_NO;
    std::set<int> people;
    for (const int64_t sn : places) {
        if (sn == 0) continue;
        if (!call.player.character(sn)) return ResponseResult::NOT_FOUND_CHARACTER;
        // Also catches the same character placed twice.
        if (!people.insert(personOf(call, sn)).second) return ResponseResult::INVALID_TEAM_MEMBER;
    }
    if (people.empty()) return ResponseResult::NOT_ENOUGH_TEAM_MEMBER;
    // An empty place holds 0, so a leader of 0 would be found in a team with a gap and needs its
    // own check.
    if (std::ranges::count(places, request.leaderSn) == 0 || request.leaderSn == 0)
        return ResponseResult::INVALID_TEAM_MEMBER;

    const UserTeam team{request.teamNo, places[0], places[1], places[2], places[3], places[4], request.leaderSn};
    if (UserTeam* held = call.player.team(request.teamNo))
        *held = team;
    else
        call.player.teams.push_back(team);
    reply.userTeam = team;
    return ResponseResult::OK;
}

}  // namespace

void addTeamOperations(Operations& operations) {
    operations.add<Protocol::TeamList>(list);
    operations.add<Protocol::TeamEdit>(edit);
}

}  // namespace server
