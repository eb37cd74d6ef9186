#include "game/account/zv_user_data.h"

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "game/account/models/user_character_info.h"
#include "game/account/models/user_equipment_info_data.h"
#include "game/account/models/user_invitation_info_data.h"
#include "game/app/game_manager.h"

namespace zorvane {

int64_t keyOf(const UserCharacterInfo& character) { return character.Sn; }
int64_t keyOf(const UserEquipmentInfoData& item) { return item.Sn; }
int64_t keyOf(const UserInvitationInfoData& ticket) { return ticket.ticketSn; }
int64_t keyOf(const UserItemInfoData& item) { return item.ItemId; }

zvUserData::zvUserData() : UserLeagueTeamInfo(std::make_shared<TeamCharacterInfoData>()) {}
zvUserData::~zvUserData() = default;

void zvUserData::SetUserCharacterData(UserCharacterPtr character) {
    if (m_characters.set(character)) GameManager::ins()->CollectCharHasUpdate(character->m_refCharacterTableData);
}
void zvUserData::SetUserCharacterDataInLogin(UserCharacterPtr character) { m_characters.set(std::move(character)); }

UserCharacterPtr zvUserData::CreateUserCharacter(int characterId, bool isAdd) {
    if (characterId < 1) {
        engine::logWarning("Error Character ID -> " + std::to_string(characterId));
        return nullptr;
    }
    const auto character = std::make_shared<UserCharacterInfo>(characterId);
    character->Sn = userCharacterCustomSn++;
    character->m_AddState = eAttributeType(engine::globalRandom().whole(1, static_cast<int>(eAttributeType::End)));
    character->InitSkillData();
    if (isAdd) SetUserCharacterData(character);
    return character;
}

void zvUserData::SetCurUCData(UserCharacterPtr character) {
    curSelectUCData = std::move(character);
    if (curSelectUCData) curSelectUCData->UpdateData();
}

void zvUserData::ResetCurUCData() {
    curSelectUCData = nullptr;
    curUCDataSortList.clear();
}

void zvUserData::SetUserLockerRoomCharacterData(UserCharacterPtr character) {
    m_lockerCharacters.set(std::move(character));
}

namespace {

template <class T, class Record>
std::shared_ptr<T> madeNew(const Record& record) {
    const auto item = std::make_shared<T>(record);
    item->SetNewItem(true);
    return item;
}

}  // namespace

UserItemPtr zvUserData::CreateUserSubItem(const UserSubItem& record) {
    m_items.add(madeNew<UserItemInfoData>(record));
    return m_items.all().back();
}

UserItemPtr zvUserData::CreateUserSubItem(const UserItemData& record) {
    m_items.add(madeNew<UserItemInfoData>(record));
    return m_items.all().back();
}

void zvUserData::AddUserSubItem(const UserSubItem& total) {
    if (const UserItemPtr held = GetUserItem(total.itemId))
        held->Count = total.itemCount;
    else
        CreateUserSubItem(total);
}

bool zvUserData::addNew(const UserEquipmentPtr& item) {
    if (GetUserEquipmentItem(item->Sn)) {
        engine::logWarning("Missing ueData -> " + std::to_string(item->Sn));
        return false;
    }
    item->SetNewItem(true);
    m_equipment.add(item);
    return true;
}

Row<JItem_EquipData> zvUserData::CreateEquipment(const UserEquipItem& record) {
    const auto item = std::make_shared<UserEquipmentInfoData>();
    item->ConvertUserEquipmentItemInfoData(record);
    addNew(item);
    return item->refJItemEquipTableData();
}

UserEquipmentPtr zvUserData::CreateEquipment(const UserItemData& record) {
    const auto item = std::make_shared<UserEquipmentInfoData>();
    item->ConvertUserEquipmentItemInfoData(record);
    return addNew(item) ? item : nullptr;
}

void zvUserData::UpdateUserEquipmentData(UserEquipmentPtr item) { m_equipment.set(std::move(item)); }
void zvUserData::CreateLockerRoomEquipment(UserEquipmentPtr item) { m_lockerEquipment.set(std::move(item)); }

void zvUserData::CrateInvitation(const AwayGameTicket& ticket) {
    m_invitations.add(std::make_shared<UserInvitationInfoData>(ticket));
}

void zvUserData::DeleteEquipItemList(const std::vector<int64_t>& serials) {
    for (const int64_t serial : serials) m_invitations.remove(serial);
}

bool zvUserData::IsFullCharacterSlot() const { return WillFullCharacterSlot(1); }
bool zvUserData::WillFullCharacterSlot(int more) const {
    return teamInfoData.CurrentCharacterSlot < static_cast<int>(m_characters.size()) + more;
}
bool zvUserData::IsFullEquipInventory() const { return WillFullEquipInventory(1); }
bool zvUserData::WillFullEquipInventory(int more) const {
    return teamInfoData.CurrentInventorySlot < static_cast<int>(m_equipment.size()) + more;
}
bool zvUserData::IsFullInvitationTicketInventory() const {
    return static_cast<int>(m_invitations.size()) >= teamInfoData.CurrentInvitationSlot;
}

void zvUserData::UpdateData() {
    for (const UserEquipmentPtr& item : m_equipment.all()) item->UpdateData();
    for (const UserCharacterPtr& character : m_characters.all()) character->UpdateData();
}

}  // namespace zorvane
