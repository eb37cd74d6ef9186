#pragma once

// The account itself: its sign-ins, its device, its tutorial step, and the buffs, events and promotions that it has.

#include "game/net/requests/answers.h"

namespace zorvane {

enum class AccountType : int;
struct ResFriendlyBattleTeamInfo;

namespace testPhotonServer {

// Another player's profile and team.
void RequestUserInfo(std::string friendCode, OnReply<ResFriendlyBattleTeamInfo> done);
void RequestCoupon(std::string coupon, OnSuccess done);

// (linked, user key, name, level): the last three are of the other account when the sign-in already belongs to one.
using OnAccountLink = engine::Action<bool, const std::string&, const std::string&, int>;
void RequestAccountLink(AccountType accountType, const std::string& token, OnAccountLink done);
// Forgets the device's settings. Calls back only when it is done.
void RequestAccountUnlink(engine::Action<> done);

// (success, protocol id, result)
void RequestPushTokenUpdate(std::string token, engine::Action<bool, int, int> done);
void RequestAdvIdUpdate(std::string advId, engine::Action<bool, int, int> done);

void RequestTutorialInfoSave(int tutorialGroupId, OnStatus done);
void RequestGoodsInfo(OnStatus done);
void RequestUserBuff(OnStatus done);
void RequestGlobalDropEventInfo(OnStatus done);
void RequestCrossPromotionInfo(engine::Action<> done);
// Answers the gains.
void RequestCrossPromotionReward(std::string promotionId, OnReply<RewardDatabase> done);

}  // namespace testPhotonServer

}  // namespace zorvane
