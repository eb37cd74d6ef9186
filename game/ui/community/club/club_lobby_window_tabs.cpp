#include "game/ui/community/club/club_lobby_window.h"

#include "engine/base/format.h"
#include "engine/base/lists.h"
#include "game/app/common/zorvane_util.h"
#include "game/app/state/user_info.h"
#include "game/net/protocol/game_common.h"
#include "game/net/protocol/vocabulary.h"
#include "game/net/requests/club_requests.h"
#include "game/tables/mission_records.h"
#include "game/tables/ui_text.h"
#include "game/ui/community/club/club_looks.h"
#include "game/ui/community/club/club_members.h"
#include "game/ui/community/club/club_memos.h"
#include "game/ui/community/profile/popup_user_info.h"
#include "game/ui/framework/window_manager.h"

namespace zorvane {

using engine::format;
using ZorvaneUtil::SetButtonEnable;

using Scroll = CUIListView::Scroll;

void ClubLobbyWindow::OnClickButtonTab(int inTapIndex, bool isRefresh) {
    if (inTapIndex == m_CurBtnType && !isRefresh) return;
    m_CurBtnType = inTapIndex;
    m_BtnClubMenu->Select(inTapIndex);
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
        account().club.ReqMission(m_visit.during([this] { SetNewIcon(); }));
        if (!reply) return;
        m_MemoListData = *reply;
        setText(m_MemoCountLabel, format(GetUIText("Club_MyClub_Tab_Message_Msg_Count"), std::ssize(reply->memoList),
                                         tables().GetClubSettingData()->ShowMessageMaxCount));
        show(m_EmptyMemoObj, reply->memoList.empty());
        MakeMemoList();
    }));
}

void ClubLobbyWindow::MakeMemoList() {
    const auto fill = [this](ClubMemoListItem& row, const UserMemo& memo, int index) {
        row.OnItemUpdate(memo,
                         memo.memoSeq > m_MemoListData.lastReadSeq && !engine::contains(m_readMemos, memo.memoSeq));
        row.UpdateSelect(engine::contains(m_DeleteMemoList, memo.memoSeq));
        onClick(row.object().get<engine::Button>(), this, [this, index] { OnClickMemoItem(index); });
    };
    m_MemberMemoListView.Show<ClubMemoListItem>("ClubMemoListItem", m_MemoListData.memoList, fill, Scroll::Stay);
    UpdateMemoButton();
}

void ClubLobbyWindow::UpdateMemoButton() {
    const bool hasChoice = !m_DeleteMemoList.empty();
    show(m_BtnSendMemo, !isDeleteMemo);
    show(m_MemoCountLabel, !isDeleteMemo);
    show(m_BtnDeleteMemoCancel, isDeleteMemo);
    show(m_BtnAllSelectMemo, isDeleteMemo && !hasChoice);
    show(m_BtnDeSelect, isDeleteMemo && hasChoice);
    SetButtonEnable(m_BtnDeleteMemo, isDeleteMemo ? hasChoice : !m_MemoListData.memoList.empty());
}

void ClubLobbyWindow::OnClickMemoItem(int index) {
    if (isDeleteMemo) {
        const int64_t number = m_MemoListData.memoList.at(index).memoSeq;
        if (std::erase(m_DeleteMemoList, number) == 0) m_DeleteMemoList.push_back(number);
        return MakeMemoList();
    }
    const auto popup = windows().ShowPopup<PopupClubMemo>();
    if (!popup) return;
    popup->ACT_READ = m_visit.during([this](int64_t number) {
        m_readMemos.push_back(number);
        MakeMemoList();
    });
    popup->UpdateView(m_MemoListData.memoList, index);
}

void ClubLobbyWindow::OnClickDeleteMemo() {
    if (!std::exchange(isDeleteMemo, true)) return UpdateMemoButton();
    const auto deleted = m_visit.during([this](bool ok) {
        if (!ok) return;
        toast("Club_MyClub_Message_Delete_ToastMsg_Success");
        OnClickDeleteMemoCancel();
        UpdateMemberMemo();
    });
    windows().ShowPopupConfirmMessage(
        GetUIText("Commodity_PopupTop_Notice"), GetUIText("Club_MyClub_Message_Delete_Popup_Notice"),
        [chosen = m_DeleteMemoList, deleted] { testPhotonServer::RequestClubMemoDelete(chosen, deleted); }, {});
}

void ClubLobbyWindow::OnClickDeleteMemoCancel() {
    isDeleteMemo = false;
    OnClickMemoDeSelect();
}

void ClubLobbyWindow::OnClickAllSelectMemo() {
    m_DeleteMemoList.clear();
    for (const UserMemo& memo : m_MemoListData.memoList) m_DeleteMemoList.push_back(memo.memoSeq);
    MakeMemoList();
}

void ClubLobbyWindow::OnClickMemoDeSelect() {
    m_DeleteMemoList.clear();
    MakeMemoList();
}

void ClubLobbyWindow::OnClickSendMemo() {
    if (account().club.MEMBER.size() <= 1) return toast("Club_MyClub_Message_Create_ToastMsg_Insufficient_Member");
    windows().ShowPopup<PopupClubMemoSend>();
}

// Members

void ClubLobbyWindow::UpdateMemberList() {
    ReqClubMemberList([this, wasOwner = m_ownGrade == GuildMemberLevel::OWNER](bool ok) {
        if (!ok) return ACT_REFRESH();
        if (wasOwner != (m_ownGrade == GuildMemberLevel::OWNER)) ReqClubInfo();
        MakeMemberList();
    });
}

void ClubLobbyWindow::MakeMemberList() {
    const std::vector<GuildMemberInfo>& members = account().club.MEMBER;
    const int count = static_cast<int>(members.size());
    const auto subOwners = static_cast<int>(
        std::ranges::count(members, static_cast<int>(GuildMemberLevel::SUB_OWNER), &GuildMemberInfo::memberLevel));
    setText(m_MemberCountLabel,
            format(GetUIText("Club_MyClub_Btn_MemberNumber"), count, account().club.GetMaxMember(m_GuildInfo.level)));
    showOrder(m_BtnMemberSortLabel, m_BtnMemberSortIcon, isMemberListOrder);
    const auto fill = [this, count, subOwners](ClubMemberListItem& row, const GuildMemberInfo& member) {
        row.OnItemUpdate(member);
        row.UpdateView(m_ownGrade, subOwners, count);
        row.ACTUpdateView = m_visit.during([this](bool) { UpdateMemberList(); });
        row.ACT_REFRESH = m_visit.during(ACT_REFRESH);
        onClick(row.object().get<engine::Button>(), this, [this, serial = member.userSn] { OnClickMember(serial); });
    };
    m_MemberListView.Show<ClubMemberListItem>("ClubMemberListItem", inMemberOrder(members, isMemberListOrder), fill,
                                              Scroll::Stay);
}

void ClubLobbyWindow::OnClickMember(int64_t userSn) {
    if (!isOwnSerial(userSn)) ShowUserInfo(GameCommon::GetFriendCode(userSn));
}

void ClubLobbyWindow::OnClickMemberSortOrder() {
    isMemberListOrder = !isMemberListOrder;
    MakeMemberList();
}

// History and requests

void ClubLobbyWindow::UpdateClubHistory() {
    testPhotonServer::RequestClubHistory(m_visit.during([this](bool ok, const std::vector<GuildHistory>* entries) {
        if (!ok) return ACT_REFRESH();
        m_ClubHistoryListView.Show<ClubHistoryListItem>(
            "ClubHistoryListItem", entries ? *entries : std::vector<GuildHistory>(),
            [](ClubHistoryListItem& row, const GuildHistory& entry) { row.OnItemUpdate(entry); });
    }));
}

void ClubLobbyWindow::UpdateClubRequestList() {
    testPhotonServer::RequestClubRequestList(
        m_visit.during([this](bool ok, const std::vector<GuildRequestUserInfo>* list) {
            m_ClubRequestList = list ? *list : std::vector<GuildRequestUserInfo>();
            MakeRequestList();
            if (!ok) ACT_REFRESH();
        }));
}

void ClubLobbyWindow::MakeRequestList() {
    std::ranges::stable_sort(m_ClubRequestList, {}, [this](const GuildRequestUserInfo& one) {
        return isRequestListOrder ? one.level : -one.level;
    });
    showOrder(m_BtnRequestSortLabel, m_BtnRequestSortIcon, isRequestListOrder);
    show(m_RequestListEmptyObj, m_ClubRequestList.empty());
    setText(m_RequestCountLabel, format(GetUIText("Club_MyClub_RequestUserCount"), std::ssize(m_ClubRequestList)));
    const auto fill = [this](ClubRequestListItem& row, const GuildRequestUserInfo& applicant) {
        row.OnItemUpdate(applicant);
        row.ACTUpdateView = m_visit.during([this](int result) { requestAnswered(result); });
    };
    m_ClubRequestListView.Show<ClubRequestListItem>("ClubRequestListItem", m_ClubRequestList, fill, Scroll::Stay);
}

void ClubLobbyWindow::OnClickRequestSortOrder() {
    isRequestListOrder = !isRequestListOrder;
    MakeRequestList();
}

// Any other error may mean that the player leads the club no more.
void ClubLobbyWindow::requestAnswered(int result) {
    using enum ResponseResult;
    constexpr ResponseResult kAboutApplicant[] = {OK, ALREADY_HAVE_GUILD, NOT_EXIST_REQUEST_GUILD, MAX_GUILD_MEMBER,
                                                  TARGET_USER_HAVE_GUILD};
    engine::contains(kAboutApplicant, ResponseResult(result)) ? UpdateClubRequestList() : OnClickButtonTab(MemberList);
}

}  // namespace zorvane
