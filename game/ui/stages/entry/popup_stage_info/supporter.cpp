/*
 * Finds the supporters a player may take along and switches the popup between their list and the
 * own team. GetRecommenData makes sure of a recommended list, picks one player from it, orders the
 * friends around that pick and only then runs the caller's action, which may set the stage. Both
 * tabs go through UpdateSupportView, and the choice lives in m_SelectSupporterData.
 */
#include "game/account/areas/zv_user_data_friend.h"
#include "game/account/areas/zv_user_data_story.h"
#include "game/app/common/random_picks.h"
#include "game/app/state/user_info.h"
#include "game/net/protocol/friend_records.h"
#include "game/net/requests/friend_requests.h"
#include "game/ui/shop/ads/advertisement.h"
#include "game/ui/stages/entry/popup_stage_info/popup_stage_info.h"
#include "game/ui/widgets/cards/card_looks.h"

namespace zorvane {

void PopupStageInfo::CheckRecommendListData(engine::Action<> inOnFinish) {
    if (!account().friendData.RecommendList().empty()) return inOnFinish();
    // The action runs even after a failed request, so the popup can go on with friends alone. The
    // callback does not capture the popup, which may be closed by then.
    testPhotonServer::RequestFriendRecommond([inOnFinish](int result, int, const ResFriendRecommendList* reply) {
        if (windows().CommonResultMsgPopup(result) == 0 && reply)
            account().friendData.SetRecommendList(reply->recommendList);
        inOnFinish();
    });
}

// Without a rested player among the recommended ones the list is fetched anew, once; then the friends stand alone.
void PopupStageInfo::GetRecommenData(engine::Action<> inOnFinish, bool mayFetchAgain) {
    CheckRecommendListData(bound(this, [this, inOnFinish, mayFetchAgain] {
        if (object().doomed()) return;  // closed in this very frame
        zvUserData_Friend& known = account().friendData;
        // With nobody to choose from, it finishes at once, without a second request.
        if (known.RecommendList().empty() && known.FriendList().empty()) return inOnFinish();

        // A copy, so that the filter leaves the account's list whole. The player recommended
        // before is dropped too, so a later call brings someone new.
        Friends candidates = known.RecommendList();
        std::erase_if(candidates, [&](const FriendPtr& player) {
            return isResting(*player) || known.IsFriendCondition(*player) ||
                   (recommendData && player->friendCode == recommendData->friendCode);
        });
        if (candidates.empty() && mayFetchAgain) {
            // Emptying the list is what makes CheckRecommendListData ask the server again; passing
            // false ends it after that one retry.
            known.SetRecommendList({});
            return GetRecommenData(inOnFinish, false);
        }
        // Null when no candidate is left. It must be set before supporterOrder, which takes the
        // new pick.
        account().storyData.RecommendInfo = recommendData =
            candidates.empty() ? nullptr : EnumerableExtension::PickRandom(candidates);
        m_FriendList = supporterOrder(known.FriendList(), recommendData);
        inOnFinish();
    }));
}

void PopupStageInfo::OnClickTeam() {
    // The assignment in the argument remembers the side for the next setUp, which reads
    // isSupportView.
    UpdateSupportView(isSupportView = false);
    if (curStageType != eStageType::Story || isTutorial) return;
    show(m_AdMob_Story, true);
    m_AdMob_Story->SetData(ADMOB_TYPE::PVE);
}

void PopupStageInfo::OnClickSupport() {
    UpdateSupportView(isSupportView = true);
    engine::hide(m_AdMob_Story);
}

void PopupStageInfo::UpdateSupportView(bool enable) {
    show(m_FriendObj, enable);
    show(m_panel->toTeam, enable);
    show(m_TeamObj, !enable);
    // Start and repeat appear only on the team side, so the match cannot begin from the supporter
    // list.
    show(m_panel->start, !enable);
    show(m_panel->repeat, !enable);
    if (enable) showSupporterList();
    UpdateView();
    showChosenSupporter();
}

void PopupStageInfo::showSupporterList() {
    show(m_NoSupporter, m_FriendList.empty());
    m_FriendScrollview.Show<SupportItem>("SupportItem", m_FriendList,
                                         std::bind_front(&PopupStageInfo::UpdateSurpportView, this),
                                         CUIListView::Scroll::Stay);
}

void PopupStageInfo::UpdateSurpportView(SupportItem& row, const FriendPtr& supporter) {
    // Both marks compare pointers, so the chosen supporter must be the very object in the list.
    row.UpdateView(supporter, supporter == m_SelectSupporterData, supporter == recommendData);
    row.ACT_SELECT = [this](FriendPtr tapped) { selectSupporter(tapped); };
}

void PopupStageInfo::selectSupporter(const FriendPtr& supporter) {
    // Tapping the chosen supporter again clears the choice.
    m_SelectSupporterData = supporter == m_SelectSupporterData ? nullptr : supporter;
    m_FriendScrollview.Refresh();
    showChosenSupporter();
}

// Also called on each change of side or stage, because the choice outlasts the stage and m_panel
// may be another one by then.
void PopupStageInfo::showChosenSupporter() {
    const FriendPtr& chosen = m_SelectSupporterData;
    show(m_panel->supporterPrompt, !chosen);
    if (!chosen) return clearPicture(m_panel->supporterPicture);
    replacePicture(m_panel->supporterPicture,
                   tables().GetCharacterData(chosen->mainCharacterID)->CharCardThumbResource);
}

}  // namespace zorvane
