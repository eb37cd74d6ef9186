/*
 * Fills the memo rows, pages through received memos and sends new ones. The reading popup gathers
 * the numbers of the memos it has shown and hands them over when it closes; its answer button
 * checks that the sender is still a member, then opens the sending popup with that recipient
 * chosen. In the sending popup m_SelectTargetList is the one record of who is chosen: a click
 * changes it, then UpdateView rebuilds rows, summary and buttons from it. Texts written by players
 * are escaped before they reach a label.
 */
#include "game/ui/community/club/club_memos.h"

#include "engine/base/dates.h"
#include "engine/base/format.h"
#include "engine/base/lists.h"
#include "engine/base/text.h"
#include "game/account/areas/user_data_club.h"
#include "game/app/state/user_info.h"
#include "game/net/requests/club_requests.h"
#include "game/tables/forbidden_words.h"
#include "game/tables/ui_text.h"
#include "game/ui/community/club/club_looks.h"
#include "game/ui/community/club/club_members.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/widgets/widget_states.h"

namespace zorvane {

using engine::bound;
using engine::escapeMarkup;
using engine::format;
using ZorvaneUtil::SetButtonEnable;

COMPONENT(ClubMemoListItem)
COMPONENT(PopupClubMemo)
COMPONENT(PopupClubMemoSend)

namespace {

// Counted in characters, not bytes, so that a text in a multi-byte script is neither shortened
// early nor cut inside a character.
constexpr size_t kPreviewLength = 30;
constexpr int kLongestMemo = 100;

}  // namespace

// A memo is new if its number lies above the last one read: with 40 as the last, 41 is new and 40
// is not. The sender's grade arrives in memoType and is cast without a check of its range.
ClubMemoListData::ClubMemoListData(const UserMemo& inData, int64_t inLastReadSeq)
    : Seq(inData.memoSeq),
      UserName(inData.fromUserName),
      Message(inData.message),
      ClubMemberLevel(GuildMemberLevel(inData.memoType)),
      Time(inData.createTime),
      isNew(inLastReadSeq < inData.memoSeq) {}

void ClubMemoListItem::OnItemUpdate(const ClubMemoListData& memo) {
    m_Data = memo;
    showGrade(memo.ClubMemberLevel, {}, m_MemberLevel, m_FrameSprite);
    setText(m_UesrName, escapeMarkup(memo.UserName));
    setText(m_TimeLabel, engine::dateText(memo.Time, "yy.MM.dd\nHH:mm"));
    // The order matters. The filter sees the whole message, so a word across the cut is still
    // found. Escaping comes last, because it may lengthen the text, and a cut made afterwards
    // could split an escape. A message of 31 characters becomes its first 30 and three dots; one
    // of 30 stays whole.
    std::string text = ZorvaneUtil::TextFilterChange(memo.Message);
    if (engine::characterCount(text) > kPreviewLength) text = engine::firstCharacters(text, kPreviewLength) + "...";
    setText(m_Message, escapeMarkup(text));
    show(m_NewIconObj, memo.isNew);
    UpdateSelect();
}

void PopupClubMemo::Init() {
    PopupBase::Init();
    onClick(m_BtnAnswer, this, &PopupClubMemo::OnClickAnswer);
    onClick(m_BtnPrev, this, &PopupClubMemo::OnClickPrevMemo);
    onClick(m_BtnNext, this, &PopupClubMemo::OnClickNextMemo);
}

// Takes the list by value because the page buttons pass m_DataList itself; with a reference, the
// move below would be from the member into itself. An index outside the list changes nothing, so
// paging before the first memo or past the last is harmless, and an empty list is never taken
// over.
void PopupClubMemo::UpdateView(std::vector<UserMemo> inDataList, int inIndex) {
    if (inIndex < 0 || inIndex >= std::ssize(inDataList)) return;
    m_DataList = std::move(inDataList);
    m_Index = inIndex;
    show(m_BtnPrev, m_Index > 0);
    show(m_BtnNext, m_Index + 1 < std::ssize(m_DataList));
    const UserMemo& memo = m_DataList[m_Index];
    showGrade(GuildMemberLevel(memo.memoType), {}, m_MemberIcon, m_TitleFrame);
    setText(m_UserName, escapeMarkup(memo.fromUserName));
    setText(m_TimeLabel, engine::dateText(engine::Ticks(memo.createTime), "yy.MM.dd HH:mm"));
    setText(m_MemoLabel, escapeMarkup(ZorvaneUtil::TextFilterChange(memo.message)));
    // Each memo is noted once, however often the player pages back to it.
    engine::addOnce(m_LastLeadSeq, memo.memoSeq);
}

// The numbers are handed over before the base class closes the popup, while m_LastLeadSeq is
// certain to be there. The list is empty if no memo was shown, and the receiver has to cope with
// that.
void PopupClubMemo::SetClose() {
    ACT_READ(LastLeadSeq());
    PopupBase::SetClose();
}

void PopupClubMemo::OnClickAnswer() {
    if (m_DataList.empty()) return;
    // The sender is captured as a number when the button is clicked, so paging on before the reply
    // comes doesn't change who gets the answer.
    const auto answerTo = [this, sender = m_DataList[m_Index].fromUserSn](bool ok, const ResGuildMemberList* reply) {
        if (!ok || !reply) return;
        // The sender may have left since writing. The check uses the fresh reply, and if it fails
        // the memo stays open under the toast.
        if (std::ranges::count(reply->memberList, sender, &GuildMemberInfo::userSn) == 0)
            return toast("Club_MyClub_Message_Reply_ToastMsg_Non_Existent");
        // Copied to the stack because closing the popup may destroy this callback along with the
        // sender it captured, and the number is still needed for the next popup.
        const int64_t recipient = sender;
        OnClickClose();
        if (const auto popup = windows().ShowPopup<PopupClubMemoSend>()) popup->SetMemoAnswer(recipient);
    };
    testPhotonServer::RequestClubMemberList(bound(this, answerTo));
}

void PopupClubMemoSend::Init() {
    PopupBase::Init();
    onClick(m_BtnMemberSortOrder, this, &PopupClubMemoSend::OnClickMemberSortOrder);
    onClick(m_BtnDeselect, this, &PopupClubMemoSend::OnClickDeselect);
    onClick(m_BtnAllSelect, this, &PopupClubMemoSend::OnClickAllSelect);
    onClick(m_BtnSendNote, this, &PopupClubMemoSend::OnClickSendNote);
    m_InputMemo->setLimit(kLongestMemo);
    showGrade(GuildMemberLevel(account().club.myMemberInfo.memberLevel), {}, m_IconSprite, m_MemoBg);
    UpdateView();
}

// Builds the rows anew from the account's members in the chosen order, without the player, who
// can't be a recipient. The marks come from m_SelectTargetList, so they survive a change of order.
std::vector<ClubMemberListData> PopupClubMemoSend::MakeMemberList() const {
    std::vector<ClubMemberListData> others;
    for (const GuildMemberInfo& member : inMemberOrder(account().club.MEMBER, isMemberListOrder))
        if (!isOwnSerial(member.userSn))
            others.emplace_back(member).isSelect = engine::contains(m_SelectTargetList, member.userSn);
    return others;
}

void PopupClubMemoSend::LoadMemberStackList() {
    const auto fill = [this](ClubMemberListItem& row, const ClubMemberListData& member) {
        row.OnItemUpdate(member);
        // Captures the serial rather than the member, which is a reference to an entry of a
        // temporary list.
        onClick(row.object().get<engine::Button>(), this, [this, serial = member.UserSn] { OnClickMember(serial); });
    };
    // The list is rebuilt after every click on a member, so it has to stay where it was scrolled
    // to, or it would jump away under the player's finger.
    m_MemberListView.Show<ClubMemberListItem>("ClubMemoMemberItem", MakeMemberList(), fill, CUIListView::Scroll::Stay);
    showOrder(m_BtnMemberSortLabel, m_BtnMemberSortIcon, isMemberListOrder);
}

// Meant for a popup just opened: the choice goes through the toggle of OnClickMember, so a second
// call with the same member would take it back. The focus is an index into a list made by the same
// function as the rows, which keeps the two orders equal. A member who isn't found stays
// unfocused.
void PopupClubMemoSend::SetMemoAnswer(int64_t inUserSn) {
    OnClickMember(inUserSn);
    const auto members = MakeMemberList();
    if (const auto found = std::ranges::find(members, inUserSn, &ClubMemberListData::UserSn); found != members.end())
        m_MemberListView.SetFocus(static_cast<int>(found - members.begin()), false);
}

void PopupClubMemoSend::OnClickMemberSortOrder() {
    isMemberListOrder = !isMemberListOrder;
    UpdateView();
}

void PopupClubMemoSend::OnClickAllSelect() {
    // addOnce leaves those already chosen in their place, so the first name in the summary doesn't
    // change.
    for (const ClubMemberListData& member : MakeMemberList()) engine::addOnce(m_SelectTargetList, member.UserSn);
    UpdateView();
}

void PopupClubMemoSend::OnClickDeselect() {
    m_SelectTargetList.clear();
    UpdateView();
}

void PopupClubMemoSend::OnClickMember(int64_t userSn) {
    // Toggles: erase returns how many it removed, and 0 means that the member wasn't chosen yet
    // and is now appended.
    if (std::erase(m_SelectTargetList, userSn) == 0) m_SelectTargetList.push_back(userSn);
    UpdateView();
}

void PopupClubMemoSend::UpdateView() {
    LoadMemberStackList();
    const auto members = MakeMemberList();
    // Signed on purpose: without a recipient this is -1 and the second part of the summary is left
    // out, where an unsigned size would wrap to a huge number. With three chosen, the summary
    // names the first and counts 2 more.
    const auto more = std::ssize(m_SelectTargetList) - 1;
    const auto first = std::ranges::find(members, engine::valueAt(m_SelectTargetList, 0), &ClubMemberListData::UserSn);
    std::string summary(GetUIText("Club_MyClub_Message_Create_Msg_Choice_Players"));
    // If the first recipient is no longer among the members, the general prompt stays in place of
    // a name.
    if (first != members.end())
        summary = format(GetUIText("Club_MyClub_Message_Create_Msg_Choice_One_Player"), escapeMarkup(first->Name));
    if (more > 0) summary += " " + format(GetUIText("Club_MyClub_Message_Create_Msg_Choice_Plural_Player"), more);
    setText(m_SelectMemberLabel, summary);
    UpdateButtonView();
}

// Choosing all is offered while nobody is chosen, clearing once somebody is. Sending needs a
// recipient and a text, so this runs both after a change of the choice and after typing.
void PopupClubMemoSend::UpdateButtonView() {
    const bool hasRecipient = !m_SelectTargetList.empty();
    SetButtonEnable(m_BtnAllSelect, !hasRecipient);
    SetButtonEnable(m_BtnDeselect, hasRecipient);
    SetButtonEnable(m_BtnSendNote, hasRecipient && !m_InputMemo->value().empty());
    setText(m_MaxCountLabel, format(GetUIText("Club_MyClub_Message_Create_Msg_ClubPlayerCount"),
                                    static_cast<int>(m_InputMemo->length())));
}

void PopupClubMemoSend::OnClickSendNote() {
    // Reads recipients and text when the player confirms, not when the button is clicked.
    const auto send = [this] {
        testPhotonServer::RequestClubMemoSend(m_SelectTargetList, m_InputMemo->value(),
                                              bound(this, [this](int result) { sent(result); }));
    };
    windows().ShowPopupConfirmMessage(GetUIText("Commodity_PopupTop_Notice"),
                                      GetUIText("Club_MyClub_Message_Create_Msg_Popup_Send_Notice"), bound(this, send),
                                      {});
}

// After a failure the members are asked for again: a recipient may have left.
void PopupClubMemoSend::sent(int result) {
    if (result == 0) {
        toast("Club_MyClub_Message_Create_ToastMsg_Sending_Success");
        return OnClickClose();
    }
    toast("Club_MyClub_Message_Create_ToastMsg_Sending_Fail");
    // Clears the recipients but not the text, so the player can choose again without writing it
    // anew.
    OnClickDeselect();
    // Redraws whether or not the request succeeded, as the rows are built from the account and not
    // from the reply.
    testPhotonServer::RequestClubMemberList(bound(this, [this](bool, const ResGuildMemberList*) { UpdateView(); }));
}

}  // namespace zorvane
