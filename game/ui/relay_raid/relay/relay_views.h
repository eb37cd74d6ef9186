/*
 * Declares the views that the relay map lays over itself. The two squad views fill their
 * thumbnails as they start and need nothing from their opener. The reward view only wires its back
 * button at the start, so its opener has to call SetData.
 */
#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/account/areas/relay_game_team_info.h"
#include "game/ui/framework/popup_base.h"
#include "game/ui/relay_raid/relay/relay_run.h"
#include "game/ui/widgets/tooltips/tool_tip_base.h"

namespace zorvane {

class RewardRow;

// The whole squad with its health, over the map.
class PopupRelayGameTeamSlider : public PopupBase {
    FIELDS(PopupRelayGameTeamSlider, PopupBase, m_listThumb)

public:
    // The empty body keeps the popup from running the start animation of its base.
    void ShowStartAnimation() override {}
    void started() override { showSquad(m_listThumb); }

private:
    std::vector<engine::Ref<PlayerThumbnail_Relay>> m_listThumb;
};

// The same over the choice of a cheer card.
class ToolTipRelayGameTeam : public ToolTipBase {
    FIELDS(ToolTipRelayGameTeam, ToolTipBase, m_listThumb)

public:
    void started() override;

private:
    std::vector<engine::Ref<PlayerThumbnail_Relay>> m_listThumb;
};

// What a pick-up stage may give.
class ToolTipRelayStageReward : public engine::Component {
    FIELDS(ToolTipRelayStageReward, engine::Component, m_btnBackClocker, m_Card, m_GridView)

public:
    void SetData(int stageId);
    void HideRewardView();
    // Ends HideRewardView once the tween is done; a direct call skips the folding.
    void DetroyView();

    // Gets true and false as a reward is pressed and let go, and false once more at the end.
    engine::Action<bool> ACT_THUMB_PRESS;

    void started() override { onClick(m_btnBackClocker, this, &ToolTipRelayStageReward::HideRewardView); }

private:
    engine::Ref<engine::Button> m_btnBackClocker;
    engine::Ref<engine::Object> m_Card;
    engine::Ref<RewardRow> m_GridView;
};

}  // namespace zorvane
