/*
 * Keeps the account's own figures: profile, slot numbers, goods and the level table's experience
 * sums. A reply with the user's data fills the profile and derives the slots from the expansions
 * bought. Goods live in one map by id, which the setters reach through `goods` and the getters
 * only read. Sums are computed in double and turned back into int by `toInt`, so the arithmetic
 * itself cannot overflow an int.
 */
#include "game/account/team_info_data.h"

#include "engine/base/numbers.h"
#include "game/net/protocol/account_records.h"
#include "game/tables/settings_records.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

using engine::toInt;

namespace {

// Ties the goods ids to the snapshot's members. Adding snapshots and storing them both loop over
// this table, so a new member needs a row here to be carried along.
constexpr struct {
    GoodsId id;
    int zvGoods::*count;
} kSnapshot[] = {{GoodsId::GOLD, &zvGoods::Gold},
                 {GoodsId::SHOES, &zvGoods::Shoes},
                 {GoodsId::BLUE_GEM, &zvGoods::BlueGem},
                 {GoodsId::FREE_BLUE_GEM, &zvGoods::FreeBludGem},
                 {GoodsId::SKILL_POINT, &zvGoods::SkillPoint},
                 {GoodsId::FRIEND_POINT, &zvGoods::FriendshipPoint},
                 {GoodsId::WEEKLY_TICKET, &zvGoods::WeeklyTicket},
                 {GoodsId::TOWER_TICKET, &zvGoods::TowerTicket},
                 {GoodsId::FRIEND_GATCHA_TICKET, &zvGoods::FriendGachaTicket},
                 {GoodsId::NORMAL_GATCHA_TICKET, &zvGoods::NormalGachaTicket}};

int sum(int a, int b) { return toInt(static_cast<double>(a) + b); }

// Stores the expansions and gives the slots; nothing changes without the global table.
int expandSlots(int& held, int& slots, int expansions, int JGlobalDataData::*first, int JGlobalDataData::*each) {
    if (const Row<JGlobalDataData> global = tables().GetGlobalData()) {
        held = expansions;
        // The base number plus a fixed number for each expansion: a base of 100 with 5 per
        // expansion gives 115 after 3 expansions.
        slots = toInt((*global).*first + static_cast<double>(expansions) * (*global).*each);
    }
    // Without the table this is the former number of slots.
    return slots;
}

}  // namespace

void zvGoods::AddGoods(const zvGoods& other) {
    for (const auto& [id, count] : kSnapshot) this->*count = sum(this->*count, other.*count);
    // The time is taken over from the other snapshot, not added up like the counts.
    ShoesUpTime = other.ShoesUpTime;
}

void TeamInfoData::ConvertUserInfo(const ResUserInfo& reply) {
    Name = reply.name;
    Level = reply.level;
    Exp = reply.exp;
    TeamMark = reply.teamMark;
    // The expansion counts go through the update methods because the current slots must change
    // with them; a plain assignment would leave the old number.
    UpdateExpandCharSlot(reply.characterSlotExpandCount);
    UpdateExpandInventorySlot(reply.inventorySlotExpandCount);
    // Only the count is stored; no number of slots is derived from it here.
    teamSlotExpandCount = reply.teamslotExpandCount;
    ShoesUpTime = reply.shoesUpTime;
    MaxShoes = reply.maxShoes;
    MaxFriend = reply.maxFriend;
    LoginTime = reply.loginTime;
    LogoutTime = reply.logoutTime;
    m_isInit = true;
    friendCode = reply.friendCode;
    tutorialStep = reply.tutorialStep;
    UpdateExpandInvitationSlot(reply.ticketSlotExpandCount);
    changeNameCount = reply.changeNameCount;
    isOptionCharLock = reply.characterLock;
    isOptionEquipLock = reply.equipLock;
    UpdateExpandLockerCharSlot(reply.characterLockerSlotExpandCount);
    UpdateExpandLockerEquipSlot(reply.equipLockerSlotExpandCount);
}

int TeamInfoData::UpdateExpandCharSlot(int expansions) {
    return expandSlots(characterSlotExpandCount, CurrentCharacterSlot, expansions, &JGlobalDataData::DefaultCharSlot,
                       &JGlobalDataData::BuyCharSlot);
}
int TeamInfoData::UpdateExpandInventorySlot(int expansions) {
    return expandSlots(inventorySlotExpandCount, CurrentInventorySlot, expansions, &JGlobalDataData::DefaultEquipSlot,
                       &JGlobalDataData::BuyEquipSlot);
}
int TeamInfoData::UpdateExpandInvitationSlot(int expansions) {
    return expandSlots(ticketSlotExpandCount, CurrentInvitationSlot, expansions, &JGlobalDataData::DefaultAwayGameSlot,
                       &JGlobalDataData::BuyAwayGameSlot);
}
int TeamInfoData::UpdateExpandLockerCharSlot(int expansions) {
    return expandSlots(lockerCharSlotExpandCount, CurrentLockerCharacterSlot, expansions,
                       &JGlobalDataData::DefaultLockerRoomCharSlot, &JGlobalDataData::BuyLockerRoomCharSlot);
}
int TeamInfoData::UpdateExpandLockerEquipSlot(int expansions) {
    return expandSlots(lockerEquipSlotExpandCount, CurrentLockerEquipSlot, expansions,
                       &JGlobalDataData::DefaultLockerRoomEquipSlot, &JGlobalDataData::BuyLockerRoomEquipSlot);
}

// Creates the entry on first use, with a count of 0 unless the record's defaults differ, and
// writes the id so that a new entry knows its goods.
UserGoodsData& TeamInfoData::goods(GoodsId id) {
    UserGoodsData& held = DicGoods[id];
    held.goodsId = id;
    return held;
}

int TeamInfoData::ConvertGoodsInfo(const UserGoods& total) {
    // Clears the old time first, because SetGoodsData keeps it when the new record has none.
    goods(GoodsId(total.goodsId)).lastUpdateTime = 0;
    return SetGoodsData(total);
}

// Returns the change in the count. Adding 30 to 100 returns 30, and so does replacing 100 with a
// total of 130; replacing 100 with 80 returns -20.
int TeamInfoData::SetGoodsData(const UserGoods& total, bool isAdd) {
    UserGoodsData& held = goods(GoodsId(total.goodsId));
    if (isAdd) {
        held.goodsCount = sum(held.goodsCount, total.goodsCount);
        held.lastUpdateTime += total.lastUpdateTime;
        return total.goodsCount;
    }
    const int before = std::exchange(held.goodsCount, total.goodsCount);
    // A time of 0 means that the record brings none, so the held one stays.
    if (total.lastUpdateTime > 0) held.lastUpdateTime = total.lastUpdateTime;
    return toInt(static_cast<double>(total.goodsCount) - before);
}

void TeamInfoData::SetGoodsData(GoodsId id, int count) { goods(id).goodsCount = count; }

void TeamInfoData::SetGoodsData(const zvGoods& snapshot, bool isAdd) {
    for (const auto& [id, count] : kSnapshot)
        goods(id).goodsCount = sum(isAdd ? goods(id).goodsCount : 0, snapshot.*count);
    // The time is replaced in both modes.
    goods(GoodsId::SHOES).lastUpdateTime = snapshot.ShoesUpTime;
}

void TeamInfoData::SetShoesUpdate(int count, int64_t recoveryTime) {
    UserGoodsData& shoes = goods(GoodsId::SHOES);
    shoes.goodsCount = count;
    shoes.lastUpdateTime = recoveryTime;
}

bool TeamInfoData::UserSkillPoint(int points) {
    UserGoodsData& held = goods(GoodsId::SKILL_POINT);
    // The check comes before the deduction, so a refused request leaves the points alone: 5 held
    // and 7 asked gives false and still 5.
    if (held.goodsCount < points) return false;
    held.goodsCount -= points;
    return true;
}

int TeamInfoData::GetGoodsCount(GoodsId id) const {
    // Either gem id answers with both kinds together: 300 and 50 give 350 for each.
    // GetRealGoodsCount tells one kind alone.
    if (id == GoodsId::BLUE_GEM || id == GoodsId::FREE_BLUE_GEM)
        return sum(GetRealGoodsCount(GoodsId::BLUE_GEM), GetRealGoodsCount(GoodsId::FREE_BLUE_GEM));
    return GetRealGoodsCount(id);
}

int TeamInfoData::GetRealGoodsCount(GoodsId id) const {
    // Uses find because the index operator would add an entry, which a const method cannot do;
    // goods not held count as 0.
    const auto held = DicGoods.find(id);
    return held == DicGoods.end() ? 0 : held->second.goodsCount;
}

void TeamInfoData::UpdateMaxShoes() {
    // A level without a row keeps the former maximum.
    if (const auto level = tables().first<TABLEDATA::JAccountInfo>("CurrentLv", Level)) MaxShoes = level->MaxShoes;
}

// Sums the requirements up to and including the row of the level, so the rows must be in ascending
// order. With 0, 100 and 200 for levels 1 to 3, level 3 gives 300. A level not in the table gives
// 0.
int TeamInfoData::GetAccountExpByLevel(int level) {
    double total = 0;
    for (const Row<JAccountInfoData>& row : tables().GetTableData<TABLEDATA::JAccountInfo>()) {
        total += row->RequireExp;
        if (row->CurrentLv == level) return toInt(total);
    }
    return 0;
}

int TeamInfoData::GetAccountLevelByExp(int exp) {
    double total = 0;
    int last = 1;
    for (const Row<JAccountInfoData>& row : tables().GetTableData<TABLEDATA::JAccountInfo>()) {
        total += row->RequireExp;
        // The first row whose running total exceeds the experience is not reached yet, so the
        // level before it counts. With 0, 100 and 200, an exp of 150 stops at level 3 and gives 2;
        // exactly 100 also gives 2.
        if (total > exp) return row->CurrentLv - 1;
        last = row->CurrentLv;
    }
    // Experience beyond the whole table gives its last level, and an empty table gives 1.
    return last;
}

}  // namespace zorvane
