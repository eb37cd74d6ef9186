#pragma once

#include <memory>
#include <vector>

#include "engine/base/dates.h"

namespace zorvane {

// How far the player has come in the trials.
class TrialProgress {
public:
    int ChallengeTowerLastClearID = 0;
    int UnderGroundStadiumLastClearID = 0;
    engine::Ticks UnderGroundRefreshTime() const { return _UnderGroundRefreshTime; }
    void SetUnderGroundRefreshTime(engine::Ticks time);  // a past one becomes a second from now
    std::vector<int> TeamChallengeClearStageList;

    const std::shared_ptr<std::vector<int>>& DailyBattleClearList() const { return _DailyBattleClearList; }
    // Empties the list held so far, which screens may still show.
    void SetDailyBattleClearList(std::shared_ptr<std::vector<int>> stages);
    void SetDailyBattleStageClearId(int id);

private:
    std::shared_ptr<std::vector<int>> _DailyBattleClearList = std::make_shared<std::vector<int>>();
    engine::Ticks _UnderGroundRefreshTime;
};

}  // namespace zorvane
