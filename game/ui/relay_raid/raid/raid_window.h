/*
 * Holds the state behind the two views of the raid window, and the two widgets repeated in them: a
 * stadium's card and a row for one skill. The cards report a tap through OnClick with their place
 * in the list, which the window keeps as m_StadiumIndex for later look-ups. Skill rows differ in
 * height, so m_Scroll_Item takes each skill's texts first, and the height found goes into the
 * list's data. The day, the second last shown and isTimeCheck decide when the countdown is written
 * and a new list requested.
 */
#pragma once

#include "engine/motion/widget_tween.h"
#include "engine/widgets/basic_widgets.h"
#include "game/net/protocol/raid_records.h"
#include "game/ui/framework/base_main_window.h"
#include "game/ui/widgets/cards/player_thumbnail.h"
#include "game/ui/widgets/lists/list_view.h"

namespace zorvane {

class RewardThumbnail;
// Left incomplete, as the type is named here only in a parameter of a declaration.
struct BossSkill;
struct JRaidStadiumData;
struct JRaidStageData;

// MakeItemDataList sets the inherited size to the height measured for these two texts.
struct SkillItemInfo : ListItemData {
    std::string skillName, skillInfo;
};

// One of a boss's skills, as high as its texts.
class SkillViewItem : public ListItem {
    FIELDS(SkillViewItem, ListItem, m_Texts, m_SkillNameLabel, m_SkillInfoLabel)

public:
    // Holds for the texts now in the labels, so it has to be read after they are set.
    float HEIGHT() const { return m_SkillNameLabel->height() + m_SkillInfoLabel->height() + 10; }
    void OnItemUpdate(ListItemDataPtr inData) override;

private:
    engine::Ref<engine::Object> m_Texts;
    engine::Ref<engine::Label> m_SkillNameLabel, m_SkillInfoLabel;
};

// A stadium in the raid window's list.
class RaidStadium : public engine::Component {
    FIELDS(RaidStadium, engine::Component, m_BtnStadium, m_Picture, m_StadiumRankLabel, m_StadiumLable, m_RewardItem,
           m_Element, m_BossType)

public:
    void SetStadium(const JRaidStageData& stage, int rank, int inIndex);

    // The window sets this after SetStadium, which binds the button; it is called with the card's
    // index.
    engine::Action<int> OnClick;

private:
    void OnClickStadium() { OnClick(index); }

    engine::Ref<engine::Button> m_BtnStadium;
    engine::Ref<engine::Sprite> m_Picture, m_Element, m_BossType;
    engine::Ref<engine::Label> m_StadiumRankLabel, m_StadiumLable;
    engine::Ref<RewardThumbnail> m_RewardItem;
    int index = 0;
};

// The way into a raid: the stadiums on offer, the last one being the reinforced raid's, and then one of them with its
// boss and the choice of a rank.
class RaidWindow : public BaseMainWindow {
    FIELDS(RaidWindow, BaseMainWindow, m_BtnEquipItemProduct, m_RaidWindow, m_StadiumList, m_RaidOpenLabel,
           m_RaidCloseLabel, m_btnToolTip, m_ToolTip, m_btnToolTipBack, m_SelectRaidWindow, m_StadiumIcon,
           m_ReinforceObj, m_StadiumLabel, m_AttributeIcon, m_TypeIcon, m_StadiumInfoLabel, m_ThumbnailList,
           m_BtnCurRank, m_BtnPrevRank, m_BtnNextRank, m_BtnTweenColor, m_StackSkillListView, m_Scroll_Item, m_TestView,
           m_BtnTestRankReset, m_BtnTestStageReset, m_BtnTestPrevRank, m_BtnTestNextRank, m_TestRankLabel)

public:
    void Init() override;
    void SetEnterState(const std::string& Depth1, const std::string& Depth2) override;
    void OnStartWindow() override;
    bool OnClickBackButton() override;
    void fixedUpdate() override;

private:
    enum class eState { RaidWindow = 0, SelectRaidWindow = 1 };

    bool CheckTutorial();
    void OnClickEquipItemProduct();
    void OnClickGameToolTip() { show(m_ToolTip); }
    void OnClickGameToolTipBack() { hide(m_ToolTip); }
    void UpdateRaidStageList();
    void SetStadiumData();
    void SetRaidView();
    void setState(eState state);
    void OnClickRaid(int index);
    // Looked up anew from m_StadiumIndex at each call; an empty row if no stage belongs to it.
    Row<JRaidStageData> chosenStage() const;
    int openRank() const;  // the highest one in the chosen stadium
    void SetRaidSelectView(int rank);
    void SetBossSkillInfo(const JRaidStageData& stage, int rank);
    std::vector<SkillItemInfo> MakeItemDataList(std::vector<BossSkill> skills);
    void LoadVerticalStackList(std::vector<SkillItemInfo> items);
    void OnClickPrevRank();
    void OnClickNextRank();
    void OnClickCurRankGaemStart();

    void bindTestButtons();
    void OnClickTestRankReset();
    void OnClickTestStageRankReset();
    void OnClickTestPrevRank() { setTestRank(m_TestRank - 1); }
    void OnClickTestNextRank() { setTestRank(m_TestRank + 1); }
    void setTestRank(int rank);
    void RequestGMCommond(std::string command, engine::Action<> done);

    engine::Ref<engine::Object> m_RaidWindow, m_SelectRaidWindow, m_ToolTip, m_ReinforceObj, m_BtnTweenColor,
        m_TestView;
    engine::Ref<engine::Button> m_BtnEquipItemProduct, m_btnToolTip, m_btnToolTipBack, m_BtnCurRank, m_BtnPrevRank,
        m_BtnNextRank, m_BtnTestRankReset, m_BtnTestStageReset, m_BtnTestPrevRank, m_BtnTestNextRank;
    engine::Ref<engine::Label> m_RaidOpenLabel, m_RaidCloseLabel, m_StadiumLabel, m_StadiumInfoLabel, m_TestRankLabel;
    engine::Ref<engine::Sprite> m_StadiumIcon, m_AttributeIcon, m_TypeIcon;
    std::vector<engine::Ref<RaidStadium>> m_StadiumList;
    std::vector<engine::Ref<PlayerThumbnail>> m_ThumbnailList;
    engine::Ref<StackListView> m_StackSkillListView;
    engine::Ref<SkillViewItem> m_Scroll_Item;  // out of sight; measures the rows

    // Changed through setState, which keeps the two view objects in step with it.
    eState m_eState = eState::RaidWindow;
    // The place in both m_StadiumList and RaidStageList; -1 until a stadium is tapped.
    int m_StadiumIndex = -1;
    // The rank on show goes to the team popup; m_TestRank starts from it at each redraw and then
    // moves on its own.
    int m_CurRank = 0, m_TestRank = 0;
    int m_CurDay = 0;         // of the month, when the list came
    bool isTimeCheck = true;  // not while a list is awaited
    // The whole seconds last written; -1 makes the next countdown step write the label again.
    int64_t m_shownSeconds = -1;
};

}  // namespace zorvane
