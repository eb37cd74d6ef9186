/*
 * Keeps one running total per event in a short list that is searched from the front.
 */
#include "game/match/combat/zv_in_game_char_action_count_group.h"

#include <algorithm>

namespace zorvane {

float ZVInGameCharActionCountGroup::GetValue(eSkillActiveActionEventType event) const {
    const auto found = std::ranges::find(actionCountDataList, event, &ZVInGameCharActionCountStruct::actionType);
    return found == actionCountDataList.end() ? 0 : found->value;
}

ZVInGameCharActionCountStruct& ZVInGameCharActionCountGroup::counter(eSkillActiveActionEventType event) {
    const auto found = std::ranges::find(actionCountDataList, event, &ZVInGameCharActionCountStruct::actionType);
    if (found != actionCountDataList.end()) return *found;
    // A new event starts at 0. Adding it can move the other elements, so a reference from counter
    // must be used at once.
    actionCountDataList.push_back({event});
    return actionCountDataList.back();
}

}  // namespace zorvane
