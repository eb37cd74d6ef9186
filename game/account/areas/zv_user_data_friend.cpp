/*
 * Turns the server's lists of friends and recommended players into shared records and answers
 * questions about them. Setting a list makes new records, while a change to a friend's points is
 * written into the present ones. Players are told apart by friendCode.
 */
#include "game/account/areas/zv_user_data_friend.h"

#include "game/net/protocol/friend_records.h"

namespace zorvane {

namespace {

using Friends = zvUserData_Friend::Friends;

// Copies each player, so a screen that still holds records of the former list does not see the new
// values.
Friends share(const std::vector<FriendInfo>& players) {
    Friends shared;
    for (const FriendInfo& player : players) shared.push_back(std::make_shared<FriendInfo>(player));
    return shared;
}

// Compares codes, not addresses, since the caller may hold a copy.
Friends::const_iterator find(const Friends& friends, const FriendInfo& player) {
    return std::ranges::find(friends, player.friendCode, [](const auto& entry) { return entry->friendCode; });
}

}  // namespace

void zvUserData_Friend::SetData(const ResFriendList& reply) {
    SetFriendList(reply.friendList);
    DailyRecvFriendPoint = reply.FriendPointRecvCount;
    friendMatchHeartCount = reply.HeartCount;
    isfriendReceivable = reply.IsReceivable;
}

void zvUserData_Friend::SetFriendList(const std::vector<FriendInfo>& friends) { _FriendList = share(friends); }
void zvUserData_Friend::SetRecommendList(const std::vector<FriendInfo>& players) { _RecommendList = share(players); }

// Drops only this list's share; a record that a screen holds lives on.
void zvUserData_Friend::RemoveRecommendData(const FriendInfo& player) {
    const auto found = find(_RecommendList, player);
    if (found != _RecommendList.end()) _RecommendList.erase(found);
}

bool zvUserData_Friend::IsNewFriendPoint() const {
    return std::ranges::any_of(_FriendList, [](const auto& entry) { return entry->canReceivePoint; });
}

// Written into the shared records, so screens that hold them see it too.
void zvUserData_Friend::UpdateFriendPointReceive() {
    for (const auto& entry : _FriendList) entry->canReceivePoint = false;
}

bool zvUserData_Friend::IsFriendCondition(const FriendInfo& player) const {
    return find(_FriendList, player) != _FriendList.end();
}

void zvUserData_Friend::SetTargetTeamInfoData(const ResFriendlyBattleTeamInfo& reply) {
    // Emptied first, so that nothing of the former opponent remains where the reply brings no
    // value.
    targetTeamInfoData = {};
    targetTeamInfoData.ConvertTeamCharacterInfoData(reply);
}

}  // namespace zorvane
