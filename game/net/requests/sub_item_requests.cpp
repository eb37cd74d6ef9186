/*
 * Sells, uses and combines sub items and carries the outcome into the account. Where a stack is
 * passed in, its count is lowered on success, then the reply's removals and new totals are
 * applied, and only then are rewards taken and the caller told. The choice boxes are named by id
 * alone, so their count changes only through the reply's lists.
 */
#include "game/net/requests/sub_item_requests.h"

#include "game/account/account_steps.h"
#include "game/account/models/user_character_info.h"
#include "game/account/models/user_item_info_data.h"
#include "game/net/protocol/equipment_operations.h"
#include "game/net/requests/request.h"
#include "game/tables/item_records.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane::testPhotonServer {

using namespace steps;

namespace {

// Shared by selling, using and the choice boxes: emptied stacks go first, then the remaining ones
// get their new totals.
template <class Reply>
void useUp(const Reply& reply) {
    removeSubItems(reply.delSubItemList);
    setHeldSubItems(reply.updateSubItemList);
}

// Used by both ways of combining, which also change goods. The totals go through setSubItems here,
// not setHeldSubItems as in useUp.
template <class Reply>
void combine(const Reply& reply) {
    replaceGoods(reply.goodsList);
    removeSubItems(reply.delSubItemList);
    setSubItems(reply.updateSubItemList);
}

}  // namespace

void RequestSellSubItem(UserItemPtr userItem, int itemCnt, OnSuccess done) {
    const ReqSubItemSell request{.itemId = userItem->ItemId, .itemCount = itemCnt};
    send<Protocol::SubItemSell>(request, [=](int result, const ResSubItemSell* reply) {
        // This must come before the reply's totals. Selling 3 of 10 leaves 7, and a total of 7
        // then changes nothing; lowering the same stack after the total would leave 4.
        if (result == 0) userItem->Count -= itemCnt;
        if (reply) {
            useUp(*reply);
            replaceGoods(reply->updateGoodsList);
        }
        done(result == 0);
    });
}

void RequestSubItemUse(UserItemPtr userItem, int itemCnt, OnGains done) {
    const ReqSubItemUse request{.itemId = userItem->ItemId, .itemCount = itemCnt};
    send<Protocol::SubItemUse>(request, [=](int result, ResSubItemUse* reply) {
        if (result == 0) userItem->Count -= itemCnt;
        // Without a reply there are no gains to show, so the caller gets null even when the use
        // succeeded.
        if (!reply) return done(result == 0, nullptr);
        useUp(*reply);
        done(true, takeGains(reply->rewardDatabase));
    });
}

void RequestSubItemUseChoiceCharacter(int inItemId, int inCharId, engine::Action<bool, UserCharacterPtr> done) {
    const ReqSubItemUseChoiceCharacter request{.itemId = inItemId, .characterId = inCharId};
    askForValue<Protocol::SubItemUseChoiceCharacter>(request, done, [](const ResSubItemUseChoiceCharacter& reply) {
        useUp(reply);
        // A reply without a character gives an empty character record, so a null pointer is not
        // used for that case.
        return reply.character ? replaceCharacter(reply.character) : std::make_shared<UserCharacterInfo>();
    });
}

void RequestSubItemUseChoiceItem(int inGroupId, int inItemId, OnGains done) {
    // The request takes a list of ids, so the single choice travels as a list of one.
    const ReqSubItemUseChoiceItem request{.groupId = inGroupId, .ids = {inItemId}};
    askForValue<Protocol::SubItemUseChoiceItem>(request, done, [](ResSubItemUseChoiceItem& reply) {
        useUp(reply);
        return takeGains(reply.rewardDatabase);
    });
}

void RequestSubItemCombineBadge(UserItemPtr userItem, int itemCnt, int subItemCount, OnSuccess done) {
    const ReqCombineBadge request{.itemId = userItem->ItemId, .targetItemCount = itemCnt};
    send<Protocol::SubItemCombineBadge>(request, [=](int result, const ResCombineBadge* reply) {
        // The stack loses the material, not the number of results: with itemCnt 2 and subItemCount
        // 10, the server is asked for 2 and the stack drops by 10.
        if (result == 0) userItem->Count -= subItemCount;
        if (reply) combine(*reply);
        done(result == 0);
    });
}

void RequestSubItemCombineItem(UserItemPtr userItem, int itemCnt, int subItemCount, OnGains done) {
    const Row<JCombineItemData> recipe = tables().GetCombineItemData(userItem->ItemId, true);
    // An item without a recipe fails at once: nothing is sent, and the callback runs before this
    // function returns.
    if (!recipe) return done(false, nullptr);
    // The server is told the recipe's id, not the id of the item that is spent.
    const ReqCombineItem request{.useItemId = recipe->Id, .makeItemCount = itemCnt};
    send<Protocol::CombineItem>(request, [=](int result, ResCombineItem* reply) {
        if (result == 0) userItem->Count -= subItemCount;
        if (!reply) return done(result == 0, nullptr);
        combine(*reply);
        done(true, takeGains(reply->rewardDatabase));
    });
}

}  // namespace zorvane::testPhotonServer
