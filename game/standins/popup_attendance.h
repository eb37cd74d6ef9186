#pragma once

#include "game/app/game_manager.h"
#include "game/net/protocol/mission_records.h"
#include "game/ui/framework/popup_base.h"

namespace zorvane {

// Shows nothing of its own yet.
class PopupAttendance : public PopupBase {
    FIELDS(PopupAttendance, PopupBase)
public:
    // The rewards count as shown.
    void UpdateView(int /*index*/, bool /*isNewReward*/) {
        for (AttendanceInfo& board : GameManager::ins()->AttendanceRewardInfo) board.rewardId = -1;
    }
};

}  // namespace zorvane
