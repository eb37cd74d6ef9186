/*
 * Ties the names of the shop, advertisement, time package, draw and golden pass calls to their
 * request and reply records, so that code can refer to a call as Protocol::ShopList and the like.
 */
#pragma once

#include "game/net/protocol/operation.h"
#include "game/net/protocol/shop_records.h"

namespace zorvane {

// The list relies on records named Req and Res plus the operation. GachaTutorialRolling is bound
// by hand because it sends the ordinary ReqGatchaRolling.
OPERATIONS(GachaTutorialInfo, ShopList, ShopBuyItem, AdvertisementInfo, AdvertisementWatchStart, AdvertisementWatchEnd,
           GetTimePackageList, SaveTimePackage, OpenTimePackages, SecretShopList, SecretShopReset, SecretShopResetTime,
           SecretShopBuyItem, GatchaList, GatchaRolling, GachaTutorialConfirm, CheckPurchase, VerifyPurchase,
           RewardPurchase, GoldenPassInfo, GoldenPassReward, GoldenPassMissionReward, GoldenPassLevelUp)
OPERATION(GachaTutorialRolling, ReqGatchaRolling, ResGachaTutorialRolling)

}  // namespace zorvane
