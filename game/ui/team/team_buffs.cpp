/*
 * Works out which buffs a team brings, with their texts. Characters of the account and rows of the
 * enemy table are first reduced to the same TeamMember values, so the combination rules work alike
 * for both. Each Add function applies one rule and appends to the caller's list, so the order of
 * the calls is the order of the buffs.
 */
#include "game/ui/team/team_buffs.h"

#include "game/account/models/user_character_info.h"
#include "game/account/skill_rows.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/widgets/cards/skill_thumbnail.h"

namespace zorvane {

using Kind = TeamBuff::Kind;

namespace {

// Skill group 12 asks for the id 1241.
Row<JSkill_LeaderData> leaderSkillOf(const TeamMember& member) {
    return tables().GetSkill_LeaderData(member.skillGroupId * 100 + 41);
}

TeamBuff buffOf(Kind kind, const Row<JSkill_CommonData>& skill, TeamMembers members, int level = 1) {
    return {kind, skill ? GetUIText(skill->SkillNameId) : "", skillDescription(skill, level), skill->SkillIcon,
            std::move(members)};
}

// The description follows the leader's own skill level, while the skill's name gives way to one
// title shared by all leader passives.
TeamBuff leaderBuff(const TeamMember& leader) {
    TeamBuff buff = buffOf(Kind::LeaderPassive, leaderSkillOf(leader), {leader}, leader.leaderSkillLevel);
    buff.name = GetUIText("Player_Skill_LeaderPassiveSkill");
    return buff;
}

// The first member for each person that the row names and the team has.
TeamMembers membersNamedBy(const JPersonalCombinationData& row, const TeamMembers& members) {
    TeamMembers named;
    // Going by the row puts the result in the row's order, and ids that are not positive are
    // skipped. A row of 7, 9, 0 and a team of 9, 7, 7 give the first 7 and then the 9.
    for (const int person : row.PersonId)
        if (const auto member = std::ranges::find(members, person, &TeamMember::personId);
            person > 0 && member != members.end())
            named.push_back(*member);
    return named;
}

}  // namespace

TeamMembers teamMembers(const UserCharacters& characters) {
    TeamMembers members;
    for (const UserCharacterPtr& character : characters) {
        // Skipped characters leave no gap, so an index in the result is not a place in the team.
        if (!character || !character->m_refCharacterTableData) continue;
        const JCharacterData& row = *character->m_refCharacterTableData;
        members.push_back(
            {row.TeamId, row.CharPersonId, row.SkillGroupId, character->LeaderSkillLevel, row.NameId, character});
    }
    return members;
}

// The enemy's id is kept in place of a character, and its SkillLevel serves as the leader skill's
// level. An id listed twice gives two members.
TeamMembers enemyMembers(const std::vector<int>& enemyIds) {
    TeamMembers members;
    for (const int id : enemyIds)
        if (const Row<JEnemyData> row = tables().GetEnemyData(id))
            members.push_back(
                {row->TeamId, row->CharPersonId, row->SkillGroupId, row->SkillLevel, row->NameId, {}, id});
    return members;
}

void AddTeamMark(TeamBuffs& buffs, int markId) {
    if (const Row<JTeamMarkData> mark = tables().GetTeamMarkData(markId))
        buffs.push_back({Kind::TeamMark, GetUIText(mark->NameId),
                         skillDescription(mainSkillOfGroup(mark->SkillGroupId)), mark->IconName});
}

void AddLeaderPassive(TeamBuffs& buffs, int64_t leaderSn) {
    if (leaderSn == 0) return;
    const TeamMembers leader = teamMembers({account().userData.GetUserCharacter(leaderSn)});
    // The buff is appended even when no usable character is found; a blank member then stands in
    // for the leader.
    buffs.push_back(leaderBuff(leader.empty() ? TeamMember() : leader.front()));
}

void AddLeaderPassiveAway(TeamBuffs& buffs, const TeamMembers& members) {
    // Unlike the rule for the account's leader, this adds nothing when the leader has no skill
    // row.
    if (!members.empty() && leaderSkillOf(members.front())) buffs.push_back(leaderBuff(members.front()));
}

void AddTeamBuff(TeamBuffs& buffs, const TeamMembers& members) {
    TeamMembers left = members;
    while (!left.empty()) {
        const int teamId = left.front().teamId;
        // The partition moves the other teams to the front and answers the tail, which holds the
        // mates in their old order. Teams 3, 5, 3 give two mates of team 3 and leave the 5 for the
        // next round. Erasing the mates each time is what ends the loop.
        const auto mates =
            std::ranges::stable_partition(left, [=](const TeamMember& one) { return one.teamId != teamId; });
        const auto row = tables().first<TABLEDATA::JTeamCombination>("TeamId,NumberOfPeople", teamId,
                                                                     static_cast<int>(mates.size()));
        if (const auto skill = tables().GetSkill_CommonData(row->SkillGroupId * 10 + 1); row && skill)
            buffs.emplace_back(buffOf(Kind::TeamBuff, skill, {mates.begin(), mates.end()})).teamRow = row;
        left.erase(mates.begin(), mates.end());
    }
}

void AddPersonalBuff(TeamBuffs& buffs, const TeamMembers& members) {
    for (const Row<JPersonalCombinationData>& row : tables().GetTableData<TABLEDATA::JPersonalCombination>()) {
        const auto persons = std::ranges::count_if(row->PersonId, [](int person) { return person > 0; });
        // Every positive id of the row must be found. With 7, 9, 0 that is two persons, so a team
        // that has only the 7 is passed over.
        if (std::ssize(membersNamedBy(*row, members)) < persons) continue;
        // Rows of one skill group are all shown as the first of them. That row may name other
        // persons than the one just met, so the members are looked up again.
        const auto shown = tables().first<TABLEDATA::JPersonalCombination>("SkillGroupId", row->SkillGroupId);
        const Row<JSkill_CommonData> skill = firstSkillOfGroup(shown->SkillGroupId);
        TeamMembers named = skill ? membersNamedBy(*shown, members) : TeamMembers();
        buffs.emplace_back(buffOf(Kind::PersonalBuff, skill, std::move(named))).personalRow = shown;
    }
}

void AddDoubleShot(TeamBuffs& buffs, const TeamMembers& members) {
    for (auto member = members.begin(); member != members.end(); ++member) {
        // Skill group 12 asks for the id 1251.
        const Row<JSkill_DoubleData> skill = tables().GetSkill_DoubleData(member->skillGroupId * 100 + 51);
        // Each match adds a buff of its own, so one member can bring several. As the search starts
        // at the member itself, a skill that names its owner's person pairs the member with
        // itself.
        for (const int person : skill->DoubleShotChar)
            for (auto partner = member; partner != members.end(); ++partner)
                if (partner->personId == person) buffs.push_back(buffOf(Kind::DoubleShot, skill, {*member, *partner}));
    }
}

Rows<JTeamCombinationData> teamCombinations(int teamId) {
    const auto people = [](const Row<JTeamCombinationData>& row) { return row->NumberOfPeople; };
    Rows<JTeamCombinationData> rows = tables().all<TABLEDATA::JTeamCombination>("TeamId", teamId);
    // unique drops only neighbours, so the rows must be sorted first; the stable sort keeps the
    // earliest row of each number. Numbers 3, 2, 3 come out as 2, 3.
    std::ranges::stable_sort(rows, {}, people);
    const auto repeated = std::ranges::unique(rows, {}, people);
    rows.erase(repeated.begin(), repeated.end());
    return rows;
}

std::string buffDescription(int skillGroupId) { return skillDescription(firstSkillOfGroup(skillGroupId)); }

}  // namespace zorvane
