#pragma once

// Which buffs a team brings, the player's or an enemy's, and the texts that describe them. What they do is the match's
// business.

#include <string>
#include <vector>

#include "game/account/owned.h"
#include "game/tables/row.h"

namespace zorvane {

struct JEnemyData;
struct JPersonalCombinationData;
struct JTeamCombinationData;

struct TeamMember {
    int teamId = 0;
    int personId = 0;
    int skillGroupId = 0;
    int leaderSkillLevel = 0;
    std::string nameId = {};
    UserCharacterPtr character = {};  // none for one of the enemy table
    int enemyId = 0;
};
using TeamMembers = std::vector<TeamMember>;

// Both pass over what is missing.
TeamMembers teamMembers(const UserCharacters& characters);
TeamMembers enemyMembers(const std::vector<int>& enemyIds);

struct TeamBuff {
    enum class Kind { None = 0, TeamMark = 1, LeaderPassive = 2, TeamBuff = 3, PersonalBuff = 4, DoubleShot = 5 };

    Kind kind = Kind::None;
    std::string name, description, icon;  // empty where the tables have no skill for it
    TeamMembers members = {};             // those who bring it
    Row<JTeamCombinationData> teamRow = {};
    Row<JPersonalCombinationData> personalRow = {};
};
using TeamBuffs = std::vector<TeamBuff>;

// Each rule appends what it finds.
void AddTeamMark(TeamBuffs& buffs, int markId);
void AddLeaderPassive(TeamBuffs& buffs, int64_t leaderSn);                // of the account; 0 is nobody
void AddLeaderPassiveAway(TeamBuffs& buffs, const TeamMembers& members);  // the first one leads
// For exactly so many members of one team, not for at least so many.
void AddTeamBuff(TeamBuffs& buffs, const TeamMembers& members);
// A row that names nobody is met by every team.
void AddPersonalBuff(TeamBuffs& buffs, const TeamMembers& members);
// A member's partners are looked for from the member on, never before it.
void AddDoubleShot(TeamBuffs& buffs, const TeamMembers& members);

// An enemy team's buffs follow the same rules.
inline void AddTeamMarkAway(TeamBuffs& buffs, int markId) { AddTeamMark(buffs, markId); }
inline void AddTeamBuffAway(TeamBuffs& buffs, const TeamMembers& members) { AddTeamBuff(buffs, members); }
inline void AddPersonalBuffAway(TeamBuffs& buffs, const TeamMembers& members) { AddPersonalBuff(buffs, members); }
inline void AddDoubleShotAway(TeamBuffs& buffs, const TeamMembers& members) { AddDoubleShot(buffs, members); }

// What a team brings with so many of its players, the fewest first.
Rows<JTeamCombinationData> teamCombinations(int teamId);

// Of the first common skill of the group, at level 1.
std::string buffDescription(int skillGroupId);

}  // namespace zorvane
