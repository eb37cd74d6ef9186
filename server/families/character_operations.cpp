/*
 * Answers requests about a player's characters: paging the list, locking, choosing the main one,
 * selling and extracting. Handlers return a ResponseResult and write what changed into the reply.
 * The two listings take the player as const and are registered as readers, while the others go
 * through a Call and change the player in place. Selling and extracting both fetch the table row
 * through rowOf before dismiss takes the character away, since the serial no longer leads to it
 * afterwards.
 */
#include "game/net/protocol/character_operations.h"
#include "game/tables/character_records.h"
#include "server/rules/characters.h"
#include "server/rules/goods.h"
#include "server/rules/rewards.h"
#include "server/rules/rows.h"

namespace server {

namespace {

ResponseResult list(const Player& player, const ReqCharacterList&, ResCharacterList& reply) {
    // The index that page returns goes back to the client, and appendList takes it from the next
    // request as the place to go on from.
    reply.shouldRequestIndex = page(player.characters, 0, reply.characterList);
    return ResponseResult::OK;
}

ResponseResult appendList(const Player& player, const ReqCharacterAppendList& request, ResCharacterList& reply) {
    reply.shouldRequestIndex = page(player.characters, request.shouldRequestIndex, reply.characterList);
    return ResponseResult::OK;
}

ResponseResult lock(Call& call, const ReqCharacterLock& request, ResCharacterLock& reply) {
    UserCharacter* character = call.player.character(request.characterSn);
    if (!character) return ResponseResult::NOT_FOUND_CHARACTER;
    character->isLock = request.isLock;
    reply.updateCharacter = *character;
    return ResponseResult::OK;
}

ResponseResult makeMain(Call& call, const ReqCharacterMain& request, ResCharacterMain& reply) {
    UserCharacter* chosen = call.player.character(request.selectedCharacterSn);
    if (!chosen) return ResponseResult::NOT_FOUND_CHARACTER;
    if (chosen->isMain) return ResponseResult::ALREADY_MAIN;
    // One pass sets the chosen character and clears the rest, so exactly one stays main. The
    // comparison is by address, hence chosen must point into this same list.
    for (UserCharacter& character : call.player.characters) character.isMain = &character == chosen;
    reply.updateCharacter = *chosen;
    return ResponseResult::OK;
}

// Null means either an unknown serial or a character whose id has no table row. extract answers
// both alike, while sell leaves the unknown serial to dismiss.
const JCharacterData* rowOf(Call& call, int64_t sn) {
    const UserCharacter* character = call.player.character(sn);
    return character ? call.tables.find<T::JCharacter>(character->characterId) : nullptr;
}

ResponseResult sell(Call& call, const ReqCharacterSell& request, ResCharacterSell& reply) {
    for (const int64_t sn : request.sellCharacterSnList) {
        const JCharacterData* row = rowOf(call, sn);
        if (const auto result = dismiss(call.player, sn); result != ResponseResult::OK) return result;
        // Without a row there is no price: the character goes and nothing is paid for it.
        if (!row) continue;
        for (const auto& [goods, count] : {std::pair{GoodsId::GOLD, row->SellGoldCount},
                                           {GoodsId::FREE_BLUE_GEM, row->SellGemCount},
                                           {GoodsId::SKILL_POINT, row->SellSeedCount}})
            if (count > 0) give(call, {ProductType::GOODS, static_cast<int>(goods), count}, reply.rewardDatabase);
    }
    reply.delCharacterSnList = request.sellCharacterSnList;
    return ResponseResult::OK;
}

ResponseResult extract(Call& call, const ReqCharacterExtract& request, ResCharacterExtract& reply) {
    const JCharacterData* row = rowOf(call, request.characterSn);
    if (!row) return ResponseResult::NOT_FOUND_CHARACTER;
    // A row proves that the character exists, so the pointer needs no check here.
    const int transcendGrade = call.player.character(request.characterSn)->transcendGrade;
    const auto* recipe = firstRow<T::JCharacterPieceExtract>(call.tables, [&](const JCharacterPieceExtractData& one) {
        return one.InputCharacterRarity == row->Rarity && one.InputCharacterGrade == row->Grade &&
               one.InputCharacterTranscendUp == transcendGrade;
    });
    if (!recipe || row->AwakenSubItemId == 0) return ResponseResult::TABLE_ERROR;

    // Each step runs only if the one before it succeeded, and the first failure becomes the
    // answer.
    ResponseResult result = dismiss(call.player, request.characterSn);
    if (result == ResponseResult::OK) result = pay(call, recipe->GoodsId, recipe->GoodsCost, reply.updateGoods);
    if (result == ResponseResult::OK)
        result = payMaterials(call, {{ProductType::SUB_ITEM, recipe->SubItemId, recipe->SubItemCount}},
                              reply.updateSubItemList, reply.delSubItemList);
    if (result != ResponseResult::OK) return result;
    // What give records here is dropped; the reply shows the pieces through report, in the same
    // list as the materials paid.
    RewardDatabase given;
    give(call, {ProductType::SUB_ITEM, row->AwakenSubItemId, recipe->OutputPieceCount}, given);
    report(call.player.subItem(row->AwakenSubItemId), reply.updateSubItemList);
    reply.delCharacterSn = request.characterSn;
    return ResponseResult::OK;
}

}  // namespace

void addCharacterOperations(Operations& operations) {
    operations.addReader<Protocol::CharacterList>(list);
    operations.addReader<Protocol::CharacterAppendList>(appendList);
    operations.add<Protocol::ChracterLock>(lock);
    operations.add<Protocol::CharacterMain>(makeMain);
    operations.add<Protocol::CharacterSell>(sell);
    operations.add<Protocol::CharacterExtract>(extract);
}

}  // namespace server
