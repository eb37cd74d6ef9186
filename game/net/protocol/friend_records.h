/*
 * Covers finding and keeping friends, sending points between them, friendly matches and the list
 * of chat channels. Other players are addressed by friendCode throughout, even where an answer
 * also holds their serial number. For a match the client names the opponent and its own team on
 * entry, starts with an empty request, and names the opponent again with the result at the end.
 * Match answers then carry the state of the reward box.
 */
#pragma once

// Friends, friendly matches and chat channels.

#include "game/net/protocol/base_records.h"
#include "game/net/protocol/payload_records.h"

namespace zorvane {

// One shape for friends, recommended players, join-up requests and search results, so a row can
// move from one list to another as it is.
struct FriendInfo {
    std::string friendCode;
    // Spelled userSN here and userSn in ResFriendlyBattleTeamInfo; keep each as it stands.
    int64_t userSN = 0;
    std::string name;
    int level = 0;
    int64_t loginTime = 0;
    int mainCharacterID = 0;
    int transcendGrade = 0;
    std::vector<int> awaken;
    // Starts as true while canReceivePoint starts as false: a record without either value reads as
    // a friend who can be sent a point but has none waiting.
    bool canSendPoint = true;
    bool canReceivePoint = false;
    int64_t lastSupportTime = 0;
    FIELDS(FriendInfo, void, friendCode, userSN, name, level, loginTime, mainCharacterID, transcendGrade, awaken,
           canSendPoint, canReceivePoint, lastSupportTime)
};

struct ChatChannelInfo {
    std::string channelName;
    int channelCount = 0;
    FIELDS(ChatChannelInfo, void, channelName, channelCount)
};

using ReqFriendRecommendList = ReqBase;

struct ResFriendRecommendList {
    std::vector<FriendInfo> recommendList;
    FIELDS(ResFriendRecommendList, void, recommendList)
};

using ReqFriendRequestList = ReqBase;

struct ResFriendRequestList {
    std::vector<FriendInfo> requestList;
    FIELDS(ResFriendRequestList, void, requestList)
};

using ReqFriendList = ReqBase;

struct ResFriendList {
    std::vector<FriendInfo> friendList;
    // Also part of both point answers, so the count can be refreshed without asking for the friend
    // list again.
    int FriendPointRecvCount = 0;
    int HeartCount = 0;  // hearts filled on the reward box of friendly matches
    // The state of the reward box is given with the friend list and again by the answers that end
    // a match or collect the reward.
    bool IsReceivable = false;
    FIELDS(ResFriendList, void, friendList, FriendPointRecvCount, HeartCount, IsReceivable)
};

// Names another player.
struct ReqFriendCode : ReqBase {
    // Text, since GetFriendCode pads to nine digits and may put a minus in front.
    std::string friendCode;
    FIELDS(ReqFriendCode, ReqBase, friendCode)
};

using ReqFriendRequest = ReqFriendCode;
using ResFriendRequest = ResEmpty;
using ReqFriendAccept = ReqFriendCode;

// Holds the new friend's full row, enough to add it to the list without fetching that again.
struct ResFriendAccept {
    engine::Nested<FriendInfo> friendInfo;
    FIELDS(ResFriendAccept, void, friendInfo)
};

using ReqFriendReject = ReqFriendCode;
using ResFriendReject = ResEmpty;
using ReqFriendRejectAll = ReqBase;
using ResFriendRejectAll = ResEmpty;
using ReqFriendCancel = ReqFriendCode;
using ResFriendCancel = ResEmpty;
using ReqFriendPoint = ReqFriendCode;

// One call can both send a point and collect one, so look at each flag by itself.
struct ResFriendPoint {
    bool send = false;
    bool receive = false;
    engine::Nested<UserGoods> updateGoods;
    int FriendPointRecvCount = 0;
    FIELDS(ResFriendPoint, void, send, receive, updateGoods, FriendPointRecvCount)
};

using ReqFriendPointAll = ReqBase;

// The same for all friends at once, which is why counts stand in place of the two flags.
struct ResFriendPointAll {
    int sendCount = 0;
    int receiveCount = 0;
    engine::Nested<UserGoods> updateGoods;
    int FriendPointRecvCount = 0;
    FIELDS(ResFriendPointAll, void, sendCount, receiveCount, updateGoods, FriendPointRecvCount)
};

using ReqFriendSearch = ReqFriendCode;

struct ResFriendSearch {
    engine::Nested<FriendInfo> friendInfo;
    FIELDS(ResFriendSearch, void, friendInfo)
};

using ReqSupportReward = ReqBase;

struct ResSupportReward {
    int receiveCount = 0;
    engine::Nested<UserGoods> updateGoods;
    FIELDS(ResSupportReward, void, receiveCount, updateGoods)
};

using ReqFriendlyBattleTeamInfo = ReqFriendCode;

// Gives the player's profile and everything needed to show or set up the team: who stands where,
// the characters themselves and their equipment.
struct ResFriendlyBattleTeamInfo {
    int64_t userSn = 0;
    int level = 0;
    int64_t loginTime = 0;
    std::string name;
    int mainCharacterID = 0;
    int transcendGrade = 0;
    std::vector<int> awaken;
    int relationship = 0;  // 0 none, 1 requested, 2 friends
    std::string guildName;
    int guildMark = 0;
    int64_t leaderSn = 0;
    // Serial numbers by place, as five members and not a list, so a change to the number of places
    // touches this line and FIELDS alike.
    int64_t placeNo1 = 0, placeNo2 = 0, placeNo3 = 0, placeNo4 = 0, placeNo5 = 0;
    int teamMarkId = 0;
    std::vector<UserCharacter> characters;
    std::vector<UserEquipItem> equipitems;
    FIELDS(ResFriendlyBattleTeamInfo, void, userSn, level, loginTime, name, mainCharacterID, transcendGrade, awaken,
           relationship, guildName, guildMark, leaderSn, placeNo1, placeNo2, placeNo3, placeNo4, placeNo5, teamMarkId,
           characters, equipitems)
};

// The only match request with a team number; starting sends none, so the choice has to be right on
// entry.
struct ReqFriendlyBattleIn : ReqBase {
    int selectTeamNo = 0;
    std::string friendCode;
    FIELDS(ReqFriendlyBattleIn, ReqBase, selectTeamNo, friendCode)
};

using ResFriendlyBattleIn = ResEmpty;
using ReqFriendlyBattleStart = ReqBase;
using ResFriendlyBattleStart = ResEmpty;

// Names the opponent again, because the request to start holds nothing about the match.
struct ReqFriendlyBattleEnd : ReqBase {
    std::string friendCode;
    int battleResult = 0;
    FIELDS(ReqFriendlyBattleEnd, ReqBase, friendCode, battleResult)
};

struct ResFriendlyBattleEnd {
    int HeartCount = 0;
    bool IsReceivable = false;
    FIELDS(ResFriendlyBattleEnd, void, HeartCount, IsReceivable)
};

using ReqFriendlyBattleReward = ReqBase;

// Box state after collecting, so replace the kept HeartCount and IsReceivable with these values.
struct ResFriendlyBattleReward {
    int HeartCount = 0;
    bool IsReceivable = false;
    RewardDatabase rewardDatabase;
    FIELDS(ResFriendlyBattleReward, void, HeartCount, IsReceivable, rewardDatabase)
};

using ReqChatChannelInfo = ReqBase;

struct ResChatChannelInfo {
    std::vector<ChatChannelInfo> chatChannelInfo;
    FIELDS(ResChatChannelInfo, void, chatChannelInfo)
};

}  // namespace zorvane
