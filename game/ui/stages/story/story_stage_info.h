#pragma once

#include <vector>

#include "engine/widgets/basic_widgets.h"
#include "game/account/difficulty.h"
#include "game/account/stage_stars.h"
#include "game/tables/row.h"

// What lies on the story's map: its picture and the buttons of its stages.
namespace zorvane {

struct JStoryStageData;

// A stage's button. Its lock is only a mark: the entry popup decides what may be played.
class StoryStageInfo : public engine::Component {
    FIELDS(StoryStageInfo, engine::Component, stageStar, stageStory, stageBtnSprite, stageNumLabel, stageLock,
           stageScouter)
public:
    using Click = engine::Action<Row<JStoryStageData>>;

    void Init();
    // No row stands for the tutorial's stage. Without a click action the one before stays.
    void SetViewData(Row<JStoryStageData> data, Click _actClickButton);
    void UpdateView();
    void OnClickStageBtn() { actClickButton(refTableData); }

    engine::Ref<engine::Object> stageScouter;

private:
    void showState(std::string_view icon, const StageStars& stars, bool isLocked);

    std::vector<engine::Ref<engine::Sprite>> stageStar;
    engine::Ref<engine::Object> stageStory, stageLock;
    engine::Ref<engine::Sprite> stageBtnSprite;
    engine::Ref<engine::Label> stageNumLabel;
    Row<JStoryStageData> refTableData;
    Click actClickButton;
};

// The picture of a world.
class zvContentsWorldMapdInfo : public engine::Component {
    FIELDS(zvContentsWorldMapdInfo, engine::Component, parnet, background)
public:
    void DisplayWorldMap(eDifficultyLevel _mapType, int _mapNumber);
    void DisplayCatperObejct(int _area) { DisplayWorldMap(eDifficultyLevel::EASY, _area + 1); }
    void OnClickCapter(int index) { currentCapter = index; }

    int currentCapter = 0;

    void created() override;

private:
    engine::Ref<engine::Object> parnet;  // of the buttons of areas, where a map has them
    engine::Ref<engine::Texture> background;
};

}  // namespace zorvane
