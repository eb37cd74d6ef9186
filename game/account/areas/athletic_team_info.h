#pragma once

#include "game/account/models/team_places.h"

namespace zorvane {

// The player's team of six for athletic matches. Only the device keeps it; each account has its own mark there.
class AthleticTeamInfo {
public:
    UserCharacters TeamMemberData() const { return m_team.members(); }  // by place; some are none
    const std::vector<int64_t>& GetTeamSn() const { return m_team.serials(); }
    int BATTLE_POINT() const;
    int64_t TEAM_LEADER() const { return m_TeamLeader; }
    void SetTeamLeader(int64_t serial);
    int TEAM_MARK() const;
    int GetTeamMark() const;  // 0 until one was chosen
    void SetTeamMark(int mark);

    void LoadTeam();
    void JoinTeam(std::vector<int64_t> serials);
    void RemoveTeam(int64_t serial);
    void ResetTeamMember() { JoinTeam({}); }
    void RefreshTeamMember();  // once the player has lost characters

private:
    void SaveTeam() const;
    void SaveLeader() const;
    void LoadLeader();
    void UpdateTeamEmptySlot() { m_team.removeLost(); }
    void UpdateLeader() { SetTeamLeader(m_team.leader(m_TeamLeader)); }

    TeamPlaces m_team{6};
    int64_t m_TeamLeader = 0;
};

}  // namespace zorvane
