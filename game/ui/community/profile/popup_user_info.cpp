/*
 * Shows another player's profile and lets the user ask for friendship. ShowUserInfo fetches the
 * reply and opens the popup only when there is one. UpdateView then copies the team, the friend
 * code and the club mark, so the buttons and a later enabling work without the reply. The friend
 * button's caption and state both follow from the relationship.
 */
#include "game/ui/community/profile/popup_user_info.h"

#include "game/account/areas/zv_user_data_friend.h"
#include "game/app/state/user_info.h"
#include "game/net/protocol/friend_records.h"
#include "game/net/protocol/game_common.h"
#include "game/net/requests/account_requests.h"
#include "game/net/requests/friend_requests.h"
#include "game/tables/mission_records.h"
#include "game/ui/community/club/club_looks.h"
#include "game/ui/community/profile/player_texts.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/leagues/popup_league_battle_info.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/cards/player_thumbnail.h"
#include "game/ui/widgets/widget_states.h"

namespace zorvane {

COMPONENT(PopupUserInfo)

void PopupUserInfo::Init() {
    PopupBase::Init();
    onClick(m_BtnMatch, this, &PopupUserInfo::OnClickMatch);
    onClick(m_BtnFriend, this, &PopupUserInfo::OnClickFriendRequest);
}

void PopupUserInfo::enabled() {
    PopupBase::enabled();
    // The code is empty until UpdateView has run, and before that there is no club to draw.
    if (!m_code.empty()) showClubIcon();
}

void PopupUserInfo::UpdateView(const ResFriendlyBattleTeamInfo* reply) {
    if (!reply) return OnClickClose();
    // Emptied first, so that nothing of a player shown before is left in the team.
    m_UserTeamInfo = {};
    m_UserTeamInfo.ConvertTeamCharacterInfoData(*reply);
    // Worked out from the serial number; the friend request is later sent to this code.
    m_code = GameCommon::GetFriendCode(reply->userSn);
    m_clubMark = reply->guildMark;

    m_Thumbnail->UpdateView(reply->mainCharacterID, reply->transcendGrade, static_cast<int>(reply->awaken.size()));
    setText(m_Name, levelNameText(reply->level, reply->name));
    setText(m_FriendCode, m_code);
    showLastSeen(m_LastLogin, reply->loginTime);
    showTeam();
    hide(m_BtnMatch);
    showRelationship(Relationship(reply->relationship));
    // The mark decides, not the name: if the table does not know it, the player is shown as
    // without a club.
    setText(m_ClubName, tables().GetClubMarkData(m_clubMark) ? engine::escapeMarkup(reply->guildName)
                                                             : GetUIText("UserInfo_ClubUnattached"));
    showClubIcon();
}

void PopupUserInfo::showTeam() {
    setText(m_Power, engine::toText(m_UserTeamInfo.TeamSnumPowerData.battlePower, "N0"));
    const std::vector<int64_t>& places = m_UserTeamInfo.m_PlaceSnNo();
    // Goes by the thumbnails, so empty places are updated too and lose their leader sign.
    // m_LeaderObj needs an entry for each thumbnail, or at() throws; places is read only where
    // there is a member.
    for (int place = 0; place < std::ssize(m_TeamThumbnailList); ++place) {
        const UserCharacterPtr member = m_UserTeamInfo.GetCharacterInfoByPosition(place);
        m_TeamThumbnailList[place]->UpdateView(member);
        show(m_LeaderObj.at(place), member && places.at(place) == m_UserTeamInfo.LeaderSn);
    }
}

void PopupUserInfo::showClubIcon() { showClubMark(m_ClubIcon, m_clubMark); }

void PopupUserInfo::showRelationship(Relationship relationship) {
    setCaption(m_BtnFriend, GetUIText(relationship == Relationship::Friends ? "UserInfo_Btn_AlreadyFriend"
                                      : relationship == Relationship::Asked ? "UserInfo_Btn_AskedFriend"
                                                                            : "UserInfo_Btn_RequestFriend"));
    // Only a player with no tie yet can be asked, which also stops a second request after the
    // first has succeeded.
    ZorvaneUtil::SetButtonEnable(m_BtnFriend, relationship == Relationship::None);
}

void PopupUserInfo::OnClickFriendRequest() {
    const auto asked = bound(this, [this] { showRelationship(Relationship::Asked); });
    // The reply reaches the popup only through asked, and holds its own copy of ACT_Request. On a
    // failing result it stops early, so the button keeps its caption and can be pressed again.
    testPhotonServer::RequestFriendRequest(m_code, [asked, done = ACT_Request](int result, int, const ResEmpty*) {
        if (windows().CommonResultMsgPopup(result) != 0) return;
        toast("ToastMsg_FriendRequest");
        asked();
        done();
    });
}

// Only now: whoever looks at a profile may have another match before them, or under way.
void PopupUserInfo::OnClickMatch() {
    // Set before the popup opens, and the same team is then handed to it as well.
    account().friendData.targetTeamInfoData = m_UserTeamInfo;
    if (const auto popup = windows().ShowPopup<PopupLeagueBattleInfo>()) popup->UpdateFriendMatchView(m_UserTeamInfo);
}

void ShowUserInfo(std::string friendCode) {
    testPhotonServer::RequestUserInfo(std::move(friendCode), [](const ResFriendlyBattleTeamInfo* reply) {
        // Without a reply no popup is asked for, and ShowPopup itself may also give none.
        if (const auto popup = reply ? windows().ShowPopup<PopupUserInfo>() : nullptr) popup->UpdateView(reply);
    });
}

}  // namespace zorvane
