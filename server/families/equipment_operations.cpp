/*
 * Serves the player's equipment and sub item lists, and lets items be worn, locked and sold. The
 * three list handlers only read the player, while the others change it and return the changed
 * records. Wearing ties an item to a character: worn tells which serial fills a part, and putOn
 * and takeOff change that tie. Selling refuses items that are locked, worn or part of a preset.
 */
#include <set>

#include "game/net/protocol/equipment_operations.h"
#include "game/tables/item_records.h"
#include "server/rules/rewards.h"
#include "server/rules/wearing.h"

namespace server {

namespace {

// Starts at index 0, and the index that page returns goes to the client. The client sends it back
// to appendList, which continues from there.
ResponseResult list(const Player& player, const ReqEquipItemList&, ResEquipItemList& reply) {
    reply.shouldRequestIndex = page(player.equipment, 0, reply.equipItemList);
    return ResponseResult::OK;
}

ResponseResult appendList(const Player& player, const ReqEquipItemAppendList& request, ResEquipItemList& reply) {
    reply.shouldRequestIndex = page(player.equipment, request.shouldRequestIndex, reply.equipItemList);
    return ResponseResult::OK;
}

ResponseResult subItemList(const Player& player, const ReqSubItemList&, ResSubItemList& reply) {
    reply.subItemList = player.subItems;
    return ResponseResult::OK;
}

ResponseResult equip(Call& call, const ReqEquipItemEquip& request, ResEquipItemEquip& reply) {
    Player& player = call.player;
    UserCharacter* character = player.character(request.characterSn);
    UserEquipItem* item = player.equipItem(request.itemSn);
    if (!character) return ResponseResult::NOT_FOUND_CHARACTER;
    if (!item) return ResponseResult::NOT_FOUND_EQUIP_ITEM;
    // The part comes from the item itself, and the part the client names must agree with it.
    const int part = partOf(call, *item);
    if (part < 1 || part > kParts || part != request.equipParts) return ResponseResult::INVALID_EQUIP_PARTS;
    // Read before putOn, which replaces the serial held in this part.
    const int64_t formerSn = worn(*character, part);
    putOn(player, *character, *item, part);
    reply.updateEquipItemList.push_back(*item);
    // The replaced item changed too and is sent along. Putting on an item that is already worn
    // there lists it only once.
    if (const UserEquipItem* former = player.equipItem(formerSn); former && former != item)
        reply.updateEquipItemList.push_back(*former);
    reply.updateCharacter = *character;
    return ResponseResult::OK;
}

ResponseResult equipSeveral(Call& call, const ReqEquipItemMultiEquip& request, ResEquipItemMultiEquip& reply) {
    Player& player = call.player;
    UserCharacter* character = player.character(request.characterSn);
    if (!character) return ResponseResult::NOT_FOUND_CHARACTER;
    // Sets keep the reply free of duplicates when an item is both taken off and put on again, or
    // when several items come from one character.
    std::set<int64_t> items(request.equipItemSns.begin(), request.equipItemSns.end());
    std::set<int64_t> characters{character->sn};
    // Everything is taken off first, so the request describes the whole outfit: parts it does not
    // mention end up empty, and an empty request leaves the character bare.
    for (int part = 1; part <= kParts; ++part)
        if (UserEquipItem* item = player.equipItem(worn(*character, part))) {
            items.insert(item->sn);
            takeOff(player, *item);
        }
    for (const int64_t sn : request.equipItemSns) {
        UserEquipItem* item = player.equipItem(sn);
        if (!item) return ResponseResult::NOT_FOUND_EQUIP_ITEM;
        const int part = partOf(call, *item);
        // All parts were cleared above, so an occupied one means that an earlier item of this
        // request took it. Two items for the same part are therefore refused.
        if (part < 1 || part > kParts || worn(*character, part) != 0) return ResponseResult::INVALID_EQUIP_PARTS;
        // The previous wearer loses the item and belongs in the reply, so its serial is noted
        // before putOn overwrites it.
        if (item->equipCharacterSn != 0) characters.insert(item->equipCharacterSn);
        putOn(player, *character, *item, part);
    }
    // Copied only now, when all changes are done. Each serial in the set was found above, which is
    // why the lookup is dereferenced directly.
    for (const int64_t sn : items) reply.updateEquipItemList.push_back(*player.equipItem(sn));
    for (const int64_t sn : characters)
        if (const UserCharacter* changed = player.character(sn)) reply.updateCharacterList.push_back(*changed);
    return ResponseResult::OK;
}

ResponseResult lock(Call& call, const ReqEquipItemLock& request, ResEquipItemLock& reply) {
    UserEquipItem* item = call.player.equipItem(request.sn);
    if (!item) return ResponseResult::NOT_FOUND_EQUIP_ITEM;
    // Takes the wanted state instead of toggling, so the same request locks or unlocks and may be
    // repeated without effect.
    item->isLock = request.isLock;
    reply.updateEquipItem = *item;
    return ResponseResult::OK;
}

ResponseResult sell(Call& call, const ReqEquipItemSell& request, ResEquipItemSell& reply) {
    for (const int64_t sn : request.snList) {
        // Looked up in each round, as the erase below moves the items. A serial listed twice is no
        // longer found the second time.
        const UserEquipItem* item = call.player.equipItem(sn);
        if (!item) return ResponseResult::NOT_FOUND_EQUIP_ITEM;
        if (item->isLock) return ResponseResult::IS_LOCKED;
        if (item->equipCharacterSn != 0) return ResponseResult::IS_EQUIPPED;
        if (item->preSetCount > 0) return ResponseResult::CANT_SELL_PRESET_EQUIP;
        const auto* row = call.tables.find<T::JItem_Equip>(item->itemId);
        // An item without a table row is removed without yielding anything. The gains of all sales
        // gather in one rewardDatabase.
        if (row) give(call, {ProductType(row->SellProductType), row->SellId, row->SellCount}, reply.rewardDatabase);
        std::erase_if(call.player.equipment, [sn](const UserEquipItem& owned) { return owned.sn == sn; });
    }
    reply.delEquipItemList = request.snList;
    return ResponseResult::OK;
}

}  // namespace

void addEquipmentOperations(Operations& operations) {
    operations.addReader<Protocol::EquipItemList>(list);
    operations.addReader<Protocol::EquipItemAppendList>(appendList);
    operations.addReader<Protocol::SubItemList>(subItemList);
    operations.add<Protocol::EquipItemEquip>(equip);
    operations.add<Protocol::EquipItemMultiEquip>(equipSeveral);
    operations.add<Protocol::EquipItemLock>(lock);
    operations.add<Protocol::EquipItemSell>(sell);
}

}  // namespace server
