#pragma once

// Selling, using and combining sub items. A stack that is handed in is lowered by what was spent as soon as the server
// agrees; the reply's totals have the last word.

#include "game/account/owned.h"
#include "game/net/requests/answers.h"

namespace zorvane::testPhotonServer {

void RequestSellSubItem(UserItemPtr userItem, int itemCnt, OnSuccess done);
void RequestSubItemUse(UserItemPtr userItem, int itemCnt, OnGains done);

// Boxes from which the player picks. The first answers the character that was gained.
void RequestSubItemUseChoiceCharacter(int inItemId, int inCharId, engine::Action<bool, UserCharacterPtr> done);
void RequestSubItemUseChoiceItem(int inGroupId, int inItemId, OnGains done);

// Makes `itemCnt` results out of `subItemCount` of the stack.
void RequestSubItemCombineBadge(UserItemPtr userItem, int itemCnt, int subItemCount, OnSuccess done);
void RequestSubItemCombineItem(UserItemPtr userItem, int itemCnt, int subItemCount, OnGains done);

}  // namespace zorvane::testPhotonServer
