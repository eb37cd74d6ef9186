/*
 * Fills a character from server records or table rows, tracks which items it wears, and derives
 * stats and battle power from both. A conversion copies the record, looks up the table row and
 * builds the stat sheet; BATTLE_POWER later compares the character with what that sheet was built
 * from. Worn items are kept as serials and looked up in the account when needed. Putting on and
 * taking off also has to tell the item who wears it, which SetEquipmentSN alone does not do.
 */
#include "game/account/models/user_character_info.h"

#include <algorithm>

#include "engine/base/lists.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "game/account/areas/user_data_arbeit.h"
#include "game/account/models/team_character_info_data.h"
#include "game/account/models/user_equipment_info_data.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/net/protocol/payload_records.h"
#include "game/tables/zv_character_data_util.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

namespace {

zvUserData& owned() { return account().userData; }

// Picks the serial field of a part by its distance from ARMOR, so the table must follow the order
// of PARTS. Only parts from ARMOR to RING have an entry; another part would read outside the
// table.
int64_t UserCharacterData::*serialField(PARTS part) {
    static constexpr int64_t UserCharacterData::*kFields[] = {
        &UserCharacterData::ArmorSn,    &UserCharacterData::GloveSn, &UserCharacterData::BeltSn,
        &UserCharacterData::HeadbandSn, &UserCharacterData::ShoesSn, &UserCharacterData::RingSn};
    return kFields[static_cast<int>(part) - static_cast<int>(PARTS::ARMOR)];
}

}  // namespace

UserCharacterInfo::UserCharacterInfo() { Init(); }

void UserCharacterInfo::Init() {
    Sn = TotalExp = CharacterId = Grade = TranscendSkillLevel = 0;
    Level = SpecialSkillLevel = PowerSkillLevel = DefenceSkillLevel = LeaderSkillLevel = 1;
    IsLock = IsMain = false;
    m_AddState = eAttributeType::None;
    m_DicEquipmentSn.clear();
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
    wearItemsOf({.GloveSn = record.gloveSn,
                 .HeadbandSn = record.headbandSn,
                 .ArmorSn = record.armorSn,
                 .BeltSn = record.beltSn,
                 .ShoesSn = record.shoesSn,
                 .RingSn = record.ringSn},
                {PARTS::GLOVES, PARTS::HAIRBAND, PARTS::ARMOR, PARTS::WAISTBAND, PARTS::SHOES, PARTS::RING});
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

// It wears what the account's character of that serial wears, whatever the record says.
void UserCharacterInfo::ConvertUserCharacterData(const UserCharacterData& record) {
    UserCharacterData stored;
    // The account's character may be this very object, so its items are noted before wearItemsOf
    // clears the worn list. Parts outside ARMOR to RING have no field and are left out.
    if (const UserCharacterPtr own = owned().GetUserCharacter(record.Sn))
        for (const auto& [part, serial] : own->m_DicEquipmentSn)
            if (part >= PARTS::ARMOR && part <= PARTS::RING) stored.*serialField(part) = serial;
    // Replaces the inherited fields only, among them the item serials, which wearItemsOf then sets
    // to the stored ones.
    static_cast<UserCharacterData&>(*this) = record;
    m_AddState = eAttributeType(SecondAttribute);
    wearItemsOf(stored, {PARTS::ARMOR, PARTS::GLOVES, PARTS::HAIRBAND, PARTS::WAISTBAND, PARTS::SHOES, PARTS::RING});
    finishConversion();
}

// Writes each serial both to its field and to the worn list. A serial of 0 clears the field and
// adds nothing to the list. The borrowed item list is dropped here, which is why the overload that
// takes items sets it after the conversion.
void UserCharacterInfo::wearItemsOf(const UserCharacterData& record, std::initializer_list<PARTS> parts) {
    refUEDataList.reset();
    m_DicEquipmentSn.clear();
    for (const PARTS part : parts) {
        const auto serial = serialField(part);
        this->*serial = record.*serial;
        SetEquipmentSN(part, record.*serial);
    }
}

void UserCharacterInfo::finishConversion() {
    m_IsBot = false;
    // UpdateData reads the row without a check, so the row has to be in place first.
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

void UserCharacterInfo::SetRandomAddStat() {
    m_AddState = eAttributeType(engine::globalRandom().whole(1, static_cast<int>(eAttributeType::End)));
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

// An item that has changed lends a new group.
bool UserCharacterInfo::isPowerCurrent() const {
    // Compares only the fields of UserCharacterData. A change elsewhere, such as another table
    // row, needs a call of UpdateData to count.
    if (!statData.IsHasStat() || m_computedFrom != *this) return false;
    // SetEquipmentSN leaves the fields compared above alone, so items put on or taken off show
    // here, by which groups there are and in what order.
    return std::ranges::equal(m_lentGroups, GetUserEquipmentInfoDataList(), {}, {},
                              [](const UserEquipmentPtr& item) { return item->GetStatGroup(); });
}

void UserCharacterInfo::UpdateStatData() {
    const auto own =
        std::make_shared<ZVInGameCharacterStatGroupSturct>(std::to_string(Sn), eCharacterStatGroupType::Character);
    own->SetInfo(*m_refCharacterTableData, Level);
    eCharacterStat stat;
    // Each slot adds the stat that its row names. A slot without a row, or with a name that is no
    // eCharacterStat, adds nothing.
    for (const int slot : AwakenSlot)
        if (const auto row = tables().GetCharacterAwakenData(slot); row && engine::parseEnum(row->StatName, stat))
            own->AddStat(stat, row->StatValue, 0);
    buildStats(own, m_refCharacterTableData->Rarity);
}

// Serves this class and the opponents' version of UpdateStatData, which differ in the row behind
// `own`. The sheet starts empty, so no group of an item taken off remains.
void UserCharacterInfo::buildStats(StatGroupPtr own, int rarity) {
    statData = {};
    m_lentGroups.clear();
    statData.AddStat(std::move(own), true);
    statData.SetCharacterInfo(rarity, SpecialSkillLevel, PowerSkillLevel, DefenceSkillLevel, TranscendSkillLevel);
    for (const UserEquipmentPtr& item : GetUserEquipmentInfoDataList()) {
        const StatGroupPtr& lent = item->GetStatGroup();
        // The item hands out its group itself, not a copy, so type and name are written into the
        // item's group. Item 12 gets a name that starts with 12_Item_ and ends with its part.
        lent->type = eCharacterStatGroupType::Item;
        lent->codeName = std::to_string(item->Sn) + "_Item_" + std::string(engine::enumName(item->currentParts));
        statData.AddStat(lent, true);
        m_lentGroups.push_back(lent);
    }
    UpdateBattlePower();
    // Remembers the fields that the sheet now stands for; without this, BATTLE_POWER would not
    // know it as current and would build it again.
    m_computedFrom = *this;
}

void UserCharacterInfo::UpdateBattlePower() {
    statData.UpdateCurrentStat();
    battlePower = statData.battlePower;
}

int UserCharacterInfo::GetBattlePower() {
    UpdateBattlePower();
    return battlePower;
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
    // Awakening slots are passed on only for a character that has transcended; for others they
    // count as 0.
    return GetCharLevelMax(m_refCharacterTableData, TranscendGrade, IsTranscendence() ? GetAwakenGrade() : 0);
}

int64_t UserCharacterInfo::GetCurrentExp() const {
    // The row of a level tells what reaching it from the one before takes. With 250 in total at
    // level 3, and rows of 100 for level 2 and 120 for level 3, 30 remain.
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
    // Has to come before the lookup: the next level's row is read without a check, and the highest
    // level may have none after it.
    if (level == GetLevelMax()) return 0;
    const JCharacterData& row = *m_refCharacterTableData;
    return tables().GetCharacterExpData(row.Rarity, row.Grade, level + 1)->RequireExp;
}

float UserCharacterInfo::GetCurGrade() const {
    // Grade 5 with transcend grade 3 gives 5.03.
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

bool UserCharacterInfo::IsAwakenSlot(int id) const { return id != 0 && engine::contains(AwakenSlot, id); }

void UserCharacterInfo::SetEquipmentSN(PARTS part, int64_t serial) {
    // A serial below 1 cannot take an item off; RelaseUserEquipmentInfoData does that. A part that
    // is already worn keeps its position in the order and only gets the new serial.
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

void UserCharacterInfo::SetEquipment(UserEquipmentInfoData& item, bool inUseOnce) {
    if (item.IsNullOrEmpty()) return;
    if (!inUseOnce || item.Sn < 1) return SetEquipmentSN(item.TABLE().PART_TYPE(), item.Sn);
    // The former item of the part is looked up by the serial in the worn list, so it has to be
    // released before SetEquipment replaces that serial.
    RelaseEquipment(item);
    SetEquipment(item);
}

void UserCharacterInfo::UpdateUEData() {
    // Only the account's own object may claim items. A copy carries the same Sn but fails this
    // comparison of pointers.
    if (owned().GetUserCharacter(Sn).get() != this) return;
    const UserEquipments& items = refUEDataList ? *refUEDataList : owned().GetUserEquipmentItemList();
    // Goes through a copy of the serials, since SetEquipment can add to the worn list during the
    // loop.
    for (const int64_t serial : GetUserEquipmentInfoSnList())
        if (const UserEquipmentPtr item = zvUserData::GetUserEquipmentItem(serial, items)) SetEquipment(*item);
}

void UserCharacterInfo::RelaseEquipment(const UserEquipmentInfoData& item) {
    RelaseUserEquipmentInfoData(item.TABLE().PART_TYPE());
}

void UserCharacterInfo::RelaseUserEquipmentInfoData(PARTS part) {
    // The item is told first, because its serial is found through the entry that is erased below.
    // The entry goes even if the account has no such item.
    if (const UserEquipmentPtr item = owned().GetUserEquipmentItem(GetUserEquipmentInfoSn(part)))
        item->SetEquipmentCharracterData(0);
    std::erase_if(m_DicEquipmentSn, [&](const auto& worn) { return worn.first == part; });
}

void UserCharacterInfo::RelaseUserEquipmentInfoData(int64_t serial) {
    const auto worn = std::ranges::find(m_DicEquipmentSn, serial, &std::pair<PARTS, int64_t>::second);
    if (worn != m_DicEquipmentSn.end()) RelaseUserEquipmentInfoData(worn->first);
}

// Each release erases the front entry, so the loop ends; the stats are built once, after the last
// item.
void UserCharacterInfo::ResetUserEquipmentAll() {
    while (!m_DicEquipmentSn.empty()) RelaseUserEquipmentInfoData(m_DicEquipmentSn.front().first);
    UpdateData();
}

bool UserCharacterInfo::IsInTeam(int teamNo) const {
    const TeamPtr team = owned().GetUserTeamInfo(teamNo);
    return teamNo >= 1 && team && team->hasMember(Sn);
}

bool UserCharacterInfo::IsInTeam() const {
    // Without the check of Sn, a character with serial 0 would count as the support of a team
    // whose SupportSn is 0.
    const auto needsIt = [&](const TeamPtr& team) { return team->hasMember(Sn) || (Sn > 0 && team->SupportSn == Sn); };
    const zvUserData& user = owned();
    return needsIt(user.GetLeagueTeamInfo()) || std::ranges::any_of(user.UserCharacterTeamInfoList(), needsIt);
}

bool UserCharacterInfo::IsInTeam_Arbeit() const { return account().arbeit.IsArbeitChar(Sn); }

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

// Unlike RelaseTeamAll, it does not go by the team number, which IsInTeam wants to be at least 1,
// and it leaves out UpdateData.
void UserCharacterInfo::ResetTeamInfoAll() {
    for (const TeamPtr& team : owned().UserCharacterTeamInfoList())
        if (team->hasMember(Sn)) team->ReleaseTeam(owned().GetUserCharacter(Sn));
}

}  // namespace zorvane
