#pragma once

#include "game/app/state/sub_story_progress.h"
#include "game/tables/row.h"
#include "game/tables/stage_records.h"

// Where the entry popup's arrows lead. `step` is +1 or -1; each answers none where there is no such stage.
namespace zorvane {

// It may lie in another world.
Row<JStoryStageData> neighbourStage(const JStoryStageData& stage, int step);
// Passes over the stages that are not in use.
Row<JTeamChallengeData> neighbourStage(Rows<JTeamChallengeData> all, int stageNum, int step);

using SubStoryStages = std::vector<SubStoryProgress::SubStoryStagePtr>;
// Of several difficulties the one behind the last that is cleared.
SubStoryProgress::SubStoryStagePtr stageToTry(SubStoryStages chapter, int stageNum);
SubStoryProgress::SubStoryStagePtr stageAtDifficulty(const SubStoryStages& chapter, int stageNum, int difficulty);

}  // namespace zorvane
