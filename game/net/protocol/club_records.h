/*
 * Holds what the client sends for each club call, what comes back, and the rows that those answers
 * carry. Requests derive from ReqBase, directly or through a shared request, while answers stand
 * alone; a call with nothing of its own to say is an alias of ReqBase or ResEmpty. Each FIELDS
 * line names the type, its base or void, and then the members, so a new member has to be added in
 * both places.
 */
#pragma once

// Clubs: membership, search, missions, history and memos.

#include "game/net/protocol/base_records.h"
#include "game/net/protocol/mission_records.h"
#include "game/net/protocol/payload_records.h"

namespace zorvane {

// Used for the own club as well as for recommended, searched and requested ones. A record left at
// its defaults reads as no club, so look at memberCount before the other members.
struct GuildInfo {
    std::string name;
    std::string intro;
    std::string notice;
    std::string guildCode;
    int joinType = 0;
    int mark = 0;
    int level = 0;
    int exp = 0;
    std::string leaderName;
    int memberCount = 0;  // 0: no club
    FIELDS(GuildInfo, void, name, intro, notice, guildCode, joinType, mark, level, exp, leaderName, memberCount)
};

// The userSn of a row is what a kick or a change of memberLevel sends as targetUserSn.
struct GuildMemberInfo {
    int64_t userSn = 0;
    std::string name;
    int userLevel = 0;
    int mainCharacterID = 0;
    int transcendGrade = 0;
    std::vector<int> awaken;
    int memberLevel = 0;  // GuildMemberLevel
    int64_t loginTime = 0;
    int guildUserPoint = 0;
    int weekGuildPoint = 0;
    int battlePower = 0;
    FIELDS(GuildMemberInfo, void, userSn, name, userLevel, mainCharacterID, transcendGrade, awaken, memberLevel,
           loginTime, guildUserPoint, weekGuildPoint, battlePower)
};

// A player who asks to join. The userSn goes back as targetUserSn to accept or reject; there are
// no club points or memberLevel here, as in GuildMemberInfo.
struct GuildRequestUserInfo {
    std::string friendCode;
    int64_t userSn = 0;
    std::string name;
    int level = 0;
    int64_t loginTime = 0;
    int mainCharacterID = 0;
    int transcendGrade = 0;
    std::vector<int> awaken;
    FIELDS(GuildRequestUserInfo, void, friendCode, userSn, name, level, loginTime, mainCharacterID, transcendGrade,
           awaken)
};

struct GuildHistory {
    int actionId = 0;  // eGUILD_ACTION
    std::string userName;
    // Called ticks, where other records speak of a time: don't mix the two without checking the
    // unit.
    int64_t historyTicks = 0;
    FIELDS(GuildHistory, void, actionId, userName, historyTicks)
};

// memoSeq identifies a memo when it is deleted. memoType tells the rank of the sender, not a kind
// of message.
struct UserMemo {
    int64_t memoSeq = 0;
    int64_t fromUserSn = 0;
    std::string fromUserName;
    int memoType = 0;  // GuildMemberLevel of the sender
    std::string message;
    int64_t createTime = 0;
    FIELDS(UserMemo, void, memoSeq, fromUserSn, fromUserName, memoType, message, createTime)
};

struct ReqGuildCreate : ReqBase {
    std::string name;
    std::string intro;
    std::string notice;
    int joinType = 0;
    int mark = 0;
    FIELDS(ReqGuildCreate, ReqBase, name, intro, notice, joinType, mark)
};

// Brings neither the guildCode nor a GuildInfo, so the data of the new club has to come from
// another answer, such as ResGuildInfo.
struct ResGuildCreate {
    std::vector<UserGoods> updateGoodsList;
    FIELDS(ResGuildCreate, void, updateGoodsList)
};

// Names a club.
struct ReqGuildCode : ReqBase {
    // Text and not a number, because GetGuildCode pads to seven digits and may put a minus in
    // front: a remainder of 42 becomes "0000042", which an int would lose.
    std::string guildCode;
    FIELDS(ReqGuildCode, ReqBase, guildCode)
};

using ReqGuildJoinRequest = ReqGuildCode;
using ResGuildJoinRequest = ResEmpty;
using ReqGuildCancelRequest = ReqBase;
using ResGuildCancelRequest = ResEmpty;

// Names a member, or a player who asks to join.
struct ReqGuildTargetUser : ReqBase {
    int64_t targetUserSn = 0;
    FIELDS(ReqGuildTargetUser, ReqBase, targetUserSn)
};

using ReqGuildAcceptRequest = ReqGuildTargetUser;
using ResGuildAcceptRequest = ResEmpty;
using ReqGuildRejectRequest = ReqGuildTargetUser;
using ResGuildRejectRequest = ResEmpty;
using ReqGuildMemberList = ReqBase;

struct ResGuildMemberList {
    std::vector<GuildMemberInfo> memberList;
    // The caller's own row, kept apart from memberList so that it can be read without a search.
    engine::Nested<GuildMemberInfo> myMemberInfo;
    FIELDS(ResGuildMemberList, void, memberList, myMemberInfo)
};

using ReqGuildInfo = ReqBase;

struct ResGuildInfo {
    engine::Nested<GuildInfo> guildInfo;
    bool canReceiveMatchReward = false;
    FIELDS(ResGuildInfo, void, guildInfo, canReceiveMatchReward)
};

// Nothing marks a member as unchanged, so fill in the current values of all four even to change
// one; otherwise the request holds an empty text or 0 there. The name is not part of it.
struct ReqGuildUpdate : ReqBase {
    std::string intro;
    std::string notice;
    int joinType = 0;
    int mark = 0;
    FIELDS(ReqGuildUpdate, ReqBase, intro, notice, joinType, mark)
};

using ResGuildUpdate = ResEmpty;

struct ReqGuildRecommendList : ReqBase {
    int minMemberCount = 0;
    int maxMemberCount = 0;
    int joinTypeCondId = 0;
    FIELDS(ReqGuildRecommendList, ReqBase, minMemberCount, maxMemberCount, joinTypeCondId)
};

struct ResGuildRecommendList {
    std::vector<GuildInfo> guildList;
    FIELDS(ResGuildRecommendList, void, guildList)
};

using ReqGuildSearch = ReqGuildCode;

// The request names a single code, yet the answer is a list: handle an empty one as not found.
struct ResGuildSearch {
    std::vector<GuildInfo> guildList;
    FIELDS(ResGuildSearch, void, guildList)
};

using ReqGuildRequestList = ReqBase;

struct ResGuildRequestList {
    std::vector<GuildRequestUserInfo> requestList;
    FIELDS(ResGuildRequestList, void, requestList)
};

using ReqGuildLeft = ReqBase;
using ResGuildLeft = ResEmpty;
using ReqGuildKick = ReqGuildTargetUser;
using ResGuildKick = ResEmpty;

// Carries the new rank beside the target, which is why it does not reuse ReqGuildTargetUser.
struct ReqGuildAssignMember : ReqBase {
    int memberLevel = 0;  // GuildMemberLevel
    int64_t targetUserSn = 0;
    FIELDS(ReqGuildAssignMember, ReqBase, memberLevel, targetUserSn)
};

using ResGuildAssignMember = ResEmpty;
using ReqGuildHistory = ReqBase;

struct ResGuildHistory {
    std::vector<GuildHistory> histories;
    FIELDS(ResGuildHistory, void, histories)
};

using ReqGuildRequestInfo = ReqBase;

struct ResGuildRequestInfo {
    engine::Nested<GuildInfo> guildInfo;
    FIELDS(ResGuildRequestInfo, void, guildInfo)
};

using ReqGuildMissionList = ReqBase;

struct ResGuildMissionList {
    std::vector<MissionInfo> missionList;
    FIELDS(ResGuildMissionList, void, missionList)
};

struct ReqGuildMissionReward : ReqBase {
    int missionId = 0;
    FIELDS(ReqGuildMissionReward, ReqBase, missionId)
};

// Besides the reward it brings the club's level and exp and the member's points, so a kept
// GuildInfo can be brought up to date from here.
struct ResGuildMissionReward {
    RewardDatabase rewardDatabase;
    int guildLevel = 0;
    int guildExp = 0;
    int memberTotalPoint = 0;
    int memberWeekPoint = 0;
    FIELDS(ResGuildMissionReward, void, rewardDatabase, guildLevel, guildExp, memberTotalPoint, memberWeekPoint)
};

using ReqGuildMemoList = ReqBase;

struct ResGuildMemoList {
    std::vector<UserMemo> memoList;
    // One number for the whole list, in terms of UserMemo::memoSeq, and not a mark on each memo.
    int64_t lastReadSeq = 0;
    FIELDS(ResGuildMemoList, void, memoList, lastReadSeq)
};

// One message goes to several players in a single request. The answer is empty, so the stored
// memos with their memoSeq do not come back.
struct ReqGuildMemoSend : ReqBase {
    std::vector<int64_t> targetUserSnList;
    std::string message;
    FIELDS(ReqGuildMemoSend, ReqBase, targetUserSnList, message)
};

using ResGuildMemoSend = ResEmpty;

struct ReqGuildMemoDelete : ReqBase {
    // Values of UserMemo::memoSeq, not of the sender's userSn; both are int64_t, so the compiler
    // won't notice a mix-up.
    std::vector<int64_t> targetMemoSeqList;
    FIELDS(ReqGuildMemoDelete, ReqBase, targetMemoSeqList)
};

using ResGuildMemoDelete = ResEmpty;

}  // namespace zorvane
