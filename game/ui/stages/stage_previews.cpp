/*
 * Works out a stage's enemy power and rewards when first asked and returns the kept result from
 * then on.
 */
#include "game/ui/stages/stage_previews.h"

#include "engine/base/format.h"
#include "game/tables/item_records.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/stages/entry/entry_stage.h"

namespace zorvane {

const StagePreview& StagePreviews::of(int stageId, const std::vector<int>& enemyIds, int rewardId) {
    // Only stageId is the key, so the other arguments go unread for a known stage. References stay
    // valid as the map grows.
    const auto [known, isNew] = m_known.try_emplace(stageId);
    StagePreview& preview = known->second;
    if (!isNew) return preview;
    preview.enemyPower = engine::toText(EntryStage{.enemyIdList = enemyIds}.enemyPower(), "N0");
    preview.rewards = rewardInfos(*tables().GetRewardData(rewardId));
    std::erase_if(preview.rewards, [](const RewardInfo& reward) { return !rewardLook(reward.type, reward.id); });
    return preview;
}

}  // namespace zorvane
