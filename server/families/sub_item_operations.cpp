/*
 * Turns owned sub items into something else: gold, box contents, a chosen character or item, a
 * combined product or another character piece. Each handler checks the request against the game
 * tables first, then pays through spend or payRecipe, and only then grants, so a refused payment
 * returns before the grant is reached. The reply is filled along the way, with the payment and the
 * grant both writing into its lists. Handlers rely on spend to reject counts below 1, and
 * addSubItemOperations binds each of them to its protocol.
 */
#include "game/net/protocol/character_operations.h"
#include "game/net/protocol/equipment_operations.h"
#include "game/net/protocol/game_common.h"
#include "game/tables/character_records.h"
#include "game/tables/combine_rules.h"
#include "server/rules/characters.h"
#include "server/rules/equipment_levels.h"
#include "server/rules/global_buffs.h"
#include "server/rules/goods.h"
#include "server/rules/rewards.h"
#include "server/rules/rows.h"

namespace server {

namespace {

using enum ResponseResult;

// Bounds the loop in openBoxes, which draws once for each box: a request for 100 passes, one for
// 101 is refused before anything is spent.
constexpr int kMostBoxes = 100;

// None for an item of another use.
const JItem_SubData* itemOf(Call& call, int id, std::string_view useType) {
    // An unknown id and an item of the wrong use both end as null, so callers need a single test.
    const auto* row = call.tables.find<T::JItem_Sub>(id);
    return row && row->UseType == useType ? row : nullptr;
}

// Replies differ in how they list used-up items: some hold bare ids, others whole entries, which
// get a count of 0. Overloading on the list type lets the spend template serve both.
void tellUsedUp(int id, std::vector<int>& list) { list.push_back(id); }
void tellUsedUp(int id, std::vector<UserSubItem>& list) { list.push_back({id, 0}); }

// Works with any reply that has updateSubItemList and delSubItemList. The ids that payMaterials
// puts in usedUp are copied to the second list in the form that reply expects.
template <class Reply>
ResponseResult spend(Call& call, int id, int64_t count, Reply& reply) {
    // The count is 64 bits wide so that a product such as times * need arrives whole. The range
    // must be tested before the cast to int below, which could otherwise turn a huge count into a
    // small or negative one.
    if (count < 1 || count > std::numeric_limits<int>::max()) return INVALID_PACKET_DATA;
    std::vector<int> usedUp;
    const ResponseResult result =
        payMaterials(call, {{ProductType::SUB_ITEM, id, static_cast<int>(count)}}, reply.updateSubItemList, usedUp);
    for (const int gone : usedUp) tellUsedUp(gone, reply.delSubItemList);
    return result;
}

// Charges a recipe times over, items first and gold only once the items are paid. Without a
// discount, need 3 and gold 500 at 4 times cost 12 items and 2000 gold. The recipe is taken by
// value, so the discounts stay out of the caller's copy.
template <class Reply>
ResponseResult payRecipe(Call& call, Recipe recipe, int64_t times, Reply& reply) {
    // Several buffs can be active; their percentages are applied one after another, before the
    // multiplication by times.
    for (const int percent : buffPercents(call, BuffType::Gold_Reduce_Item_Combine)) recipe.discount(percent);
    const ResponseResult spent = spend(call, recipe.inputId, times * recipe.need, reply);
    return spent == OK ? pay(call, kGold, times * recipe.gold, reply.goodsList) : spent;
}

// Serves replies that have no reward database: the grant goes into a temporary one, and its sub
// item entries are then reported into the list that the payment has already used.
void giveSubItem(Call& call, int id, int count, std::vector<UserSubItem>& totals) {
    RewardDatabase given;
    give(call, {ProductType::SUB_ITEM, id, count}, given);
    for (const UserSubItem& total : given.subItemList) report(total, totals);
}

ResponseResult sell(Call& call, const ReqSubItemSell& request, ResSubItemSell& reply) {
    const auto* row = call.tables.find<T::JItem_Sub>(request.itemId);
    if (!row || !row->Sellable) return NOT_SELLABLE;
    if (const ResponseResult spent = spend(call, row->Id, request.itemCount, reply); spent != OK) return spent;
    RewardDatabase given;
    // The product is formed as a double, so a high price times a large count does not overflow int
    // before engine::toInt converts it. A price of 250 for 4 items gives 1000 gold.
    give(call, {ProductType::GOODS, kGold, engine::toInt(double(row->SellGoldCost) * request.itemCount)}, given);
    reply.updateGoodsList = given.goodsList;
    return OK;
}

ResponseResult openBoxes(Call& call, const ReqSubItemUse& request, ResSubItemUse& reply) {
    const JItem_SubData* box = itemOf(call, request.itemId, UseType::RANDOMBOX);
    if (!box) return INVALID_ITEM_TYPE;
    if (request.itemCount > kMostBoxes) return INVALID_PACKET_DATA;
    if (const ResponseResult spent = spend(call, box->Id, request.itemCount, reply); spent != OK) return spent;
    // All boxes are paid for in one go above, which also guarantees a count of at least 1 here.
    // The box's UseValue selects the group each draw is made from.
    for (int i = 0; i < request.itemCount; ++i) grantGroup(call, box->UseValue, reply.rewardDatabase);
    return OK;
}

ResponseResult chooseCharacter(Call& call, const ReqSubItemUseChoiceCharacter& request,
                               ResSubItemUseChoiceCharacter& reply) {
    // Item and character must match in the same row, so a character offered only by another choice
    // item is refused.
    const auto* choice = firstRow<T::JChoiceCharacter>(call.tables, [&](const auto& row) {
        return row.GroupId == request.itemId && row.CharId == request.characterId;
    });
    const auto* row = call.tables.find<T::JCharacter>(request.characterId);
    if (!choice || !row || !itemOf(call, request.itemId, UseType::CHOICE_CHARACTER)) return INVALID_ITEM_TYPE;
    if (const ResponseResult spent = spend(call, request.itemId, 1, reply); spent != OK) return spent;

    RewardDatabase given;
    give(call, {ProductType::CHARACTER, row->Id, 1}, given);
    // Relies on give having put the new character last in the list. Nothing that adds or removes
    // characters may come between the two, or the grade and experience would go to the wrong one.
    UserCharacter& character = call.player.characters.back();
    character.transcendGrade = choice->TranscendGrade;
    // The chosen level is reached by feeding the experience of each step in turn, and the reply
    // copies the character only after the last one.
    for (const JCharacterExpData& step : expSteps(call.tables, *row, choice->Lv))
        giveCharacterExp(call, character, step.RequireExp);
    reply.character = character;
    return OK;
}

// Only ever raises: an item already at level 10 stays as it is when the choice says 5. Level and
// experience are set together so that they agree.
void raiseTo(Call& call, UserEquipItem& item, int level) {
    const auto* row = call.tables.find<T::JItem_Equip>(item.itemId);
    if (!row || level <= item.level) return;
    item.level = level;
    item.exp = expForLevel(call, *row, level);
}

ResponseResult chooseItem(Call& call, const ReqSubItemUseChoiceItem& request, ResSubItemUseChoiceItem& reply) {
    if (request.ids.size() != 1) return INVALID_PACKET_DATA;
    const auto* choice = call.tables.find<T::JChoiceItem>(request.ids.front());
    // The client names both the row and its group, and the group id is also the id of the item
    // used up. Without the comparison, one item could pay for another group's choice.
    if (!choice || choice->GroupId != request.groupId || !itemOf(call, request.groupId, UseType::CHOICE_ITEM))
        return INVALID_ITEM_TYPE;
    if (const ResponseResult spent = spend(call, request.groupId, 1, reply); spent != OK) return spent;

    give(call, {ProductType(choice->Type), choice->ItemId, choice->ItemCount}, reply.rewardDatabase);
    // The reply's entry is raised first and then written over the player's item with the same sn,
    // so both show the same level.
    for (UserEquipItem& given : reply.rewardDatabase.equipItemList) {
        raiseTo(call, given, choice->EquipmentLv);
        *call.player.equipItem(given.sn) = given;
    }
    return OK;
}

ResponseResult combineBadges(Call& call, const ReqCombineBadge& request, ResCombineBadge& reply) {
    const auto* row = firstRow<T::JCombineBadge>(
        call.tables, [&](const auto& badge) { return badge.InputSubItemId == request.itemId; });
    // A row without an output id marks a badge that cannot be combined further.
    if (!row || row->OutputSubItemId < 1) return UNABLE_COMBINE_ITEM;
    if (const ResponseResult paid = payRecipe(call, recipeOf(*row), request.targetItemCount, reply); paid != OK)
        return paid;
    giveSubItem(call, row->OutputSubItemId, request.targetItemCount, reply.updateSubItemList);
    return OK;
}

ResponseResult combineItems(Call& call, const ReqCombineItem& request, ResCombineItem& reply) {
    const auto* row = call.tables.find<T::JCombineItem>(request.useItemId);
    if (!row) return UNABLE_COMBINE_ITEM;
    const Recipe recipe = recipeOf(*row);
    if (const ResponseResult paid = payRecipe(call, recipe, request.makeItemCount, reply); paid != OK) return paid;
    // The product count is per combination: 2 made 5 times grants 10.
    give(call, {recipe.type, recipe.productId, recipe.productCount * request.makeItemCount}, reply.rewardDatabase);
    return OK;
}

// Each exchange draws a piece of somebody else.
ResponseResult exchangePieces(Call& call, const ReqCombineCharacterPiece& request, ResCombineCharacterPiece& reply) {
    const JItem_SubData* piece = itemOf(call, request.itemId, UseType::CHARACTER_PIECE);
    if (!piece) return INVALID_ITEM_TYPE;
    // The piece's rarity alone selects the exchange row, so the recipe is told which piece to take
    // as its input.
    const auto* row = firstRow<T::JCombineCharacterPiece>(
        call.tables, [&](const auto& exchange) { return exchange.InputRarity == piece->Rarity; });
    if (!row) return UNABLE_COMBINE_ITEM;
    if (const ResponseResult paid = payRecipe(call, recipeOf(*row, piece->Id), request.makeItemCount, reply);
        paid != OK)
        return paid;

    // The piece paid in is excluded by address, which works because find and rows hand out the
    // same table rows. Comparing copies would let it be drawn again.
    const auto isOffered = [&](const JItem_SubData& other) {
        return other.UseType == piece->UseType && other.Rarity == row->OutputRarity && &other != piece;
    };
    for (int i = 0; i < request.makeItemCount; ++i) {
        const auto* drawn = drawRowBy(call.random, call.tables.rows<T::JItem_Sub>(), isOffered);
        if (!drawn) return TABLE_ERROR;
        giveSubItem(call, drawn->Id, 1, reply.updateSubItemList);
    }
    return OK;
}

}  // namespace

void addSubItemOperations(Operations& operations) {
    operations.add<Protocol::SubItemSell>(sell);
    operations.add<Protocol::SubItemUse>(openBoxes);
    operations.add<Protocol::SubItemUseChoiceCharacter>(chooseCharacter);
    operations.add<Protocol::SubItemUseChoiceItem>(chooseItem);
    operations.add<Protocol::SubItemCombineBadge>(combineBadges);
    operations.add<Protocol::CombineItem>(combineItems);
    operations.add<Protocol::CombineCharacterPiece>(exchangePieces);
}

}  // namespace server
