/*
 * Looks up the stage beside a given one by link, number or difficulty, reordering or trimming only
 * copies of the lists.
 */
#include "game/ui/stages/entry/neighbour_stages.h"

#include "game/account/areas/zv_user_data_story.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

Row<JStoryStageData> neighbourStage(const JStoryStageData& stage, int step) {
    return step > 0 ? zvUserData_Story::GetNextStoryStageInfo(stage.Id) : tables().GetStoryStageData(stage.PrevStoryId);
}

Row<JTeamChallengeData> neighbourStage(Rows<JTeamChallengeData> all, int stageNum, int step) {
    // Rows must ascend by StageNum, since one walk serves the whole search: going back from 3, a 2
    // that is not in use turns the sought number into 1, which lies further on only in reversed
    // order.
    if (step < 0) std::ranges::reverse(all);
    int sought = stageNum + step;
    for (const Row<JTeamChallengeData>& stage : all) {
        if (stage->StageNum != sought) continue;
        if (stage->IsUse) return stage;
        sought += step;
    }
    return {};
}

SubStoryProgress::SubStoryStagePtr stageToTry(SubStoryStages chapter, int stageNum) {
    std::erase_if(chapter, [&](const auto& stage) { return stage->m_table->StageNum != stageNum; });
    if (chapter.empty()) return {};
    // Walks back from the last while the one before is uncleared: with only the first of three
    // cleared, 2 becomes 1. The chapter must ascend by difficulty.
    size_t choice = chapter.size() - 1;
    while (choice > 0 && !chapter[choice - 1]->m_ClearData) --choice;
    return chapter[choice];
}

SubStoryProgress::SubStoryStagePtr stageAtDifficulty(const SubStoryStages& chapter, int stageNum, int difficulty) {
    const auto found = std::ranges::find_if(chapter, [&](const auto& stage) {
        return stage->m_table->StageNum == stageNum && stage->m_table->Difficulty == difficulty;
    });
    return found == chapter.end() ? nullptr : *found;
}

}  // namespace zorvane
