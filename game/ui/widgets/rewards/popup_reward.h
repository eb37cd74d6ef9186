#pragma once

#include <vector>

#include "game/account/owned.h"
#include "game/account/reward_info.h"
#include "game/ui/framework/popup_base.h"
#include "game/ui/widgets/lists/ui_list_view.h"

namespace zorvane {

class RewardThumbnail;
class UIText_localizing;
struct RewardDatabase;

// Shows what the player has just got.
class PopupReward : public PopupBase {
    FIELDS(PopupReward, PopupBase, m_Title, m_subTitle, m_btnConfirm, m_BtnBgClose, m_ScrollViewParent, _ScrollView,
           m_FriendPointPlate)
public:
    void Init() override;
    void SetClose() override;

    // With `isFriendPoint` the subtitle tells how many of today's friend points have been received.
    void SetViewLabel(std::string_view inTitleId, std::string_view inSubTitleId, bool isFriendPoint = false);

    void SetData(const UserGoods& inData);
    void SetData(const std::vector<UserGoods>& inData);  // totals: the account takes them, and their gains are shown
    void SetData(const RewardDatabase& rewardData);
    void SetData(std::vector<RewardInfo> rewardData);
    void SetRewardData(const UserCharacterPtr& inData);

    void InitScrollView() { RewardScroiveView(); }
    void RewardScroiveView();
    int GetRewardCount() const { return static_cast<int>(m_listRewardInfo.size()); }

    engine::Action<> ACT_SetClose;

private:
    static void UpdateThumbSlot(RewardThumbnail& card, const RewardInfo& reward, int index);
    void showFriendPoints(std::string_view textId);

    engine::Ref<UIText_localizing> m_Title, m_subTitle;
    engine::Ref<engine::Button> m_btnConfirm, m_BtnBgClose;
    engine::Ref<engine::Object> m_ScrollViewParent, m_FriendPointPlate;
    CUIListView _ScrollView;

    std::vector<RewardInfo> m_listRewardInfo;
};

// Opens the popup with what was gained, under this title or its usual one; none where it cannot open.
engine::Ref<PopupReward> ShowRewardPopup(const RewardDatabase& gains, std::string_view titleId = {});
engine::Ref<PopupReward> ShowRewardPopup(std::vector<RewardInfo> gains, std::string_view titleId = {});

}  // namespace zorvane
