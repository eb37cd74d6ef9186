#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/ui/stages/side_story/side_story_rules.h"
#include "game/ui/widgets/lists/list_view.h"

namespace zorvane {

struct JSubStoryData;

struct SubStoryChapterItemData : ListItemData {
    Row<JSubStoryData> m_Table;  // none for a card that only fills the strip
    sideStory::Stars stars;
};

// A chapter's card, with the share of its stars that the player has.
class SubStoryChapterItem : public ListItem {
    FIELDS(SubStoryChapterItem, ListItem, m_ViewOpenContents, m_ViewCloseContents, m_txtEpisodeThumb, m_lblTitle,
           m_lblChapter, m_Progress, m_lblProgressValue)
public:
    static constexpr engine::Colour COLOR_PROGRESS_COMPLETE{1, 0.9607843f, 0, 1};
    static constexpr engine::Colour COLOR_PROGRESS_NORMAL{0.4941176f, 1, 0, 1};

    void OnItemUpdate(ListItemDataPtr inData) override;

private:
    engine::Ref<engine::Object> m_ViewOpenContents, m_ViewCloseContents;
    engine::Ref<engine::Texture> m_txtEpisodeThumb;
    engine::Ref<engine::Label> m_lblTitle, m_lblChapter, m_lblProgressValue;
    engine::Ref<engine::Progress> m_Progress;
};

// A stage as a book. The chosen one lies open, with the chapter's hero above it.
class SubStoryStageItem : public engine::Component {
    FIELDS(SubStoryStageItem, engine::Component, m_Button, m_Book_Close, m_Book_Open, m_Lock, m_lblStage, m_Stars,
           m_listStar)
public:
    void SetData(const sideStory::Stage& stage);
    void SetSelect(bool isSelect);
    void initialize();
    const Row<JSubStoryStageData>& TABLE() const { return m_StageInfo->m_table; }
    bool SELECT() const { return m_isSelect; }
    engine::Action<const sideStory::Stage&> ACT_CLICK;

    void started() override;

private:
    void drawBook();
    void showRunningChar(bool shown);

    engine::Ref<engine::Button> m_Button;
    engine::Ref<engine::Sprite> m_Book_Close;
    engine::Ref<engine::Object> m_Book_Open, m_Lock, m_Stars, m_RunningChar;
    engine::Ref<engine::Label> m_lblStage;
    std::vector<engine::Ref<engine::Sprite>> m_listStar;
    sideStory::Stage m_StageInfo;
    bool m_isSelect = false;
};

}  // namespace zorvane
