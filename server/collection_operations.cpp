/*
 * Builds the collection reply from the tables, marking the characters that the player owns now or
 * has in the collected list.
 */
#include "game/net/protocol/character_records.h"
#include "game/tables/character_records.h"
#include "server/operations.h"

namespace server {

namespace {

bool hasHad(Player& player, int characterId) {
    return std::ranges::count(player.collected, characterId) > 0 ||
           findBy(player.characters, &UserCharacter::characterId, characterId);
}

ResponseResult list(Call& call, const ReqCollectionList&, ResCollectionList& reply) {
    for (const JCollectionTeamData& team : call.tables.rows<JCollectionTeamData>("JCollectionTeam"))
        reply.teamCollectionList.push_back({.teamId = team.TeamId});
    // The teams are all in the reply by now, so findBy can reach them, and its pointers hold
    // because that list no longer grows.
    for (const JCollectionDataData& row : call.tables.rows<JCollectionDataData>("JCollectionData")) {
        TeamCollectionInfo* team = findBy(reply.teamCollectionList, &TeamCollectionInfo::teamId, row.TeamId);
        CharacterCollectionInfo page{.collectionId = row.Id};
        for (const int characterId : row.CollectionSlot) {
            const bool had = hasHad(call.player, characterId);
            // The three strings run in step, each entry closed by a comma: slots 101 and 102 with
            // only the first had give "101,102,", "1,0," and "0,0,".
            page.characterList += std::to_string(characterId) + ",";
            page.hasCharacterList += had ? "1," : "0,";
            page.rewardList += "0,";
            const auto* character = call.tables.find<JCharacterData>("JCharacter", characterId);
            // A slot whose team or character row is missing still appears on the page but adds no
            // stars.
            if (had && team && character) team->collectionStar += character->Grade;
        }
        reply.characterCollectionList.push_back(std::move(page));
    }
    return ResponseResult::OK;
}

}  // namespace

void addCollectionOperations(Operations& operations) {
    operations.add<Protocol::CollectionList>(list);
}

}  // namespace server
