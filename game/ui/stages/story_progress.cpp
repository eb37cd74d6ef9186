/*
 * Answers questions about story progress from the account's data: the tutorial step, and a stage's
 * stars by world and number.
 */
#include "game/ui/stages/story_progress.h"

#include "game/account/areas/zv_user_data_story.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/tables/stage_records.h"

namespace zorvane {

namespace {

// The comparison is strict: step 2 is still before the match, step 3 is not.
constexpr int kStepAfterTutorialMatch = 3;

}  // namespace

bool isBeforeTutorialMatch() { return account().userData.teamInfoData.tutorialStep < kStepAfterTutorialMatch; }

StageStars starsOf(const JStoryStageData& stage) {
    return account().storyData.GetStoryStageClearStar(stage.WorldId, stage.StageNum);
}

bool hasStar(const JStoryStageData& stage) { return starCount(starsOf(stage)) > 0; }

}  // namespace zorvane
