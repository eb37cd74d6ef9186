/*
 * Draws single rewards on cards: a plain one for the summary, and one with day label, check marks,
 * click and long press for the boards. Both row types are turned into a RewardInfo for the shared
 * thumbnail. Each UpdateView of an AttendanceItem starts with Init, so nothing of an earlier
 * reward's marks remains.
 */
#include "game/ui/missions/attendance/attendance_item.h"

#include "engine/widgets/touch.h"
#include "game/app/common/constants.h"
#include "game/tables/mission_records.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/widgets/tooltips/tool_tip_reward.h"

namespace zorvane {

COMPONENT(PopupAttendanceReward)
COMPONENT(AttendanceItem)
COMPONENT(PopupAttendanceInfo)

namespace {

// A template over the row type, as day and choice rows name these three columns alike.
RewardInfo rewardOf(const auto& row) { return {ProductType(row.ProductType), row.ItemRewardId, row.Count}; }

}  // namespace

void PopupAttendanceReward::created() {
    // The thumbnail's own collider is switched off so that it takes no touches; one without a
    // collider is left as it is.
    if (const auto touch = m_Thumb->object().get<engine::BoxCollider>()) touch->setEnabled(false);
}

void PopupAttendanceReward::UpdateView(const JAttendanceRewardData& day) { m_Thumb->UpdateView(rewardOf(day)); }

void AttendanceItem::Init() {
    setText(m_DayLabel, "");
    m_Thumb->Init();
    UpdateViewCheckIcon(false);
    engine::hide(m_NowCheckIcon);
}

void AttendanceItem::UpdateView(const JAttendanceRewardData& day, bool isReward) {
    Init();
    setText(m_DayLabel, std::to_string(day.Day));
    // The base must be named: the overloads declared in this class hide its one-argument
    // UpdateView.
    PopupAttendanceReward::UpdateView(day);
    UpdateViewCheckIcon(isReward);
}

void AttendanceItem::UpdateView(const JChoiceAttendanceRewardData& choice, bool isReward) {
    Init();
    m_ChoiceRewardId = choice.Id;
    // Only choices connect the button; a day's card gets no click handler here.
    onClick(object().get<engine::Button>(), this, &AttendanceItem::OnClickReward);
    m_Thumb->UpdateView(rewardOf(choice));
    UpdateViewCheckIcon(isReward);
}

// The two marks exclude each other: true shows the current mark and removes the check, false does
// the reverse.
void AttendanceItem::UpdateViewAction(bool isAction) {
    UpdateViewCheckIcon(!isAction);
    show(m_NowCheckIcon, isAction);
}

void AttendanceItem::OnPress(bool pressed) {
    ACT_PRESS(pressed);
    m_hold.press(*this, pressed, Constants::LONG_PRESS_INTERVAL_LONG, [this] { showToolTip(); });
    // The tooltip lasts only as long as the press.
    if (!pressed) m_ToolTipReward.close();
}

void AttendanceItem::showToolTip() {
    if (!m_Thumb->rewardInfo()) return;
    // Cancels the click, so that letting go after a long press does not also choose the reward.
    engine::touches().cancelClick();
    if (const auto tip = openToolTip<ToolTipReward>(m_ToolTipReward))
        tip->SetData(*m_Thumb->rewardInfo(), object().worldPosition());
}

void PopupAttendanceInfo::UpdateView(int groupId) {
    const auto days = tables().all<TABLEDATA::JAttendanceReward>("GroupId", groupId);
    // Cards beyond the number of days are hidden.
    for (size_t k = 0; k < m_RewardList.size(); ++k) {
        show(m_RewardList[k], k < days.size());
        if (k < days.size()) m_RewardList[k]->UpdateView(*days[k]);
    }
}

}  // namespace zorvane
