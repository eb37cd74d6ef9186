#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/ui/framework/popup_base.h"
#include "game/ui/widgets/lists/ui_list_view.h"
#include "game/ui/widgets/rewards/reward_lists.h"

namespace engine {
class Grid;
}

namespace zorvane {

// One reward of a series, with its name.
class RepeatBattleInfoItem : public engine::Component {
    FIELDS(RepeatBattleInfoItem, engine::Component, thumbnail, nameLabel)
public:
    void UpdateView(int index, const RewardInfo& inData);

private:
    engine::Ref<RewardThumbnail> thumbnail;
    engine::Ref<engine::Label> nameLabel;
};

// The record of a series: wins, losses, what is left to play with and what it has brought. With a message it asks
// whether to stop, or tells why the series has ended.
class PopupRepeatBattleInfo : public PopupBase {
    FIELDS(PopupRepeatBattleInfo, PopupBase, m_Frame, Upper, Lower, titleLabel, m_MsgLabel, battleCountLabel,
           shoesObject, RetentionShoesLabel, goldObject, AcquireGoldLabel, weeklyTicketsObject,
           RetentionWeeklyTickesLabel, scrollView, NoRewards, m_Grid, btn_Confirm, btn_Cancel)
public:
    // Opens it with these texts and one button; none when it cannot be opened.
    static engine::Ref<PopupRepeatBattleInfo> Tell(std::string_view messageId, std::string_view titleId = {});

    void Init() override;
    // An open one forgets the actions of its former message.
    void UpdateView(std::string_view inMsg, bool isCancel, std::string_view title);
    void OnClickConfirm();
    void OnClickCancel() { ClosePopup(); }
    void ClosePopup() { OnClickClose(); }
    void SetClose() override;

    int GetRewardListCount() const { return GetStageRewardCount(); }
    int GetStageRewardCount() const { return static_cast<int>(_stageRewardList.size()); }
    void UpdateItem(int index, const engine::Ref<engine::Object>& go);
    void AddStageRewardInfo(ProductType inType, int inID, int inCount);
    void AddStageRewardInfo(ProductType inType, int inID) { _stageRewardList.emplace_back(inType, inID, 1); }
    void AddStageRewardInfo(const AwayGameTicket& ticket) { _stageRewardList.emplace_back(ticket); }

    engine::Action<> ACT_Confirm;
    engine::Action<> ACT_Cancel;  // every other way of closing it, the back key too
    engine::Action<> onClosed;    // after either

private:
    void showMessage(std::string_view message);
    void showStock();
    void showRewards();

    engine::Ref<engine::Sprite> m_Frame;
    engine::Ref<engine::Object> Upper, Lower;  // what keeps to these edges of the frame
    engine::Ref<engine::Label> titleLabel, m_MsgLabel, battleCountLabel;
    engine::Ref<engine::Object> shoesObject, goldObject, weeklyTicketsObject, NoRewards;
    engine::Ref<engine::Label> RetentionShoesLabel, AcquireGoldLabel, RetentionWeeklyTickesLabel;
    CUIListView scrollView;
    engine::Ref<engine::Grid> m_Grid;
    engine::Ref<engine::Button> btn_Confirm, btn_Cancel;

    RewardInfos _stageRewardList;
};

}  // namespace zorvane
