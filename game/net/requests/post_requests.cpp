/*
 * Fetches the mailbox and its history, and collects mails. Each reply is written to the state
 * behind `game()` before the caller hears of it, and the mail icon is refreshed once the count has
 * changed. Collected mails move locally from the open list to the history, so neither list has to
 * be fetched again.
 */
#include "game/net/requests/post_requests.h"

#include "game/account/account_steps.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/net/protocol/account_operations.h"
#include "game/net/requests/request.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/widgets/top_bar/out_game_top_bar.h"

namespace zorvane::testPhotonServer {

using namespace steps;

namespace {

void updateMailIcon() {
    if (const auto topBar = windows().mTopBar()) topBar->UpdateMailIcon();
}

// Serials that are not in the open list are skipped. Each mail goes to the front, so collecting 7
// and then 9 leaves 9 before 7 in the history.
void moveToHistory(const std::vector<int64_t>& serials) {
    std::vector<UserPost> posts = game().Posts();
    for (const int64_t serial : serials) {
        const auto post = std::ranges::find(posts, serial, &UserPost::postSn);
        if (post == posts.end()) continue;
        post->status = static_cast<int>(PostStatus::RECEIVED);
        post->updateTime = serverNow().count;
        game().PostHistory.insert(game().PostHistory.begin(), std::move(*post));
        posts.erase(post);
    }
    game().SetPosts(std::move(posts));
    game().PostCount -= static_cast<int>(serials.size());
}

}  // namespace

void RequestPostList(OnStatus done) {
    // Set when asking, not when answered, so a failed request moves it too.
    game().POST_UPDATE_TIME = serverNow();
    ask<Protocol::PostList>({}, done, [](ResPostList& reply) {
        game().PostCount = reply.canReceivePostCount;
        game().SetPosts(std::move(reply.postList));
        updateMailIcon();
    });
}

void RequestPostReceive(std::vector<int64_t> postSnList, OnStatus done) {
    send<Protocol::PostReceive>({.postSnList = std::move(postSnList)}, [done](int result, const ResPostReceive* reply) {
        // Null after an error, and after a success whose body held nothing.
        if (!reply) return;
        takeRewards(reply->rewardDatabase);
        moveToHistory(reply->delPostList);
        updateMailIcon();
        done(idOf(Protocol::PostReceive), result);
    });
}

void RequestPostHistory(OnStatus done) {
    ask<Protocol::PostHistory>({}, done,
                               [](ResPostHistory& reply) { game().PostHistory = std::move(reply.postHistoryList); });
}

}  // namespace zorvane::testPhotonServer
