#pragma once

#include "game/match/results/reward_entries.h"
#include "game/tables/row.h"
#include "game/ui/framework/popup_base.h"
#include "game/ui/widgets/lists/ui_list_view.h"

namespace zorvane {

class RewardThumbnail;
class UIIconTitleValuePatternObject;
struct JOpenContentsData;

// The new level in large digits.
class DirectUIUserLevelUp : public engine::Component {
    FIELDS(DirectUIUserLevelUp, engine::Component, levelupDataObject)
public:
    void Play(int level);

private:
    std::vector<engine::Ref<engine::Object>> levelupDataObject;  // for one, two and three digits: their sprites
};

// Celebrates a new level of the account, then presents each content that the match has opened on a page of its own, and
// closes after the last. In a series of battles it turns its pages by itself.
class PopupUserLevelUp : public PopupBase {
    FIELDS(PopupUserLevelUp, PopupBase, isTestMode, bodyParent, levelUpParent, openContentsObj, contentsWidget,
           contentsLevelLabel, contentsLabel, levelObj, shoesObj, friendObj, scrollView, btn_Confirm)
    HANDLERS(OnClickConfirm, SetButtonActive)
public:
    struct LevelData {
        int level = 0;
        int shoesCount = 0;  // the most that the account may have
        int friendCount = 0;
    };

    // What the match in this scene opens when it is won: nothing where its stage had a star before.
    static Rows<JOpenContentsData> openedByStage();

    using PopupBase::Init;
    void Init(int inStartLevel, int inEndLevel);
    // Then either these two,
    void UpdateLevelData(const RewardDatabase& inRewardData);
    void DisplayLevelUpPopupInGame();
    // or only the contents.
    void UpdateStageClearOpenContents(const Rows<JOpenContentsData>& inList);

    void OnClickConfirm();
    // Closed in any other way, it would leave the result waiting.
    bool OnClickBackButton() override {
        OnClickConfirm();
        return true;
    }
    void SetOpenContents();  // the next page
    void UpdateOpenContents(int inId);
    void SetButtonActive();
    int GetStageRewardCount() const { return static_cast<int>(_LevelUpRewardList.size()); }

    void started() override;

private:
    void SetRewardData(const RewardDatabase& inRewardData);
    static void UpdateRewardItemView(RewardThumbnail& card, const RewardInfo& reward);
    void UpdateContentsValue(float alpha) { contentsWidget->setAlpha(alpha); }
    void allowConfirmAfter(float seconds, engine::Action<> then);

    bool isTestMode = false;  // shows itself, for trying the layout
    bool isClickable = false;
    int startLevel = 0, endLevel = 0;
    std::optional<LevelData> startLevelData, endLevelData;
    std::deque<int> openContentsIdList;  // still to be presented
    RewardInfos _LevelUpRewardList;

    engine::Ref<engine::Object> bodyParent, levelUpParent, openContentsObj;
    engine::Ref<engine::Widget> contentsWidget;
    engine::Ref<engine::Label> contentsLevelLabel, contentsLabel;
    engine::Ref<DirectUIUserLevelUp> levelUpObject;
    engine::Ref<UIIconTitleValuePatternObject> levelObj, shoesObj, friendObj;  // before, and after as the sub value
    CUIListView scrollView;
    engine::Ref<engine::Button> btn_Confirm;
};

}  // namespace zorvane
