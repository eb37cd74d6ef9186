/*
 * Fills the row of a goal and wires the buttons of the row and of the reward popup. SetUIData can
 * be called again for another goal, as it rewrites the texts, the rewards and the buttons. The
 * goal's state decides which one of the claim button, the shortcut button and the completed mark
 * is visible.
 */
#include "game/ui/missions/goal_row.h"

#include "engine/base/format.h"
#include "game/tables/ui_text.h"
#include "game/ui/framework/base_main_window.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/widgets/rewards/reward_thumbnail.h"

namespace zorvane {

COMPONENT(PopupMissionReward)
COMPONENT(PopupGuideMissionReward)

void GoalRow::created() {
    onClick(m_BtnConfirm, this, &GoalRow::OnClickConfirm);
    onClick(m_BtnShortCut, this, &GoalRow::OnClickShortCut);
}

void GoalRow::SetUIData(const Goal& goal) {
    // Stored before SetButton runs, which compares its id with the name of the open window.
    m_shortCut = goal.shortCut;
    // A goal without an icon leaves the sprite that the row already has.
    if (!goal.icon.empty()) setSprite(m_Icon, goal.icon);
    setText(m_LbName, GetUIText(goal.name));
    setText(m_LbDesc, goal.description());
    setText(m_CountLb, engine::format("{0:N0}/{1:N0}", goal.shownCount(), goal.target));
    setValue(m_Slider, goal.share());
    RewardScroiveView(goal);
    SetButton(goal.state());
}

void GoalRow::RewardScroiveView(const Goal& goal) {
    for (const auto& card : m_Rewards->Show(goal.rewards)) card->ActiveComplete(goal.isTaken);
}

void GoalRow::SetButton(Goal::State state) {
    show(m_BtnConfirm, state == Goal::State::Claimable);
    show(m_BtnShortCut, state == Goal::State::UnderWay);
    show(m_CompleteObj, state == Goal::State::Done);
    const auto window = windows().CurrentMainWindow();
    // True when the player is already in the window that the shortcut leads to; without a main
    // window the usual caption is used.
    const bool isHere = window && m_shortCut.id == engine::enumName(window->mWindowName());
    setCaption(m_BtnShortCut, GetUIText(isHere ? "Mission_Btn_Ongoing" : "Mission_Btn_ShortCut"));
}

void PopupGoalReward::Init() {
    PopupBase::Init();
    onClick(m_BtnConfirm, this, &PopupGoalReward::OnClickConfirm);
    onClick(m_BtnBgClose, this, &PopupGoalReward::OnClickClose);
}

}  // namespace zorvane
