/*
 * Builds an opponent's character from a record, from one of the account's characters, or from a
 * character together with given items. A bot is described by its enemy row, a person by the
 * character row, and m_IsBot decides which one is read. The items it wears are held as objects, so
 * finding one by its part does not need the account. The stats have to be built after the last
 * item is put on, since wear does not do it.
 */
#include "game/account/models/user_character_info_pvp.h"

#include "engine/base/log.h"
#include "game/account/models/user_equipment_info_data.h"
#include "game/net/protocol/payload_records.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

UserCharacterInfo_PVP::UserCharacterInfo_PVP(const UserCharacter& record, bool isBot,
                                             const std::vector<UserEquipItem>& items) {
    m_IsBot = isBot;
    SetDataForCharacterId(record.characterId, isBot);
    if (isBot ? !m_refEnemyDataTableData : !m_refCharacterTableData) {
        engine::logWarning("No row for the opponent's character " + std::to_string(record.characterId));
        CharacterId = 0;
        return;
    }
    Sn = record.sn;
    Level = record.level;
    TranscendGrade = record.transcendGrade;
    TranscendSkillLevel = record.transcendSkillLevel;
    SpecialSkillLevel = record.offenceSkillLevel;
    DefenceSkillLevel = record.defenceSkillLevel;
    PowerSkillLevel = record.powerShootLevel;
    AwakenSlot = record.awaken;
    // For a bot the enemy row overrides the level, the transcend grade and these three skill
    // levels; the transcend skill level and the awakening stay the record's.
    if (isBot) {
        Level = m_refEnemyDataTableData->Lv;
        TranscendGrade = m_refEnemyDataTableData->TranscendGrade;
        SpecialSkillLevel = DefenceSkillLevel = PowerSkillLevel = m_refEnemyDataTableData->SkillLevel;
    }
    SetScondAttribute(isBot ? m_refEnemyDataTableData->AttributeType : m_refCharacterTableData->AttributeType);
    const int group = isBot ? m_refEnemyDataTableData->SkillGroupId : m_refCharacterTableData->SkillGroupId;
    m_CharacterSkillInfoList[eSkillType::SpecialSkill] = {group, SpecialSkillLevel, eSkillType::SpecialSkill};
    m_CharacterSkillInfoList[eSkillType::DefenceSkill] = {group, DefenceSkillLevel, eSkillType::DefenceSkill};
    for (const int64_t serial :
         {record.headbandSn, record.armorSn, record.beltSn, record.gloveSn, record.shoesSn, record.ringSn}) {
        const auto item = std::ranges::find(items, serial, &UserEquipItem::sn);
        // A serial below 1 stands for no item. An item missing from the list is left out, and its
        // part stays bare.
        if (serial < 1 || item == items.end()) continue;
        const auto worn = std::make_shared<UserEquipmentInfoData>();
        worn->ConvertUserEquipmentItemInfoData(*item);
        wear(worn);
    }
    UpdateStatData();
}

UserCharacterInfo_PVP::UserCharacterInfo_PVP(const UserCharacterInfo& owned) : UserCharacterInfo(owned) {
    for (const UserEquipmentPtr& item : owned.GetUserEquipmentInfoDataList()) {
        // The opponent wears new objects filled from the account's items instead of sharing those.
        const auto copy = std::make_shared<UserEquipmentInfoData>();
        copy->ConvertUserEquipmentItemInfoData(*item);
        wear(copy);
    }
    UpdateStatData();
}

// Passes on a record without item serials and an empty item list, so the other constructor leaves
// the character bare. The given items follow in the body and are shared, not copied.
UserCharacterInfo_PVP::UserCharacterInfo_PVP(const UserCharacterInfo& character, bool isBot,
                                             const std::map<PARTS, UserEquipmentPtr>& items)
    : UserCharacterInfo_PVP({.sn = character.Sn,
                             .characterId = character.CharacterId,
                             .level = character.Level,
                             .offenceSkillLevel = character.SpecialSkillLevel,
                             .powerShootLevel = character.PowerSkillLevel,
                             .defenceSkillLevel = character.DefenceSkillLevel,
                             .transcendGrade = character.TranscendGrade,
                             .transcendSkillLevel = character.TranscendSkillLevel,
                             .awaken = character.AwakenSlot},
                            isBot, std::vector<UserEquipItem>()) {
    if (IsNullOrEmpty()) return;
    for (const PARTS part : {PARTS::ARMOR, PARTS::GLOVES, PARTS::HAIRBAND, PARTS::SHOES, PARTS::WAISTBAND, PARTS::RING})
        if (const auto item = items.find(part); item != items.end()) wear(item->second);
    // The other constructor has already built the stats, but without these items.
    UpdateStatData();
}

void UserCharacterInfo_PVP::wear(UserEquipmentPtr item) {
    // The base class reads serials from its worn list, while GetUserEquipmentInfoData searches the
    // objects, so both are filled together. An item with a serial below 1 enters only the second.
    SetEquipmentSN(item->currentParts, item->Sn);
    userEquipInfoDataList.push_back(std::move(item));
}

void UserCharacterInfo_PVP::UpdateStatData() {
    const auto own =
        std::make_shared<ZVInGameCharacterStatGroupSturct>(std::to_string(Sn), eCharacterStatGroupType::Character);
    // Only the character row is combined with Level; the enemy row goes in alone.
    if (m_IsBot)
        own->SetInfo(*m_refEnemyDataTableData);
    else
        own->SetInfo(*m_refCharacterTableData, Level);
    buildStats(own, m_IsBot ? m_refEnemyDataTableData->Rarity : m_refCharacterTableData->Rarity);
}

UserEquipmentPtr UserCharacterInfo_PVP::GetUserEquipmentInfoData(PARTS part) const {
    const auto item = std::ranges::find(userEquipInfoDataList, part, &UserEquipmentInfoData::currentParts);
    return item == userEquipInfoDataList.end() ? nullptr : *item;
}

}  // namespace zorvane
