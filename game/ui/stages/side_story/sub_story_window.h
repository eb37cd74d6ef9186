/*
 * Holds the state behind the two views of the side story: which view is up, and the chapter, page
 * and stage number chosen in it. The stages' part is filled from the top down, chapter first, then
 * pages, then number, then books, and the later steps rely on the earlier ones. The chapter's
 * place and its row are kept apart, one for scrolling the strip and the other for finding stages.
 */
#pragma once

#include "game/ui/framework/base_main_window.h"
#include "game/ui/stages/side_story/sub_story_items.h"

namespace zorvane {

// SetEnterState reads one of these from text, so callers that pass a view depend on the names.
ENUM(eSubStoryView, NONE = 0, Chapter = 1, Stage = 2)

// The side story: a strip of its chapters, and in its place the stages of the chosen one, page by page.
class SubStoryWindow : public BaseMainWindow {
    FIELDS(SubStoryWindow, BaseMainWindow, m_ViewChapterSelect, m_ChapterScrollPanel, m_ChapterScrollView,
           m_ViewStageSelect, m_stageTopThumb, m_StageTitle, m_StageGroupCur, m_StageGroupTotal, m_StageClearProgress,
           m_StageClearProgressValue, m_StageThumb, m_BtnStageGroup_Left, m_BtnStageGroup_Right,
           m_SubStoryStageItem_Line, m_SubStageItem, m_btnStore)
public:
    using eState = eSubStoryView;
    // The width also decides how many blank cards are added and how far the strip scrolls.
    static constexpr float CHAPTER_ITEM_WIDTH = 300, CHAPTER_ITEM_HEIGHT = 400;

    void Init() override;
    using BaseMainWindow::SetEnterState;
    void SetEnterState(const std::string& Depth1, const std::string& Depth2, const std::string& Depth3) override;
    void OnEnterWindow() override;
    void OnExitWindow() override;
    void OnRestoreWindow() override;
    void UpdateSafeArea() override;
    bool OnClickBackButton() override;

    // Every change of view goes through here, so that the strip, the selection and the visible
    // half stay in step.
    void UpdateView(eState state);
    void RefreshChapterScrollList();
    void ShowStagePopup(const sideStory::Stage& stage);
    void OnClickStore();
    void OnClickStagePageNext() { turnPage(+1); }
    void OnClickStagePageBefore() { turnPage(-1); }

private:
    // Reads progress anew on each call, so the stars are up to date whenever the strip is rebuilt.
    std::vector<SubStoryChapterItemData> chapterCards() const;
    void moveStripTo(int position);
    void OnChapterItemClicked(engine::Ref<ListItem> item);

    void showStages();
    void turnPage(int step);
    void showPage();
    void showSelection();
    void OnStageItemClicked(const sideStory::Stage& stage);

    // m_SubStageItem is the pattern that showPage copies for each book.
    engine::Ref<engine::Object> m_ViewChapterSelect, m_ViewStageSelect, m_SubStageItem;
    engine::Ref<engine::Panel> m_ChapterScrollPanel;
    engine::Ref<ListView> m_ChapterScrollView;
    engine::Ref<engine::Texture> m_stageTopThumb, m_StageThumb;
    engine::Ref<engine::Label> m_StageTitle, m_StageGroupCur, m_StageGroupTotal, m_StageClearProgressValue;
    engine::Ref<engine::Progress> m_StageClearProgress;
    engine::Ref<engine::Button> m_BtnStageGroup_Left, m_BtnStageGroup_Right, m_btnStore;
    // Its width and position set where the books stand.
    engine::Ref<engine::Sprite> m_SubStoryStageItem_Line;

    eState m_eState = eState::Chapter;
    // Entering at the chapters sets it to the newest one, or to -1 if there is none.
    int m_SelectChapter = 0;  // the place of the card that was last tapped
    Row<JSubStoryData> m_SelectChapterTable;
    // Keyed by GroupId.
    std::map<int, sideStory::Stages> m_dicGroupStage;
    std::vector<engine::Ref<SubStoryStageItem>> m_StageItem;  // of the page
    // Must be a key of m_dicGroupStage before showPage or showSelection runs, as both look it up
    // with at().
    int m_ChapterGroupId = 1;                                 // the page
    // showStages fills it before showSelection reads it without a check.
    std::optional<int> m_SelectStage;                         // its number
};

}  // namespace zorvane
