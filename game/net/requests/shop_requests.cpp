/*
 * Asks the server for the shops' offers and purchases and books the answers into the shared game
 * state before the caller hears of them. RequestShopList keeps a copy of the list in ShopInfoData,
 * and RequestShop and PackageShopList are built on top of it. A store purchase takes three
 * separate requests, check, verify and reward, which the caller has to chain; of these only the
 * reward step changes what the account holds. The secret shop's time, list and reset requests
 * share SecretShopResetTime, and each of them overwrites it.
 */
#include "game/net/requests/shop_requests.h"

#include "engine/base/lists.h"
#include "game/account/account_steps.h"
#include "game/app/zorvane_application.h"
#include "game/net/protocol/shop_operations.h"
#include "game/net/requests/account_requests.h"
#include "game/net/requests/request.h"
#include "game/tables/shop_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/shop/buying/popup_shop_result.h"

namespace zorvane::testPhotonServer {

using namespace steps;

namespace {

int market() { return static_cast<int>(ZorvaneApplication::Instance()->userMarketType); }

// Counts every type from Package up to and including PackageRankUp, so the result depends on the
// order of the values in ShopType. A type put between those two becomes a package without a change
// here.
bool isPackage(const ShopInfo& product) {
    const auto type = static_cast<ShopType>(product.shopType);
    return type >= ShopType::Package && type <= ShopType::PackageRankUp;
}

// The tests run from the strongest rule to the weakest. A product without a table row, or with a
// negative limit, is not on sale; a limit of 0 means that it can be bought without end. With a
// limit of 3, a buyCount of 2 still sells and a buyCount of 3 goes on to the rank-up rule.
bool isOnSale(const ShopInfo& product) {
    const Row<JPackage> package = tables().GetPackageData(product.shopId);
    if (!package || package->BuyMaxCount < 0) return false;
    // A package whose limit resets stays on sale even when the current limit is used up, so
    // buyCount is not looked at.
    if (package->BuyMaxCount == 0 || package->ResetType != "None") return true;
    if (product.buyCount < package->BuyMaxCount) return true;
    // A used-up rank-up package stays open while the team level is below the last rank of its
    // group. If that rank has AccountLevel 50, the package shows at level 49 and is gone at 50.
    // This relies on the table listing the highest rank last.
    if (package->PackageType != "RankUpPackage") return false;
    const auto ranks = tables().all<TABLEDATA::JPackageRankUp>("PackageGroupId", package->PackageGroupId);
    return !ranks.empty() && owned().GetTeamLevel() < ranks.back()->AccountLevel;
}

// A purchase that comes by mail has an empty bundle.
void showPurchase(const RewardDatabase& bought) {
    // All six lists have to be empty: a bundle with a single ticket and nothing else still opens
    // the result popup.
    const bool isEmpty = bought.goodsList.empty() && bought.characterList.empty() && bought.equipItemList.empty() &&
                         bought.subItemList.empty() && bought.ticketList.empty() && bought.userBuffList.empty();
    if (isEmpty)
        windows().ShowPopupConfirmMessage(GetUIText("Shop_Result_RewardTitle"), GetUIText("Shop_Result_RewardMsg"));
    else if (const auto popup = windows().ShowPopup<PopupShopResult>())
        popup->SetInfo(bought);
}

// Serves any reply with a resetTime field, which is counted in ticks.
template <class Reply>
void setResetTime(const Reply& reply) {
    game().SecretShopResetTime = engine::Ticks(reply.resetTime);
}

}  // namespace

void RequestShopList(OnStatusAndReply<ResShopList> done) {
    send<Protocol::ShopList>({.providerType = market()}, [done](int result, const ResShopList* reply) {
        // A success without a reply clears the kept list, while an error leaves the earlier one in
        // place. The copy lets the list outlive the reply.
        if (result == 0) game().ShopInfoData = reply ? std::make_shared<ResShopList>(*reply) : nullptr;
        done(idOf(Protocol::ShopList), result, reply);
    });
}

void RequestShop(OnStatusAndReply<ResShopList> done) {
    RequestShopList([done](int protocolId, int result, const ResShopList* reply) {
        // The shared pointer is captured by the inner callback, so the list stays alive until the
        // promotions have answered, even if another shop request replaces ShopInfoData in the
        // meantime.
        const std::shared_ptr<ResShopList> list = reply ? game().ShopInfoData : nullptr;
        // The caller gets the protocol id and result of the shop list, not those of the
        // promotions.
        RequestCrossPromotionInfo([=] { done(protocolId, result, list.get()); });
    });
}

void PackageShopList(engine::Action<const std::vector<ShopInfo>&> done) {
    RequestShopList([done](int, int result, const ResShopList* reply) {
        if (result != 0) return;
        std::vector<ShopInfo> packages;
        // A success without a reply still calls back, with an empty list.
        if (reply) std::ranges::copy_if(reply->shopList, std::back_inserter(packages), isPackage);
        done(packages);
    });
}

bool IsPackageShopProductCheck(const std::vector<ShopInfo>& shopList, int packageId) {
    const Row<JShopPackage> page = tables().GetShopPackageData(packageId);
    const std::array shown{page->PackageId1, page->PackageId2, page->PackageId3, page->PackageId4};
    // One product is enough: it has to stand in one of the page's four places and still be on
    // sale.
    return std::ranges::any_of(shopList, [&](const ShopInfo& product) {
        return engine::contains(shown, product.shopId) && isOnSale(product);
    });
}

void RequestShopBuyItem(int shopType, int shopId, int count, OnSuccess done) {
    const ReqShopBuyItem request{.providerType = market(), .shopType = shopType, .shopId = shopId, .itemCount = count};
    ask<Protocol::ShopBuyItem>(request, done, [](const ResReward& reply) { takeRewards(reply.rewardDatabase); });
}

void RequestCheckPurchase(std::string productId, int shopType, int shopId, OnResultAndReply<ResCheckPurchase> done) {
    ask<Protocol::CheckPurchase>(
        {.providerType = market(), .productId = std::move(productId), .shopType = shopType, .shopId = shopId}, done);
}

void RequestVerifyPurchase(std::string inAppKey, std::string productId, int shopType, int shopId,
                           std::string purchaseToken, OnResultAndReply<ResVerifyPurchase> done) {
    const ReqVerifyPurchase request{.inAppKey = std::move(inAppKey),
                                    .providerType = market(),
                                    .productId = std::move(productId),
                                    .shopType = shopType,
                                    .shopId = shopId,
                                    .purchaseToken = std::move(purchaseToken)};
    ask<Protocol::VerifyPurchase>(request, done);
}

void RequestRewardPurchase(std::string inAppKey, int shopType, int shopId, OnSuccess done) {
    const ReqRewardPurchase request{.shopId = shopId, .shopType = shopType, .inAppKey = std::move(inAppKey)};
    send<Protocol::RewardPurchase>(request, [done](int result, const ResRewardPurchase* reply) {
        // Showing and booking depend on whether there is a reply, while the caller's success
        // depends on the result alone.
        if (reply) {
            // The popup works out the gains from what the account still holds.
            showPurchase(reply->rewardDatabase);
            takeRewards(reply->rewardDatabase);
        }
        done(result == 0);
    });
}

void RequestSecretShopResetTime(OnStatus done) {
    ask<Protocol::SecretShopResetTime>({}, done, setResetTime<ResSecretShopResetTime>);
}

void RequestSecretShopList(OnReply<ResSecretShopList> done) {
    ask<Protocol::SecretShopList>({}, done, setResetTime<ResSecretShopList>);
}

void RequestSecretShopReset(OnReply<ResSecretShopReset> done) {
    ask<Protocol::SecretShopReset>({}, done, [](const ResSecretShopReset& reply) {
        // The reset answers with the next reset time and with goods, and both are stored before
        // the caller is told.
        setResetTime(reply);
        replaceGoods(reply.updateGoods);
    });
}

void RequestSecretShopBuyItem(int index, OnReply<SecretShopInfo> done) {
    send<Protocol::SecretShopBuyItem>({.shopIndex = index}, [done](int, const ResSecretShopBuyItem* reply) {
        if (reply) takeRewards(reply->rewardDatabase);
        // The result is not passed on, so a caller learns of a missing reply only through the null
        // pointer.
        done(reply ? present(reply->shopInfo) : nullptr);
    });
}

}  // namespace zorvane::testPhotonServer
