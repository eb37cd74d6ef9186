/*
 * Brings table rows and the server's purchase records together in ShopProduct, the form in which
 * cards and popups show an offer. entriesOf picks the records of one shop type, and the
 * constructors and Set functions join each with its row. After a purchase countPurchase updates
 * both those entries and the list kept by GameManager, so the two agree without a new request. The
 * rest works out prices, contents, limits and reset days.
 */
#include "game/ui/shop/buying/shop_product.h"

#include "engine/base/format.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/game_manager.h"
#include "game/app/state/user_info.h"
#include "game/login/store_catalogue.h"
#include "game/net/protocol/enums.h"
#include "game/tables/shop_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

using engine::format;

namespace {

// Relies on the order of the enum: the kinds from Package to PackageRankUp count as one, so
// entriesOf can gather them under Package. A new kind has to be placed with that in mind.
ShopType folded(int shopType) {
    const auto type = static_cast<ShopType>(shopType);
    return type >= ShopType::Package && type <= ShopType::PackageRankUp ? ShopType::Package : type;
}

template <class State>
std::optional<State> stateOf(const std::vector<State>& states, int shopId) {
    const auto found = std::ranges::find(states, shopId, &State::shopId);
    return found == states.end() ? std::nullopt : std::optional(*found);
}

// Replaces by removing first, so that a shop id has at most one state in the list; an empty state
// changes nothing.
template <class State>
void keep(std::vector<State>& states, const std::optional<State>& state) {
    if (!state) return;
    std::erase_if(states, [&](const State& held) { return held.shopId == state->shopId; });
    states.push_back(*state);
}

int GetRankUpLevel(int packageId) {
    const int group = tables().GetPackageData(packageId)->PackageGroupId;
    int reached = 1;
    // The last step that fits wins, which needs rows in rising order of level. Steps at 1, 10 and
    // 20 with a team level of 15 give 10; if none fits, the result stays 1.
    for (const auto& step : tables().all<TABLEDATA::JPackageRankUp>("PackageGroupId", group))
        if (step->AccountLevel <= account().userData.GetTeamLevel()) reached = step->AccountLevel;
    return reached;
}

void SetItemInfo(ShopData& entry, int count) {
    const int id = entry.shopInfo.shopId;
    const auto type = static_cast<ShopType>(entry.shopInfo.shopType);
    entry.shopInfo.buyCount += count;
    if (type == ShopType::PackageMonth) {
        // Days still left are carried over: 5 left and a RewardDayCount of 30 make 34, while a
        // first purchase makes 29.
        const int left = entry.month ? entry.month->remainRecvDay : 0;
        entry.month = {id, left + tables().GetPackageMonthData(id)->RewardDayCount - 1};
    }
    // The level is taken at the first purchase, and a state already there is left alone.
    if (type == ShopType::PackageRankUp && !entry.rankup) entry.rankup = {id, GetRankUpLevel(id)};
}

void keep(ResShopList& list, const ShopData& entry) {
    // Compares type and id together, as an id alone need not be unique across shop types. An entry
    // that is not in the list is not added, unlike the states below.
    for (ShopInfo& held : list.shopList)
        if (held.shopType == entry.shopInfo.shopType && held.shopId == entry.shopInfo.shopId) held = entry.shopInfo;
    keep(list.packageMonthList, entry.month);
    keep(list.packageRankList, entry.rankup);
}

// Fits any table row with these three columns. ShopType is taken unfolded from the entry, so a
// package keeps its exact kind.
template <class Listing>
void takeLimit(ShopProduct& product, const Listing& row, const ShopData& entry) {
    product.id = row.Id;
    product.BuyMaxCount = row.BuyMaxCount;
    product.ResetType = memberNamed<RESETDAY>(row.ResetType);
    product.BuyNowCount = entry.shopInfo.buyCount;
    product.ShopType = static_cast<ShopType>(entry.shopInfo.shopType);
    product.PackageMonthList = entry.month;
    product.PackageRankUpList = entry.rankup;
}

template <class Listing>
void takeLook(ShopProduct& product, const Listing& row) {
    product.SortId = row.SortId;
    product.ItemName = row.ItemName;
    product.ItemIcon = row.ItemIcon;
    product.UnitString = row.UnitString;
    product.EventIcon = memberNamed<ShopBadge>(row.EventIcon);
}

// Stands in for a server record where there is none: nothing bought, no month and no rank-up
// state.
ShopData unbought(ShopType type) { return {.shopInfo = {.shopType = static_cast<int>(type)}}; }

}  // namespace

ShopEntries entriesOf(const ResShopList& list, ShopType type) {
    ShopEntries entries;
    for (const ShopInfo& info : list.shopList) {
        if (folded(info.shopType) != type) continue;
        ShopData& entry = *entries.emplace_back(std::make_shared<ShopData>(ShopData{.shopInfo = info}));
        // Only packages have month and rank-up states, so the other types skip the search.
        if (type != ShopType::Package) continue;
        entry.month = stateOf(list.packageMonthList, info.shopId);
        entry.rankup = stateOf(list.packageRankList, info.shopId);
    }
    return entries;
}

// The entries are changed through their shared pointers, so everyone who holds them sees the new
// count. The kept list follows if there is one.
void countPurchase(const ShopEntries& entries, int shopId, int count) {
    for (const auto& entry : entries) {
        if (entry->shopInfo.shopId != shopId) continue;
        SetItemInfo(*entry, count);
        if (const auto kept = GameManager::ins()->ShopInfoData) keep(*kept, *entry);
    }
}

ShopProduct::ShopProduct(zorvane::ShopType type, const Row<JShopNormal>& row) : ShopProduct(*row, unbought(type)) {}

ShopProduct::ShopProduct(const JShopNormal& row, const ShopData& entry)
    : PriceId(row.PriceGoodsId),
      PriceCount(row.PriceGoodsCount),
      BuyType(ProductType(row.BuyProductType)),
      BuyId(row.BuyItemId),
      BuyCount(row.BuyItemCount) {
    takeLook(*this, row);
    takeLimit(*this, row, entry);
}

ShopProduct SetBlueCoinData(const JShopBlueCoin& row, const ShopData& entry) {
    ShopProduct gems;
    takeLook(gems, row);
    takeLimit(gems, row, entry);
    // The table's key is turned into the store's own product id, which the purchase needs.
    gems.BillingKey = storeProductId(row.BillingKey);
    gems.PriceCount = row.PriceCount;
    gems.BuyType = ProductType::GOODS;
    gems.BuyId = static_cast<int>(GoodsId::BLUE_GEM);
    gems.BuyCount = row.BuyBlueCoin;
    // Kept apart from BuyCount; whoever shows the full amount has to add the two.
    gems.BonusCount = row.BonusBlueCoin;
    return gems;
}

ShopProduct SetPackageData(const JPackage& row, const ShopData& entry) {
    ShopProduct package;
    // Has to come before the contents are gathered, as GetRewardItems chooses its table by the
    // ShopType set here. takeLook does not fit, since a package row names its columns differently.
    takeLimit(package, row, entry);
    package.ItemName = row.PackageName;
    package.ItemIcon = row.PackageIcon;
    package.BillingKey = storeProductId(row.BillingKey);
    package.PriceCount = package.BuyCount = row.PriceCount;
    package.RewardItemList = GetRewardItems(row.PackageGroupId, package.ShopType);
    return package;
}

ShopProduct SetPackageData(const JPackage& row, ShopType type) { return SetPackageData(row, unbought(type)); }

bool ShopProduct::costsMoney() const {
    using enum zorvane::ShopType;
    // The range again depends on the order of the enum, this time up to PackageGoldenPass.
    return ShopType == BlueCoin || (ShopType >= Package && ShopType <= PackageGoldenPass);
}

std::string ShopProduct::amountText(int64_t amount) const {
    // No unit means that no amount is shown at all, while the unit "None" shows the bare number.
    if (UnitString.empty()) return "";
    const std::string number = engine::toText(amount, "N0");
    return UnitString == "None" ? number : format(GetUIText(UnitString), number);
}

std::string ShopProduct::priceText(int count) const {
    // Multiplied in 64 bits, so 300 at a count of 20 gives 6000 and large counts do not overflow.
    // A money price ignores the count.
    if (costsGoods()) return engine::toText(int64_t{PriceCount} * count, "N0");
    return format("{0}{1:N0}", GetUIText("Shop_Money"), PriceCount);
}

std::string ShopProduct::priceIcon() const {
    return BuyType == ProductType::NONE ? "" : tables().GetGoodsData(PriceId)->ItemIcon;
}

// Lists a package's contents from the table that belongs to its exact kind; any other shop type
// gives an empty list.
ProductAmounts GetRewardItems(int GroupId, ShopType shopType) {
    ProductAmounts lines;
    const auto add = [&](const ProductAmounts& contents) {
        for (const ProductAmount& line : contents) {
            const auto goods = std::ranges::find(lines, ProductType::GOODS, &ProductAmount::type);
            const bool isGem = GoodsId(line.id) == GoodsId::BLUE_GEM || GoodsId(line.id) == GoodsId::FREE_BLUE_GEM;
            if (line.type == ProductType::GOODS && isGem && goods != lines.end())
                goods->count += line.count;
            else
                lines.push_back(line);
        }
    };
    // Only the rows at AccountLevel 0 are listed, not those of the levels reached later.
    if (shopType == ShopType::PackageRankUp)
        for (const auto& step : tables().all<TABLEDATA::JPackageRankUp>("PackageGroupId,AccountLevel", GroupId, 0))
            add(step->rewards());
    if (shopType == ShopType::PackageMonth)
        for (const auto& month : tables().all<TABLEDATA::JPackageMonth>("PackageGroupId", GroupId))
            add(month->firstRewards());
    if (shopType == ShopType::PackageNormal)
        for (const auto& row : tables().all<TABLEDATA::JPackageNormal>("PackageGroupId", GroupId))
            add({boughtWith(*row)});
    return lines;
}

int GetResetDay(RESETDAY period, engine::Ticks today) {
    const engine::Calendar date = engine::calendar(today);
    // Today counts as a day: weekday 1 gives 7, weekday 6 gives 2 and weekday 0, the last of the
    // week, gives 1.
    if (period == RESETDAY::Week) return date.weekday == 0 ? 1 : 8 - date.weekday;
    // On day 10 of a month of 30 this is 21, and on the last day 1.
    if (period == RESETDAY::Month) return engine::monthLength(date.year, date.month) - date.day + 1;
    return period == RESETDAY::Day ? 1 : 0;
}

int mostAtOnce(const ShopProduct& product, int held, int onceLimit) {
    // With 250 held and a price of 100 this is 2. A price of 0 is kept away from the division.
    const int affordable = product.PriceCount > 0 ? held / product.PriceCount : 0;
    const int allowed = held >= product.PriceCount ? product.remaining() : 1;
    // Never below 1, even if nothing can be paid, so the caller's clamp from 1 to this maximum
    // stays valid.
    return std::max(1, std::min(onceLimit, product.BuyMaxCount != 0 ? allowed : affordable));
}

std::string badgeSprite(ShopBadge badge, int form) {
    if (badge == ShopBadge::None) return "";
    // Event is spelled in lower case, so form 2 gives "Shop_event_Icon2_JP"; other badges use the
    // enum's own spelling.
    return format("Shop_{0}_Icon{1}_JP", badge == ShopBadge::Event ? "event" : engine::enumName(badge), form);
}

}  // namespace zorvane
