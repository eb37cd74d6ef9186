/*
 * Defines the messages exchanged for shops, advertisements, time packages, draws and the golden
 * pass. Small row records such as ShopInfo or GoldenPass come first, and the replies carry them in
 * lists or, for a single changed row, in an engine::Nested that can be empty. Requests build on
 * ReqBase, and calls with nothing to add use it directly through an alias. A purchase runs through
 * three calls tied together by inAppKey: the check answers the key, the verification sends it back
 * with the store's purchaseToken, and the reward call redeems it.
 */
#pragma once

// Shops, purchases, advertisements, time packages, draws and the golden pass.

#include "game/net/protocol/base_records.h"
#include "game/net/protocol/payload_records.h"

namespace zorvane {

// The side story shop list (ResSubStoryShopList) is made of these rows too, so a change here
// reaches both shops.
struct ShopInfo {
    int shopType = 0;
    int shopId = 0;
    int buyCount = 0;
    FIELDS(ShopInfo, void, shopType, shopId, buyCount)
};

// Comes with the whole shop list and again with the reply to a rewarded purchase, so both replies
// have to be read to keep a held copy up to date.
struct PackageMonth {
    int shopId = 0;
    int remainRecvDay = 0;
    FIELDS(PackageMonth, void, shopId, remainRecvDay)
};

struct PackageRankUp {
    int shopId = 0;
    int lastRecvLevel = 0;  // account level whose step was delivered last
    FIELDS(PackageRankUp, void, shopId, lastRecvLevel)
};

struct Gatcha {
    int gatchaGroupId = 0;
    int mileageCount = 0;  // draws since the last mileage bonus
    FIELDS(Gatcha, void, gatchaGroupId, mileageCount)
};

struct SecretShopInfo {
    // The default is -1 where the ids start at 0, so a record that was never filled cannot be
    // taken for index 0.
    int shopIndex = -1;  // the slot
    int shopId = 0;
    int buyCount = 0;
    FIELDS(SecretShopInfo, void, shopIndex, shopId, buyCount)
};

struct TimePackage {
    int id = 0;
    int64_t startTime = 0;  // 0: not started
    FIELDS(TimePackage, void, id, startTime)
};

// Kept in account().admobData and matched there by adMobId. A finished view replaces the whole
// held row with the one from the reply, so a member added here is refreshed along with the counts.
struct AdvertisementInfo {
    int adMobId = 0;
    int continuousRemainCount = 0;  // views left in this run
    int dayRemainCount = 0;         // runs left today
    int64_t nextInitTime = 0;
    FIELDS(AdvertisementInfo, void, adMobId, continuousRemainCount, dayRemainCount, nextInitTime)
};

// One id holds two independent flags, one for the normal and one for the high reward.
// ReqGoldenPassReward mirrors this with two id lists, so the same id can stand in either or in
// both.
struct GoldenPassReward {
    int id = 0;
    int rewardLevel = 0;
    bool reward = false;
    bool highReward = false;
    FIELDS(GoldenPassReward, void, id, rewardLevel, reward, highReward)
};

struct GoldenPassMission {
    // Repeated in the mission itself because ResGoldenPassMissionList sends missions without a
    // GoldenPass around them.
    int goldenPassId = 0;
    int missionId = 0;
    int missionType = 0;
    int missionCount = 0;
    bool missionReward = false;
    FIELDS(GoldenPassMission, void, goldenPassId, missionId, missionType, missionCount, missionReward)
};

// The replies to a reward claim, a mission claim and a level-up all return this record with both
// its lists, so the caller can replace its copy instead of working out what changed.
struct GoldenPass {
    int id = 0;
    int exp = 0;
    bool isOpenHighReward = false;
    std::vector<GoldenPassReward> goldenPassRewards;
    std::vector<GoldenPassMission> goldenPassMissions;
    FIELDS(GoldenPass, void, id, exp, isOpenHighReward, goldenPassRewards, goldenPassMissions)
};

struct ReqShopList : ReqBase {
    int providerType = 0;
    FIELDS(ReqShopList, ReqBase, providerType)
};

struct ResShopList {
    std::vector<ShopInfo> shopList;
    std::vector<PackageMonth> packageMonthList;
    std::vector<PackageRankUp> packageRankList;
    FIELDS(ResShopList, void, shopList, packageMonthList, packageRankList)
};

struct ReqShopBuyItem : ReqBase {
    int providerType = 0;
    int shopType = 0;
    int shopId = 0;
    // Starts at 1, so a request that leaves it alone asks for one piece. With 5 set, one message
    // asks for five.
    int itemCount = 1;
    FIELDS(ReqShopBuyItem, ReqBase, providerType, shopType, shopId, itemCount)
};

using ResShopBuyItem = ResReward;
using ReqAdvertisementInfo = ReqBase;

// RequestAdvertisementInfo copies this list over the account's held one, and with no reply it
// stores an empty list instead.
struct ResAdvertisementInfo {
    std::vector<AdvertisementInfo> advinfos;
    FIELDS(ResAdvertisementInfo, void, advinfos)
};

// Filled by name at the call, as in {.admobId = ad.adMobId}. That needs an aggregate, so a
// constructor added here would stop those calls from compiling. Note the different spelling of the
// member in AdvertisementInfo. The end of a view sends this same record through an alias.
struct ReqAdvertisementWatchStart : ReqBase {
    int admobId = 0;
    FIELDS(ReqAdvertisementWatchStart, ReqBase, admobId)
};

using ResAdvertisementWatchStart = ResEmpty;
using ReqAdvertisementWatchEnd = ReqAdvertisementWatchStart;

struct ResAdvertisementWatchEnd {
    RewardDatabase rewardDatabase;
    // May be empty, so test it before reading through it. RequestAdvertisementWatchEnd does so
    // before it compares adMobId.
    engine::Nested<AdvertisementInfo> advinfo;
    FIELDS(ResAdvertisementWatchEnd, void, rewardDatabase, advinfo)
};

using ReqGetTimePackageList = ReqBase;

struct ResGetTimePackageList {
    std::vector<TimePackage> timePackages;
    FIELDS(ResGetTimePackageList, void, timePackages)
};

struct ReqSaveTimePackage : ReqBase {
    int timePackageId = 0;
    FIELDS(ReqSaveTimePackage, ReqBase, timePackageId)
};

using ResSaveTimePackage = ResEmpty;

// Opening takes several packages in one message, whereas ReqSaveTimePackage names a single one.
struct ReqOpenTimePackages : ReqBase {
    std::vector<int> timePackageIds;
    FIELDS(ReqOpenTimePackages, ReqBase, timePackageIds)
};

using ResOpenTimePackages = ResEmpty;
using ReqSecretShopList = ReqBase;

struct ResSecretShopList {
    int64_t resetTime = 0;
    std::vector<SecretShopInfo> shopList;
    FIELDS(ResSecretShopList, void, resetTime, shopList)
};

using ReqSecretShopReset = ReqBase;

// Brings the new slots and the new reset time together with the changed goods, so the screen can
// be redrawn without asking for the list again.
struct ResSecretShopReset {
    int64_t resetTime = 0;
    engine::Nested<UserGoods> updateGoods;
    std::vector<SecretShopInfo> shopList;
    FIELDS(ResSecretShopReset, void, resetTime, updateGoods, shopList)
};

using ReqSecretShopResetTime = ReqBase;

struct ResSecretShopResetTime {
    int64_t resetTime = 0;
    FIELDS(ResSecretShopResetTime, void, resetTime)
};

struct ReqSecretShopBuyItem : ReqBase {
    // The slot alone identifies the purchase and no shopId is sent, so the index has to come from
    // the list that is current. The default of -1 has to be overwritten.
    int shopIndex = -1;
    FIELDS(ReqSecretShopBuyItem, ReqBase, shopIndex)
};

struct ResSecretShopBuyItem {
    engine::Nested<SecretShopInfo> shopInfo;
    RewardDatabase rewardDatabase;
    FIELDS(ResSecretShopBuyItem, void, shopInfo, rewardDatabase)
};

using ReqGachaTutorialInfo = ReqBase;

// ResGachaTutorialRolling is an alias of this record, so the info call and the tutorial draw
// answer with the same members, and a field added for one appears in the other.
struct ResGachaTutorialInfo {
    int ResetCount = 0;
    std::vector<int> CharacterId;
    FIELDS(ResGachaTutorialInfo, void, ResetCount, CharacterId)
};

using ReqGatchaList = ReqBase;

struct ResGatchaList {
    std::vector<Gatcha> gatchaList;
    FIELDS(ResGatchaList, void, gatchaList)
};

struct ReqGatchaRolling : ReqBase {
    int gatchaId = 0;
    // Starts at 0, unlike ReqShopBuyItem::itemCount, so the caller has to set the number of draws.
    int gatchaCount = 0;
    FIELDS(ReqGatchaRolling, ReqBase, gatchaId, gatchaCount)
};

struct ResGatchaRolling {
    // One group's row, not the list that ResGatchaList has: a caller that holds the list looks up
    // gatchaGroupId and replaces that entry.
    engine::Nested<Gatcha> gatchaInfo;
    RewardDatabase rewardDatabase;
    std::vector<UserGoods> updateGoodsList;
    std::vector<int> resultIds;
    FIELDS(ResGatchaRolling, void, gatchaInfo, rewardDatabase, updateGoodsList, resultIds)
};

using ResGachaTutorialRolling = ResGachaTutorialInfo;
using ReqGachaTutorialConfirm = ReqBase;
using ResGachaTutorialConfirm = ResReward;

struct ReqCheckPurchase : ReqBase {
    int providerType = 0;
    std::string productId;
    int shopType = 0;
    int shopId = 0;
    FIELDS(ReqCheckPurchase, ReqBase, providerType, productId, shopType, shopId)
};

struct ResCheckPurchase {
    // The key that links the later steps: ReqVerifyPurchase and ReqRewardPurchase both carry it,
    // so it must be kept until the reward has arrived.
    std::string inAppKey;
    int providerType = 0;
    std::string productId;
    int shopType = 0;
    int shopId = 0;
    int state = 0;
    FIELDS(ResCheckPurchase, void, inAppKey, providerType, productId, shopType, shopId, state)
};

struct ReqVerifyPurchase : ReqBase {
    std::string inAppKey;
    int providerType = 0;
    std::string productId;
    int shopType = 0;
    int shopId = 0;
    std::string purchaseToken;
    FIELDS(ReqVerifyPurchase, ReqBase, inAppKey, providerType, productId, shopType, shopId, purchaseToken)
};

// Inherits the members of the check's reply. FIELDS names ResCheckPurchase as the base and
// therefore lists just the one new member.
struct ResVerifyPurchase : ResCheckPurchase {
    std::string orderId;
    FIELDS(ResVerifyPurchase, ResCheckPurchase, orderId)
};

// shopId is declared before shopType here, the other way round than in the check and verify
// records. Designated initializers must follow the declaration order, so a call copied from those
// needs its members swapped.
struct ReqRewardPurchase : ReqBase {
    int shopId = 0;
    int shopType = 0;
    std::string inAppKey;
    FIELDS(ReqRewardPurchase, ReqBase, shopId, shopType, inAppKey)
};

struct ResRewardPurchase {
    RewardDatabase rewardDatabase;
    std::vector<PackageMonth> packageMonthList;
    std::vector<PackageRankUp> packageRankList;
    FIELDS(ResRewardPurchase, void, rewardDatabase, packageMonthList, packageRankList)
};

using ReqGoldenPassInfo = ReqBase;

struct ResGoldenPassInfo {
    std::vector<GoldenPass> goldenPasses;
    FIELDS(ResGoldenPassInfo, void, goldenPasses)
};

struct ReqGoldenPassReward : ReqBase {
    int goldenPassId = 0;
    // Ids from GoldenPass::goldenPassRewards. Normal and high claims travel in separate lists, so
    // the id alone does not say which reward is meant.
    std::vector<int> rewardIds;
    std::vector<int> highRewardIds;
    FIELDS(ReqGoldenPassReward, ReqBase, goldenPassId, rewardIds, highRewardIds)
};

struct ResGoldenPassReward {
    engine::Nested<GoldenPass> goldenPass;
    RewardDatabase rewardDatabase;
    FIELDS(ResGoldenPassReward, void, goldenPass, rewardDatabase)
};

struct ReqGoldenPassMissionReward : ReqBase {
    int goldenPassId = 0;
    std::vector<int> missionIds;
    FIELDS(ReqGoldenPassMissionReward, ReqBase, goldenPassId, missionIds)
};

struct ResGoldenPassMissionReward {
    engine::Nested<GoldenPass> goldenPass;
    FIELDS(ResGoldenPassMissionReward, void, goldenPass)
};

struct ReqGoldenPassLevelUp : ReqBase {
    int goldenPassId = 0;
    FIELDS(ReqGoldenPassLevelUp, ReqBase, goldenPassId)
};

// Both parts can be empty independently of each other, so test each one on its own before applying
// it.
struct ResGoldenPassLevelUp {
    engine::Nested<GoldenPass> goldenPass;
    engine::Nested<UserGoods> updateGoods;
    FIELDS(ResGoldenPassLevelUp, void, goldenPass, updateGoods)
};

// Arrives as an event.
struct ResGoldenPassMissionList {
    // A flat list with no pass around it: use each entry's goldenPassId to find the pass that it
    // belongs to.
    std::vector<GoldenPassMission> missionList;
    FIELDS(ResGoldenPassMissionList, void, missionList)
};

}  // namespace zorvane
