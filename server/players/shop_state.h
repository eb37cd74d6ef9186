#pragma once

#include "game/net/protocol/shop_records.h"

namespace server {

// How often a product has been bought in the period that began then.
struct Bought {
    int shopType = 0;
    int shopId = 0;
    int count = 0;
    int64_t periodBegun = 0;
    FIELDS(Bought, void, shopType, shopId, count, periodBegun)
};

// A purchase with money that has been allowed and not yet rewarded.
struct Order {
    std::string inAppKey;
    std::string productId;
    int shopType = 0;
    int shopId = 0;
    std::string receipt;  // once it is verified
    FIELDS(Order, void, inAppKey, productId, shopType, shopId, receipt)
};

// The player's share of shops, packages and rewarded videos.
struct ShopState {
    std::vector<Bought> bought;
    std::vector<Order> orders, rewarded;  // the oldest first
    std::vector<zorvane::PackageMonth> months;
    int64_t monthsDelivered = 0;
    std::vector<zorvane::PackageRankUp> rankUps;
    std::vector<zorvane::TimePackage> offers;
    std::vector<zorvane::AdvertisementInfo> ads;
    int64_t adsRenewed = 0;
    int watching = 0;  // the placement
    int visits = 0;    // to the promoted page, since then
    int64_t visitsBegun = 0;
    FIELDS(ShopState, void, bought, orders, rewarded, months, monthsDelivered, rankUps, offers, ads, adsRenewed,
           watching, visits, visitsBegun)
};

}  // namespace server
