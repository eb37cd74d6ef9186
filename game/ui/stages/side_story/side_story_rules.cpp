/*
 * Works out what the side story shows from the stage records and the clear data kept on them:
 * stars, locks, pages and the stage to begin with. It keeps no state, so each answer follows the
 * current progress. Locks and selection look back through PrevStoryId, while startingStage and
 * pagesOf walk the chapter's list once and rely on its order by number, then by difficulty.
 */
#include "game/ui/stages/side_story/side_story_rules.h"

#include "engine/base/format.h"
#include "engine/base/numbers.h"
#include "game/app/state/game_manager.h"
#include "game/tables/stage_records.h"
#include "game/tables/ui_text.h"

namespace zorvane::sideStory {

using enum eSubStoryStageType;

namespace {

Stage previous(const Stage& stage) { return GameManager::ins()->GetSubStoryInfo(stage->m_table->PrevStoryId); }
bool isCleared(const Stage& stage) { return stage && stage->m_ClearData; }
// A stage with no predecessor counts as reached.
bool isReached(const Stage& stage) { return !previous(stage) || isCleared(previous(stage)); }

// With itself.
Stages sharingNumberWith(const Stage& stage) {
    Stages all = GameManager::ins()->GetSubStoryStageInfoInChapter(stage->m_table->ChapterId);
    std::erase_if(all, [&](const Stage& other) { return other->m_table->StageNum != stage->m_table->StageNum; });
    return all;
}

}  // namespace

bool hasStar(const Stage& stage, size_t star) {
    const std::vector<int>& conditions = stage->m_table->StarclearConditionId;
    const std::optional<StageStars>& earned = stage->m_ClearData;
    // An earned star holds the id of its condition at the same place, so any other value there
    // does not count. The shorter of the two lists bounds the index.
    return earned && star < std::min(conditions.size(), earned->size()) && (*earned)[star] == conditions[star];
}

float Stars::share() const { return possible > 0 ? static_cast<float>(earned) / static_cast<float>(possible) : 0; }

std::string Stars::percentText() const {
    // Two stars of three give a share of 0.667 and so the number 67.
    return engine::format(GetUIText("Commodity_Percentage"), engine::roundToInt(share() * 100));
}

Stars starsOf(const Stages& chapter) {
    Stars stars;
    for (const Stage& stage : chapter) {
        if (stage->m_Type != Normal) continue;
        for (size_t star = 0; star < stage->m_table->StarclearConditionId.size(); ++star) {
            ++stars.possible;
            stars.earned += hasStar(stage, star);
        }
    }
    return stars;
}

bool isLocked(const Stage& stage) {
    const Stage before = previous(stage);
    if (!before || before->m_Type == NONE) return false;
    // The list includes the stage before itself, so it is never empty here, and one clear among
    // its number is enough.
    return before->m_Type == Normal ? !isCleared(before) : std::ranges::none_of(sharingNumberWith(before), isCleared);
}

bool isSelectable(const Stage& stage) {
    // One reached stage of the number is enough, because the window keeps its selection as a
    // number and not as a stage.
    if (stage->m_Type == Difficulty) return std::ranges::any_of(sharingNumberWith(stage), isReached);
    return stage->m_Type == Normal && isReached(stage);
}

int startingStage(const Stages& chapter) {
    int number = 1;
    // The last match wins, so the order of the list matters. If each stage names the one before it
    // and 1 to 3 are cleared, the answer is 4; with nothing cleared it stays 1.
    for (const Stage& stage : chapter)
        if (isCleared(previous(stage))) number = stage->m_table->StageNum;
    return number;
}

std::map<int, Stages> pagesOf(const Stages& chapter) {
    std::map<int, Stages> pages;
    for (const Stage& stage : chapter) {
        Stages& page = pages[stage->m_table->GroupId];
        // Looking at the last entry is enough because equal numbers lie side by side. The first
        // stage of a group is put in whatever its kind, so no page is left empty.
        const bool isNumberTaken = !page.empty() && page.back()->m_table->StageNum == stage->m_table->StageNum;
        if (stage->m_Type != Difficulty || !isNumberTaken)
            page.push_back(stage);
        else if (isCleared(previous(stage)))
            page.back() = stage;
    }
    return pages;
}

}  // namespace zorvane::sideStory
