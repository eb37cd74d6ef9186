/*
 * The account's mission records are joined with the table rows to make the goals that the missions
 * window shows, and a paid claim is written back into those records. missionsOf() builds fresh
 * copies on each call, so a change made by markClaimed() is seen only after the list is asked for
 * again.
 */
#include "game/ui/missions/mission_rules.h"

#include "game/account/areas/zv_user_data_mission.h"
#include "game/app/state/user_info.h"
#include "game/tables/mission_records.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

namespace {

using Mission = zvUserData_Mission::Mission;

// The table may write the type in any case, so the name is raised to capitals before it is parsed.
// The cast to unsigned char is needed because toupper is undefined for negative values.
MissionType typeNamed(std::string name) {
    for (char& letter : name) letter = static_cast<char>(std::toupper(static_cast<unsigned char>(letter)));
    MissionType type = MissionType::NONE;
    engine::parseEnum(name, type);
    return type;
}

std::optional<MissionUIData> periodic(const Row<JDailyMissionData>& row, const Mission& held) {
    if (!row) return {};
    return MissionUIData{goalOf(*row, held.count, held.rewardCompleted != 0), typeNamed(row->MissionType), row->Id};
}

std::optional<MissionUIData> achievement(const Mission& held) {
    const int group = held.missionId, grade = held.rewardGradeId;
    const Row<JAchievementData> row = tables().GetAchievementData(group, grade);
    // A row that belongs to another group is treated like no row at all.
    if (!row || row->AchievementGroup != group) return {};

    // A level goal with nothing counted yet is shown with a count of 1 instead of 0.
    const bool isFirstLevel = row->ConditionType == "Account_LevelUp" && held.count == 0;
    Goal goal = goalOf(*row, isFirstLevel ? 1 : held.count, held.rewardCompleted != 0);
    // For these the stored count is not used. The store says whether the grade is cleared, and the
    // count becomes 1 when it is cleared or taken, otherwise 0.
    if (const zvUserData_Mission& store = account().missionData; store.isBattleMode(group, grade)) {
        goal.isFinished = store.isClear(group, grade);
        goal.count = goal.isFinished || goal.isTaken;
    }
    return MissionUIData{std::move(goal), typeNamed(row->MissionType), row->Id, group, grade};
}

std::optional<MissionUIData> missionOf(MissionType type, const Mission& held) {
    switch (type) {
        case MissionType::DAILY:
            return periodic(tables().GetDailyMissionData(held.missionId), held);
        case MissionType::WEEKLY:
            return periodic(tables().GetWeeklyMissionData(held.missionId), held);
        case MissionType::MONTHLY:
            return periodic(tables().GetMonthlyMissionData(held.missionId), held);
        case MissionType::ACHIEVEMENT:
            return achievement(held);
        default:
            return {};
    }
}

}  // namespace

std::vector<MissionUIData> missionsOf(MissionType type) {
    std::vector<MissionUIData> missions;
    for (const Mission& held : account().missionData.m_clientMissionData.m_DicMission[type])
        if (auto mission = missionOf(type, held)) missions.push_back(std::move(*mission));
    std::ranges::stable_sort(missions, {}, &Goal::state);
    return missions;
}

void markClaimed(const MissionUIData& mission) {
    const bool hasGrades = mission.m_type == MissionType::ACHIEVEMENT;
    for (Mission& held : account().missionData.m_clientMissionData.m_DicMission[mission.m_type]) {
        if (held.missionId != (hasGrades ? mission.m_Group : mission.m_id)) continue;
        // Taking the larger value makes a repeated note harmless. A claim with m_Grade 2 raises
        // the grade to 3, and if an event has set 3 already, it stays 3.
        if (hasGrades) held.rewardGradeId = std::max(held.rewardGradeId, mission.m_Grade + 1);
        // An achievement group is complete only when its last grade is claimed. With 5 grades,
        // claiming at m_Grade 3 gives 4 and leaves it open, while claiming at 4 gives 5 and closes
        // it. Other missions are complete at once.
        held.rewardCompleted = !hasGrades || held.rewardGradeId >= tables().GetAchievementGroupMaxCount(held.missionId);
    }
}

}  // namespace zorvane
