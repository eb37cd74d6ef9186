#pragma once

// Between the tables' products and the ids that the stores know them by.

#include <optional>
#include <string>

#include "game/net/protocol/enums.h"
#include "game/tables/product_kinds.h"

namespace zorvane {

// That of this build; `NONE` before the log-in scene.
ProviderType currentMarket();
// The market whose store sells to accounts of that type; `NONE` for most.
ProviderType marketOf(AccountType type);

// For a row of JBillingKey; "" without the row, and for a market without a store.
std::string storeProductId(std::string_view billingKey, ProviderType market = currentMarket());

struct StoreListing {
    ShopType type;
    int shopId;
    int price;
    std::string nameKey;
};
// The gems or else the package that a store's product stands for.
std::optional<StoreListing> listingOf(std::string_view productId, ProviderType market);

}  // namespace zorvane
