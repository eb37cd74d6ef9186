/*
 * Ties the mission, quest, attendance and part-time job operations to their request and reply
 * records at compile time. Both guide rewards are spelled out because they share ResMissionReward.
 */
#pragma once

#include "game/net/protocol/mission_records.h"
#include "game/net/protocol/operation.h"

namespace zorvane {

OPERATIONS(AttendanceReward, CafeReward, ChoiceAttendanceList, ChoiceAttendanceReward, MissionList, MissionReward,
           AchievementList, AchievementReward, QuestList, QuestReward, ArbeitInfo, ArbeitReset, ArbeitOpen, ArbeitApply,
           ArbeitCancel, ArbeitReward, GetGuideMission)
OPERATION(RewardGuide, ReqRewardGuide, ResMissionReward)
OPERATION(CompleteRewardGuide, ReqCompleteRewardGuide, ResMissionReward)

}  // namespace zorvane
