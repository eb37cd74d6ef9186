/*
 * Fills the stage buttons of the story's map and sets the map's picture. A button keeps its row,
 * and UpdateView reads number, icon, stars and lock from it again each time, so it can be called
 * alone after progress changes. Without a row the button stands for the tutorial, but only before
 * the tutorial match is done.
 */
#include "game/ui/stages/story/story_stage_info.h"

#include "engine/base/format.h"
#include "game/tables/stage_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/stages/story_progress.h"
#include "game/ui/widgets/cards/card_looks.h"

namespace zorvane {

COMPONENT(StoryStageInfo)
COMPONENT(zvContentsWorldMapdInfo)

void StoryStageInfo::Init() { onClick(object().get<engine::Button>(), this, &StoryStageInfo::OnClickStageBtn); }

void StoryStageInfo::SetViewData(Row<JStoryStageData> data, Click _actClickButton) {
    refTableData = std::move(data);
    if (_actClickButton) actClickButton = std::move(_actClickButton);
    UpdateView();
}

void StoryStageInfo::UpdateView() {
    if (const Row<JStoryStageData>& stage = refTableData) {
        if (const Row<JStoryWorldData> world = tables().GetStoryWorldData(stage->WorldId))
            setText(stageNumLabel, engine::format("{0} - {1}", world->WorldNum, stage->StageNum));
        const Row<JStoryStageData> before = tables().GetStoryStageData(stage->PrevStoryId);
        // The lock shows only if the stage has no star itself and its predecessor exists without
        // one. A stage with no predecessor is therefore open, and one already won stays open.
        showState(stage->StageIcon, starsOf(*stage), !hasStar(*stage) && before && !hasStar(*before));
    } else if (isBeforeTutorialMatch()) {
        const Rows<JTutorialStageData> tutorial = tables().GetTableData<TABLEDATA::JTutorialStage>();
        setText(stageNumLabel, GetUIText("Tutorial_StageName"));
        showState(tutorial.empty() ? "" : tutorial.front()->StageIcon, {}, false);
    }
}

void StoryStageInfo::showState(std::string_view icon, const StageStars& stars, bool isLocked) {
    setSprite(stageBtnSprite, icon);
    engine::hide(stageStory);
    engine::show(stageLock, isLocked);
    // The shorter list sets the bound, so sprites beyond the stars keep the picture they had.
    for (size_t i = 0; i < std::min(stars.size(), stageStar.size()); ++i)
        setSprite(stageStar[i], stars[i] > 0 ? "Story_ModeStageStar_JP" : "Story_ModeStageStarBack_JP");
}

void zvContentsWorldMapdInfo::created() {
    // The index is captured by value so that each button reports its own place. Without parnet the
    // loop does not run.
    for (int index = 0; parnet && index < int(parnet->childCount()); ++index)
        onClick(parnet->child(index)->get<engine::Button>(), this, [this, index] { OnClickCapter(index); });
}

void zvContentsWorldMapdInfo::DisplayWorldMap(eDifficultyLevel _mapType, int _mapNumber) {
    // Map 3 gives "story_worldMap_03_Normal" at normal difficulty and "story_worldMap_03" at the
    // others.
    const std::string_view suffix = _mapType == eDifficultyLevel::NORMAL ? "_Normal" : "";
    setPictureNow(background, engine::format("story_worldMap_{0:00}{1}", _mapNumber, suffix));
}

}  // namespace zorvane
