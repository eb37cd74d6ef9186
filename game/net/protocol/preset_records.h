/*
 * Moves equipment between bag and locker and keeps sets of items for quick changes. A preset is
 * addressed by tabId and slotId together and refers to its items by serial only; the items
 * themselves travel as UserEquipItem. The requests that change a slot's items share
 * ResPreSetUpdate, which brings the presets and, beside them, how many presets now hold each item
 * concerned.
 */
#pragma once

// The equipment locker and the equipment presets: named slots, in tabs, of one item per part.

#include "game/net/protocol/base_records.h"
#include "game/net/protocol/payload_records.h"

namespace zorvane {

// The items of one slot, by serial; below 1: none for that part.
struct PreSetUpdateInfo {
    int tabId = 0;
    int slotId = 0;
    // serialOn reaches these five by part number, so part 3 is beltSn, and holdsNothing tests the
    // same five. A further part would have to be added to both.
    int64_t armorSn = 0;
    int64_t gloveSn = 0;
    int64_t beltSn = 0;
    int64_t headbandSn = 0;
    int64_t shoesSn = 0;
    FIELDS(PreSetUpdateInfo, void, tabId, slotId, armorSn, gloveSn, beltSn, headbandSn, shoesSn)
};

// Being derived from PreSetUpdateInfo, it also works with serialOn and holdsNothing; its FIELDS
// names the base and lists only the two names.
struct PreSetInfo : PreSetUpdateInfo {
    std::string tabName;
    std::string slotName;
    FIELDS(PreSetInfo, PreSetUpdateInfo, tabName, slotName)
};

struct PreSetTabSlotInfo {
    int tabId = 0;
    std::vector<int> slotIds;
    FIELDS(PreSetTabSlotInfo, void, tabId, slotIds)
};

struct PreSetUpdateEquipItemInfo {
    int64_t equipSn = 0;
    int preSetCount = 0;
    FIELDS(PreSetUpdateEquipItemInfo, void, equipSn, preSetCount)
};

// The reply is ResEmpty, so a client that keeps its own item lists has to move the items by the
// serials it sent.
struct ReqEquipLockerIn : ReqBase {
    std::vector<int64_t> updateLockerEquipSnList;
    FIELDS(ReqEquipLockerIn, ReqBase, updateLockerEquipSnList)
};

struct ReqEquipLockerOut : ReqBase {
    std::vector<int64_t> updateEquipSnList;
    FIELDS(ReqEquipLockerOut, ReqBase, updateEquipSnList)
};

using ReqEquipLockerSlotExpand = ReqBase;
using ResEquipLockerSlotExpand = ResSlotExpand;
using ReqEquipLockerList = ReqBase;
using ReqEquipLockerAppendList = ReqAppendList;
using ReqPreSetList = ReqBase;

struct ResPreSetList {
    std::vector<PreSetInfo> preSetInfos;
    FIELDS(ResPreSetList, void, preSetInfos)
};

struct ReqPreSetTapExpand : ReqBase {
    int tabId = 1;
    FIELDS(ReqPreSetTapExpand, ReqBase, tabId)
};

struct ResPreSetTapExpand {
    std::vector<UserGoods> goodsList;
    engine::Nested<PreSetInfo> addPreSetInfo;
    FIELDS(ResPreSetTapExpand, void, goodsList, addPreSetInfo)
};

struct ReqPreSetSlotExpand : ReqBase {
    int tabId = 0;
    int slotId = 0;
    FIELDS(ReqPreSetSlotExpand, ReqBase, tabId, slotId)
};

struct ResPreSetSlotExpand {
    std::vector<UserGoods> goodsList;
    engine::Nested<PreSetInfo> addPreSetInfo;
    FIELDS(ResPreSetSlotExpand, void, goodsList, addPreSetInfo)
};

struct ReqPreSetUpdate : ReqBase {
    PreSetUpdateInfo preSetUpdateInfo;
    FIELDS(ReqPreSetUpdate, ReqBase, preSetUpdateInfo)
};

// The reply to every change of a slot's items.
struct ResPreSetUpdate {
    std::vector<PreSetInfo> preSetInfos;
    std::vector<PreSetUpdateEquipItemInfo> preSetUpdateEquipItemInfos;
    FIELDS(ResPreSetUpdate, void, preSetInfos, preSetUpdateEquipItemInfos)
};

// Takes one item, given by part and serial, with any number of slots: tab 1 with slots 2 and 3
// plus tab 2 with slot 1 makes three slots in one request.
struct ReqPreSetRemove : ReqBase {
    std::vector<PreSetTabSlotInfo> preSetTabSlotInfos;
    int equipParts = 0;
    int64_t equipItemSn = 0;
    FIELDS(ReqPreSetRemove, ReqBase, preSetTabSlotInfos, equipParts, equipItemSn)
};

struct ReqPreSetChangeTabName : ReqBase {
    int tabId = 0;
    std::string changeTabName;
    FIELDS(ReqPreSetChangeTabName, ReqBase, tabId, changeTabName)
};

struct ReqPreSetChangeSlotName : ReqBase {
    int tabId = 0;
    int slotId = 0;
    std::string changeSlotName;
    FIELDS(ReqPreSetChangeSlotName, ReqBase, tabId, slotId, changeSlotName)
};

struct ReqPreSetEquip : ReqBase {
    int tabId = 0;
    int slotId = 0;
    int64_t characterSn = 0;
    FIELDS(ReqPreSetEquip, ReqBase, tabId, slotId, characterSn)
};

// Items and characters come in two states, before and after, since equipping a preset can also
// touch those that wore the items until then.
struct ResPreSetEquip {
    std::vector<UserCharacter> beforeCharacterList;
    std::vector<UserEquipItem> beforeEquipItemList;
    std::vector<UserCharacter> updateCharacterList;
    std::vector<UserEquipItem> updateEquipItemList;
    FIELDS(ResPreSetEquip, void, beforeCharacterList, beforeEquipItemList, updateCharacterList, updateEquipItemList)
};

// Names a slot but neither part nor serial, unlike ReqPreSetRemove.
struct ReqPreSetALLRemove : ReqBase {
    int tabId = 0;
    int slotId = 0;
    FIELDS(ReqPreSetALLRemove, ReqBase, tabId, slotId)
};

struct ResEquipItemLockerList {
    std::vector<UserEquipItem> userEquipItemLocker;
    // Each reply is one page, so add its items to those already received. EquipLockerList begins,
    // and EquipLockerAppendList goes on until this is 0.
    int shouldRequestIndex = 0;  // above 0: ask for the next page with it
    FIELDS(ResEquipItemLockerList, void, userEquipItemLocker, shouldRequestIndex)
};

}  // namespace zorvane
