/*
 * Holds the state behind a club screen with four tabs and declares the steps that keep it current.
 * Each tab takes the same path: an Update step asks the server and stores the reply, a Make step
 * turns it into row records, and a Load step hands these to the list view. Since the reply is
 * kept, a change of order or selection needs only the Load step. The player's grade and the number
 * of sub-owners are passed on to the member rows, which choose their buttons by them. When a tab's
 * query for members, history or requests fails, ACT_REFRESH is called.
 */
#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/net/protocol/club_records.h"
#include "game/net/protocol/enums.h"
#include "game/ui/community/club/club_members.h"
#include "game/ui/community/club/club_memos.h"
#include "game/ui/widgets/forms/tab_bar.h"
#include "game/ui/widgets/lists/ui_list_view.h"
#include "game/ui/widgets/visit.h"

namespace zorvane {

// The player's own club: its head, four tabs, and the ways to its missions, its shop and its battle.
class ClubLobbyWindow : public engine::Component {
    // clang-format off
    FIELDS(ClubLobbyWindow, engine::Component,
           m_ClubIcon, m_ClubNameLabel, m_ClubIdLabel, m_ClubOwnerLabel, m_ClubJoinLabel, m_ClubNoticeLabel,
           m_ClubIntroLabel, m_LbClubLevel, m_MemberCountLabel, m_BtnClubIdCopy, m_BtnClubManagement,
           m_BtnMission, m_MissionNewIcon, m_BtnShop, m_BtnClubBattle, m_BtnClubBattle_Label, m_BtnClubBattle_Effect,
           m_BtnClubMenu, m_MenuListObj,
           m_MemberMemoListView, m_BtnSendMemo, m_BtnDeleteMemo, m_BtnAllSelectMemo, m_BtnDeleteMemoCancel,
           m_BtnDeSelect, m_EmptyMemoObj, m_MemoCountLabel,
           m_MemberListView, m_BtnMemberSortOrder, m_BtnMemberSortLabel, m_BtnMemberSortIcon,
           m_ClubHistoryListView,
           m_ClubRequestListView, m_RequestCountLabel, m_RequestListEmptyObj, m_BtnRequestSortOrder,
           m_BtnRequestSortLabel, m_BtnRequestSortIcon)
    // clang-format on
public:
    // The values double as positions in m_MenuListObj and in the tab bar, so their order must
    // match the pages. None matches no page.
    enum eBtnTapType { None = -1, MemberMemo, MemberList, ClubHistory, ClubRequestList };

    void SetData(const engine::Nested<GuildInfo>& inData);
    // With isRefresh the tab that is already open is asked for again; without it, a tap on that
    // tab does nothing.
    void OnClickButtonTab(int inTapIndex, bool isRefresh = false);
    void OnClickClubCodeCopy();
    void OnClickClubEdit();
    void OnClickClubEditFinish() { ReqClubInfo(); }
    void OnClickMission();
    void OnClickShop();
    void OnClickGoToClubBattle();
    void OnClickSendMemo();
    void OnClickDeleteMemo();
    void OnClickDeleteMemoCancel();
    void OnClickAllSelectMemo();
    void OnClickMemoDeSelect();
    void OnClickMember(int64_t userSn);
    void OnClickMemberSortOrder();
    void OnClickRequestSortOrder();

    engine::Action<> ACT_REFRESH;  // the player may have no club any more

    void enabled() override;
    void disabled() override;
    void update() override;

private:
    void Init();
    void InitButton();
    void ReqClubMemberList(engine::Action<bool> actFinish);
    void setOwnGrade(GuildMemberLevel grade);
    void ReqClubInfo();
    void RefreshClubState() { ACT_REFRESH(); }
    void RefreshClubBattleState();
    void ReqClubBattleApplyInfo();
    void ReqGuildMatchWeeklyReward();
    void showHead(const GuildInfo& club);
    void SetNewIcon();
    void UpdateClubBattleButton();
    void UpdateClubBattleTimer(std::string frontString, bool isShow);

    // A tab is asked for, made into records and loaded into its list.
    void UpdateMemberMemo();
    std::vector<ClubMemoListData> MakeMemoList() const;
    void LoadMemberNoteStackList();
    void UpdateMemoList(const std::vector<int64_t>& inSnList);  // these have been read
    void UpdateMemoButton();
    void OnClickMemoItem(int index);

    void UpdateMemberList();
    void UpdateMemeberList(std::vector<GuildMemberInfo> inData);
    std::vector<ClubMemberListData> MakeMemberList() const;
    void LoadMemberStackList();
    void OnItemUpdated(ClubMemberListItem& row);

    void UpdateClubHistory();
    std::vector<GuildHistory> MakeHistoryList() const { return m_ClubHistoryList; }  // in the server's order
    void LoadHistoryStackList();

    void UpdateClubRequestList();
    std::vector<ClubRequestListData> MakeRequestList() const;
    void LoadRequestStackList();
    void OnItemUpdated(ClubRequestListItem& row);
    void requestAnswered(int result);

    engine::Ref<engine::Texture> m_ClubIcon;
    engine::Ref<engine::Label> m_ClubNameLabel, m_ClubIdLabel, m_ClubOwnerLabel, m_ClubJoinLabel, m_ClubNoticeLabel,
        m_ClubIntroLabel, m_LbClubLevel, m_MemberCountLabel, m_BtnClubBattle_Label, m_MemoCountLabel,
        m_BtnMemberSortLabel, m_RequestCountLabel, m_BtnRequestSortLabel;
    engine::Ref<engine::Button> m_BtnClubIdCopy, m_BtnClubManagement, m_BtnMission, m_BtnShop, m_BtnClubBattle,
        m_BtnSendMemo, m_BtnDeleteMemo, m_BtnAllSelectMemo, m_BtnDeleteMemoCancel, m_BtnDeSelect, m_BtnMemberSortOrder,
        m_BtnRequestSortOrder;
    engine::Ref<engine::Object> m_MissionNewIcon, m_BtnClubBattle_Effect, m_EmptyMemoObj, m_BtnMemberSortIcon,
        m_RequestListEmptyObj, m_BtnRequestSortIcon;
    engine::Ref<TabBar> m_BtnClubMenu;
    std::vector<engine::Ref<engine::Object>> m_MenuListObj;
    CUIListView m_MemberMemoListView, m_MemberListView, m_ClubHistoryListView, m_ClubRequestListView;

    Visit m_visit;
    GuildInfo m_GuildInfo;
    // NONE counts as not known yet, so the first grade to arrive is not taken for a change of
    // owner.
    GuildMemberLevel m_ownGrade = GuildMemberLevel::NONE;
    // Starts at None so that the first tab chosen gets past the check for a repeated tap.
    int m_CurBtnType = None;
    std::optional<float> m_secondsToAsk;  // for the next phase, at the earliest; none while the question is out

    // Memo rows refer to memoList by index, so its order must stay as it was when the rows were
    // made.
    ResGuildMemoList m_MemoListData;
    // Both hold memo sequence numbers: those picked for deletion, and those read since the
    // server's own mark was fetched.
    std::vector<int64_t> m_DeleteMemoList, m_readMemos;
    // While set, a tap on a memo picks it for deletion instead of opening it.
    bool isDeleteMemo = false;
    // Kept in the order it came in; sorting works on copies, so turning the order round starts
    // from the same list.
    std::vector<GuildMemberInfo> m_ClubMemberList;
    // Counted from m_ClubMemberList whenever that is replaced, and before the rows that need it
    // are filled.
    int m_SubOwnerCount = 0;
    std::vector<GuildRequestUserInfo> m_ClubRequestList;
    std::vector<GuildHistory> m_ClubHistoryList;
    bool isMemberListOrder = false, isRequestListOrder = false;  // ascending
};

}  // namespace zorvane
