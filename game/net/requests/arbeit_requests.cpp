/*
 * Sends the requests about part-time jobs and keeps account().arbeit in step with the replies. The
 * info and reward replies replace level, experience and the whole job list through setJobs, while
 * opening, applying and cancelling store a single job through setJob. Goods and rewards that come
 * with a reply are applied in the same step.
 */
#include "game/net/requests/arbeit_requests.h"

#include "game/account/account_steps.h"
#include "game/account/areas/user_data_arbeit.h"
#include "game/net/protocol/mission_operations.h"
#include "game/net/requests/request.h"

namespace zorvane::testPhotonServer {

using engine::Action;
using namespace steps;

namespace {

// A template because different reply types carry the same three members. ResArbeitInfo and
// ResArbeitReward are both used with it.
template <class Reply>
void setJobs(const Reply& reply) {
    UserData_Arbeit& jobs = account().arbeit;
    jobs.Level = reply.arbeitLevel;
    jobs.Exp = reply.arbeitExp;
    jobs.ArbeitInfoList = reply.arbeitList;
}

// Answers the job that was stored, if the reply has one.
template <class Reply>
const ArbeitInfo* setJob(const Reply* reply) {
    if (!reply || !reply->arbeit) return nullptr;
    account().arbeit.SetArbeitInfo(*reply->arbeit);
    // Points into the reply, not into the account, so it must not be kept after the callback
    // returns.
    return &*reply->arbeit;
}

}  // namespace

void RequestArbeitInfo(OnStatus done) { ask<Protocol::ArbeitInfo>({}, done, setJobs<ResArbeitInfo>); }

void RequestArbeitReset(GoodsId goodsId, OnSuccess done) {
    ask<Protocol::ArbeitReset>({.resetGoodsId = static_cast<int>(goodsId)}, done, [](const ResArbeitReset& reply) {
        // An empty list leaves the held jobs as they are, while the goods are still updated.
        if (!reply.arbeitList.empty()) account().arbeit.ArbeitInfoList = reply.arbeitList;
        replaceGoods(reply.updateGoods);
    });
}

void RequestArbeitOpen(int index, OnSuccess done) {
    ask<Protocol::ArbeitOpen>({.index = index}, done, [](const ResArbeitOpen& reply) {
        setJob(&reply);
        replaceGoods(reply.updateGoods);
    });
}

void RequestArbeitApply(const ArbeitInfo& job, std::vector<int64_t> characterSns,
                        Action<const ArbeitInfo*, bool> done) {
    const ReqArbeitApply request{.index = job.index, .characterSns = std::move(characterSns)};
    // The job is captured by value: the caller's reference may be gone when the answer comes, and
    // the callback may get a pointer to this copy.
    send<Protocol::ArbeitApply>(request, [job, done](int result, const ResArbeitApply* reply) {
        const ArbeitInfo* stored = setJob(reply);
        // Falls back to the captured job when the reply brought none, so the callback gets a job
        // in either case.
        done(stored ? stored : &job, result == 0);
    });
}

void RequestArbeitCancel(const ArbeitInfo& job, Action<const ArbeitInfo*, bool> done) {
    send<Protocol::ArbeitCancel>({.index = job.index}, [job, done](int result, const ResArbeitCancel* reply) {
        done(result == 0 ? setJob(reply) : &job, result == 0);
    });
}

void RequestArbeitReward(std::vector<int> indexes, Action<int, bool> done) {
    send<Protocol::ArbeitReward>({.index = std::move(indexes)}, [done](int result, const ResArbeitReward* reply) {
        // Read before setJobs overwrites it. If the rewards raise the level from 3 to 4, the
        // callback gets 3 and finds 4 in the account, which shows the level-up. After a failure
        // both are equal.
        const int levelBefore = account().arbeit.Level;
        if (reply) {
            setJobs(*reply);
            takeRewards(reply->rewardDatabase);
        }
        done(levelBefore, result == 0);
    });
}

}  // namespace zorvane::testPhotonServer
