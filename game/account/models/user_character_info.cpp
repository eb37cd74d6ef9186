#include "game/account/models/user_character_info.h"

#include <algorithm>

#include "engine/base/log.h"
#include "game/account/models/team_character_info_data.h"
#include "game/account/models/user_equipment_info_data.h"
#include "game/app/user_info.h"
#include "game/net/protocol/payload_records.h"
#include "game/tables/zv_character_data_util.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

namespace {

zvUserData& owned() { return account().userData; }

}  // namespace

UserCharacterInfo::UserCharacterInfo() {
    Level = SpecialSkillLevel = PowerSkillLevel = DefenceSkillLevel = LeaderSkillLevel = 1;
    InitSkillData();
}

UserCharacterInfo::UserCharacterInfo(int characterId) : UserCharacterInfo() {
    SetDataForCharacterId(characterId, false);
}

void UserCharacterInfo::SetDataForCharacterId(int characterId, bool isEnemy) {
    CharacterId = characterId;
    if (isEnemy)
        m_refEnemyDataTableData = tables().GetEnemyData(characterId);
    else
        m_refCharacterTableData = tables().GetCharacterData(characterId);
    Grade = isEnemy ? m_refEnemyDataTableData->Grade : m_refCharacterTableData->Grade;
}

void UserCharacterInfo::ConvertUserCharacterData(const UserCharacter& record) {
    Sn = record.sn;
    CharacterId = record.characterId;
    TotalExp = record.exp;
    Level = record.level;
    TranscendGrade = record.transcendGrade;
    AwakenSlot = record.awaken;
    IsLock = record.isLock;
    IsMain = record.isMain;
    m_DicEquipmentSn.clear();
    SetEquipmentSN(PARTS::GLOVES, GloveSn = record.gloveSn);
    SetEquipmentSN(PARTS::HAIRBAND, HeadbandSn = record.headbandSn);
    SetEquipmentSN(PARTS::ARMOR, ArmorSn = record.armorSn);
    SetEquipmentSN(PARTS::WAISTBAND, BeltSn = record.beltSn);
    SetEquipmentSN(PARTS::SHOES, ShoesSn = record.shoesSn);
    SetEquipmentSN(PARTS::RING, RingSn = record.ringSn);
    SpecialSkillLevel = record.offenceSkillLevel;
    DefenceSkillLevel = record.defenceSkillLevel;
    PowerSkillLevel = record.powerShootLevel;
    TranscendSkillLevel = record.transcendSkillLevel;
    finishConversion();
}

void UserCharacterInfo::ConvertUserCharacterData(const UserCharacterExp& record) {
    Sn = record.sn;
    CharacterId = record.characterId;
    TotalExp = record.exp;
    Level = record.level;
    IsLock = record.isLock;
    finishConversion();
}

void UserCharacterInfo::ConvertUserCharacterData(const UserCharacterData& record) {
    static_cast<UserCharacterData&>(*this) = record;
    m_AddState = eAttributeType(SecondAttribute);
    m_DicEquipmentSn.clear();
    GloveSn = HeadbandSn = ArmorSn = BeltSn = ShoesSn = RingSn = 0;
    if (const UserCharacterPtr own = owned().GetUserCharacter(Sn)) {
        SetEquipmentSN(PARTS::ARMOR, ArmorSn = own->ArmorSn);
        SetEquipmentSN(PARTS::GLOVES, GloveSn = own->GloveSn);
        SetEquipmentSN(PARTS::HAIRBAND, HeadbandSn = own->HeadbandSn);
        SetEquipmentSN(PARTS::WAISTBAND, BeltSn = own->BeltSn);
        SetEquipmentSN(PARTS::SHOES, ShoesSn = own->ShoesSn);
        SetEquipmentSN(PARTS::RING, RingSn = own->RingSn);
    }
    finishConversion();
}

void UserCharacterInfo::finishConversion() {
    m_IsBot = false;
    m_refCharacterTableData = tables().GetCharacterData(CharacterId);
    UpdateCharacterSkillLevel();
    UpdateData();
}

void UserCharacterInfo::SetLevelUp(int64_t totalExp) {
    if (!m_refCharacterTableData) return engine::logWarning("Empty Character Table Data");
    TotalExp = totalExp;
    UpdateData();
}

void UserCharacterInfo::SetScondAttribute(int attribute) {
    SecondAttribute = attribute;
    m_AddState = eAttributeType(attribute);
}

std::string UserCharacterInfo::name() const { return std::to_string(Sn) + "_" + std::to_string(CharacterId); }

eCharacterPlayerType UserCharacterInfo::GetCharacterType() const {
    return eCharacterPlayerType(m_IsBot ? m_refEnemyDataTableData->ElementalType
                                        : m_refCharacterTableData->ElementalType);
}

int UserCharacterInfo::BATTLE_POWER() {
    if (!isPowerCurrent()) UpdateStatData();
    return battlePower;
}

// The sheet lists the character's own group first, then the groups that the items lent; an item that has changed has
// a new one.
bool UserCharacterInfo::isPowerCurrent() const {
    if (!statData.IsHasStat() || m_computedFrom != *this) return false;
    const UserEquipments worn = GetUserEquipmentInfoDataList();
    return std::ranges::equal(
        worn, std::span(statData.StatList).subspan(1), {},
        [](const UserEquipmentPtr& item) -> const StatGroupPtr& { return item->statData.curStat; });
}

void UserCharacterInfo::UpdateStatData() {
    const auto own =
        std::make_shared<ZVInGameCharacterStatGroupSturct>(std::to_string(Sn), eCharacterStatGroupType::Character);
    own->SetInfo(*m_refCharacterTableData, Level);
    eCharacterStat stat;
    for (const int slot : AwakenSlot)
        if (const auto row = tables().GetCharacterAwakenData(slot); row && engine::parseEnum(row->StatName, stat))
            own->AddStat(stat, row->StatValue, 0);
    buildStats(own, m_refCharacterTableData->Rarity);
}

void UserCharacterInfo::buildStats(StatGroupPtr own, int rarity) {
    statData = {};
    statData.AddStat(std::move(own), true);
    statData.SetCharacterInfo(rarity, SpecialSkillLevel, PowerSkillLevel, DefenceSkillLevel, TranscendSkillLevel);
    for (const UserEquipmentPtr& item : GetUserEquipmentInfoDataList()) {
        const StatGroupPtr& lent = item->statData.curStat;
        lent->type = eCharacterStatGroupType::Item;
        lent->codeName = std::to_string(item->Sn) + "_Item_" + std::string(engine::enumName(item->currentParts));
        statData.AddStat(lent, true);
    }
    statData.UpdateCurrentStat();
    battlePower = statData.battlePower;
    m_computedFrom = *this;
}

int UserCharacterInfo::GetStat(ePARTS_MAIN_STAT stat) const {
    const JCharacterData& row = *m_refCharacterTableData;
    switch (stat) {
        case ePARTS_MAIN_STAT::Health:
            return atLevel(row.Health, Level);
        case ePARTS_MAIN_STAT::Attack:
            return atLevel(row.Attack, Level);
        case ePARTS_MAIN_STAT::Defence:
            return atLevel(row.Defence, Level);
        case ePARTS_MAIN_STAT::Accuracy:
            return atLevel(row.Accuracy, Level);
        case ePARTS_MAIN_STAT::Dexterity:
            return atLevel(row.Dexterity, Level);
        default:
            return 0;
    }
}

int UserCharacterInfo::GetLevelMax() const {
    return GetCharLevelMax(m_refCharacterTableData, TranscendGrade, IsTranscendence() ? GetAwakenGrade() : 0);
}

int64_t UserCharacterInfo::GetCurrentExp() const {
    int64_t rest = TotalExp;
    for (int level = 2; level <= Level; ++level) {
        const auto step =
            tables().GetCharacterExpData(m_refCharacterTableData->Rarity, m_refCharacterTableData->Grade, level);
        if (!step) break;
        rest -= step->RequireExp;
    }
    return rest;
}

int UserCharacterInfo::GetCurrentMaxExp(int level) const {
    if (level == GetLevelMax()) return 0;
    const JCharacterData& row = *m_refCharacterTableData;
    return tables().GetCharacterExpData(row.Rarity, row.Grade, level + 1)->RequireExp;
}

float UserCharacterInfo::GetCurGrade() const {
    return static_cast<float>(Grade) + (IsTranscendence() ? static_cast<float>(TranscendGrade) * 0.01f : 0);
}

bool UserCharacterInfo::IsTranscendenceGradeMax() const {
    return IsTryTranscendence() && TranscendGrade >= m_refCharacterTableData->MaxTranscendGrade;
}

int UserCharacterInfo::GetCurTranscendenceGrade() const {
    return IsTranscendence() ? std::min(TranscendGrade, m_refCharacterTableData->MaxTranscendGrade) : 0;
}

int UserCharacterInfo::GetAwakenGrade() const {
    return static_cast<int>(std::ranges::count_if(AwakenSlot, [](int slot) { return slot != 0; }));
}

bool UserCharacterInfo::IsAwakenSlot(int id) const {
    return id != 0 && std::ranges::find(AwakenSlot, id) != AwakenSlot.end();
}

void UserCharacterInfo::SetEquipmentSN(PARTS part, int64_t serial) {
    if (serial < 1) return;
    const auto worn = std::ranges::find(m_DicEquipmentSn, part, &std::pair<PARTS, int64_t>::first);
    if (worn != m_DicEquipmentSn.end())
        worn->second = serial;
    else
        m_DicEquipmentSn.emplace_back(part, serial);
}

int64_t UserCharacterInfo::GetUserEquipmentInfoSn(PARTS part) const {
    const auto worn = std::ranges::find(m_DicEquipmentSn, part, &std::pair<PARTS, int64_t>::first);
    return worn == m_DicEquipmentSn.end() ? 0 : worn->second;
}

std::vector<int64_t> UserCharacterInfo::GetUserEquipmentInfoSnList() const {
    std::vector<int64_t> serials;
    for (const auto& [part, serial] : m_DicEquipmentSn) serials.push_back(serial);
    return serials;
}

UserEquipmentPtr UserCharacterInfo::GetUserEquipmentInfoData(PARTS part) const {
    return owned().GetUserEquipmentItem(GetUserEquipmentInfoSn(part));
}

UserEquipments UserCharacterInfo::GetUserEquipmentInfoDataList() const {
    UserEquipments worn;
    if (m_DicEquipmentSn.empty()) return worn;
    const zvUserData& all = owned();
    for (const auto& [part, serial] : m_DicEquipmentSn)
        if (UserEquipmentPtr item = all.GetUserEquipmentItem(serial)) worn.push_back(std::move(item));
    return worn;
}

void UserCharacterInfo::SetEquipment(int64_t serial) {
    if (const UserEquipmentPtr item = owned().GetUserEquipmentItem(serial)) SetEquipment(*item);
}

void UserCharacterInfo::SetEquipment(UserEquipmentInfoData& item) {
    SetEquipmentSN(item.TABLE().PART_TYPE(), item.Sn);
    item.SetEquipmentCharracterData(Sn);
}

void UserCharacterInfo::RelaseUserEquipmentInfoData(PARTS part) {
    if (const UserEquipmentPtr item = owned().GetUserEquipmentItem(GetUserEquipmentInfoSn(part)))
        item->SetEquipmentCharracterData(0);
    std::erase_if(m_DicEquipmentSn, [&](const auto& worn) { return worn.first == part; });
}

void UserCharacterInfo::RelaseUserEquipmentInfoData(int64_t serial) {
    const auto worn = std::ranges::find(m_DicEquipmentSn, serial, &std::pair<PARTS, int64_t>::second);
    if (worn != m_DicEquipmentSn.end()) RelaseUserEquipmentInfoData(worn->first);
}

void UserCharacterInfo::ResetUserEquipmentAll() {
    while (!m_DicEquipmentSn.empty()) RelaseUserEquipmentInfoData(m_DicEquipmentSn.front().first);
    UpdateData();
}

bool UserCharacterInfo::IsInTeam(int teamNo) const {
    return teamNo >= 1 && std::ranges::count(owned().GetTeamNumbers(Sn), teamNo) > 0;
}

bool UserCharacterInfo::IsInTeam() const {
    return !owned().GetTeamNumbers(Sn).empty() || (Sn > 0 && owned().GetLeagueTeamInfo()->SupportSn == Sn);
}

bool UserCharacterInfo::isTeamEquip(const std::vector<int>& teamNos) const {
    return std::ranges::any_of(teamNos, [&](int teamNo) { return IsInTeam(teamNo); });
}

void UserCharacterInfo::RelaseTeamAll() {
    for (const TeamPtr& team : owned().UserCharacterTeamInfoList()) {
        if (!IsInTeam(team->TeamNo)) continue;
        team->ReleaseTeam(owned().GetUserCharacter(Sn));
        team->UpdateData();
    }
}

}  // namespace zorvane
