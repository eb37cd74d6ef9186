#pragma once

#include <string>

#include "game/account/models/skill_team_info.h"
#include "game/account/models/team_places.h"
#include "game/account/models/team_sum_power.h"

namespace zorvane {

struct ResGetLeagueDefTeam;
struct UserTeam;

// A team of five places. The server keeps who stands in it; its name and its skill are kept by the device alone.
class TeamCharacterInfoData {
public:
    TeamCharacterInfoData();
    explicit TeamCharacterInfoData(const UserTeam& record);  // one of the player's, or as an editor has put it together
    explicit TeamCharacterInfoData(const ResGetLeagueDefTeam& record);
    virtual ~TeamCharacterInfoData() = default;

    int TeamNo = 0;  // from 1; 0 for a team without a number
    int64_t LeaderSn = 0;
    int64_t SupportSn = 0;
    TeamSumPower TeamSnumPowerData;

    // The serials by place. All changes go through the operations below.
    const std::vector<int64_t>& m_PlaceSnNo() const { return m_places.serials(); }
    int GetTeamCharacterCount() const { return m_places.count(); }
    // None for an empty place and past the end.
    virtual UserCharacterPtr GetCharacterInfoByPosition(int place) const;
    int GetCharacterId(int place) const;

    // Closes the gaps between the members and sums up their battle power, after any of them has changed.
    void UpdateData();
    void UpdateData_BattlePower();

    // Members are recognised by the person that they show: there are several characters of one person.
    int GetPositionNum(const UserCharacterPtr& character) const;  // -1: nobody
    void JoinTeam(int place, const UserCharacterPtr& character);
    void ReleaseTeam(const UserCharacterPtr& character);
    void ReleaseTeamByPosition(int place);
    // Moves a member; whoever stands at the target takes its place. The fifth place is open only while the others are
    // taken.
    bool ChangePosition(int place, int target);

    std::string GetTeamName() const;
    void SetTeamName(std::string_view name);
    SkillTeamInfo TEAM_SKILL();
    void SetTeamSkill(int id);

    // Counts the changes to the places of all teams, so that an index over them knows when it is out of date.
    static int placeChanges() { return s_placeChanges; }

protected:
    TeamPlaces& changePlaces() {
        ++s_placeChanges;
        return m_places;
    }

private:
    bool isInsideFull() const;
    std::string nameKey() const;

    inline static int s_placeChanges = 0;
    TeamPlaces m_places;
};

}  // namespace zorvane
