/*
 * Lists, locks, promotes and sells the characters of the player in the call. The operations that
 * change something look a character up by its sn, refuse with a result code if it does not
 * qualify, and otherwise edit the Player record in place. The two list operations fill the same
 * kind of reply, one from the start and one from the index the client sends back.
 */
#include "game/net/protocol/character_records.h"
#include "game/tables/character_records.h"
#include "server/rewards.h"
#include "server/teams.h"

namespace server {

namespace {

ResponseResult list(Call& call, const ReqCharacterList&, ResCharacterList& reply) {
    reply.shouldRequestIndex = page(call.player.characters, 0, reply.characterList);
    return ResponseResult::OK;
}

ResponseResult appendList(Call& call, const ReqCharacterAppendList& request, ResCharacterList& reply) {
    reply.shouldRequestIndex = page(call.player.characters, request.shouldRequestIndex, reply.characterList);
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
    // One pass marks the chosen character and clears the rest, so exactly one is main afterwards.
    // The reply is copied after it and shows the new state.
    for (UserCharacter& character : call.player.characters) character.isMain = &character == chosen;
    reply.updateCharacter = *chosen;
    return ResponseResult::OK;
}

ResponseResult sell(Call& call, const ReqCharacterSell& request, ResCharacterSell& reply) {
    int gold = 0;
    for (const int64_t sn : request.sellCharacterSnList) {
        const UserCharacter* character = call.player.character(sn);
        if (!character) return ResponseResult::NOT_FOUND_CHARACTER;
        if (character->isLock) return ResponseResult::IS_LOCKED;
        if (character->isMain) return ResponseResult::IS_MAIN;
        if (isInTeam(call.player, sn)) return ResponseResult::IS_TEAM_MEMBER;
        // The character must be read before the erase below, which shifts the vector and leaves
        // this pointer stale.
        const auto* row = call.tables.find<JCharacterData>("JCharacter", character->characterId);
        // A character without a table row adds 0: one priced at 100 and one without a row give
        // 100.
        gold += row ? row->SellGoldCount : 0;
        // The items stay with the player. Their link is cleared to 0, or they would refer to an sn
        // that is gone.
        for (UserEquipItem& item : call.player.equipment)
            if (item.equipCharacterSn == sn) item.equipCharacterSn = 0;
        std::erase_if(call.player.characters, [sn](const UserCharacter& owned) { return owned.sn == sn; });
    }
    // Paid as one sum after the loop, so give runs once however many characters are sold.
    give(call, {ProductType::GOODS, static_cast<int>(GoodsId::GOLD), gold}, reply.rewardDatabase);
    reply.delCharacterSnList = request.sellCharacterSnList;
    return ResponseResult::OK;
}

}  // namespace

void addCharacterOperations(Operations& operations) {
    operations.add<Protocol::CharacterList>(list);
    operations.add<Protocol::CharacterAppendList>(appendList);
    operations.add<Protocol::ChracterLock>(lock);
    operations.add<Protocol::CharacterMain>(makeMain);
    operations.add<Protocol::CharacterSell>(sell);
}

}  // namespace server
