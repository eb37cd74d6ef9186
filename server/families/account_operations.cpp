#include "game/net/protocol/account_operations.h"

#include "game/net/protocol/mission_operations.h"
#include "game/tables/settings_records.h"
#include "server/rules/global_buffs.h"
#include "server/rules/goods.h"

namespace server {

namespace {

ResponseResult linkList(const Player& player, const ReqAccountLinkList&, ResAccountLinkList& reply) {
    for (const SignIn& signIn : player.signIns) reply.linkedAccountTypes.push_back(signIn.accountType);
    return ResponseResult::OK;
}

// Where nothing has come back only the purse's time moves, which is not worth writing the player for.
UserGoods lookInto(Call& call, GoodsId goods) {
    const UserGoods before = call.player.purse(static_cast<int>(goods));
    UserGoods& purse = recovered(call, goods);
    return purse.goodsCount == before.goodsCount ? std::exchange(purse, before) : purse;
}

ResponseResult userInfo(Call& call, const ReqUserInfo&, ResUserInfo& reply) {
    reply = call.player.info;
    reply.shoesUpTime = lookInto(call, GoodsId::SHOES).lastUpdateTime;
    return ResponseResult::OK;
}

ResponseResult goodsInfo(Call& call, const ReqGoodsInfo&, ResGoodsInfo& reply) {
    reply.goodsList = call.player.goods;
    for (const GoodsId goods : {GoodsId::SHOES, GoodsId::LEAGUE_TICKET}) report(lookInto(call, goods), reply.goodsList);
    return ResponseResult::OK;
}

// A client that has lost its place reports an early step; nobody is sent back for that.
ResponseResult saveTutorial(Call& call, const ReqTutorialInfoSave& request, ResTutorialInfoSave&) {
    if (request.tutorialStep < 0) return ResponseResult::INVALID_TUTORIAL_STEP;
    call.player.info.tutorialStep = std::max(call.player.info.tutorialStep, request.tutorialStep);
    return ResponseResult::OK;
}

ResponseResult buffList(Call& call, const ReqUserBuffList&, ResUserBuffList& reply) {
    std::ranges::copy_if(call.player.buffs, std::back_inserter(reply.buffList),
                         [&](const UserBuffInfo& buff) { return buff.endTime >= call.now; });
    call.tell(EventCode::InformGlobalBuffList, ResGlobalBuffList{globalBuffs(call)});
    return ResponseResult::OK;
}

}  // namespace

void addAccountOperations(Operations& operations) {
    operations.addReader<Protocol::AccountLinkList>(linkList);
    operations.add<Protocol::UserInfo>(userInfo);
    operations.add<Protocol::GoodsInfo>(goodsInfo);
    operations.add<Protocol::TutorialInfoSave>(saveTutorial);
    operations.add<Protocol::UserBuffList>(buffList);
    // This server pushes nothing, tracks nobody and has no forum.
    operations.addEmpty<Protocol::PushTokenUpdate>();
    operations.addEmpty<Protocol::AdvIdUpdate>();
    operations.addEmpty<Protocol::CafeReward>();
}

}  // namespace server
