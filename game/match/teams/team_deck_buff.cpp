/*
 * Picks the catalogue entries whose condition a line-up meets and sums their stats into one sheet
 * for the team and one for its opponent. Rows of characters and enemies are first merged into one
 * LineUp, which yields the count per team and the list of persons. Both lookups then filter a copy
 * of the shared static catalogue through CheckCondition_Filter, so their answer depends on what
 * that list holds at the time. cTeamDeckBuff::SetData drives it: clear, look up by team, look up
 * by persons, then sum.
 */
#include "game/match/teams/team_deck_buff.h"

#include "engine/base/lists.h"
#include "game/account/models/user_character_info.h"
#include "game/match/teams/line_up.h"
#include "game/tables/character_records.h"

namespace zorvane {

using Entry = TeamDeckBuffTableStruct;

namespace {

LineUp lineUpOf(const Rows<JCharacterData>& characters, const Rows<JEnemyData>& enemies) {
    LineUp lineUp;
    for (const auto& row : characters) lineUp.add(row->Id, row->TeamId, row->CharPersonId);
    for (const auto& row : enemies) lineUp.add(row->Id, row->TeamId, row->CharPersonId);
    return lineUp;
}

// Copies the list of shared pointers and drops what does not fit, so the catalogue itself stays as
// it was and its order is kept.
TeamDeckBuffs entriesThat(const auto& fits) {
    TeamDeckBuffs entries = zvTeamDataUtil::stTeamDeckBuffDataList;
    std::erase_if(entries, [&](const auto& entry) { return !fits(*entry); });
    return entries;
}

}  // namespace

bool Entry::CheckCondition_Filter(int inTeamId, int inCount) const {
    // The count must match exactly: an entry for 3 characters of a team is not met by 4.
    return curFilterType == eFilterType::TeamCount && inTeamId == teamNo && inCount == charCount;
}

bool Entry::CheckCondition_Filter(const std::vector<int>& inPersonIds) const {
    return curFilterType == eFilterType::Person && LineUp{{}, inPersonIds}.fieldsAll(checkCharPersonIdList);
}

bool Entry::CheckCondition_Filter(const Rows<JCharacterData>& inCharacters) const {
    std::vector<int> persons;
    // A person id of 0 can still get into the list, but it meets no condition, since fieldsAll
    // accepts only ids above 0.
    for (const auto& row : inCharacters)
        if (row->Id != 0) persons.push_back(row->CharPersonId);
    return CheckCondition_Filter(persons);
}

TeamDeckBuffs zvTeamDataUtil::stTeamDeckBuffDataList_TeamCount() {
    return entriesThat([](const Entry& entry) { return entry.curFilterType == Entry::eFilterType::TeamCount; });
}

TeamDeckBuffs zvTeamDataUtil::stTeamDeckBuffDataList_Person() {
    return entriesThat([](const Entry& entry) { return entry.curFilterType == Entry::eFilterType::Person; });
}

std::map<int, TeamDeckBuffs> zvTeamDataUtil::stTeamDeckBuffDataTable_TeamCount() {
    std::map<int, TeamDeckBuffs> table;
    for (const auto& entry : stTeamDeckBuffDataList_TeamCount()) table[entry->teamNo].push_back(entry);
    return table;
}

std::map<int, TeamDeckBuffs> zvTeamDataUtil::stTeamDeckBuffDataTable_Person() {
    std::map<int, TeamDeckBuffs> table;
    // An entry for persons 5 and 9 is filed under both keys, as the same shared object.
    for (const auto& entry : stTeamDeckBuffDataList_Person())
        for (const int person : entry->checkCharPersonIdList) table[person].push_back(entry);
    return table;
}

TeamDeckBuffs zvTeamDataUtil::GetTeamDeckBuffTableDataList_TeamCount(const Rows<JCharacterData>& inCharacters,
                                                                     const Rows<JEnemyData>& inEnemies) {
    TeamDeckBuffs earned;
    // Characters and enemies of a team count together, and an id counts once: characters 11 and 12
    // with an enemy 12 of the same team make 2.
    for (const LineUp::Share& share : lineUpOf(inCharacters, inEnemies).teams)
        engine::append(earned, entriesThat([&](const Entry& entry) {
                           return entry.CheckCondition_Filter(share.teamId, share.count());
                       }));
    return earned;
}

TeamDeckBuffs zvTeamDataUtil::GetTeamDeckBuffTableDataList_Person(const Rows<JCharacterData>& inCharacters,
                                                                  const Rows<JEnemyData>& inEnemies) {
    const std::vector<int> persons = lineUpOf(inCharacters, inEnemies).personIds;
    return entriesThat([&](const Entry& entry) { return entry.CheckCondition_Filter(persons); });
}

void cTeamDeckBuff::Clear() {
    teamDeckBuffDataList.clear();
    statData = {};
}

void cTeamDeckBuff::SetData(const UserCharacters& inLineUp) {
    Rows<JCharacterData> characters;
    Rows<JEnemyData> enemies;
    for (const UserCharacterPtr& member : inLineUp) {
        if (!member || member->IsNullOrEmpty()) continue;
        // A bot that has no enemy row is counted by its character row instead.
        if (member->m_IsBot && member->m_refEnemyDataTableData)
            enemies.push_back(member->m_refEnemyDataTableData);
        else
            characters.push_back(member->m_refCharacterTableData);
    }
    SetData(characters, enemies);
}

void cTeamDeckBuff::SetData(const Rows<JCharacterData>& inCharacters, const Rows<JEnemyData>& inEnemies) {
    Clear();
    teamDeckBuffDataList = zvTeamDataUtil::GetTeamDeckBuffTableDataList_TeamCount(inCharacters, inEnemies);
    engine::append(teamDeckBuffDataList, zvTeamDataUtil::GetTeamDeckBuffTableDataList_Person(inCharacters, inEnemies));
    UpdateData_stat();
}

void cTeamDeckBuff::UpdateData_stat() {
    if (IsNullOrEmpty()) return;
    // Both sheets start anew, so calling this again for the same entries does not add them twice.
    statData = enemyTeamStatData = {};
    for (const auto& entry : teamDeckBuffDataList) {
        if (entry->buffStatGroupObj->IsHasStat()) statData.AddStat(entry->buffStatGroupObj, false);
        if (entry->enemyTeamStatGroupObj->IsHasStat()) enemyTeamStatData.AddStat(entry->enemyTeamStatGroupObj, false);
    }
    statData.UpdateCurrentStat();
    enemyTeamStatData.UpdateCurrentStat();
}

}  // namespace zorvane
