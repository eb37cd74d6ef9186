// How replies that bring or take things change the account. They state totals.

#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "game/account/models/user_character_info.h"
#include "game/account/models/user_equipment_info_data.h"
#include "game/account/zv_user_data.h"
#include "game/app/game_manager.h"
#include "game/net/protocol/payload_records.h"

namespace zorvane {

void zvUserData::SetResDataItem(RewardDatabase rewards) { GameManager::ins()->UpdateRewardData(rewards); }

void zvUserData::SetResDataItemAndCharacter(RewardDatabase& rewards) {
    for (UserGoods& total : rewards.goodsList) total.goodsCount = teamInfoData.SetGoodsData(total);
    for (const UserCharacterExp& record : rewards.characterList) takeCharacter(record);
    for (const UserEquipItem& record : rewards.equipItemList) CreateEquipment(record);
    for (UserSubItem& total : rewards.subItemList) {
        const UserItemPtr held = GetUserItem(total.itemId);
        const int before = held ? held->Count : 0;
        AddUserSubItem(total);
        total.itemCount = engine::toInt(static_cast<double>(total.itemCount) - before);
    }
}

void zvUserData::takeCharacter(const UserCharacterExp& record) {
    if (record.characterId < 1 || record.sn < 1) return;
    if (const UserCharacterPtr held = GetUserCharacter(record.sn)) return held->ConvertUserCharacterData(record);
    const auto character = std::make_shared<UserCharacterInfo>();
    character->ConvertUserCharacterData(record);
    SetUserCharacterData(character);
}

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

void zvUserData::DeleteEquipItemList(const UserEquipments& items) {
    for (const UserEquipmentPtr& item : items) {
        if (!item || GetUserEquipmentItem(item->Sn) != item) continue;
        if (const UserCharacterPtr wearer = item->GetEquipmentCharracterData())
            wearer->RelaseUserEquipmentInfoData(item->Sn);
        m_equipment.remove(item);
    }
}

void zvUserData::DeleteUserSubItem(const UserItems& items) {
    for (const UserItemPtr& item : items) {
        if (!GetUserItem(item->ItemId)) return engine::logWarning("Del Error UiData -> " + std::to_string(item->Sn));
        m_items.remove(item->ItemId);
    }
}

void zvUserData::DeleteUserCharacterList(const UserCharacters& characters) {
    for (const UserCharacterPtr& character : characters) {
        m_characters.remove(character);
        std::erase(curUCDataSortList, character);
    }
}

}  // namespace zorvane
