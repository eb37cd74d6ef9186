/*
 * Keeps a player's equipment presets, which are slots grouped in tabs, each storing one item
 * serial per part. Handlers reach the list through presets, which fills in the free slots on first
 * use. Opening a tab or a slot adds an entry and ends with the payment, whose result becomes the
 * answer. Changes to the stored items go through hold, so that each item's count of presets stays
 * in step with what the presets contain. Putting a set on reads a preset and changes the
 * characters and items, not the preset.
 */
#include <set>

#include "game/net/protocol/preset_operations.h"
#include "game/net/protocol/preset_parts.h"
#include "game/tables/item_records.h"
#include "server/rules/goods.h"
#include "server/rules/wearing.h"

namespace server {

namespace {

using enum ResponseResult;
using SlotRow = JEquipmentPresetSlotData;

constexpr size_t kLongestName = 10;

const std::vector<SlotRow>& slotRows(Call& call) { return call.tables.rows<T::JEquipmentPresetSlot>(); }

// The slots that the player has opened. The first tab comes free.
std::vector<PreSetInfo>& presets(Call& call) {
    // The free slots are added when the list is first needed, so code that reads
    // call.player.presets directly may find it still empty.
    if (call.player.presets.empty())
        for (const SlotRow& slot : slotRows(call))
            if (slot.GroupId == 1 && slot.IsOpen) call.player.presets.push_back({{.tabId = 1, .slotId = slot.Id}});
    return call.player.presets;
}

// Null means that the tab is not open, since an open tab has at least one slot. The handlers use
// it as that test.
PreSetInfo* firstOfTab(Call& call, int tab) { return findBy<PreSetInfo, int>(presets(call), &PreSetInfo::tabId, tab); }

// The search goes by slot id alone and checks the tab afterwards, so slot ids must be unique
// across tabs. Slot 5 of tab 2 asked for under tab 1 gives null.
PreSetInfo* presetAt(Call& call, int tab, int slot) {
    PreSetInfo* preset = findBy<PreSetInfo, int>(presets(call), &PreSetInfo::slotId, slot);
    return preset && preset->tabId == tab ? preset : nullptr;
}

ResponseResult list(Call& call, const ReqPreSetList&, ResPreSetList& reply) {
    reply.preSetInfos = presets(call);
    return OK;
}

ResponseResult openTab(Call& call, const ReqPreSetTapExpand& request, ResPreSetTapExpand& reply) {
    const auto& tabs = call.tables.rows<T::JEquipmentPresetTab>();
    const auto tab = std::ranges::find(tabs, request.tabId, &JEquipmentPresetTabData::GroupId);
    // The first row of the tab in the slot table is the slot that the tab opens with.
    const auto slot = std::ranges::find(slotRows(call), request.tabId, &SlotRow::GroupId);
    // An unknown tab, a tab without slot rows and a tab that is already open all get this same
    // answer.
    if (tab == tabs.end() || slot == slotRows(call).end() || firstOfTab(call, request.tabId)) return FULL_EXPAND_TAB;
    // Tabs open in order: tab 3 needs tab 2 to be open.
    if (!firstOfTab(call, request.tabId - 1)) return NOT_EXIST_PRESET;

    reply.addPreSetInfo = presets(call).emplace_back(PreSetInfo{{.tabId = request.tabId, .slotId = slot->Id}});
    return pay(call, tab->EquipmentPresetTabUnlockItemId, tab->EquipmentPresetTabUnlockItemCount, reply.goodsList);
}

ResponseResult openSlot(Call& call, const ReqPreSetSlotExpand& request, ResPreSetSlotExpand& reply) {
    const PreSetInfo* first = firstOfTab(call, request.tabId);
    if (!first) return NOT_EXIST_PRESET;
    // Finds the first slot of the tab, in table order, that is not open yet. The request must name
    // exactly that one: with slots 4, 5 and 6 and only 4 open, asking for 6 is refused because 5
    // is next.
    const auto next = std::ranges::find_if(slotRows(call), [&](const SlotRow& slot) {
        return slot.GroupId == request.tabId && !presetAt(call, slot.GroupId, slot.Id);
    });
    if (next == slotRows(call).end()) return FULL_EXPAND_SLOT;
    if (next->Id != request.slotId) return NOT_EXIST_PRESET;

    // The new slot takes over the tab's name, which every preset of a tab carries. The name is
    // copied before the list grows; after that, first may point to freed memory and must not be
    // used.
    reply.addPreSetInfo =
        presets(call).emplace_back(PreSetInfo{{.tabId = request.tabId, .slotId = next->Id}, first->tabName});
    return pay(call, next->EquipmentPresetSlotUnlockItemId, next->EquipmentPresetSlotUnlockItemCount, reply.goodsList);
}

// Each item counts the presets that hold it.
void hold(Player& player, PreSetInfo& preset, int part, int64_t serial, ResPreSetUpdate& reply) {
    // The former item loses one and the new one gains one; a serial without an item is skipped.
    // Replacing item 7 by item 9 takes 7 from 2 to 1 and 9 from 0 to 1. Storing 7 over 7 goes down
    // and up again, leaving the count at 2.
    const int64_t former = std::exchange(serialOn(preset, part), serial);
    for (const auto& [sn, change] : {std::pair(former, -1), {serial, 1}})
        if (UserEquipItem* item = player.equipItem(sn))
            findOrAdd(reply.preSetUpdateEquipItemInfos, &PreSetUpdateEquipItemInfo::equipSn, sn).preSetCount =
                item->preSetCount += change;
}

ResponseResult fill(Call& call, PreSetUpdateInfo items, ResPreSetUpdate& reply) {
    PreSetInfo* preset = presetAt(call, items.tabId, items.slotId);
    if (!preset) return NOT_EXIST_PRESET;
    for (int part = 1; part <= kPresetParts; ++part) {
        // A negative serial is treated as 0, which leaves the part empty.
        const int64_t serial = std::max<int64_t>(serialOn(items, part), 0);
        const UserEquipItem* item = call.player.equipItem(serial);
        if (serial != 0 && !item) return NOT_FOUND_EQUIP_ITEM;
        // An item can be stored only under its own part, so putOnSet can rely on the part number
        // when it puts the item on.
        if (item && partOf(call, *item) != part) return INVALID_EQUIP_PARTS;
        hold(call.player, *preset, part, serial, reply);
    }
    reply.preSetInfos.push_back(*preset);
    return OK;
}

ResponseResult save(Call& call, const ReqPreSetUpdate& request, ResPreSetUpdate& reply) {
    return fill(call, request.preSetUpdateInfo, reply);
}

ResponseResult removeAll(Call& call, const ReqPreSetALLRemove& request, ResPreSetUpdate& reply) {
    // Only the tab and slot are given. The serials stay at their defaults, so fill empties the
    // parts.
    return fill(call, {request.tabId, request.slotId}, reply);
}

ResponseResult removeItem(Call& call, const ReqPreSetRemove& request, ResPreSetUpdate& reply) {
    const int part = request.equipParts;
    // The part comes from the request and selects a field through serialOn, so its range is
    // checked first.
    if (part < 1 || part > kPresetParts) return INVALID_EQUIP_PARTS;
    for (const PreSetTabSlotInfo& tab : request.preSetTabSlotInfos)
        for (const int slot : tab.slotIds) {
            PreSetInfo* preset = presetAt(call, tab.tabId, slot);
            if (!preset) return NOT_EXIST_PRESET;
            // Each listed preset must hold the named item at that part. If a slot is listed twice,
            // the second pass finds 0 instead of the item and is refused.
            if (serialOn(*preset, part) != request.equipItemSn) return NOT_FOUND_EQUIP_ITEM;
            hold(call.player, *preset, part, 0, reply);
            reply.preSetInfos.push_back(*preset);
        }
    return OK;
}

// A part that the preset leaves empty is taken off. The ring stays.
ResponseResult putOnSet(Call& call, const ReqPreSetEquip& request, ResPreSetEquip& reply) {
    Player& player = call.player;
    PreSetInfo* preset = presetAt(call, request.tabId, request.slotId);
    UserCharacter* character = player.character(request.characterSn);
    if (!preset) return NOT_EXIST_PRESET;
    if (!character) return NOT_FOUND_CHARACTER;
    if (holdsNothing(*preset)) return PRESET_EQUIP_EMPTY;

    // The sets collect serials rather than copies, so an item or character touched several times
    // is reported once, in its final state.
    std::set<int64_t> items, characters{character->sn};
    for (int part = 1; part <= kPresetParts; ++part) {
        // The old item comes off first, even if the preset holds the same one, which is then put
        // on again below.
        if (UserEquipItem* former = player.equipItem(worn(*character, part))) {
            items.insert(former->sn);
            takeOff(player, *former);
        }
        if (UserEquipItem* item = player.equipItem(serialOn(*preset, part))) {
            items.insert(item->sn);
            // The item may be on another character. Its wearer is noted before putOn so that the
            // reply can include that character too.
            characters.insert(item->equipCharacterSn);
            putOn(player, *character, *item, part);
        }
    }
    for (const int64_t sn : items) reply.updateEquipItemList.push_back(*player.equipItem(sn));
    for (const int64_t sn : characters)
        if (const UserCharacter* changed = player.character(sn)) reply.updateCharacterList.push_back(*changed);
    return OK;
}

ResponseResult renameTab(Call& call, const ReqPreSetChangeTabName& request, ResEmpty&) {
    if (!firstOfTab(call, request.tabId)) return NOT_EXIST_PRESET;
    // The tab has no record of its own; its name is repeated in each of its presets, so all of
    // them must change together.
    for (PreSetInfo& preset : presets(call))
        if (preset.tabId == request.tabId) preset.tabName = request.changeTabName;
    return judgeName(request.changeTabName, kLongestName);
}

ResponseResult renameSlot(Call& call, const ReqPreSetChangeSlotName& request, ResEmpty&) {
    PreSetInfo* preset = presetAt(call, request.tabId, request.slotId);
    if (!preset) return NOT_EXIST_PRESET;
    preset->slotName = request.changeSlotName;
    return judgeName(request.changeSlotName, kLongestName);
}

}  // namespace

// Save, remove and remove all are separate requests but share one reply type, which lists the
// changed presets and the new item counts.
void addPresetOperations(Operations& operations) {
    operations.add<Protocol::PreSetList>(list);
    operations.add<Protocol::PreSetTapExpand>(openTab);
    operations.add<Protocol::PreSetSlotExpand>(openSlot);
    operations.add<Protocol::PreSetUpdate>(save);
    operations.add<Protocol::PreSetALLRemove>(removeAll);
    operations.add<Protocol::PreSetRemove>(removeItem);
    operations.add<Protocol::PreSetEquip>(putOnSet);
    operations.add<Protocol::PreSetChangeTabName>(renameTab);
    operations.add<Protocol::PreSetChangeSlotName>(renameSlot);
}

}  // namespace server
