#pragma once

#include <string>

#include "game/account/models/skill_team_info.h"
#include "game/account/models/team_places.h"
#include "game/account/models/team_sum_power.h"

namespace zorvane {

struct ResGetLeagueDefTeam;
struct UserTeam;

// A team as an editor has put it together.
struct UserTeamData {
    int TeamNo = 0;
    int64_t PlaceNo1 = 0, PlaceNo2 = 0, PlaceNo3 = 0, PlaceNo4 = 0, PlaceNo5 = 0;
    int64_t LeaderSn = 0;
};

// A team of five places. The server keeps who stands in it; its name and its skill are kept by the device alone.
class TeamCharacterInfoData {
public:
    TeamCharacterInfoData();
    explicit TeamCharacterInfoData(const UserTeam& record);
    explicit TeamCharacterInfoData(const UserTeamData& record);
    explicit TeamCharacterInfoData(const ResGetLeagueDefTeam& record);
    virtual ~TeamCharacterInfoData() = default;

    int TeamNo = 0;  // from 1; 0 for a team without a number
    int64_t LeaderSn = 0;
    int64_t SupportSn = 0;
    TeamSumPower TeamSnumPowerData;

    // The serials by place. All changes go through the operations below.
    const std::vector<int64_t>& m_PlaceSnNo() const { return m_places.serials(); }
    int GetTeamCharacterCount() const { return m_places.count(); }
    bool hasMember(int64_t serial) const { return m_places.has(serial); }
    // None for an empty place and past the end.
    virtual UserCharacterPtr GetCharacterInfoByPosition(int place) const;
    int GetCharacterId(int place) const;

    // Closes the gaps between the members and sums up their battle power, after any of them has changed.
    void UpdateData();
    void UpdateDataPlaceSnNo() { m_places.closeGaps(); }
    void UpdateData_BattlePower();

    // Members are recognised by the person that they show: there are several characters of one person.
    int GetPositionNum(const UserCharacterPtr& character) const;  // -1: nobody
    void JoinTeam(int place, const UserCharacterPtr& character);
    void ReleaseTeam(const UserCharacterPtr& character);
    void ReleaseTeamByPosition(int place);
    void RelaseTeamByPosition(int place) { ReleaseTeamByPosition(place); }
    bool IsFullChargeInSide() const;  // the four places on the court are taken
    // Moves a member; whoever stands at the target takes its place. The fifth place is open only while the others are
    // taken.
    bool ChangePosition(int place, int target);

    std::string GetTeamName() const;
    void SetTeamName(std::string_view name);
    std::string LoadTeamName() const;  // "" until the player has given one
    SkillTeamInfo TEAM_SKILL();
    void SetTeamSkill(int id);
    void SetTeamSkill(const SkillTeamInfo& skill) { SetTeamSkill(skill.TABLE()->Id); }

    void DebugLogTeamPlace(std::string_view title) const;

protected:
    TeamPlaces m_places;

private:
    std::string nameKey() const;
    void SaveTeamName(std::string_view name) const;
};

}  // namespace zorvane
