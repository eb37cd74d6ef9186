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
        table("JBillingKey", R"({"Id":"M","PlatformAOS":"month"},{"Id":"T","PlatformAOS":"timed"})");
        table("JPackage", R"({"Id":5,"PackageType":"MonthPackage","PackageGroupId":5,"BillingKey":"M"},
                             {"Id":6,"PackageType":"NormalPackage","BillingKey":"T"})");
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
    std::string checkMonth() {
        return get<Protocol::CheckPurchase>({.productId = "month", .shopType = 12, .shopId = 5}).inAppKey;
    }
    ResponseResult verify(const std::string& order) {
        return ask<Protocol::VerifyPurchase>({.inAppKey = order, .productId = "month", .purchaseToken = "receipt"});
    }
    ResponseResult reward(const std::string& order) { return ask<Protocol::RewardPurchase>({.inAppKey = order}); }
};

TEST_F(ServerShop, LimitsHoldForTheirPeriod) {
    EXPECT_EQ(buy(1, -1), INVALID_PACKET_DATA);
    EXPECT_NE(buy(2, 2), OK);
    EXPECT_EQ(buy(1, 2), OK);
    now += engine::oneDay.count;
    EXPECT_EQ(buy(1, 2), CANT_BUY_MAXCOUNT);
    now += 7 * engine::oneDay.count;
    EXPECT_EQ(buy(1, 3), OK);
    EXPECT_EQ(goods(GoodsId::GOLD), 9500);
    EXPECT_EQ(goods(GoodsId::SKILL_POINT), 10);
}

TEST_F(ServerShop, AReceiptIsADuplicateOnlyAfterItsReward) {
    const std::string first = checkMonth();
    EXPECT_EQ(reward(first), NOT_FOUND_BILLING_TRANSACTION);
    EXPECT_EQ(verify(first), OK);
    const std::string again = checkMonth();
    EXPECT_EQ(verify(again), OK);
    EXPECT_EQ(reward(again), OK);
    EXPECT_EQ(reward(again), DUPLICATED_RECEIPT);
    EXPECT_EQ(verify(checkMonth()), DUPLICATED_RECEIPT);
    EXPECT_EQ(goods(GoodsId::BLUE_GEM), 300);

    for (const int left : {1, 0, 0}) {
        EXPECT_EQ(get<Protocol::ShopList>().packageMonthList.at(0).remainRecvDay, left);
        now += engine::oneDay.count;
    }
}

TEST_F(ServerShop, AnOrderNamesItsOwnProductAndComesInTime) {
    EXPECT_EQ(ask<Protocol::CheckPurchase>({.productId = "timed", .shopType = 12, .shopId = 5}),
              NOT_FIND_USER_SHOPINFO);
    const ReqCheckPurchase timed{.productId = "timed", .shopType = 11, .shopId = 6};
    EXPECT_EQ(ask<Protocol::CheckPurchase>(timed), CANT_BUY_SHOPTIME);
    get<Protocol::SaveTimePackage>({.timePackageId = 1});
    get<Protocol::OpenTimePackages>({.timePackageIds = {1}});
    now += engine::oneMinute.count;
    EXPECT_EQ(ask<Protocol::CheckPurchase>(timed), CANT_BUY_SHOPTIME);
}

}  // namespace
}  // namespace server
