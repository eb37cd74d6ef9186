#pragma once

#include <optional>

#include "engine/device/service_script.h"
#include "engine/objects/callbacks.h"
#include "game/app/common/singletons.h"
#include "game/net/protocol/enums.h"
#include "game/net/protocol/shop_records.h"

namespace engine {
class Store;
}

namespace zorvane {

struct ShopProduct;

// Carries purchases with money: the server allows one, the store sells, the server verifies the receipt and rewards,
// and only then is the product consumed. What was sold and never consumed goes through the same steps when a shop is
// next opened. One of either runs at a time, and input waits for it.
class zvStoreManager : public zvSingleTon<zvStoreManager> {
    FIELDS(zvStoreManager, zvSingleTon<zvStoreManager>)
public:
    void InitStore();  // at the log-in

    // A visit lasts from the first screen that sells until the last one has gone. A purchase under way goes on.
    void IAB_Init(const engine::Component& seller);
    void Clear(const engine::Component& seller);

    // The listener hears true once the product is consumed, and false otherwise: at once while another purchase runs.
    void IAB_PurchaseProduct(const ShopProduct& product, engine::Action<bool> endListener);
    // Ends the one under way, with a text or the key of one.
    void PurchaseFailEventFunction(const std::string& desc);
    // For a restart: nobody is told, and what was sold is left to the next visit.
    void ForgetPurchase();
    engine::Action<bool> ItemBuyEndListener;

    // Tells the open screens of the last purchase, for which no popup waited.
    void ShopReset(AccountType accountType);
    static void ShopResetItemInfo(int shopId, int itemId);

    // Whether the store can sell; the player is helped to sign in to it or to update it.
    void CheckCondition(engine::Action<bool> endListener);

    static int GetPriceCount(std::string_view id, AccountType accountType);
    std::string GetProductName(std::string_view productId) const;
    static std::string ServerMessage(int result);

private:
    void openGoogle();
    void CheckInappItem();
    void Init_OneStore(engine::Action<bool> connected);
    void Check_ONEStoreInv();
    void CheckInappItem_ONEStore();
    void OnBillingFailAction(const std::string& answer, engine::Action<bool> endListener);
    void recover(const engine::StorePurchase& pending);

    void begin(std::string productId, int shopType, int shopId, engine::Action<> allowed);
    void buy();
    void verify(const engine::StorePurchase& receipt);
    void consume(const std::string& productId, bool isRewarded);
    void report(const engine::StorePurchase& receipt) const;
    void end(bool isConsumed);
    // An answer for the purchase under way: silent once that has ended.
    template <class F>
    auto step(F next);

    engine::Store& store() const;
    AccountType storeAccount() const;

    ProviderType curUserMarketType = ProviderType::NONE;
    std::vector<const engine::Component*> m_sellers;  // only compared
    bool m_mayRecover = false;                        // once in a visit
    bool isOneStoreConnectCondition = false;
    std::optional<std::string> billingNotSupportedEventString;  // why the device cannot buy

    std::shared_ptr<void> m_purchase;  // while one is under way
    ResCheckPurchase m_shopCheckPurchase;
    std::optional<engine::StorePurchase> m_paid;  // but not rewarded yet: another attempt does not pay again
};

}  // namespace zorvane
