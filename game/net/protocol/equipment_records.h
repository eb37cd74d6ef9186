/*
 * Describes how the client changes its equipment and sub items and how it learns the result.
 * Equipment is addressed by a 64-bit serial number for each piece, sub items by an int item id
 * with a count. Answers don't send the whole inventory again after a change: they hold the changed
 * rows in update members and name what is gone in del or delete members, and the client has to
 * apply both to its own copy.
 */
#pragma once

// Equipment and sub items.

#include "game/net/protocol/base_records.h"
#include "game/net/protocol/payload_records.h"

namespace zorvane {

using ReqInventorySlotExpand = ReqBase;
using ResInventorySlotExpand = ResSlotExpand;

// Both options travel together and start as true, so a request that sets only one of them also
// asks for the other lock.
struct ReqSaveDropLockOption : ReqBase {
    bool characterLock = true;
    bool equipLock = true;
    FIELDS(ReqSaveDropLockOption, ReqBase, characterLock, equipLock)
};

using ResSaveDropLockOption = ResEmpty;
using ReqEquipItemList = ReqBase;

// Answers both the first request and the requests for further pages. If the first answer has
// shouldRequestIndex 200, the next request is an EquipItemAppendList with 200, and so on until an
// answer has 0. Add up the lists of all pages; a single one may be only a part.
struct ResEquipItemList {
    int shouldRequestIndex = 0;  // above 0: ask for the next page with it
    std::vector<UserEquipItem> equipItemList;
    FIELDS(ResEquipItemList, void, shouldRequestIndex, equipItemList)
};

using ReqEquipItemAppendList = ReqAppendList;

struct ReqEquipItemEquip : ReqBase {
    int64_t characterSn = 0;
    int64_t itemSn = 0;
    int equipParts = 0;
    FIELDS(ReqEquipItemEquip, ReqBase, characterSn, itemSn, equipParts)
};

// Several items may change with one call, so apply the whole list and not just the item that was
// asked for.
struct ResEquipItemEquip {
    std::vector<UserEquipItem> updateEquipItemList;
    engine::Nested<UserCharacter> updateCharacter;
    FIELDS(ResEquipItemEquip, void, updateEquipItemList, updateCharacter)
};

struct ReqEquipItemLock : ReqBase {
    int64_t sn = 0;
    // The wanted state and not a toggle: sending the same value twice asks for the same thing.
    bool isLock = false;
    FIELDS(ReqEquipItemLock, ReqBase, sn, isLock)
};

struct ResEquipItemLock {
    engine::Nested<UserEquipItem> updateEquipItem;
    FIELDS(ResEquipItemLock, void, updateEquipItem)
};

struct ReqEquipItemSell : ReqBase {
    std::vector<int64_t> snList;
    FIELDS(ReqEquipItemSell, ReqBase, snList)
};

struct ResEquipItemSell {
    // Serial numbers only, so remove the pieces by sn; what they brought in is in rewardDatabase.
    std::vector<int64_t> delEquipItemList;
    RewardDatabase rewardDatabase;
    FIELDS(ResEquipItemSell, void, delEquipItemList, rewardDatabase)
};

// sn is the piece that grows, materialSnList the pieces given for it.
struct ReqEquipItemLevelUp : ReqBase {
    int64_t sn = 0;
    std::vector<int64_t> materialSnList;
    FIELDS(ReqEquipItemLevelUp, ReqBase, sn, materialSnList)
};

// The materials come back as serial numbers to remove, the improved piece as a full row to replace
// the old one.
struct ResEquipItemLevelUp {
    std::vector<int64_t> delEquipItemList;
    engine::Nested<UserEquipItem> updateEquipItem;
    std::vector<UserGoods> updateGoodsList;
    FIELDS(ResEquipItemLevelUp, void, delEquipItemList, updateEquipItem, updateGoodsList)
};

struct ReqEquipItemReinforce : ReqBase {
    int64_t sn = 0;
    FIELDS(ReqEquipItemReinforce, ReqBase, sn)
};

struct ResEquipItemReinforce {
    // The outcome of the attempt and not an error state: the costs are in the lists beside it and
    // have to be applied whatever it says.
    bool success = false;
    engine::Nested<UserEquipItem> updateEquipItem;
    std::vector<UserGoods> updateGoodsList;
    std::vector<UserSubItem> updateSubItemList;
    std::vector<int> delSubItemList;
    FIELDS(ResEquipItemReinforce, void, success, updateEquipItem, updateGoodsList, updateSubItemList, delSubItemList)
};

struct ReqEquipItemMultiEquip : ReqBase {
    int64_t characterSn = 0;
    // A piece left out is taken off. A character that wears 1 and 2 and shall swap 2 for 3 needs 1
    // and 3 here.
    std::vector<int64_t> equipItemSns;  // all that it wears afterwards
    FIELDS(ReqEquipItemMultiEquip, ReqBase, characterSn, equipItemSns)
};

struct ResEquipItemMultiEquip {
    // A list, unlike the single updateCharacter of ResEquipItemEquip, so don't assume that only
    // the requested character is in it.
    std::vector<UserCharacter> updateCharacterList;
    std::vector<UserEquipItem> updateEquipItemList;
    FIELDS(ResEquipItemMultiEquip, void, updateCharacterList, updateEquipItemList)
};

// Unlike levelling up, production takes a single piece of equipment as material.
struct ReqEquipItemProduction : ReqBase {
    int productionId = 0;
    int64_t materialEquipItemSn = 0;
    FIELDS(ReqEquipItemProduction, ReqBase, productionId, materialEquipItemSn)
};

struct ResEquipItemProduction {
    // One serial number here and in ResEquipUpgrade, where it is called delEquipItemSn; selling,
    // levelling up and composing give lists instead.
    int64_t deleteEquipItemSn = 0;
    engine::Nested<UserGoods> updateGoods;
    std::vector<UserSubItem> updateSubItemList;
    std::vector<int> delSubItemList;
    engine::Nested<UserEquipItem> productionEquipItem;
    FIELDS(ResEquipItemProduction, void, deleteEquipItemSn, updateGoods, updateSubItemList, delSubItemList,
           productionEquipItem)
};

// All pieces are equal in the request: none is marked as the one to keep. The result is the
// updateEquipItem of the answer.
struct ReqEquipItemCompose : ReqBase {
    std::vector<int64_t> equipSnList;
    FIELDS(ReqEquipItemCompose, ReqBase, equipSnList)
};

struct ResEquipItemCompose {
    std::vector<int64_t> delEquipItemSnList;
    engine::Nested<UserEquipItem> updateEquipItem;
    engine::Nested<UserGoods> updateGoods;
    FIELDS(ResEquipItemCompose, void, delEquipItemSnList, updateEquipItem, updateGoods)
};

struct ReqEquipNodeChoice : ReqBase {
    int64_t equipSn = 0;
    int nodeId = 0;
    FIELDS(ReqEquipNodeChoice, ReqBase, equipSn, nodeId)
};

// Repeats the piece and its node but holds no UserEquipItem, so the client has to enter the nodeId
// in its own copy of the piece.
struct ResEquipNodeChoice {
    int64_t equipSn = 0;
    int nodeId = 0;
    engine::Nested<UserGoods> updateGoods;
    std::vector<int> delSubItemList;
    std::vector<UserSubItem> updateSubItemList;
    FIELDS(ResEquipNodeChoice, void, equipSn, nodeId, updateGoods, delSubItemList, updateSubItemList)
};

// equipSn is the piece to improve and materialSn the one given for it. Both are int64_t, so
// swapping them compiles.
struct ReqEquipUpgrade : ReqBase {
    int64_t equipSn = 0;
    int64_t materialSn = 0;
    FIELDS(ReqEquipUpgrade, ReqBase, equipSn, materialSn)
};

struct ResEquipUpgrade {
    int64_t delEquipItemSn = 0;
    engine::Nested<UserEquipItem> updateEquipItem;
    std::vector<UserSubItem> updateSubItemList;
    std::vector<int> delSubItemList;
    engine::Nested<UserGoods> updateGoods;
    FIELDS(ResEquipUpgrade, void, delEquipItemSn, updateEquipItem, updateSubItemList, delSubItemList, updateGoods)
};

using ReqSubItemList = ReqBase;

struct ResSubItemList {
    std::vector<UserSubItem> subItemList;
    FIELDS(ResSubItemList, void, subItemList)
};

struct ReqSubItemUse : ReqBase {
    int itemId = 0;
    int itemCount = 0;
    FIELDS(ReqSubItemUse, ReqBase, itemId, itemCount)
};

// What came out of the item is in rewardDatabase, what became of the item itself in the two sub
// item lists.
struct ResSubItemUse {
    RewardDatabase rewardDatabase;
    std::vector<int> delSubItemList;
    std::vector<UserSubItem> updateSubItemList;
    FIELDS(ResSubItemUse, void, rewardDatabase, delSubItemList, updateSubItemList)
};

struct ReqSubItemSell : ReqBase {
    int itemId = 0;
    int itemCount = 0;
    FIELDS(ReqSubItemSell, ReqBase, itemId, itemCount)
};

// The proceeds are plain goods, whereas selling equipment answers with a RewardDatabase.
struct ResSubItemSell {
    std::vector<int> delSubItemList;
    std::vector<UserSubItem> updateSubItemList;
    std::vector<UserGoods> updateGoodsList;
    FIELDS(ResSubItemSell, void, delSubItemList, updateSubItemList, updateGoodsList)
};

struct ReqCombineBadge : ReqBase {
    int itemId = 0;
    int targetItemCount = 0;
    FIELDS(ReqCombineBadge, ReqBase, itemId, targetItemCount)
};

struct ResCombineBadge {
    std::vector<UserGoods> goodsList;
    std::vector<UserSubItem> updateSubItemList;
    // Full rows, while the other answers here give their delSubItemList as bare ids; code shared
    // between them has to allow for both.
    std::vector<UserSubItem> delSubItemList;
    FIELDS(ResCombineBadge, void, goodsList, updateSubItemList, delSubItemList)
};

// Names the item to use up and the character chosen from it.
struct ReqSubItemUseChoiceCharacter : ReqBase {
    int itemId = 0;
    int characterId = 0;
    FIELDS(ReqSubItemUseChoiceCharacter, ReqBase, itemId, characterId)
};

struct ResSubItemUseChoiceCharacter {
    engine::Nested<UserCharacter> character;
    std::vector<int> delSubItemList;
    std::vector<UserSubItem> updateSubItemList;
    FIELDS(ResSubItemUseChoiceCharacter, void, character, delSubItemList, updateSubItemList)
};

// The choice is made with a groupId and a list of ids, so several can be picked in one request;
// there is no itemId as in the other requests for using an item.
struct ReqSubItemUseChoiceItem : ReqBase {
    int groupId = 0;
    std::vector<int> ids;
    FIELDS(ReqSubItemUseChoiceItem, ReqBase, groupId, ids)
};

struct ResSubItemUseChoiceItem {
    RewardDatabase rewardDatabase;
    std::vector<int> delSubItemList;
    std::vector<UserSubItem> updateSubItemList;
    FIELDS(ResSubItemUseChoiceItem, void, rewardDatabase, delSubItemList, updateSubItemList)
};

struct ReqCombineItem : ReqBase {
    int useItemId = 0;
    // Starts at 1, so a request that only sets useItemId makes one item.
    int makeItemCount = 1;
    FIELDS(ReqCombineItem, ReqBase, useItemId, makeItemCount)
};

// The made items are part of rewardDatabase; the other members tell what changed in goods and sub
// items.
struct ResCombineItem {
    std::vector<UserGoods> goodsList;
    RewardDatabase rewardDatabase;
    std::vector<int> delSubItemList;
    std::vector<UserSubItem> updateSubItemList;
    FIELDS(ResCombineItem, void, goodsList, rewardDatabase, delSubItemList, updateSubItemList)
};

}  // namespace zorvane
