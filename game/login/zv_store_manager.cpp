/*
 * Drives one purchase at a time as a chain of callbacks. IAB_PurchaseProduct goes through begin,
 * buy, verify and consume to end; recover joins the same chain but skips buy, since its receipt is
 * already there. begin fills m_shopCheckPurchase, from which the later steps read the order, and
 * verify keeps the receipt in m_paid until consume drops it. The replies in the chain are wrapped
 * by step, so they fall silent once m_purchase has been reset. Failures go through
 * PurchaseFailEventFunction, which also leads to end, where the stored listener is called.
 */
#include "game/login/zv_store_manager.h"

#include "engine/base/lists.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/device/device.h"
#include "game/account/zv_user_data.h"
#include "game/app/phone/attribution.h"
#include "game/app/state/user_info.h"
#include "game/login/platform_settings.h"
#include "game/login/saphrel_event.h"
#include "game/login/store_catalogue.h"
#include "game/net/protocol/vocabulary.h"
#include "game/net/requests/golden_pass_requests.h"
#include "game/net/requests/post_requests.h"
#include "game/net/requests/shop_requests.h"
#include "game/tables/shop_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/server_errors.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/framework/zv_out_game_ui_mng.h"
#include "game/ui/shop/goldenpass/golden_pass_popups.h"
#include "game/ui/shop/packages/popup_shop_package.h"
#include "game/ui/shop/packages/popup_time_package.h"
#include "game/ui/shop/shop/shop_window.h"

namespace zorvane {

using engine::Action;
using engine::device;
using engine::StorePurchase;

COMPONENT(zvStoreManager)

namespace {

// Only a purchase of one of these products is also passed to SendAFPurchase; report compares the
// whole product id.
constexpr std::string_view AFPurchaseEventList[] = {
    "qx_month_box1", "qx_month_box02", "qx_month_box3", "qx_gold_box1", "qx_recruit_box1",
    "qx_up_box1",    "qx_new_box1",    "qx_daily_box1", "qx_lv_box",    "qx_special_time"};

engine::GoogleBilling& google() { return device().services.googleBilling; }
engine::OneStore& oneStore() { return device().services.oneStore; }

// Null while no main window is up, so callers test the result before they use it.
engine::Ref<ShopWindow> currentShop() {
    const auto window = windows().CurrentMainWindow();
    return window ? window->object().get<ShopWindow>() : nullptr;
}

// Null when the window manager has no popup of that name, which is how callers choose between
// renewing a popup and going another way.
template <class Popup>
engine::Ref<Popup> openPopup(ePopup name) {
    const auto popup = windows().GetPopup(name);
    return popup ? popup->object().get<Popup>() : nullptr;
}

void renewPass() {
    if (const auto offer = openPopup<PopupGoldenPassUpgrade>(ePopup::PopupGoldenPassUpgrade))
        return offer->PurchaseGoldenPassUpgradeFinish();
    // The pass is asked for in the answer to the shop list, so the second request starts only
    // after the first is answered.
    testPhotonServer::RequestShopList([](auto&&...) { testPhotonServer::RequestGoldenPassInfo({}); });
}

// Offers for a while are counted apart, and have popups of their own.
void countOffer(int packageId) {
    const UsetData_TimePackage& offers = account().timePackageData;
    const auto running = offers.GetTimePackageList();
    const auto bought = std::ranges::find(running, packageId, [](const auto& offer) { return offer->PackageID; });
    // A package that is not among the running offers has no count to raise and no offer popup to
    // renew.
    if (bought == running.end()) return;
    offers.AddBuycount(**bought);
    if (const auto greeting = windows().GetPopup(ePopup::PopupTimePackage)) greeting->OnClickClose();
    if (const auto list = openPopup<PopupTimePackageList>(ePopup::PopupTimePackageList)) list->SetInfo();
}

// Every reply takes the loading popup down, and gives the back key with it.
void holdInput() { zvOutGameUIMng::Instance()->ShowLoadingPopup(false); }

// Takes the key of a text or the text itself: where the table gives nothing for desc, desc is
// shown as it stands, as with a reason that comes from the store.
void tell(const std::string& desc) {
    const std::string& text = tables().GetUIText(desc);
    windows().ShowToastPopup(text.empty() ? desc : text);
}

}  // namespace

// The lambda holds a weak reference to the token in m_purchase at the moment it is made. Once the
// purchase ends the token is gone and late answers do nothing. They stay silent during the next
// purchase too, because begin makes a new token. m_purchase must be set before step is called, or
// the answer would never get through.
template <class F>
auto zvStoreManager::step(F next) {
    return [purchase = std::weak_ptr(m_purchase), next](auto&&... answer) {
        if (!purchase.expired()) next(answer...);
    };
}

void zvStoreManager::InitStore() {
    if (currentMarket() == ProviderType::NONE) return engine::logError("the build names no market");
    curUserMarketType = currentMarket();
}

// Every market but ONESTORE falls to Google here, so buy checks the market itself before it asks
// for a sale.
engine::Store& zvStoreManager::store() const {
    if (curUserMarketType == ProviderType::ONESTORE) return oneStore();
    return google();
}

AccountType zvStoreManager::storeAccount() const {
    return curUserMarketType == ProviderType::ONESTORE ? AccountType::ONESTORE : AccountType::GOOGLE_PLUS;
}

void zvStoreManager::IAB_Init(const engine::Component& seller) {
    // A seller that comes twice counts once. Only the first of a visit opens the store; later ones
    // just keep the visit going.
    if (engine::contains(m_sellers, &seller)) return;
    m_sellers.push_back(&seller);
    if (m_sellers.size() > 1) return;
    // Set before the store is opened, since recover would turn away an answer that came at once.
    m_mayRecover = true;
    if (curUserMarketType == ProviderType::ANDROID) openGoogle();
    if (curUserMarketType == ProviderType::ONESTORE) CheckInappItem_ONEStore();
}

void zvStoreManager::Clear(const engine::Component& seller) {
    std::erase(m_sellers, &seller);
    // The chance to recover lapses with the last seller, so a pending purchase reported late
    // starts nothing after the shops have closed.
    if (m_sellers.empty()) m_mayRecover = false;
}

// The handlers are all set before initialise, so that none of its answers is missed. The reason
// for missing support is kept until the store reports support, and until then IAB_PurchaseProduct
// fails with it at once.
void zvStoreManager::openGoogle() {
    google().onNotSupported = bound(this, [this](const std::string& why) {
        billingNotSupportedEventString = why;
        if (!m_sellers.empty()) tell(why);
    });
    google().onSupported = bound(this, [this] {
        billingNotSupportedEventString.reset();
        std::vector<std::string> products;
        for (const auto& key : tables().GetTableData<TABLEDATA::JBillingKey>()) products.push_back(key->PlatformAOS);
        google().requestProducts(products, {});
    });
    CheckInappItem();
    google().initialise(std::string(engine::trimmed(platformSettings.iapKey_InGoogle)));
}

// The store reports what was never consumed along with its products.
void zvStoreManager::CheckInappItem() {
    google().onInventory = bound(this, [this](const std::vector<StorePurchase>& pending) {
        // A visit recovers one purchase, so the first is enough, and the rest are left to later
        // visits.
        if (!pending.empty()) recover(pending.front());
    });
}

void zvStoreManager::Init_OneStore(Action<bool> connected) {
    // An open connection is used again. After a failure the flag stays false, so the next call
    // tries to connect once more.
    if (isOneStoreConnectCondition) return connected(true);
    oneStore().onConnected = bound(this, [this, connected](bool ok) {
        isOneStoreConnectCondition = ok;
        connected(ok);
    });
    oneStore().connect(platformSettings.iapKey_InONEStore);
}

void zvStoreManager::CheckInappItem_ONEStore() {
    oneStore().onPending = bound(this, [this](const StorePurchase& pending) { recover(pending); });
    if (!m_purchase) Check_ONEStoreInv();
}

void zvStoreManager::Check_ONEStoreInv() {
    Init_OneStore([](bool ok) {
        if (ok) oneStore().askPending();
    });
}

void zvStoreManager::recover(const StorePurchase& pending) {
    // The exchange runs first, so the one chance of the visit is spent even when a purchase is
    // under way or the product has no listing. When several pending purchases are reported one by
    // one, the first gets through and the others stop here.
    if (!std::exchange(m_mayRecover, false) || m_purchase) return;
    const auto listing = listingOf(pending.productId, curUserMarketType);
    if (!listing) return;
    // No listener is set on this path, so a success ends in ShopReset instead.
    begin(pending.productId, static_cast<int>(listing->type), listing->shopId, [this, pending] { verify(pending); });
}

void zvStoreManager::IAB_PurchaseProduct(const ShopProduct& product, Action<bool> endListener) {
    // The newcomer hears false and is not stored, so the listener of the running purchase keeps
    // its place.
    if (m_purchase) return endListener(false);
    // Stored before the check for support, because a failure there reaches the listener through
    // end.
    ItemBuyEndListener = std::move(endListener);
    if (billingNotSupportedEventString) return PurchaseFailEventFunction(*billingNotSupportedEventString);
    begin(product.BillingKey, static_cast<int>(product.ShopType), product.id, [this] { buy(); });
}

// The token is made first, as step takes its reference from it. What follows the server's consent
// is passed in as allowed: buy for a new purchase, verify for one that is already paid.
void zvStoreManager::begin(std::string productId, int shopType, int shopId, Action<> allowed) {
    m_purchase = std::make_shared<char>();
    holdInput();
    const auto checked = step([this, allowed](int result, const ResCheckPurchase* reply) {
        if (!reply) return PurchaseFailEventFunction(result != 0 ? ServerMessage(result) : "Fail");
        m_shopCheckPurchase = *reply;
        holdInput();
        allowed();
    });
    testPhotonServer::RequestCheckPurchase(std::move(productId), shopType, shopId, checked);
}

void zvStoreManager::buy() {
    // A receipt whose verification or reward failed serves again instead of a second payment. If a
    // product is paid and its reward fails, m_paid stays, and the next purchase of that product
    // goes from here straight to verify. The copy is needed because verify assigns m_paid from its
    // argument.
    if (m_paid && m_paid->productId == m_shopCheckPurchase.productId) return verify(StorePurchase(*m_paid));
    store().onPurchased = step([this](const StorePurchase& receipt) { verify(receipt); });
    store().onPurchaseFailed = step([this](auto&&...) { PurchaseFailEventFunction("Shop_CancelPurchase"); });
    if (curUserMarketType == ProviderType::ANDROID) return store().buy(m_shopCheckPurchase.productId);
    if (curUserMarketType != ProviderType::ONESTORE) return PurchaseFailEventFunction("Fail");
    // This store must be connected before it sells, and it is given the inAppKey of the server's
    // reply along with the product.
    Init_OneStore(step([this](bool connected) {
        if (!connected) return PurchaseFailEventFunction("Fail");
        store().buy(m_shopCheckPurchase.productId, m_shopCheckPurchase.inAppKey);
    }));
}

void zvStoreManager::verify(const StorePurchase& receipt) {
    // Kept before the first request goes out, so that a failure of either request leaves the
    // receipt for buy to use again.
    m_paid = receipt;
    const ResCheckPurchase& order = m_shopCheckPurchase;
    const OnSuccess rewarded = step([this, receipt](bool ok) {
        if (!ok) return PurchaseFailEventFunction("Fail");
        consume(receipt.productId, true);
        report(receipt);
        testPhotonServer::RequestPostList({});  // season tickets and level-up packages deliver by mail
    });
    const auto verified = step([this, order, receipt, rewarded](int result, const ResVerifyPurchase*) {
        // A receipt the server already knows skips the reward request and goes straight to being
        // consumed.
        if (ResponseResult(result) == ResponseResult::DUPLICATED_RECEIPT) return consume(receipt.productId, false);
        if (result != 0) return PurchaseFailEventFunction("Fail");
        testPhotonServer::RequestRewardPurchase(order.inAppKey, order.shopType, order.shopId, rewarded);
    });
    testPhotonServer::RequestVerifyPurchase(order.inAppKey, order.productId, order.shopType, order.shopId,
                                            receipt.purchaseId, verified);
}

// Once rewarded, a purchase stands, whatever the store says. A receipt that was rewarded before is only cleared away,
// at once or with the next visit, and tells nothing to a player who has not asked for it.
void zvStoreManager::consume(const std::string& productId, bool isRewarded) {
    // From here on the same product would be paid anew, so this is reached only with a receipt
    // that was rewarded or is a duplicate.
    m_paid.reset();
    holdInput();
    const auto over = step([this, isRewarded](auto&&...) {
        if (isRewarded || !ItemBuyEndListener) return end(isRewarded);
        PurchaseFailEventFunction("Fail");
    });
    // Both answers lead to the same handler: waiting for success alone would leave the input held
    // when the store fails.
    store().onConsumed = over;
    store().onConsumeFailed = over;
    store().consume(productId);
}

void zvStoreManager::report(const StorePurchase& receipt) const {
    // The price is 0 for a product without a listing, and the events are sent all the same.
    const int price = GetPriceCount(receipt.productId, storeAccount());
    if (engine::contains(AFPurchaseEventList, receipt.productId))
        SendAFPurchase(price, receipt.purchaseId, receipt.productId);
    const zvUserData& player = account().userData;
    SaphrelEvent::SendEvent(
        SaphrelEventType::Purchase,
        {player.ludoviaLoginData.userId, device().profile.applicationVersion, std::to_string(player.GetTeamLevel()),
         std::to_string(price), receipt.productId, std::string(engine::enumName(curUserMarketType))});
}

void zvStoreManager::PurchaseFailEventFunction(const std::string& desc) {
    tell(desc);
    end(false);
}

// The listener is copied and the purchase forgotten before the call, so that the listener can
// start another purchase from within it. Without a listener no caller renews the screens, so
// ShopReset does it, though only for a consumed product.
void zvStoreManager::end(bool isConsumed) {
    const Action<bool> listener = ItemBuyEndListener;
    ForgetPurchase();
    zvOutGameUIMng::Instance()->HideLoadingPopup(false);
    if (listener) return listener(isConsumed);
    if (isConsumed) ShopReset(storeAccount());
}

// Dropping the token silences the answers still on their way. m_paid stays, so a product that is
// paid but not rewarded can still be claimed.
void zvStoreManager::ForgetPurchase() {
    m_purchase.reset();
    ItemBuyEndListener = nullptr;
}

// What still looked unsold would be paid for a second time, in vain.
void zvStoreManager::ShopReset(AccountType accountType) {
    const auto listing = listingOf(m_shopCheckPurchase.productId, marketOf(accountType));
    if (!listing) return;
    if (listing->type == ShopType::PackageGoldenPass) return renewPass();
    const bool isPackage = listing->type != ShopType::BlueCoin;
    if (isPackage) countOffer(listing->shopId);
    if (const auto packages = isPackage ? openPopup<PopupShopPackage>(ePopup::PopupShopPackage) : nullptr)
        return packages->OnClickPurchase(listing->shopId);
    if (!currentShop()) return testPhotonServer::RequestShopList({});
    ShopResetItemInfo(tables().first<TABLEDATA::JShopInfo>("ShopType", isPackage ? "Package" : "BlueCoin")->Id,
                      listing->shopId);
}

void zvStoreManager::ShopResetItemInfo(int shopId, int itemId) {
    if (const auto shop = currentShop()) shop->ResetItemInfo(shopId, itemId);
}

void zvStoreManager::CheckCondition(Action<bool> endListener) {
    // Only ONESTORE has to be asked; ANDROID hears true at once, and any other market false.
    if (curUserMarketType != ProviderType::ONESTORE) return endListener(curUserMarketType == ProviderType::ANDROID);
    oneStore().onSupport = bound(this, [this, endListener](const std::string& answer) {
        answer == engine::OneStore::success ? endListener(true) : OnBillingFailAction(answer, endListener);
    });
    oneStore().askSupport();
}

void zvStoreManager::OnBillingFailAction(const std::string& answer, Action<bool> endListener) {
    if (answer == "onErrorNeedUpdateException") {
        windows().ShowPopupConfirmMessage(
            GetUIText("Commodity_Msg_Notice"), GetUIText("Store_OneStore_Install"),
            [] { device().outside.open(platformSettings.oneStoreInstallPage); }, [endListener] { endListener(false); });
        return;
    }
    // The toast after a failed log-in shows the answer that led here, not the outcome of the
    // log-in.
    oneStore().onLogIn = [answer, endListener](const std::string& outcome) {
        const bool isSignedIn = outcome == engine::OneStore::success;
        if (!isSignedIn) windows().ShowToastPopup(answer);
        endListener(isSignedIn);
    };
    oneStore().logIn();
}

// An unknown product also gives 0, so 0 does not prove that something is free.
int zvStoreManager::GetPriceCount(std::string_view id, AccountType accountType) {
    const auto listing = listingOf(id, marketOf(accountType));
    return listing ? listing->price : 0;
}

std::string zvStoreManager::GetProductName(std::string_view productId) const {
    const auto listing = listingOf(productId, curUserMarketType);
    return listing ? GetUIText(listing->nameKey) : "";
}

std::string zvStoreManager::ServerMessage(int result) { return serverErrorText(result); }

}  // namespace zorvane
