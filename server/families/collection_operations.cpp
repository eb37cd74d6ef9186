/*
 * Shows how far a player's character collection has come and hands out its rewards, one for a
 * character and one for a team's total of grades. Both the listing and the claims rest on the same
 * test of whether the player has had a character, so what is shown as had is what can be claimed.
 * Claims are remembered in the player's collectionRewards, which the listing reads back, and a
 * team's reward is a mark added to the player's marks.
 */
#include "engine/base/lists.h"
#include "game/net/protocol/character_operations.h"
#include "game/tables/character_records.h"
#include "server/rules/rewards.h"

namespace server {

namespace {

// Either list is enough, so a character in collected still counts when it is no longer among the
// player's characters.
bool hasHad(Player& player, int characterId) {
    return engine::contains(player.collected, characterId) ||
           findBy(player.characters, &UserCharacter::characterId, characterId);
}

// The grades of all that the player has had of a team.
int starsOf(Call& call, int teamId) {
    int stars = 0;
    for (const JCollectionDataData& page : call.tables.rows<T::JCollectionData>()) {
        if (page.TeamId != teamId) continue;
        // Had characters of grades 3 and 5 beside one never had make 8 stars. A character in two
        // slots of the team counts twice, and an id without a character row adds nothing.
        for (const int characterId : page.CollectionSlot) {
            const auto* character = call.tables.find<T::JCharacter>(characterId);
            if (character && hasHad(call.player, characterId)) stars += character->Grade;
        }
    }
    return stars;
}

ResponseResult list(Call& call, const ReqCollectionList&, ResCollectionList& reply) {
    const CollectionRewards& taken = call.player.collectionRewards;
    for (const JCollectionTeamData& team : call.tables.rows<T::JCollectionTeam>()) {
        const bool isRewarded = engine::contains(taken.teams, team.TeamId) ||
                                engine::contains(call.player.marks, team.RewardTeamMark);  // such as the first day's
        reply.teamCollectionList.push_back({team.TeamId, starsOf(call, team.TeamId), isRewarded});
    }
    for (const JCollectionDataData& row : call.tables.rows<T::JCollectionData>()) {
        // The three strings run in parallel, one entry for each slot, with a comma after the last
        // too. Slots 11 and 12, of which only 11 was had and nothing is rewarded yet, give
        // "11,12,", "1,0," and "0,0,".
        CharacterCollectionInfo page{.collectionId = row.Id};
        for (const int characterId : row.CollectionSlot) {
            page.characterList += std::to_string(characterId) + ",";
            page.hasCharacterList += hasHad(call.player, characterId) ? "1," : "0,";
            page.rewardList += engine::contains(taken.characters, characterId) ? "1," : "0,";
        }
        reply.characterCollectionList.push_back(std::move(page));
    }
    return ResponseResult::OK;
}

ResponseResult rewardCharacter(Call& call, int characterId, RewardDatabase& given) {
    std::vector<int>& taken = call.player.collectionRewards.characters;
    const auto* character = call.tables.find<T::JCharacter>(characterId);
    if (!character || !hasHad(call.player, characterId)) return ResponseResult::CANT_FIND_CHARACTER_COLLECTION;
    // Claims are kept by character, not by page, so a character on two pages, or named twice in
    // one request, is rewarded once.
    if (engine::contains(taken, characterId)) return ResponseResult::ALREADY_COLLECTION_REWARD;
    for (const JCollectionRewardData& row : call.tables.rows<T::JCollectionReward>()) {
        // Rarity and grade must both match, and the first such row ends the search.
        if (row.Rarity != character->Rarity || row.Grade != character->Grade) continue;
        give(call, {ProductType::GOODS, row.RewardGoodsId, row.RewardGoodsCount}, given);
        taken.push_back(characterId);
        return ResponseResult::OK;
    }
    return ResponseResult::COLLECTION_DATAERROR;
}

ResponseResult rewardCharacters(Call& call, const ReqCollectionCharacterReward& request,
                                ResCollectionCharacterReward& reply) {
    // Gathers the goods of all claims. The reply is filled only after the last one has passed; the
    // first that fails ends the request with its error.
    RewardDatabase given;
    for (const CollectionCharacterReward& claim : request.collectionList) {
        const auto* page = call.tables.find<T::JCollectionData>(claim.collectionId);
        for (const int characterId : claim.characterId) {
            if (!page || !engine::contains(page->CollectionSlot, characterId))
                return ResponseResult::CANT_FIND_COLLECTION;
            if (const auto result = rewardCharacter(call, characterId, given); result != ResponseResult::OK)
                return result;
        }
    }
    reply.updateGoodsList = std::move(given.goodsList);
    reply.collectionList = request.collectionList;
    return ResponseResult::OK;
}

ResponseResult rewardTeam(Call& call, const ReqCollectionTeamReward& request, ResCollectionTeamReward& reply) {
    Player& player = call.player;
    const auto* team = call.tables.find<T::JCollectionTeam>(request.teamId);
    if (!team) return ResponseResult::CANT_FIND_TEAM_COLLECTION;
    if (engine::contains(player.collectionRewards.teams, team->TeamId))
        return ResponseResult::ALREADY_COLLECTION_REWARD;
    if (starsOf(call, team->TeamId) < team->CollectionStar) return ResponseResult::NOT_ENOUGH_COLLECTION_STAR;
    player.collectionRewards.teams.push_back(team->TeamId);
    // The mark may be held already from elsewhere, as the listing allows for, so it is not added a
    // second time.
    engine::addOnce(player.marks, team->RewardTeamMark);
    reply.teamMarkId = team->RewardTeamMark;
    return ResponseResult::OK;
}

}  // namespace

void addCollectionOperations(Operations& operations) {
    operations.add<Protocol::CollectionList>(list);
    operations.add<Protocol::CollectionCharacterReward>(rewardCharacters);
    operations.add<Protocol::CollectionTeamReward>(rewardTeam);
}

}  // namespace server
