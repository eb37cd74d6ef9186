#pragma once

// What rewards playing on: missions, achievements, attendance, quests and the guide missions of the first days.

#include "game/net/requests/answers.h"

namespace zorvane {

enum class CafeRewardType : int;
struct GuideMission;
struct ResAchievementList;
struct ResChoiceAttendanceReward;
struct ResMissionList;

namespace testPhotonServer {

// The caller stores these two lists.
void RequestMissionList(OnStatusAndReply<ResMissionList> done);
void RequestAchievementList(OnStatusAndReply<ResAchievementList> done);
void RequestMissionReward(int missionId, OnSuccess done);
void RequestAchievementReward(int achievementGroupId, OnSuccess done);

void RequestAttendance(OnStatus done);
void RequestChoiceAttendance(OnStatus done);
// The caller stores the board.
void RequestChoiceAttendanceReward(int attendanceId, int rewardId, OnValue<ResChoiceAttendanceReward> done);

void RequestQuestList(OnStatus done);
// The bundle has been applied, and still states totals.
void RequestQuestReward(int questId, int questMissionId, OnValue<RewardDatabase> done);

void RequestGuideMissionList(OnStatus done);
// The caller applies these two bundles.
void RequestGuideMissionReward(const GuideMission& mission, OnValue<RewardDatabase> done);
void RequestGuideMissionCompleteReward(int guideId, OnValue<RewardDatabase> done);

// For writing in the game's forum.
void RequestCafeReward(CafeRewardType rewardType, int menuId, int articleId);

}  // namespace testPhotonServer

}  // namespace zorvane
