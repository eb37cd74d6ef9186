#pragma once

// Friends, the friendly matches against them, and the chat's channels.

#include "game/net/requests/answers.h"

namespace zorvane {

struct ChatChannelInfo;
struct ResEmpty;
struct ResFriendAccept;
struct ResFriendList;
struct ResFriendlyBattleReward;
struct ResFriendPoint;
struct ResFriendPointAll;
struct ResFriendRecommendList;
struct ResFriendRequestList;
struct ResFriendSearch;

namespace testPhotonServer {

// These leave everything to the caller: telling the player of an error, and storing the reply.
void RequestFriendRecommond(OnResultFirst<ResFriendRecommendList> done);
void RequestFriendRequestList(OnResultFirst<ResFriendRequestList> done);
void RequestFriendList(OnResultFirst<ResFriendList> done);
void RequestFriendRequest(std::string friendCode, OnResultFirst<ResEmpty> done);
void RequestFriendAccept(std::string friendCode, OnResultFirst<ResFriendAccept> done);
void RequestFriendReject(std::string friendCode, OnResultFirst<ResEmpty> done);
void RequestFriendAllReject(OnResultFirst<ResEmpty> done);
void RequestFriendDelete(std::string friendCode, OnResultFirst<ResEmpty> done);
void RequestFriendPoint(std::string friendCode, OnResultFirst<ResFriendPoint> done);
void RequestFriendAllPoint(OnResultFirst<ResFriendPointAll> done);
void RequestFriendSearch(std::string friendCode, OnResultFirst<ResFriendSearch> done);

// (success, how often the player's character was taken as a supporter)
void RequestSupporterReward(engine::Action<bool, int> done);

// With the account's current team. The caller sets the match's rule.
void RequestFriendlyBattleIn(std::string inFriendCode, OnResult done);
void RequestFriendlyBattleStart(OnSuccess done);
void RequestFriendlyBattleEnd(BattleResult inResult, engine::Action<> done);
// The caller applies the reply.
void RequestFriendlyBattleReward(OnReply<ResFriendlyBattleReward> done);

void RequestChatChannelInfo(OnResultAndReply<std::vector<ChatChannelInfo>> done);

}  // namespace testPhotonServer

}  // namespace zorvane
