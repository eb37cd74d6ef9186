/*
 * Declares the club calls by bare name; each name has a matching Req and Res type, or an alias, in
 * the club records.
 */
#pragma once

#include "game/net/protocol/club_records.h"
#include "game/net/protocol/operation.h"

namespace zorvane {

OPERATIONS(GuildCreate, GuildJoinRequest, GuildCancelRequest, GuildAcceptRequest, GuildRejectRequest, GuildMemberList,
           GuildInfo, GuildUpdate, GuildRecommendList, GuildSearch, GuildRequestList, GuildLeft, GuildKick,
           GuildAssignMember, GuildHistory, GuildRequestInfo, GuildMissionList, GuildMissionReward, GuildMemoList,
           GuildMemoSend, GuildMemoDelete)

}  // namespace zorvane
