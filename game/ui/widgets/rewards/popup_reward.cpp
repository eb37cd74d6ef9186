/*
 * Fills and closes the popup that shows the player new rewards. The SetData overloads turn their
 * input into one list of reward infos, which the scroll list draws as cards, while SetRewardData
 * puts a single character card in place of that list. The ShowRewardPopup functions open the
 * popup, then hand it the rewards and the title.
 */
#include "game/ui/widgets/rewards/popup_reward.h"

#include "engine/base/format.h"
#include "game/account/areas/zv_user_data_friend.h"
#include "game/account/zv_user_data.h"
#include "game/app/common/constants.h"
#include "game/app/state/user_info.h"
#include "game/content/zv_resource_manager.h"
#include "game/net/protocol/payload_records.h"
#include "game/tables/mission_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/widgets/rewards/reward_lists.h"
#include "game/ui/widgets/rewards/reward_thumbnail.h"
#include "game/ui/widgets/ui_text_localizing.h"

namespace zorvane {

using engine::Ref;

COMPONENT(PopupReward)

void PopupReward::Init() {
    PopupBase::Init();
    onClick(m_btnConfirm, this, &PopupReward::OnClickClose);
    onClick(m_BtnBgClose, this, &PopupReward::OnClickClose);
}

void PopupReward::SetClose() {
    // The action leaves the member before it is used, so a second close, even one started by the
    // action itself, finds nothing to run again.
    engine::guarded(this, std::exchange(ACT_SetClose, {}));
    PopupBase::SetClose();
}

void PopupReward::SetViewLabel(std::string_view inTitleId, std::string_view inSubTitleId, bool isFriendPoint) {
    m_Title->SetLocalizingText(inTitleId);
    isFriendPoint ? showFriendPoints(inSubTitleId) : m_subTitle->SetLocalizingText(inSubTitleId);
}

void PopupReward::showFriendPoints(std::string_view textId) {
    const int received = account().friendData.DailyRecvFriendPoint;
    const int most = tables().GetFriendData(0)->DailyMaxReceiveCount;
    m_ScrollViewParent->setPosition({0, 28, 0});
    engine::show(m_FriendPointPlate);

    // The subtitle is written through its plain label here, because the text is joined from two
    // lines instead of coming from one text key.
    const Ref<engine::Label> label = m_subTitle->object().get<engine::Label>();
    label->object().setPosition({0, -50, 0});
    label->setPivot(engine::Pivot::Top);
    label->setFontSize(20);
    label->setOverflow(engine::Overflow::GrowHeight);
    label->setColour({});
    // The count turns red once the day's maximum is reached: 20 of 20 is red, 19 of 20 is not.
    const std::string count = engine::format(GetUIText("Friends_DayCount"), received, most);
    label->setText(GetUIText(textId) + "\n" +
                   (received >= most ? engine::format(Constants::COLOR_TEXT_RED_CODE, count) : count));
}

void PopupReward::SetData(const UserGoods& inData) { SetData(RewardInfos{RewardInfo(inData)}); }

// Only a positive gain becomes a card, so the list may be shorter than the input, or empty.
void PopupReward::SetData(const std::vector<UserGoods>& inData) {
    RewardInfos gains;
    for (const UserGoods& total : inData)
        if (const int gain = account().userData.teamInfoData.ConvertGoodsInfo(total); gain > 0)
            gains.emplace_back(ProductType::GOODS, total.goodsId, gain);
    SetData(std::move(gains));
}

void PopupReward::SetData(const RewardDatabase& rewardData) { SetData(rewardInfos(rewardData)); }

void PopupReward::SetData(RewardInfos rewardData) {
    m_listRewardInfo = std::move(rewardData);
    RewardScroiveView();
}

void PopupReward::RewardScroiveView() {
    // Show() takes the vector by value, so the view draws from its own copy; a later change to the
    // member is seen only after another call.
    _ScrollView.Show<RewardThumbnail>("RewardThumbnail", m_listRewardInfo, &UpdateThumbSlot);
}

void PopupReward::UpdateThumbSlot(RewardThumbnail& card, const RewardInfo& reward, int index) {
    card.UpdateView(index, reward, nullptr);
}

// A null character leaves the popup as it was. The character does not enter m_listRewardInfo, so
// GetRewardCount() does not count it.
void PopupReward::SetRewardData(const UserCharacterPtr& inData) {
    if (!inData) return;
    engine::hide(_ScrollView.m_ItemList);  // it would take the touches
    const auto card = zvResourceManager::ins()->Instantiate("RewardThumbnail", m_ScrollViewParent);
    card->get<RewardThumbnail>()->UpdateView(inData);
}

Ref<PopupReward> ShowRewardPopup(const RewardDatabase& gains, std::string_view titleId) {
    return ShowRewardPopup(rewardInfos(gains), titleId);
}

Ref<PopupReward> ShowRewardPopup(RewardInfos gains, std::string_view titleId) {
    const Ref<PopupReward> popup = windows().ShowPopup<PopupReward>();
    if (!popup) return nullptr;
    popup->SetData(std::move(gains));
    popup->SetViewLabel(titleId, "");
    return popup;
}

}  // namespace zorvane
