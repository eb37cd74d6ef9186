/*
 * Keeps two records as bit flags: the grades in which each character of a team was had, and the
 * rewards taken for each collection type. A team's flags are held as text, so each save parses
 * them, sets a bit and writes the text again, and each query parses them anew. Characters reach
 * their team through the character table.
 */
#include "game/account/areas/zv_user_data_collection.h"

#include <bit>

#include "engine/base/format.h"
#include "game/account/models/team_places.h"
#include "game/tables/character_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

using Collection = zvUserData_Collection;

namespace {

// Grades 1 to 6 enter the sum. Higher bits can be stored, since bit() reaches up to 31, but are
// not counted.
constexpr unsigned kCountedGrades = 0b111111;

// Of a number that counts from 1.
int bit(int number) { return number >= 1 && number < 32 ? 1 << (number - 1) : 0; }

}  // namespace

// The text must already have a place for the id; it is not lengthened. In "0,4", id 2 with grade 1
// turns the 4 into 5, which gives "0,5".
void Collection::cCollectionData::saveCharacterTeamCollection(int collectionID, int grade) {
    std::vector<int64_t> flags = serialsFromText(m_FlagsValue);
    if (collectionID < 1 || collectionID > std::ssize(flags)) return;
    // A grade outside 1 to 31 gives no bit, so the flags stay as they were.
    flags[collectionID - 1] |= bit(grade);
    m_FlagsValue = serialsToText(flags);
}

std::string Collection::cCollectionData::name() const {
    return engine::format("[{0}][{1}][{2}]", m_TeamNumber, GetUIText(tables().GetTeamMarkData(m_TeamNumber)->NameId),
                          m_FlagsValue);
}

void Collection::cCollectionRewardData::saveCollectionBookReward(int collectionTypeNum) {
    Reward |= bit(collectionTypeNum);
}

Collection::cCollectionData* Collection::cCharacterTeamCollectionMng::GetTeamCharacterCollectionData(int team) {
    const auto found = Dic_ClientData_TeamCollection.find(team);
    return found == Dic_ClientData_TeamCollection.end() ? nullptr : &found->second;
}

const Collection::cCollectionRewardData* Collection::cCharacterTeamCollectionMng::GetCollectionRewardData(
    int type) const {
    const auto found = Dic_CollectionRewardData.find(type);
    return found == Dic_CollectionRewardData.end() ? nullptr : &found->second;
}

int Collection::cCharacterTeamCollectionMng::GetCharacterCollectingSumCount() const {
    // Every grade counts by itself: a character had in grades 1 and 3 has the flags 5 and adds 2.
    int count = 0;
    for (const auto& [number, team] : Dic_ClientData_TeamCollection)
        for (const int64_t grades : serialsFromText(team.m_FlagsValue))
            count += std::popcount(static_cast<unsigned>(grades) & kCountedGrades);
    return count;
}

void Collection::cCharacterTeamCollectionMng::SetCollectionRewardData(std::span<const CollectionBookInfo> list) {
    for (const CollectionBookInfo& data : list) SetCollectionRewardData(data);
}

void Collection::cCharacterTeamCollectionMng::SetCollection(int type, int collectionTypeNum) {
    // Makes sure that an entry with its type set exists before operator[] reaches for it. A held
    // one keeps its bits: Reward 1 and number 3 give 5.
    SetCollectionRewardData(CollectionBookInfo{type});
    Dic_CollectionRewardData[type].saveCollectionBookReward(collectionTypeNum);
}

bool Collection::isGetCharacterCollectionValue(int teamNo, int collectionID, int grade) {
    const cCollectionData* team = CharacterTeamCollectionMng.GetTeamCharacterCollectionData(teamNo);
    if (!team) return false;
    const std::vector<int64_t> flags = serialsFromText(team->m_FlagsValue);
    // The range is checked before the index is used. A grade without a bit answers false.
    return collectionID >= 1 && collectionID <= std::ssize(flags) && flags[collectionID - 1] & bit(grade);
}

// Does nothing for a character whose team is not held.
void Collection::SetCharacterTeamCollection(int charID) {
    const Row<JCharacterData> row = tables().GetCharacterData(charID);
    if (cCollectionData* team = CharacterTeamCollectionMng.GetTeamCharacterCollectionData(row->TeamId))
        team->saveCharacterTeamCollection(row->CollectionId, row->Grade);
}

}  // namespace zorvane
