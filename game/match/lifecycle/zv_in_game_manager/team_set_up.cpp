// From the account's teams to the records that the match's teams are built from.

#include "engine/base/lists.h"
#include "game/account/areas/relay_game_team_info.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/match/combat/zv_in_game_character_data.h"
#include "game/match/lifecycle/match_rules.h"
#include "game/match/lifecycle/zv_in_game_manager/zv_in_game_manager.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

namespace {

using Team = ZVInGameLocalModeTeamInitParams;

// Null and empty places are skipped, so the list closes up: places A, empty, C give two entries,
// and an entry's index no longer tells its place.
void addPresent(Team& team, const UserCharacters& places) {
    for (const UserCharacterPtr& character : places)
        if (character && !character->IsNullOrEmpty()) team.characterInitParamsList.emplace_back().SetInfo(character);
}

Team playersTeam(int markId, const UserCharacters& places = {}) {
    Team team{.name = account().userData.GetTeamName(), .markId = markId};
    addPresent(team, places);
    return team;
}

std::vector<int> characterIds(const Team& team) {
    std::vector<int> ids;
    for (const auto& member : team.characterInitParamsList)
        ids.push_back(member.refUCData ? member.refUCData->CharacterId : member.characterID);
    return ids;
}

// Who takes the court together with a character of the player's raid teams.
std::vector<int> raidMatesOf(int characterId) {
    std::vector<int> mates;
    for (const UserCharacters& places : account().userData.RaidGameTeam.TeamMemberData()) {
        Team team;
        addPresent(team, places);
        const std::vector<int> ids = characterIds(team);
        // The answer holds the character itself and its whole raid team: with teams 1, 2, 3 and 4,
        // 5, 6, asking for 5 gives 4, 5, 6. A character in none of them gives an empty list.
        if (engine::contains(ids, characterId)) engine::append(mates, ids);
    }
    return mates;
}

bool hasDuoPartner(int characterId, const std::vector<int>& mates) {
    const Row<JCharacterData> row = tables().GetCharacterData(characterId);
    // Both ids must be above 0. Without this check a row with partner 0 would match a mate whose
    // CharPersonId is 0 as well.
    if (row->DuoCharPersonId <= 0 || row->DuoSkillGorupId <= 0) return false;
    // Persons are compared, not characters, so the partner counts whichever of that person's
    // characters is in the team.
    return std::ranges::any_of(
        mates, [&](int mate) { return tables().GetCharacterData(mate)->CharPersonId == row->DuoCharPersonId; });
}

// None gives 0 and so replaces the group that the team already had. OfRaid reads the raid team's
// skill. Other sources read the account's current team and fall back on `otherwise` when its skill
// has no table row.
int teamSkillGroup(MatchRule::TeamSkill source, int otherwise) {
    zvUserData& user = account().userData;
    if (source == MatchRule::TeamSkill::None) return 0;
    if (source == MatchRule::TeamSkill::OfRaid) return user.RaidGameTeam.TEAM_SKILL().TABLE()->SkillGroupId;
    const TeamPtr team = user.GetUserTeamInfo(user.currentTeamIndex);
    const SkillTeamInfo skill = team ? team->TEAM_SKILL() : SkillTeamInfo();
    return skill.TABLE() ? skill.TABLE()->SkillGroupId : otherwise;
}

}  // namespace

void ZVInGameLocalModeCharacterInitParams::SetInfo(const UserCharacterPtr& inParams) {
    if (!inParams || inParams->IsNullOrEmpty()) return;
    refUCData = inParams;
    refUCData->UpdateCharacterSkillLevel();
}

void ZVInGameManager::InitPlayerTeamUCDataList(int inTeamId) {
    const zvUserData& user = account().userData;
    const UserCharacters places = user.GetTeamUcDataList(inTeamId);
    // With no places at all, the team set up earlier stays.
    if (!places.empty()) localModeInitParams.team1InitParams = playersTeam(user.teamInfoData.TeamMark, places);
}

void ZVInGameManager::InitPlayerTeamUCDataList_Relay() {
    const auto squad = account().userData.RelayGameTeam;
    if (!squad) return;
    // The reference is to the stored team, so the members added below land in localModeInitParams
    // and not in a copy.
    Team& team = localModeInitParams.team1InitParams = playersTeam(0);
    for (const RelayGameTeamInfo::Line& line : squad->TeamMemberData)
        for (const RelayMemberPtr& member : line)
            if (member) addPresent(team, {member->m_charInfo});
}

void ZVInGameManager::InitPlayerTeamUCDataList_Raid() {
    const zvUserData& user = account().userData;
    Team& team = localModeInitParams.team1InitParams = playersTeam(user.teamInfoData.TeamMark);
    // The members of all raid teams go into one list, in team order, so makeTeam has to ask
    // raidMatesOf who plays together.
    for (const UserCharacters& places : user.RaidGameTeam.TeamMemberData()) addPresent(team, places);
}

void ZVInGameManager::InitPlayerTeamUCDataList_Athletic() {
    const AthleticTeamInfo& team = account().userData.ATHLETIC_INFO;
    localModeInitParams.team1InitParams = playersTeam(team.TEAM_MARK(), team.TeamMemberData());
}

void ZVInGameManager::InitTeamUserCharData() {
    Team& player = localModeInitParams.team1InitParams;
    // The group must be settled before makeTeam, which copies it into the team and passes it to
    // each character's constructor.
    if (rule().setUp) player.teamPassSkillGroupId = teamSkillGroup(rule().teamSkill, player.teamPassSkillGroupId);
    info.team1BaseParams = makeTeam(player, true);
    info.team2BaseParams = makeTeam(localModeInitParams.team2InitParams, false);
}

ZVInGameTeamBaseParams ZVInGameManager::makeTeam(const Team& described, bool isPlayers) const {
    ZVInGameTeamBaseParams team{
        .name = described.name, .markId = described.markId, .teamPassSkillGroupId = described.teamPassSkillGroupId};
    if (debugSwitch.isLocalMode && described.supportCharacterID > 0) {
        team.supporterCharData =
            std::make_shared<ZVInGameCharacterData>(described.supportCharacterID, team.teamPassSkillGroupId);
        team.supporterCharData->UpdateCharData();
    }
    const auto* raid = stage<ZVInGameStageData_Raid>();
    const std::vector<int> mates = characterIds(described);
    for (const ZVInGameLocalModeCharacterInitParams& member : described.characterInitParamsList) {
        const auto data = std::make_shared<ZVInGameCharacterData>(member, team.teamPassSkillGroupId);
        data->inGameRule = info.curGameRuleType;
        data->isPvpMode = rule().isPvp;
        // On the player's side of a raid the list holds several raid teams, so a partner counts
        // only within the same one. Elsewhere the whole list plays together.
        data->IsDuoState = hasDuoPartner(data->charId, raid && isPlayers ? raidMatesOf(data->charId) : mates);
        // `raid` is tested first because it is null under the other rules.
        const bool isRaidBoss = raid && !isPlayers && data->charId == raid->raidStageData->BossEnemyId;
        if (isRaidBoss) data->rankType = eCharacterRankType::Boss;
        // Rule, duo state and rank are assigned above so that they are in place when this runs.
        data->UpdateCharData();
        team.ucDataList_2.push_back(data);
    }
    return team;
}

}  // namespace zorvane
