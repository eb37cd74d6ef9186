/*
 * Handles membership of a club: finding, founding, joining and leaving one, managing members and
 * join requests, and missions and memos. The shared club data on the account is the centre: the
 * info reply fills or empties it, and later replies update its parts. Joining and founding do not
 * fill it here, so the club info has to be requested afterwards. The chat channel follows the
 * membership, being subscribed when a club is loaded and dropped when the player leaves.
 */
#include "game/net/requests/club_requests.h"

#include "game/account/account_steps.h"
#include "game/account/areas/user_data_club.h"
#include "game/net/protocol/club_operations.h"
#include "game/net/requests/request.h"
#include "game/tables/mission_records.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/community/chat/zv_chat_manager.h"

namespace zorvane::testPhotonServer {

using engine::Action;
using namespace steps;

namespace {

constexpr int kMemberCountConditions = 1;

UserData_Club& club() { return account().club; }

// A record without members stands for no club.
template <class Reply>
const GuildInfo* clubOf(const Reply* reply) {
    // The member count decides, so a reply that arrives with a record of 0 members is treated like
    // no reply at all. The pointer leads into the reply and lasts no longer than it does.
    return reply && reply->guildInfo->memberCount > 0 ? present(reply->guildInfo) : nullptr;
}

// A size to search for reaches down to the next smaller one; without a size, any club will do.
ReqGuildRecommendList clubsOfSize(int memberCountID) {
    const int size = tables().GetClubSearchConditionData(memberCountID)->ConditionValue;
    // One pass finds both the largest size and the nearest one below the wanted size. With sizes
    // 10, 20 and 30, a search for 20 gives 10 as the next smaller and so asks for 11 to 20. The
    // smallest size, 10, gives 1 to 10. A size of 0 has nothing below it and asks for 1 to 30.
    int largest = 0, nextSmaller = 0;
    for (const auto& row : tables().all<TABLEDATA::JClubSearchCondition>("ConditionGroupId", kMemberCountConditions)) {
        largest = std::max(largest, row->ConditionValue);
        if (row->ConditionValue < size) nextSmaller = std::max(nextSmaller, row->ConditionValue);
    }
    return {.minMemberCount = nextSmaller + 1, .maxMemberCount = size != 0 ? size : largest};
}

void takeMissionReward(const ResGuildMissionReward& reply) {
    // The changed record is handed back through SetInfo instead of being edited in place only.
    // Without a loaded club this step is skipped, but the rewards below are still taken.
    if (engine::Nested<GuildInfo> info = club().Info()) {
        info->level = reply.guildLevel;
        info->exp = reply.guildExp;
        club().SetInfo(std::move(info));
    }
    // A serial of 0 marks the player's own member record as not loaded, and the points are then
    // left alone.
    if (GuildMemberInfo& own = club().myMemberInfo; own.userSn != 0) {
        own.guildUserPoint = reply.memberTotalPoint;
        own.weekGuildPoint = reply.memberWeekPoint;
    }
    takeRewards(reply.rewardDatabase);
}

}  // namespace

void RequestClubInfo(OnStatus done) {
    send<Protocol::GuildInfo>({}, [done](int result, const ResGuildInfo* reply) {
        if (const GuildInfo* info = clubOf(reply)) {
            // The club is stored before the chat subscribes to its channel, so the chat can find
            // it there.
            club().SetInfo(*info);
            club().canReceiveMatchReward = reply->canReceiveMatchReward;
            if (const auto chat = zvChatManager::Instance()) chat->SubscriptClubChannel();
        } else {
            // A failed request also lands here, so any result without a usable club empties the
            // stored one.
            club().SetInfo({});
        }
        done(idOf(Protocol::GuildInfo), result);
    });
}

void RequestClubCreate(std::string name, int markID, eClubEntryState eEntryState, std::string desc, std::string notice,
                       Action<ResponseResult> done) {
    const ReqGuildCreate request{.name = std::move(name),
                                 .intro = std::move(desc),
                                 .notice = std::move(notice),
                                 .joinType = static_cast<int>(eEntryState),
                                 .mark = markID};
    send<Protocol::GuildCreate>(request, [done](int result, const ResGuildCreate* reply) {
        // Only the cost is applied. The new club is not stored by this reply.
        if (reply) replaceGoods(reply->updateGoodsList);
        done(static_cast<ResponseResult>(result));
    });
}

void RequestClubRecommendList(int memberCountID, int JoinTypeID, OnValue<std::vector<GuildInfo>> done) {
    ReqGuildRecommendList request = clubsOfSize(memberCountID);
    request.joinTypeCondId = JoinTypeID;
    // The result is a pointer into the reply's list, which spares a copy but limits its use to the
    // callback.
    askForValue<Protocol::GuildRecommendList>(request, done, [](const auto& reply) { return &reply.guildList; });
}

void RequestClubSearchCode(std::string code, OnValue<std::vector<GuildInfo>> done) {
    askForValue<Protocol::GuildSearch>({.guildCode = std::move(code)}, done,
                                       [](const auto& reply) { return &reply.guildList; });
}

void RequestClubJoin(std::string code, OnResult done) {
    ask<Protocol::GuildJoinRequest>({.guildCode = std::move(code)}, done);
}

void RequestClubRequestInfo(OnValue<GuildInfo> done) {
    send<Protocol::GuildRequestInfo>({}, [done](int, const ResGuildRequestInfo* reply) {
        const GuildInfo* info = clubOf(reply);
        // Success here means that a club was found. A failed request and a player with no open
        // request look the same to the caller.
        done(info != nullptr, info);
    });
}

void RequestClubCancelRequest(OnSuccess done) { ask<Protocol::GuildCancelRequest>({}, done); }

void RequestClubLeft(OnSuccess done) {
    send<Protocol::GuildLeft>({}, [done](int result, const ResEmpty*) {
        if (result != 0) return done(false);
        // The stored club is emptied only after the server agrees, so a refused request keeps both
        // the club and its chat channel.
        club().SetInfo({});
        if (const auto chat = zvChatManager::Instance()) chat->UnSubscriptClubChannel();
        done(true);
    });
}

void RequestClubUpdate(const GuildInfo& info, OnSuccess done) {
    const ReqGuildUpdate request{
        .intro = info.intro, .notice = info.notice, .joinType = info.joinType, .mark = info.mark};
    // The info is captured by value because the caller's reference may be gone when the reply
    // arrives. The whole record is then stored, including fields that were not sent, so callers
    // should start from the current club info and change only what they mean to.
    askForBody<Protocol::GuildUpdate>(request, done, [info](const ResEmpty&) { club().SetInfo(info); });
}

void RequestClubMemberList(OnValue<ResGuildMemberList> done) {
    ask<Protocol::GuildMemberList>({}, done, [](const ResGuildMemberList& reply) {
        club().MEMBER = reply.memberList;
        // The list is replaced as a whole, but the player's own record is kept when the reply has
        // none.
        if (reply.myMemberInfo) club().myMemberInfo = *reply.myMemberInfo;
    });
}

void RequestClubAssignMember(int64_t inTargetSn, GuildMemberLevel inMemberLevel, OnSuccess done) {
    ask<Protocol::GuildAssignMember>({.memberLevel = static_cast<int>(inMemberLevel), .targetUserSn = inTargetSn},
                                     done);
}

void RequestClubKick(int64_t inTargetSn, OnSuccess done) {
    send<Protocol::GuildKick>({.targetUserSn = inTargetSn}, [=](int result, const ResEmpty*) {
        if (result != 0) return done(false);
        // The removal is announced through the club chat with the target's serial, and only after
        // a success. Without a chat manager the announcement is skipped and the caller still hears
        // of the success.
        if (const auto chat = zvChatManager::Instance()) chat->SendClubCommand(eClubCommand::BAN, inTargetSn);
        done(true);
    });
}

void RequestClubRequestList(OnValue<std::vector<GuildRequestUserInfo>> done) {
    askForValue<Protocol::GuildRequestList>({}, done, [](const auto& reply) { return &reply.requestList; });
}

void RequestClubAccept(int64_t userSn, OnResult done) {
    ask<Protocol::GuildAcceptRequest>({.targetUserSn = userSn}, done);
}

void RequestClubReject(int64_t userSn, OnResult done) {
    ask<Protocol::GuildRejectRequest>({.targetUserSn = userSn}, done);
}

void RequestClubHistory(OnValue<std::vector<GuildHistory>> done) {
    send<Protocol::GuildHistory>({}, [done](int result, const ResGuildHistory* reply) {
        // Success and data are reported apart, so the list can be null even when the flag is true.
        done(result == 0, reply ? &reply->histories : nullptr);
    });
}

void RequestClubMissionList(OnStatus done) {
    ask<Protocol::GuildMissionList>({}, done,
                                    [](const ResGuildMissionList& reply) { club().SetMission(reply.missionList); });
}

void RequestClubMissionReward(int missionId, Action<int, int, bool, const RewardDatabase*> done) {
    send<Protocol::GuildMissionReward>(
        {.missionId = missionId}, [done](int result, const ResGuildMissionReward* reply) {
            // The level is read before the reward is applied, because the reward can raise it. If
            // a mission lifts the club from level 4 to 5, the caller gets 4 with the member limit
            // of level 4, and can compare that with the stored club, which is already at 5.
            const int level = club().Info()->level;
            if (reply) takeMissionReward(*reply);
            done(level, club().GetMaxMember(level), result == 0, reply ? &reply->rewardDatabase : nullptr);
        });
}

void RequestClubMemoSend(std::vector<int64_t> inTargetSnList, std::string inMessage, OnResult done) {
    sendUnchecked<Protocol::GuildMemoSend>(
        {.targetUserSnList = std::move(inTargetSnList), .message = std::move(inMessage)}, resultOnly(done));
}

void RequestClubMemoList(OnReply<ResGuildMemoList> done) { ask<Protocol::GuildMemoList>({}, done); }

// The entries are memo sequence numbers, not the user serials that sending a memo takes.
void RequestClubMemoDelete(std::vector<int64_t> inTargetList, OnSuccess done) {
    ask<Protocol::GuildMemoDelete>({.targetMemoSeqList = std::move(inTargetList)}, done);
}

}  // namespace zorvane::testPhotonServer
