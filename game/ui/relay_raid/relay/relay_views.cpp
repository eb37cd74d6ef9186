/*
 * Fills the relay map's squad and reward views. A pressed reward is passed on through
 * ACT_THUMB_PRESS, and closing the reward view plays its card's tween backward before the object
 * is destroyed.
 */
#include "game/ui/relay_raid/relay/relay_views.h"

#include "engine/motion/widget_tween.h"
#include "game/account/areas/relay_game_team_info.h"
#include "game/tables/league_records.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/widgets/rewards/reward_lists.h"
#include "game/ui/widgets/rewards/reward_thumbnail.h"

namespace zorvane {

COMPONENT(PopupRelayGameTeamSlider)
COMPONENT(ToolTipRelayGameTeam)
COMPONENT(ToolTipRelayStageReward)

void ToolTipRelayGameTeam::started() {
    ToolTipBase::started();
    showSquad(m_listThumb);
}

void ToolTipRelayStageReward::SetData(int stageId) {
    const Row<JRelayGameStageData> stage = tables().GetRelayGameStageData(stageId);
    // A stage id without a row leaves the grid as it was.
    if (!stage) return;
    for (const auto& card : m_GridView->Show(rewardInfos(ZorvaneUtil::GetRewardList(stage->RewardId)))) {
        card->ActiveCount(false);
        card->ACT_PRESS = engine::bound(this, [this](bool isPressed) { ACT_THUMB_PRESS(isPressed); });
    }
}

void ToolTipRelayStageReward::HideRewardView() {
    const auto unfolding = m_Card->get<engine::TweenScale>();
    // Destruction waits for the tween to finish, or the card would vanish before it has folded.
    unfolding->finished.set(this, &ToolTipRelayStageReward::DetroyView);
    unfolding->backward();
}

void ToolTipRelayStageReward::DetroyView() {
    // The listener hears a release even if a reward is still held as the view goes.
    ACT_THUMB_PRESS(false);
    object().destroy();
}

}  // namespace zorvane
