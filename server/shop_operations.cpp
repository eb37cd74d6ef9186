/*
 * Answers what the shop has to offer at the moment of the call, straight from the tables; only the
 * golden pass comes from the player's own state. These operations change nothing for the player.
 * `addShopOperations` ties each one to its protocol number.
 */
#include "game/net/protocol/shop_records.h"
#include "game/tables/settings_records.h"
#include "game/tables/shop_records.h"
#include "server/operations.h"
#include "server/periods.h"

namespace server {

namespace {

constexpr std::pair<std::string_view, ShopType> kPackageTypes[] = {{"NormalPackage", ShopType::PackageNormal},
                                                                   {"MonthPackage", ShopType::PackageMonth},
                                                                   {"RankUpPackage", ShopType::PackageRankUp},
                                                                   {"GoldenPassPackage", ShopType::PackageGoldenPass}};

template <class Product>
void addProducts(Call& call, const char* table, const JShopInfo& tab, ShopType type, ResShopList& reply) {
    // Called for every running tab with each type in turn, and only the type that the tab names
    // gets past this line.
    if (tab.ShopType != engine::enumName(type)) return;
    // The tab's dates hold for all products of its group; the products are not asked for dates of
    // their own.
    for (const Product& product : call.tables.rows<Product>(table))
        if (product.GroupId == tab.GroupId) reply.shopList.push_back({static_cast<int>(type), product.Id});
}

ResponseResult shopList(Call& call, const ReqShopList&, ResShopList& reply) {
    for (const JShopInfo& tab : call.tables.rows<JShopInfo>("JShopInfo")) {
        if (!isRunning(tab, call.now)) continue;
        addProducts<JShopNormal>(call, "JShopNormal", tab, ShopType::Normal, reply);
        addProducts<JShopBlueCoin>(call, "JShopBlueCoin", tab, ShopType::BlueCoin, reply);
    }
    // Packages belong to no tab: each one brings its own dates and names its type. The name must
    // match an entry of `kPackageTypes` exactly, including case, or the package is not listed.
    for (const JPackage& package : call.tables.rows<JPackage>("JPackage"))
        for (const auto& [name, type] : kPackageTypes)
            if (package.PackageType == name && isRunning(package, call.now))
                reply.shopList.push_back({static_cast<int>(type), package.Id});
    return ResponseResult::OK;
}

ResponseResult gachaList(Call& call, const ReqGatchaList&, ResGatchaList& reply) {
    // Only the id is filled in; the other fields of the entry keep their defaults.
    for (const JGacha_ConfigData& draw : call.tables.rows<JGacha_ConfigData>("JGacha_Config"))
        if (isRunning(draw, call.now)) reply.gatchaList.push_back({.gatchaGroupId = draw.Id});
    return ResponseResult::OK;
}

ResponseResult advertisements(Call& call, const ReqAdvertisementInfo&, ResAdvertisementInfo& reply) {
    for (const JAdMobMainData& ad : call.tables.rows<JAdMobMainData>("JAdMobMain"))
        if (ad.IsUse) reply.advinfos.push_back({ad.Id, ad.AdMobContinuousViewCount, ad.AdMobMaxViewCycleCount});
    return ResponseResult::OK;
}

ResponseResult goldenPass(Call& call, const ReqGoldenPassInfo&, ResGoldenPassInfo& reply) {
    // An id of 0 means that no season runs for the player, and the list in the reply stays empty.
    if (const GoldenPass& pass = call.player.tasks.goldenPass; pass.id != 0) reply.goldenPasses = {pass};
    return ResponseResult::OK;
}

}  // namespace

void addShopOperations(Operations& operations) {
    operations.add<Protocol::ShopList>(shopList);
    // Has no function here, unlike the other four.
    operations.addEmpty<Protocol::GetTimePackageList>();
    operations.add<Protocol::GatchaList>(gachaList);
    operations.add<Protocol::AdvertisementInfo>(advertisements);
    operations.add<Protocol::GoldenPassInfo>(goldenPass);
}

}  // namespace server
