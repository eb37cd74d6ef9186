/*
 * Declares the popup for promotions and season results. The caller opens it, sets ACT_FINISH and
 * calls one of the two update methods; the popup calls back once it is really closed.
 */
#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/ui/framework/popup_base.h"
#include "game/ui/widgets/rewards/reward_lists.h"

namespace zorvane {

// Tells of a promotion, or of the season that has ended and then of where the new one begins.
class PopupLeagueReward : public PopupBase {
    FIELDS(PopupLeagueReward, PopupBase, m_Button, m_TierVictoryObj, m_FrameObj, m_TierSprite, m_TierLabel, m_Rewards,
           m_LeagueResetObj, m_ResetTierSprite, m_ResetTierLabel, m_LeagueTierUpObj, m_LeagueTierSprite,
           m_LeaguePrevLabel, m_LeagueCurLabel, m_LeagueGradeUpObj, m_LeaguePrevGradeSprite, m_LeagueCurGradeSprite,
           m_LeagueCurGradeLabel)
public:
    void Init() override;
    void OnClickClose() override;  // turns the season's page first
    bool OnClickBackButton() override;

    void UpdateLeagueTierReward(int prevTierId, int curTierId);
    void UpdateLeagueSeasonReward(int lastRewardTierId, const RewardDatabase& gains);
    // Runs once, just before the popup closes, and not when the season's page is turned.
    // LeagueWindow uses it to go on to its next reward.
    engine::Action<> ACT_FINISH;

private:
    void SetRewardData(const RewardDatabase& gains);
    engine::Routine CoRewardFrame();

    engine::Ref<engine::Button> m_Button;
    engine::Ref<engine::Object> m_TierVictoryObj, m_FrameObj, m_LeagueResetObj, m_LeagueTierUpObj, m_LeagueGradeUpObj;
    engine::Ref<engine::Sprite> m_TierSprite, m_ResetTierSprite, m_LeagueTierSprite, m_LeaguePrevGradeSprite,
        m_LeagueCurGradeSprite;
    engine::Ref<engine::Label> m_TierLabel, m_ResetTierLabel, m_LeaguePrevLabel, m_LeagueCurLabel,
        m_LeagueCurGradeLabel;
    engine::Ref<RewardRow> m_Rewards;
    // Filled before the routine starts, since the rewards are drawn from it a second later.
    RewardInfos m_listRewardInfo;
    // True while the season's first page is showing; turning the page clears it.
    bool isSeasonReward = false;
};

}  // namespace zorvane
