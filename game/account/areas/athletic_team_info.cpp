/*
 * Manages a team, its leader and its mark, and keeps them as text between runs. Changes to the
 * members end in RefreshTeamMember(), which drops lost characters, saves the serials and then
 * settles the leader. Loading takes the same order but saves nothing.
 */
#include "game/account/areas/athletic_team_info.h"

#include "engine/base/format.h"
#include "engine/base/numbers.h"
#include "engine/device/device.h"
#include "game/account/models/kept_teams.h"
#include "game/account/models/team_sum_power.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"

namespace zorvane {

namespace {

constexpr std::string_view KeyTeam = "AthleticTeam", KeyTeamLeader = "AthleticTeamLeader",
                           m_keyTeamMark = "keyAthleticTeamMark_{0}";
constexpr int kUsualMark = 100;

engine::Settings& stored() { return engine::device().settings; }

// The friend code is part of the key, so accounts on one device do not share a mark. It has to be
// known before a mark is read or written.
std::string markKey() { return engine::format(m_keyTeamMark, account().userData.teamInfoData.friendCode); }

}  // namespace

int AthleticTeamInfo::BATTLE_POINT() const { return TeamSumPower(TeamMemberData()).battlePower; }

void AthleticTeamInfo::SetTeamLeader(int64_t serial) {
    m_TeamLeader = serial;
    SaveLeader();
}

void AthleticTeamInfo::SaveLeader() const { keepTeam(KeyTeamLeader, std::to_string(m_TeamLeader)); }

void AthleticTeamInfo::SaveTeam() const { keepTeam(KeyTeam, serialsToText(m_team.serials()) + ","); }

// A missing or unreadable text counts as 0.
int AthleticTeamInfo::GetTeamMark() const { return engine::parseNumber<int>(stored().getText(markKey())).value_or(0); }

// Anything below 1 gives the usual mark: 0 becomes 100, while 3 stays 3.
int AthleticTeamInfo::TEAM_MARK() const { return GetTeamMark() < 1 ? kUsualMark : GetTeamMark(); }

void AthleticTeamInfo::SetTeamMark(int mark) { stored().setText(markKey(), std::to_string(mark)); }

void AthleticTeamInfo::LoadTeam() {
    m_team.fill(serialsFromText(keptTeam(KeyTeam)));
    UpdateTeamEmptySlot();
    LoadLeader();
}

void AthleticTeamInfo::LoadLeader() {
    // The kept serial is only a proposal that the team settles, so the places must be filled
    // before this. The member is set directly, because SetTeamLeader() would write to the device.
    m_TeamLeader = m_team.leader(engine::parseNumber<int64_t>(keptTeam(KeyTeamLeader)).value_or(0));
}

void AthleticTeamInfo::JoinTeam(std::vector<int64_t> serials) {
    m_team.fill(std::move(serials));
    RefreshTeamMember();
}

void AthleticTeamInfo::RemoveTeam(int64_t serial) {
    m_team.remove(serial);
    RefreshTeamMember();
}

void AthleticTeamInfo::RefreshTeamMember() {
    // Lost characters go first; otherwise they would be saved with the team and could still be
    // considered for leader.
    UpdateTeamEmptySlot();
    SaveTeam();
    UpdateLeader();
}

}  // namespace zorvane
