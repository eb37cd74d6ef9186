/*
 * Fills the memo, member, history and request tabs of the club window and carries out the taps
 * made in them. OnClickButtonTab shows one page and starts its request; the reply is stored in the
 * window and a Load method rebuilds the rows from it. Taps that only alter order, selection or
 * read marks go straight to the Load method, while changes on the server are followed by a fresh
 * request. Row callbacks lead back here, so a row does not reload its list itself.
 */
#include "game/ui/community/club/club_lobby_window.h"

#include "engine/base/format.h"
#include "engine/base/lists.h"
#include "game/account/areas/user_data_club.h"
#include "game/app/state/user_info.h"
#include "game/net/protocol/game_common.h"
#include "game/net/protocol/vocabulary.h"
#include "game/net/requests/club_requests.h"
#include "game/tables/mission_records.h"
#include "game/tables/ui_text.h"
#include "game/ui/community/club/club_looks.h"
#include "game/ui/community/profile/popup_user_info.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/widgets/widget_states.h"

namespace zorvane {

using engine::format;
using ZorvaneUtil::SetButtonEnable;

using Scroll = CUIListView::Scroll;

void ClubLobbyWindow::OnClickButtonTab(int inTapIndex, bool isRefresh) {
    // A repeated tap would send the same request again, so it is dropped unless the caller wants a
    // refresh.
    if (inTapIndex == m_CurBtnType && !isRefresh) return;
    m_CurBtnType = inTapIndex;
    m_BtnClubMenu->Select(inTapIndex);
    // The counter runs along with the pages and just one can match: index 2 shows the third page
    // and hides the others.
    for (int tab = 0; const auto& page : m_MenuListObj) show(page, tab++ == inTapIndex);
    if (inTapIndex == MemberMemo) UpdateMemberMemo();
    if (inTapIndex == MemberList) UpdateMemberList();
    if (inTapIndex == ClubHistory) UpdateClubHistory();
    if (inTapIndex == ClubRequestList) UpdateClubRequestList();
}

// Memos

void ClubLobbyWindow::UpdateMemberMemo() {
    UpdateMemoButton();
    testPhotonServer::RequestClubMemoList(m_visit.during([this](const ResGuildMemoList* reply) {
        // Comes before the check of the reply, so the mission icon is brought up to date even when
        // the memos could not be fetched.
        account().club.ReqMission(m_visit.during([this] { SetNewIcon(); }));
        // Without a reply the memos, their count and the rows stay as they were.
        if (!reply) return;
        m_MemoListData = *reply;
        setText(m_MemoCountLabel, format(GetUIText("Club_MyClub_Tab_Message_Msg_Count"), std::ssize(reply->memoList),
                                         tables().GetClubSettingData()->ShowMessageMaxCount));
        show(m_EmptyMemoObj, reply->memoList.empty());
        LoadMemberNoteStackList();
    }));
}

std::vector<ClubMemoListData> ClubLobbyWindow::MakeMemoList() const {
    std::vector<ClubMemoListData> memos;
    for (const UserMemo& record : m_MemoListData.memoList) {
        ClubMemoListData& memo = memos.emplace_back(record, m_MemoListData.lastReadSeq);
        memo.isSelect = engine::contains(m_DeleteMemoList, memo.Seq);
        // lastReadSeq is as old as the last reply, so memos opened since then must lose their mark
        // here or they would show as new again.
        if (engine::contains(m_readMemos, memo.Seq)) memo.isNew = false;
    }
    return memos;
}

void ClubLobbyWindow::LoadMemberNoteStackList() {
    const auto fill = [this](ClubMemoListItem& row, const ClubMemoListData& memo, int index) {
        row.OnItemUpdate(memo);
        // The row keeps an index, not a memo. That holds because MakeMemoList makes exactly one
        // record for each entry of memoList, in the same order.
        onClick(row.object().get<engine::Button>(), this, [this, index] { OnClickMemoItem(index); });
    };
    m_MemberMemoListView.Show<ClubMemoListItem>("ClubMemoListItem", MakeMemoList(), fill, Scroll::Stay);
    // Every change of the selection passes through here, so the buttons follow it without a call
    // of their own.
    UpdateMemoButton();
}

void ClubLobbyWindow::UpdateMemoList(const std::vector<int64_t>& inSnList) {
    engine::append(m_readMemos, inSnList);
    LoadMemberNoteStackList();
}

void ClubLobbyWindow::UpdateMemoButton() {
    const bool hasChoice = !m_DeleteMemoList.empty();
    show(m_BtnSendMemo, !isDeleteMemo);
    show(m_MemoCountLabel, !isDeleteMemo);
    show(m_BtnDeleteMemoCancel, isDeleteMemo);
    // This button and the next take turns: with nothing picked the player can select all, and with
    // one memo out of five picked only the way to clear the choice is offered.
    show(m_BtnAllSelectMemo, isDeleteMemo && !hasChoice);
    show(m_BtnDeSelect, isDeleteMemo && hasChoice);
    // Outside the deletion mode this button opens the mode and needs at least one memo; inside it
    // confirms and needs at least one picked.
    SetButtonEnable(m_BtnDeleteMemo, isDeleteMemo ? hasChoice : !m_MemoListData.memoList.empty());
}

void ClubLobbyWindow::OnClickMemoItem(int index) {
    if (isDeleteMemo) {
        const int64_t number = m_MemoListData.memoList.at(index).memoSeq;
        // Works as a toggle, since std::erase returns how many it removed. With {7, 9} picked, a
        // tap on 9 leaves {7}; the next tap removes nothing and so adds 9 again.
        if (std::erase(m_DeleteMemoList, number) == 0) m_DeleteMemoList.push_back(number);
        return LoadMemberNoteStackList();
    }
    const auto popup = windows().ShowPopup<PopupClubMemo>();
    if (!popup) return;
    // Set before UpdateView, so that a memo reported as read during that call would not be missed.
    popup->ACT_READ = m_visit.during([this](const std::vector<int64_t>& read) { UpdateMemoList(read); });
    popup->UpdateView(m_MemoListData.memoList, index);
}

void ClubLobbyWindow::OnClickDeleteMemo() {
    // std::exchange returns the old value: the first tap finds false, turns the mode on and stops
    // after the buttons; the second finds true and goes on to the question.
    if (!std::exchange(isDeleteMemo, true)) return UpdateMemoButton();
    const auto deleted = m_visit.during([this](bool ok) {
        // After a failure the mode and the choice stay, so the player can confirm again without
        // picking anew.
        if (!ok) return;
        toast("Club_MyClub_Message_Delete_ToastMsg_Success");
        // Drops the old choice before the new list is asked for, so deleted numbers do not linger
        // in the selection.
        OnClickDeleteMemoCancel();
        UpdateMemberMemo();
    });
    // The choice is copied when the question is put, so what is deleted is what was picked at that
    // moment.
    windows().ShowPopupConfirmMessage(
        GetUIText("Commodity_PopupTop_Notice"), GetUIText("Club_MyClub_Message_Delete_Popup_Notice"),
        [chosen = m_DeleteMemoList, deleted] { testPhotonServer::RequestClubMemoDelete(chosen, deleted); }, {});
}

void ClubLobbyWindow::OnClickDeleteMemoCancel() {
    // Must be cleared before the reload, which ends in UpdateMemoButton and reads this flag there.
    isDeleteMemo = false;
    OnClickMemoDeSelect();
}

void ClubLobbyWindow::OnClickAllSelectMemo() {
    // Memos picked one by one may already be in the list; emptying it first keeps a number from
    // being sent twice.
    m_DeleteMemoList.clear();
    for (const UserMemo& memo : m_MemoListData.memoList) m_DeleteMemoList.push_back(memo.memoSeq);
    LoadMemberNoteStackList();
}

void ClubLobbyWindow::OnClickMemoDeSelect() {
    m_DeleteMemoList.clear();
    LoadMemberNoteStackList();
}

void ClubLobbyWindow::OnClickSendMemo() {
    // Asks the account's member list, not m_ClubMemberList, which is filled only by the replies
    // handled in this window. A club of one has nobody to write to.
    if (account().club.MEMBER.size() <= 1) return toast("Club_MyClub_Message_Create_ToastMsg_Insufficient_Member");
    windows().ShowPopup<PopupClubMemoSend>();
}

// Members

void ClubLobbyWindow::UpdateMemberList() {
    // The grade is noted when the question goes out, to be compared with the one held when the
    // reply arrives.
    ReqClubMemberList([this, before = m_ownGrade](bool ok) {
        using enum GuildMemberLevel;
        if (!ok) return RefreshClubState();
        // The club is asked for again only if the player became or ceased to be the owner:
        // SUB_OWNER to OWNER does it, NORMAL to SUB_OWNER does not.
        if (before != NONE && (before == OWNER) != (m_ownGrade == OWNER)) ReqClubInfo();
        UpdateMemeberList(account().club.MEMBER);
    });
}

void ClubLobbyWindow::UpdateMemeberList(std::vector<GuildMemberInfo> inData) {
    // An empty list leaves the last known members, their count and the rows in place.
    if (inData.empty()) return;
    m_ClubMemberList = std::move(inData);
    // memberLevel is a plain number in the record, hence the cast. The count has to be ready
    // before the rows are loaded below.
    m_SubOwnerCount = static_cast<int>(std::ranges::count(
        m_ClubMemberList, static_cast<int>(GuildMemberLevel::SUB_OWNER), &GuildMemberInfo::memberLevel));
    setText(m_MemberCountLabel, memberNumberText(static_cast<int>(m_ClubMemberList.size()), m_GuildInfo.level));
    LoadMemberStackList();
}

std::vector<ClubMemberListData> ClubLobbyWindow::MakeMemberList() const {
    const std::vector<GuildMemberInfo> members = inMemberOrder(m_ClubMemberList, isMemberListOrder);
    // The range constructor makes one row record out of each sorted member.
    return {members.begin(), members.end()};
}

void ClubLobbyWindow::LoadMemberStackList() {
    showOrder(m_BtnMemberSortLabel, m_BtnMemberSortIcon, isMemberListOrder);
    const auto fill = [this](ClubMemberListItem& row, const ClubMemberListData& member) {
        // Has to come first: OnItemUpdated reads the member that this call stores in the row.
        row.OnItemUpdate(member);
        OnItemUpdated(row);
    };
    m_MemberListView.Show<ClubMemberListItem>("ClubMemberListItem", MakeMemberList(), fill, Scroll::Stay);
}

void ClubLobbyWindow::OnItemUpdated(ClubMemberListItem& row) {
    row.UpdateView(m_ownGrade, m_SubOwnerCount, static_cast<int>(m_ClubMemberList.size()));
    // The flag is ignored, because the reload finds out by itself whether the player's grade has
    // changed.
    row.ACTUpdateView = m_visit.during([this](bool) { UpdateMemberList(); });
    row.ACT_REFRESH = m_visit.during([this] { RefreshClubState(); });
    // The serial is taken by value now, so the click does not depend on what the row holds later.
    onClick(row.object().get<engine::Button>(), this,
            [this, serial = row.MemberData().UserSn] { OnClickMember(serial); });
}

void ClubLobbyWindow::OnClickMember(int64_t userSn) {
    if (!isOwnSerial(userSn)) ShowUserInfo(GameCommon::GetFriendCode(userSn));
}

void ClubLobbyWindow::OnClickMemberSortOrder() {
    isMemberListOrder = !isMemberListOrder;
    LoadMemberStackList();
}

// History and requests

void ClubLobbyWindow::UpdateClubHistory() {
    testPhotonServer::RequestClubHistory(m_visit.during([this](bool ok, const std::vector<GuildHistory>* entries) {
        if (!ok) return RefreshClubState();
        // Success without entries means an empty history; a failure has already returned above and
        // leaves the old one.
        m_ClubHistoryList = entries ? *entries : std::vector<GuildHistory>();
        LoadHistoryStackList();
    }));
}

void ClubLobbyWindow::LoadHistoryStackList() {
    const auto fill = [](ClubHistoryListItem& row, const GuildHistory& entry) { row.OnItemUpdate(entry); };
    m_ClubHistoryListView.Show<ClubHistoryListItem>("ClubHistoryListItem", MakeHistoryList(), fill);
}

void ClubLobbyWindow::UpdateClubRequestList() {
    testPhotonServer::RequestClubRequestList(
        m_visit.during([this](bool ok, const std::vector<GuildRequestUserInfo>* list) {
            // Unlike the history, the rows are loaded before a failure is reported, so a failure
            // without a list empties this tab.
            m_ClubRequestList = list ? *list : std::vector<GuildRequestUserInfo>();
            LoadRequestStackList();
            if (!ok) RefreshClubState();
        }));
}

std::vector<ClubRequestListData> ClubLobbyWindow::MakeRequestList() const {
    std::vector<ClubRequestListData> applicants(m_ClubRequestList.begin(), m_ClubRequestList.end());
    // Negating the level turns the order round: levels 10, 30, 20 become -10, -30, -20 and come
    // out as 30, 20, 10. Applicants of equal level keep the server's order both ways.
    std::ranges::stable_sort(
        applicants, {}, [this](const ClubPerson& one) { return isRequestListOrder ? one.UserLevel : -one.UserLevel; });
    return applicants;
}

void ClubLobbyWindow::LoadRequestStackList() {
    showOrder(m_BtnRequestSortLabel, m_BtnRequestSortIcon, isRequestListOrder);
    show(m_RequestListEmptyObj, m_ClubRequestList.empty());
    setText(m_RequestCountLabel, format(GetUIText("Club_MyClub_RequestUserCount"), std::ssize(m_ClubRequestList)));
    const auto fill = [this](ClubRequestListItem& row, const ClubRequestListData& applicant) {
        row.OnItemUpdate(applicant);
        OnItemUpdated(row);
    };
    m_ClubRequestListView.Show<ClubRequestListItem>("ClubRequestListItem", MakeRequestList(), fill, Scroll::Stay);
}

void ClubLobbyWindow::OnItemUpdated(ClubRequestListItem& row) {
    row.ACTUpdateView = m_visit.during([this](int result) { requestAnswered(result); });
}

void ClubLobbyWindow::OnClickRequestSortOrder() {
    isRequestListOrder = !isRequestListOrder;
    LoadRequestStackList();
}

// Any other error may mean that the player leads the club no more.
void ClubLobbyWindow::requestAnswered(int result) {
    using enum ResponseResult;
    // These answers say nothing against the player's own rights, so the request tab stays open. On
    // others the member tab is opened, whose request fetches the members anew.
    constexpr ResponseResult kAboutApplicant[] = {OK, ALREADY_HAVE_GUILD, NOT_EXIST_REQUEST_GUILD, MAX_GUILD_MEMBER,
                                                  TARGET_USER_HAVE_GUILD};
    if (!engine::contains(kAboutApplicant, ResponseResult(result))) return OnClickButtonTab(MemberList);
    // Needed after more than OK: with NOT_EXIST_REQUEST_GUILD, for one, the applicant shown no
    // longer has a request.
    UpdateClubRequestList();
    // The club's head counts whoever was accepted.
    ReqClubMemberList([this](bool ok) {
        // A failure is passed over here, since the request list asked for just above reports its
        // own.
        if (ok) UpdateMemeberList(account().club.MEMBER);
    });
}

}  // namespace zorvane
