/*
 * Carries account progress and the claims made on it between client and server. Requests build on
 * ReqBase, and one that adds nothing is only an alias of it; the replies have no base, hence the
 * void in their FIELDS. A list reply gives the state that a later claim refers to by id or index.
 * Each record ends with a FIELDS line that names its members again, so a member that is added,
 * renamed or removed has to change in both places.
 */
#pragma once

// Missions, achievements, quests, guide missions, attendance and part-time jobs.

#include "game/net/protocol/base_records.h"
#include "game/net/protocol/payload_records.h"

namespace zorvane {

struct MissionInfo {
    int missionType = 0;
    int missionId = 0;
    int count = 0;
    int rewardCompleted = 0;
    FIELDS(MissionInfo, void, missionType, missionId, count, rewardCompleted)
};

struct AchievementInfo {
    int groupId = 0;
    int count = 0;
    // One number is enough for all grades: at 3 the reward of grade 3 was taken and none of grade
    // 4 or above. The default 0 stands before any claim.
    int rewardGradeId = 0;  // the highest grade whose reward was taken
    FIELDS(AchievementInfo, void, groupId, count, rewardGradeId)
};

struct Quest {
    int id = 0;
    int currentStep = 0;
    int currentCount = 0;
    FIELDS(Quest, void, id, currentStep, currentCount)
};

struct GuideMissionInfo {
    int guideLevelId = 0;
    int completeCount = 0;
    bool completeReward = false;
    int curDay = 0;
    FIELDS(GuideMissionInfo, void, guideLevelId, completeCount, completeReward, curDay)
};

struct GuideMissionListInfo {
    int guideMissionId = 0;
    int day = 0;
    int count = 0;
    bool reward = false;
    FIELDS(GuideMissionListInfo, void, guideMissionId, day, count, reward)
};

struct AttendanceInfo {
    int attendanceId = 0;
    // Starts at -1, not 0, so that a fresh record reads as no step at all.
    int preRewardId = -1;  // the last step shown; -1: none
    // Test this for -1 before using it: an entry can be in the list although the day gave nothing.
    int rewardId = -1;     // the step that this day gave; -1: none
    int64_t lastReceived = 0;
    FIELDS(AttendanceInfo, void, attendanceId, preRewardId, rewardId, lastReceived)
};

struct ChoiceAttendance {
    int attendanceId = 0;
    int attendanceCount = 0;
    int lastRewardId = 0;
    FIELDS(ChoiceAttendance, void, attendanceId, attendanceCount, lastRewardId)
};

// One job of the list, not the reply to the operation of the same name: that is ResArbeitInfo,
// which holds these. Requests point at a job by index, not by arbeitId.
struct ArbeitInfo {
    int index = 0;
    int arbeitId = 0;
    int descriptionId = 0;
    int rewardId = 0;
    std::vector<int> needAttributes;
    bool isOpen = false;
    // Room for four serials at most, while ReqArbeitApply sends a vector whose type sets no such
    // limit.
    int64_t place1 = 0, place2 = 0, place3 = 0, place4 = 0;
    int status = 0;  // 0 idle, 1 working, 2 finished
    int64_t startTime = 0;
    int64_t endTime = 0;
    FIELDS(ArbeitInfo, void, index, arbeitId, descriptionId, rewardId, needAttributes, isOpen, place1, place2, place3,
           place4, status, startTime, endTime)
};

using ReqMissionList = ReqBase;

struct ResMissionList {
    std::vector<MissionInfo> missionList;
    FIELDS(ResMissionList, void, missionList)
};

struct ResMissionUpdateList {
    std::vector<MissionInfo> updateList;
    FIELDS(ResMissionUpdateList, void, updateList)
};

// Sends no missionType, so the id alone has to tell the missions apart.
struct ReqMissionReward : ReqBase {
    int missionId = 0;
    FIELDS(ReqMissionReward, ReqBase, missionId)
};

// Also the reply to both guide-mission rewards.
using ResMissionReward = ResReward;

using ReqAchievementList = ReqBase;

struct ResAchievementList {
    std::vector<AchievementInfo> achieveList;
    FIELDS(ResAchievementList, void, achieveList)
};

struct ResAchievementUpdateList {
    std::vector<AchievementInfo> updateList;
    FIELDS(ResAchievementUpdateList, void, updateList)
};

// AchievementInfo has a groupId and a grade but no achievementId, so do not take one of those for
// this value unchecked.
struct ReqAchievementReward : ReqBase {
    int achievementId = 0;
    FIELDS(ReqAchievementReward, ReqBase, achievementId)
};

using ResAchievementReward = ResReward;
using ReqQuestList = ReqBase;

struct ResQuestList {
    std::vector<Quest> quests;
    FIELDS(ResQuestList, void, quests)
};

// Has the same shape as ResQuestList, down to the field name; the mission and achievement
// counterparts call theirs updateList.
struct ResQuestUpdateList {
    std::vector<Quest> quests;
    FIELDS(ResQuestUpdateList, void, quests)
};

struct ReqQuestReward : ReqBase {
    int questId = 0;
    int questMissionId = 0;
    FIELDS(ReqQuestReward, ReqBase, questId, questMissionId)
};

using ResQuestReward = ResReward;
using ReqGetGuideMission = ReqBase;

struct ResGetGuideMission {
    engine::Nested<GuideMissionInfo> guideMissionInfo;
    std::vector<GuideMissionListInfo> guideMissionListInfos;
    FIELDS(ResGetGuideMission, void, guideMissionInfo, guideMissionListInfos)
};

// Level and day start at 1 but the mission at 0, so a request left at its defaults names no more
// than the first day of level 1.
struct ReqRewardGuide : ReqBase {
    int guideLevelId = 1;
    int day = 1;
    int guideMissionId = 0;
    FIELDS(ReqRewardGuide, ReqBase, guideLevelId, day, guideMissionId)
};

// Claims for a level as a whole: neither day nor mission is sent. ResMissionReward answers it, as
// it does ReqRewardGuide.
struct ReqCompleteRewardGuide : ReqBase {
    int guideLevelId = 1;
    FIELDS(ReqCompleteRewardGuide, ReqBase, guideLevelId)
};

using ReqAttendanceReward = ReqBase;

// The request names no attendance, so one reply covers them all in a list, and the rewardId of
// each entry tells whether that one gave something.
struct ResAttendanceReward {
    int64_t lastLoginCheckTime = 0;
    std::vector<AttendanceInfo> attendanceList;
    FIELDS(ResAttendanceReward, void, lastLoginCheckTime, attendanceList)
};

using ReqChoiceAttendanceList = ReqBase;

struct ResChoiceAttendanceList {
    std::vector<ChoiceAttendance> choiceAttendanceList;
    FIELDS(ResChoiceAttendanceList, void, choiceAttendanceList)
};

// Unlike the plain attendance, the client says here which attendance it means and which reward it
// wants.
struct ReqChoiceAttendanceReward : ReqBase {
    int attendanceId = 0;
    int rewardId = 0;
    FIELDS(ReqChoiceAttendanceReward, ReqBase, attendanceId, rewardId)
};

struct ResChoiceAttendanceReward {
    engine::Nested<ChoiceAttendance> choiceAttendance;
    bool recieveBonus = false;
    FIELDS(ResChoiceAttendanceReward, void, choiceAttendance, recieveBonus)
};

// ResEmpty answers this, so no reward records come back; the outcome is in the ResponseResult that
// responseOf sets beside the body.
struct ReqCafeReward : ReqBase {
    int cafeRewardType = 0;
    int menuId = 0;
    int articleId = 0;
    FIELDS(ReqCafeReward, ReqBase, cafeRewardType, menuId, articleId)
};

using ResCafeReward = ResEmpty;
using ReqArbeitInfo = ReqBase;

struct ResArbeitInfo {
    int arbeitLevel = 0;
    int arbeitExp = 0;
    std::vector<ArbeitInfo> arbeitList;
    FIELDS(ResArbeitInfo, void, arbeitLevel, arbeitExp, arbeitList)
};

struct ReqArbeitReset : ReqBase {
    int resetGoodsId = 0;
    FIELDS(ReqArbeitReset, ReqBase, resetGoodsId)
};

struct ResArbeitReset {
    std::vector<ArbeitInfo> arbeitList;
    // New totals, not differences: if 100 of 500 were paid, the entry says 400, so replace the old
    // count and do not subtract again.
    std::vector<UserGoods> updateGoods;
    FIELDS(ResArbeitReset, void, arbeitList, updateGoods)
};

struct ReqArbeitOpen : ReqBase {
    int index = 0;
    FIELDS(ReqArbeitOpen, ReqBase, index)
};

struct ResArbeitOpen {
    engine::Nested<ArbeitInfo> arbeit;
    std::vector<UserGoods> updateGoods;
    FIELDS(ResArbeitOpen, void, arbeit, updateGoods)
};

// The answer is the one job after the change, so the client can replace its entry with the same
// index and keep the rest.
struct ReqArbeitApply : ReqBase {
    int index = 0;
    std::vector<int64_t> characterSns;
    FIELDS(ReqArbeitApply, ReqBase, index, characterSns)
};

struct ResArbeitApply {
    engine::Nested<ArbeitInfo> arbeit;
    FIELDS(ResArbeitApply, void, arbeit)
};

struct ReqArbeitCancel : ReqBase {
    int index = 0;
    FIELDS(ReqArbeitCancel, ReqBase, index)
};

struct ResArbeitCancel {
    engine::Nested<ArbeitInfo> arbeit;
    FIELDS(ResArbeitCancel, void, arbeit)
};

struct ReqArbeitReward : ReqBase {
    // A list despite its name: one request can collect several jobs, and a single RewardDatabase
    // in the reply covers them together.
    std::vector<int> index;
    FIELDS(ReqArbeitReward, ReqBase, index)
};

struct ResArbeitReward {
    int arbeitLevel = 0;
    int arbeitExp = 0;
    std::vector<ArbeitInfo> arbeitList;
    RewardDatabase rewardDatabase;
    FIELDS(ResArbeitReward, void, arbeitLevel, arbeitExp, arbeitList, rewardDatabase)
};

}  // namespace zorvane
