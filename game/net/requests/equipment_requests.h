#pragma once

// What changes owned equipment. An item that is handed in is rewritten by the reply; those named by serial are
// replaced.

#include "game/account/owned.h"
#include "game/net/requests/answers.h"

namespace zorvane {

enum class PARTS : int;
struct UserEquipItem;

namespace testPhotonServer {

void RequestInventorySlotExpand(OnStatus done);
// Whether rare finds are locked at once. The caller notes it in the account.
void RequestSaveDropLockOption(bool isCharLock, bool isEquipLock, OnSuccess done);

void RequestEquipItemEquip(int64_t playerSn, int64_t EquipSn, PARTS EquipParts, OnSuccess done);
// The list is all that the character wears afterwards.
void RequestEquipItemMultiEquip(int64_t playerSn, std::vector<int64_t> listEquipSn, OnSuccess done);
// Locks an open item and opens a locked one.
void RequestEquipItemLock(UserEquipmentPtr equipData, OnSuccess done);
void RequestSellEquipItem(std::vector<int64_t> inSnList, OnGains done);

void RequestEquipItemLevel(UserEquipmentPtr equipment, std::vector<int64_t> snList, OnSuccess done);
// (success, whether the reinforcement took): an attempt that did not is paid for all the same.
void RequestEquipItemReinforce(UserEquipmentPtr equipment, engine::Action<bool, bool> done);
void RequestEquipItemProduct(int productId, int64_t materialEquipSn, OnValue<UserEquipItem> done);
void RequestEquipItemCompose(int64_t source1, int64_t source2, OnValue<UserEquipItem> done);
// (success, the node that was opened)
void RequestEquipNodeChoice(int64_t equipSn, int nodeId, engine::Action<bool, int> done);
void RequestEquipUpgrade(int64_t equipSn, int64_t materialSn, OnValue<UserEquipItem> done);

}  // namespace testPhotonServer

}  // namespace zorvane
