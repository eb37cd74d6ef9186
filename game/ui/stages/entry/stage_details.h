#pragma once

#include "engine/widgets/basic_widgets.h"
#include "engine/widgets/grid.h"

// Small parts that describe a stage, for layouts that want them.
namespace zorvane {

class ZVInGameTimer;
struct UserItemData;

ENUM(StageDifficulty, NORMAL = 1, HARD = 2, VERYHARD = 3)

// Judges how hard a stage is for a team.
class zvStageInfo : public engine::Component {
    FIELDS(zvStageInfo, engine::Component, laTitle, laRecommend_TeamPower, laTeamPower, laDifficulty, spDifficultyIcon,
           DiffGrid)
public:
    void InitStageInfo();
    // Shows so many icons; those behind them stay as they are.
    void SetDifficulty(int _diff);
    static std::string Get_StrDifficulty(int _diff);
    static std::string_view Get_DiffIconName(int _diff);
    // Of the team's power against the recommended one.
    static StageDifficulty GetDiff(float _currentValue, int _targetValue);
    // Shows the verdict, and answers the team's power in its colour.
    std::string GetDiffColor(float _currentValue, int _targetValue);

private:
    engine::Ref<engine::Label> laTitle, laRecommend_TeamPower, laTeamPower, laDifficulty;
    std::vector<engine::Ref<engine::Object>> spDifficultyIcon;
    engine::Ref<engine::Grid> DiffGrid;
};

// A stadium's picture and names, with the stage's star conditions.
class zvStadiumInfo : public engine::Component {
    FIELDS(zvStadiumInfo, engine::Component, texStadiumIcon, laName, laStageName, StageConditionList)
public:
    struct cStageCondition {
        engine::Ref<engine::Sprite> spEnableStar;
        engine::Ref<engine::Label> laCondition;
        bool m_isClear = false;
        FIELDS(cStageCondition, void, spEnableStar, laCondition)

        void SetIsClear(bool isClear) { show(spEnableStar, m_isClear = isClear); }
    };

    engine::Ref<engine::Texture> texStadiumIcon;
    engine::Ref<engine::Label> laName, laStageName;
    std::vector<cStageCondition> StageConditionList;
};

// An item's icon with its count. A tap opens the item's tooltip.
class zvItemBlock : public engine::Component {
    FIELDS(zvItemBlock, engine::Component, texIcon, spGray, spSelect, laCount)
    HANDLERS(OnClick)
public:
    virtual void DisplayItemInfo(int _itemType, int _itemID, int _posNo);
    virtual void DisplayItemInfo(int _itemType, int _itemID, int _itemCount, int _posNo);
    virtual void DisplayItemInfo(int _itemType, int _itemID, std::shared_ptr<UserItemData> _ucData, int _posNo);
    virtual void SetItemInfo();

    // A chosen item counts one less.
    bool IsItemSelect() const { return isItemSelect; }
    void SetItemSelect(bool isSelect);
    void SetIcon();
    int GetItemCount() const { return ItemCount; }

    void SetOnPressListener(engine::Action<> inOnAction, float inDelay);
    void SetOnClickListener(engine::Action<> inOnAction, float inDelay);
    void OnClick();

private:
    void showToolTip();

    engine::Ref<engine::Texture> texIcon;
    engine::Ref<engine::Sprite> spGray, spSelect;
    engine::Ref<engine::Label> laCount;
    std::shared_ptr<UserItemData> uiData;
    bool isItemSelect = false;
    int ItemCount = 0;
    int posNo = 0;
    engine::Action<> onClickOnselfButton;
    float m_clickDelay = 0;
};

// A stage's rewards, as item blocks.
class zvStageRewardInfo : public engine::Component {
    FIELDS(zvStageRewardInfo, engine::Component, spRewardIconList)
public:
    void SetOnPressListener(const engine::Ref<engine::Object>& go, engine::Action<> inOnAction, float inDelay);

    std::vector<engine::Ref<zvItemBlock>> spRewardIconList;
};

}  // namespace zorvane
