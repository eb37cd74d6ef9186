/*
 * Checks the requests the game makes on its own, for a new day, goods, the mailbox and timed
 * offers, and the state their answers leave behind. Each test sets the scripted answer, moves the
 * held device clock or calls the game, lets some frames pass and then counts the entries in sent.
 * The counts matter as much as the values, since asking twice would be an error too.
 */
#include "engine/base/format.h"
#include "engine/device/device.h"
#include "game/account/areas/uset_data_time_package.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/net/protocol/account_records.h"
#include "game/net/requests/shop_requests.h"
#include "game/tables/zv_table_json_data.h"
#include "tests/net/network_fixture.h"

namespace zorvane {
namespace {

// What the game asks for by itself, and what becomes of the answers.
class SharedStateRequests : public NetworkTest {
protected:
    void SetUp() override {
        // The clock is held before connecting so that the connection and the test see the same
        // fixed time.
        engine::device().clock.hold(noon);
        connect();
    }
    // Runs after TearDown(), so the tables are set up anew once nothing in the test uses the
    // replaced rows.
    ~SharedStateRequests() override { tables().Init(); }
    void answerWith(std::string body) {
        // The body is copied into the lambda, which is called in later frames when this parameter
        // is gone.
        answer = [=](Protocol protocol, const std::string&) { return responseOf(protocol, ResponseResult::OK, body); };
    }

    const engine::Ticks noon = engine::moment(2024, 5, 10, 12);
    GameManager& game = *GameManager::ins();
};

TEST_F(SharedStateRequests, ANewDayBringsItsGoodsOnce) {
    answerWith(R"({"goodsList":[{"goodsId":1,"goodsCount":50}]})");
    game.ChangeDay();
    frames(3);
    // Drops whatever the first day asked for, so that the counts below belong to the second day
    // alone.
    sent.clear();
    engine::device().clock.hold(noon + engine::oneDay);
    frames(3);
    EXPECT_TRUE(sent.empty());  // the player is not in the lobby
    game.SetSceneStatus(eScene_Status::OutGame);
    frames(5);
    EXPECT_EQ(sent.size(), 1u);
    EXPECT_EQ(account().userData.teamInfoData.GetGoodsCount(GoodsId::GOLD), 50);
}

TEST_F(SharedStateRequests, WhereTwoPursesHavePaidAllGoodsAreAskedFor) {
    TeamInfoData& held = account().userData.teamInfoData;
    held.SetGoodsData({2, 50});
    held.SetGoodsData({3, 10});
    answer = [](Protocol protocol, const std::string&) {
        const bool pays = protocol == Protocol::SecretShopReset;
        return responseOf(protocol, ResponseResult::OK,
                          pays ? R"({"updateGoods":{"goodsId":2,"goodsCount":40}})"
                               : R"({"goodsList":[{"goodsId":2,"goodsCount":40},{"goodsId":3,"goodsCount":0}]})");
    };
    // The numbers are totals, as sent is not cleared between rounds. Round one starts with 50 and
    // 10; the reset's reply names goods 2 alone, so a request for the list follows and sets goods
    // 3 to 0. Round two starts with 40 and 0, and the reset goes alone: 2 + 1 = 3.
    for (const size_t requests : {2, 3}) {
        testPhotonServer::RequestSecretShopReset({});
        frames(5);
        EXPECT_EQ(held.GetGoodsCount(GoodsId::BLUE_GEM), 40);
        EXPECT_EQ(sent.size(), requests);
    }
}

TEST_F(SharedStateRequests, TheMailboxIsAskedForEveryFiveMinutes) {
    answerWith(R"({"canReceivePostCount":7,"postList":[{"postSn":1,"expireTime":638600000000000000}]})");
    game.UpdatePost();
    game.UpdatePost();
    frames(3);
    EXPECT_EQ(sent.size(), 1u);
    // The count is the server's own figure and not the length of the list, which holds one post.
    EXPECT_EQ(game.PostCount, 7);
    EXPECT_EQ(game.Posts().size(), 1u);
    // Exactly five minutes are enough; the limit itself counts as elapsed.
    engine::device().clock.hold(noon + engine::oneMinute * 5);
    game.UpdatePost();
    frames(3);
    EXPECT_EQ(sent.size(), 2u);
}

TEST_F(SharedStateRequests, OffersOfAnEarlierDayGoOn) {
    tables().SetTableJsonData(TABLEDATA::JTimePackage, R"({"array":[{"Id":1,"PackageID":100,"BuyTime":60},
        {"Id":2,"PackageID":200,"BuyTime":60},{"Id":3,"PackageID":300,"BuyTime":60}]})");
    tables().SetTableJsonData(TABLEDATA::JPackage, R"({"array":[{"Id":100,"BuyMaxCount":1},{"Id":200,"BuyMaxCount":1},
        {"Id":300,"BuyMaxCount":1}]})");
    // With a BuyTime of 60, offer 1 began 59 seconds ago and ends one second from now, while offer
    // 2 began 60 seconds ago and has no time left. Offer 3 has no start, and 9 is in no table.
    const int64_t now = serverNow().count, second = engine::oneSecond.count;
    answerWith(
        engine::format(R"({"timePackages":[{"id":1,"startTime":{0}},{"id":2,"startTime":{1}},{"id":3},{"id":9}]})",
                       now - 59 * second, now - 60 * second));
    const ResShopList shops{.shopList = {{11, 100, 0}, {11, 200, 0}, {11, 300, 0}}};
    // Setting the packages a second time must not double the offers.
    for (int i = 0; i < 2; ++i) {  // the shop's list may come again
        account().timePackageData.SetPackage(shops);
        frames(3);
    }
    const auto offers = account().timePackageData.GetTimePackageList();
    ASSERT_EQ(offers.size(), 2u);
    EXPECT_EQ(offers[0]->endTime, now + second);
    EXPECT_EQ(offers[1]->open, 0);
}

}  // namespace
}  // namespace zorvane
