/*
 * Sends the requests that change owned equipment and writes what the server answers into the
 * account. Items that go are removed first, then goods and materials are brought up to date, and a
 * resulting item is added last. Levelling, reinforcing and locking instead rewrite the item object
 * that the caller handed in, so whoever else holds that pointer sees the change too. The account
 * follows the reply and not the request, except when a multi-equip reply names nobody.
 */
#include "game/net/requests/equipment_requests.h"

#include "game/account/account_steps.h"
#include "game/account/models/user_character_info.h"
#include "game/account/models/user_equipment_info_data.h"
#include "game/net/protocol/equipment_operations.h"
#include "game/net/requests/request.h"
#include "game/tables/item_records.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/window_manager/window_manager.h"

namespace zorvane::testPhotonServer {

using engine::Action;
using namespace steps;

namespace {

// Fits any reply that carries both updateSubItemList and delSubItemList. Reinforcement,
// production, node choice and upgrade share it.
template <class Reply>
void useMaterials(const Reply& reply) {
    setHeldSubItems(reply.updateSubItemList);
    removeSubItems(reply.delSubItemList);
}

// Copies level, experience and option values from the server's record into the held item.
// UpdateSubStatData comes last, so that it runs on the new option values. The reinforce value is
// left alone here and is set by RequestEquipItemReinforce; both callers still have to call
// UpdateData afterwards.
void setGrowth(UserEquipmentInfoData& item, const UserEquipItem& record) {
    item.level = record.level;
    item.exp = record.exp;
    item.equipOptionId = record.equipOptionId;
    item.equipOptionBaseValue = record.optionBaseValue;
    item.equipOptionReinforceValue = record.optionReinforceValue;
    item.UpdateSubStatData();
}

}  // namespace

void RequestInventorySlotExpand(OnStatus done) {
    ask<Protocol::InventorySlotExpand>(
        {}, done, [](const ResSlotExpand& reply) { expandSlots(reply, &TeamInfoData::UpdateExpandInventorySlot); });
}

void RequestSaveDropLockOption(bool isCharLock, bool isEquipLock, OnSuccess done) {
    ask<Protocol::SaveDropLockOption>({.characterLock = isCharLock, .equipLock = isEquipLock}, done);
}

// The reply brings a list of items, not just the one put on, so each item in it is replaced along
// with the character.
void RequestEquipItemEquip(int64_t playerSn, int64_t EquipSn, PARTS EquipParts, OnSuccess done) {
    const ReqEquipItemEquip request{
        .characterSn = playerSn, .itemSn = EquipSn, .equipParts = static_cast<int>(EquipParts)};
    askForBody<Protocol::EquipItemEquip>(request, done, [](const ResEquipItemEquip& reply) {
        replaceCharacter(reply.updateCharacter);
        replaceEquipment(reply.updateEquipItemList);
    });
}

void RequestEquipItemMultiEquip(int64_t playerSn, std::vector<int64_t> listEquipSn, OnSuccess done) {
    // The list is moved into the request, so from here on it must be read from there and no longer
    // from listEquipSn.
    const ReqEquipItemMultiEquip request{.characterSn = playerSn, .equipItemSns = std::move(listEquipSn)};
    // Captures by value, because the answer may come after this function has returned and needs
    // its own copy of the serials.
    const OnResultAndReply<ResEquipItemMultiEquip> answered = [=](int result, const ResEquipItemMultiEquip* reply) {
        // When the request succeeded but the reply tells of nobody, the change is made from the
        // serials that were sent. An error leaves what the character wears untouched.
        if (result == 0 && tellsOfNobody(reply)) wearOnly(request.characterSn, request.equipItemSns);
        done(result == 0);
    };
    ask<Protocol::EquipItemMultiEquip>(request, answered, [](const ResEquipItemMultiEquip& reply) {
        replaceCharacters(reply.updateCharacterList);
        replaceEquipment(reply.updateEquipItemList);
    });
}

// Asks for the opposite of the present state but does not flip the item yet: an open item sends
// isLock = true and stays open until the reply says otherwise. Two calls before the first reply
// therefore ask for the same state, and do not cancel each other out.
void RequestEquipItemLock(UserEquipmentPtr equipData, OnSuccess done) {
    const ReqEquipItemLock request{.sn = equipData->Sn, .isLock = !equipData->IsLock};
    ask<Protocol::EquipItemLock>(request, done, [equipData](const ResEquipItemLock& reply) {
        // Without a record in the reply the item keeps its state and no toast is shown.
        if (!reply.updateEquipItem) return;
        equipData->IsLock = reply.updateEquipItem->isLock;
        owned().UpdateUserEquipmentData(equipData);
        toast(equipData->IsLock ? "ToastMsg_EquipmentLocked" : "ToastMsg_EquipmentUnlocked");
    });
}

void RequestSellEquipItem(std::vector<int64_t> inSnList, OnGains done) {
    askForValue<Protocol::EquipItemSell>({.snList = std::move(inSnList)}, done, [](ResEquipItemSell& reply) {
        removeEquipment(reply.delEquipItemList);
        return takeGains(reply.rewardDatabase);
    });
}

// The materials and goods are settled even if the reply has no updated item; only the item's own
// growth is then skipped. UpdateData must follow setGrowth, as it works on the item's new values.
void RequestEquipItemLevel(UserEquipmentPtr equipment, std::vector<int64_t> snList, OnSuccess done) {
    const ReqEquipItemLevelUp request{.sn = equipment->Sn, .materialSnList = std::move(snList)};
    askForBody<Protocol::EquipItemLevelUp>(request, done, [equipment](const ResEquipItemLevelUp& reply) {
        removeEquipment(reply.delEquipItemList);
        replaceGoods(reply.updateGoodsList);
        if (!reply.updateEquipItem) return;
        setGrowth(*equipment, *reply.updateEquipItem);
        equipment->UpdateData();
    });
}

void RequestEquipItemReinforce(UserEquipmentPtr equipment, Action<bool, bool> done) {
    const ReqEquipItemReinforce request{.sn = equipment->Sn};
    askForValue<Protocol::EquipItemReinforce>(request, done, [equipment](const ResEquipItemReinforce& reply) {
        if (reply.updateEquipItem) {
            setGrowth(*equipment, *reply.updateEquipItem);
            equipment->reinforceValue = reply.updateEquipItem->reinforceValue;
            equipment->UpdateData();
        }
        replaceGoods(reply.updateGoodsList);
        useMaterials(reply);
        // Counts the attempt whether or not the reinforcement took, since reply.success is only
        // looked at afterwards, for the caller.
        countAchievement(MissionConditionType::Equip_Count_Reinforcement);
        return reply.success;
    });
}

void RequestEquipItemProduct(int productId, int64_t materialEquipSn, OnValue<UserEquipItem> done) {
    const ReqEquipItemProduction request{.productionId = productId, .materialEquipItemSn = materialEquipSn};
    askForValue<Protocol::EquipItemProduction>(request, done, [](const ResEquipItemProduction& reply) {
        // The reply names a single serial, which is wrapped in a list of one for removeEquipment.
        removeEquipment({reply.deleteEquipItemSn});
        replaceGoods(reply.updateGoods);
        useMaterials(reply);
        addEquipment(reply.productionEquipItem);
        return present(reply.productionEquipItem);
    });
}

void RequestEquipItemCompose(int64_t source1, int64_t source2, OnValue<UserEquipItem> done) {
    const ReqEquipItemCompose request{.equipSnList = {source1, source2}};
    askForValue<Protocol::EquipItemCompose>(request, done, [](const ResEquipItemCompose& reply) {
        // What is removed follows the reply's list and not source1 and source2.
        removeEquipment(reply.delEquipItemSnList);
        replaceGoods(reply.updateGoods);
        addEquipment(reply.updateEquipItem);
        return present(reply.updateEquipItem);
    });
}

// Uses send directly, because a request that the server accepted can still be answered with false
// here.
void RequestEquipNodeChoice(int64_t equipSn, int nodeId, Action<bool, int> done) {
    const ReqEquipNodeChoice request{.equipSn = equipSn, .nodeId = nodeId};
    send<Protocol::EquipNodeChoice>(request, [done](int, const ResEquipNodeChoice* reply) {
        if (!reply) return done(false, 0);
        // The cost is entered before the node is looked up, so goods and materials match the
        // server even when the tables do not know the node.
        replaceGoods(reply->updateGoods);
        useMaterials(*reply);
        if (!tables().GetEquipNodeMapData(reply->nodeId)) return done(false, 0);
        // The item and node are those of the reply. If the item is no longer owned, the caller
        // still hears of success with the node's id.
        if (const UserEquipmentPtr ring = owned().GetUserEquipmentItem(reply->equipSn)) {
            ring->AddNodeChioce(reply->nodeId);
            ring->UpdateData();
        }
        done(true, reply->nodeId);
    });
}

void RequestEquipUpgrade(int64_t equipSn, int64_t materialSn, OnValue<UserEquipItem> done) {
    const ReqEquipUpgrade request{.equipSn = equipSn, .materialSn = materialSn};
    askForValue<Protocol::EquipUpgrade>(request, done, [](const ResEquipUpgrade& reply) {
        // The upgraded item keeps its serial, and comes back as a new one.
        removeEquipment({reply.delEquipItemSn, reply.updateEquipItem->sn});
        replaceGoods(reply.updateGoods);
        useMaterials(reply);
        // Must come after the removal above, which clears the old record held under the same
        // serial.
        addEquipment(reply.updateEquipItem);
        // Runs once the new record is in the account, so that the serial can be found when the
        // wearer takes it up again. It is skipped when no owned character has the reply's
        // equipCharacterSn.
        if (const UserCharacterPtr wearer = owned().GetUserCharacter(reply.updateEquipItem->equipCharacterSn))
            wearer->SetEquipment(reply.updateEquipItem->sn);
        return present(reply.updateEquipItem);
    });
}

}  // namespace zorvane::testPhotonServer
