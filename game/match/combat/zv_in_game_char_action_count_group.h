#pragma once

#include <vector>

#include "game/match/skills/skill_types.h"

namespace zorvane {

struct ZVInGameCharActionCountStruct {
    eSkillActiveActionEventType actionType = eSkillActiveActionEventType::None;
    float value = 0;

    void SetValue(float inValue) { value = inValue; }
    void AddValue(float inValue) { value += inValue; }
};

// What a character or a team has done in a match, by event.
class ZVInGameCharActionCountGroup {
public:
    void SetValue(eSkillActiveActionEventType event, float value) { counter(event).SetValue(value); }
    void AddValue(eSkillActiveActionEventType event, float value) { counter(event).AddValue(value); }
    float GetValue(eSkillActiveActionEventType event) const;  // 0 when never counted

    std::vector<ZVInGameCharActionCountStruct> actionCountDataList;  // in the order they were first counted

private:
    ZVInGameCharActionCountStruct& counter(eSkillActiveActionEventType event);
};

}  // namespace zorvane
