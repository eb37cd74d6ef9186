#pragma once

#include "game/account/mission_condition_type.h"
#include "game/tables/row.h"

namespace zorvane {

struct GuideMissionListInfo;
struct JGuideMissionListData;

// A guide mission as the player has it. One that the table does not list has no row and belongs to day 0.
struct GuideMission {
    GuideMission() = default;
    explicit GuideMission(const GuideMissionListInfo& record);

    int ID = 0;
    int Day = 0;
    int curCount = 0;
    bool isClear = false;  // its reward was taken
    MissionConditionType ConditionType = MissionConditionType::None;
    Row<JGuideMissionListData> row;

    bool isReached() const;
};

}  // namespace zorvane
