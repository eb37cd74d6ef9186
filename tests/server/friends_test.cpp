/*
 * Tests friends, friendly matches, mail and the sample players through requests to a running
 * server. One connection serves several people in turn: as() switches the key and logs in, and
 * each later request speaks for that person until the next switch. ask gives the result code, for
 * refusals, while get gives the reply itself. Time is the fixture's variable now, which the tests
 * move by hand to reach a new day or an expiry.
 */
#include "game/net/protocol/game_common.h"
#include "server/players/sample_players.h"
#include "server/rules/rewards.h"
#include "tests/server/server_fixture.h"

namespace server {
namespace {

using enum ResponseResult;

// Ann, Bob and Cat; each may have one friend and one open request.
class FriendsTest : public ServerTest {
protected:
    // The tables must be set before start. Each create leaves its key in the fixture, which is
    // stored by name so that as() can return to that person. Cat is created last and so is the one
    // logged in when a test begins.
    FriendsTest() {
        table("JGlobalData",
              R"({"DefaultMaxFriend":1,"StartCharacter":[1,2],"PostExpiryHour":1,"PostDisplayLimitCount":9,
                                 "PostHistoryExpiryHour":48,"PostHistoryLimitCount":9})");
        table("JFriend", R"({"WaitingCount":1,"SendFPCount":10,"DailyMaxReceiveCount":100,"FriendlyMatchRewardId":4})");
        start();
        for (const char* name : {"Ann", "Bob", "Cat"}) {
            create(name);
            keys[name] = key;
            codes[name] = game->playerOn(connection)->info.friendCode;
        }
    }
    void as(const std::string& name) {
        key = keys[name];
        logIn();
    }
    ReqFriendCode about(const std::string& name) {
        ReqFriendCode request;
        request.friendCode = codes[name];
        return request;
    }
    // Leaves Bob logged in, not Ann; the tests go on from there as Bob.
    void makeFriends() {
        as("Ann");
        get<Protocol::FriendRequest>(about("Bob"));
        as("Bob");
        get<Protocol::FriendAccept>(about("Ann"));
    }

    std::map<std::string, std::string> keys, codes;
};

TEST_F(FriendsTest, RequestsWaitWithinTheLimitsAndOutliveTheServer) {
    as("Ann");
    // Nobody has asked yet, so there is nothing to accept. Asking oneself gets the same refusal.
    EXPECT_EQ(ask<Protocol::FriendAccept>(about("Bob")), NOT_FRIEND);
    EXPECT_EQ(ask<Protocol::FriendRequest>(about("Ann")), NOT_FRIEND);
    get<Protocol::FriendRequest>(about("Bob"));
    EXPECT_EQ(get<Protocol::FriendlyBattleTeamInfo>(about("Bob")).relationship, 1);
    as("Cat");
    // Ann's request already fills the one place that WaitingCount gives Bob. Ann can still be
    // asked, as the request she sent does not take up her own place.
    EXPECT_EQ(ask<Protocol::FriendRequest>(about("Bob")), MAX_FRIEND_REQUEST_COUNT);
    get<Protocol::FriendRequest>(about("Ann"));

    // A new start between request and answer: Ann's request to Bob and Cat's to Ann must both
    // still be there.
    start();
    as("Bob");
    get<Protocol::FriendAccept>(about("Ann"));
    as("Ann");
    EXPECT_EQ(get<Protocol::FriendList>().friendList.at(0).name, "Bob");
    EXPECT_EQ(ask<Protocol::FriendRequest>(about("Bob")), ALREADY_FRIEND);
    // Cat's request is still open, but Bob already fills the single place that DefaultMaxFriend
    // allows.
    EXPECT_EQ(ask<Protocol::FriendAccept>(about("Cat")), MAX_FRIEND_COUNT);
    get<Protocol::FriendCancel>(about("Bob"));
    // Ann parted from Bob, and it must show on his side as well.
    as("Bob");
    EXPECT_TRUE(get<Protocol::FriendList>().friendList.empty());
}

TEST_F(FriendsTest, PointsGoOnceADayAlsoAfterPartingAndJoining) {
    makeFriends();
    EXPECT_TRUE(get<Protocol::FriendPoint>(about("Ann")).send);
    as("Ann");
    EXPECT_EQ(get<Protocol::FriendPointAll>().updateGoods->goodsCount, 10);
    // Still 10 and not 20: the points of one sending are collected once.
    EXPECT_EQ(get<Protocol::FriendPointAll>().updateGoods->goodsCount, 10);
    get<Protocol::FriendCancel>(about("Bob"));
    makeFriends();
    // Parting and joining again on the same day must not allow a second sending. Only the next day
    // does.
    EXPECT_FALSE(get<Protocol::FriendPoint>(about("Ann")).send);
    now += engine::oneDay.count;
    EXPECT_TRUE(get<Protocol::FriendPoint>(about("Ann")).send);

    as("Ann");
    EXPECT_TRUE(get<Protocol::FriendList>().friendList.at(0).canReceivePoint);
    // Sets the day's count straight to DailyMaxReceiveCount, 100, instead of collecting 10 points
    // ten times.
    game->amend(game->playerOn(connection)->serial, [](Call& call) { call.player.friends.pointsReceived = 100; });
    EXPECT_FALSE(get<Protocol::FriendList>().friendList.at(0).canReceivePoint) << "no more than the day's most";
}

TEST_F(FriendsTest, FiveFriendlyMatchesOpenTheBoxOnce) {
    makeFriends();
    EXPECT_EQ(ask<Protocol::FriendlyBattleIn>({.selectTeamNo = 1, .friendCode = codes["Cat"]}), NOT_FRIEND);
    for (int hearts = 1; hearts <= 5; ++hearts) {
        // Asked at the start of each round, so with 0 to 4 hearts, and refused every time; the box
        // needs 5.
        EXPECT_EQ(ask<Protocol::FriendlyBattleReward>({}), UNDER_COUNT_OR_INVALID_STATE);
        get<Protocol::FriendlyBattleIn>({.selectTeamNo = 1, .friendCode = codes["Ann"]});
        get<Protocol::FriendlyBattleStart>();
        EXPECT_EQ(get<Protocol::FriendlyBattleEnd>().HeartCount, hearts);
        // A request is made at each wrong time, so the server does see the jump. The hearts must
        // still be there when the clock is back, or the next round would not count on from them.
        for (const int days : {7, -7}) {  // the clock is wrong for a while
            now += days * engine::oneDay.count;
            get<Protocol::FriendList>();
        }
        // The match has ended already, and a second end without a new entry and start must not add
        // a heart.
        EXPECT_EQ(ask<Protocol::FriendlyBattleEnd>({}), INVALID_BATTLE_SEQUENCE);
    }
    const int gold = goods(GoodsId::GOLD);
    get<Protocol::FriendlyBattleReward>();
    EXPECT_EQ(goods(GoodsId::GOLD), gold + 100);
    EXPECT_EQ(ask<Protocol::FriendlyBattleReward>({}), UNDER_COUNT_OR_INVALID_STATE);
    now += engine::oneDay.count;
    EXPECT_EQ(get<Protocol::FriendList>().HeartCount, 0);
}

TEST_F(FriendsTest, TheNewestMailComesFirstAndWhatExpiredIsInTheHistory) {
    game->amend(game->playerOn(connection)->serial, [](Call& call) {
        for (const char* title : {"Hello", "Hello again"})
            mail(call, ActionType::GM_COMMAND, title, {ProductType::GOODS, 1, 5});
    });
    EXPECT_EQ(get<Protocol::PostList>().postList.at(0).messageTitle, "Hello again");
    // Two hours are past PostExpiryHour, 1, but well within PostHistoryExpiryHour, 48, so the mail
    // has moved to the history and is still kept there.
    now += 2 * engine::oneHour.count;
    EXPECT_EQ(get<Protocol::PostHistory>().postHistoryList.at(0).status, static_cast<int>(PostStatus::EXPIRED));
}

// Uses the plain fixture, without Ann, Bob and Cat, and replaces its server by one with the tables
// in data/tables and sample players. The clock is still the fixture's.
TEST_F(ServerTest, SamplePlayersAnswerWhileNobodyPlaysThem) {
    game.emplace(GameServer::Settings{.folder = (folder / "sample").string(),
                                      .tables = "data/tables",
                                      .now = [this] { return now; },
                                      .hasSamplePlayers = true});
    const auto friendsAfterAsking = [&](int64_t serial) {
        ReqFriendCode request;
        request.friendCode = GameCommon::GetFriendCode(serial);
        get<Protocol::FriendRequest>(request);
        return get<Protocol::FriendList>().friendList.size();
    };
    // The newcomer is logged in on a second connection, which makes this sample player one that
    // somebody plays.
    connection = 2;
    key = game->keyOf(kNewcomerSerial);
    logIn();
    connection = 1;
    create("Ann");
    EXPECT_EQ(friendsAfterAsking(kVeteranSerial), 1u);
    // The count stays at 1, since the newcomer's request waits for a person. Once connection 2 is
    // closed, asking again brings the second friend.
    EXPECT_EQ(friendsAfterAsking(kNewcomerSerial), 1u);
    game->closed(2);
    EXPECT_EQ(friendsAfterAsking(kNewcomerSerial), 2u);

    get<Protocol::GuildJoinRequest>({.guildCode = "1000001"});
    now += engine::oneHour.count;
    EXPECT_EQ(get<Protocol::GuildInfo>().guildInfo->name, "Evergreen");
}

}  // namespace
}  // namespace server
