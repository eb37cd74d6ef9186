/*
 * Holds the data carried by account, mail, buff and promotion messages. Each struct gives its
 * members default values and repeats them in FIELDS, together with its base, or void if it has
 * none; a new member has to be added in both places. Requests derive from ReqBase, so constructing
 * one copies the current thread's sessionToken, and it must therefore be built after log-in to
 * carry the new token. Messages with nothing of their own are aliases, which still give the
 * operation list a Req and a Res name to pair.
 */
#pragma once

// The account's life cycle, the player's header and goods, mail, buffs, coupons and promotions.

#include "game/net/protocol/base_records.h"
#include "game/net/protocol/payload_records.h"

namespace zorvane {

// Serves both the open mail in ResPostList and the past mail in ResPostHistory, so a change here
// alters both replies.
struct UserPost {
    int64_t postSn = 0;
    int actionType = 0;
    std::string messageTitle;  // a text key, or the text itself
    std::string messageDesc;   // a text key, or the text itself
    int productType = 0;
    int productId = 0;
    int productCount = 0;
    int status = 0;  // PostStatus
    int64_t expireTime = 0;
    int64_t updateTime = 0;
    FIELDS(UserPost, void, postSn, actionType, messageTitle, messageDesc, productType, productId, productCount, status,
           expireTime, updateTime)
};

struct GlobalBuffInfo {
    int64_t buffSn = 0;
    std::string title;
    std::string desc;
    int buffType = 0;
    // A whole number: 15 stands for 15 percent, and 12.5 percent cannot be expressed.
    int buffValue = 0;  // percent
    int64_t startTime = 0;
    int64_t endTime = 0;
    FIELDS(GlobalBuffInfo, void, buffSn, title, desc, buffType, buffValue, startTime, endTime)
};

struct CrossPromotion {
    std::string promotionId;
    std::string URL;
    int watchingCount = 0;
    int maxCount = 0;
    int64_t startTime = 0;
    int64_t endTime = 0;
    int64_t nextInitTime = 0;
    FIELDS(CrossPromotion, void, promotionId, URL, watchingCount, maxCount, startTime, endTime, nextInitTime)
};

struct ReqAccountCheck : ReqBase {
    int accountType = 0;
    std::string ludoviaKey;
    std::string userId;
    FIELDS(ReqAccountCheck, ReqBase, accountType, ludoviaKey, userId)
};

struct ResAccountCheck {
    std::string userKey;
    FIELDS(ResAccountCheck, void, userKey)
};

// Usually built before any log-in, when sessionToken has no value; the inherited userToken is then
// absent, not an empty string.
struct ReqAccountCreate : ReqBase {
    int accountType = 0;
    std::string ludoviaKey;
    std::string userId;
    std::string name;
    int providerType = 0;
    int osType = 0;
    std::string osVersion;
    std::string deviceId;
    std::string fcmId;
    std::string advId;
    FIELDS(ReqAccountCreate, ReqBase, accountType, ludoviaKey, userId, name, providerType, osType, osVersion, deviceId,
           fcmId, advId)
};

// Gives a userKey but no userToken, so ReqAccountLogin has to follow with that key before requests
// can carry a session token.
struct ResAccountCreate {
    std::string userKey;
    FIELDS(ResAccountCreate, void, userKey)
};

struct ReqAccountLogin : ReqBase {
    std::string userKey;
    std::string deviceId;
    FIELDS(ReqAccountLogin, ReqBase, userKey, deviceId)
};

struct ResAccountLogin {
    // The value that belongs in sessionToken. Requests constructed before it is stored there keep
    // the old token or none, since the copy is made at construction.
    std::string userToken;
    int banReason = 0;
    int64_t banStartTime = 0;
    int64_t banExpireTime = 0;
    std::string friendCode;
    int64_t serverNowTime = 0;
    FIELDS(ResAccountLogin, void, userToken, banReason, banStartTime, banExpireTime, friendCode, serverNowTime)
};

struct ReqPlugLogIn : ReqBase {
    std::string userKey;
    std::string accessToken;
    int accountType = 0;
    std::string token;
    int providerType = 0;
    FIELDS(ReqPlugLogIn, ReqBase, userKey, accessToken, accountType, token, providerType)
};

// Unlike ResAccountLogin, this reply has no userToken, so sessionToken cannot be renewed from it.
struct ResPlugLogIn {
    int banReason = 0;
    int64_t banStartTime = 0;
    int64_t banExpireTime = 0;
    std::string friendCode;
    // Nested, where ResAccountLogin has a plain number, so that a missing time can be told from a
    // time of 0.
    engine::Nested<int64_t> serverNowTime;  // none: the device's time stands in
    FIELDS(ResPlugLogIn, void, banReason, banStartTime, banExpireTime, friendCode, serverNowTime)
};

using ReqAccountLinkList = ReqBase;

struct ResAccountLinkList {
    std::vector<int> linkedAccountTypes;
    FIELDS(ResAccountLinkList, void, linkedAccountTypes)
};

struct ReqAccountLink : ReqBase {
    int accountType = 0;
    std::string ludoviaKey;
    std::string userId;
    FIELDS(ReqAccountLink, ReqBase, accountType, ludoviaKey, userId)
};

struct ResAccountLink {
    // Starts as false, so a reply that does not set it reads as a failed link. Test it before
    // giving the three members below a meaning.
    bool linkSuccess = false;
    std::string userKey;  // of the other account that owns the sign-in, if it could not be linked
    std::string name;
    int level = 0;
    FIELDS(ResAccountLink, void, linkSuccess, userKey, name, level)
};

using ReqAccountUnlink = ReqBase;

struct ResAccountUnlink {
    std::string userKey;
    FIELDS(ResAccountUnlink, void, userKey)
};

using ReqUserInfo = ReqBase;

struct ResUserInfo {
    std::string name;
    int level = 0;
    int exp = 0;
    int teamMark = 0;
    // The ExpandCount members count expansions, not slots; the record holds no slot totals.
    int characterSlotExpandCount = 0;
    int inventorySlotExpandCount = 0;
    int characterLockerSlotExpandCount = 0;
    int equipLockerSlotExpandCount = 0;
    int teamslotExpandCount = 0;
    int maxFriend = 0;
    int maxShoes = 0;
    int64_t shoesUpTime = 0;
    int selectTeam = 0;
    int64_t loginTime = 0;
    int64_t logoutTime = 0;
    std::string friendCode;
    int tutorialStep = 0;
    int ticketSlotExpandCount = 0;
    int changeNameCount = 0;
    bool characterLock = false;
    bool equipLock = false;
    FIELDS(ResUserInfo, void, name, level, exp, teamMark, characterSlotExpandCount, inventorySlotExpandCount,
           characterLockerSlotExpandCount, equipLockerSlotExpandCount, teamslotExpandCount, maxFriend, maxShoes,
           shoesUpTime, selectTeam, loginTime, logoutTime, friendCode, tutorialStep, ticketSlotExpandCount,
           changeNameCount, characterLock, equipLock)
};

using ReqGoodsInfo = ReqBase;

struct ResGoodsInfo {
    std::vector<UserGoods> goodsList;
    FIELDS(ResGoodsInfo, void, goodsList)
};

struct ReqTutorialInfoSave : ReqBase {
    // The step itself, not an increment, in the same form as ResUserInfo::tutorialStep.
    int tutorialStep = 0;
    FIELDS(ReqTutorialInfoSave, ReqBase, tutorialStep)
};

using ResTutorialInfoSave = ResEmpty;

struct ReqPushTokenUpdate : ReqBase {
    std::string fcmToken;
    FIELDS(ReqPushTokenUpdate, ReqBase, fcmToken)
};

using ResPushTokenUpdate = ResEmpty;

struct ReqAdvIdUpdate : ReqBase {
    std::string advId;
    FIELDS(ReqAdvIdUpdate, ReqBase, advId)
};

using ResAdvIdUpdate = ResEmpty;
using ReqPostList = ReqBase;

struct ResPostList {
    std::vector<UserPost> postList;
    // Do not work this out from postList.size(): a list of 50 with a count of 80 is a valid reply.
    int canReceivePostCount = 0;  // the list may hold fewer
    FIELDS(ResPostList, void, postList, canReceivePostCount)
};

struct ReqPostReceive : ReqBase {
    std::vector<int64_t> postSnList;
    FIELDS(ReqPostReceive, ReqBase, postSnList)
};

struct ResPostReceive {
    // The reply has its own list of mail to drop, so removals should follow it and not the
    // postSnList that was asked for.
    std::vector<int64_t> delPostList;
    RewardDatabase rewardDatabase;
    FIELDS(ResPostReceive, void, delPostList, rewardDatabase)
};

using ReqPostHistory = ReqBase;

struct ResPostHistory {
    std::vector<UserPost> postHistoryList;
    FIELDS(ResPostHistory, void, postHistoryList)
};

using ReqUserBuffList = ReqBase;

struct ResUserBuffList {
    std::vector<UserBuffInfo> buffList;
    FIELDS(ResUserBuffList, void, buffList)
};

// Arrives as an event.
struct ResGlobalBuffList {
    // No request of this name exists and account_operations.h has no entry for it, so a client
    // cannot ask for the list again through that table.
    std::vector<GlobalBuffInfo> buffList;
    FIELDS(ResGlobalBuffList, void, buffList)
};

using ReqGlobalDropEventInfo = ReqBase;

// Has room for one event and no flag for having none; a record that nothing fills keeps a span
// from 0 to 0.
struct ResGlobalDropEventInfo {
    int64_t startTime = 0;
    int64_t endTime = 0;
    int dropGoodsId = 0;
    int dropSubItemId = 0;
    FIELDS(ResGlobalDropEventInfo, void, startTime, endTime, dropGoodsId, dropSubItemId)
};

// ResCoupon is ResEmpty, so a successful reply does not say what the coupon gave; the client has
// to learn that from another message.
struct ReqCoupon : ReqBase {
    std::string coupon;
    FIELDS(ReqCoupon, ReqBase, coupon)
};

using ResCoupon = ResEmpty;
using ReqCrossPromotionInfo = ReqBase;

struct ResCrossPromotionInfo {
    std::vector<CrossPromotion> globalCrossPromotion;
    FIELDS(ResCrossPromotionInfo, void, globalCrossPromotion)
};

struct ReqCrossPromotionReward : ReqBase {
    std::string promotionId;
    FIELDS(ReqCrossPromotionReward, ReqBase, promotionId)
};

struct ResCrossPromotionReward {
    // May be absent, so test it before use; rewardDatabase is a plain member and is there in every
    // reply.
    engine::Nested<CrossPromotion> promotion;
    RewardDatabase rewardDatabase;
    FIELDS(ResCrossPromotionReward, void, promotion, rewardDatabase)
};

}  // namespace zorvane
