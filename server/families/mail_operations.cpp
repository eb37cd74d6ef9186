/*
 * Lists a player's waiting mail and its history, and hands out what is attached to received mail.
 * Listing, history and receiving all go through one function that first moves expired posts into
 * the history and trims it, so they see the same up-to-date box. New entries are added at the
 * back, and the lists are turned round for the reply.
 */
#include "game/net/protocol/account_operations.h"
#include "game/tables/settings_records.h"
#include "server/rules/rewards.h"
#include "server/rules/rows.h"

namespace server {

namespace {

// What was received or has expired before is no longer told.
int64_t historyBegins(Call& call) {
    return call.now - globalRules(call.tables).PostHistoryExpiryHour * engine::oneHour.count;
}

// What has expired has moved to the history.
Mailbox& mailbox(Call& call) {
    Mailbox& box = call.player.mailbox;
    // The post is taken by value, so it can be changed and moved into the history while erase_if
    // drops the original.
    std::erase_if(box.waiting, [&](UserPost post) {
        if (post.expireTime >= call.now) return false;
        post.status = static_cast<int>(PostStatus::EXPIRED);
        // The time of expiry counts as the time of the change, so the post ages from then and not
        // from when it was noticed.
        post.updateTime = post.expireTime;
        box.received.push_back(std::move(post));
        return true;
    });
    // The last ones are kept: a clock that is ahead gives back what has expired by it.
    const auto excess = std::ssize(box.received) - globalRules(call.tables).PostHistoryLimitCount;
    // Only entries beyond the limit, counted from the front, may go, and of those only the ones
    // that are too old. With 53 entries and a limit of 50, the first three are looked at. Below
    // the limit the range is empty.
    const auto first = box.received.begin(), last = first + std::max<ptrdiff_t>(excess, 0);
    const auto isForgotten = [&](const UserPost& post) { return post.updateTime < historyBegins(call); };
    box.received.erase(std::remove_if(first, last, isForgotten), last);
    return box;
}

std::vector<UserPost> newest(const std::vector<UserPost>& posts, int most) {
    // Reads from the back. A negative limit gives an empty list, and a limit above the size gives
    // all.
    return {posts.rbegin(), posts.rbegin() + std::min<ptrdiff_t>(std::max(most, 0), std::ssize(posts))};
}

ResponseResult list(Call& call, const ReqPostList&, ResPostList& reply) {
    const std::vector<UserPost>& waiting = mailbox(call).waiting;
    // The count covers all waiting posts, also those beyond the display limit.
    reply = {newest(waiting, globalRules(call.tables).PostDisplayLimitCount), static_cast<int>(waiting.size())};
    return ResponseResult::OK;
}

ResponseResult history(Call& call, const ReqPostHistory&, ResPostHistory& reply) {
    // This is a copy, so entries that are too old are left out of the answer but stay in the box.
    std::vector<UserPost> told = mailbox(call).received;
    std::erase_if(told, [&](const UserPost& post) { return post.updateTime < historyBegins(call); });
    reply.postHistoryList = newest(told, globalRules(call.tables).PostHistoryLimitCount);
    return ResponseResult::OK;
}

ResponseResult receive(Call& call, const ReqPostReceive& request, ResPostReceive& reply) {
    Mailbox& box = mailbox(call);
    for (const int64_t sn : request.postSnList) {
        const auto post = std::ranges::find(box.waiting, sn, &UserPost::postSn);
        // A post received earlier in the same request has left the waiting list, so a repeated
        // serial number ends here and is not paid twice.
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
