/*
 * Joins the server's collection records with the game's tables into a book of pages, and tells
 * which rewards wait. CollectionDataUpdate() builds everything and has to run first; it files the
 * pages by team in _dicCollection, with entry 0 for the whole book. Pages are shared between a
 * team and the book, so a flag changed through one shows in the other. The later updates find a
 * character's entries and set flags in place, without a rebuild.
 */
#include "game/app/state/collection_book.h"

#include "engine/base/lists.h"
#include "engine/base/numbers.h"
#include "engine/base/text.h"
#include "game/account/models/user_character_info.h"
#include "game/net/protocol/character_records.h"
#include "game/tables/character_records.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/window_manager/window_manager.h"

namespace zorvane {

namespace {

using Characters = std::vector<CollectionBook::CollectionCharacter>;

// Flags that are missing are not set.
Characters readCharacters(const CharacterCollectionInfo& record) {
    // The three lists run side by side by position. Ids "11,12,13" with had "1,0" make 11 owned,
    // and 12 and 13 not.
    const std::vector<std::string> ids = engine::split(record.characterList, ",");
    const std::vector<std::string> had = engine::split(record.hasCharacterList, ",");
    const std::vector<std::string> rewarded = engine::split(record.rewardList, ",");
    const auto isSet = [](const std::vector<std::string>& flags, size_t i) {
        return i < flags.size() && flags[i] == "1";
    };
    Characters characters;
    // An id that is not a positive number is dropped, but its position still counts, so the flags
    // of the ids after it stay in line.
    for (size_t i = 0; i < ids.size(); ++i)
        if (const int id = engine::parseNumber<int>(ids[i]).value_or(0); id > 0)
            characters.push_back({id, isSet(had, i), isSet(rewarded, i)});
    return characters;
}

}  // namespace

int CollectionBook::CollectionCharData::collectedCount() const {
    return static_cast<int>(std::ranges::count_if(characterList, &CollectionCharacter::has));
}

bool CollectionBook::CollectionCharData::isRewardWaiting() const {
    return std::ranges::any_of(characterList, &CollectionCharacter::isRewardWaiting);
}

bool CollectionBook::CollectionTeamData::isMarkWaiting() const {
    // A team without a table row has no star goal and never waits. A reward of 0 means not yet
    // taken: with a goal of 30, 30 stars are enough.
    return TABLE && reward == 0 && collectionStar >= TABLE->CollectionStar;
}

bool CollectionBook::CollectionTeamData::isRewardWaiting() const {
    return isMarkWaiting() || std::ranges::any_of(listChar, &CollectionCharData::isRewardWaiting);
}

void CollectionBook::CollectionDataUpdate(const std::vector<TeamCollectionInfo>& teams,
                                          const std::vector<CharacterCollectionInfo>& characters) {
    // The teams are made anew, so pointers from getCollectionTeamData() do not survive this call.
    _dicCollection.clear();
    for (const TeamCollectionInfo& team : teams)
        _dicCollection[team.teamId] = {
            team.teamId, team.collectionStar, team.reward, tables().GetCollectionTeamData(team.teamId), {}};

    std::unordered_map<int, const CharacterCollectionInfo*> records;
    // Keeps the first record of a repeated collection id, whereas a repeated team id above keeps
    // the last. The pointers lead into `characters` and are used only during this call.
    for (const CharacterCollectionInfo& record : characters) records.try_emplace(record.collectionId, &record);
    CollectionTeamData book;
    // The table leads, so a team's pages stand in table order. A row is left out if the player has
    // no record of it or of its team.
    for (const auto& row : tables().GetTableData<TABLEDATA::JCollectionData>()) {
        const auto record = records.find(row->Id);
        CollectionTeamData* team = getCollectionTeamData(row->TeamId);
        if (record == records.end() || !team) continue;
        team->listChar.push_back(
            std::make_shared<CollectionCharData>(CollectionCharData{row->Id, readCharacters(*record->second), row}));
        // The same page, not a copy: this is what keeps the book and the team alike.
        book.listChar.push_back(team->listChar.back());
    }
    // The minus puts the highest rarity first, while team and id rise: rarity 5 of team 2 comes
    // before rarity 4 of team 1.
    std::ranges::stable_sort(book.listChar, {}, [](const auto& page) {
        return std::tuple(-page->TABLE->Rarity, page->TABLE->TeamId, page->TABLE->Id);
    });
    // Stored last, so it takes the place of a team record with id 0. No table row is set for it.
    _dicCollection[0] = std::move(book);
}

CollectionBook::CollectionTeamData* CollectionBook::getCollectionTeamData(int teamId) {
    const auto team = _dicCollection.find(teamId);
    return team == _dicCollection.end() ? nullptr : &team->second;
}

bool CollectionBook::isCollectionReward() const {
    // The test of TABLE passes over the whole book, whose pages are reached through their teams
    // anyway.
    return std::ranges::any_of(_dicCollection,
                               [](const auto& team) { return team.second.TABLE && team.second.isRewardWaiting(); });
}

std::vector<CollectionCharacterReward> CollectionBook::CollectionRewardCharList() const {
    std::vector<CollectionCharacterReward> rewards;
    // Going by the team table gives the rewards in its order and leaves out entry 0 unless the
    // table has such a row. Team mark rewards are not part of this list.
    for (const auto& row : tables().GetTableData<TABLEDATA::JCollectionTeam>()) {
        const auto team = _dicCollection.find(row->Id);
        if (team == _dicCollection.end()) continue;
        for (const auto& page : team->second.listChar) {
            CollectionCharacterReward reward{page->collectionId, {}};
            for (const CollectionCharacter& character : page->characterList)
                if (character.isRewardWaiting()) reward.characterId.push_back(character.id);
            if (!reward.characterId.empty()) rewards.push_back(std::move(reward));
        }
    }
    return rewards;
}

// `character` must hold a row, since it is dereferenced at once.
void CollectionBook::CollectCharHasUpdate(const Row<JCharacterData>& character) {
    // exchange() returns the old flag, so stars are added only when a character turns from missing
    // to owned. A team with 10 stars goes to 13 for a character of grade 3, and a second call
    // leaves it at 13. A character shown on two pages counts on each.
    for (CollectionCharacter* shown : find(*character))
        if (!std::exchange(shown->has, true)) _dicCollection[character->TeamId].collectionStar += character->Grade;
}

void CollectionBook::CollectCharHasUpdate(const UserCharacterInfo& character) {
    CollectCharHasUpdate(character.m_refCharacterTableData);
}

void CollectionBook::CollectCharHasUpdate(int characterId) {
    CollectCharHasUpdate(tables().GetCharacterData(characterId));
}

void CollectionBook::CollectCharRewardUpdate(const Row<JCharacterData>& character) {
    // Only the character's own reward is marked; the team's stars and mark reward stay as they
    // are.
    for (CollectionCharacter* shown : find(*character)) shown->isRewarded = true;
}

void CollectionBook::CollectCharRewardUpdate(const UserCharacterInfo& character) {
    CollectCharRewardUpdate(character.m_refCharacterTableData);
}

void CollectionBook::CollectCharRewardUpdate(int characterId) {
    CollectCharRewardUpdate(tables().GetCharacterData(characterId));
    // Only this overload refreshes the windows' button; after the other two that is left to the
    // caller.
    windows().UpdateNaviButton();
}

// Repeated marks are kept once. isMarkWaiting() goes by the team's reward and does not look here.
void CollectionBook::TeamMarkUpdate(int mark) { engine::addOnce(TeamMark, mark); }

std::vector<CollectionBook::CollectionCharacter*> CollectionBook::find(const JCharacterData& character) {
    std::vector<CollectionCharacter*> found;
    // Team 0 is turned away because that key holds the whole book, not a team.
    const CollectionTeamData* team = character.TeamId ? getCollectionTeamData(character.TeamId) : nullptr;
    if (!team) return found;
    for (const auto& page : team->listChar)
        for (CollectionCharacter& shown : page->characterList)
            if (shown.id == character.Id) found.push_back(&shown);
    return found;
}

}  // namespace zorvane
