/*
 * Sends the requests about the account and writes their answers into the shared state: the message
 * header, the game, the device's settings and the open windows. Simple calls go through ask, which
 * takes the callback and, where needed, a function that stores the reply. Calls that must tell an
 * error from an empty body, or answer with values of their own, use send and handle a null reply
 * themselves.
 */
#include "game/net/requests/account_requests.h"

#include "engine/device/device.h"
#include "game/account/account_steps.h"
#include "game/app/state/user_global_buff_info.h"
#include "game/app/zorvane_application.h"
#include "game/net/protocol/account_operations.h"
#include "game/net/protocol/friend_operations.h"
#include "game/net/requests/request.h"
#include "game/ui/framework/window_manager/window_manager.h"

namespace zorvane::testPhotonServer {

using engine::Action;
using namespace steps;

namespace {

// Adapts a callback that wants the success first to one that gets (protocol id, result): a result
// of 0 for protocol 12 becomes (true, 12, 0), and a result of 7 becomes (false, 12, 7). The
// callback is captured by value because the answer comes after this function has returned.
OnStatus withSuccess(Action<bool, int, int> done) {
    return [done](int protocolId, int result) { done(result == 0, protocolId, result); };
}

}  // namespace

void RequestUserInfo(std::string friendCode, OnReply<ResFriendlyBattleTeamInfo> done) {
    ask<Protocol::FriendlyBattleTeamInfo>({.friendCode = std::move(friendCode)}, done);
}

void RequestCoupon(std::string coupon, OnSuccess done) { ask<Protocol::Coupon>({.coupon = std::move(coupon)}, done); }

void RequestAccountLink(AccountType accountType, const std::string& /*token*/, OnAccountLink done) {
    const ReqAccountLink request{.accountType = static_cast<int>(accountType)};
    send<Protocol::AccountLink>(request, [done](int, const ResAccountLink* reply) {
        // Without a reply the other account is unknown, so the strings are empty and the level is
        // 1, not 0.
        if (!reply) return done(false, "", "", 1);
        done(reply->linkSuccess, reply->userKey, reply->name, reply->level);
    });
}

void RequestAccountUnlink(Action<> done) {
    send<Protocol::AccountUnlink>({}, [done](int, const ResAccountUnlink* reply) {
        if (!reply) return;
        // The wipe comes before the new key is set, so anything that SetUserKey may keep in the
        // settings is not erased again.
        engine::device().settings.removeAll();
        ZorvaneApplication::Instance()->SetUserKey(reply->userKey);
        done();
    });
}

void RequestPushTokenUpdate(std::string token, Action<bool, int, int> done) {
    ask<Protocol::PushTokenUpdate>({.fcmToken = std::move(token)}, withSuccess(done));
}

void RequestAdvIdUpdate(std::string advId, Action<bool, int, int> done) {
    ask<Protocol::AdvIdUpdate>({.advId = std::move(advId)}, withSuccess(done));
}

void RequestTutorialInfoSave(int tutorialGroupId, OnStatus done) {
    send<Protocol::TutorialInfoSave>({.tutorialStep = tutorialGroupId}, [=](int result, const ResEmpty*) {
        // The header takes the new step only once the server has accepted it. After an error it
        // keeps the old step, and the callback still runs.
        if (result == 0) header().tutorialStep = tutorialGroupId;
        done(idOf(Protocol::TutorialInfoSave), result);
    });
}

void RequestGoodsInfo(OnStatus done) {
    ask<Protocol::GoodsInfo>({}, done, [](const ResGoodsInfo& reply) {
        // The goods must be stored before the windows are told, or they would redraw the old
        // amounts.
        convertGoods(reply.goodsList);
        windows().UpdateGoods();
    });
}

void RequestUserBuff(OnStatus done) {
    ask<Protocol::UserBuffList>({}, done, [](const ResUserBuffList& reply) {
        std::vector<UserGlobalBuffInfo> buffs;
        // boughtBuff may yield nothing for a record. Such a record is skipped, so the list can end
        // up shorter than the reply's.
        for (const UserBuffInfo& record : reply.buffList)
            if (auto buff = boughtBuff(record)) buffs.push_back(*std::move(buff));
        game().SetBuffList(std::move(buffs), true);
    });
}

void RequestGlobalDropEventInfo(OnStatus done) {
    send<Protocol::GlobalDropEventInfo>({}, [done](int result, const ResGlobalDropEventInfo* reply) {
        // An error keeps the event info already held, while a success with an empty body replaces
        // it with a default one, which clears an event that has ended.
        if (result == 0) game().SetGlobalDropEventInfo(reply ? *reply : ResGlobalDropEventInfo());
        done(idOf(Protocol::GlobalDropEventInfo), result);
    });
}

void RequestCrossPromotionInfo(Action<> done) {
    ask<Protocol::CrossPromotionInfo>({}, done, [](ResCrossPromotionInfo& reply) {
        game().CrossPromotionInfoList = std::move(reply.globalCrossPromotion);
    });
}

void RequestCrossPromotionReward(std::string promotionId, OnReply<RewardDatabase> done) {
    const ReqCrossPromotionReward request{.promotionId = std::move(promotionId)};
    send<Protocol::CrossPromotionReward>(request, [done](int, ResCrossPromotionReward* reply) {
        // A null reply also covers an empty body, so the callback can get null although the result
        // was 0.
        if (!reply) return done(nullptr);
        // Replaces the held promotion with the same id. If none matches, nothing is added to the
        // list.
        for (CrossPromotion& held : game().CrossPromotionInfoList)
            if (reply->promotion && held.promotionId == reply->promotion->promotionId) held = *reply->promotion;
        done(takeGains(reply->rewardDatabase));
    });
}

}  // namespace zorvane::testPhotonServer
