/*
 * Prepares the raid teams and mirrors them to the device. SetRaidStageData finds the stage and its
 * stadium, takes the raid type from there and loads the teams under keys that contain this type,
 * so the type has to be right before anything is loaded or saved. Changes to the places of a team
 * end in settle, which saves them and then brings the leader into line. The leaders of all teams
 * share one kept entry, the places have one entry per team.
 */
#include "game/account/areas/raid_game_team_info.h"

#include "engine/base/numbers.h"
#include "game/account/models/kept_teams.h"
#include "game/account/models/team_sum_power.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/net/protocol/raid_records.h"
#include "game/tables/league_records.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

namespace {

bool isTeam(int team) { return team >= 0 && team < RaidGameTeamInfo::teamCount; }

}  // namespace

RaidGameTeamInfo::RaidGameTeamInfo() = default;
RaidGameTeamInfo::~RaidGameTeamInfo() = default;

void RaidGameTeamInfo::SetRaidStageData(int stageId, int rank) {
    m_Rank = rank;
    m_Table_Stage = tables().GetRaidStageData(stageId);
    m_Table_Stadium = tables().GetRaidStadiumData(m_Table_Stage->RaidStageGroupId);
    // Without a stadium the former type stays, and LoadTeam then reads the teams of that type.
    if (m_Table_Stadium) m_eRaidType = eRaidType(m_Table_Stadium->RaidType);
    LoadTeam();
}

bool RaidGameTeamInfo::IS_SERVER_CONNECT() const { return serverNow() > RaidTime; }

void RaidGameTeamInfo::UpdateRaidStageData(int stageId, int rank) {
    // Changes the rank in the list only; Rank() keeps the value given when the stage was picked.
    const auto stage = std::ranges::find(RaidStageList, stageId, &RaidStage::stageId);
    if (stage != RaidStageList.end()) stage->rank = rank;
}

std::vector<UserCharacters> RaidGameTeamInfo::TeamMemberData() const {
    std::vector<UserCharacters> teams;
    for (const TeamPlaces& team : m_TeamMemberData) teams.push_back(team.members());
    return teams;
}

int RaidGameTeamInfo::BATTLE_POINT() const {
    int sum = 0;
    for (const TeamPlaces& team : m_TeamMemberData) sum += TeamSumPower(team.members()).battlePower;
    return sum;
}

int64_t RaidGameTeamInfo::GetLeader(int team) const { return isTeam(team) ? m_TeamLeader[team] : 0; }

void RaidGameTeamInfo::SetLeader(int team, int64_t serial) {
    if (!isTeam(team)) return;
    m_TeamLeader[team] = serial;
    SaveLeader();
}

void RaidGameTeamInfo::SaveLeader() const { save("Leader", serialsToText(m_TeamLeader) + ","); }

void RaidGameTeamInfo::SaveTeam(int team) const {
    if (isTeam(team)) save(std::to_string(team), serialsToText(m_TeamMemberData[team].serials()) + ",");
}

// Under the type NONE there are no teams to keep.
std::string RaidGameTeamInfo::key(std::string_view what) const {
    // save() takes the empty name as a sign to write nothing. Otherwise team 0 is kept under
    // "RaidTeamNormal0" or "RaidTeamReinforce0".
    if (m_eRaidType == eRaidType::NONE) return "";
    return (m_eRaidType == eRaidType::NORMAL ? "RaidTeamNormal" : "RaidTeamReinforce") + std::string(what);
}

void RaidGameTeamInfo::save(std::string_view what, std::string_view text) const {
    if (const std::string name = key(what); !name.empty()) keepTeam(name, text);
}

void RaidGameTeamInfo::LoadTeam() {
    m_TeamLeader = serialsFromText(keptTeam(key("Leader")));
    // The kept text may hold fewer serials or none; the loop below indexes all three, so missing
    // ones become 0.
    m_TeamLeader.resize(teamCount);
    for (int team = 0; team < teamCount; ++team) {
        m_TeamMemberData[team].fill(serialsFromText(keptTeam(key(std::to_string(team)))));
        // Lost characters go first, so that the leader is chosen from those who remain. Loading
        // writes nothing back to the device.
        UpdateTeamEmptySlot(team);
        m_TeamLeader[team] = m_TeamMemberData[team].leader(m_TeamLeader[team]);
    }
}

// The order matters: clean the places, save them, then pick the leader from them. The last step
// also saves the leaders, through SetLeader.
void RaidGameTeamInfo::settle(int team) {
    UpdateTeamEmptySlot(team);
    SaveTeam(team);
    UpdateLeader(team);
}

void RaidGameTeamInfo::JoinRaidTeam(int team, std::vector<int64_t> serials) {
    if (!isTeam(team)) return;
    m_TeamMemberData[team].fill(std::move(serials));
    settle(team);
}

void RaidGameTeamInfo::RemoveRaidTeam(int team, int64_t serial) {
    if (!isTeam(team)) return;
    m_TeamMemberData[team].remove(serial);
    settle(team);
}

void RaidGameTeamInfo::ResetTeamMember() {
    for (int team = 0; team < teamCount; ++team) ResetTeamMember(team);
}

void RaidGameTeamInfo::RefreshTeamMember() {
    for (int team = 0; team < teamCount; ++team) settle(team);
}

SkillTeamInfo RaidGameTeamInfo::TEAM_SKILL() {
    // A missing entry, text that is no number and 0 all count as no choice. The default is then
    // stored as well, so this getter can write to the device.
    const int chosen = engine::parseNumber<int>(keptTeam(key("Skill"))).value_or(0);
    if (chosen != 0) return SkillTeamInfo(chosen);
    SetTeamSkill(SkillTeamInfo::defaultId());
    return SkillTeamInfo(SkillTeamInfo::defaultId());
}

void RaidGameTeamInfo::SetTeamSkill(int id) { SaveTeamSkill(id); }

}  // namespace zorvane
