// What a player does to the account itself: its name, its sign-ins, its coupons and its settings.

#include "engine/base/text.h"
#include "game/net/protocol/account_operations.h"
#include "game/net/protocol/character_operations.h"
#include "game/net/protocol/equipment_operations.h"
#include "game/tables/rename_price.h"
#include "game/tables/shop_records.h"
#include "server/rules/goods.h"
#include "server/rules/rewards.h"
#include "server/rules/rows.h"

namespace server {
namespace {

ResponseResult rename(Call& call, const ReqChangeTeamName& request, ResChangeTeamName& reply) {
    if (const auto result = judgeName(request.newTeamName, kLongestTeamName); result != ResponseResult::OK)
        return result;
    const auto& rules = globalRules(call.tables);
    ResUserInfo& info = call.player.info;
    const int64_t price = renamePrice(rules, info.changeNameCount);
    info.name = request.newTeamName;
    reply.changeCount = ++info.changeNameCount;
    return pay(call, rules.NickNameChangeGoodsId, price, reply.goodsList);
}

// The request proves nothing about the sign-in. So it never leads to another account, and the link opens none: the
// device keeps the account's own key.
ResponseResult link(Call& call, const ReqAccountLink& request, ResAccountLink& reply) {
    using enum AccountType;
    const auto type = static_cast<AccountType>(request.accountType);
    if (type != FACEBOOK && type != GOOGLE_PLUS && type != APPLE_GAMECENTER && type != APPLE_ID)
        return ResponseResult::NOT_SUPPORT_ACCOUNT_LINK;
    if (findBy(call.player.signIns, &SignIn::accountType, request.accountType))
        return ResponseResult::ALREADY_LINK_SAME_ACCOUNT;
    call.player.signIns.push_back({request.accountType});
    reply = {true, call.userKey, call.player.info.name, call.player.info.level};
    return ResponseResult::OK;
}

ResponseResult unlink(Call& call, const ReqAccountUnlink&, ResAccountUnlink& reply) {
    std::vector<SignIn>& signIns = call.player.signIns;
    if (!signIns.empty()) signIns.resize(1);  // the one that the account was made with
    reply.userKey = call.userKey;
    return ResponseResult::OK;
}

// A coupon's name is its code, and each player may use it `MaxCount` times.
ResponseResult redeem(Call& call, const ReqCoupon& request, ResCoupon&) {
    for (const JCouponData& coupon : call.tables.rows<T::JCoupon>()) {
        if (!engine::equalIgnoringCase(coupon.CouponName, request.coupon)) continue;
        if (std::ranges::count(call.player.coupons, coupon.Id) >= coupon.MaxCount)
            return coupon.MaxCount > 1 ? ResponseResult::ALREADY_USED_COUPON_MAX_COUNT
                                       : ResponseResult::ALREADY_USED_COUPON;
        call.player.coupons.push_back(coupon.Id);
        const size_t gifts =
            std::min({coupon.RewardProductType.size(), coupon.RewardItemId.size(), coupon.RewardItemCount.size()});
        for (size_t i = 0; i < gifts; ++i)
            mail(call, ActionType::COUPON_REWARD, coupon.CouponDesc,
                 {ProductType(coupon.RewardProductType[i]), coupon.RewardItemId[i], coupon.RewardItemCount[i]});
        return ResponseResult::OK;
    }
    return ResponseResult::INVALID_COUPON_SERIAL;
}

ResponseResult saveDropLocks(Call& call, const ReqSaveDropLockOption& request, ResSaveDropLockOption&) {
    call.player.info.characterLock = request.characterLock;
    call.player.info.equipLock = request.equipLock;
    return ResponseResult::OK;
}

}  // namespace

void addOptionOperations(Operations& operations) {
    operations.add<Protocol::ChangeTeamName>(rename);
    operations.add<Protocol::AccountLink>(link);
    operations.add<Protocol::AccountUnlink>(unlink);
    operations.add<Protocol::Coupon>(redeem);
    operations.add<Protocol::SaveDropLockOption>(saveDropLocks);
}

}  // namespace server
