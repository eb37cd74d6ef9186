/*
 * Hands out what packages contain, partly into the reply's bundle and partly by mail. Monthly and
 * rank-up packages leave a record in the player's shop state, which `deliverPackages` works off
 * later, the former by days and the latter by account level. A purchase runs the same delivery at
 * once, so the first day and the levels already reached are mailed with it.
 */
#include "server/rules/packages.h"

#include "server/rules/periods.h"
#include "server/rules/rewards.h"

namespace server {

namespace {

// Rows belong to a group and not to a package, so packages of one group share their contents. An
// unknown package has none.
template <T table>
std::vector<RecordOf<table>> contentsOf(Call& call, int packageId) {
    std::vector<RecordOf<table>> rows;
    if (const auto* package = call.tables.find<T::JPackage>(packageId))
        for (const auto& row : call.tables.rows<table>())
            if (row.PackageGroupId == package->PackageGroupId) rows.push_back(row);
    return rows;
}

// The package must be in the table, as its name becomes the title. The callers see to that by
// looping over `contentsOf`, which is empty for an unknown one.
void mailAll(Call& call, ActionType reason, int packageId, const ProductAmounts& products) {
    for (const ProductAmount& product : products)
        mail(call, reason, call.tables.find<T::JPackage>(packageId)->PackageName, product);
}

// One call uses up one owed day, however many rows are mailed for it.
void deliverDay(Call& call, PackageMonth& month) {
    if (month.remainRecvDay < 1) return;
    --month.remainRecvDay;
    for (const JPackageMonth& row : contentsOf<T::JPackageMonth>(call, month.shopId))
        mailAll(call, ActionType::SHOP_BUY_PACKAGE_MONTH, month.shopId, row.dailyRewards());
}

// `lastRecvLevel` marks the highest step mailed so far. At mark 10 and account level 25, steps at
// 10, 20 and 30 mail only the one at 20, which becomes the mark. The rows must rise by level: a
// lower one after a higher one would be passed over.
void deliverSteps(Call& call, PackageRankUp& rankUp) {
    for (const JPackageRankUp& step : contentsOf<T::JPackageRankUp>(call, rankUp.shopId)) {
        if (step.AccountLevel <= rankUp.lastRecvLevel || step.AccountLevel > call.player.info.level) continue;
        rankUp.lastRecvLevel = step.AccountLevel;
        mailAll(call, ActionType::SHOP_BUY_PACKAGE_RANKUP, rankUp.shopId, step.rewards());
    }
}

}  // namespace

bool hasContents(Call& call, const JPackage& package) {
    const int id = package.Id;
    switch (package.shopType()) {
        case ShopType::PackageMonth:
            return !contentsOf<T::JPackageMonth>(call, id).empty();
        case ShopType::PackageRankUp:
            return !contentsOf<T::JPackageRankUp>(call, id).empty();
        case ShopType::PackageGoldenPass:
            return call.player.tasks.goldenPass.id != 0 && !contentsOf<T::JPackageGoldenPass>(call, id).empty();
        default:
            return !contentsOf<T::JPackageNormal>(call, id).empty();
    }
}

void givePackage(Call& call, const JPackage& package, RewardDatabase& bundle) {
    ShopState& shop = call.player.shop;
    const int id = package.Id;
    switch (package.shopType()) {
        case ShopType::PackageMonth: {
            PackageMonth& month = findOrAdd(shop.months, &PackageMonth::shopId, id);
            for (const JPackageMonth& row : contentsOf<T::JPackageMonth>(call, id)) {
                give(call, row.firstRewards(), bundle);
                // Buying again lengthens the same record: 5 days left and 30 new ones make 35, of
                // which the delivery below takes the first.
                month.remainRecvDay += row.RewardDayCount;
            }
            return deliverDay(call, month);
        }
        case ShopType::PackageRankUp:
            // Steps for level 0 are part of the purchase and go into the bundle; `deliverSteps`
            // passes them over, as they do not exceed a mark of 0.
            for (const JPackageRankUp& step : contentsOf<T::JPackageRankUp>(call, id))
                if (step.AccountLevel == 0) give(call, step.rewards(), bundle);
            return deliverSteps(call, findOrAdd(shop.rankUps, &PackageRankUp::shopId, id));
        case ShopType::PackageGoldenPass:
            call.player.tasks.goldenPass.isOpenHighReward = true;
            for (const auto& row : contentsOf<T::JPackageGoldenPass>(call, id)) give(call, boughtWith(row), bundle);
            return;
        default:
            for (const auto& row : contentsOf<T::JPackageNormal>(call, id)) give(call, boughtWith(row), bundle);
    }
}

void deliverPackages(Call& call) {
    ShopState& shop = call.player.shop;
    // One stamp serves all monthly packages, so each gives up one day at most per calendar day.
    // Rank-ups need no stamp, since their mark prevents a second delivery.
    if (renew(shop.monthsDelivered, Period::Day, call.now))
        for (PackageMonth& month : shop.months) deliverDay(call, month);
    for (PackageRankUp& rankUp : shop.rankUps) deliverSteps(call, rankUp);
}

}  // namespace server
