/*
 * Sends the requests for friends, friendly matches and the chat's channels. The friend requests go
 * through handOver, which passes the outcome on and leaves the account alone. The supporter reward
 * and the end of a friendly match do write to the account. The latter also reads the opponent from
 * friendData, so that target has to stay in place until the match has been reported.
 */
#include "game/net/requests/friend_requests.h"

#include "game/account/account_steps.h"
#include "game/account/areas/zv_user_data_friend.h"
#include "game/net/protocol/friend_operations.h"
#include "game/net/protocol/game_common.h"
#include "game/net/requests/request.h"

namespace zorvane::testPhotonServer {

using namespace steps;

namespace {

// The protocol is named by each caller and fixes the request and reply types, which is what lets a
// plain {} stand for an empty request. Its id goes to done with the result, so one handler can
// serve several requests and tell them apart.
template <Protocol protocol>
void handOver(const RequestOf<protocol>& request, OnResultFirst<ReplyOf<protocol>> done) {
    sendQuietly<protocol>(request,
                          [done](int result, const ReplyOf<protocol>* reply) { done(result, idOf(protocol), reply); });
}

}  // namespace

void RequestFriendRecommond(OnResultFirst<ResFriendRecommendList> done) {
    handOver<Protocol::FriendRecommendList>({}, done);
}

void RequestFriendRequestList(OnResultFirst<ResFriendRequestList> done) {
    handOver<Protocol::FriendRequestList>({}, done);
}

void RequestFriendList(OnResultFirst<ResFriendList> done) { handOver<Protocol::FriendList>({}, done); }

void RequestFriendRequest(std::string friendCode, OnResultFirst<ResEmpty> done) {
    handOver<Protocol::FriendRequest>({.friendCode = std::move(friendCode)}, done);
}

void RequestFriendAccept(std::string friendCode, OnResultFirst<ResFriendAccept> done) {
    handOver<Protocol::FriendAccept>({.friendCode = std::move(friendCode)}, done);
}

void RequestFriendReject(std::string friendCode, OnResultFirst<ResEmpty> done) {
    handOver<Protocol::FriendReject>({.friendCode = std::move(friendCode)}, done);
}

void RequestFriendAllReject(OnResultFirst<ResEmpty> done) { handOver<Protocol::FriendRejectAll>({}, done); }

// Ending a friendship goes out under the FriendCancel protocol.
void RequestFriendDelete(std::string friendCode, OnResultFirst<ResEmpty> done) {
    handOver<Protocol::FriendCancel>({.friendCode = std::move(friendCode)}, done);
}

void RequestFriendPoint(std::string friendCode, OnResultFirst<ResFriendPoint> done) {
    handOver<Protocol::FriendPoint>({.friendCode = std::move(friendCode)}, done);
}

void RequestFriendAllPoint(OnResultFirst<ResFriendPointAll> done) { handOver<Protocol::FriendPointAll>({}, done); }

void RequestFriendSearch(std::string friendCode, OnResultFirst<ResFriendSearch> done) {
    handOver<Protocol::FriendSearch>({.friendCode = std::move(friendCode)}, done);
}

void RequestSupporterReward(engine::Action<bool, int> done) {
    askForValue<Protocol::SupportReward>({}, done, [](const ResSupportReward& reply) {
        // Goods are only touched if the reply has them; the count is answered either way.
        if (reply.updateGoods) header().SetGoodsData(*reply.updateGoods);
        return reply.receiveCount;
    });
}

void RequestFriendlyBattleIn(std::string inFriendCode, OnResult done) {
    ask<Protocol::FriendlyBattleIn>({.selectTeamNo = owned().currentTeamIndex, .friendCode = std::move(inFriendCode)},
                                    done);
}

void RequestFriendlyBattleStart(OnSuccess done) { ask<Protocol::FriendlyBattleStart>({}, done); }

void RequestFriendlyBattleEnd(BattleResult inResult, engine::Action<> done) {
    // The friend code is worked out from the opponent's user serial at the moment of the call, so
    // a later change of target does not affect a request already built.
    const ReqFriendlyBattleEnd request{
        .friendCode = GameCommon::GetFriendCode(account().friendData.targetTeamInfoData.userSn),
        .battleResult = static_cast<int>(inResult)};
    ask<Protocol::FriendlyBattleEnd>(request, done, [](const ResFriendlyBattleEnd& reply) {
        account().friendData.friendMatchHeartCount = reply.HeartCount;
        account().friendData.isfriendReceivable = reply.IsReceivable;
    });
}

void RequestFriendlyBattleReward(OnReply<ResFriendlyBattleReward> done) {
    ask<Protocol::FriendlyBattleReward>({}, done);
}

void RequestChatChannelInfo(OnResultAndReply<std::vector<ChatChannelInfo>> done) {
    send<Protocol::ChatChannelInfo>({}, [done](int result, const ResChatChannelInfo* reply) {
        // Lives only as long as this callback, so done must copy what it wants to keep.
        const std::vector<ChatChannelInfo> none;
        // Null means an error, and an empty list means success without a body. With result 0 and
        // no reply, done gets a pointer to none; with any other result it gets null, even if a
        // reply came.
        done(result, result != 0 ? nullptr : reply ? &reply->chatChannelInfo : &none);
    });
}

}  // namespace zorvane::testPhotonServer
