#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/dates.h"
#include "game/net/protocol/shop_records.h"
#include "game/tables/numbered_fields.h"
#include "game/tables/row.h"

namespace zorvane {

struct JPackage;
struct JShopBlueCoin;
struct JShopNormal;

ENUM(ShopBadge, None = 0, Hot = 1, Sale = 2, Event = 3)
ENUM(RESETDAY, None = 0, Week = 1, Day = 2, Month = 3)

// The member that a table's text names; `None` for any other text.
template <class Enum>
Enum memberNamed(std::string_view name) {
    Enum member = Enum::None;
    engine::parseEnum(name, member);
    return member;
}

// An entry of the server's list, with what a package that was bought still has to give.
struct ShopData {
    ShopInfo shopInfo;
    std::optional<PackageMonth> month;
    std::optional<PackageRankUp> rankup;
};
// Shared: what a popup counts on them, the window behind it knows too.
using ShopEntries = std::vector<std::shared_ptr<ShopData>>;

// Those of that type; all kinds of packages but those of the pass count as `Package`.
ShopEntries entriesOf(const ResShopList& list, ShopType type);
// Counts a purchase on the entries of that product, and in the list that the game keeps.
void countPurchase(const ShopEntries& entries, int shopId, int count);

// One thing on sale, whichever table it comes from.
struct ShopProduct {
    ShopProduct() = default;
    // What has been bought so far is the entry's to tell: without one nothing has.
    ShopProduct(zorvane::ShopType type, const Row<JShopNormal>& row);
    ShopProduct(const JShopNormal& row, const ShopData& entry);

    bool costsGoods() const { return ShopType == zorvane::ShopType::Normal; }
    bool costsMoney() const;
    bool isSoldOut() const { return BuyMaxCount > 0 && BuyNowCount >= BuyMaxCount; }
    int remaining() const { return std::max(0, BuyMaxCount - BuyNowCount); }  // of a limited one
    std::string amountText(int64_t amount) const;                             // in its unit
    std::string priceText(int count = 1) const;
    std::string priceIcon() const;  // "" for money

    int id = 0;  // of its row, and the server's `shopId`
    int SortId = 0;
    std::string ItemName;
    std::string ItemIcon;    // "FileName": none
    std::string BillingKey;  // what the store of this build calls it
    int PriceId = 0;
    int PriceCount = 0;
    ProductType BuyType = ProductType::NONE;  // this and the next three: what one unit gives
    int BuyId = 0;
    int BuyCount = 0;
    int BonusCount = 0;
    std::string UnitString;  // the key of a format, "None" for the bare number, or empty for no amount
    int BuyNowCount = 0;
    int BuyMaxCount = 0;  // 0: no limit
    RESETDAY ResetType = RESETDAY::None;
    ShopBadge EventIcon = ShopBadge::None;
    zorvane::ShopType ShopType = zorvane::ShopType::None;
    ProductAmounts RewardItemList;  // of a package
    std::optional<PackageMonth> PackageMonthList;
    std::optional<PackageRankUp> PackageRankUpList;
};

ShopProduct SetBlueCoinData(const JShopBlueCoin& row, const ShopData& entry);
ShopProduct SetPackageData(const JPackage& row, const ShopData& entry);
ShopProduct SetPackageData(const JPackage& row, ShopType type);  // of which nothing has been bought

// What a package gives at once. Gems join the first goods that are listed.
ProductAmounts GetRewardItems(int GroupId, ShopType shopType);
// The days until a limit of that period begins anew.
int GetResetDay(RESETDAY period, engine::Ticks today);
// How many can be chosen at once, with so many of the goods that it costs: at least 1.
int mostAtOnce(const ShopProduct& product, int held, int onceLimit);
// The sprite of a badge in its form for tabs (1) or for products (2); "" for none.
std::string badgeSprite(ShopBadge badge, int form);

}  // namespace zorvane
