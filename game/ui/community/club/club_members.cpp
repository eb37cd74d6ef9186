/*
 * Fills the rows for members, applicants and history, and runs the popup in which a member is
 * promoted, demoted or expelled. Records from the server are first brought into a common person,
 * so that rows and popup show name, level and last login alike. What a member row offers is
 * decided by offerFor. Actions are sent to the server from here, and their outcome goes back
 * through callbacks that the owner of the row must set beforehand.
 */
#include "game/ui/community/club/club_members.h"

#include "engine/base/format.h"
#include "engine/base/text.h"
#include "game/app/state/user_info.h"
#include "game/net/protocol/game_common.h"
#include "game/net/requests/club_requests.h"
#include "game/tables/mission_records.h"
#include "game/tables/ui_text.h"
#include "game/ui/community/club/club_looks.h"
#include "game/ui/community/profile/player_texts.h"
#include "game/ui/framework/popup_frame.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/widgets/cards/player_thumbnail.h"
#include "game/ui/widgets/kind_looks.h"
#include "game/ui/widgets/widget_states.h"

namespace zorvane {

using engine::Action;
using engine::bound;
using engine::escapeMarkup;
using engine::format;
using engine::Ref;
using ZorvaneUtil::SetButtonEnable;

using enum GuildMemberLevel;

COMPONENT(ClubMemberListItem)
COMPONENT(ClubRequestListItem)
COMPONENT(ClubHistoryListItem)
COMPONENT(PopupClubMember)

namespace {

// Both kinds of record share these field names except for the level, which is why the caller
// passes it in.
template <class Record>
ClubPerson personOf(const Record& record, int level) {
    // Designated initialisers must keep the order in which ClubPerson declares its fields.
    // AwakenGrade is the number of entries in awaken: three entries give 3.
    return {.UserSn = record.userSn,
            .Name = record.name,
            .UserLevel = level,
            .MainCharacterID = record.mainCharacterID,
            .TranscendGrade = record.transcendGrade,
            .AwakenGrade = static_cast<int>(record.awaken.size()),
            .LoginTime = record.loginTime};
}

void showPerson(const ClubPerson& person, PlayerThumbnail& thumbnail, const Ref<engine::Label>& name,
                const Ref<engine::Label>& lastSeen) {
    thumbnail.Init();
    thumbnail.UpdateView(person.MainCharacterID, person.TranscendGrade, person.AwakenGrade);
    // The label reads bracketed codes as colours, so the name is escaped; otherwise a player
    // called "[FF0000]" would change the text's colour.
    setText(name, format("[FFEA00]Lv. {0}[-] {1}", person.UserLevel, escapeMarkup(person.Name)));
    showTimeAgo(lastSeen, person.LoginTime);
}

}  // namespace

ClubMemberListData::ClubMemberListData(const GuildMemberInfo& member)
    : ClubPerson(personOf(member, member.userLevel)),
      ClubMemberLevel(GuildMemberLevel(member.memberLevel)),
      ClubUserPoint(member.guildUserPoint),
      WeekGuildPoint(member.weekGuildPoint) {}

ClubRequestListData::ClubRequestListData(const GuildRequestUserInfo& applicant)
    : ClubPerson(personOf(applicant, applicant.level)) {}

// Relies on grades growing with rank. A sub-owner may manage an ordinary member but not another
// sub-owner. On their own row, anyone but the owner can withdraw, while the owner can only
// disperse the club, and only as its last member: with 12 members nothing is offered.
MemberOffer offerFor(GuildMemberLevel viewer, GuildMemberLevel row, bool isOwnRow, int memberCount) {
    if (!isOwnRow) return viewer >= SUB_OWNER && viewer > row ? MemberOffer::Management : MemberOffer::Nothing;
    if (viewer != OWNER) return MemberOffer::Withdraw;
    return memberCount == 1 ? MemberOffer::Dispersal : MemberOffer::Nothing;
}

void ClubMemberListItem::SetButton() {
    onClick(m_BtnDispersal, this, &ClubMemberListItem::OnClickDispersal);
    onClick(m_BtnManagement, this, &ClubMemberListItem::OnClickManagement);
    onClick(m_BtnWithdraw, this, &ClubMemberListItem::OnClickWithdraw);
}

void ClubMemberListItem::OnItemUpdate(const ClubMemberListData& member) {
    // Stored before anything else reads it: UpdateView, the click handlers and the popup all work
    // from this copy.
    m_data = member;
    showPerson(member, *m_Thumbnail, m_NameLabel, m_LoginLabel);
    showGrade(member.ClubMemberLevel, m_LevelLabel, m_LevelSprite, m_TopFrame);
    setText(m_LbPoint, contributionText(member.ClubUserPoint, member.WeekGuildPoint));
    UpdateSelect();
}

// Call it after OnItemUpdate, as the offer depends on the member stored there. The count and the
// viewer's grade are kept for the popup that may be opened later.
void ClubMemberListItem::UpdateView(GuildMemberLevel viewer, int inSubOwnerCount, int inTotalMemberCount) {
    m_SubOwnerCount = inSubOwnerCount;
    isSubOwner = viewer == SUB_OWNER;
    const MemberOffer offer = offerFor(viewer, m_data.ClubMemberLevel, isOwnSerial(m_data.UserSn), inTotalMemberCount);
    show(m_BtnDispersal, offer == MemberOffer::Dispersal);
    show(m_BtnManagement, offer == MemberOffer::Management);
    show(m_BtnWithdraw, offer == MemberOffer::Withdraw);
}

void ClubMemberListItem::OnClickDispersal() {
    askToLeave("Club_PopupTop_DisperseClub", "Club_PopupText_CautionDisperseClub", {});
}

void ClubMemberListItem::OnClickWithdraw() {
    // If the server refuses the withdrawal, ACTUpdateView runs, so the member list is loaded
    // again.
    askToLeave("Club_PopupText_Btn_Withdrawal", "Club_PopupText_CautionWithdrawalClub", ACTUpdateView);
}

void ClubMemberListItem::askToLeave(std::string_view titleId, std::string_view textId, Action<bool> refused) {
    // Takes copies of the callbacks instead of the row, which may show another member by the time
    // the player confirms.
    const auto leave = [left = ACT_REFRESH, refused] {
        // Dispersal and withdrawal send this same request; on this side only their texts and the
        // refused callback differ.
        testPhotonServer::RequestClubLeft([left, refused](bool ok) { ok ? left() : refused(true); });
    };
    // The title's text serves as the caption of the confirming button too.
    windows().ShowPopupConfirmMessage(GetUIText(titleId), GetUIText(textId), leave, {}, GetUIText(titleId));
}

void ClubMemberListItem::OnClickManagement() {
    const auto popup = windows().ShowPopup<PopupClubMember>();
    if (!popup) return;
    popup->SetData(m_data, m_SubOwnerCount, isSubOwner);
    // Hands the row's callback on, so that a measure finished in the popup reloads the list the
    // row belongs to.
    popup->ACTUpdateView = ACTUpdateView;
}

void ClubRequestListItem::OnItemUpdate(const ClubRequestListData& applicant) {
    // Accept and reject send this serial, so it has to change with each applicant the row is
    // given.
    m_userSn = applicant.UserSn;
    showPerson(applicant, *m_Thumbnail, m_NameLabel, m_LoginLabel);
    onClick(m_BtnAccept, this, &ClubRequestListItem::OnClickAccept);
    onClick(m_BtnRejection, this, &ClubRequestListItem::OnClickRejection);
}

void ClubRequestListItem::OnClickAccept() {
    testPhotonServer::RequestClubAccept(m_userSn, reporting("ToastMsg_AcceptClubJoin"));
}

void ClubRequestListItem::OnClickRejection() {
    testPhotonServer::RequestClubReject(m_userSn, reporting("ToastMsg_RejectClubJoin"));
}

// Builds the reply handler for both buttons. toastId is only a view that is held until the answer
// comes, so callers must pass a literal or other text that lasts as long.
Action<int> ClubRequestListItem::reporting(std::string_view toastId) const {
    return [toastId, tell = ACTUpdateView](int result) {
        if (result == 0) toast(toastId);
        // Told after failures as well, since the window decides by the code whether to reload the
        // requests or go to the members.
        tell(result);
    };
}

void ClubHistoryListItem::OnItemUpdate(const GuildHistory& entry) {
    using Deed = eGUILD_ACTION;
    const auto deed = Deed(entry.actionId);
    // Founding, joining and both promotions get the first colour; every other action, known or
    // not, gets the second.
    const bool isGood = deed == Deed::GUILD_CREATE || deed == Deed::JOIN || deed == Deed::PROMOTE_SUB_OWNER ||
                        deed == Deed::PROMOTE_OWNER;
    m_FrameSpriet->setColour(ZorvaneUtil::GetHexToColor(isGood ? "006BFF" : "C82400"));
    const auto row = tables().GetClubHistoryLogData(entry.actionId);
    // An action without a row in the table leaves the label empty. The player's name is escaped
    // before it goes into the text.
    setText(m_HistroyLabel, row ? format(GetUIText(row->HistoryLogMessage), escapeMarkup(entry.userName)) : "");
    showTimeAgo(m_LoginTimeLabel, entry.historyTicks);
}

// Texts by their keys.
struct PopupClubMember::Measure {
    GuildMemberLevel grade;  // NONE: out of the club
    // Views, not copies: a measure lives on in callbacks after askFor has returned, so these must
    // point to literals.
    std::string_view title, question, button, success;
};

void PopupClubMember::Init() {
    PopupBase::Init();
    InitButton();
}

void PopupClubMember::InitButton() {
    onClick(m_BtnOwner, this, &PopupClubMember::OnClickOwner);
    onClick(m_BtnSubOwner, this, &PopupClubMember::OnClickSubOwner);
    onClick(m_BtnExpulsion, this, &PopupClubMember::OnClickExpulsion);
    onClick(m_BtnConfirm, this, &PopupClubMember::OnClickClose);
}

void PopupClubMember::SetData(const ClubMemberListData& inData, int inSubOwnerCount, bool isSubOwnerView) {
    m_MemberData = inData;
    showPerson(inData, *m_Thumbnail, m_UserNameLabel, m_LoginTimeLabel);
    showGrade(inData.ClubMemberLevel, m_MemberLevelLabel, {});
    setText(m_UserCodeLabel, GameCommon::GetFriendCode(inData.UserSn));
    const int most = tables().GetClubSettingData()->SubOwnerCount;
    setText(m_CurSubOwnerLabel, format(GetUIText("Club_PopupText_PossibilityAppoint"), inSubOwnerCount, most));
    setCaption(m_BtnSubOwner, GetUIText(isSubOwner() ? "Club_PopupText_Btn_Dismiss" : "Club_PopupText_Btn_Appoint"));
    // The limit blocks only new appointments. With 2 of 2 places taken, the button is off for an
    // ordinary member but stays on for a sub-owner, who can still be dismissed.
    SetButtonEnable(m_BtnSubOwner, isSubOwner() || inSubOwnerCount < most);
    if (isSubOwnerView) showSubOwnerView();
}

// A sub-owner may only expel, which fits beside the closing button of a smaller card.
void PopupClubMember::showSubOwnerView() {
    hide(m_OwnerViewObj);
    object().get<PopupFrame>()->setSize(570, 360);
    m_UserInfoObj->setPosition({0, 24, 0});
    m_BtnExpulsion->object().setPosition({-152, -112, 0});
    m_BtnConfirm->object().setPosition({104, -112, 0});
}

void PopupClubMember::OnClickOwner() {
    askFor({OWNER, "Club_PopupTop_DelegateOwner", "Club_PopupText_CautionDelegateOwner", "Club_PopupText_Btn_Delegate",
            "ToastMsg_ChangedOwner"});
}

void PopupClubMember::OnClickSubOwner() {
    // Asks about the member shown, not the viewer, so the same button either dismisses or
    // appoints.
    if (isSubOwner())
        return askFor({NORMAL, "Club_PopupTop_DismissSubOwner", "Club_PopupText_CautionDismissSubOwner",
                       "Club_PopupText_Btn_Dismiss", "ToastMsg_DismisstSubOwner"});
    askFor({SUB_OWNER, "Club_PopupTop_AppointSubOwner", "Club_PopupText_CautionAppointSubOwner",
            "Club_PopupText_Btn_Appoint", "ToastMsg_AppointSubOwner"});
}

void PopupClubMember::OnClickExpulsion() {
    askFor({GuildMemberLevel::NONE, "Club_PopupTop_KickOut", "Club_PopupText_CautionKickOut",
            "Club_PopupText_Btn_KickOut", "ToastMsg_KickOutMember"});
}

void PopupClubMember::askFor(const Measure& measure) {
    // Closing is the only step that needs the popup itself, so it is bound to it separately while
    // the rest works on copies.
    const Action<> close = bound(this, [this] { OnClickClose(); });
    const auto finish = [measure, close, tell = ACTUpdateView](bool ok) {
        if (ok) toast(measure.success);
        // Popup and list are dealt with after a failure too; only the toast is kept for success.
        close();
        // True stands for a handover of ownership that was asked for, whether or not it succeeded.
        tell(measure.grade == OWNER);
    };
    const auto carryOut = [finish, grade = measure.grade, member = m_MemberData.UserSn] {
        // Expulsion has a request of its own; the other grades go through the assignment below,
        // which covers appointing, dismissing and handing over.
        if (grade == GuildMemberLevel::NONE) return testPhotonServer::RequestClubKick(member, finish);
        testPhotonServer::RequestClubAssignMember(member, grade, finish);
    };
    // Only {0} is replaced, so other braces in the text stay as they are. The name is escaped
    // because the question is shown as label text.
    const std::string question =
        engine::replaceAll(GetUIText(measure.question), "{0}", escapeMarkup(m_MemberData.Name));
    windows().ShowPopupConfirmMessage(GetUIText(measure.title), question, carryOut, {}, GetUIText(measure.button));
}

}  // namespace zorvane
