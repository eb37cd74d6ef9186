/*
 * Fills the account's lists with characters, items, equipment and invitations and looks them up
 * again by the values that keyOf gives. A server record is first converted to a shared object,
 * then checked against the held serials where it is equipment, and only then put in a list, so
 * that its key is set by that time. Characters can also be made on the client from table rows.
 * Moving equipment to a character ends in UpdateData, which refreshes the held items before the
 * characters.
 */
#include "game/account/zv_user_data.h"

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "game/account/areas/zv_user_data_collection.h"
#include "game/account/models/user_character_info.h"
#include "game/account/models/user_equipment_info_data.h"
#include "game/account/models/user_invitation_info_data.h"
#include "game/app/state/user_info.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

int64_t keyOf(const UserCharacterInfo& character) { return character.Sn; }
int64_t keyOf(const UserEquipmentInfoData& item) { return item.Sn; }
int64_t keyOf(const UserInvitationInfoData& ticket) { return ticket.ticketSn; }
// Unlike the others, items are keyed by ItemId and not by a serial, so UserItemList finds and
// removes by item id, and a lookup by serial has to walk the list.
int64_t keyOf(const UserItemInfoData& item) { return item.ItemId; }

zvUserData::zvUserData() : UserLeagueTeamInfo(std::make_shared<TeamCharacterInfoData>()) {}
zvUserData::~zvUserData() = default;

// The character must not be null, as it is read before the list takes it.
// SetCharacterTeamCollection runs on each call, CollectCharHasUpdate only when set returns true.
void zvUserData::SetUserCharacterData(UserCharacterPtr character) {
    account().collectionData.SetCharacterTeamCollection(character->CharacterId);
    if (UserCharacterList.set(character)) GameManager::ins()->CollectCharHasUpdate(*character);
}
void zvUserData::SetUserCharacterDataInLogin(UserCharacterPtr character) {
    UserCharacterList.set(std::move(character));
}

UserCharacterPtr zvUserData::CreateUserCharacter(int characterId, bool isAdd) {
    if (characterId < 1) {
        engine::logWarning("Error Character ID -> " + std::to_string(characterId));
        return nullptr;
    }
    const auto character = std::make_shared<UserCharacterInfo>(characterId);
    // Set before the character can be added, since the list is keyed by it. The number is used up
    // even when isAdd is false; an id below 1 uses none.
    character->Sn = userCharacterCustomSn++;
    character->SetRandomAddStat();
    character->InitSkillData();
    if (isAdd) SetUserCharacterData(character);
    return character;
}

UserCharacterPtr zvUserData::CreateUserCharacter(int lowestGrade, int highestGrade, bool isAdd) {
    Rows<JCharacterData> rows = tables().GetTableData<TABLEDATA::JCharacter>();
    // A single grade above 0 filters nothing: 3 and 0 draw from the whole table, 3 and 5 keep
    // grades 3, 4 and 5.
    if (lowestGrade > 0 && highestGrade > 0)
        std::erase_if(rows, [&](const auto& row) { return row->Grade < lowestGrade || row->Grade > highestGrade; });
    if (rows.empty()) return nullptr;
    return CreateUserCharacter(rows[engine::globalRandom().whole(0, static_cast<int>(rows.size()))]->Id, isAdd);
}

UserCharacterPtr zvUserData::CreateUserCharacter(const UserCharacterData& record, bool isAdd) {
    const auto character = std::make_shared<UserCharacterInfo>();
    character->ConvertUserCharacterData(record);
    if (isAdd) SetUserCharacterData(character);
    return character;
}

void zvUserData::Init() {
    constexpr int rosterRows = 30, leftOut = 140101, addedLast = 150101;
    teamInfoData.Sn = 1;
    currentTeamIndex = 1;
    const Rows<JCharacterData> rows = tables().GetTableData<TABLEDATA::JCharacter>();
    // The limit counts rows looked at, not characters made: if the row left out is among the first
    // 30, the loop makes 29.
    for (int i = 0; i < std::min<int>(rosterRows, rows.size()); ++i)
        if (rows[i]->Id != leftOut) CreateUserCharacter(rows[i]->Id, true);
    CreateUserCharacter(addedLast, true);
}

UserCharacters zvUserData::GetUserCharacterList_Half() const {
    const UserCharacters& all = UserCharacterList.all();
    return {all.begin(), all.begin() + std::ssize(all) / 2};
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
    UserLockerRoomCharacterList.set(std::move(character));
}

namespace {

template <class T, class Record>
std::shared_ptr<T> madeNew(const Record& record) {
    const auto item = std::make_shared<T>(record);
    item->SetNewItem(true);
    return item;
}

}  // namespace

UserItemPtr zvUserData::GetUserItem(int64_t serial) const {
    const auto item = std::ranges::find(UserItemList.all(), serial, &UserItemInfoData::Sn);
    return item == UserItemList.all().end() ? nullptr : *item;
}

UserItemPtr zvUserData::CreateUserSubItem(const UserSubItem& record) {
    UserItemList.add(madeNew<UserItemInfoData>(record));
    return UserItemList.all().back();
}

UserItemPtr zvUserData::CreateUserSubItem(const UserItemData& record) {
    UserItemList.add(madeNew<UserItemInfoData>(record));
    return UserItemList.all().back();
}

// The record holds a total, so it replaces the count: 3 held and a total of 5 make 5, not 8.
void zvUserData::AddUserSubItem(const UserSubItem& total) {
    if (const UserItemPtr held = GetUserItem(total.itemId))
        held->Count = total.itemCount;
    else
        CreateUserSubItem(total);
}

UserEquipmentPtr zvUserData::GetUserEquipmentItem(int64_t serial, const UserEquipments& items) {
    const auto item = std::ranges::find(items, serial, &UserEquipmentInfoData::Sn);
    return item == items.end() ? nullptr : *item;
}

// Keeps the rule that a serial stands for one piece of equipment. A held serial leaves the item
// unmarked and gives false, on which the callers drop it.
bool zvUserData::markNew(UserEquipmentInfoData& item) const {
    if (GetUserEquipmentItem(item.Sn)) {
        engine::logWarning("Missing ueData -> " + std::to_string(item.Sn));
        return false;
    }
    item.SetNewItem(true);
    return true;
}

Row<JItem_EquipData> zvUserData::CreateEquipment(const UserEquipItem& record) {
    const auto item = std::make_shared<UserEquipmentInfoData>();
    item->ConvertUserEquipmentItemInfoData(record);
    if (markNew(*item)) UserEquipmentItemList.add(item);
    // The table row comes back even for a held serial that was not added, so it does not tell
    // whether the list grew.
    return item->refJItemEquipTableData();
}

UserEquipmentPtr zvUserData::CreateEquipment(const UserItemData& record) {
    const UserEquipmentPtr item = CreateEmblem(record);
    if (item) UserEquipmentItemList.add(item);
    return item;
}

UserEquipmentPtr zvUserData::CreateEmblem(const UserItemData& record) const {
    const auto item = std::make_shared<UserEquipmentInfoData>();
    item->ConvertUserEquipmentItemInfoData(record);
    return markNew(*item) ? item : nullptr;
}

void zvUserData::SetUserEquipmentInfoData(PARTS part, int64_t characterSn, int64_t equipmentSn) {
    // The old wearer gives up the part before the new one takes the item, so that one item is not
    // worn twice.
    if (const UserEquipmentPtr item = GetUserEquipmentItem(equipmentSn))
        if (const UserCharacterPtr wearer = item->GetEquipmentCharracterData())
            wearer->RelaseUserEquipmentInfoData(part);
    const UserCharacterPtr character = GetUserCharacter(characterSn);
    if (!character) return;
    character->SetEquipment(equipmentSn);
    UpdateData();
}

void zvUserData::UpdateUserEquipmentData(UserEquipmentPtr item) { UserEquipmentItemList.set(std::move(item)); }
void zvUserData::CreateLockerRoomEquipment(UserEquipmentPtr item) { UserLockerEquipItemList.set(std::move(item)); }

void zvUserData::CrateInvitation(const AwayGameTicket& ticket) {
    UserInvitationList.add(std::make_shared<UserInvitationInfoData>(ticket));
}

void zvUserData::DeleteEquipItemList(const std::vector<int64_t>& serials) {
    for (const int64_t serial : serials) UserInvitationList.remove(serial);
}

bool zvUserData::IsFullCharacterSlot() const { return WillFullCharacterSlot(1); }
bool zvUserData::WillFullCharacterSlot(int more) const {
    // Full means that the additions do not fit: with 30 slots and 28 held, 2 more give 30 < 30,
    // false, and 3 more give 30 < 31, true. IsFullCharacterSlot asks for 1, so it turns true at 30
    // held.
    return teamInfoData.CurrentCharacterSlot < static_cast<int>(UserCharacterList.size()) + more;
}
bool zvUserData::IsFullEquipInventory() const { return WillFullEquipInventory(1); }
bool zvUserData::WillFullEquipInventory(int more) const {
    return teamInfoData.CurrentInventorySlot < static_cast<int>(UserEquipmentItemList.size()) + more;
}
bool zvUserData::IsFullInvitationTicketInventory() const {
    return static_cast<int>(UserInvitationList.size()) >= teamInfoData.CurrentInvitationSlot;
}

void zvUserData::UpdateData() {
    // Items come first, so that the sheets built in the second loop read item values that are
    // already refreshed.
    for (const UserEquipmentPtr& item : UserEquipmentItemList.all()) item->UpdateData();
    // Asking for the power builds again only the sheets that are out of date, those of all wearers among them.
    for (const UserCharacterPtr& character : UserCharacterList.all()) character->BATTLE_POWER();
}

}  // namespace zorvane
