/*
 * Turns a tower's table rows into a list of floors and works out the player's position in it from
 * the id of the last cleared one. Ids link the floors: the one whose `PrevStageId` equals that id
 * comes next. The current number, completion and a floor's state are derived from that lookup at
 * each call, so there is no second record of progress to keep in step with `lastClearId`.
 */
#include "game/ui/stages/towers/floors.h"

#include "engine/base/format.h"
#include "game/app/state/game_manager.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/tables/stage_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/widgets/time_texts.h"

namespace zorvane {

using engine::format;

namespace {

constexpr int kBossFloor = 2;
const engine::TimeSpan kUntilNextQuestion = engine::oneSecond * 30;

template <class Record>
Climb climbOf(const Rows<Record>& rows, int lastClearId) {
    Climb climb{.lastClearId = lastClearId};
    for (const Row<Record>& row : rows)
        climb.floors.push_back({row->Id, row->PrevStageId, row->FloorNum, row->StageType == kBossFloor,
                                row->TipMessageTextId == "None" ? "" : row->TipMessageTextId, row->EnemyIdList,
                                row->RewardId});
    return climb;
}

const Floor* floorWith(const Climb& climb, int Floor::*field) {
    const auto found = std::ranges::find(climb.floors, climb.lastClearId, field);
    return found == climb.floors.end() ? nullptr : &*found;
}

}  // namespace

// With ids 11, 12, 13 on floors 1, 2, 3 and 12 cleared, the floor that names 12 as its predecessor
// gives 3. With 13 cleared no floor follows, so the number of 13 itself is used. An id found in
// neither way gives 1.
int Climb::currentFloorNo() const {
    if (const Floor* next = floorWith(*this, &Floor::PrevStageId)) return next->FloorNum;
    const Floor* last = floorWith(*this, &Floor::Id);
    return last ? last->FloorNum : 1;
}

bool Climb::isComplete() const { return !floorWith(*this, &Floor::PrevStageId) && floorWith(*this, &Floor::Id); }

eTowerStageState Climb::stateOf(const Floor& floor) const {
    const int current = currentFloorNo();
    if (floor.FloorNum > current) return eTowerStageState::Lock;
    // The id is compared as well because `current` stays on the last floor once the tower is done;
    // by number alone that floor would still read as None.
    return floor.FloorNum < current || floor.Id == lastClearId ? eTowerStageState::Complete : eTowerStageState::None;
}

std::string Climb::progressText(std::string_view ongoingTextId) const {
    return isComplete() ? GetUIText("Challenge_Tower_Complete") : format(GetUIText(ongoingTextId), currentFloorNo());
}

Climb towerClimb() {
    Climb climb =
        climbOf(tables().GetTableData<TABLEDATA::JChallengeTower>(), GameManager::ins()->ChallengeTowerLastClearID);
    std::ranges::reverse(climb.floors);
    return climb;
}

Climb undergroundClimb() {
    return climbOf(tables().GetUnderGroundStadiumTableData(), GameManager::ins()->UnderGroundStadiumLastClearID);
}

std::string untilResetText(engine::TimeSpan left) {
    if (left >= engine::oneDay) return format(GetUIText("Challenge_UndergroundStadium_Day"), left.days());
    return format(GetUIText("Challenge_UndergroundStadium_Time"), engine::toText(left.hours(), "D2"),
                  engine::toText(left.minutes(), "D2"));
}

void countDownToReset(const engine::Ref<engine::Label>& label, engine::Action<> reset, engine::Action<> askAgain) {
    const engine::Ticks end = GameManager::ins()->UnderGroundRefreshTime();
    // An end that is not in the future leaves nothing to count, so a countdown of 30 seconds with
    // an empty text leads to `askAgain` instead.
    if (end > serverNow()) return countDown(label, end, untilResetText, std::move(reset));
    const auto nothing = [](engine::TimeSpan) { return std::string(); };
    countDown(label, serverNow() + kUntilNextQuestion, nothing, std::move(askAgain));
}

}  // namespace zorvane
