/*
 * Links the tables' billing keys to the stores' product ids, in both directions. storeProductId
 * goes from a key to its id in one market; listingOf goes back from an id, through the matching
 * key, to the gems or package sold under it.
 */
#include "game/login/store_catalogue.h"

#include "game/app/zorvane_application.h"
#include "game/tables/shop_records.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

namespace {

std::string_view idIn(const JBillingKey& key, ProviderType market) {
    if (market == ProviderType::ANDROID) return key.PlatformAOS;
    if (market == ProviderType::IOS) return key.PlatformIOS;
    if (market == ProviderType::ONESTORE) return key.PlatformONE;
    return {};
}

}  // namespace

ProviderType currentMarket() {
    const auto application = ZorvaneApplication::existing();
    return application ? application->userMarketType : ProviderType::NONE;
}

ProviderType marketOf(AccountType type) {
    if (type == AccountType::GOOGLE_PLUS) return ProviderType::ANDROID;
    if (type == AccountType::APPLE_ID) return ProviderType::IOS;
    return type == AccountType::ONESTORE ? ProviderType::ONESTORE : ProviderType::NONE;
}

std::string storeProductId(std::string_view billingKey, ProviderType market) {
    return std::string(idIn(*tables().GetBillingKeyData(billingKey), market));
}

std::optional<StoreListing> listingOf(std::string_view productId, ProviderType market) {
    // For a market without a store idIn gives an empty id for each key, so an empty productId
    // would match the first row.
    if (productId.empty()) return std::nullopt;
    for (const Row<JBillingKey>& key : tables().GetTableData<TABLEDATA::JBillingKey>()) {
        if (idIn(*key, market) != productId) continue;
        // Gems are tried before packages. A key that neither table uses does not end the search; a
        // later key with the same id gets its turn.
        if (const auto gems = tables().first<TABLEDATA::JShopBlueCoin>("BillingKey", key->Id))
            return StoreListing{ShopType::BlueCoin, gems->Id, gems->PriceCount, gems->ItemName};
        if (const auto package = tables().first<TABLEDATA::JPackage>("BillingKey", key->Id))
            return StoreListing{package->shopType(), package->Id, package->PriceCount, package->PackageName};
    }
    return std::nullopt;
}

}  // namespace zorvane
