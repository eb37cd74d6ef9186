/*
 * Declares the calls for friends, friendly matches and chat channels, each name having its Req and
 * Res type in the friend records.
 */
#pragma once

#include "game/net/protocol/friend_records.h"
#include "game/net/protocol/operation.h"

namespace zorvane {

OPERATIONS(ChatChannelInfo, FriendRecommendList, FriendRequestList, FriendList, FriendRequest, FriendAccept,
           FriendReject, FriendRejectAll, FriendCancel, FriendPoint, FriendPointAll, FriendSearch, SupportReward,
           FriendlyBattleTeamInfo, FriendlyBattleIn, FriendlyBattleStart, FriendlyBattleEnd, FriendlyBattleReward)

}  // namespace zorvane
