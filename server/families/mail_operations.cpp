#include "game/net/protocol/account_operations.h"
#include "game/tables/settings_records.h"
#include "server/rules/rewards.h"
#include "server/rules/rows.h"

namespace server {

namespace {

// What has expired has moved to the history.
Mailbox& mailbox(Call& call) {
    Mailbox& box = call.player.mailbox;
    const int64_t forgotten = call.now - globalRules(call.tables).PostHistoryExpiryHour * engine::oneHour.count;
    std::erase_if(box.waiting, [&](UserPost post) {
        if (post.expireTime >= call.now) return false;
        post.status = static_cast<int>(PostStatus::EXPIRED);
        post.updateTime = post.expireTime;
        box.received.push_back(std::move(post));
        return true;
    });
    std::erase_if(box.received, [&](const UserPost& post) { return post.updateTime < forgotten; });
    return box;
}

std::vector<UserPost> newest(const std::vector<UserPost>& posts, int most) {
    return {posts.rbegin(), posts.rbegin() + std::min<ptrdiff_t>(std::max(most, 0), std::ssize(posts))};
}

ResponseResult list(Call& call, const ReqPostList&, ResPostList& reply) {
    const std::vector<UserPost>& waiting = mailbox(call).waiting;
    reply = {newest(waiting, globalRules(call.tables).PostDisplayLimitCount), static_cast<int>(waiting.size())};
    return ResponseResult::OK;
}

ResponseResult history(Call& call, const ReqPostHistory&, ResPostHistory& reply) {
    reply.postHistoryList = newest(mailbox(call).received, globalRules(call.tables).PostHistoryLimitCount);
    return ResponseResult::OK;
}

ResponseResult receive(Call& call, const ReqPostReceive& request, ResPostReceive& reply) {
    Mailbox& box = mailbox(call);
    for (const int64_t sn : request.postSnList) {
        const auto post = std::ranges::find(box.waiting, sn, &UserPost::postSn);
        if (post == box.waiting.end()) return ResponseResult::NOT_FOUND_POST;
        give(call, {ProductType(post->productType), post->productId, post->productCount}, reply.rewardDatabase);
        post->status = static_cast<int>(PostStatus::RECEIVED);
        post->updateTime = call.now;
        box.received.push_back(std::move(*post));
        box.waiting.erase(post);
    }
    reply.delPostList = request.postSnList;
    return ResponseResult::OK;
}

}  // namespace

void addMailOperations(Operations& operations) {
    operations.add<Protocol::PostList>(list);
    operations.add<Protocol::PostHistory>(history);
    operations.add<Protocol::PostReceive>(receive);
}

}  // namespace server
