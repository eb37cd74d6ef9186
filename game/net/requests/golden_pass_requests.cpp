/*
 * Loads the season's golden pass and claims its rewards, missions and levels. The account holds
 * one pass, and the claims replace it only if the reply's pass has the same id. Claims go through
 * sendInSeason, so the caller always gets the result but a reply only on success.
 */
#include "game/net/requests/golden_pass_requests.h"

#include "game/account/account_steps.h"
#include "game/net/protocol/shop_operations.h"
#include "game/net/requests/request.h"
#include "game/net/requests/shop_requests.h"

namespace zorvane::testPhotonServer {

using namespace steps;

namespace {

// INVALID_DATE is tested first, so checkResult is never called for it and the caller has to react
// to that result. For this and for a result that checkResult turns down, the handler gets a null
// reply.
template <Protocol protocol, class Handler>
void sendInSeason(const RequestOf<protocol>& request, Handler onReply) {
    sendQuietly<protocol>(request, [onReply](int result, ReplyOf<protocol>* reply) {
        onReply(result, result != ResponseResult::INVALID_DATE && checkResult(result) ? reply : nullptr);
    });
}

// False also when the reply has no pass or the account holds none yet.
bool isHeldSeason(const engine::Nested<GoldenPass>& pass) {
    return pass && game().GoldenPassData && game().GoldenPassData->id == pass->id;
}

// Puts a new object in place instead of writing into the held one, so whoever still shares the
// former pass keeps its old values.
void replacePass(const engine::Nested<GoldenPass>& pass) {
    if (isHeldSeason(pass)) game().GoldenPassData = std::make_shared<GoldenPass>(*pass);
}

}  // namespace

void RequestGoldenPassInfo(OnStatus done) {
    ask<Protocol::GoldenPassInfo>({}, done, [](const ResGoldenPassInfo& reply) {
        if (reply.goldenPasses.empty()) return;
        // Only the first pass of the reply is kept; an empty list leaves the held one as it is.
        const auto pass = std::make_shared<GoldenPass>(reply.goldenPasses.front());
        const auto former = std::exchange(game().GoldenPassData, pass);
        // Going from id 3 to 4 reloads the shop; the same id, or a first load with no former pass,
        // does not.
        if (former && former->id != pass->id) RequestShopList({});  // each season sells its packages anew
    });
}

void RequestGoldenPassReward(int inGoldenPassId, std::vector<int> inRewardIdList, std::vector<int> inHighRewardIdList,
                             OnResultAndReply<RewardDatabase> done) {
    const ReqGoldenPassReward request{.goldenPassId = inGoldenPassId,
                                      .rewardIds = std::move(inRewardIdList),
                                      .highRewardIds = std::move(inHighRewardIdList)};
    sendInSeason<Protocol::GoldenPassReward>(request, [done](int result, ResGoldenPassReward* reply) {
        if (!reply) return done(result, nullptr);
        replacePass(reply->goldenPass);
        done(result, takeGains(reply->rewardDatabase));
    });
}

void RequestGoldenPassMissionReward(int inGoldenPassId, std::vector<int> inMissionIdList, OnResult done) {
    const ReqGoldenPassMissionReward request{.goldenPassId = inGoldenPassId, .missionIds = std::move(inMissionIdList)};
    const auto onReply = [done](int result, const ResGoldenPassMissionReward* reply) {
        if (reply && isHeldSeason(reply->goldenPass)) {
            // The old experience has to be noted before the pass is replaced, or both values would
            // be the same. A pass of another season changes neither.
            game().GoldenPassPrevExp = game().GoldenPassData->exp;
            replacePass(reply->goldenPass);
        }
        done(result);
    };
    sendInSeason<Protocol::GoldenPassMissionReward>(request, onReply);
}

void RequestGoldenPassLevelUp(int inGoldenPassId, OnResult done) {
    const ReqGoldenPassLevelUp request{.goldenPassId = inGoldenPassId};
    sendInSeason<Protocol::GoldenPassLevelUp>(request, [done](int result, const ResGoldenPassLevelUp* reply) {
        if (reply) {
            replacePass(reply->goldenPass);
            // Goods are updated even if the reply's pass is not the held one.
            replaceGoods(reply->updateGoods);
        }
        done(result);
    });
}

}  // namespace zorvane::testPhotonServer
