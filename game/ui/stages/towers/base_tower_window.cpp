/*
 * Runs a tower's window: a scrolling list of floors and the details of the selected one. showClimb
 * takes over the progress, builds the list and focuses the current floor, which selects it and
 * fills the details. m_SelectStage ties the parts together: the list highlights it, the details
 * describe it and the challenge button opens its entry popup.
 */
#include "game/ui/stages/towers/base_tower_window.h"

#include "engine/base/format.h"
#include "game/tables/ui_text.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/stages/entry/popup_stage_info/popup_stage_info.h"
#include "game/ui/stages/towers/tower_stage_item.h"
#include "game/ui/widgets/rewards/reward_thumbnail.h"
#include "game/ui/widgets/widget_states.h"

namespace zorvane {

using engine::format;
using engine::show;

void BaseTowerWindow::Init() {
    onClick(m_btnChallenge, this, &BaseTowerWindow::OnClickCallenge);
    onClick(m_btnGoToFloor, this, &BaseTowerWindow::OnClickGoToFloor);
}

void BaseTowerWindow::OnEnterWindow() {
    BaseMainWindow::OnEnterWindow();
    if (!m_SelectStage || m_SelectStage->FloorNum == m_climb.currentFloorNo()) show(m_btnChallenge);
    requestProgress();
}

void BaseTowerWindow::OnStartWindow() {
    BaseMainWindow::OnStartWindow();
    refreshFloors(true);
    if (m_SelectStage) SetStageInfo();  // a ticket may have come meanwhile
}

void BaseTowerWindow::OnPauseWindow() {
    BaseMainWindow::OnPauseWindow();
    refreshFloors(false);
}

// The list of floors is as high as the screen.
void BaseTowerWindow::UpdateSafeArea() {
    // The list's clip depends on the screen height, so it is built again and then returned to the
    // selected floor, which may not be the current one.
    if (!m_SelectStage || !isActive()) return;
    InitTowerScrollView();
    SetStageFocus(m_SelectStage->FloorNum);
}

void BaseTowerWindow::refreshFloors(bool isEffect) {
    // Set before the refresh, because the list's fill passes this flag on to SetFocus.
    m_isEffect = isEffect;
    m_StageScrollView.Refresh();
}

void BaseTowerWindow::update() {
    // Zero before the first list and for a single floor, negative for an empty one; this also
    // guards the division below.
    if (ScrollViewTotalHeight <= 0) return;
    const float scrolled = std::abs(m_StageScrollView.OFFSET_Y() / ScrollViewTotalHeight);
    // At offset 0 the background is lowered by the full MAX_MOVE_BACKGROUND; a quarter of the way
    // along, by three quarters of it.
    m_Background_Tower->setPosition({0, -(1 - scrolled) * MAX_MOVE_BACKGROUND, 0});
}

void BaseTowerWindow::showClimb(Climb climb) {
    m_climb = std::move(climb);
    InitTowerScrollView();
    SetStageFocus(m_climb.currentFloorNo());
}

void BaseTowerWindow::InitTowerScrollView() {
    m_StageScrollPanel->setClip({}, {m_StageScrollPanel->clipArea().width, windows().SCREEN_HEIGHT() - TOP_BAR_HEIGHT});
    // Captures the window, not the selection, so each call reads the selection, climb and effect
    // flag of that moment.
    const auto fill = [this](TowerStageItem& item, const Floor& floor) {
        item.SetData(floor, m_climb.stateOf(floor));
        item.SetFocus(m_SelectStage && m_SelectStage->Id == floor.Id, m_isEffect);
        item.ACT_CLICK = bound(this, &BaseTowerWindow::OnClickStageItem);
    };
    m_StageScrollView.Show<TowerStageItem>(look().floorTemplate, m_climb.floors, fill);
    // Spans from the first floor to the last: ten floors with an item height of 100 give 900.
    ScrollViewTotalHeight = m_StageScrollView.TOTAL_ITEM_HEIGHT() * static_cast<float>(std::ssize(m_climb.floors) - 1);
}

void BaseTowerWindow::SetStageFocus(int floorNo) {
    const std::vector<Floor>& floors = m_climb.floors;
    const auto floor = std::ranges::find(floors, floorNo, &Floor::FloorNum);
    // An unknown floor number leaves the selection and the details as they were.
    if (floor == floors.end()) return;
    m_SelectStage = *floor;
    m_StageScrollView.Refresh();
    // Aims one item past the floor, but not past the end: of ten floors, index 3 focuses 4 and
    // index 9 stays at 9.
    m_StageScrollView.SetFocus(static_cast<int>(std::min(floor - floors.begin() + 1, std::ssize(floors) - 1)), true);
    SetStageInfo();
}

void BaseTowerWindow::SetStageInfo() {
    // Needs a selection; callers check or set it first.
    const Floor& floor = *m_SelectStage;
    const StagePreview& preview = m_previews.of(floor.Id, floor.EnemyIdList, floor.RewardId);
    const int current = m_climb.currentFloorNo();
    setText(m_lblStageName, format(GetUIText(look().title), floor.FloorNum));
    setText(m_lblStageBattlePoint, format(GetUIText(look().enemyForce), preview.enemyPower));
    const auto fill = [isReceived = m_climb.stateOf(floor) == eTowerStageState::Complete](RewardThumbnail& card,
                                                                                          const RewardInfo& reward) {
        card.UpdateView(reward);
        card.ActiveComplete(isReceived);
    };
    m_RewardScrollView.Show<RewardThumbnail>("RewardThumbnail", preview.rewards, fill);
    show(m_StageBossMark, floor.isBoss);
    showTip(floor.tipTextId);

    // Each button's tween plays as it appears.
    show(m_btnChallenge, floor.FloorNum == current);
    show(m_btnGoToFloor, floor.FloorNum != current);
    // Being the current floor is not enough: the button is disabled if that floor was the last one
    // cleared or hasEntries() is false.
    ZorvaneUtil::SetButtonEnable(m_btnChallenge, floor.Id != m_climb.lastClearId && hasEntries());
    setCaption(m_btnGoToFloor, format(GetUIText(look().goToFloor), current));
}

void BaseTowerWindow::showTip(const std::string& textId) {
    const bool hasTip = !textId.empty();
    // Height and reward position are set in both cases, since the same widgets serve floors with
    // and without a tip.
    m_sprStageInfoFrame->setSize(m_sprStageInfoFrame->width(), hasTip ? MIDDLE_FRAME_HEIGHT_BOSS : MIDDLE_FRAME_HEIGHT);
    m_Middle_Reward->setPosition({0, hasTip ? MIDDLE_REWARD_Y_BOSS : MIDDLE_REWARD_Y, 0});
    show(m_Middle_Tip, hasTip);
    if (hasTip) setText(m_lblStageTip, GetUIText(textId));
}

void BaseTowerWindow::OnClickCallenge() {
    if (!m_SelectStage) return;
    if (const auto popup = windows().ShowPopup<PopupStageInfo>()) showInEntry(*popup, m_SelectStage->Id);
}

}  // namespace zorvane
