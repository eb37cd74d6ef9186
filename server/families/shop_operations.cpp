#include "game/net/protocol/shop_operations.h"
#include "engine/base/lists.h"
#include "engine/base/numbers.h"
#include "game/net/protocol/stage_operations.h"
#include "game/tables/settings_records.h"
#include "server/rules/goods.h"
#include "server/rules/packages.h"
#include "server/rules/periods.h"
#include "server/rules/rewards.h"
#include "server/rules/rows.h"

namespace server {

namespace {

using enum ResponseResult;

// What all products have in common, whichever table lists them.
struct Listing {
    ShopType type;
    int id, limit;
    std::string_view resetType, billingKey;
    bool isRunning;
};

// A group without a tab is sold from elsewhere, at any time.
bool isOpen(Call& call, ShopType type, int group) {
    bool hasTab = false;
    for (const JShopInfo& tab : call.tables.rows<T::JShopInfo>()) {
        if (tab.GroupId != group || tab.ShopType != engine::enumName(type)) continue;
        if (isRunning(tab, call.now)) return true;
        hasTab = true;
    }
    return !hasTab;
}

std::vector<Listing> listings(Call& call) {
    std::vector<Listing> all;
    for (const JShopNormal& row : call.tables.rows<T::JShopNormal>())
        all.push_back({ShopType::Normal,
                       row.Id,
                       row.BuyMaxCount,
                       row.ResetType,
                       {},
                       isOpen(call, ShopType::Normal, row.GroupId)});
    for (const JShopBlueCoin& row : call.tables.rows<T::JShopBlueCoin>())
        all.push_back({ShopType::BlueCoin, row.Id, row.BuyMaxCount, row.ResetType, row.BillingKey,
                       isOpen(call, ShopType::BlueCoin, row.GroupId)});
    for (const JPackage& row : call.tables.rows<T::JPackage>())
        all.push_back(
            {row.shopType(), row.Id, row.BuyMaxCount, row.ResetType, row.BillingKey, isRunning(row, call.now)});
    return all;
}

std::optional<Listing> listing(Call& call, int shopType, int shopId) {
    for (const Listing& product : listings(call))
        if (product.type == ShopType(shopType) && product.id == shopId) return product;
    return std::nullopt;
}

// The count of a pass's package begins anew with each season.
int64_t periodOf(Call& call, const Listing& product) {
    if (product.type == ShopType::PackageGoldenPass) return call.player.tasks.goldenPass.id;
    if (product.resetType == "Day") return startOf(Period::Day, call.now);
    if (product.resetType == "Week") return startOf(Period::Week, call.now);
    return product.resetType == "Month" ? startOf(Period::Month, call.now) : 0;
}

bool counts(const Bought& bought, const Listing& product) {
    return ShopType(bought.shopType) == product.type && bought.shopId == product.id;
}

int boughtCount(Call& call, const Listing& product) {
    for (const Bought& bought : call.player.shop.bought)
        if (counts(bought, product) && bought.periodBegun == periodOf(call, product)) return bought.count;
    return 0;
}

void countBought(Call& call, const Listing& product, int count) {
    const int total = boughtCount(call, product) + count;
    std::erase_if(call.player.shop.bought, [&](const Bought& bought) { return counts(bought, product); });
    call.player.shop.bought.push_back({static_cast<int>(product.type), product.id, total, periodOf(call, product)});
}

bool isBeyondLimit(Call& call, const Listing& product, int count) {
    return product.limit != 0 && boughtCount(call, product) + count > product.limit;
}

// A package that is offered for a while can be bought only then.
bool isInTime(Call& call, const Listing& product) {
    bool isTimed = false;
    for (const JTimePackage& row : call.tables.rows<T::JTimePackage>()) {
        if (product.type != ShopType::PackageNormal || row.PackageID != product.id) continue;
        const TimePackage* offer = findBy(call.player.shop.offers, &TimePackage::id, row.Id);
        if (offer && (offer->startTime == 0 || call.now < offer->startTime + row.BuyTime * engine::oneSecond.count))
            return product.isRunning;
        isTimed = true;
    }
    return product.isRunning && !isTimed;
}

// A package without contents is not sold, and one that was paid for waits until there is something to give.
bool isEmpty(Call& call, const Listing& product) {
    const bool isPackage = product.type != ShopType::Normal && product.type != ShopType::BlueCoin;
    return isPackage && !hasContents(call, *call.tables.find<T::JPackage>(product.id));
}

ResponseResult judge(Call& call, const Listing& product, int count) {
    if (!isInTime(call, product)) return CANT_BUY_SHOPTIME;
    if (isEmpty(call, product)) return NOT_FIND_USER_SHOPINFO;
    return isBeyondLimit(call, product, count) ? CANT_BUY_MAXCOUNT : OK;
}

template <class Reply>
void tellPackages(const ShopState& shop, Reply& reply) {
    std::ranges::copy_if(shop.months, std::back_inserter(reply.packageMonthList),
                         [](const PackageMonth& month) { return month.remainRecvDay > 0; });
    reply.packageRankList = shop.rankUps;
}

ResponseResult shopList(Call& call, const ReqShopList&, ResShopList& reply) {
    for (const Listing& product : listings(call))
        if (product.isRunning && product.type != ShopType::None)
            reply.shopList.push_back({static_cast<int>(product.type), product.id, boughtCount(call, product)});
    tellPackages(call.player.shop, reply);
    return OK;
}

// The side story's stores count their purchases apart from all tabs of the shop.
Listing sideStoryListing(const JSubStoryShopData& row) {
    return {ShopType::None, row.Id, row.BuyMaxCount, row.ResetType, {}, true};
}

ResponseResult sideStoryList(Call& call, const ReqSubStoryShopList&, ResSubStoryShopList& reply) {
    for (const JSubStoryShopData& row : call.tables.rows<T::JSubStoryShop>())
        reply.shopList.push_back({.shopId = row.Id, .buyCount = boughtCount(call, sideStoryListing(row))});
    return OK;
}

ResponseResult buyInSideStory(Call& call, const ReqSubStoryShopBuyItem& request, ResSubStoryShopBuyItem& reply) {
    const auto* row = call.tables.find<T::JSubStoryShop>(request.shopId);
    if (!row) return NOT_FIND_USER_SHOPINFO;
    if (isBeyondLimit(call, sideStoryListing(*row), 1)) return CANT_BUY_MAXCOUNT;
    if (pay(call, row->PriceGoodsId, row->PriceGoodsCount, reply.rewardDatabase.goodsList) != OK)
        return NOT_ENOUGH_SUB_STORY_COIN;
    give(call, boughtWith(*row), reply.rewardDatabase);
    countBought(call, sideStoryListing(*row), 1);
    return OK;
}

ResponseResult buyItem(Call& call, const ReqShopBuyItem& request, ResShopBuyItem& reply) {
    if (ShopType(request.shopType) != ShopType::Normal) return CANT_BUY_SHOPTYPE;
    const auto product = listing(call, request.shopType, request.shopId);
    if (!product) return NOT_FIND_USER_SHOPINFO;
    const int count = request.itemCount;
    const int most = std::max(1, globalRules(call.tables).ShopOnceBuyMaxCount);
    if (count < 1 || count > most) return INVALID_PACKET_DATA;
    if (const auto result = judge(call, *product, count); result != OK) return result;

    const JShopNormal& row = *call.tables.find<T::JShopNormal>(product->id);
    const int64_t price = int64_t{row.PriceGoodsCount} * count;
    if (const auto result = pay(call, row.PriceGoodsId, price, reply.rewardDatabase.goodsList); result != OK)
        return result;
    ProductAmount goods = boughtWith(row);
    goods.count = engine::toInt(static_cast<double>(goods.count) * count);
    give(call, goods, reply.rewardDatabase);
    countBought(call, *product, count);
    return OK;
}

bool isSoldAs(Call& call, const Listing& product, const std::string& productId) {
    return std::ranges::any_of(call.tables.rows<T::JBillingKey>(), [&](const JBillingKey& key) {
        return key.Id == product.billingKey && !productId.empty() &&
               (key.PlatformAOS == productId || key.PlatformIOS == productId || key.PlatformONE == productId);
    });
}

// The store may still hold what an open order or the last one that was rewarded has sold: those always pass, and their
// receipt decides.
ResponseResult checkPurchase(Call& call, const ReqCheckPurchase& request, ResCheckPurchase& reply) {
    const auto product = listing(call, request.shopType, request.shopId);
    if (!product || !isSoldAs(call, *product, request.productId)) return NOT_FIND_USER_SHOPINFO;
    ShopState& shop = call.player.shop;
    const bool mayBePending = findBy(shop.orders, &Order::productId, request.productId) ||
                              (!shop.rewarded.empty() && shop.rewarded.back().productId == request.productId);
    if (const auto result = judge(call, *product, 1); result != OK && !mayBePending) return result;
    Order& order = findOrAdd(shop.orders, &Order::productId, request.productId);
    order = {std::to_string(call.player.nextSerial()), request.productId, request.shopType, request.shopId};
    reply = {order.inAppKey, request.providerType, order.productId, order.shopType, order.shopId};
    return OK;
}

// No store stands behind this server: every receipt counts as genuine, once.
ResponseResult verifyPurchase(Call& call, const ReqVerifyPurchase& request, ResVerifyPurchase& reply) {
    ShopState& shop = call.player.shop;
    Order* order = findBy(shop.orders, &Order::inAppKey, request.inAppKey);
    if (!order || order->productId != request.productId || request.purchaseToken.empty())
        return NOT_FOUND_BILLING_TRANSACTION;
    if (findBy(shop.rewarded, &Order::receipt, request.purchaseToken)) return DUPLICATED_RECEIPT;
    order->receipt = request.purchaseToken;
    reply = {{order->inAppKey, request.providerType, order->productId, order->shopType, order->shopId},
             order->inAppKey};
    return OK;
}

ResponseResult rewardPurchase(Call& call, const ReqRewardPurchase& request, ResRewardPurchase& reply) {
    ShopState& shop = call.player.shop;
    if (findBy(shop.rewarded, &Order::inAppKey, request.inAppKey)) return DUPLICATED_RECEIPT;
    const Order* order = findBy(shop.orders, &Order::inAppKey, request.inAppKey);
    const auto product = order ? listing(call, order->shopType, order->shopId) : std::nullopt;
    if (!product || order->receipt.empty()) return NOT_FOUND_BILLING_TRANSACTION;
    if (findBy(shop.rewarded, &Order::receipt, order->receipt)) return DUPLICATED_RECEIPT;
    if (isEmpty(call, *product)) return NOT_FIND_USER_SHOPINFO;
    if (isBeyondLimit(call, *product, 1)) return CANT_BUY_MAXCOUNT;
    shop.rewarded.push_back(*order);
    std::erase_if(shop.orders, [&](const Order& open) { return open.inAppKey == request.inAppKey; });

    if (product->type == ShopType::BlueCoin) {
        const JShopBlueCoin& row = *call.tables.find<T::JShopBlueCoin>(product->id);
        give(call,
             {{ProductType::GOODS, static_cast<int>(GoodsId::BLUE_GEM), row.BuyBlueCoin},
              {ProductType::GOODS, static_cast<int>(GoodsId::FREE_BLUE_GEM), row.BonusBlueCoin}},
             reply.rewardDatabase);
    } else {
        givePackage(call, *call.tables.find<T::JPackage>(product->id), reply.rewardDatabase);
    }
    countBought(call, *product, 1);
    tellPackages(shop, reply);
    return OK;
}

ResponseResult offers(Call& call, const ReqGetTimePackageList&, ResGetTimePackageList& reply) {
    reply.timePackages = call.player.shop.offers;
    return OK;
}

ResponseResult saveOffer(Call& call, const ReqSaveTimePackage& request, ResSaveTimePackage&) {
    if (!call.tables.find<T::JTimePackage>(request.timePackageId)) return NOT_FIND_USER_SHOPINFO;
    findOrAdd(call.player.shop.offers, &TimePackage::id, request.timePackageId).startTime = 0;
    return OK;
}

ResponseResult openOffers(Call& call, const ReqOpenTimePackages& request, ResOpenTimePackages&) {
    for (TimePackage& offer : call.player.shop.offers)
        if (offer.startTime == 0 && engine::contains(request.timePackageIds, offer.id)) offer.startTime = call.now;
    return OK;
}

}  // namespace

void addShopOperations(Operations& operations) {
    operations.add<Protocol::ShopList>(shopList);
    operations.add<Protocol::ShopBuyItem>(buyItem);
    operations.add<Protocol::SubStoryShopList>(sideStoryList);
    operations.add<Protocol::SubStoryShopBuyItem>(buyInSideStory);
    operations.add<Protocol::CheckPurchase>(checkPurchase);
    operations.add<Protocol::VerifyPurchase>(verifyPurchase);
    operations.add<Protocol::RewardPurchase>(rewardPurchase);
    operations.add<Protocol::GetTimePackageList>(offers);
    operations.add<Protocol::SaveTimePackage>(saveOffer);
    operations.add<Protocol::OpenTimePackages>(openOffers);
}

}  // namespace server
