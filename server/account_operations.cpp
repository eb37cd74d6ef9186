/*
 * Answers requests about the player's own account from the Player record in the call, and stores
 * tutorial progress there.
 */
#include "game/net/protocol/account_records.h"

#include "server/goods.h"

namespace server {

namespace {

ResponseResult linkList(Call& call, const ReqAccountLinkList&, ResAccountLinkList& reply) {
    // Only the account type of each sign-in goes into the reply.
    for (const SignIn& signIn : call.player.signIns) reply.linkedAccountTypes.push_back(signIn.accountType);
    return ResponseResult::OK;
}

ResponseResult userInfo(Call& call, const ReqUserInfo&, ResUserInfo& reply) {
    const UserGoods& shoes = recoveredShoes(call);
    // Written to the stored info before the copy, so the reply carries the time that belongs to
    // the shoes just recovered.
    call.player.info.shoesUpTime = shoes.lastUpdateTime;
    reply = call.player.info;
    return ResponseResult::OK;
}

ResponseResult goodsInfo(Call& call, const ReqGoodsInfo&, ResGoodsInfo& reply) {
    // Called for its effect on the player's goods; after the copy it would come too late for this
    // reply.
    recoveredShoes(call);
    reply.goodsList = call.player.goods;
    return ResponseResult::OK;
}

ResponseResult saveTutorial(Call& call, const ReqTutorialInfoSave& request, ResTutorialInfoSave&) {
    call.player.info.tutorialStep = request.tutorialStep;
    return ResponseResult::OK;
}

}  // namespace

void addAccountOperations(Operations& operations) {
    operations.add<Protocol::AccountLinkList>(linkList);
    operations.add<Protocol::UserInfo>(userInfo);
    operations.add<Protocol::GoodsInfo>(goodsInfo);
    operations.add<Protocol::TutorialInfoSave>(saveTutorial);
}

}  // namespace server
