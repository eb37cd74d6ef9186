/*
 * Fills two popups about helping in matches. The first offers a supporter as a friend: it keeps a
 * copy of the record, sends the request on confirming, and closes when the answer is in, whatever
 * it says. The second turns a number of helps into points by the friend table's rules, and runs
 * ACT_FINISH after it has closed.
 */
#include "game/ui/community/profile/supporter_popups.h"

#include "game/account/areas/zv_user_data_friend.h"
#include "game/account/main_character.h"
#include "game/app/state/user_info.h"
#include "game/net/requests/friend_requests.h"
#include "game/tables/mission_records.h"
#include "game/ui/community/profile/player_texts.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/cards/player_thumbnail.h"
#include "game/ui/widgets/rewards/reward_thumbnail.h"

namespace zorvane {

using engine::format;

COMPONENT(PopupSupporterInfo)
COMPONENT(PopupSupporterReward)

void PopupSupporterInfo::Init() {
    PopupBase::Init();
    m_Thumbnail->Init();
    onClick(m_btnConfirm, this, &PopupSupporterInfo::OnClickConfirm);
    onClick(m_btnCancel, this, &PopupSupporterInfo::ClosePopup);
}

void PopupSupporterInfo::UpdateView(const FriendInfo& supporter) {
    // Leaves before m_FriendData is touched, so a record for nobody never replaces the one held.
    if (supporter.userSN <= 0) return ClosePopup();
    m_FriendData = supporter;
    m_Thumbnail->UpdateView(supporter.mainCharacterID, supporter.transcendGrade,
                            static_cast<int>(supporter.awaken.size()));
    setText(m_Name, format("[FFA400]Lv.{0}[-] {1}", supporter.level, engine::escapeMarkup(supporter.name)));
    showLastSeen(m_LastLogin, supporter.loginTime);
}

void PopupSupporterInfo::OnClickConfirm() {
    // The supporter is captured by value, so the one who was asked is the one removed from the
    // recommendations, even if the popup has been filled anew by then.
    const auto answered = [supporter = m_FriendData, close = bound(this, [this] { ClosePopup(); })](int result, int,
                                                                                                    const ResEmpty*) {
        if (windows().CommonResultMsgPopup(result) == 0) {
            toast("ToastMsg_FriendRequest");
            account().friendData.RemoveRecommendData(supporter);
        }
        close();
    };
    testPhotonServer::RequestFriendRequest(m_FriendData.friendCode, answered);
}

void PopupSupporterReward::Init() {
    PopupBase::Init();
    onClick(m_btnConfirm, this, &PopupSupporterReward::OnClickClose);
}

void PopupSupporterReward::UpdateView(int count) {
    // Without a main character the picture stays as it was.
    if (const UserCharacterPtr helper = mainCharacter())
        replacePicture(m_Model, helper->m_refCharacterTableData->CharCutSceneResource);
    const auto rules = tables().GetFriendData(0);
    // Capped by the daily maximum: at 10 points a help and a maximum of 100, 7 helps give 70 and
    // 15 give 100. Without rules it is 0. The help count shown below is not capped.
    const int points = rules ? std::min(rules->DailyMaxSupporterFPCount, count * rules->SupporterFPCount) : 0;
    m_Reward->UpdateView(RewardInfo(ProductType::GOODS, static_cast<int>(GoodsId::FRIEND_POINT), points));
    setText(m_Point, format(GetUIText("Commodity_GetPoint"), points));
    setText(m_HelpCount, format(GetUIText("Commodity_PopupText_TotalHelpCount"), count));
    if (rules)
        setText(m_Notice,
                format(GetUIText("Commodity_PopupText_NoticeSupporterReward"), rules->DailyMaxSupporterFPCount));
}

void PopupSupporterReward::SetClose() {
    // Taken out before closing, so a repeated SetClose cannot run the same action twice, and one
    // that is set while closing is kept.
    const engine::Action<> finish = std::exchange(ACT_FINISH, {});
    PopupBase::SetClose();
    finish();
}

}  // namespace zorvane
