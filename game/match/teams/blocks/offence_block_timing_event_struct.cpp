/*
 * Grades how well a shot was timed and keeps the grade with its extra damage. The result can come
 * from a time or be set directly as a known grade. Both ways rely on resultTimeList,
 * timingResultTypeNoList and addDamagePercentList running in parallel, so that one index fits them
 * all. Reset clears the result and the gauge but leaves those lists alone.
 */
#include "game/match/teams/blocks/offence_block_timing_event_struct.h"

#include "game/content/zv_resource_manager.h"
#include "game/match/lifecycle/zv_in_game_util.h"

namespace zorvane {

using Timing = OffenceBlockTimingEventStruct;

// The rows are indexed by the number of the enum value, so their order must follow the enum. A
// value outside the table, negative ones included, gets the first row, which is transparent and
// has no names.
const Timing::ResultLook& Timing::lookOf(eOfnBlockTimingEventResultType type) {
    constexpr auto rgb = [](float r, float g, float b) { return engine::Colour{r / 255, g / 255, b / 255, 1}; };
    static const ResultLook looks[] = {
        {{0, 0, 0, 0}, "", ""},
        {rgb(255, 24, 24), "ingame_timing_text_bad", "UIFX_Block_Bad"},
        {rgb(31, 255, 20), "ingame_timing_text_good", "UIFX_Block_Good"},
        {rgb(0, 174, 255), "ingame_timing_text_great", "UIFX_Block_Great"},
        {rgb(255, 234, 0), "ingame_timing_text_perpect", "UIFX_Block_Perfect"},
        {rgb(255, 24, 24), "ingame_timing_text_miss", "UIFX_Block_Miss"},
    };
    const size_t index = static_cast<size_t>(type);
    return looks[index < std::size(looks) ? index : 0];
}

void Timing::SetUpdateData(float time) {
    curTimingTime = time;
    curIndex = ZVInGameUtil::GetIndexBetweenCheckValueForFloatList(resultTimeList, time);
    curTimingResultType = GetTimingResultType(time);
    curAddDamagePercent = ZVInGameUtil::GetValueInArray(addDamagePercentList, curIndex);
}

// Works backwards from a grade to its index, taking the first entry if it is listed twice. A grade
// that is not listed gets index 0 but 0 extra damage, not the percentage stored at index 0.
// curTimingTime keeps its old value.
void Timing::SetUpdatData(eOfnBlockTimingEventResultType type) {
    const auto entry = std::ranges::find(timingResultTypeNoList, static_cast<int>(type));
    const bool listed = entry != timingResultTypeNoList.end();
    curTimingResultType = type;
    curIndex = listed ? static_cast<int>(entry - timingResultTypeNoList.begin()) : 0;
    curAddDamagePercent = listed ? ZVInGameUtil::GetValueInArray(addDamagePercentList, curIndex) : 0;
}

// Changes nothing, so a time can be graded without touching the current result.
eOfnBlockTimingEventResultType Timing::GetTimingResultType(float time) const {
    const int index = ZVInGameUtil::GetIndexBetweenCheckValueForFloatList(resultTimeList, time);
    return static_cast<eOfnBlockTimingEventResultType>(ZVInGameUtil::GetValueInArray(timingResultTypeNoList, index));
}

void Timing::Reset() {
    removeGauge();
    curTimingResultType = eOfnBlockTimingEventResultType::None;
    curAddDamagePercent = curTimingTime = autoSelectTime = 0;
    curIndex = 0;
}

// Can be called repeatedly, since timer and effect are skipped once gone. Each member is emptied
// before its object is released, so it never points to something already given back.
void Timing::removeGauge() {
    tweenActionObj.Renew();
    if (timingTimer) std::exchange(timingTimer, nullptr)->Remove();
    if (timingFxObj) zvResourceManager::ins()->DestroyOrCache(std::exchange(timingFxObj, nullptr));
}

}  // namespace zorvane
