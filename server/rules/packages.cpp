#include "server/rules/packages.h"

#include "server/rules/periods.h"
#include "server/rules/rewards.h"

namespace server {

namespace {

template <class Row>
std::vector<Row> contentsOf(Call& call, const char* table, int packageId) {
    std::vector<Row> rows;
    if (const auto* package = call.tables.find<JPackage>("JPackage", packageId))
        for (const Row& row : call.tables.rows<Row>(table))
            if (row.PackageGroupId == package->PackageGroupId) rows.push_back(row);
    return rows;
}

void mailAll(Call& call, ActionType reason, int packageId, const ProductAmounts& products) {
    for (const ProductAmount& product : products)
        mail(call, reason, call.tables.find<JPackage>("JPackage", packageId)->PackageName, product);
}

void deliverDay(Call& call, PackageMonth& month) {
    if (month.remainRecvDay < 1) return;
    --month.remainRecvDay;
    for (const JPackageMonth& row : contentsOf<JPackageMonth>(call, "JPackageMonth", month.shopId))
        mailAll(call, ActionType::SHOP_BUY_PACKAGE_MONTH, month.shopId, row.dailyRewards());
}

void deliverSteps(Call& call, PackageRankUp& rankUp) {
    for (const JPackageRankUp& step : contentsOf<JPackageRankUp>(call, "JPackageRankUp", rankUp.shopId)) {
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
            return !contentsOf<JPackageMonth>(call, "JPackageMonth", id).empty();
        case ShopType::PackageRankUp:
            return !contentsOf<JPackageRankUp>(call, "JPackageRankUp", id).empty();
        case ShopType::PackageGoldenPass:
            return call.player.tasks.goldenPass.id != 0 &&
                   !contentsOf<JPackageGoldenPass>(call, "JPackageGoldenPass", id).empty();
        default:
            return !contentsOf<JPackageNormal>(call, "JPackageNormal", id).empty();
    }
}

void givePackage(Call& call, const JPackage& package, RewardDatabase& bundle) {
    ShopState& shop = call.player.shop;
    const int id = package.Id;
    switch (package.shopType()) {
        case ShopType::PackageMonth: {
            PackageMonth& month = findOrAdd(shop.months, &PackageMonth::shopId, id);
            for (const JPackageMonth& row : contentsOf<JPackageMonth>(call, "JPackageMonth", id)) {
                give(call, row.firstRewards(), bundle);
                month.remainRecvDay += row.RewardDayCount;
            }
            return deliverDay(call, month);
        }
        case ShopType::PackageRankUp:
            for (const JPackageRankUp& step : contentsOf<JPackageRankUp>(call, "JPackageRankUp", id))
                if (step.AccountLevel == 0) give(call, step.rewards(), bundle);
            return deliverSteps(call, findOrAdd(shop.rankUps, &PackageRankUp::shopId, id));
        case ShopType::PackageGoldenPass:
            call.player.tasks.goldenPass.isOpenHighReward = true;
            for (const auto& row : contentsOf<JPackageGoldenPass>(call, "JPackageGoldenPass", id))
                give(call, boughtWith(row), bundle);
            return;
        default:
            for (const auto& row : contentsOf<JPackageNormal>(call, "JPackageNormal", id))
                give(call, boughtWith(row), bundle);
    }
}

void deliverPackages(Call& call) {
    ShopState& shop = call.player.shop;
    if (renew(shop.monthsDelivered, Period::Day, call.now))
        for (PackageMonth& month : shop.months) deliverDay(call, month);
    for (PackageRankUp& rankUp : shop.rankUps) deliverSteps(call, rankUp);
}

}  // namespace server
