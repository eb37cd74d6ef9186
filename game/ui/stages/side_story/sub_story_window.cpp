/*
 * Switches between the strip of chapters and the stages of one chapter, with UpdateView as the
 * turning point. A tap on a card stores its chapter and leads to showStages, which sorts the
 * stages into pages and settles the stage number and page; showPage then builds the books and
 * showSelection marks the chosen one. Turning a page or tapping a stage re-enters this chain
 * further down. GameManager's curSubStoryData carries a stage back into the window, where it
 * reopens that stage's chapter and popup.
 */
#include "game/ui/stages/side_story/sub_story_window.h"

#include <cmath>

#include "engine/base/format.h"
#include "game/app/state/game_manager.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/stages/entry/popup_stage_info/popup_stage_info.h"
#include "game/ui/stages/side_story/popup_sub_story_store.h"

namespace zorvane {

using engine::Ref;
using engine::show;
using sideStory::Stage;
using sideStory::Stages;

COMPONENT(SubStoryWindow)

namespace {

Stages stagesOf(const JSubStoryData& chapter) {
    return GameManager::ins()->GetSubStoryStageInfoInChapter(chapter.ChapterId);
}

// The first of all where none has the number.
const Stage& numbered(const Stages& stages, int number) {
    // The list must not be empty, since front() is the fallback. The reference returned points
    // into the list and lives no longer than it does.
    const auto found = std::ranges::find(stages, number, [](const Stage& stage) { return stage->m_table->StageNum; });
    return found == stages.end() ? stages.front() : *found;
}

}  // namespace

void SubStoryWindow::Init() {
    _windowName = EWINDOW_NAME::SubStoryWindow;
    onClick(m_btnStore, this, &SubStoryWindow::OnClickStore);
    onClick(m_BtnStageGroup_Left, this, &SubStoryWindow::OnClickStagePageBefore);
    onClick(m_BtnStageGroup_Right, this, &SubStoryWindow::OnClickStagePageNext);
    m_ChapterScrollView->onItemClicked = bound(this, &SubStoryWindow::OnChapterItemClicked);
    // Both views stay hidden until UpdateView shows one of them.
    hide(m_ViewChapterSelect);
    hide(m_ViewStageSelect);
}

void SubStoryWindow::SetEnterState(const std::string& Depth1, const std::string& Depth2, const std::string& Depth3) {
    BaseMainWindow::SetEnterState(Depth1, Depth2, Depth3);
    // A Depth1 that names no view leads to the chapters.
    if (!engine::parseEnum(Depth1, m_eState)) m_eState = eState::Chapter;
}

void SubStoryWindow::OnEnterWindow() {
    BaseMainWindow::OnEnterWindow();
    if (m_eState == eState::Chapter) {
        const auto isChapter = [](const SubStoryChapterItemData& card) { return bool(card.m_Table); };
        // Blank cards are left out of the count. Five chapters give place 4; none gives -1, which
        // moveStripTo ignores.
        m_SelectChapter = static_cast<int>(std::ranges::count_if(chapterCards(), isChapter)) - 1;  // the newest
    }
    UpdateView(m_eState);
}

void SubStoryWindow::OnExitWindow() {
    BaseMainWindow::OnExitWindow();
    // The view, chapter and stage are dropped so that the next visit starts at the chapters.
    m_eState = eState::Chapter;
    m_SelectChapterTable = {};
    m_SelectStage.reset();
}

void SubStoryWindow::OnRestoreWindow() {
    // The row is only read here. UpdateView takes it later to open the popup, so it must not be
    // cleared yet.
    if (const Row<JSubStoryStageData>& played = GameManager::ins()->curSubStoryData) {
        m_eState = eState::Stage;
        m_SelectChapterTable = tables().GetSubStoryData(played->ChapterId);
        m_SelectStage = played->StageNum;
    }
    BaseMainWindow::OnRestoreWindow();
}

// The strip of chapters is as wide as the screen.
void SubStoryWindow::UpdateSafeArea() {
    if (m_eState == eState::Chapter && m_ViewChapterSelect->activeInScene()) UpdateView(eState::Chapter);
}

bool SubStoryWindow::OnClickBackButton() {
    // True tells the caller that the press was used up here; from the chapters it is left to the
    // caller.
    if (m_eState != eState::Stage) return false;
    UpdateView(eState::Chapter);
    return true;
}

void SubStoryWindow::UpdateView(eState state) {
    // While the window is inactive the call does nothing, not even store the new state.
    if (!isActive()) return;
    m_eState = state;
    m_ChapterScrollView->RemoveAllChild();
    show(m_ViewChapterSelect, state == eState::Chapter);
    show(m_ViewStageSelect, state == eState::Stage);
    if (state == eState::Chapter) {
        // Without this the next chapter would open at the number chosen in the last one instead of
        // at its own starting stage.
        m_SelectStage.reset();
        RefreshChapterScrollList();
        moveStripTo(m_SelectChapter);
    } else if (state == eState::Stage) {
        showStages();
        // Taking the row and emptying it in one step makes the popup open once per return, not
        // each time the stages are shown again.
        if (const auto played = std::exchange(GameManager::ins()->curSubStoryData, {}))
            ShowStagePopup(GameManager::ins()->GetSubStoryInfo(played->Id));
    }
}

// A chapter without stages ends the strip. Otherwise blank cards fill the screen, and one follows a longer strip.
std::vector<SubStoryChapterItemData> SubStoryWindow::chapterCards() const {
    std::vector<SubStoryChapterItemData> cards;
    for (const Row<JSubStoryData>& chapter : tables().GetSubStoryData()) {
        const Stages stages = stagesOf(*chapter);
        if (stages.empty()) return cards;
        cards.emplace_back().m_Table = chapter;
        cards.back().stars = sideStory::starsOf(stages);
    }
    // Room is counted in cards. A width of 1280 holds 4.27 cards, so three chapters leave 1.27 and
    // get two blanks. Six chapters give -1.73 and get one; the separate case also keeps a negative
    // number out of the unsigned cast.
    const float room = windows().SCREEN_WIDTH() / CHAPTER_ITEM_WIDTH - static_cast<float>(cards.size());
    cards.resize(cards.size() + (room < 0 ? 1 : static_cast<size_t>(std::ceil(room))));
    return cards;
}

void SubStoryWindow::RefreshChapterScrollList() {
    const float width = windows().SCREEN_WIDTH();
    m_ChapterScrollPanel->setClip({}, {width, windows().SCREEN_HEIGHT()});
    // For a width of 1280, itemTopPosition is (300 - 1280) / 2 = -490. Counted from the middle of
    // the strip, that is half a card in from the left edge at -640.
    const ListProperties strip{.isVertical = false,
                               .max_lineCount = 8,
                               .listWidth = width,
                               .listHeight = m_ChapterScrollPanel->viewSize().y,
                               .itemWidth = CHAPTER_ITEM_WIDTH,
                               .itemHeight = CHAPTER_ITEM_HEIGHT,
                               .itemTopPosition = (CHAPTER_ITEM_WIDTH - width) / 2,
                               .distanceOffset = -39};
    m_ChapterScrollView->Show<SubStoryChapterItem>("SubStoryChapterItem", strip, chapterCards());
}

// The card before that one stays in sight.
void SubStoryWindow::moveStripTo(int position) {
    // Place 4 gives (1 - 4) * 300 = -900, three cards along, so card 3 comes first. Places 0 and 1
    // need no move.
    if (position > 1) m_ChapterScrollView->MoveToDistance(static_cast<float>(1 - position) * CHAPTER_ITEM_WIDTH);
}

void SubStoryWindow::OnChapterItemClicked(Ref<ListItem> item) {
    const auto card = item ? item->dataAs<SubStoryChapterItemData>() : nullptr;
    // Blank cards take taps as well, but lead nowhere.
    if (!card || !card->m_Table) return;
    // The place is kept so that going back scrolls the strip to this card.
    m_SelectChapter = card->index;
    m_SelectChapterTable = card->m_Table;
    UpdateView(eState::Stage);
}

void SubStoryWindow::showStages() {
    // With no chapter chosen the list is empty, which also empties the pages before the view is
    // hidden.
    const Stages stages = m_SelectChapterTable ? stagesOf(*m_SelectChapterTable) : Stages();
    m_dicGroupStage = sideStory::pagesOf(stages);
    if (stages.empty()) return hide(m_ViewStageSelect);
    loadInto(m_stageTopThumb, m_SelectChapterTable->StageTopImage);
    const sideStory::Stars stars = sideStory::starsOf(stages);
    setValue(m_StageClearProgress, stars.share());
    setText(m_StageClearProgressValue, stars.percentText());
    // A number brought back by OnRestoreWindow is kept; otherwise the farthest opened stage is
    // chosen.
    if (!m_SelectStage) m_SelectStage = sideStory::startingStage(stages);
    // pagesOf makes a page for the group of each stage, so this key is sure to exist when showPage
    // looks it up.
    m_ChapterGroupId = numbered(stages, *m_SelectStage)->m_table->GroupId;
    showPage();
}

void SubStoryWindow::turnPage(int step) {
    // Pages are reached by adding one to the group id, so a gap between ids stops the turning
    // there.
    if (!m_dicGroupStage.contains(m_ChapterGroupId + step)) return;
    m_ChapterGroupId += step;
    showPage();
}

void SubStoryWindow::showPage() {
    // The old page's books are destroyed before new ones are made, and the list is emptied first
    // so that it holds none of them.
    for (const Ref<SubStoryStageItem>& item : std::exchange(m_StageItem, {})) item->object().destroyNow();
    const Stages& page = m_dicGroupStage.at(m_ChapterGroupId);
    const float gaps = static_cast<float>(page.size() - 1);
    const float step = gaps > 0 ? m_SubStoryStageItem_Line->width() / gaps : 0;
    engine::Vec3 place = m_SubStoryStageItem_Line->object().position();
    place.x -= step * gaps / 2;
    for (const Stage& stage : page) {
        const Ref<engine::Object> book = engine::world().copy(*m_SubStageItem, m_SubStageItem->parent());
        book->setName(engine::format("Stage{0}", stage->m_table->StageNum));
        book->setPosition(place);
        book->setActive(true);
        place.x += step;
        const Ref<SubStoryStageItem> item = m_StageItem.emplace_back(book->get<SubStoryStageItem>());
        // The stage has to be set before showSelection below, which reads each book's table.
        item->SetData(stage);
        item->ACT_CLICK = bound(this, &SubStoryWindow::OnStageItemClicked);
    }
    setText(m_StageGroupCur, std::to_string(m_ChapterGroupId));
    setText(m_StageGroupTotal, std::to_string(m_dicGroupStage.size()));
    show(m_BtnStageGroup_Left, m_dicGroupStage.contains(m_ChapterGroupId - 1));
    show(m_BtnStageGroup_Right, m_dicGroupStage.contains(m_ChapterGroupId + 1));
    showSelection();
}

void SubStoryWindow::showSelection() {
    // When the chosen stage is on another page no book matches, and the title and picture below
    // fall back to the first stage of this page.
    for (const Ref<SubStoryStageItem>& item : m_StageItem) item->SetSelect(item->TABLE()->StageNum == m_SelectStage);
    const JSubStoryStageData& shown = *numbered(m_dicGroupStage.at(m_ChapterGroupId), *m_SelectStage)->m_table;
    setText(m_StageTitle, GetUIText(shown.StageTitleTextId));
    loadInto(m_StageThumb, shown.BackGroundImage);
}

// A locked stage can be looked at too.
void SubStoryWindow::OnStageItemClicked(const Stage& stage) {
    // A stage that cannot be selected leaves the selection as it was, yet its popup still opens.
    if (sideStory::isSelectable(stage)) m_SelectStage = stage->m_table->StageNum;
    showSelection();
    ShowStagePopup(stage);
}

void SubStoryWindow::ShowStagePopup(const Stage& stage) { openEntryWithSupporters(stage); }

void SubStoryWindow::OnClickStore() {
    // The store gets the chapter that was last opened or restored in this visit, and an empty row
    // if there was none.
    if (const auto store = windows().ShowPopup<PopupSubStoryStore>()) store->SetData(m_SelectChapterTable);
}

}  // namespace zorvane
