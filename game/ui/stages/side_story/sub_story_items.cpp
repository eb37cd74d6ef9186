/*
 * Draws the two kinds of items in the side story: a chapter's card in the strip and a stage's book
 * on a page. A card is redrawn from its list data. A book gets its stage through SetData and is
 * then opened or closed through SetSelect, both of which end in drawBook, where lock and selection
 * together decide the look. SetData has to come first, because drawing reads the stage it stores.
 */
#include "game/ui/stages/side_story/sub_story_items.h"

#include "engine/base/format.h"
#include "engine/layouts/template.h"
#include "game/tables/stage_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

using engine::format;
using engine::show;

COMPONENT(SubStoryChapterItem)
COMPONENT(SubStoryStageItem)

namespace {

constexpr engine::Colour kOpenBook{1, 1, 1, 1}, kLockedBook{0.5f, 0.5f, 0.5f, 1};
constexpr float kFigureScale = 100;

}  // namespace

void SubStoryChapterItem::OnItemUpdate(ListItemDataPtr inData) {
    ListItem::OnItemUpdate(std::move(inData));
    const auto info = dataAs<SubStoryChapterItemData>();
    if (!info) return;
    show(m_ViewOpenContents, bool(info->m_Table));
    show(m_ViewCloseContents, !info->m_Table);
    // A blank card has no row, so nothing below may be read for it.
    if (!info->m_Table) return;
    setText(m_lblTitle, GetUIText(info->m_Table->ChapterTextId));
    setText(m_lblChapter, GetUIText(info->m_Table->ChapterCharacterName));
    loadInto(m_txtEpisodeThumb, info->m_Table->ChapterImage);
    setValue(m_Progress, info->stars.share());
    // The share is exactly 1 only when all possible stars are earned. A chapter without possible
    // stars has a share of 0 and keeps the normal colour.
    m_Progress->setFillColour(info->stars.share() == 1 ? COLOR_PROGRESS_COMPLETE : COLOR_PROGRESS_NORMAL);
    setText(m_lblProgressValue, info->stars.percentText());
}

void SubStoryStageItem::started() {
    // The stage is read at the moment of the click, so the handler can be set up before SetData
    // has run.
    onClick(m_Button, [this] { ACT_CLICK(m_StageInfo); });
}

void SubStoryStageItem::initialize() {
    m_StageInfo = nullptr;
    m_isSelect = false;
}

void SubStoryStageItem::SetData(const sideStory::Stage& stage) {
    m_StageInfo = stage;
    // A book starts unselected, so drawBook below draws it closed until SetSelect opens it.
    m_isSelect = false;
    const bool isDifficulty = stage->m_Type == eSubStoryStageType::Difficulty;
    const std::string number = format(GetUIText("SubStory_StageNumber"), TABLE()->StageNum);
    setText(m_lblStage, isDifficulty ? format("[FF5B17]{0}[-]", number) : number);
    setSprite(m_Book_Close, isDifficulty ? "SubStory_Chapter_Button2" : "SubStory_Chapter_Button");
    drawBook();
    show(m_Stars, !isDifficulty);
    // The loop runs over the sprites, not the conditions. hasStar is false past the last
    // condition, so spare sprites show as not earned.
    for (size_t star = 0; star < m_listStar.size(); ++star)
        setSprite(m_listStar[star],
                  sideStory::hasStar(stage, star) ? "SubStory_Chapter_Star_On" : "SubStory_Chapter_Star_Off");
}

void SubStoryStageItem::SetSelect(bool isSelect) {
    // The exchange stores the new value and returns the old one, so the book is redrawn only on a
    // change.
    if (std::exchange(m_isSelect, isSelect) != isSelect) drawBook();
}

void SubStoryStageItem::drawBook() {
    const bool isLocked = sideStory::isLocked(m_StageInfo);
    // A locked book stays closed even when it is selected.
    const bool liesOpen = m_isSelect && !isLocked;
    show(m_Lock, isLocked);
    show(m_Book_Open, liesOpen);
    show(m_Book_Close, !liesOpen);
    m_Book_Close->setColour(isLocked ? kLockedBook : kOpenBook);
    showRunningChar(liesOpen);
}

void SubStoryStageItem::showRunningChar(bool shown) {
    // The figure is made the first time the book lies open and is only shown or hidden after that,
    // so unopened books cost no prefab.
    if (shown && !m_RunningChar) {
        m_RunningChar = engine::instantiate(tables().GetSubStoryData(TABLE()->ChapterId)->CharacterPrefab, &object());
        if (!m_RunningChar) return;
        m_RunningChar->setLayerBelow(object().layer());
        m_RunningChar->setScale({kFigureScale, kFigureScale, kFigureScale});
    }
    show(m_RunningChar, shown);
}

}  // namespace zorvane
