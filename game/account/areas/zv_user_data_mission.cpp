/*
 * Keeps the player's missions and achievements in one form, grouped by mission type, and decides
 * whether a reward waits. Both kinds of server record pass through missionOf, after which put adds
 * or replaces and change only replaces. Whether a goal is reached is worked out on demand from the
 * tables, by the count or, for certain achievements, by the progress in battles held elsewhere in
 * the account. The start time is a whole day of the server's clock and tells when the records are
 * out of date.
 */
#include "game/account/areas/zv_user_data_mission.h"

#include "engine/base/lists.h"
#include "game/account/areas/zv_user_data_story.h"
#include "game/app/state/user_info.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/tables/mission_records.h"
#include "game/tables/stage_records.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

namespace {

using Mission = zvUserData_Mission::Mission;
using Records = zvUserData_Mission::ClientMissionData;

// Cut to the start of the day, so that times of the same day compare as equal.
engine::Ticks today() { return engine::startOfDay(serverNow()); }

Mission missionOf(const MissionInfo& info) { return {info}; }

// The group takes the place of the mission id, so a group has one record, whatever its grade. It
// is complete once the rewarded grade equals the group's maximum: with a maximum of 5, grade 4 is
// not yet complete.
Mission missionOf(const AchievementInfo& info) {
    const bool completed = info.rewardGradeId == tables().GetAchievementGroupMaxCount(info.groupId);
    return {{.missionType = static_cast<int>(MissionType::ACHIEVEMENT),
             .missionId = info.groupId,
             .count = info.count,
             .rewardCompleted = completed},
            info.rewardGradeId};
}

bool towerCleared(int floor) {
    // The floor must also exist in the table; a number at or below the last cleared floor is not
    // enough.
    return floor <= GameManager::ins()->ChallengeTowerLastClearID && tables().GetChallengeTowerData(floor);
}

bool dailyBattleCleared(int stage) {
    const auto& cleared = *GameManager::ins()->DailyBattleClearList();
    return engine::contains(cleared, stage);
}

bool storyStageCleared(int id) { return account().storyData.hasStar(id); }

// Achievements with these conditions go by cleared stages instead of a count. The weekdays share
// one check, as the list of cleared stages is not split by day.
constexpr struct {
    std::string_view condition;
    bool (*cleared)(int stage);
} battleConditions[] = {
    {"ChallengeTower_ClearAchieve", towerCleared},
    {"WeekDungeon_ClearAchieve_Mon", dailyBattleCleared},
    {"WeekDungeon_ClearAchieve_Tue", dailyBattleCleared},
    {"WeekDungeon_ClearAchieve_Wed", dailyBattleCleared},
    {"WeekDungeon_ClearAchieve_Thur", dailyBattleCleared},
    {"WeekDungeon_ClearAchieve_Fri", dailyBattleCleared},
    {"Story_ClearAchieve", storyStageCleared},
};

// Null means that the achievement goes by its count. The pointer leads into the constant table and
// stays valid.
const auto* battleCondition(const JAchievementData& achievement) {
    const auto found =
        std::ranges::find(battleConditions, achievement.ConditionType, [](const auto& row) { return row.condition; });
    return found == std::end(battleConditions) ? nullptr : found;
}

bool isReached(const Mission& mission) {
    // The row is tested first, so an id that the table lacks counts as not reached.
    const auto counted = [&](const auto& row) { return row && mission.count >= row->Count; };
    const int id = mission.missionId;
    switch (static_cast<MissionType>(mission.missionType)) {
        case MissionType::DAILY:
            return counted(tables().GetDailyMissionData(id));
        case MissionType::WEEKLY:
            return counted(tables().GetWeeklyMissionData(id));
        case MissionType::MONTHLY:
            return counted(tables().GetMonthlyMissionData(id));
        case MissionType::ACHIEVEMENT: {
            const Row<JAchievementData> row = tables().GetAchievementData(id, mission.rewardGradeId);
            // A row of another group must not decide, so it answers false before its condition is
            // looked at.
            if (row->AchievementGroup != id) return false;
            const auto* battle = battleCondition(*row);
            // For a battle the record's count plays no part. With ChallengeTower_ClearAchieve and
            // the value 30, floor 30 has to be cleared.
            return battle ? battle->cleared(row->ConditionValue) : counted(row);
        }
        default:
            return false;
    }
}

}  // namespace

void Records::SetInfo(const MissionInfo& info, bool isRefresh) {
    // Without a refresh the day stays as it was, so missions loaded by SetMission don't make the
    // records count as up to date. Achievements set it each time.
    if (isRefresh) startTime = today();
    put(missionOf(info));
}

void Records::SetInfo(const AchievementInfo& info) {
    startTime = today();
    put(missionOf(info));
}

void Records::SetUpdate(const MissionInfo& info) { change(missionOf(info)); }
void Records::SetUpdate(const AchievementInfo& info) { change(missionOf(info)); }

// True until a first day is set. Records set on Monday answer false all Monday and true from the
// start of Tuesday.
bool Records::TimeCheck() const { return !startTime || today() > *startTime; }

// Looks within the type, as missions of different types may share an id. The pointer holds only
// until that group is changed.
Mission* Records::find(const Mission& like) {
    const auto group = m_DicMission.find(static_cast<MissionType>(like.missionType));
    if (group == m_DicMission.end()) return nullptr;
    const auto found = std::ranges::find(group->second, like.missionId, &Mission::missionId);
    return found == group->second.end() ? nullptr : &*found;
}

// Keeps one record for each type and id: a second one replaces the first in its place.
void Records::put(const Mission& mission) {
    if (find(mission)) return change(mission);
    m_DicMission[static_cast<MissionType>(mission.missionType)].push_back(mission);
}

// Replaces the whole record, not just the count. A mission that is not held is passed over, so
// updates never add one.
void Records::change(const Mission& mission) {
    if (Mission* held = find(mission)) *held = mission;
}

void zvUserData_Mission::SetMission(const std::vector<MissionInfo>& missions) {
    for (const MissionInfo& mission : missions) m_clientMissionData.SetInfo(mission, false);
}

void zvUserData_Mission::SetMission(const std::vector<AchievementInfo>& achievements) {
    for (const AchievementInfo& achievement : achievements) m_clientMissionData.SetInfo(achievement);
}

void zvUserData_Mission::Refresh(const std::vector<MissionInfo>& missions) {
    // All clearing comes before any filling. In a single loop, the second daily mission would wipe
    // out what was stored for the first. Types that the list doesn't contain keep their missions.
    for (const MissionInfo& mission : missions)
        m_clientMissionData.m_DicMission[static_cast<MissionType>(mission.missionType)].clear();
    for (const MissionInfo& mission : missions) m_clientMissionData.Refresh(mission);
}

void zvUserData_Mission::SetUpdate(const std::vector<MissionInfo>& missions) {
    for (const MissionInfo& mission : missions) m_clientMissionData.SetUpdate(mission);
}

void zvUserData_Mission::SetUpdate(const std::vector<AchievementInfo>& achievements) {
    for (const AchievementInfo& achievement : achievements) m_clientMissionData.SetUpdate(achievement);
}

// One mission that is reached but not yet completed is enough. An achievement group is judged at
// the grade its record carries.
bool zvUserData_Mission::isNewIcon() const {
    for (const auto& [type, missions] : m_clientMissionData.m_DicMission)
        for (const Mission& mission : missions)
            if (mission.rewardCompleted == 0 && isReached(mission)) return true;
    return false;
}

// Goes by the name of the condition alone, whether or not the stage is cleared.
bool zvUserData_Mission::isBattleMode(int groupId, int gradeId) const {
    return battleCondition(*tables().GetAchievementData(groupId, gradeId));
}

// Answers only for battle conditions; an achievement that goes by its count gives false, even when
// the count is reached.
bool zvUserData_Mission::isClear(int groupId, int gradeId) const {
    const Row<JAchievementData> row = tables().GetAchievementData(groupId, gradeId);
    const auto* battle = battleCondition(*row);
    return battle && battle->cleared(row->ConditionValue);
}

}  // namespace zorvane
