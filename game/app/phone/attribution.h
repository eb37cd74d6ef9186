#pragma once

#include <string>
#include <string_view>

#include "engine/base/fields.h"

namespace zorvane {

ENUM(eAppsFlyerUnique, Downloads_Start = 0, Downloads_Done = 1, Account_Create = 2, Nickname_Create = 3,
     Terms_Agreement = 4, TenGacha_Done = 5, Tutorial_Stage = 6)
ENUM(eAppsFlyerLogin, Login_Guest = 0, Login_Google = 1, Login_Facebook = 2, Login_Apple = 3, Login_ludovia = 4)

// Milestones of the player, told to the attribution service.
void SendAFUnique(eAppsFlyerUnique inEventType);  // once in an account's life
void SendAFLogin(eAppsFlyerLogin inEventType);
void SendAFAds();
void SendAFPurchase(double inPrice, std::string_view inOrderId, const std::string& packageName);
void SendAFBeginnerQuest(int inQuestStep);  // 0: all of them
void SendAFStageClear(int inWorldIndex, int instageIndex);
void SendAFLevel(int inLevel);

}  // namespace zorvane
