/*
 * Declares the row that goals share and the popup that shows what one has paid. GoalRow draws the
 * goal and follows its shortcut by itself, but leaves the claim to the classes derived from it.
 */
#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/ui/framework/popup_base.h"
#include "game/ui/missions/goal.h"

namespace zorvane {

// Shows a goal with its progress and rewards, and offers the claim or the way there. Template "Missions/GoalRow".
class GoalRow : public engine::Component {
    FIELDS(GoalRow, engine::Component, m_Icon, m_LbName, m_LbDesc, m_CountLb, m_Slider, m_Rewards, m_BtnConfirm,
           m_BtnShortCut, m_CompleteObj)
public:
    void SetUIData(const Goal& goal);
    // The row does not keep the goal it was given, so a derived class must itself remember which
    // one to claim.
    virtual void OnClickConfirm() = 0;
    virtual void OnClickShortCut() { m_shortCut.follow(); }

    void created() override;

protected:
    engine::Ref<engine::Button> m_BtnConfirm, m_BtnShortCut;
    engine::Ref<engine::Object> m_CompleteObj;

private:
    void RewardScroiveView(const Goal& goal);
    void SetButton(Goal::State state);

    engine::Ref<engine::Sprite> m_Icon;
    engine::Ref<engine::Label> m_LbName, m_LbDesc, m_CountLb;
    engine::Ref<engine::Progress> m_Slider;
    engine::Ref<RewardRow> m_Rewards;
    // A copy from the last SetUIData, so the way there stays usable once the goal passed in is
    // gone.
    GoalShortCut m_shortCut;
};

// What a goal has paid.
class PopupGoalReward : public PopupBase {
    FIELDS(PopupGoalReward, PopupBase, m_BtnConfirm, m_BtnBgClose, m_RewardPanel)
public:
    void Init() override;
    void SetInfo(const Goal& goal) { m_RewardPanel->Show(goal.rewards); }
    void OnClickConfirm() { OnClickClose(); }

private:
    engine::Ref<engine::Button> m_BtnConfirm, m_BtnBgClose;
    engine::Ref<RewardRow> m_RewardPanel;
};

class PopupMissionReward : public PopupGoalReward {
    FIELDS(PopupMissionReward, PopupGoalReward)
};

// Adds nothing but its own type, by which GuideMissionWindow asks ShowPopup for it.
class PopupGuideMissionReward : public PopupGoalReward {
    FIELDS(PopupGuideMissionReward, PopupGoalReward)
};

}  // namespace zorvane
