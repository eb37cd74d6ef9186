/*
 * Fills a board either with a row of days or with choices; m_ChoiceAttendanceData is set only for
 * the latter, and later calls tell the two apart by it. On a choice board a click leads through a
 * confirmation popup to a server request, whose reply updates the game state and then the widgets.
 * Closing first deals with the board's own popups and then hands over to ACT_CLOSE, which the
 * owner must set.
 */
#include "game/ui/missions/attendance/attendance_board.h"

#include "engine/base/format.h"
#include "engine/motion/widget_tween.h"
#include "game/app/state/game_manager.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/net/requests/mission_requests.h"
#include "game/tables/mission_records.h"
#include "game/ui/equipment/bag/popup_choice.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/missions/attendance/attendance_item.h"
#include "game/ui/missions/goal.h"

namespace zorvane {

COMPONENT(AttendanceBoard)

namespace {

// Compares calendar days, not a span of time: 23:59 and 00:01 are different days though two
// minutes apart.
bool isToday(int64_t moment) { return engine::startOfDay(engine::Ticks(moment)) == engine::startOfDay(serverNow()); }

// False when it was not open.
bool close(const engine::Ref<PopupBase>& popup) {
    // A popup already due for destruction counts as closed, so a click is not spent on it.
    if (!popup || popup->object().doomed()) return false;
    popup->OnClickClose();
    return true;
}

}  // namespace

// The record's table row must exist, as it is used without a test; PopupAttendance passes over
// records that have none.
void AttendanceBoard::UpdateView(const AttendanceInfo& record, bool isAction) {
    Init();
    const auto row = tables().first<TABLEDATA::JAttendanceInfo>("Id", record.attendanceId);
    const auto days = tables().all<TABLEDATA::JAttendanceReward>("GroupId", row->GroupId);
    // Runs over the template's cards, not the days: spare cards are hidden, and days beyond the
    // last card are not shown.
    for (int k = 0; k < RewardListCount(); ++k) {
        show(m_RewardList[k], k < std::ssize(days));
        // Places count from 0, so preRewardId 2 checks the first three days and -1 checks none.
        if (k < std::ssize(days)) m_RewardList[k]->UpdateView(*days[k], k <= record.preRewardId);
    }
    // A new reward is highlighted as the caller asks. Without one, the last received day is
    // marked, and only a finished board asks for the date: with 7 days and preRewardId 6, 6 + 1
    // equals 7, so the day shows as current only if received today, else as taken. With
    // preRewardId 3 the date is not asked.
    if (record.rewardId >= 0)
        highlight(record.rewardId, isAction);
    else
        highlight(record.preRewardId, record.preRewardId + 1 != std::ssize(days) || isToday(record.lastReceived));
    setText(m_TimeLabel, endDateText(row->IsViewType, row->EndTime));
}

void AttendanceBoard::UpdateView(const ChoiceAttendance& record, const JChoiceAttendanceInfoData& row) {
    Init();
    m_ChoiceAttendanceData = record;
    // Must be loaded before the loop, because placeOf searches it to find the reward already
    // taken.
    m_ChoiceAttendanceRewardList = tables().all<TABLEDATA::JChoiceAttendanceReward>("GroupId", record.attendanceId);
    for (int k = 0; k < RewardListCount(); ++k) {
        const bool isOffered = k < std::ssize(m_ChoiceAttendanceRewardList);
        show(m_RewardList[k], isOffered);
        if (isOffered) m_RewardList[k]->UpdateView(*m_ChoiceAttendanceRewardList[k], placeOf(record.lastRewardId) == k);
        m_RewardList[k]->ACT_Click = bound(this, &AttendanceBoard::OnClickReward);
    }
    // The bonus has no reward row of its own; its columns are put into one so that the same card
    // code can draw it.
    const JChoiceAttendanceRewardData bonus{.ProductType = row.BonusRewardProductType,
                                            .ItemRewardId = row.BonusRewardItemId,
                                            .Count = row.BonusRewardCount};
    // A template may lack a bonus card. The bonus counts as received once the attendance count
    // equals the maximum.
    if (m_BonusReward) m_BonusReward->UpdateView(bonus, record.attendanceCount == row.BonusRewardMaxCount);
    showChosen(record.lastRewardId != 0);
    UpdateBonusReward();
    setText(m_RewardCountMaxLabel, engine::format("/{0}", row.BonusRewardMaxCount));
    setText(m_TimeLabel, endDateText(row.IsViewType, row.EndTime));
}

// Places off the board are ignored, so callers may pass -1 for a reward not received or not found.
void AttendanceBoard::highlight(int place, bool isAction) {
    if (place >= 0 && place < RewardListCount()) m_RewardList[place]->UpdateViewAction(isAction);
}

// The choices pulse until one of them is taken.
void AttendanceBoard::showChosen(bool isChosen) {
    for (const auto& cover : m_RewardOffCoverList) show(cover, isChosen);
    for (const auto& item : m_RewardList) {
        const auto pulse = item->object().get<engine::TweenScale>();
        if (!pulse) continue;
        // Reset comes before the switch, so that a pulse being stopped does not leave its card at
        // a size in between.
        pulse->reset();
        pulse->setEnabled(!isChosen);
    }
}

void AttendanceBoard::UpdateBonusReward() {
    if (!m_ChoiceAttendanceData) return;
    const int count = m_ChoiceAttendanceData->attendanceCount;
    // With a count of 3, marks 0 to 2 show and the rest are hidden.
    for (int k = 0; const auto& mark : m_RewardCountList) show(mark, k++ < count);
    setText(m_RewardCountLabel, engine::toText(count, "N0"));
}

void AttendanceBoard::OnClickClose() {
    // One click closes one thing: the second popup is tried only if the first was not open, and
    // the board stays.
    if (close(m_PopupChoiceReward) || close(popupMessage)) return;
    // A day board, or a choice already made, closes without a question. Otherwise the player is
    // warned and ACT_CLOSE waits for the confirmation.
    if (!m_ChoiceAttendanceData || m_ChoiceAttendanceData->lastRewardId != 0) return ACT_CLOSE();
    popupMessage = windows().ShowPopupConfirmMessage(GetUIText("Commodity_PopupTop_Notice"),
                                                     GetUIText("Commodity_PopupText_NoSelectReward"), ACT_CLOSE, [] {});
}

// The result indexes both the reward rows and the cards, which are filled in the same order.
int AttendanceBoard::placeOf(int rewardId) const {
    const auto& choices = m_ChoiceAttendanceRewardList;
    const auto choice = std::ranges::find(choices, rewardId, [](auto& row) { return row->Id; });
    return choice == choices.end() ? kNotOffered : static_cast<int>(choice - choices.begin());
}

void AttendanceBoard::OnClickReward(int rewardId) {
    // Zero stands for no choice in lastRewardId, so it is refused as a choice; once a reward is
    // taken, further clicks do nothing.
    if (rewardId == 0 || !m_ChoiceAttendanceData || m_ChoiceAttendanceData->lastRewardId != 0) return;
    const int place = placeOf(rewardId);
    if (place == kNotOffered) return;
    m_PopupChoiceReward = windows().ShowPopup<PopupChoiceReward>();
    if (!m_PopupChoiceReward) return;
    const JChoiceAttendanceRewardData& row = *m_ChoiceAttendanceRewardList[place];
    m_PopupChoiceReward->UpdateView(RewardInfo(ProductType(row.ProductType), row.ItemRewardId, row.Count));
    m_PopupChoiceReward->ACT_CONFIRM =
        bound(this, [this, rewardId] { ReqChoiceAttendanceReward(m_ChoiceAttendanceData->attendanceId, rewardId); });
}

void AttendanceBoard::ReqChoiceAttendanceReward(int attendanceId, int rewardId) {
    // The reply may arrive after the board is gone. The game state is updated regardless, the
    // widgets only if the board still exists.
    testPhotonServer::RequestChoiceAttendanceReward(
        attendanceId, rewardId,
        [self = engine::Ref<AttendanceBoard>(this), rewardId](bool ok, const ResChoiceAttendanceReward* reply) {
            // A failed or empty reply changes nothing, so the choice remains open.
            if (!ok || !reply || !reply->choiceAttendance) return;
            GameManager::ins()->UpdateChoiceAttendanceData(*reply->choiceAttendance);
            if (self) self->showChoice(rewardId, *reply);
        });
}

void AttendanceBoard::showChoice(int rewardId, const ResChoiceAttendanceReward& reply) {
    close(m_PopupChoiceReward);
    showChosen(true);
    highlight(placeOf(rewardId), true);
    if (reply.recieveBonus && m_BonusReward) m_BonusReward->UpdateViewAction(true);
    // Clicks and closing read lastRewardId from this record, and UpdateBonusReward reads the new
    // count, so it must be stored before that call.
    m_ChoiceAttendanceData = *reply.choiceAttendance;
    UpdateBonusReward();
}

}  // namespace zorvane
