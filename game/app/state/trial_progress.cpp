/*
 * Keeps the player's daily battle clears and the underground's refresh time; a null list becomes
 * an empty one.
 */
#include "game/app/state/trial_progress.h"

#include "engine/base/lists.h"
#include "game/app/state/zorvane_time_manager.h"

namespace zorvane {

void TrialProgress::SetDailyBattleClearList(std::shared_ptr<std::vector<int>> stages) {
    // Without this return, passing the held list again would empty it.
    if (stages == _DailyBattleClearList) return;
    _DailyBattleClearList->clear();
    _DailyBattleClearList = stages ? std::move(stages) : std::make_shared<std::vector<int>>();
}

void TrialProgress::SetDailyBattleStageClearId(int id) { engine::addOnce(*_DailyBattleClearList, id); }

void TrialProgress::SetUnderGroundRefreshTime(engine::Ticks time) {
    _UnderGroundRefreshTime = time < serverNow() ? serverNow() + engine::oneSecond : time;
}

}  // namespace zorvane
