/*
 * Works out the pass level from experience and tells whether rewards wait. The table row of the
 * season, found through the id of GoldenPassData, supplies the experience per level, the dates and
 * the reward group. Both reward checks build on GoldenPassLevel, so a change in how levels are
 * counted moves them too.
 */
#include "game/app/state/golden_pass_state.h"

#include "game/app/state/zorvane_time_manager.h"
#include "game/net/protocol/shop_records.h"
#include "game/tables/shop_records.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

namespace {

Row<JGoldenPassData> seasonOf(const std::shared_ptr<GoldenPass>& pass) {
    return pass ? tables().GetGoldenPassData(pass->id) : Row<JGoldenPassData>();
}

int lastLevel(const JGoldenPassData& season) {
    // Takes the last row as the highest level, which relies on the list being in rising order.
    const auto rewards = tables().GetGoldenPassRewardDataList(season.RewardGroupId);
    return rewards.empty() ? 1 : rewards.back()->RewardLevel;
}

}  // namespace

int GoldenPassState::GoldenPassLevel() const {
    const Row<JGoldenPassData> season = seasonOf(GoldenPassData);
    if (!season) return 1;
    const auto rewards = tables().GetGoldenPassRewardDataList(season->RewardGroupId);
    if (rewards.empty()) return 1;
    const int steps = season->GoldenPassExp > 0 ? GoldenPassData->exp / season->GoldenPassExp : 0;
    // Level 1 needs no experience, hence the added one: with 100 per level, 250 experience makes 2
    // steps and level 3. If the last reward is for level 2, the result is 2.
    return steps < 1 ? rewards.front()->RewardLevel : std::min(steps + 1, rewards.back()->RewardLevel);
}

bool GoldenPassState::isOpenGoldenPass() const {
    const Row<JGoldenPassData> season = seasonOf(GoldenPassData);
    const auto start = engine::parseDate(season->StartTime), end = engine::parseDate(season->EndTime);
    // Both end points belong to the season. A date that cannot be parsed means closed.
    return start && end && *start <= serverNow() && serverNow() <= *end;
}

bool GoldenPassState::IsGoldenPassNewReward() const {
    if (!seasonOf(GoldenPassData)) return false;
    const int level = GoldenPassLevel();
    return std::ranges::any_of(GoldenPassData->goldenPassRewards, [&](const GoldenPassReward& step) {
        // The second reward of a step counts only while isOpenHighReward is set; the first counts
        // either way.
        return step.rewardLevel <= level && (!step.reward || (GoldenPassData->isOpenHighReward && !step.highReward));
    });
}

bool GoldenPassState::IsGoldenPassMissionReward() const {
    const Row<JGoldenPassData> season = seasonOf(GoldenPassData);
    // At the last level a finished mission no longer counts as waiting.
    if (!season || GoldenPassLevel() >= lastLevel(*season)) return false;
    return std::ranges::any_of(GoldenPassData->goldenPassMissions, [](const GoldenPassMission& mission) {
        if (mission.missionReward) return false;
        const auto row = tables().GetGoldenPassMissionData(mission.missionId);
        return row && mission.missionCount >= row->Count;
    });
}

// Merges by missionId: known missions are replaced, new ones are added, and those not mentioned
// stay. Without a pass the missions are dropped.
void GoldenPassState::UpdateGoldenPassMissionData(const std::vector<GoldenPassMission>& missions) {
    if (!GoldenPassData) return;
    auto& held = GoldenPassData->goldenPassMissions;
    for (const GoldenPassMission& mission : missions) {
        const auto found = std::ranges::find(held, mission.missionId, &GoldenPassMission::missionId);
        if (found == held.end())
            held.push_back(mission);
        else
            *found = mission;
    }
}

}  // namespace zorvane
