/*
 * Guide missions are turned into goals for display and into states for sorting. Both start from
 * the same mission, but the state uses its own test of whether the goal is reached, with a special
 * case for story stages.
 */
#include "game/ui/missions/guide_rules.h"

#include "game/account/areas/zv_user_data_story.h"
#include "game/app/state/user_info.h"
#include "game/tables/mission_records.h"
#include "game/tables/stage_records.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

namespace {

bool isReached(const GuideMission& mission) {
    if (mission.ConditionType != MissionConditionType::Story_ClearAchieve) return mission.isReached();
    const Row<JStoryStageData> stage = tables().GetStoryStageData(mission.row->ConditionValue);
    // Without a row for the stage the mission counts as not reached.
    return stage && starCount(account().storyData.GetStoryStageClearStar(stage->WorldId, stage->StageNum)) > 0;
}

}  // namespace

Goal guideGoal(const GuideMission& mission) {
    Goal goal = goalOf(*mission.row, mission.curCount, mission.isClear);
    for (const auto& row : tables().all<TABLEDATA::JGuideMissionReward>("GroupId", mission.ID))
        if (row->RewardProductType > 0)
            goal.rewards.emplace_back(ProductType(row->RewardProductType), row->RewardItemId, row->RewardItemCount);
    // Equal product types keep the order of the table, because the sort is stable.
    std::ranges::stable_sort(goal.rewards, std::greater(), &RewardInfo::type);
    return goal;
}

Goal::State guideState(const GuideMission& mission) {
    return Goal{.isFinished = isReached(mission), .isTaken = mission.isClear}.state();
}

std::vector<GuideMission> inGuideOrder(std::vector<GuideMission> missions) {
    // The state decides first and Order only within the same state, so a claimable mission with
    // Order 9 comes before an unfinished one with Order 1.
    std::ranges::stable_sort(
        missions, {}, [](const GuideMission& mission) { return std::pair(guideState(mission), mission.row->Order); });
    return missions;
}

}  // namespace zorvane
