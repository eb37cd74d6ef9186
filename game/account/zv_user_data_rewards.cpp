// How replies that bring or take things change the account. They state totals.

#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "game/account/areas/zv_user_data_mail.h"
#include "game/account/models/result_records.h"
#include "game/account/models/user_character_info.h"
#include "game/account/models/user_equipment_info_data.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/net/protocol/payload_records.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

void zvUserData::SetResDataItem(RewardDatabase rewards) { GameManager::ins()->UpdateRewardData(rewards); }

void zvUserData::SetResDataItemAndCharacter(RewardDatabase& rewards) {
    for (UserGoods& total : rewards.goodsList) total.goodsCount = teamInfoData.SetGoodsData(total);
    for (const UserCharacterExp& record : rewards.characterList) takeCharacter(record);
    for (const UserEquipItem& record : rewards.equipItemList) CreateEquipment(record);
    for (UserSubItem& total : rewards.subItemList) {
        const UserItemPtr held = GetUserItem(total.itemId);
        // Read before AddUserSubItem overwrites the count in the same object. With 3 held and a
        // total of 10, the account gets 10 and the bundle shows 7; a second run would take that 7
        // as the total.
        const int before = held ? held->Count : 0;
        AddUserSubItem(total);
        // The subtraction is done in double, where the difference of two ints cannot overflow.
        total.itemCount = engine::toInt(static_cast<double>(total.itemCount) - before);
    }
}

UserResultBaseData zvUserData::SetResDataItemAndCharacter(RewardDatabase& rewards, bool /*isAdd*/) {
    // This pass already stores the totals, so the call below finds no difference: 320 held and a
    // total of 500 give 180 here, which is dropped, and then 0 in the bundle.
    for (const UserGoods& total : rewards.goodsList) teamInfoData.ConvertGoodsInfo(total);
    SetResDataItemAndCharacter(rewards);
    return {};
}

UserResultBaseData zvUserData::SetResDataItemAndCharacter(const ResultDataBase& result, bool isAdd) {
    // Without currentGoods the held goods stay as they are. isAdd reaches the goods only.
    if (result.currentGoods) teamInfoData.SetGoodsData(*result.currentGoods, isAdd);
    SetResDataItemAndCharacter(result.newItemList, result.updateItemList, result.newCharacterList,
                               result.newPostBoxList);
    UserResultBaseData shown;
    shown.SetResultData(result);
    return shown;
}

void zvUserData::SetResDataItemAndCharacter(const std::vector<UserItemData>& newItems,
                                            const std::vector<UserItemData>& updatedItems,
                                            const std::vector<UserCharacterData>& newCharacters,
                                            const std::vector<PostBoxData>& newPosts) {
    for (const UserCharacterData& record : newCharacters)
        if (tables().GetCharacterData(record.CharacterId)) CreateUserCharacter(record, true);
    for (const UserItemData& record : newItems) CreateUserSubItem(record);
    for (const PostBoxData& post : newPosts) account().mailData.CreateMailItem({post});
    UserItems usedUp;
    for (const UserItemData& record : updatedItems) {
        const UserItemPtr held = GetUserItem(record.Sn);
        if (!held) {
            CreateUserSubItem(record);
            continue;
        }
        held->Count = record.Count;
        if (held->Count < 1) usedUp.push_back(held);
    }
    // Removes the very object that was found by its serial, since the list's own key is the item
    // id.
    for (const UserItemPtr& item : usedUp) UserItemList.remove(item);
}

void zvUserData::takeCharacter(const UserCharacterExp& record) {
    if (record.characterId < 1 || record.sn < 1) return;
    // A held character is changed in place, so screens that hold the object see the new values. A
    // new one is converted first, as SetUserCharacterData reads its id and the list its serial.
    if (const UserCharacterPtr held = GetUserCharacter(record.sn)) return held->ConvertUserCharacterData(record);
    const auto character = std::make_shared<UserCharacterInfo>();
    character->ConvertUserCharacterData(record);
    SetUserCharacterData(character);
}

// Records whose serial is not held are passed over. The level is written first, so SetLevelUp runs
// with the new one.
void zvUserData::SetUserCharacterLevelUp(const std::vector<UserCharacterExp>& records) {
    for (const UserCharacterExp& record : records)
        if (const UserCharacterPtr character = GetUserCharacter(record.sn)) {
            character->Level = record.level;
            character->SetLevelUp(record.exp);
        }
}

void zvUserData::UpdateUserEquipmentPresetData(int64_t serial, int presetCount) {
    if (const UserEquipmentPtr item = GetUserEquipmentItem(serial)) item->presetCount = presetCount;
}

void zvUserData::DeleteEquipItemList(UserEquipments items) {
    for (const UserEquipmentPtr& item : items) {
        // Compares the object and not just the serial, so an older object whose serial now belongs
        // to another one deletes nothing. The parameter is a copy, which keeps the loop valid when
        // the account's own list is passed.
        if (!item || GetUserEquipmentItem(item->Sn) != item) continue;
        if (const UserCharacterPtr wearer = item->GetEquipmentCharracterData())
            wearer->RelaseUserEquipmentInfoData(item->Sn);
        UserEquipmentItemList.remove(item);
    }
}

// Stops at the first item whose id is not held: of a, b and c with b missing, a is removed and c
// stays. The pointers must not be null.
void zvUserData::DeleteUserSubItem(UserItems items) {
    for (const UserItemPtr& item : items) {
        if (!GetUserItem(item->ItemId)) return engine::logWarning("Del Error UiData -> " + std::to_string(item->Sn));
        UserItemList.remove(item->ItemId);
    }
}

void zvUserData::DeleteUserCharacterList(UserCharacters characters) {
    for (const UserCharacterPtr& character : characters) {
        UserCharacterList.remove(character);
        // Keeps the character screens from stepping to a deleted character. Taking the characters
        // by value lets a caller pass this very list.
        std::erase(curUCDataSortList, character);
    }
}

}  // namespace zorvane
