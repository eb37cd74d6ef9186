#pragma once

// Clubs: finding and joining one, running it, its missions and its memos.

#include "engine/base/fields.h"
#include "game/net/requests/answers.h"

namespace zorvane {

enum class GuildMemberLevel : int;
enum class ResponseResult : int;
struct GuildHistory;
struct GuildInfo;
struct GuildRequestUserInfo;
struct ResGuildMemberList;
struct ResGuildMemoList;

// Whether a club takes everybody, or only those whom it accepts.
ENUM(eClubEntryState, Always = 0, Approval = 1, MAX = 2)

namespace testPhotonServer {

// Without a club in the reply, and after an error, the account is left without one.
void RequestClubInfo(OnStatus done);
void RequestClubCreate(std::string name, int markID, eClubEntryState eEntryState, std::string desc, std::string notice,
                       engine::Action<ResponseResult> done);
// The ids are rows of JClubSearchCondition.
void RequestClubRecommendList(int memberCountID, int JoinTypeID, OnValue<std::vector<GuildInfo>> done);
void RequestClubSearchCode(std::string code, OnValue<std::vector<GuildInfo>> done);
void RequestClubJoin(std::string code, OnResult done);
// (found, the club that the player has asked to join)
void RequestClubRequestInfo(OnValue<GuildInfo> done);
void RequestClubCancelRequest(OnSuccess done);
void RequestClubLeft(OnSuccess done);

// The given record becomes the account's club; its name is not sent.
void RequestClubUpdate(const GuildInfo& info, OnSuccess done);
void RequestClubMemberList(OnValue<ResGuildMemberList> done);
void RequestClubAssignMember(int64_t inTargetSn, GuildMemberLevel inMemberLevel, OnSuccess done);
void RequestClubKick(int64_t inTargetSn, OnSuccess done);
void RequestClubRequestList(OnValue<std::vector<GuildRequestUserInfo>> done);
void RequestClubAccept(int64_t userSn, OnResult done);
void RequestClubReject(int64_t userSn, OnResult done);
void RequestClubHistory(OnValue<std::vector<GuildHistory>> done);

void RequestClubMissionList(OnStatus done);
// (the club's level and its most members before the reward, success, the bundle with its totals). The caller marks the
// mission as rewarded.
void RequestClubMissionReward(int missionId, engine::Action<int, int, bool, const RewardDatabase*> done);

// The caller tells the player of an error.
void RequestClubMemoSend(std::vector<int64_t> inTargetSnList, std::string inMessage, OnResult done);
void RequestClubMemoList(OnReply<ResGuildMemoList> done);
void RequestClubMemoDelete(std::vector<int64_t> inTargetList, OnSuccess done);

}  // namespace testPhotonServer

}  // namespace zorvane
