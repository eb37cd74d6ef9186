/*
 * Shows attendance boards one after another: first the records in AttendanceRewardInfo, then those
 * in ChoiceAttendanceInfo. m_Index keeps the place in the current list, and each board's ACT_CLOSE
 * resumes the search behind it. When both lists are exhausted, the popup closes itself. New day
 * rewards are marked as seen on the way, directly in the GameManager's records.
 */
#include "game/ui/missions/attendance/popup_attendance.h"

#include "engine/layouts/template.h"
#include "game/app/state/game_manager.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/tables/mission_records.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/missions/attendance/attendance_board.h"

namespace zorvane {

COMPONENT(PopupAttendance)

namespace {

Row<JAttendanceInfoData> rowOf(const AttendanceInfo& record) {
    return tables().first<TABLEDATA::JAttendanceInfo>("Id", record.attendanceId);
}

// Here attendanceId is matched with GroupId, not Id as for the day boards.
Row<JChoiceAttendanceInfoData> rowOf(const ChoiceAttendance& record) {
    return tables().first<TABLEDATA::JChoiceAttendanceInfo>("GroupId", record.attendanceId);
}

bool isShown(const AttendanceInfo& record, bool isNewReward) {
    const Row<JAttendanceInfoData> row = rowOf(record);
    if (!row) return false;
    // A new reward is shown in either mode, even on the last day of a board.
    if (record.rewardId >= 0) return true;
    const auto days = tables().all<TABLEDATA::JAttendanceReward>("GroupId", row->GroupId);
    // preRewardId counts from 0, so 6 means that all of 7 days are received. A board without days
    // is never full.
    const bool isFull = !days.empty() && std::ssize(days) == record.preRewardId + 1;
    // Without a new reward, a record is shown only when isNewReward is false, and not if it is a
    // completed board of the Once type.
    return !isNewReward && !(isFull && AttendanceResetType(row->ResetType) == AttendanceResetType::Once);
}

// Moves the new reward to the received ones: rewardId 4 and preRewardId 3 become -1 and 4. A
// repeated call returns at once and keeps the time of the first.
void markSeen(AttendanceInfo& record) {
    if (record.rewardId < 0) return;
    record.preRewardId = std::exchange(record.rewardId, -1);
    record.lastReceived = serverNow().count;
}

}  // namespace

// A reward that cannot be shown counts as seen, too: the lobby would open the popup for it again and again.
void PopupAttendance::UpdateView(int index, bool isNewReward) {
    // A reference, because markSeen has to change the stored records.
    std::vector<AttendanceInfo>& records = GameManager::ins()->AttendanceRewardInfo;
    for (m_Index = index; m_Index < std::ssize(records); ++m_Index) {
        if (isShown(records[m_Index], isNewReward)) return SetAttendanceRewardInfo(isNewReward);
        markSeen(records[m_Index]);
    }
    UpdateChoiceView(0, isNewReward);
}

void PopupAttendance::SetAttendanceRewardInfo(bool isNewReward) {
    AttendanceInfo& held = GameManager::ins()->AttendanceRewardInfo[m_Index];
    // The copy is taken before marking, since the board needs the new rewardId to highlight it.
    // Marking precedes opening, so a reward whose template is missing counts as seen as well.
    const AttendanceInfo record = held;
    markSeen(held);
    const auto board = openBoard(rowOf(record)->PrefabName);
    if (!board) return;
    board->UpdateView(record, record.rewardId != -1);
    board->ACT_CLOSE = bound(this, [this, isNewReward] { UpdateView(m_Index + 1, isNewReward); });
}

void PopupAttendance::UpdateChoiceView(int index, bool isNewReward) {
    const std::vector<ChoiceAttendance>& records = GameManager::ins()->ChoiceAttendanceInfo;
    for (m_Index = index; m_Index < std::ssize(records); ++m_Index)
        if (rowOf(records[m_Index])) return SetChoiceAttendanceRewardInfo(isNewReward);
    // The board must go first: while one is held, OnClickClose passes the click to it and the
    // popup would not close.
    dropBoard();
    OnClickClose();
}

void PopupAttendance::SetChoiceAttendanceRewardInfo(bool isNewReward) {
    const ChoiceAttendance record = GameManager::ins()->ChoiceAttendanceInfo[m_Index];
    const Row<JChoiceAttendanceInfoData> row = rowOf(record);
    const auto board = openBoard(row->PrefabName);
    if (!board) return;
    board->UpdateView(record, *row);
    board->ACT_CLOSE = bound(this, [this, isNewReward] { UpdateChoiceView(m_Index + 1, isNewReward); });
}

// The previous board is dropped first, so at most one exists. On failure the member is null, so
// OnClickClose closes the popup itself, and callers only need to return.
engine::Ref<AttendanceBoard> PopupAttendance::openBoard(std::string_view templateName) {
    dropBoard();
    const auto made = engine::instantiate(templateName, bodyParent);
    const auto board = m_CurAttendanceBoard = made ? made->get<AttendanceBoard>() : nullptr;
    if (!board) {
        engine::logError("there is no attendance board " + std::string(templateName));
        OnClickClose();
    }
    return board;
}

void PopupAttendance::dropBoard() {
    // The member is emptied before the board is destroyed, so nothing is passed on to a board
    // being removed.
    const auto board = std::exchange(m_CurAttendanceBoard, nullptr);
    engine::hide(board);
    if (board) board->object().destroy();
}

// The board decides while there is one: it may close its own popup, ask about a missing choice, or
// move on to the next board.
void PopupAttendance::OnClickClose() {
    m_CurAttendanceBoard ? m_CurAttendanceBoard->OnClickClose() : PopupBase::OnClickClose();
}

// The back button takes the same path as the close button and reports true in every case.
bool PopupAttendance::OnClickBackButton() {
    OnClickClose();
    return true;
}

}  // namespace zorvane
