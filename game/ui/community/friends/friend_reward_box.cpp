/*
 * Draws the friendly match reward from the account's heart count and receivable flag, and claims
 * it on a click. The reply's values go into the account first, then the gains are applied and
 * handed to coOpen, which plays the opening and ends in the reward popup. The friend window asks
 * for a redraw through UpdateFriendBattleRewardView.
 */
#include "game/ui/community/friends/friend_reward_box.h"

#include "engine/widgets/press_listener.h"
#include "game/account/areas/zv_user_data_friend.h"
#include "game/app/state/user_info.h"
#include "game/net/protocol/friend_records.h"
#include "game/net/requests/friend_requests.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/widgets/rewards/popup_reward.h"
#include "game/ui/widgets/scopes.h"

namespace zorvane {

using engine::Vec3;

COMPONENT(FriendRewardBox)

void FriendRewardBox::created() {
    onClick(m_BtnReward, this, &FriendRewardBox::OnClickReward);
    m_BtnRewardInfo->getOrAdd<engine::PressListener>()->ACT_PRESS =
        bound(this, [this](bool down) { show(m_InfoPanel, down); });
}

void FriendRewardBox::UpdateFriendBattleRewardView() {
    const int hearts = account().friendData.friendMatchHeartCount;
    const bool isReady = account().friendData.isfriendReceivable;
    // With 3 hearts, the sprites at 0, 1 and 2 are lit and those from 3 on are not.
    for (int i = 0; const auto& heart : m_RewardSpriteList)
        setSprite(heart, i++ < hearts ? "Friend_Match_Count_On" : "Friend_Match_Count_No");

    // All hearts lit but nothing to receive means that the reward has been taken, so the cover is
    // moved aside and tilted.
    const bool isEmptied = !isReady && hearts == std::ssize(m_RewardSpriteList);
    m_RewardBoxCover->setPosition(isEmptied ? Vec3{24.8f, 19.7f, 0} : Vec3{0, 19, 0});
    m_RewardBoxCover->setAngles({0, 0, isEmptied ? -42.788f : 0});
    show(m_RewardObj, !isReady);
    show(m_RewardBoxAnimator, isReady);
    show(m_BtnReward, isReady);
    if (isReady) m_RewardBoxAnimator->play("Box_Idle");
}

void FriendRewardBox::OnClickReward() {
    const auto open = bound(this, [this](RewardDatabase gains) { run(coOpen(std::move(gains))); });
    testPhotonServer::RequestFriendlyBattleReward([open](const ResFriendlyBattleReward* reply) {
        // Without a reply the account and the box stay as they were.
        if (!reply) return;
        account().friendData.friendMatchHeartCount = reply->HeartCount;
        account().friendData.isfriendReceivable = reply->IsReceivable;
        RewardDatabase bundle = reply->rewardDatabase;
        open(GameManager::ins()->UpdateRewardData(bundle));
        windows().UpdateGoods();
    });
}

engine::Routine FriendRewardBox::coOpen(RewardDatabase gains) {
    // Both blocks live in the routine's frame, so input stays blocked through the one-second wait
    // and until the routine ends.
    const BackKeyBlock backKey;
    const TouchBlock touches;  // another tab would end the routine before its popup
    hide(m_BtnReward);
    hide(m_RewardObj);
    m_RewardBoxAnimator->play("Box_On");
    co_await engine::seconds(1);
    ShowRewardPopup(gains, "Commodity_PopupTop_FriendlyMatchReward");
}

}  // namespace zorvane
