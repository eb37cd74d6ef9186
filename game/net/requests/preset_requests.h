#pragma once

// The equipment presets, and the locker that keeps equipment outside the inventory.

#include "game/net/requests/answers.h"

namespace zorvane {

enum class EquipParts : int;
struct PreSetTabSlotInfo;
struct PreSetUpdateInfo;

namespace testPhotonServer {

void RequestPresetTabExpand(int inTabIndex, OnSuccess done);
void RequestPresetSlotExpand(int inTabIndex, int inSlotId, OnSuccess done);
void RequestPresetChangeTabName(int inTabId, std::string inChangeName, OnSuccess done);
void RequestPresetChangeSlotName(int inTabId, int inSlotId, std::string inChangeName, OnSuccess done);

void RequestPresetUpdate(const PreSetUpdateInfo& inData, OnSuccess done);
// Takes one item out of those slots.
void RequestPresetRemove(std::vector<PreSetTabSlotInfo> inTabSlotInfo, EquipParts inParts, int64_t inSn,
                         OnSuccess done);
void RequestPresetRemoveAll(int inTabId, int inSlotId, OnSuccess done);
void RequestPresetEquip(int inTabId, int inSlotId, int64_t inCharSn, OnSuccess done);

// The caller moves the item.
void RequestLockerEquipIn(int64_t serial, OnResult done);
void RequestLockerEquipOut(int64_t serial, OnResult done);
void RequestLockerEquipSlotExpand(OnStatus done);

}  // namespace testPhotonServer

}  // namespace zorvane
