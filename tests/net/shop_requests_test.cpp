/*
 * Checks the shop, advertisement, draw and golden pass requests: what they send, what their
 * callbacks hear and what they change in the account. Most are rows handed to check() of the
 * fixture, which runs each call against an error, an empty success and a success with a body. The
 * account is filled afresh before every try, but game state such as GachaInfo and GoldenPassData
 * carries over from row to row, so the order of rows can matter. Special result codes and the
 * rules for bonuses and package pages have checks of their own.
 */
#include "game/net/requests/shop_requests.h"
#include "game/net/protocol/shop_records.h"
#include "game/net/requests/advertisement_requests.h"
#include "game/net/requests/gacha_requests.h"
#include "game/net/requests/golden_pass_requests.h"
#include "game/net/requests/time_package_requests.h"
#include "tests/net/requests_fixture.h"

namespace zorvane {

namespace {

using namespace steps;
using namespace testPhotonServer;

using ShopRequests = RequestsTest;

TEST_F(ShopRequests, Shops) {
    // The error carries the same body as the full success, so a condition that is still false
    // after it proves that the body was not applied. That is why the three reset times differ: a
    // value left by an earlier row cannot satisfy a later one. RequestGetTimePackage hands on its
    // list even with an error, hence "![1]". PackageShopList passes on two of its four shops.
    check({
        {[&] { RequestShopList(hear); }, "1400 {providerType:1}", "'any':1", "!1400 502 none | 1400 0 none | 1400 0 *",
         [&] { return game().ShopInfoData != nullptr; }},
        {[&] { RequestShop(hear); }, "1400 {providerType:1}", "'globalCrossPromotion':[{}]",
         "!1400 502 none | 1400 0 none | 1400 0 *", [&] { return game().CrossPromotionInfoList.size() == 1; }},
        {[&] { PackageShopList(hear); }, "1400 {providerType:1}",
         "'shopList':[{'shopType':1},{'shopType':10},{'shopType':14},{'shopType':13}]", "!- | [0] | [2]"},
        {[&] { RequestShopBuyItem(1, 5, 2, hear); }, "1401 {providerType:1,shopType:1,shopId:5,itemCount:2}", bundle,
         "!false | true | true", rewarded},
        {[&] { RequestCheckPurchase("p", 2, 5, hear); }, "3000 {providerType:1,productId:p,shopType:2,shopId:5}",
         "'any':1", "!502 none | 0 none | 0 *"},
        {[&] { RequestVerifyPurchase("k", "p", 2, 5, "t", hear); },
         "3001 {inAppKey:k,providerType:1,productId:p,shopType:2,shopId:5,purchaseToken:t}", "'any':1",
         "!502 none | 0 none | 0 *"},
        {[&] { RequestRewardPurchase("k", 2, 5, hear); }, "3002 {shopId:5,shopType:2,inAppKey:k}", bundle,
         "!false | true | true", rewarded},
        {[&] { RequestSecretShopResetTime(hear); }, "1410", "'resetTime':1", "!1410 502 | 1410 0 | 1410 0",
         [&] { return game().SecretShopResetTime.count == 1; }},
        {[&] { RequestSecretShopList(hear); }, "1408", "'resetTime':2", "!none | none | *",
         [&] { return game().SecretShopResetTime.count == 2; }},
        {[&] { RequestSecretShopReset(hear); }, "1409", "'resetTime':3,'updateGoods':" + price, "!none | none | *",
         [&] { return paid() && game().SecretShopResetTime.count == 3; }},
        {[&] { RequestSecretShopBuyItem(2, hear); }, "1411 {shopIndex:2}", "'shopInfo':{}," + bundle,
         "!none | none | *", rewarded},
        {[&] { RequestGetTimePackage(hear); }, "1405", "'timePackages':[{}]", "![1] | [0] | [1]"},
        {[&] { RequestSaveTimePackage(3, hear); }, "1406 {timePackageId:3}", "'any':1", "!false | true | true"},
        {[&] { RequestOpenTimePackage({3}, hear); }, "1407 {timePackageIds:[3]}", "'any':1", "!false | true | true"},
        {[&] { RequestAdvertisementInfo(hear); }, "1402", "'advinfos':[{}]", "!1402 502 | 1402 0 | 1402 0",
         [&] { return account().admobData.size() == 1; }},
        {[&] { RequestAdvertisementWatchStart({4}, hear); }, "1403 {admobId:4}", "'any':1", "!- | true | true"},
        {[&] {
             // Set inside the call so that every try starts with 3 remaining, and the 2 expected
             // afterwards can come from the reply alone. The callback hears 50 because it is given
             // the gain, 150 - 100, and not the new total.
             account().admobData = {{4, 3}};
             RequestAdvertisementWatchEnd({4}, hear);
         },
         "1404 {admobId:4}", "'advinfo':{'adMobId':4,'continuousRemainCount':2}," + bundle,
         "!none none | none none | * 50", [&] { return account().admobData[0].continuousRemainCount == 2; }},
    });
    // A receipt that was already used still reports false, but the player is not told, so the "!"
    // is missing.
    EXPECT_EQ(attempt([&] { RequestRewardPurchase("k", 2, 5, hear); }, ResponseResult::DUPLICATED_RECEIPT, bundle),
              "false");
}

TEST_F(ShopRequests, DrawsAndTheGoldenPass) {
    // The rows build on each other. The list leaves one group in GachaInfo and the draw adds group
    // 2, which makes two. The golden pass begins with exp 5; the mission reward raises it to 8 and
    // keeps 5 as the previous value, and the level-up then brings 9 but leaves that previous value
    // at 5. The pass reward's reply names pass 2, yet the stored pass remains 1.
    check({
        {[&] { RequestGachaList(hear); }, "2000", "'gatchaList':[{'gatchaGroupId':1}]", "!2000 502 | 2000 0 | 2000 0",
         [&] { return game().GachaInfo.size() == 1; }},
        {[&] { RequestGachaRolling(2, 10, hear); }, "2001 {gatchaId:2,gatchaCount:10}",
         "'gatchaInfo':{'gatchaGroupId':2},'updateGoodsList':[" + price + "],'resultIds':[7]",
         "!false none [0] | false none [0] | true * [1]", [&] { return paid() && game().GachaInfo.size() == 2; }},
        {[&] { RequestGachaTutorialInfo(hear); }, "310", "'any':1", "!false none | false none | true *"},
        {[&] { RequestGachaTutorialRolling(hear); }, "2002 {gatchaId:0,gatchaCount:0}", "'any':1",
         "!false none | false none | true *"},
        {[&] { RequestGachaTutorialConfirm(hear); }, "2003", bundle, "!false | false | true", rewarded},
        {[&] { RequestGoldenPassInfo(hear); }, "7500", "'goldenPasses':[{'id':1,'exp':5},{'id':2}]",
         "!7500 502 | 7500 0 | 7500 0", [&] { return game().GoldenPassData && game().GoldenPassData->id == 1; }},
        {[&] { RequestGoldenPassReward(1, {3}, {}, hear); }, "7501 {goldenPassId:1,rewardIds:[3],highRewardIds:[]}",
         "'goldenPass':{'id':2}," + bundle, "!502 none | 0 none | 0 50",
         [&] { return rewarded() && game().GoldenPassData->id == 1; }},
        {[&] { RequestGoldenPassMissionReward(1, {3}, hear); }, "7502 {goldenPassId:1,missionIds:[3]}",
         "'goldenPass':{'id':1,'exp':8}", "!502 | 0 | 0",
         [&] { return game().GoldenPassData->exp == 8 && game().GoldenPassPrevExp == 5; }},
        {[&] { RequestGoldenPassLevelUp(1, hear); }, "7503 {goldenPassId:1}",
         "'goldenPass':{'id':1,'exp':9},'updateGoods':" + price, "!502 | 0 | 0",
         [&] { return paid() && game().GoldenPassData->exp == 9 && game().GoldenPassPrevExp == 5; }},
    });
    // The same result is treated differently by two requests: the level-up passes on 6 quietly,
    // while asking for the pass also tells the player.
    EXPECT_EQ(attempt([&] { RequestGoldenPassLevelUp(1, hear); }, ResponseResult::INVALID_DATE, ""), "6");
    EXPECT_EQ(attempt([&] { RequestGoldenPassInfo(hear); }, ResponseResult::INVALID_DATE, ""), "!7500 6");
}

TEST_F(ShopRequests, TheMileagesBonusIsShownWhereItWasEarned) {
    setTable(TABLEDATA::JGacha_Config, "{'Id':1,'MileageCount':10}");
    struct Draw {
        int before, after;
        const char* order;
    };
    // The bonus is due at 10, and the last character is the one that moves. From 6 three draws
    // reach 9, so nothing moves. From 9 to 1 it goes one place forward, and from 8 to 0 it stays
    // last. A new count of 12 would carry it past the beginning, so it stops at the front.
    for (const Draw& draw : {Draw{6, 9, "123"}, Draw{9, 1, "132"}, Draw{9, 12, "312"}, Draw{8, 0, "123"}}) {
        // Set anew for every draw, because each reply overwrites the count. The request has to
        // compare with the old count before storing the new one.
        game().GachaInfo = {{1, draw.before}};
        std::string order;
        // Reads the drawn characters without a null check, which holds because every try here is a
        // success with a rewardDatabase.
        const auto keep = [&](bool, const RewardDatabase* drawn, const std::vector<int>&) {
            for (const UserCharacterExp& one : drawn->characterList) order += std::to_string(one.sn);
        };
        attempt([&] { RequestGachaRolling(1, 3, keep); }, ResponseResult::OK,
                "'rewardDatabase':{'characterList':[{'sn':1},{'sn':2},{'sn':3}]},'gatchaInfo':{'gatchaGroupId':1,'"
                "mileageCount':" +
                    std::to_string(draw.after) + "}");
        EXPECT_EQ(order, draw.order);
        EXPECT_EQ(game().GachaInfo[0].mileageCount, draw.after);
    }
}

TEST_F(ShopRequests, APackagePageOffersWhatCanStillBeBought) {
    setTable(TABLEDATA::JShopPackage, "{'Id':1,'PackageId1':1,'PackageId2':2,'PackageId3':3,'PackageId4':4}");
    // Package 1 can be bought once and is not reset. Packages 2 and 4 have no BuyMaxCount, which
    // means no limit, so 2 is still offered after nine purchases. Package 3 is limited like 1 but
    // is a rank-up package.
    setTable(TABLEDATA::JPackage,
             "{'Id':1,'BuyMaxCount':1,'ResetType':'None'},{'Id':2},{'Id':4},"
             "{'Id':3,'BuyMaxCount':1,'ResetType':'None','PackageType':'RankUpPackage'}");
    setTable(TABLEDATA::JPackageRankUp, "{'Id':1,'AccountLevel':1},{'Id':2,'AccountLevel':5}");
    const auto offers = [](int shopId, int bought) { return IsPackageShopProductCheck({{11, shopId, bought}}, 1); };
    EXPECT_TRUE(offers(1, 0));
    EXPECT_FALSE(offers(1, 1));
    EXPECT_TRUE(offers(2, 9));
    EXPECT_TRUE(offers(4, 0));
    // Its one purchase is used up, yet the package is still offered because the rank-up row for
    // account level 5 lies ahead. Once the level is 5, the same purchase closes it.
    EXPECT_TRUE(offers(3, 1));
    header().Level = 5;
    EXPECT_TRUE(offers(3, 0));
    EXPECT_FALSE(offers(3, 1));
}

}  // namespace

}  // namespace zorvane
