/*
 * Checks the shop from its arithmetic up to whole purchases against scripted markets. A purchase
 * goes from the store manager to the device's billing service and then to the local server, and
 * the tests look at both ends: what the callback was told and how many goods the player holds.
 * Pending receipts, tabs and the pass are reached through the windows, and the fixture sets up the
 * tables again because one test replaces the pass.
 */
#include "engine/device/device.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/login/zv_store_manager.h"
#include "game/tables/shop_records.h"
#include "game/ui/shop/buying/popup_shop_result.h"
#include "game/ui/shop/goldenpass/golden_pass_popups.h"
#include "game/ui/shop/packages/popup_shop_package.h"
#include "game/ui/shop/shop/shop_window.h"
#include "tests/app/game_fixture.h"

namespace zorvane {
namespace {

using engine::moment;

TEST(ShopRules, TheMostThatCanBeChosenIsNeverBelowOne) {
    // Without a limit the goods decide: 35 / 10 gives 3, and 5,000 / 10 is cut from 500 to 99. A
    // price of 0 gives 1 and must not be divided by. With a limit of 8 and 2 bought, 6 are left; a
    // count already past the limit, 9 of 8, still gives 1 and not a negative number.
    const struct {
        int price, limit, bought, held, most;
    } cases[] = {{10, 0, 0, 35, 3}, {10, 0, 0, 5000, 99}, {10, 0, 0, 9, 1},  {0, 0, 0, 50, 1},
                 {10, 8, 2, 10, 6}, {10, 8, 2, 9, 1},     {10, 8, 8, 99, 1}, {10, 8, 9, 99, 1}};
    for (const auto& one : cases) {
        ShopProduct product;
        product.PriceCount = one.price;
        product.BuyMaxCount = one.limit;
        product.BuyNowCount = one.bought;
        // The distance from the start of the array names the failing row in the message.
        EXPECT_EQ(mostAtOnce(product, one.held, 99), one.most) << &one - cases;
    }
}

TEST(ShopRules, ATotalBeyondAWholeNumberStaysRight) {
    ShopProduct product;
    product.ShopType = ShopType::Normal;
    product.PriceCount = 2'000'000'000;
    // Three times two thousand million exceeds what a 32-bit int holds, 2,147,483,647, so the
    // multiplication itself has to be done in a wider type.
    EXPECT_EQ(product.priceText(3), "6,000,000,000");
}

TEST(ShopRules, DaysUntilALimitBeginsAnew) {
    // The answer runs from the full period down to 1 and does not reach 0: Monday has 7 days to
    // go, Sunday 1. The months are tried in a leap year, so February counts 29.
    EXPECT_EQ(GetResetDay(RESETDAY::Week, moment(2024, 5, 6)), 7);  // a Monday
    EXPECT_EQ(GetResetDay(RESETDAY::Week, moment(2024, 5, 5)), 1);
    EXPECT_EQ(GetResetDay(RESETDAY::Month, moment(2024, 2, 1)), 29);
    EXPECT_EQ(GetResetDay(RESETDAY::Month, moment(2024, 2, 29)), 1);
}

class ShopTest : public GameTest {
protected:
    void SetUp() override {
        ASSERT_TRUE(local.enterAs(LocalGame::Sample::Veteran));
        player.seconds(1);
    }
    ~ShopTest() override { tables().Init(); }

    void touch(std::string_view path) {
        ASSERT_TRUE(player.waitFor([&] { return player.shown(path); })) << path;
        player.seconds(0.3f);
        player.touch(path);
        player.seconds(0.3f);
    }
    // Every end that the purchase tells.
    std::string buy(const ShopProduct& product) {
        // The callback shares the string, so an end told after buy has returned still writes to
        // living memory. The texts are appended, and a purchase that ends twice reads
        // "failedfailed" instead of passing.
        const auto heard = std::make_shared<std::string>();
        store->IAB_PurchaseProduct(product, [heard](bool ok) { *heard += ok ? "bought" : "failed"; });
        player.seconds(1);
        // The back key is locked during a purchase; whatever the outcome, the lock has to be gone
        // afterwards.
        EXPECT_FALSE(ZorvaneApplication::Instance()->isEscapeDisable);
        return *heard;
    }
    void chooseMarket(ProviderType market) {
        ZorvaneApplication::Instance()->userMarketType = market;
        // The store chooses its service when it is set up, so a new market takes effect through
        // InitStore.
        store->InitStore();
    }
    static ShopProduct gems() { return SetBlueCoinData(*tables().GetShopBlueCoinData(101), {.shopInfo = {2, 101}}); }
    static int held() { return heldCount(ProductType::GOODS, 2); }

    struct {
        // Looks the manager up at each use instead of keeping a pointer from before the game was
        // entered.
        zvStoreManager* operator->() const { return zvStoreManager::Instance().get(); }
    } store;
    engine::ServiceScript& services = engine::device().profile.services;
};

TEST_F(ShopTest, ASecondPurchaseIsRefusedAndLeavesTheFirstAlone) {
    const int before = held();
    std::string first;
    store->IAB_PurchaseProduct(gems(), [&](bool ok) { first += ok ? "bought" : "failed"; });
    // The first purchase is still under way here. The second inside buy lets both come to their
    // end, and the gain of 100 shows that the first was paid out once.
    EXPECT_EQ(buy(SetPackageData(*tables().GetPackageData(1001), ShopType::PackageNormal)), "failed");
    EXPECT_EQ(first, "bought");
    EXPECT_EQ(held(), before + 100);
}

TEST_F(ShopTest, EveryMarketEndsAPurchaseOnce) {
    chooseMarket(ProviderType::IOS);
    EXPECT_EQ(buy(gems()), "failed");
    chooseMarket(ProviderType::ONESTORE);
    services.oneStore.unsupported = "no service";
    EXPECT_EQ(buy(gems()), "failed");
    EXPECT_EQ(buy(gems()), "failed") << "it counts as connected";
    services.oneStore.unsupported.clear();
    EXPECT_EQ(buy(gems()), "bought");
    // Nothing may remain pending after a success, or the next visit would find the purchase again.
    EXPECT_TRUE(engine::device().services.oneStore.pending().empty());
}

TEST_F(ShopTest, AVisitTakesUpOnePendingPurchaseAndAReceiptPaysOnce) {
    const int before = held();
    const engine::StorePurchase receipt{.productId = "gems_5", .purchaseId = "a"};
    engine::Store& store = engine::device().services.googleBilling;
    // Both entries carry the same purchase id. The first visit takes one and pays 600; the second
    // takes the other and pays nothing, so the total stays at 600 while the list runs empty.
    store.setPending({receipt, receipt});
    for (const size_t left : {1, 0}) {
        touch("btn_Shop");
        player.seconds(3);
        EXPECT_EQ(store.pending().size(), left);
        EXPECT_EQ(held(), before + 600);
        windows().CloseAllPopup(true);
        touch("btnBack");
    }
}

TEST_F(ShopTest, TabsNeedEntriesOfTheirGroupAndEndByTheClock) {
    // Seven entries in mixed order yield three tabs. Product 1 comes to the front of the first tab
    // although it was sent sixth, so the order is the shop's own.
    const ResShopList list{.shopList = {{12, 2001}, {1, 701}, {1, 10001}, {14, 5001}, {1, 3}, {1, 1}, {2, 999}}};
    const auto tabs = shopTabs(list, moment(2024, 1, 1));
    ASSERT_EQ(tabs.size(), 3u);
    EXPECT_EQ(tabs[0].products().front().id, 1);
    EXPECT_EQ(tabs[1].entries.size(), 1u);
    // At the last second of 2099 one of the three tabs has ended.
    EXPECT_EQ(shopTabs(list, moment(2099, 12, 31, 23, 59, 59)).size(), 2u);
}

TEST_F(ShopTest, TheServersClockSaysWhichTabsHaveEnded) {
    ZorvaneTimeManager::Instance()->SetServerNowTime(moment(2100, 1, 1));
    touch("btn_Shop");
    EXPECT_TRUE(player.waitFor([&] { return player.shown("m_SideMenu/5"); }, 5));
    EXPECT_FALSE(player.shown("m_SideMenu/6"));
}

TEST_F(ShopTest, ARankUpPackageKeepsItsPageUntilItsLastLevel) {
    const ShopEntries entries = entriesOf({.shopList = {{13, 3001}}}, ShopType::Package);
    // The purchase itself moves the collected level to 40, yet later levels are still to come, so
    // the page stays. With the team at level 60 nothing is left to wait for and the page goes.
    countPurchase(entries, 3001, 1);
    EXPECT_EQ(entries[0]->rankup->lastRecvLevel, 40);
    EXPECT_EQ(packagePages(entries).size(), 1u);
    account().userData.teamInfoData.Level = 60;
    EXPECT_TRUE(packagePages(entries).empty());
}

TEST_F(ShopTest, ThePassIsUpgradedThroughTheStore) {
    tables().SetTableJsonData(TABLEDATA::JGoldenPass,
                              R"({"array":[{"Id":1,"PackageImg":"Pass_Offer","PackageId1":5001,"PackageId2":5002}]})");
    int upgrades = 0;
    const auto offer = windows().ShowPopup<PopupGoldenPassUpgrade>();
    offer->SetData(1);
    offer->ACT_CONFIRM = [&] { ++upgrades; };
    touch("m_btnPackage_1");
    touch("PopupShopBuy/m_btnConfirm");
    player.seconds(1);
    // Two popups stand one above the other after the purchase, and the one about the upgrade has
    // to be confirmed before the result below it can be touched.
    touch("PopupGoldenPassUpgradeFinish/m_BtnConfirm");
    touch("PopupShopResult/m_btnConfirm");
    EXPECT_EQ(upgrades, 1);
    // The reference turns empty once the popup is gone, so this tells that the offer has closed
    // itself.
    EXPECT_FALSE(offer);

    windows().ShowPopup<PopupGoldenPassUpgrade>()->SetData(1);
    EXPECT_TRUE(player.shown("Package1/Complete"));
    EXPECT_FALSE(player.shown("Package2/Complete"));
}

}  // namespace
}  // namespace zorvane
