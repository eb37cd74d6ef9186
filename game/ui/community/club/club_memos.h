/*
 * Declares the memo row and two popups, one for reading and one for writing. The reader owns a
 * copy of the memos and an index into it, and reports what was shown through ACT_READ on closing.
 * The writer keeps the chosen serials, from which its rows, summary and buttons are derived. The
 * two meet when an answer is given: the reader opens the writer and calls SetMemoAnswer on it.
 */
#pragma once

// The short memos that members leave each other.

#include "engine/base/dates.h"
#include "engine/widgets/basic_widgets.h"
#include "engine/widgets/input.h"
#include "game/net/protocol/club_records.h"
#include "game/net/protocol/enums.h"
#include "game/ui/framework/popup_base.h"
#include "game/ui/widgets/lists/ui_list_view.h"

namespace zorvane {

// Enough for declaring MakeMemberList; code that builds or walks the vector needs the full type
// from club_members.h.
struct ClubMemberListData;

struct ClubMemoListData {
    int64_t Seq = 0;
    std::string UserName, Message;
    GuildMemberLevel ClubMemberLevel = GuildMemberLevel::NONE;  // the sender's
    engine::Ticks Time;
    // isNew is worked out when the record is made and doesn't follow later reading; make the
    // records again with the new last number to update it.
    bool isSelect = false, isNew = false;

    ClubMemoListData() = default;
    ClubMemoListData(const UserMemo& inData, int64_t inLastReadSeq);
};

class ClubMemoListItem : public engine::Component {
    FIELDS(ClubMemoListItem, engine::Component, m_FrameSprite, m_MemberLevel, m_TimeLabel, m_UesrName, m_Message,
           m_NewIconObj, m_SelectObj)
public:
    void OnItemUpdate(const ClubMemoListData& memo);
    // Refers to the row's copy, which the next OnItemUpdate overwrites.
    const ClubMemoListData& MemoData() const { return m_Data; }
    void UpdateSelect() { show(m_SelectObj, m_Data.isSelect); }

private:
    engine::Ref<engine::Sprite> m_FrameSprite, m_MemberLevel;
    engine::Ref<engine::Label> m_TimeLabel, m_UesrName, m_Message;
    engine::Ref<engine::Object> m_NewIconObj, m_SelectObj;
    ClubMemoListData m_Data;
};

// Pages through the memos.
class PopupClubMemo : public PopupBase {
    FIELDS(PopupClubMemo, PopupBase, m_TitleFrame, m_MemberIcon, m_BtnAnswer, m_UserName, m_TimeLabel, m_MemoLabel,
           m_BtnPrev, m_BtnNext)
public:
    void Init() override;
    void UpdateView(std::vector<UserMemo> inDataList, int inIndex);
    // Both page buttons rely on UpdateView to turn down an index outside the list; there is no
    // check here.
    void OnClickPrevMemo() { UpdateView(m_DataList, m_Index - 1); }
    void OnClickNextMemo() { UpdateView(m_DataList, m_Index + 1); }
    void OnClickAnswer();

    const std::vector<int64_t>& LastLeadSeq() const { return m_LastLeadSeq; }  // of the memos that it has shown
    void SetClose() override;

    engine::Action<std::vector<int64_t>> ACT_READ;  // with these, when it closes

private:
    engine::Ref<engine::Sprite> m_TitleFrame, m_MemberIcon;
    engine::Ref<engine::Button> m_BtnAnswer, m_BtnPrev, m_BtnNext;
    engine::Ref<engine::Label> m_UserName, m_TimeLabel, m_MemoLabel;
    std::vector<UserMemo> m_DataList;
    // Valid for m_DataList whenever that isn't empty, as UpdateView checks the index before it
    // sets the two together.
    int m_Index = 0;
    // Grows while the popup is open and is never cleared by paging, so it holds numbers in the
    // order of first showing, not sorted.
    std::vector<int64_t> m_LastLeadSeq;
};

// Writes one memo to any number of members.
class PopupClubMemoSend : public PopupBase {
    FIELDS(PopupClubMemoSend, PopupBase, m_MemberListView, m_BtnMemberSortOrder, m_BtnMemberSortLabel,
           m_BtnMemberSortIcon, m_BtnDeselect, m_BtnAllSelect, m_BtnSendNote, m_InputMemo, m_SelectMemberLabel,
           m_MaxCountLabel, m_MemoBg, m_IconSprite)
    HANDLERS(OnChangeNote)
public:
    void Init() override;
    // Call it after Init, since it redraws the list and the buttons.
    void SetMemoAnswer(int64_t inUserSn);
    void OnClickMemberSortOrder();
    void OnClickAllSelect();
    void OnClickDeselect();
    void OnClickMember(int64_t userSn);
    void OnClickSendNote();
    // Leaves the member list alone, so typing doesn't rebuild every row.
    void OnChangeNote() { UpdateButtonView(); }

private:
    std::vector<ClubMemberListData> MakeMemberList() const;
    void LoadMemberStackList();
    void UpdateView();
    void UpdateButtonView();
    void sent(int result);

    CUIListView m_MemberListView;
    engine::Ref<engine::Button> m_BtnMemberSortOrder, m_BtnDeselect, m_BtnAllSelect, m_BtnSendNote;
    engine::Ref<engine::Label> m_BtnMemberSortLabel, m_SelectMemberLabel, m_MaxCountLabel;
    engine::Ref<engine::Object> m_BtnMemberSortIcon;
    engine::Ref<engine::Sprite> m_MemoBg, m_IconSprite;
    engine::Ref<engine::Input> m_InputMemo;

    // Holds serials rather than rows or indices, which a new order or a fresh member list would
    // make wrong.
    std::vector<int64_t> m_SelectTargetList;  // in the order of choosing
    bool isMemberListOrder = false;           // ascending
};

}  // namespace zorvane
