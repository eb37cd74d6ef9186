/*
 * Keeps one shared record per side-story stage, keyed by stage id, and works out which stage comes
 * next. Lookups go through GetSubStoryInfo, which builds the records from the stage table on first
 * use. Callers get the records themselves, so they see later star changes until
 * InitSubStoryClearData builds new ones.
 */
#include "game/app/state/sub_story_progress.h"

#include "game/net/protocol/payload_records.h"
#include "game/tables/stage_records.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

void SubStoryProgress::SubStoryStageInfo::UpdateClearData(const UserStage& clear) {
    m_ClearData = stageStars(clear.starClearList);
}

// Starts every stage without clears. Records handed out earlier live on with their holders but no
// longer receive updates.
void SubStoryProgress::InitSubStoryClearData() {
    m_dicSubStoryStage.clear();
    for (const auto& row : tables().GetTableData<TABLEDATA::JSubStoryStage>()) {
        const auto stage = std::make_shared<SubStoryStageInfo>();
        stage->m_table = row;
        engine::parseEnum(row->StageType, stage->m_Type);
        m_dicSubStoryStage.try_emplace(row->Id, stage);
    }
}

// Stars of the page replace those held, unlike SetSubStoryClear, which adds to them. Stage ids
// that the table lacks are skipped.
void SubStoryProgress::UpdateSubStoryClearData(const std::vector<UserStage>& cleared) {
    for (const UserStage& record : cleared)
        if (const SubStoryStagePtr stage = GetSubStoryInfo(record.stageId)) stage->UpdateClearData(record);
}

SubStoryProgress::SubStoryStagePtr SubStoryProgress::GetSubStoryInfo(int stageId) {
    if (m_dicSubStoryStage.empty()) InitSubStoryClearData();
    const auto found = m_dicSubStoryStage.find(stageId);
    return found == m_dicSubStoryStage.end() ? nullptr : found->second;
}

std::vector<SubStoryProgress::SubStoryStagePtr> SubStoryProgress::GetSubStoryStageInfoInChapter(int chapterId) {
    std::vector<SubStoryStagePtr> stages;
    for (const auto& row : tables().GetSubStoryStageDataInChapter(chapterId))
        if (SubStoryStagePtr stage = GetSubStoryInfo(row->Id)) stages.push_back(std::move(stage));
    std::ranges::stable_sort(
        stages, {}, [](const auto& stage) { return std::pair(stage->m_table->StageNum, stage->m_table->Difficulty); });
    return stages;
}

void SubStoryProgress::SetSubStoryClear(int stageId, const StageStars& stars) {
    const SubStoryStagePtr stage = GetSubStoryInfo(stageId);
    if (!stage) return;
    // addStars needs a value to add to, so a first clear starts from an empty set.
    if (!stage->m_ClearData) stage->m_ClearData.emplace();
    addStars(*stage->m_ClearData, stars);
}

std::optional<StageStars> SubStoryProgress::GetSubStoryClear(int stageId) {
    const SubStoryStagePtr stage = GetSubStoryInfo(stageId);
    return stage ? stage->m_ClearData : std::nullopt;
}

// Needs curSubStoryData to be set; nextSubStoryData copes without it.
StageStars SubStoryProgress::GetCurrentSubStoryClear() { return GetSubStoryClearStar(curSubStoryData->Id); }

Row<JSubStoryStageData> SubStoryProgress::nextSubStoryData() {
    if (!curSubStoryData) return {};
    auto stages = GetSubStoryStageInfoInChapter(curSubStoryData->ChapterId);
    // After stage number 4 only the rows numbered 5 remain, one for each difficulty.
    std::erase_if(stages, [&](const auto& stage) { return stage->m_table->StageNum != curSubStoryData->StageNum + 1; });
    // A sole candidate is returned even if it was cleared before. With several, none is returned
    // once all are cleared.
    if (stages.size() == 1) return stages[0]->m_table;
    const auto next = std::ranges::find_if(stages, [](const auto& stage) { return !stage->m_ClearData; });
    return next == stages.end() ? Row<JSubStoryStageData>() : (*next)->m_table;
}

}  // namespace zorvane
