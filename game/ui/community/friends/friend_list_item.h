/*
 * Declares a friend list's row together with the tabs, the button events and the points test that
 * the friend window shares with it.
 */
#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/net/protocol/friend_records.h"

namespace zorvane {

class PlayerThumbnail;

// The values serve as array indexes for the button positions here and for the window's pages,
// empty texts and load flags, so those must keep this order.
enum class eFriendTab { None = -1, FriendList = 0, FriendAdd = 1, FriendRequestList = 2 };
// The window picks its handler by this number; a new event needs an entry at the same place in
// that table.
enum class eFriendBtnEvent { Request = 0, Accept = 1, Reject = 2, Cancel = 3, Point = 4, Info = 5, Match = 6 };

inline bool hasPointsToExchange(const FriendInfo& player) { return player.canSendPoint || player.canReceivePoint; }

// A player in one of the friend window's lists, with the buttons of that tab.
class FriendListItem : public engine::Component {
    FIELDS(FriendListItem, engine::Component, thumbnail, userNameLabel, userConnectLabel, m_BtnUserInfo, friendListObj,
           m_BtnFriendMatch, btn_FriendDelete, btn_FriendGift, giftSprite, sendSprite, receiveSprite, friendAddObj,
           btn_Request, friendRequestObj, btn_Rejection, btn_Accept)
public:
    void Init(eFriendTab tab);
    void UpdateView(const FriendInfo& info, eFriendTab tab);

    engine::Action<eFriendBtnEvent, FriendInfo> ACT_ItemClick;

private:
    engine::Ref<PlayerThumbnail> thumbnail;
    engine::Ref<engine::Label> userNameLabel, userConnectLabel;
    engine::Ref<engine::Object> friendListObj, friendAddObj, friendRequestObj;
    engine::Ref<engine::Button> m_BtnUserInfo, m_BtnFriendMatch, btn_FriendDelete, btn_FriendGift, btn_Request,
        btn_Rejection, btn_Accept;
    engine::Ref<engine::Sprite> giftSprite, sendSprite, receiveSprite;

    // Starts as None so that the first UpdateView differs from it and runs Init.
    eFriendTab curTab = eFriendTab::None;
    FriendInfo data;
};

}  // namespace zorvane
