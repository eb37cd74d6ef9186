#pragma once

// The shops: what they offer, what is bought with goods, and the server's three steps of a purchase in the store.

#include "game/net/requests/answers.h"

namespace zorvane {

struct ResCheckPurchase;
struct ResSecretShopList;
struct ResSecretShopReset;
struct ResShopList;
struct ResVerifyPurchase;
struct SecretShopInfo;
struct ShopInfo;

namespace testPhotonServer {

void RequestShopList(OnStatusAndReply<ResShopList> done);
// The same, answered once the cross promotions have been asked for too.
void RequestShop(OnStatusAndReply<ResShopList> done);
// The packages of the list, without those of the golden pass. Does not call back after an error.
void PackageShopList(engine::Action<const std::vector<ShopInfo>&> done);
// Whether that page of the package shop still has something to buy.
bool IsPackageShopProductCheck(const std::vector<ShopInfo>& shopList, int packageId);

// Shop types travel as the numbers of ShopType, as the shop's list tells them.
void RequestShopBuyItem(int shopType, int shopId, int count, OnSuccess done);

void RequestCheckPurchase(std::string productId, int shopType, int shopId, OnResultAndReply<ResCheckPurchase> done);
void RequestVerifyPurchase(std::string inAppKey, std::string productId, int shopType, int shopId,
                           std::string purchaseToken, OnResultAndReply<ResVerifyPurchase> done);
// Shows what was bought.
void RequestRewardPurchase(std::string inAppKey, int shopType, int shopId, OnSuccess done);

void RequestSecretShopResetTime(OnStatus done);
void RequestSecretShopList(OnReply<ResSecretShopList> done);
void RequestSecretShopReset(OnReply<ResSecretShopReset> done);
// Answers the slot after the purchase.
void RequestSecretShopBuyItem(int index, OnReply<SecretShopInfo> done);

}  // namespace testPhotonServer

}  // namespace zorvane
