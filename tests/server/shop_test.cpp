/*
 * Buys from the shop for game goods and for real money, and checks limits, periods and repeated
 * orders. A paid purchase takes three steps: CheckPurchase opens an order and returns its
 * inAppKey, VerifyPurchase ties a receipt to it, and RewardPurchase hands out the goods. The tests
 * leave steps out, repeat them or move now between them. The constructor writes the tables before
 * start(), and each test then plays the account "Buyer".
 */
#include "tests/server/server_fixture.h"

namespace server {
namespace {

using enum ResponseResult;

class ServerShop : public ServerTest {
protected:
    ServerShop() {
        table("JGlobalData", R"({"ShopOnceBuyMaxCount":99,"PostExpiryHour":999})");
        table("JShopNormal", R"({"Id":1,"PriceGoodsId":1,"PriceGoodsCount":100,"BuyProductType":1,"BuyItemId":13,
                                 "BuyItemCount":2,"BuyMaxCount":3,"ResetType":"Week"},
                                {"Id":2,"PriceGoodsId":1,"PriceGoodsCount":2000000000})");
        table("JBillingKey", R"({"Id":"M","PlatformAOS":"month"},{"Id":"T","PlatformAOS":"timed"},
                                {"Id":"E","PlatformAOS":"empty"},{"Id":"P","PlatformAOS":"pass"})");
        // PackageGroupId leads to the contents in the tables below: 5 to the month package and 8
        // to the pass. Group 7 has no contents there, which one test relies on.
        table("JPackage", R"({"Id":5,"PackageType":"MonthPackage","PackageGroupId":5,"BillingKey":"M"},
                             {"Id":6,"PackageType":"NormalPackage","BillingKey":"T"},
                             {"Id":7,"PackageType":"NormalPackage","PackageGroupId":7,"BillingKey":"E"},
                             {"Id":8,"PackageType":"GoldenPassPackage","PackageGroupId":8,"BillingKey":"P"})");
        table("JPackageGoldenPass", R"({"PackageGroupId":8,"BuyProductType":1,"BuyItemId":1,"BuyItemCount":5})");
        table("JGoldenPass", R"({"Id":1,"StartTime":"2024-06-01 00:00:00"})");
        table("JSubStoryShop", R"({"Id":1,"PriceGoodsId":1,"BuyProductType":1,"BuyItemId":13,"BuyItemCount":1,
                                   "BuyMaxCount":1})");
        table("JPackageMonth", R"({"PackageGroupId":5,"RewardDayCount":2,"FirstRewardProductType":[1],
                                   "FirstRewardItemId":[2],"FirstRewardItemCount":[300],"DailyRewardProductType":[1],
                                   "DailyRewardItemId":[3],"DailyRewardItemCount":[50]})");
        table("JTimePackage", R"({"Id":1,"PackageID":6,"BuyTime":60})");
        start();
        create("Buyer");
    }

    ResponseResult buy(int id, int count) {
        return ask<Protocol::ShopBuyItem>({.shopType = 1, .shopId = id, .itemCount = count});
    }
    // Opens a new order at each call, so two calls give two orders for the same product.
    std::string checkMonth() {
        return get<Protocol::CheckPurchase>({.productId = "month", .shopType = 12, .shopId = 5}).inAppKey;
    }
    // The default receipt lets different orders arrive with the same proof of payment.
    ResponseResult verify(const std::string& order, const char* receipt = "receipt") {
        return ask<Protocol::VerifyPurchase>({.inAppKey = order, .productId = "month", .purchaseToken = receipt});
    }
    ResponseResult reward(const std::string& order) { return ask<Protocol::RewardPurchase>({.inAppKey = order}); }
};

TEST_F(ServerShop, LimitsHoldForTheirPeriod) {
    EXPECT_EQ(buy(1, -1), INVALID_PACKET_DATA);
    // Two pieces at 2,000,000,000 cost 4,000,000,000, more than a 32-bit int can hold. A price
    // that wrapped round would be negative and look affordable.
    EXPECT_NE(buy(2, 2), OK);
    EXPECT_EQ(buy(1, 2), OK);
    now += engine::oneDay.count;
    // Two of the three allowed are gone, and two more would make four. The next day is still in
    // the same week.
    EXPECT_EQ(buy(1, 2), CANT_BUY_MAXCOUNT);
    now += 7 * engine::oneDay.count;
    EXPECT_EQ(buy(1, 3), OK);
    // Five pieces were paid at 100 each, 500 off 10,000. Each brings 2 skill points, so 10 in all.
    EXPECT_EQ(goods(GoodsId::GOLD), 9500);
    EXPECT_EQ(goods(GoodsId::SKILL_POINT), 10);
}

// A receipt may be verified again under a new order as long as nothing was handed out for it, so a
// client that lost its first order still gets its goods.
TEST_F(ServerShop, AReceiptIsADuplicateOnlyAfterItsReward) {
    const std::string first = checkMonth();
    EXPECT_EQ(reward(first), NOT_FOUND_BILLING_TRANSACTION);
    EXPECT_EQ(verify(first), OK);
    const std::string again = checkMonth();
    EXPECT_EQ(verify(again), OK);
    EXPECT_EQ(reward(again), OK);
    EXPECT_EQ(reward(again), DUPLICATED_RECEIPT);
    EXPECT_EQ(verify(checkMonth()), DUPLICATED_RECEIPT);
    // The first reward of 300 came once, in spite of two verified orders.
    EXPECT_EQ(goods(GoodsId::BLUE_GEM), 300);

    EXPECT_EQ(get<Protocol::ShopList>().packageMonthList.at(0).remainRecvDay, 1);
    now += engine::oneDay.count;
    EXPECT_TRUE(get<Protocol::ShopList>().packageMonthList.empty());

    // Each further one adds its days.
    for (const char* receipt : {"second", "third"}) {
        // Each order needs a receipt of its own here, as the default one is used up.
        const std::string order = checkMonth();
        EXPECT_EQ(verify(order, receipt), OK);
        EXPECT_EQ(reward(order), OK);
    }
    EXPECT_EQ(get<Protocol::ShopList>().packageMonthList.at(0).remainRecvDay, 2);
}

TEST_F(ServerShop, AnOrderNamesItsOwnProductAndComesInTime) {
    // "timed" is the product of package 6, but the order names package 5.
    EXPECT_EQ(ask<Protocol::CheckPurchase>({.productId = "timed", .shopType = 12, .shopId = 5}),
              NOT_FIND_USER_SHOPINFO);
    const ReqCheckPurchase timed{.productId = "timed", .shopType = 11, .shopId = 6};
    EXPECT_EQ(ask<Protocol::CheckPurchase>(timed), CANT_BUY_SHOPTIME);
    get<Protocol::SaveTimePackage>({.timePackageId = 1});
    get<Protocol::OpenTimePackages>({.timePackageIds = {1}});
    // One minute uses up the BuyTime of 60, and its very end no longer counts as inside.
    now += engine::oneMinute.count;
    EXPECT_EQ(ask<Protocol::CheckPurchase>(timed), CANT_BUY_SHOPTIME);
}

TEST_F(ServerShop, NobodyPaysForAPackageThatHasNothingToGive) {
    EXPECT_EQ(ask<Protocol::CheckPurchase>({.productId = "empty", .shopType = 11, .shopId = 7}),
              NOT_FIND_USER_SHOPINFO);
    const ReqCheckPurchase pass{.productId = "pass", .shopType = 14, .shopId = 8};
    // The clock still stands before the pass season that starts on 2024-06-01.
    EXPECT_EQ(ask<Protocol::CheckPurchase>(pass), NOT_FIND_USER_SHOPINFO);

    // One that was paid for in the season's last minute waits for the next season.
    now = engine::moment(2024, 6, 1).count;
    const std::string order = get<Protocol::CheckPurchase>(pass).inAppKey;
    get<Protocol::VerifyPurchase>({.inAppKey = order, .productId = "pass", .purchaseToken = "receipt"});
    // Sets the clock back to a day without a season. The refused reward must leave the order open,
    // because the same order is paid out afterwards.
    now = engine::moment(2024, 5, 31).count;
    EXPECT_EQ(reward(order), NOT_FIND_USER_SHOPINFO);
    now = engine::moment(2024, 6, 1).count;
    EXPECT_EQ(reward(order), OK);
    const auto isOpen = [&] { return get<Protocol::GoldenPassInfo>().goldenPasses.at(0).isOpenHighReward; };
    EXPECT_TRUE(isOpen());
    now = engine::moment(2001, 1, 1).count;
    EXPECT_TRUE(get<Protocol::GoldenPassInfo>().goldenPasses.empty());
    now = engine::moment(2024, 6, 1).count;
    EXPECT_TRUE(isOpen()) << "also after a clock that was wrong for a while";
}

// The product may be bought once. Opening the promotion page, even on another day, must not reset
// that count.
TEST_F(ServerShop, AVisitToAPromotedPageBringsNoSoldOutProductBack) {
    get<Protocol::SubStoryShopBuyItem>({.shopId = 1});
    get<Protocol::CrossPromotionInfo>();
    now += engine::oneDay.count;
    get<Protocol::CrossPromotionInfo>();
    EXPECT_EQ(ask<Protocol::SubStoryShopBuyItem>({.shopId = 1}), CANT_BUY_MAXCOUNT);
}

}  // namespace
}  // namespace server
