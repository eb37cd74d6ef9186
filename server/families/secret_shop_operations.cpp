#include "game/net/protocol/shop_operations.h"
#include "game/tables/offer_rules.h"
#include "server/operations.h"
#include "server/rules/goods.h"
#include "server/rules/rewards.h"
#include "server/rules/rows.h"

namespace server {
namespace {

using enum ResponseResult;

// From the goods of the shop's level and those below, none of them twice.
void drawOffer(Call& call) {
    const auto& rules = globalRules(call.tables);
    const int level = secretShopLevel(call.player.info.level, call.tables.rows<T::JSecretShopLevel>().size(),
                                      [&](int id) { return call.tables.find<T::JSecretShopLevel>(id); });
    ResSecretShopList& offer = call.player.secretShop;
    offer = {.resetTime = call.now + rules.SecretShopResetTime * engine::oneSecond.count};
    const auto weight = [&](const JSecretShopListData& row) {
        return row.SecretShopLevel <= level && !findBy(offer.shopList, &SecretShopInfo::shopId, row.Id) ? row.Ratio : 0;
    };
    for (int slot = 0; slot < rules.SecretShopCount; ++slot)
        if (const auto* row = drawRowBy(call.random, call.tables.rows<T::JSecretShopList>(), weight))
            offer.shopList.push_back({slot, row->Id});
}

ResponseResult list(Call& call, const ReqSecretShopList&, ResSecretShopList& reply) {
    if (call.player.secretShop.resetTime <= call.now) drawOffer(call);
    reply = call.player.secretShop;
    return OK;
}

ResponseResult resetTime(Call& call, const ReqSecretShopResetTime&, ResSecretShopResetTime& reply) {
    reply.resetTime = call.player.secretShop.resetTime;
    return OK;
}

ResponseResult renewOffer(Call& call, const ReqSecretShopReset&, ResSecretShopReset& reply) {
    drawOffer(call);
    reply = {.resetTime = call.player.secretShop.resetTime, .shopList = call.player.secretShop.shopList};
    const int cost = globalRules(call.tables).SecretShopResetCost;
    return pay(call, static_cast<int>(GoodsId::BLUE_GEM), cost, reply.updateGoods);
}

// An offer whose time is up is not renewed here: the player would buy what they have not seen.
ResponseResult buy(Call& call, const ReqSecretShopBuyItem& request, ResSecretShopBuyItem& reply) {
    ResSecretShopList& offer = call.player.secretShop;
    SecretShopInfo* slot = findBy(offer.shopList, &SecretShopInfo::shopIndex, request.shopIndex);
    const auto* row = slot ? call.tables.find<T::JSecretShopList>(slot->shopId) : nullptr;
    if (!row || offer.resetTime <= call.now) return NOT_FOUND_SECRET_SHOP_INFO;
    if (row->BuyMaxCount > 0 && slot->buyCount >= row->BuyMaxCount) return CANT_BUY_MAXCOUNT;
    RewardDatabase& bundle = reply.rewardDatabase;
    if (const auto result = pay(call, row->PriceGoodsId, row->PriceGoodsCount, bundle.goodsList); result != OK)
        return result;
    give(call, {ProductType(row->BuyProductType), row->BuyItemId, row->BuyItemCount}, bundle);
    ++slot->buyCount;
    reply.shopInfo = *slot;
    return OK;
}

}  // namespace

void addSecretShopOperations(Operations& operations) {
    operations.add<Protocol::SecretShopList>(list);
    operations.add<Protocol::SecretShopResetTime>(resetTime);
    operations.add<Protocol::SecretShopReset>(renewOffer);
    operations.add<Protocol::SecretShopBuyItem>(buy);
}

}  // namespace server
