/*
 * Pays players for watching advertisements and for visiting a promoted page. The player's shop
 * holds the state: the views left per placement, the placement being watched and the day's visits.
 * A view takes two requests in order: watchStart notes the placement, then watchEnd counts it down
 * and gives the reward. The daily counts are renewed on access by placements and visitsToday, so
 * handlers reach them through these two.
 */
#include "game/net/protocol/account_operations.h"
#include "game/net/protocol/shop_operations.h"
#include "game/tables/item_records.h"
#include "game/tables/settings_records.h"
#include "server/rules/goods.h"
#include "server/rules/periods.h"
#include "server/rules/rewards.h"

namespace server {

namespace {

using enum ResponseResult;

// The one page that this server promotes.
constexpr const char *kPromotion = "more_games", *kPromotedPage = "https://localhost/more-games";
constexpr int kVisitsADay = 2, kGoldForVisit = 500;

// Each day begins with all runs of every placement.
std::vector<AdvertisementInfo>& placements(Call& call) {
    ShopState& shop = call.player.shop;
    // Until the next renewal the stored list is used as it is, so a change in the table reaches
    // the player with the new day.
    if (!renew(shop.adsRenewed, Period::Day, call.now)) return shop.ads;
    shop.ads.clear();
    for (const JAdMobMainData& row : call.tables.rows<T::JAdMobMain>())
        if (row.IsUse) shop.ads.push_back({row.Id, row.AdMobContinuousViewCount, row.AdMobMaxViewCycleCount});
    return shop.ads;
}

// The sub item itself, unless it opens a group.
ProductAmount drawReward(Call& call, const JAdMobMainData& placement) {
    const auto* item = call.tables.find<T::JItem_Sub>(placement.AdMobRewardId);
    // UseValue names the reward group. Without an item or a matching row all weights are 0,
    // nothing is drawn, and the sub item itself is the reward.
    const auto weight = [item](const auto& row) { return item && row.GroupId == item->UseValue ? row.ItemRatio : 0; };
    const auto* drawn = drawRowBy(call.random, call.tables.rows<T::JAdMobReward>(), weight);
    if (!drawn) return {ProductType::SUB_ITEM, placement.AdMobRewardId, 1};
    return {ProductType(drawn->Type), drawn->ItemId, drawn->ItemCount};
}

ResponseResult list(Call& call, const ReqAdvertisementInfo&, ResAdvertisementInfo& reply) {
    reply.advinfos = placements(call);
    return OK;
}

ResponseResult watchStart(Call& call, const ReqAdvertisementWatchStart& request, ResAdvertisementWatchStart&) {
    const AdvertisementInfo* ad = findBy(placements(call), &AdvertisementInfo::adMobId, request.admobId);
    if (!ad || ad->dayRemainCount < 1 || call.now < ad->nextInitTime) return NOT_ENOUGH_ADV_WATCHING_COUNT;
    call.player.shop.watching = request.admobId;
    return OK;
}

ResponseResult watchEnd(Call& call, const ReqAdvertisementWatchEnd& request, ResAdvertisementWatchEnd& reply) {
    AdvertisementInfo* ad = findBy(placements(call), &AdvertisementInfo::adMobId, request.admobId);
    const auto* row = call.tables.find<T::JAdMobMain>(request.admobId);
    // The exchange clears the mark, so one watchStart pays for one watchEnd.
    if (!ad || !row || std::exchange(call.player.shop.watching, 0) != request.admobId) return NO_WATCHING_ADVERTISEMENT;
    // With 3 views in a row and 2 cycles a day, the third view refills the 3, leaves 1 cycle and
    // starts the cooldown in seconds. The sixth leaves 0 cycles and closes the placement until the
    // day ends.
    if (--ad->continuousRemainCount < 1) {
        ad->continuousRemainCount = row->AdMobContinuousViewCount;
        ad->nextInitTime = --ad->dayRemainCount > 0 ? call.now + row->AdMobResetCoolTime * engine::oneSecond.count
                                                    : endOf(Period::Day, call.now);
    }
    reply.advinfo = *ad;
    give(call, drawReward(call, *row), reply.rewardDatabase);
    return OK;
}

// Answers a reference, so that visit can count up the stored number after the daily reset.
int& visitsToday(Call& call) {
    ShopState& shop = call.player.shop;
    if (renew(shop.visitsBegun, Period::Day, call.now)) shop.visits = 0;
    return shop.visits;
}

CrossPromotion promotion(Call& call) {
    return {.promotionId = kPromotion,
            .URL = kPromotedPage,
            .watchingCount = visitsToday(call),
            .maxCount = kVisitsADay,
            .endTime = std::numeric_limits<int64_t>::max(),
            .nextInitTime = endOf(Period::Day, call.now)};
}

ResponseResult promotions(Call& call, const ReqCrossPromotionInfo&, ResCrossPromotionInfo& reply) {
    reply.globalCrossPromotion = {promotion(call)};
    return OK;
}

ResponseResult visit(Call& call, const ReqCrossPromotionReward& request, ResCrossPromotionReward& reply) {
    if (request.promotionId != kPromotion) return INVALID_PACKET_DATA;
    // Counts first and compares afterwards: visits 1 and 2 are paid, the third is refused. The
    // promotion answered below therefore includes this visit.
    if (++visitsToday(call) > kVisitsADay) return NOT_ENOUGH_ADV_WATCHING_COUNT;
    reply.promotion = promotion(call);
    give(call, {ProductType::GOODS, kGold, kGoldForVisit}, reply.rewardDatabase);
    return OK;
}

}  // namespace

void addAdvertisementOperations(Operations& operations) {
    operations.add<Protocol::AdvertisementInfo>(list);
    operations.add<Protocol::AdvertisementWatchStart>(watchStart);
    operations.add<Protocol::AdvertisementWatchEnd>(watchEnd);
    operations.add<Protocol::CrossPromotionInfo>(promotions);
    operations.add<Protocol::CrossPromotionReward>(visit);
}

}  // namespace server
