/*
 * Shows either a promotion or the end of a season in one popup. All pages start hidden, and one of
 * the two update methods picks the page to show. A promotion closes at the first click; a season's
 * result first turns to the page with the new tier and closes at the second. The flag
 * isSeasonReward decides which of the two a click means, so it is set before anything else.
 */
#include "game/ui/leagues/main/popup_league_reward.h"

#include "game/ui/leagues/league_standing.h"

namespace zorvane {

COMPONENT(PopupLeagueReward)

void PopupLeagueReward::Init() {
    PopupBase::Init();
    onClick(m_Button, this, &PopupLeagueReward::OnClickClose);
    for (const auto& page : {m_TierVictoryObj, m_FrameObj, m_LeagueResetObj, m_LeagueTierUpObj, m_LeagueGradeUpObj})
        hide(page);
}

void PopupLeagueReward::UpdateLeagueTierReward(int prevTierId, int curTierId) {
    isSeasonReward = false;
    Row<JMainLeagueTierData> before = tables().GetMainLeagueTierData(prevTierId);
    // A player without an earlier tier is compared with the last row of the tier table.
    if (const auto tiers = tables().GetTableData<TABLEDATA::JMainLeagueTier>(); !before && !tiers.empty())
        before = tiers.back();

    // Within one grade only the tier has risen; a change of grade has its own page, with both
    // emblems.
    if (before->LeagueGrade == tables().GetMainLeagueTierData(curTierId)->LeagueGrade) {
        showTier({}, m_LeaguePrevLabel, before->Id);
        showTier(m_LeagueTierSprite, m_LeagueCurLabel, curTierId);
        show(m_LeagueTierUpObj);
    } else {
        showTier(m_LeaguePrevGradeSprite, {}, before->Id);
        showTier(m_LeagueCurGradeSprite, m_LeagueCurGradeLabel, curTierId);
        show(m_LeagueGradeUpObj);
    }
}

void PopupLeagueReward::UpdateLeagueSeasonReward(int lastRewardTierId, const RewardDatabase& gains) {
    isSeasonReward = true;
    // With the flag already set, this close does not end the popup but goes straight to the page
    // of the new tier.
    if (!tables().GetMainLeagueTierData(lastRewardTierId)) return OnClickClose();
    showTier(m_TierSprite, m_TierLabel, lastRewardTierId);
    show(m_TierVictoryObj);
    SetRewardData(gains);
    run(CoRewardFrame());
}

void PopupLeagueReward::SetRewardData(const RewardDatabase& gains) {
    m_listRewardInfo = rewardInfos(gains);
    // Tickets are left out of the list that is shown; the gains themselves are not changed.
    std::erase_if(m_listRewardInfo,
                  [](const RewardInfo& reward) { return reward.type == ProductType::AWAY_GAME_TICKET; });
}

engine::Routine PopupLeagueReward::CoRewardFrame() {
    co_await engine::seconds(1);
    // If the player has turned the page during that second, the flag is off and the rewards must
    // not cover the new page.
    if (!isSeasonReward) co_return;
    show(m_FrameObj);
    m_Rewards->Show(m_listRewardInfo);
}

bool PopupLeagueReward::OnClickBackButton() {
    OnClickClose();
    return true;
}

void PopupLeagueReward::OnClickClose() {
    if (!std::exchange(isSeasonReward, false)) {
        // The action is taken out before it runs, so another close cannot run it twice.
        std::exchange(ACT_FINISH, {})();
        return PopupBase::OnClickClose();
    }
    hide(m_FrameObj);
    hide(m_TierVictoryObj);
    showTier(m_ResetTierSprite, m_ResetTierLabel, mainLeague().UserInfo.currentTierId);
    show(m_LeagueResetObj);
}

}  // namespace zorvane
