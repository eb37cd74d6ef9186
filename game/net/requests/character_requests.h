#pragma once

// What changes owned characters. One that is handed in is rewritten by the reply, so that the screen which holds it
// sees the change; only a level-up makes a new one.

#include "game/account/owned.h"
#include "game/net/requests/answers.h"

namespace zorvane {

enum class eSkillType : int;
struct UserGoods;
struct UserSubItem;

// (success, the character as it is now); none after a failure.
using OnCharacter = engine::Action<bool, UserCharacterPtr>;

namespace testPhotonServer {

void RequestCharacterLevelUp(const UserCharacterPtr& character, std::vector<int64_t> materialSnList, OnCharacter done);
void RequestCharacterUpGrade(UserCharacterPtr character, const UserGoods& cost, std::vector<UserSubItem> subItemList,
                             OnCharacter done);
void RequestCharacterTrencend(UserCharacterPtr character, int64_t materialSn, const UserGoods& cost,
                              std::vector<UserSubItem> subItemList, OnSuccess done);
void RequestCharacterAwaken(UserCharacterPtr character, int awakenSlot, OnSuccess done);
void RequestCharacterSKillReinforce(int64_t characterSn, eSkillType skillType, OnSuccess done);
void RequestCharacterSKillClear(int64_t characterSn, OnSuccess done);
void RequestCharacterLock(UserCharacterPtr character, bool isLock, OnCharacter done);
void RequestCharacterMain(UserCharacterPtr character, OnSuccess done);

void RequestCharacterSellItem(const std::vector<int64_t>& serials, OnGains done);
// Answers the stacks of pieces with their new totals.
void RequestCharacterExtract(int64_t characterSn, OnReply<std::vector<UserSubItem>> done);
void RequestCharacterPieceCombine(UserItemPtr pieces, int makeItemCount, int spentCount, OnGains done);

void RequestCharacterSlotExpand(OnStatus done);
void RequestLockerCharacterSlotExpand(OnStatus done);
void RequestLockerCharIn(int64_t characterSn, OnResult done);
// The caller moves the character back.
void RequestLockerCharOut(int64_t characterSn, OnResult done);

}  // namespace testPhotonServer

}  // namespace zorvane
