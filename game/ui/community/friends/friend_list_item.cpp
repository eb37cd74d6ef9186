/*
 * Fills one row of a friend list and turns its seven buttons into one action that carries an event
 * and the player shown. UpdateView is called with each player the row is to show, and goes through
 * Init only when the tab differs from the row's last one. The click handlers read the stored
 * record at the moment of the click, so a reused row acts for its present player.
 */
#include "game/ui/community/friends/friend_list_item.h"

#include "game/ui/community/profile/player_texts.h"
#include "game/ui/widgets/cards/player_thumbnail.h"

namespace zorvane {

COMPONENT(FriendListItem)

void FriendListItem::Init(eFriendTab tab) {
    using enum eFriendBtnEvent;
    // Indexed by the tab's value, so None (-1) must not reach this method.
    constexpr float kInfoButtonAt[] = {297, 370, 290.5f};
    curTab = tab;
    show(friendListObj, tab == eFriendTab::FriendList);
    show(friendAddObj, tab == eFriendTab::FriendAdd);
    show(friendRequestObj, tab == eFriendTab::FriendRequestList);
    m_BtnUserInfo->object().setPosition({kInfoButtonAt[static_cast<int>(tab)], 0, 0});

    const std::pair<engine::Ref<engine::Button>, eFriendBtnEvent> buttons[] = {
        {m_BtnUserInfo, Info},  {m_BtnFriendMatch, Match}, {btn_FriendDelete, Cancel}, {btn_FriendGift, Point},
        {btn_Request, Request}, {btn_Rejection, Reject},   {btn_Accept, Accept}};
    for (const auto& [button, event] : buttons)
        onClick(button, this, [this, event] {
            // The gift button only changes its sprite when nothing can be exchanged, so the click
            // itself is dropped here.
            if (event != Point || hasPointsToExchange(data)) ACT_ItemClick(event, data);
        });
}

void FriendListItem::UpdateView(const FriendInfo& info, eFriendTab tab) {
    if (tab != curTab) Init(tab);
    data = info;
    thumbnail->Init();
    thumbnail->UpdateView(info.mainCharacterID, info.transcendGrade, static_cast<int>(info.awaken.size()));
    setText(userNameLabel, levelNameText(info.level, info.name));
    showLastSeen(userConnectLabel, info.loginTime);
    show(sendSprite, info.canSendPoint);
    show(receiveSprite, info.canReceivePoint);
    setSprite(giftSprite, hasPointsToExchange(info) ? "Friend_Point_Button_On" : "Friend_Point_Button_Off");
}

}  // namespace zorvane
