/*
 * Leads the player to where a goal is played and works out its progress and texts for display.
 */
#include "game/ui/missions/goal.h"

#include "engine/base/dates.h"
#include "engine/base/format.h"
#include "game/app/state/game_manager.h"
#include "game/tables/ui_text.h"

namespace zorvane {

void GoalShortCut::follow() const {
    const GoalShortCut way = *this;  // the screen that it leads to may refill the row that holds it
    GameManager::ins()->ShortCut(way.openContentsId, way.id, way.depth1, way.depth2);
}

// The casts keep the fraction: 3 of 4 gives 0.75, where whole numbers would give 0. shownCount is
// clamped, so 9 of 4 gives 1.
float Goal::share() const { return target > 0 ? static_cast<float>(shownCount()) / static_cast<float>(target) : 1; }

std::string Goal::description() const { return engine::format(GetUIText(desc), target); }

std::string endDateText(bool isTold, std::string_view endTime) {
    const auto end = engine::parseDate(endTime);
    if (!isTold || !end) return {};
    const engine::Calendar date = engine::calendar(*end);
    return engine::format(GetUIText("LoginBonus_Desc_EventPeriod_2"), date.year, date.month, date.day);
}

}  // namespace zorvane
