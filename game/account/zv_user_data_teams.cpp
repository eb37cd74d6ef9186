// What the account knows of its teams and of those it meets.

#include <algorithm>

#include "engine/device/device.h"
#include "game/account/areas/relay_game_team_info.h"
#include "game/account/content_mode.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/net/protocol/away_records.h"

namespace zorvane {

TeamPtr zvUserData::GetUserTeamInfo(int teamNumber) const {
    const auto team = std::ranges::find(m_teams, teamNumber, &TeamCharacterInfoData::TeamNo);
    return team == m_teams.end() ? nullptr : *team;
}

// One entry per serial, in the order of the team's places; a null team gives an empty list.
UserCharacters zvUserData::GetTeamUcDataList(const TeamPtr& team) const {
    UserCharacters members;
    if (team)
        for (const int64_t serial : team->m_PlaceSnNo()) members.push_back(GetUserCharacter(serial));
    return members;
}

// Nulls are kept out because GetUserTeamInfo reads TeamNo through the entries of the list.
void zvUserData::AddTeamInfoData(TeamPtr team) {
    if (team) m_teams.push_back(std::move(team));
}

TeamPtr zvUserData::UpdateUserTeam(const UserTeam& record) {
    const auto team = std::make_shared<TeamCharacterInfoData>(record);
    // The old record of this number goes first, or GetUserTeamInfo would keep finding it before
    // the new one. For a new number the search gives null, which matches nothing, and the team is
    // simply added.
    std::erase(m_teams, GetUserTeamInfo(team->TeamNo));
    AddTeamInfoData(team);
    return team;
}

void zvUserData::SetLeagueTeamInfo(TeamPtr team) {
    if (team) UserLeagueTeamInfo = std::move(team);
}

void zvUserData::SetLeagueTeamInfo(const ResGetLeagueDefTeam& reply) {
    SetLeagueTeamInfo(std::make_shared<TeamCharacterInfoData>(reply));
}

int zvUserData::GetContentsTeamIndex(ContentMode mode) {
    const int stored = engine::device().settings.getInt(engine::enumName(mode), 1);
    // A stored 4 with three teams falls back to 1, as does any choice before tutorial step 3. The
    // stored setting stays as it was; only currentTeamIndex takes the corrected number.
    const bool isUsable = stored >= 1 && stored <= GetUserTeamCount() && teamInfoData.tutorialStep >= 3;
    return currentTeamIndex = isUsable ? stored : 1;
}

void zvUserData::SaveContentsTeamIndex(ContentMode mode, int teamNumber) {
    engine::device().settings.setInt(engine::enumName(mode), teamNumber);
}

void zvUserData::DeleteContentsTeamIndex() {
    // Modes past SUB_STORY_MODE keep their stored teams, so the place of a new mode in the enum
    // decides whether this clears it.
    for (const engine::EnumMember& mode : engine::enumList<ContentMode>().members)
        if (mode.value <= static_cast<int>(ContentMode::SUB_STORY_MODE)) engine::device().settings.remove(mode.name);
}

bool zvUserData::IsSetRelayTeam() const { return RelayGameTeam && RelayGameTeam->GetLeaderData(); }

bool zvUserData::IsAwayGameScouterInfo() const {
    return curAwayGameScouterInfo && !curAwayGameScouterInfo->isClear &&
           curAwayGameScouterInfo->scouterCoolTime <= serverNow().count;
}

}  // namespace zorvane
