#pragma once

#include <map>
#include <memory>
#include <optional>
#include <vector>

#include "engine/base/fields.h"
#include "game/account/stage_stars.h"
#include "game/tables/row.h"

namespace zorvane {

struct JSubStoryStageData;
struct UserStage;

ENUM(eSubStoryStageType, NONE = 0, Normal = 1, Difficulty = 2)

// The stages of the side story, with the stars that the player has earned there.
class SubStoryProgress {
public:
    struct SubStoryStageInfo {
        using eStageType = eSubStoryStageType;
        Row<JSubStoryStageData> m_table;
        eStageType m_Type = eStageType::NONE;
        std::optional<StageStars> m_ClearData;  // none until the stage was cleared

        void UpdateClearData(const UserStage& clear);
    };
    using SubStoryStagePtr = std::shared_ptr<SubStoryStageInfo>;

    // The log-in starts with the first and brings the clears page by page.
    void InitSubStoryClearData();
    void UpdateSubStoryClearData(const std::vector<UserStage>& cleared);

    SubStoryStagePtr GetSubStoryInfo(int stageId);
    // By number, then by difficulty.
    std::vector<SubStoryStagePtr> GetSubStoryStageInfoInChapter(int chapterId);

    // Earned stars stay.
    void SetSubStoryClear(int stageId, const StageStars& stars);
    std::optional<StageStars> GetSubStoryClear(int stageId);
    StageStars GetSubStoryClearStar(int stageId) { return GetSubStoryClear(stageId).value_or(StageStars()); }
    StageStars GetCurrentSubStoryClear();

    Row<JSubStoryStageData> curSubStoryData;  // being played
    // Of several difficulties the first that is not cleared; none at the end of the chapter.
    Row<JSubStoryStageData> nextSubStoryData();

private:
    std::map<int, SubStoryStagePtr> m_dicSubStoryStage;  // filled when it is first asked
};

}  // namespace zorvane
