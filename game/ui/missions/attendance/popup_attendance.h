#pragma once

#include "game/ui/framework/popup_base.h"

namespace zorvane {

class AttendanceBoard;

// Leads through the boards of log-in rewards: those of days, then those of choices. It closes behind the last one.
class PopupAttendance : public PopupBase {
    FIELDS(PopupAttendance, PopupBase, bodyParent)
public:
    // From that board on. With `isNewReward` only those of days that have one; it then counts as seen.
    void UpdateView(int index, bool isNewReward);
    void UpdateChoiceView(int index, bool isNewReward);

    void OnClickClose() override;  // of the board, while there is one
    bool OnClickBackButton() override;

private:
    void SetAttendanceRewardInfo(bool isNewReward);
    void SetChoiceAttendanceRewardInfo(bool isNewReward);
    // In place of the one before. Without that template the popup closes, and there is none.
    engine::Ref<AttendanceBoard> openBoard(std::string_view templateName);
    void dropBoard();

    engine::Ref<engine::Object> bodyParent;
    engine::Ref<AttendanceBoard> m_CurAttendanceBoard;
    int m_Index = 0;  // of the board, in its list
};

}  // namespace zorvane
