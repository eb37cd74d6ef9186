/*
 * Binds each account operation's name to its request and reply records; CheckVersion is spelled
 * out because its reply is plain ResEmpty, without an alias of its own.
 */
#pragma once

#include "game/net/protocol/account_records.h"
#include "game/net/protocol/operation.h"

namespace zorvane {

OPERATIONS(AccountCreate, AccountLogin, AccountLink, AccountCheck, PushTokenUpdate, PlugLogIn, AdvIdUpdate,
           AccountLinkList, AccountUnlink, UserInfo, Coupon, TutorialInfoSave, GlobalDropEventInfo, CrossPromotionInfo,
           CrossPromotionReward, GoodsInfo, PostList, PostReceive, PostHistory, UserBuffList)
OPERATION(CheckVersion, ReqCheckVersion, ResEmpty)

}  // namespace zorvane
