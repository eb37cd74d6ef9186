#pragma once

#include "game/net/protocol/friend_records.h"
#include "game/tables/mission_records.h"
#include "server/operations.h"

// Other players as the caller sees them, and as supporters in the caller's matches.
namespace server {

inline const JFriendData& friendRules(Call& call) { return call.tables.only<T::JFriend>(); }

FriendInfo friendInfoOf(Call& call, const Player& other);
// Refuses an unknown one and one who still rests. No code is no supporter.
ResponseResult takeSupporter(Call& call, const std::string& friendCode);
// Rested players who are no friends, drawn by lot.
ResponseResult recommendPlayers(Call& call, const ReqFriendRecommendList& request, ResFriendRecommendList& reply);

}  // namespace server
