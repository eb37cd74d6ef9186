/*
 * Runs the friend list: requests, joining and parting, the daily exchange of friend points, pay
 * for lending support, friendly battles with their reward box, and the chat channel list. A
 * friendship is stored twice, once with each player, so joining and parting edit both sides, and
 * other players are changed through call.change. A request is stored only with the player who was
 * asked. Handlers reach the caller's daily counters through friends, which first brings them up to
 * the current day.
 */
#include "game/net/protocol/friend_operations.h"
#include "engine/base/lists.h"
#include "engine/peer/chat_hub.h"
#include "game/net/protocol/game_common.h"
#include "server/players/sample_players.h"
#include "server/rules/matches.h"
#include "server/rules/periods.h"
#include "server/rules/rewards.h"
#include "server/rules/supporters.h"
#include "server/rules/teams.h"

namespace server {

namespace {

using enum ResponseResult;

// Hearts stop counting at this number, and it is also what opening the box takes.
constexpr int kHearts = GameCommon::MAX_FRIENDLY_BATTLE_HEART_COUNT;

// As today has left them.
Friends& friends(Call& call) {
    Friends& mine = call.player.friends;
    // Friends who play by themselves never send anything through sendPoints, so their points are
    // set waiting here when a new day begins. The |= keeps a gift that still waits from another
    // friend.
    if (renew<FriendsDay>(mine, mine.lastDay, Period::Day, call.now))
        for (Friend& one : mine.list) one.pointsWait |= playsByItself(one.serial);
    return mine;
}

// None for an unknown code and for the caller's own.
const Player* otherWith(Call& call, const std::string& friendCode) {
    return friendCode == call.player.info.friendCode ? nullptr : call.players->withCode(friendCode);
}

// Friends are stored by serial, so the code is resolved to a player first. The result points into
// the caller's own list and is null for an unknown code, the caller's own code or someone who is
// not a friend.
Friend* friendWith(Call& call, const std::string& friendCode) {
    const Player* other = otherWith(call, friendCode);
    return other ? findBy(friends(call).list, &Friend::serial, other->serial) : nullptr;
}

// The order of the arguments matters: the asker's serial is looked for in the requests of the one
// who was asked.
bool hasAsked(const Player& asker, const Player& asked) {
    return engine::contains(asked.friends.requests, asker.serial);
}

// Uses >= so that a list longer than the current maximum counts as full too.
bool isFull(const Player& player) { return std::ssize(player.friends.list) >= player.info.maxFriend; }
// pointsSent is the time of the last gift. One sent an hour before the day began allows another,
// one sent an hour after it does not, and 0 allows sending at once.
bool canSend(Call& call, const Friend& one) { return one.pointsSent < startOf(Period::Day, call.now); }
bool isBoxReady(const Friends& mine) { return mine.hearts >= kHearts && !mine.boxOpened; }

bool canReceive(Call& call, const Friend& one) {
    return one.pointsWait && friends(call).pointsReceived < friendRules(call).DailyMaxReceiveCount;
}

// Returns a reference to the purse, so adding to goodsCount changes the player directly.
UserGoods& points(Call& call) { return call.player.purse(static_cast<int>(GoodsId::FRIEND_POINT)); }

ResponseResult list(Call& call, const ReqFriendList&, ResFriendList& reply) {
    const Friends& mine = friends(call);
    // The empty braces stand for the friend list, which the loop fills.
    reply = {{}, mine.pointsReceived, mine.hearts, isBoxReady(mine)};
    for (const Friend& one : mine.list) {
        const Player* other = call.players->find(one.serial);
        // A friend whose player cannot be found is left out of the reply but stays in the stored
        // list.
        if (!other) continue;
        FriendInfo& info = reply.friendList.emplace_back(friendInfoOf(call, *other));
        info.canSendPoint = canSend(call, one);
        info.canReceivePoint = canReceive(call, one);
    }
    return OK;
}

ResponseResult requestList(Call& call, const ReqFriendRequestList&, ResFriendRequestList& reply) {
    for (const int64_t serial : call.player.friends.requests)
        if (const Player* other = call.players->find(serial)) reply.requestList.push_back(friendInfoOf(call, *other));
    return OK;
}

ResponseResult search(Call& call, const ReqFriendSearch& request, ResFriendSearch& reply) {
    // Finding nobody still answers OK, with friendInfo left as it was.
    if (const Player* other = otherWith(call, request.friendCode)) reply.friendInfo = friendInfoOf(call, *other);
    return OK;
}

// With the team that defends them in the league, or else their first one.
ResponseResult profile(Call& call, const ReqFriendlyBattleTeamInfo& request, ResFriendlyBattleTeamInfo& reply) {
    const Player* other = call.players->withCode(request.friendCode);
    if (!other) return NOT_FRIEND;
    // The league team is used when its first place is filled, and also when there are no other
    // teams, which keeps front from being called on an empty list.
    const bool defends = other->leagueTeam.team.placeNo1 != 0 || other->teams.empty();
    const TeamInfo team = teamInfo(*other, defends ? other->leagueTeam : DefenceTeam{other->teams.front()});
    const FriendInfo info = friendInfoOf(call, *other);
    // The relationship is 2 for a friend, 1 when the caller has asked them and 0 otherwise. The
    // caller's own code is accepted here, unlike in search.
    reply = {.userSn = info.userSN,
             .level = info.level,
             .loginTime = info.loginTime,
             .name = info.name,
             .mainCharacterID = info.mainCharacterID,
             .transcendGrade = info.transcendGrade,
             .awaken = info.awaken,
             .relationship = friendWith(call, request.friendCode) ? 2 : hasAsked(call.player, *other),
             .guildName = other->clubTag.name,
             .guildMark = other->clubTag.mark,
             .leaderSn = team.leaderSn,
             .placeNo1 = team.placeNo1,
             .placeNo2 = team.placeNo2,
             .placeNo3 = team.placeNo3,
             .placeNo4 = team.placeNo4,
             .placeNo5 = team.placeNo5,
             .teamMarkId = team.teamMarkId,
             .characters = team.characters,
             .equipitems = team.equip_items};
    return OK;
}

ResponseResult join(Call& call, Player& other) {
    // Both lists are checked before either is touched, so a refusal leaves no one-sided
    // friendship.
    if (isFull(call.player)) return MAX_FRIEND_COUNT;
    if (isFull(other)) return FRIEND_MAX_FRIEND_COUNT;
    // Runs the same steps twice with the roles swapped, so that each player gets an entry for the
    // other and drops a pending request from them.
    for (const auto& [one, another] : {std::pair{&call.player, &other}, {&other, &call.player}}) {
        std::erase(one->friends.requests, another->serial);
        // Points go from the next day on, or parting and joining again would yield them without end.
        const bool isRejoining = engine::contains(one->friends.partedToday, another->serial);
        // The current time makes canSend refuse until the next day, while 0 lets a new friend send
        // right away.
        findOrAdd(one->friends.list, &Friend::serial, another->serial).pointsSent = isRejoining ? call.now : 0;
    }
    return OK;
}

// Two who ask each other are friends at once.
ResponseResult ask(Call& call, const ReqFriendRequest& request, ResEmpty&) {
    const Player* known = otherWith(call, request.friendCode);
    if (!known) return NOT_FRIEND;
    if (friendWith(call, request.friendCode)) return ALREADY_FRIEND;
    // Checked here as well as in join, because a request that merely waits does not pass through
    // join.
    if (isFull(call.player)) return MAX_FRIEND_COUNT;
    if (answersByItself(call, known->serial) || hasAsked(*known, call.player))
        return join(call, *call.change(known->serial));
    // Asking again is accepted without adding a second entry.
    if (hasAsked(call.player, *known)) return OK;
    Player& other = *call.change(known->serial);
    // The limit applies to the requests waiting with the other player: with a WaitingCount of 20,
    // the twenty-first is refused.
    if (std::ssize(other.friends.requests) >= friendRules(call).WaitingCount) return MAX_FRIEND_REQUEST_COUNT;
    other.friends.requests.push_back(call.player.serial);
    return OK;
}

ResponseResult accept(Call& call, const ReqFriendAccept& request, ResFriendAccept& reply) {
    const Player* other = otherWith(call, request.friendCode);
    // Accepting needs a request from that player in the caller's own list, so nobody can be made a
    // friend without having asked.
    if (!other || !hasAsked(*other, call.player)) return NOT_FRIEND;
    reply.friendInfo = friendInfoOf(call, *other);
    return join(call, *call.change(other->serial));
}

ResponseResult reject(Call& call, const ReqFriendReject& request, ResEmpty&) {
    // An unknown code or a request that is not there is no error, and the asker's data is not
    // touched.
    if (const Player* other = otherWith(call, request.friendCode))
        std::erase(call.player.friends.requests, other->serial);
    return OK;
}

ResponseResult rejectAll(Call& call, const ReqFriendRejectAll&, ResEmpty&) {
    call.player.friends.requests.clear();
    return OK;
}

ResponseResult part(Call& call, const ReqFriendCancel& request, ResEmpty&) {
    const Friend* known = friendWith(call, request.friendCode);
    if (!known) return NOT_FRIEND;
    // The serial is read before the loop, which erases the entry that known points to.
    Player& other = *call.change(known->serial);
    for (const auto& [one, another] : {std::pair{&call.player, &other}, {&other, &call.player}}) {
        std::erase_if(one->friends.list, [&](const Friend& held) { return held.serial == another->serial; });
        // Remembered once on both sides, for join to see that the two parted today.
        if (!std::ranges::count(one->friends.partedToday, another->serial))
            one->friends.partedToday.push_back(another->serial);
    }
    return OK;
}

bool sendPoints(Call& call, Friend& one) {
    if (!canSend(call, one)) return false;
    one.pointsSent = call.now;
    // The caller's gift is marked as sent in any case, but a friend who plays by itself has
    // nothing to record.
    Player* other = playsByItself(one.serial) ? nullptr : call.change(one.serial);
    // The flag is set on the caller's entry in the friend's list. As it is a flag and not a count,
    // gifts left uncollected over several days are worth one.
    if (Friend* me = other ? findBy(other->friends.list, &Friend::serial, call.player.serial) : nullptr)
        me->pointsWait = true;
    return true;
}

bool receivePoints(Call& call, Friend& one) {
    if (!canReceive(call, one)) return false;
    int& today = friends(call).pointsReceived;
    // The last gift of the day may be cut short: with 10 per gift, a maximum of 95 and 90
    // received, the gain is 5. The flag is cleared all the same, so the rest is not paid later.
    const int gain = std::min(friendRules(call).SendFPCount, friendRules(call).DailyMaxReceiveCount - today);
    one.pointsWait = false;
    today += gain;
    points(call).goodsCount += gain;
    return true;
}

ResponseResult exchange(Call& call, const ReqFriendPoint& request, ResFriendPoint& reply) {
    Friend* one = friendWith(call, request.friendCode);
    if (!one) return NOT_FRIEND;
    // Braces evaluate from left to right, so the purse and the counter are read after the points
    // were received. Either flag may be false and the answer is still OK.
    reply = {sendPoints(call, *one), receivePoints(call, *one), points(call), friends(call).pointsReceived};
    return OK;
}

ResponseResult exchangeAll(Call& call, const ReqFriendPointAll&, ResFriendPointAll& reply) {
    // The loop holds references into the list, which works because sending and receiving change
    // only the fields of entries. Each true result counts as 1, and gifts beyond the daily maximum
    // keep waiting.
    for (Friend& one : friends(call).list) {
        reply.sendCount += sendPoints(call, one);
        reply.receiveCount += receivePoints(call, one);
    }
    reply.updateGoods = points(call);
    reply.FriendPointRecvCount = friends(call).pointsReceived;
    return OK;
}

// Helps beyond the day's maximum wait for tomorrow.
ResponseResult payHelps(Call& call, const ReqSupportReward&, ResSupportReward& reply) {
    if (call.player.friends.helps == 0) return OK;
    Friends& mine = friends(call);
    // At least 1, since the next line divides by it.
    const int each = std::max(friendRules(call).SupporterFPCount, 1);
    // Only whole helps are paid: with 7 helps at 10 points, a maximum of 50 and 20 already paid, 3
    // fit, which gives 30 points and leaves 4 helps.
    reply.receiveCount = std::min(mine.helps, (friendRules(call).DailyMaxSupporterFPCount - mine.pointsForHelp) / each);
    mine.helps -= reply.receiveCount;
    mine.pointsForHelp += reply.receiveCount * each;
    points(call).goodsCount += reply.receiveCount * each;
    reply.updateGoods = points(call);
    return OK;
}

// First of three steps: challenge reserves the match, begin starts it and end closes it. They find
// the same match because all three pass FriendlyBattleIn, not the protocol of their own request.
ResponseResult challenge(Call& call, const ReqFriendlyBattleIn& request, ResEmpty&) {
    if (!friendWith(call, request.friendCode)) return NOT_FRIEND;
    return reserveMatch(call, Protocol::FriendlyBattleIn, 0, request.selectTeamNo);
}

ResponseResult begin(Call& call, const ReqFriendlyBattleStart&, ResEmpty&) {
    return beginMatch(call, Protocol::FriendlyBattleIn);
}

ResponseResult end(Call& call, const ReqFriendlyBattleEnd& request, ResFriendlyBattleEnd& reply) {
    ReqBattleEnd report;
    // endMatch expects a general battle report, of which only the result is filled in here.
    report.battleResult = request.battleResult;
    if (const auto result = endMatch(call, Protocol::FriendlyBattleIn, 0, report); result != OK) return result;
    Friends& mine = friends(call);
    // The heart depends on endMatch answering OK, not on who won, and further battles leave the
    // count at kHearts.
    mine.hearts = std::min(mine.hearts + 1, kHearts);
    reply = {mine.hearts, isBoxReady(mine)};
    return OK;
}

ResponseResult openBox(Call& call, const ReqFriendlyBattleReward&, ResFriendlyBattleReward& reply) {
    Friends& mine = friends(call);
    if (!isBoxReady(mine)) return UNDER_COUNT_OR_INVALID_STATE;
    // Makes isBoxReady false, so a second request is refused. The hearts are kept.
    mine.boxOpened = true;
    reply.HeartCount = mine.hearts;
    grant(call, friendRules(call).FriendlyMatchRewardId, reply.rewardDatabase);
    return OK;
}

ResponseResult chatChannels(Call& call, const ReqChatChannelInfo&, ResChatChannelInfo& reply) {
    // Only channels whose name starts with this prefix are shown to the client; others in the hub
    // are passed over.
    for (const auto& [channel, count] : call.chat->listenersByChannel())
        if (channel.starts_with("channel_")) reply.chatChannelInfo.push_back({channel, count});
    return OK;
}

}  // namespace

void addFriendOperations(Operations& operations) {
    operations.add<Protocol::FriendList>(list);
    operations.add<Protocol::FriendRequestList>(requestList);
    operations.add<Protocol::FriendRecommendList>(recommendPlayers);
    operations.add<Protocol::FriendSearch>(search);
    operations.add<Protocol::FriendlyBattleTeamInfo>(profile);
    operations.add<Protocol::FriendRequest>(ask);
    operations.add<Protocol::FriendAccept>(accept);
    operations.add<Protocol::FriendReject>(reject);
    operations.add<Protocol::FriendRejectAll>(rejectAll);
    operations.add<Protocol::FriendCancel>(part);
    operations.add<Protocol::FriendPoint>(exchange);
    operations.add<Protocol::FriendPointAll>(exchangeAll);
    operations.add<Protocol::SupportReward>(payHelps);
    operations.add<Protocol::FriendlyBattleIn>(challenge);
    operations.add<Protocol::FriendlyBattleStart>(begin);
    operations.add<Protocol::FriendlyBattleEnd>(end);
    operations.add<Protocol::FriendlyBattleReward>(openBox);
    operations.add<Protocol::ChatChannelInfo>(chatChannels);
}

}  // namespace server
