/*
 * Answers questions about lists and times that the server has sent, and asks for some of them
 * anew. Whether something is open or out of date is decided against serverNow at each call, so the
 * answers can change without a new reply.
 */
#include "game/app/state/server_lists.h"

#include "engine/base/lists.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/net/protocol/account_records.h"
#include "game/net/protocol/league_records.h"
#include "game/net/protocol/mission_records.h"
#include "game/net/protocol/shop_records.h"
#include "game/net/requests/mission_requests.h"
#include "game/net/requests/post_requests.h"
#include "game/ui/framework/window_manager/window_manager.h"

namespace zorvane {

using engine::Ticks;

ServerLists::ServerLists() = default;
ServerLists::~ServerLists() = default;
ServerLists::ServerLists(ServerLists&&) = default;
ServerLists& ServerLists::operator=(ServerLists&&) = default;

bool ServerLists::IsInAccountType(AccountType type) const { return engine::contains(AccountLinkList, type); }

const std::vector<UserPost>& ServerLists::Posts() {
    // Drops expired posts at each reading, so the returned list can shrink between calls.
    std::erase_if(_listPost, [now = serverNow().count](const UserPost& post) { return post.expireTime < now; });
    return _listPost;
}

void ServerLists::SetPosts(std::vector<UserPost> posts) {
    _listPost = std::move(posts);
    // Newest first; posts with equal times keep the order they came in.
    std::ranges::stable_sort(_listPost, std::greater(), &UserPost::updateTime);
}

void ServerLists::UpdatePost() {
    constexpr int POST_UPDATE_TIME_GAP_MIN = 5;
    // Does nothing until five minutes after POST_UPDATE_TIME, which keeps repeated calls from
    // flooding the server.
    if (serverNow() < POST_UPDATE_TIME + engine::oneMinute * POST_UPDATE_TIME_GAP_MIN) return;
    testPhotonServer::RequestPostList([](int, int) {
        windows().UpdateGoods();
        windows().UpdateNaviButton();
    });
}

bool ServerLists::IsNewSecretShop() const { return SecretShopResetTime < serverNow(); }

bool ServerLists::IsChoiceAttendanceReward() const {
    // A single board with a lastRewardId of 0 is enough.
    return std::ranges::find(ChoiceAttendanceInfo, 0, &ChoiceAttendance::lastRewardId) != ChoiceAttendanceInfo.end();
}

void ServerLists::UpdateChoiceAttendanceData(const ChoiceAttendance& board) {
    const auto held = std::ranges::find(ChoiceAttendanceInfo, board.attendanceId, &ChoiceAttendance::attendanceId);
    // Only replaces a board that is already held; an unknown one is ignored.
    if (held != ChoiceAttendanceInfo.end()) *held = board;
}

bool ServerLists::IsAthleticOpen() const {
    // No status at all counts as closed, and so do the exact start and end times.
    return AthleticStatus && AthleticStatus->isActive && Ticks(AthleticStatus->startTime) < serverNow() &&
           serverNow() < Ticks(AthleticStatus->endTime);
}

void ServerLists::PostCafeArticle(int menuId) {
    testPhotonServer::RequestCafeReward(CafeRewardType::Article, menuId, 0);
}
void ServerLists::PostCafeComment(int articleId) {
    testPhotonServer::RequestCafeReward(CafeRewardType::Comment, 0, articleId);
}

}  // namespace zorvane
