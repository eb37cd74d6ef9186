#pragma once

#include "engine/motion/animator.h"
#include "engine/widgets/basic_widgets.h"
#include "game/net/protocol/payload_records.h"

namespace zorvane {

// A heart for each of today's friendly matches, and the box that opens when all are lit.
class FriendRewardBox : public engine::Component {
    FIELDS(FriendRewardBox, engine::Component, m_RewardSpriteList, m_RewardObj, m_RewardBoxCover, m_RewardBoxAnimator,
           m_BtnReward, m_BtnRewardInfo, m_InfoPanel)
public:
    void UpdateFriendBattleRewardView();
    void OnClickReward();

    void created() override;

private:
    engine::Routine coOpen(RewardDatabase gains);

    std::vector<engine::Ref<engine::Sprite>> m_RewardSpriteList;
    engine::Ref<engine::Object> m_RewardObj, m_RewardBoxCover, m_BtnRewardInfo, m_InfoPanel;
    engine::Ref<engine::Animator> m_RewardBoxAnimator;
    engine::Ref<engine::Button> m_BtnReward;
};

}  // namespace zorvane
