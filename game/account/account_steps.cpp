/*
 * Applies the records of replies to the account in memory. Goods go to the header, while items,
 * characters and equipment go to the owned data. The steps build on one another: a single goods
 * record passes through the list form, and replaceCharacter() fills its new object through
 * rewriteCharacter(). Order matters to callers where a step looks something up: wearOnly() finds
 * only equipment that is already held, so new items have to be added before it.
 */
#include "game/account/account_steps.h"

#include "game/account/areas/user_data_achievement.h"
#include "game/account/models/user_character_info.h"
#include "game/account/models/user_equipment_info_data.h"
#include "game/net/requests/account_requests.h"
#include "game/ui/framework/window_manager/window_manager.h"

namespace zorvane::steps {

void setGoods(const std::vector<UserGoods>& totals) {
    for (const UserGoods& total : totals) header().SetGoodsData(total);
}

void convertGoods(const std::vector<UserGoods>& totals) {
    for (const UserGoods& total : totals) header().ConvertGoodsInfo(total);
}

void replaceGoods(const std::vector<UserGoods>& totals) {
    setGoods(totals);
    // A reply without goods has changed nothing, so the top bar is left alone.
    if (!totals.empty()) windows().UpdateGoods();
}

void replaceGoods(const engine::Nested<UserGoods>& total) {
    if (!total) return;
    // Only the purse named in the reply is updated here, so the count of free gems read below is
    // still the earlier one. If 30 are counted when a BLUE_GEM total arrives, those 30 must have
    // been spent as well, and only a fresh request brings their new total.
    replaceGoods(std::vector{*total});
    // The free gems go first, so that a total of the others means that both have paid.
    if (GoodsId(total->goodsId) == GoodsId::BLUE_GEM && header().GetRealGoodsCount(GoodsId::FREE_BLUE_GEM) > 0)
        testPhotonServer::RequestGoodsInfo({});
}

// `update` is the header's method for the kind of slot that grew, so one step serves several
// kinds; the number it returns is not used.
void expandSlots(const ResSlotExpand& reply, int (TeamInfoData::*update)(int)) {
    convertGoods(reply.goodsList);
    (header().*update)(reply.slotCount);
    windows().UpdateGoods();
}

void setSubItems(const std::vector<UserSubItem>& totals) {
    for (const UserSubItem& total : totals) owned().AddUserSubItem(total);
}

// Writes the count straight into the stack that is held and creates none for an unknown id.
void setHeldSubItems(const std::vector<UserSubItem>& totals) {
    for (const UserSubItem& total : totals)
        if (const UserItemPtr held = owned().GetUserItem(total.itemId)) held->Count = total.itemCount;
}

void removeSubItems(const std::vector<int>& itemIds) {
    for (const int itemId : itemIds)
        if (const UserItemPtr held = owned().GetUserItem(itemId)) owned().DeleteUserSubItem({held});
}

// Only the id of each record is used; its count plays no part.
void removeSubItems(const std::vector<UserSubItem>& records) {
    for (const UserSubItem& record : records) removeSubItems(std::vector{record.itemId});
}

// Answers null for an absent record, so callers have to check before they use the character.
UserCharacterPtr replaceCharacter(const engine::Nested<UserCharacter>& record) {
    if (!record) return nullptr;
    // A fresh object carries nothing over from the one it replaces. Whoever still holds the former
    // pointer keeps the former object; rewriteCharacter() is the way to change that one.
    const auto character = std::make_shared<UserCharacterInfo>();
    rewriteCharacter(character, record);
    return character;
}

void replaceCharacters(const std::vector<UserCharacter>& records) {
    for (const UserCharacter& record : records) replaceCharacter(record);
}

void rewriteCharacter(const UserCharacterPtr& character, const engine::Nested<UserCharacter>& record) {
    if (!record) return;
    // The record is read in before the hand-over, because a new object has its serial only from
    // then on, and the serial decides whose place it takes.
    character->ConvertUserCharacterData(*record);
    owned().SetUserCharacterData(character);
}

void removeCharacters(const std::vector<int64_t>& serials) {
    for (const int64_t serial : serials) owned().DelUserCharacterData(serial);
}

void addEquipment(const engine::Nested<UserEquipItem>& record) {
    if (record) owned().CreateEquipment(*record);
}

void replaceEquipment(const std::vector<UserEquipItem>& records) {
    for (const UserEquipItem& record : records) {
        const auto item = std::make_shared<UserEquipmentInfoData>();
        item->ConvertUserEquipmentItemInfoData(record);
        owned().UpdateUserEquipmentData(item);
    }
}

void removeEquipment(const std::vector<int64_t>& serials) {
    UserEquipments items;
    // Serials become held objects first, so that all are deleted in a single call; the list may be
    // empty if none is held.
    for (const int64_t serial : serials)
        if (UserEquipmentPtr item = owned().GetUserEquipmentItem(serial)) items.push_back(std::move(item));
    owned().DeleteEquipItemList(items);
}

void wearOnly(int64_t characterSn, const std::vector<int64_t>& serials) {
    const UserCharacterPtr character = owned().GetUserCharacter(characterSn);
    if (!character) return;
    // Everything comes off first, so a part for which `serials` has no item stays bare, and an
    // empty list undresses the character. An unknown character has already ended the step, before
    // anything changed.
    character->ResetUserEquipmentAll();
    for (const int64_t serial : serials)
        if (const UserEquipmentPtr item = owned().GetUserEquipmentItem(serial))
            owned().SetUserEquipmentInfoData(item->TABLE().PART_TYPE(), characterSn, serial);
}

void takeRewards(const RewardDatabase& totals) { owned().SetResDataItem(totals); }

// The pointer is the address of a reference, so it is not null, and the caller does not own what
// it points to.
const RewardDatabase* takeGains(RewardDatabase& totals) { return &game().UpdateRewardData(totals); }

void countAchievement(MissionConditionType condition) { account().achievement.SetCheck(condition); }

}  // namespace zorvane::steps
