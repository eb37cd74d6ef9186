#pragma once

// The steps by which replies change the account. Counts are new totals, never amounts. An absent record is skipped, and
// so is a serial or an id that the account does not hold, unless a step says otherwise.

#include <vector>

#include "game/account/mission_condition_type.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/net/protocol/payload_records.h"

namespace zorvane::steps {

inline GameManager& game() { return *GameManager::ins(); }
inline zvUserData& owned() { return account().userData; }
inline TeamInfoData& header() { return owned().teamInfoData; }

// Goods. A record without a time keeps the one held, except in `convertGoods`. Only `replaceGoods` redraws the top
// bar, once for all.
void setGoods(const std::vector<UserGoods>& totals);
void convertGoods(const std::vector<UserGoods>& totals);
void replaceGoods(const std::vector<UserGoods>& totals);
// Asks for all goods where two purses have paid and the reply tells of one.
void replaceGoods(const engine::Nested<UserGoods>& total);

// Pays for an expansion and has the header count its slots anew.
void expandSlots(const ResSlotExpand& reply, int (TeamInfoData::*update)(int));

void setSubItems(const std::vector<UserSubItem>& totals);  // one that is not held gets a stack
void setHeldSubItems(const std::vector<UserSubItem>& totals);
void removeSubItems(const std::vector<int>& itemIds);
void removeSubItems(const std::vector<UserSubItem>& records);

// A new object takes the place of the one with its serial, or joins the account.
UserCharacterPtr replaceCharacter(const engine::Nested<UserCharacter>& record);
void replaceCharacters(const std::vector<UserCharacter>& records);
// The very object that a screen holds takes the record and becomes the account's.
void rewriteCharacter(const UserCharacterPtr& character, const engine::Nested<UserCharacter>& record);
void removeCharacters(const std::vector<int64_t>& serials);

void addEquipment(const engine::Nested<UserEquipItem>& record);
void replaceEquipment(const std::vector<UserEquipItem>& records);
void removeEquipment(const std::vector<int64_t>& serials);  // off their wearers, too
bool tellsOfNobody(const auto* reply) { return !reply || reply->updateCharacterList.empty(); }
// The character wears these items and no others: the outcome of a change of clothes whose reply tells of nobody.
void wearOnly(int64_t characterSn, const std::vector<int64_t>& serials);

// The first leaves the bundle as it came. The second rewrites it into what was gained, and answers it for showing.
void takeRewards(const RewardDatabase& totals);
const RewardDatabase* takeGains(RewardDatabase& totals);

// One step towards the platform's achievements.
void countAchievement(MissionConditionType condition);

}  // namespace zorvane::steps
