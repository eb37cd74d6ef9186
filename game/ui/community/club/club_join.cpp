/*
 * Shows a club and sends the wish to join it, then draws the waiting view with its cancel button.
 * Both classes copy the club in SetData() and draw from that copy. Answers go out through ACT_JOIN
 * and ACT_REFRESH, and the server's code decides whether the popup closes.
 */
#include "game/ui/community/club/club_join.h"

#include "engine/base/format.h"
#include "game/net/protocol/vocabulary.h"
#include "game/net/requests/club_requests.h"
#include "game/ui/community/club/club_looks.h"

namespace zorvane {

using engine::Action;
using engine::bound;
using engine::escapeMarkup;
using engine::format;

COMPONENT(PopupClubJoin)
COMPONENT(ClubJoinWaiting)

void PopupClubJoin::Init() {
    PopupBase::Init();
    onClick(m_btnCancel, this, &PopupClubJoin::OnClickClose);
    onClick(m_btnConfirm, this, &PopupClubJoin::OnClickConfirm);
}

void PopupClubJoin::SetData(const GuildInfo& club) {
    // Kept beyond the drawing, because the request takes the guildCode from it.
    m_ClubInfo = club;
    UpdateInfo();
    UpdateMark();
}

void PopupClubJoin::UpdateInfo() {
    setText(m_Club_Name, escapeMarkup(m_ClubInfo.name));
    setText(m_Club_ID, clubCodeText(m_ClubInfo.guildCode));
    setText(m_Club_Condition, joinTypeText(m_ClubInfo.joinType));
    setText(m_Club_Desc, escapeMarkup(m_ClubInfo.intro));
    setText(m_Club_Level, clubLevelText(m_ClubInfo.level));
}

void PopupClubJoin::UpdateMark() { showClubMark(m_txtMark, m_ClubInfo.mark); }

// The list hears of the outcome also when the popup has been closed in between.
void PopupClubJoin::RequestClubJoin() {
    const Action<> close = bound(this, [this] { OnClickClose(); });
    // ACT_JOIN is copied when the request goes out, so setting it afterwards does not affect an
    // answer still to come.
    testPhotonServer::RequestClubJoin(m_ClubInfo.guildCode, [tell = ACT_JOIN, close](int code) {
        using enum ResponseResult;
        const auto result = ResponseResult(code);
        tell(result);
        // These are the answers after which asking this club again is pointless: done, already in
        // a club, already asked, or full. With another code the popup stays open for a new try.
        if (result == OK || result == ALREADY_HAVE_GUILD || result == ALREADY_REQUEST_GUILD ||
            result == MAX_GUILD_MEMBER)
            close();
    });
}

void ClubJoinWaiting::started() { onClick(m_ViewAceeptWait_Cancel, this, &ClubJoinWaiting::OnClickAcceptWaitCancel); }

void ClubJoinWaiting::SetData(const GuildInfo& club) {
    m_RequestGuild = club;
    UpdateJoinRequestWait();
}

void ClubJoinWaiting::UpdateJoinRequestWait() {
    const GuildInfo& club = m_RequestGuild;
    showClubMark(m_ViewAceeptWait_Mark, club.mark);
    setText(m_ViewAceeptWait_Name, escapeMarkup(club.name));
    setText(m_ViewAceeptWait_ID, clubCodeText(club.guildCode));
    setText(m_ViewAceeptWait_Leader, escapeMarkup(club.leaderName));
    setText(m_ViewAceeptWait_Member, memberCountText(club));
    setText(m_ViewAceeptWait_Desc, escapeMarkup(club.intro));
    // At least two digits: level 7 gives Lv.07, level 12 gives Lv.12.
    setText(m_LbLevel, format("Lv.{0:00}", club.level));
}

// A refusal may mean that the club has answered meanwhile.
void ClubJoinWaiting::OnClickAcceptWaitCancel() {
    // The yes or no is not looked at; both lead to a refresh.
    testPhotonServer::RequestClubCancelRequest(bound(this, [this](bool) {
        // The view may still exist but be hidden by the time the answer comes, and then there is
        // nothing to refresh.
        if (object().activeInScene()) ACT_REFRESH();
    }));
}

}  // namespace zorvane
