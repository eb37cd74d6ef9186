/*
 * Carries out what the buttons of a row, the window's bulk buttons and the profile popup ask for.
 * UpdateFriendStep picks the request for a row's event; its reply then changes the account's lists
 * or the window's own request list, and the window is redrawn. Requests go by friend code, and
 * handlers copy what they need of the player, because the reference may be gone when the reply
 * comes. Most removals go through remove(), which redraws only if the list concerned is the chosen
 * one.
 */
#include "game/account/areas/zv_user_data_friend.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/net/requests/account_requests.h"
#include "game/net/requests/friend_requests.h"
#include "game/tables/mission_records.h"
#include "game/ui/community/friends/friend_window.h"
#include "game/ui/community/profile/popup_user_info.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/leagues/popup_league_battle_info.h"
#include "game/ui/widgets/rewards/popup_reward.h"

namespace zorvane {

using engine::bound;
using namespace testPhotonServer;

namespace {

// The account takes the new total; the player sees what came of it, or that points were only sent.
void takePoints(const engine::Nested<UserGoods>& total, int receivedToday, std::string_view onlySentText) {
    account().friendData.DailyRecvFriendPoint = receivedToday;
    if (receivedToday >= tables().GetFriendData(0)->DailyMaxReceiveCount)
        account().friendData.UpdateFriendPointReceive();
    UserGoods gain = *total;
    // The copy keeps the other fields of the total, but its count becomes what was gained, or 0
    // when the reply has no total. That count decides between the short message and the popup.
    gain.goodsCount = total ? account().userData.teamInfoData.ConvertGoodsInfo(*total) : 0;
    if (gain.goodsCount < 1) return toast(onlySentText);
    windows().UpdateGoods();
    if (const auto popup = windows().ShowPopup<PopupReward>()) {
        popup->SetViewLabel("Friends_FPTitle", "Commodity_PopupText_FriendshipReward", true);
        popup->SetData(gain);
    }
}

}  // namespace

// The event's number is the index: Cancel is 3 and reaches ReqFriendDelete, Point is 4 and reaches
// ReqFriendPoint.
void FriendWindow::UpdateFriendStep(eFriendBtnEvent event, const FriendInfo& player) {
    // In the order of the events.
    constexpr void (FriendWindow::*kSteps[])(const FriendInfo&) = {
        &FriendWindow::ReqFriendRequest, &FriendWindow::ReqFriendAccept, &FriendWindow::ReqFriendReject,
        &FriendWindow::ReqFriendDelete,  &FriendWindow::ReqFriendPoint,  &FriendWindow::ReqFriendinfo,
        &FriendWindow::ReqFriendMatch};
    (this->*kSteps[static_cast<int>(event)])(player);
}

// The other one may have accepted at once, and has if they had asked too.
void FriendWindow::markAsked(const std::string& friendCode) {
    // Sends no request by itself; the friends are fetched when load is next called for them.
    mustLoad(eFriendTab::FriendList) = true;
    // The player may stand in either list, or in both after a search, and a list without them is
    // left as it is.
    remove(eFriendTab::FriendAdd, friendCode);
    remove(eFriendTab::FriendRequestList, friendCode);
}

void FriendWindow::ReqFriendRequest(const FriendInfo& player) {
    const auto asked = [this, code = player.friendCode](const ResEmpty&) {
        toast("ToastMsg_FriendRequest");
        markAsked(code);
    };
    RequestFriendRequest(player.friendCode, onSuccess<ResEmpty>(eFriendTab::FriendAdd, player.friendCode, asked));
}

void FriendWindow::ReqFriendAccept(const FriendInfo& player) {
    const auto accepted = [this, player](const ResFriendAccept&) {
        Players friends = listOf(eFriendTab::FriendList);
        friends.push_back(player);
        // Stored at once, so that the new friend counts even before the list is loaded again.
        setList(eFriendTab::FriendList, std::move(friends));
        mustLoad(eFriendTab::FriendList) = true;  // a request does not tell which points can be exchanged
        remove(eFriendTab::FriendRequestList, player.friendCode);
    };
    // The friends are loaded first if their flag is set, so that the limit is checked against the
    // current number. With a limit of 30, a player with 29 friends may accept and one with 30 gets
    // the notice.
    load(eFriendTab::FriendList, [this, player, accepted] {
        if (std::ssize(account().friendData.FriendList()) < friendMaxCount())
            return RequestFriendAccept(player.friendCode, onSuccess<ResFriendAccept>(eFriendTab::FriendRequestList,
                                                                                     player.friendCode, accepted));
        windows().ShowPopupConfirmMessage(GetUIText("Commodity_PopupTop_Notice"),
                                          GetUIText("ToastMsg_MyFriendListFull"));
    });
}

void FriendWindow::ReqFriendReject(const FriendInfo& player) {
    const auto rejected = [this, code = player.friendCode](const ResEmpty&) {
        remove(eFriendTab::FriendRequestList, code);
    };
    RequestFriendReject(player.friendCode, onSuccess<ResEmpty>(rejected));
}

void FriendWindow::ReqFriendAllReject() {
    RequestFriendAllReject(onSuccess<ResEmpty>([this](const ResEmpty&) {
        // The requests belong to the window, so nothing in the account has to change.
        friendRequestList.clear();
        redraw();
    }));
}

void FriendWindow::ReqFriendDelete(const FriendInfo& player) {
    // Built before the question is asked, but the request is sent only when the player confirms.
    const auto parted = onSuccess<ResEmpty>(
        eFriendTab::FriendList, player.friendCode,
        [this, code = player.friendCode](const ResEmpty&) { remove(eFriendTab::FriendList, code); });
    windows().ShowPopupConfirmMessage(GetUIText("Commodity_PopupTop_Notice"),
                                      GetUIText("Commodity_PopupText_RemoveFriend"),
                                      [code = player.friendCode, parted] { RequestFriendDelete(code, parted); }, {});
}

void FriendWindow::ReqFriendPoint(const FriendInfo& player) {
    const auto exchanged = [this, serial = player.userSN](const ResFriendPoint& reply) {
        // These point to the account's own records, so the flags change in place, with no need for
        // setList as with the copies from listOf.
        for (const auto& held : account().friendData.FriendList()) {
            if (held->userSN != serial) continue;
            // Each flag falls only for what the server reports as done: if points were sent but
            // none received, the gift stays open for receiving.
            if (reply.send) held->canSendPoint = false;
            if (reply.receive) held->canReceivePoint = false;
        }
        takePoints(reply.updateGoods, reply.FriendPointRecvCount, "ToastMsg_SendFP");
        // Keeps the scroll position, since the same friends remain in the list.
        redraw(Scroll::Stay);
    };
    RequestFriendPoint(player.friendCode,
                       onSuccess<ResFriendPoint>(eFriendTab::FriendList, player.friendCode, exchanged));
}

void FriendWindow::ReqFriendAllPoint() {
    RequestFriendAllPoint(onSuccess<ResFriendPointAll>([this](const ResFriendPointAll& reply) {
        // After a successful reply both directions are closed for all friends, so the row buttons
        // and the button for all go off.
        for (const auto& held : account().friendData.FriendList()) held->canSendPoint = held->canReceivePoint = false;
        takePoints(reply.updateGoods, reply.FriendPointRecvCount, "ToastMsg_SendFPAll");
        redraw(Scroll::Stay);
    }));
}

void FriendWindow::ReqFriendinfo(const FriendInfo& player) {
    const auto known = [this, code = player.friendCode](const ResFriendlyBattleTeamInfo* profile) {
        const auto popup = profile ? windows().ShowPopup<PopupUserInfo>() : nullptr;
        if (!popup) return;
        popup->UpdateView(profile);
        // Asking from the profile has the same effect on the lists as asking from a row.
        popup->ACT_Request = bound(this, [this, code] { markAsked(code); });
        // The profile shows the present relationship, so a former friend leaves the list here. For
        // a player opened from another tab who is not in that list, this does nothing.
        if (Relationship(profile->relationship) == Relationship::None) remove(eFriendTab::FriendList, code);
    };
    RequestUserInfo(player.friendCode, bound(this, known));
}

void FriendWindow::ReqFriendMatch(const FriendInfo& player) {
    const auto known = [this, code = player.friendCode](const ResFriendlyBattleTeamInfo* profile) {
        if (!profile) return;
        // Checked against the fresh profile, because the other player may have ended the
        // friendship since the list was loaded.
        if (Relationship(profile->relationship) != Relationship::Friends) {
            toast("ToastMsg_NotFriend");
            return remove(eFriendTab::FriendList, code);
        }
        // Must come before the popup is filled, which reads the opponent from the account and not
        // from the reply.
        account().friendData.SetTargetTeamInfoData(*profile);
        const auto popup = windows().ShowPopup<PopupLeagueBattleInfo>();
        if (!popup) return;
        popup->UpdateFriendMatchView(account().friendData.targetTeamInfoData);
        popup->ACT_FRIEND_REMOVE = bound(this, [this, popup](std::string former) {
            remove(eFriendTab::FriendList, former);
            // The handler runs later than this method, so it checks the popup again before closing
            // it.
            if (popup) popup->OnClickClose();
        });
    };
    RequestUserInfo(player.friendCode, bound(this, known));
}

}  // namespace zorvane
