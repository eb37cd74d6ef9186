/*
 * Manages equipment presets and the equipment locker. Changes are sent first and reach the account
 * only with the answer, so a refused request leaves the presets as they were. Calls whose reply
 * carries preset records use `askForBody`, which counts a success without a readable body as a
 * failure; renames get an empty reply and go by the result alone. Moving an item in or out of the
 * locker changes nothing here, while expanding its slots does.
 */
#include "game/net/requests/preset_requests.h"

#include "game/account/account_steps.h"
#include "game/account/areas/equip_presets.h"
#include "game/account/models/user_character_info.h"
#include "game/net/protocol/preset_operations.h"
#include "game/net/requests/request.h"

namespace zorvane::testPhotonServer {

using namespace steps;

namespace {

// Serves both the tab and the slot reply, which name these two members alike. The goods are booked
// even when no preset record came along.
template <class Reply>
void addSlot(const Reply& reply) {
    if (reply.addPreSetInfo) account().presets.SetPresetInfo({*reply.addPreSetInfo});
    convertGoods(reply.goodsList);
}

// Updates both sides from one reply: the preset count of each listed item and the preset records.
// Doing only one would leave them at odds.
void changeSlots(const ResPreSetUpdate& reply) {
    for (const PreSetUpdateEquipItemInfo& item : reply.preSetUpdateEquipItemInfos)
        owned().UpdateUserEquipmentPresetData(item.equipSn, item.preSetCount);
    account().presets.UpdatePresetData(reply.preSetInfos);
}

// The ring stays on.
void wearPreset(int tab, int slot, int64_t characterSn) {
    // Looked up when the answer arrives, not when asked, so either may be gone by then; in that
    // case nothing is worn.
    const PreSetInfo* preset = account().presets.GetPresetInfo(tab, slot);
    const UserCharacterPtr character = owned().GetUserCharacter(characterSn);
    if (!preset || !character) return;
    wearOnly(characterSn, {preset->armorSn, preset->gloveSn, preset->beltSn, preset->headbandSn, preset->shoesSn,
                           character->GetUserEquipmentInfoSn(PARTS::RING)});
}

}  // namespace

void RequestPresetTabExpand(int inTabIndex, OnSuccess done) {
    askForBody<Protocol::PreSetTapExpand>({.tabId = inTabIndex}, done, addSlot<ResPreSetTapExpand>);
}

void RequestPresetSlotExpand(int inTabIndex, int inSlotId, OnSuccess done) {
    askForBody<Protocol::PreSetSlotExpand>({.tabId = inTabIndex, .slotId = inSlotId}, done,
                                           addSlot<ResPreSetSlotExpand>);
}

void RequestPresetChangeTabName(int inTabId, std::string inChangeName, OnSuccess done) {
    // The answer comes on a later frame and holds no name, so the callback keeps its own copy of
    // the new one.
    const ReqPreSetChangeTabName request{.tabId = inTabId, .changeTabName = inChangeName};
    send<Protocol::PreSetChangeTabName>(request, [=](int result, const ResEmpty*) {
        if (result == 0) account().presets.UpdatePresetTabName(inTabId, inChangeName);
        done(result == 0);
    });
}

void RequestPresetChangeSlotName(int inTabId, int inSlotId, std::string inChangeName, OnSuccess done) {
    const ReqPreSetChangeSlotName request{.tabId = inTabId, .slotId = inSlotId, .changeSlotName = inChangeName};
    send<Protocol::PreSetChangeSlotName>(request, [=](int result, const ResEmpty*) {
        if (result == 0) account().presets.UpdatePresetSlotName(inTabId, inSlotId, inChangeName);
        done(result == 0);
    });
}

void RequestPresetUpdate(const PreSetUpdateInfo& inData, OnSuccess done) {
    askForBody<Protocol::PreSetUpdate>({.preSetUpdateInfo = inData}, done, changeSlots);
}

void RequestPresetRemove(std::vector<PreSetTabSlotInfo> inTabSlotInfo, EquipParts inParts, int64_t inSn,
                         OnSuccess done) {
    const ReqPreSetRemove request{
        .preSetTabSlotInfos = std::move(inTabSlotInfo), .equipParts = static_cast<int>(inParts), .equipItemSn = inSn};
    askForBody<Protocol::PreSetRemove>(request, done, changeSlots);
}

void RequestPresetRemoveAll(int inTabId, int inSlotId, OnSuccess done) {
    askForBody<Protocol::PreSetALLRemove>({.tabId = inTabId, .slotId = inSlotId}, done, changeSlots);
}

void RequestPresetEquip(int inTabId, int inSlotId, int64_t inCharSn, OnSuccess done) {
    const ReqPreSetEquip request{.tabId = inTabId, .slotId = inSlotId, .characterSn = inCharSn};
    // `ask` runs the handler below first and this callback second, so the lists of the reply are
    // already in the account here. `reply` can be null though the result is 0, when the body held
    // nothing.
    const OnResultAndReply<ResPreSetEquip> answered = [=](int result, const ResPreSetEquip* reply) {
        if (result == 0 && tellsOfNobody(reply)) wearPreset(inTabId, inSlotId, inCharSn);
        done(result == 0);
    };
    ask<Protocol::PreSetEquip>(request, answered, [](const ResPreSetEquip& reply) {
        // The before lists go in first, so whatever stands in both ends up as the update lists
        // have it.
        replaceCharacters(reply.beforeCharacterList);
        replaceEquipment(reply.beforeEquipItemList);
        replaceCharacters(reply.updateCharacterList);
        replaceEquipment(reply.updateEquipItemList);
    });
}

void RequestLockerEquipIn(int64_t serial, OnResult done) {
    ask<Protocol::EquipLockerIn>({.updateLockerEquipSnList = {serial}}, done);
}

void RequestLockerEquipOut(int64_t serial, OnResult done) {
    ask<Protocol::EquipLockerOut>({.updateEquipSnList = {serial}}, done);
}

void RequestLockerEquipSlotExpand(OnStatus done) {
    ask<Protocol::EquipLockerSlotExpand>(
        {}, done, [](const ResSlotExpand& reply) { expandSlots(reply, &TeamInfoData::UpdateExpandLockerEquipSlot); });
}

}  // namespace zorvane::testPhotonServer
