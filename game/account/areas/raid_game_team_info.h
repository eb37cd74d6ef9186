#pragma once

#include <array>
#include <string>

#include "engine/base/dates.h"
#include "game/account/models/skill_team_info.h"
#include "game/account/models/team_places.h"
#include "game/tables/row.h"

namespace zorvane {

struct JRaidStadiumData;
struct JRaidStageData;
struct RaidStage;

// How many teams take part: one, or three after each other.
ENUM(eRaidType, NONE = 0, NORMAL = 1, REINFORCE = 2)

// The raid that the player prepares: its stage, and three teams of five places with a leader each. Only the device
// keeps the teams, for each type of raid its own.
class RaidGameTeamInfo {
public:
    static constexpr int teamCount = 3;

    RaidGameTeamInfo();
    ~RaidGameTeamInfo();

    const Row<JRaidStageData>& TABLE_STAGE() const { return m_Table_Stage; }
    const Row<JRaidStadiumData>& TABLE_STADIUM() const { return m_Table_Stadium; }
    int Rank() const { return m_Rank; }
    eRaidType RAID_TYPE() const { return m_eRaidType; }
    // Picks a stage and loads the teams for it.
    void SetRaidStageData(int stageId, int rank);

    int reinforceRaidOpen = 0;       // 1: open
    engine::Ticks RaidTime;          // when the reinforced raid opens or closes next, by the server's clock
    bool IS_SERVER_CONNECT() const;  // that time has passed: ask again
    std::vector<RaidStage> RaidStageList;
    void UpdateRaidStageData(int stageId, int rank);

    std::vector<UserCharacters> TeamMemberData() const;  // by place; some are none
    int BATTLE_POINT() const;                            // of all teams
    int64_t GetLeader(int team) const;
    void SetLeader(int team, int64_t serial);

    void LoadTeam();
    void SaveTeam(int team) const;
    void SaveLeader() const;
    void JoinRaidTeam(int team, std::vector<int64_t> serials);
    void RemoveRaidTeam(int team, int64_t serial);
    void ResetTeamMember(int team) { JoinRaidTeam(team, {}); }
    void ResetTeamMember();
    void RefreshTeamMember();  // once the player has lost characters

    SkillTeamInfo TEAM_SKILL();  // one for all teams
    void SetTeamSkill(int id);
    void SetTeamSkill(const SkillTeamInfo& skill) { SetTeamSkill(skill.TABLE()->Id); }

private:
    std::string key(std::string_view what) const;
    void save(std::string_view what, std::string_view text) const;
    void SaveTeamSkill(int id) const { save("Skill", std::to_string(id)); }
    void settle(int team);
    void UpdateTeamEmptySlot(int team) { m_TeamMemberData[team].removeLost(); }
    void UpdateLeader(int team) { SetLeader(team, m_TeamMemberData[team].leader(m_TeamLeader[team])); }

    Row<JRaidStageData> m_Table_Stage;
    Row<JRaidStadiumData> m_Table_Stadium;
    int m_Rank = 0;
    eRaidType m_eRaidType = eRaidType::NORMAL;
    std::vector<TeamPlaces> m_TeamMemberData{teamCount, TeamPlaces(5)};
    std::vector<int64_t> m_TeamLeader = std::vector<int64_t>(teamCount);
};

}  // namespace zorvane
