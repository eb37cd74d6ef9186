/*
 * Declares the data and widgets that show a club's people: members, applicants and the club's
 * history. Two records extend one common person, a member with grade and points, an applicant with
 * nothing more. A list hands a record to a row's OnItemUpdate, and the member row takes the
 * viewer's grade and the club's counts separately through UpdateView. Rows and the member popup
 * report to their owner through public actions, so whoever creates them has to fill these in.
 */
#pragma once

// The people of a club: their rows in the lobby's lists, and what a leader may do about one.

#include "engine/widgets/basic_widgets.h"
#include "game/net/protocol/club_records.h"
#include "game/net/protocol/enums.h"
#include "game/ui/framework/popup_base.h"

namespace zorvane {

// A declaration is enough here, since the classes below hold thumbnails by engine::Ref and call
// nothing on them.
class PlayerThumbnail;

// What the rows and popups of a club show of a member or an applicant.
struct ClubPerson {
    int64_t UserSn = 0;
    std::string Name;
    int UserLevel = 0;
    int MainCharacterID = 0, TranscendGrade = 0, AwakenGrade = 0;
    int64_t LoginTime = 0;
};

// Can be made empty, unlike ClubRequestListData, because the row and the popup below hold one as a
// field before any member has been given to them.
struct ClubMemberListData : ClubPerson {
    GuildMemberLevel ClubMemberLevel = GuildMemberLevel::NONE;
    int ClubUserPoint = 0, WeekGuildPoint = 0;
    // Says whether the row is marked. The memo's picker sets it from its list of recipients each
    // time it builds its rows.
    bool isSelect = false;

    ClubMemberListData() = default;
    explicit ClubMemberListData(const GuildMemberInfo& member);
};

struct ClubRequestListData : ClubPerson {
    explicit ClubRequestListData(const GuildRequestUserInfo& applicant);
};

// What a member's row offers to the one who looks at it.
enum class MemberOffer { Nothing, Dispersal, Management, Withdraw };
// The answer is a single value, so the offers exclude one another: a row can't be told to offer
// both Management and Withdraw.
MemberOffer offerFor(GuildMemberLevel viewer, GuildMemberLevel row, bool isOwnRow, int memberCount);

// Also a recipient in the memo's picker, where it has no buttons.
class ClubMemberListItem : public engine::Component {
    FIELDS(ClubMemberListItem, engine::Component, m_TopFrame, m_Thumbnail, m_NameLabel, m_LevelLabel, m_LevelSprite,
           m_LoginLabel, m_BtnDispersal, m_BtnManagement, m_BtnWithdraw, m_LbPoint, m_SelectObj)
public:
    void OnItemUpdate(const ClubMemberListData& member);
    // Refers to the row's own record, so copy it if it must outlive the row or the next member put
    // into it.
    const ClubMemberListData& MemberData() const { return m_data; }
    // Kept apart from OnItemUpdate so that a list without buttons, such as the memo's picker, can
    // fill the row and leave this out.
    void UpdateView(GuildMemberLevel viewer, int inSubOwnerCount, int inTotalMemberCount);
    // Reads the mark from m_data alone; a changed selection has to be in the record before this is
    // called.
    void UpdateSelect() { show(m_SelectObj, m_data.isSelect); }
    void OnClickDispersal();
    void OnClickManagement();
    void OnClickWithdraw();

    engine::Action<> ACT_REFRESH;  // the player has no club any more
    engine::Action<bool> ACTUpdateView;

    void created() override { SetButton(); }

private:
    void SetButton();
    void askToLeave(std::string_view titleId, std::string_view textId, engine::Action<bool> refused);

    engine::Ref<engine::Sprite> m_TopFrame, m_LevelSprite;
    engine::Ref<PlayerThumbnail> m_Thumbnail;
    engine::Ref<engine::Label> m_NameLabel, m_LevelLabel, m_LoginLabel, m_LbPoint;
    engine::Ref<engine::Button> m_BtnDispersal, m_BtnManagement, m_BtnWithdraw;
    engine::Ref<engine::Object> m_SelectObj;

    ClubMemberListData m_data;
    int m_SubOwnerCount = 0;
    bool isSubOwner = false;  // the viewer
};

class ClubRequestListItem : public engine::Component {
    FIELDS(ClubRequestListItem, engine::Component, m_Thumbnail, m_NameLabel, m_LoginLabel, m_BtnAccept, m_BtnRejection)
public:
    void OnItemUpdate(const ClubRequestListData& applicant);
    void OnClickAccept();
    void OnClickRejection();

    engine::Action<int> ACTUpdateView;  // with the result

private:
    engine::Action<int> reporting(std::string_view toastId) const;

    engine::Ref<PlayerThumbnail> m_Thumbnail;
    engine::Ref<engine::Label> m_NameLabel, m_LoginLabel;
    engine::Ref<engine::Button> m_BtnAccept, m_BtnRejection;
    // The one thing kept of the applicant besides what the widgets show. The click handlers take
    // no arguments, so this is what they have to tell whom they concern.
    int64_t m_userSn = 0;
};

class ClubHistoryListItem : public engine::Component {
    FIELDS(ClubHistoryListItem, engine::Component, m_FrameSpriet, m_HistroyLabel, m_LoginTimeLabel)
public:
    // Nothing of the entry is stored in a field, so a row has to be given its entry again to be
    // redrawn.
    void OnItemUpdate(const GuildHistory& entry);

private:
    engine::Ref<engine::Sprite> m_FrameSpriet;
    engine::Ref<engine::Label> m_HistroyLabel, m_LoginTimeLabel;
};

class PopupClubMember : public PopupBase {
    FIELDS(PopupClubMember, PopupBase, m_UserInfoObj, m_Thumbnail, m_UserNameLabel, m_MemberLevelLabel,
           m_LoginTimeLabel, m_UserCodeLabel, m_BtnOwner, m_BtnSubOwner, m_CurSubOwnerLabel, m_BtnExpulsion,
           m_BtnConfirm, m_OwnerViewObj)
public:
    void Init() override;
    // The member stays in m_MemberData for the later clicks, while the count and the kind of view
    // have no field of their own.
    void SetData(const ClubMemberListData& inData, int inSubOwnerCount, bool isSubOwnerView);
    void OnClickOwner();
    void OnClickSubOwner();
    void OnClickExpulsion();

    engine::Action<bool> ACTUpdateView;  // true after a hand-over

private:
    // Declared here and defined with the code that uses it, which suffices because askFor takes it
    // by reference.
    struct Measure;
    void InitButton();
    void showSubOwnerView();
    void askFor(const Measure& measure);
    // About the member shown, not the viewer. The field of the same name in ClubMemberListItem
    // means the viewer, so don't carry a condition from one class to the other unchanged.
    bool isSubOwner() const { return m_MemberData.ClubMemberLevel == GuildMemberLevel::SUB_OWNER; }

    engine::Ref<PlayerThumbnail> m_Thumbnail;
    engine::Ref<engine::Label> m_UserNameLabel, m_MemberLevelLabel, m_LoginTimeLabel, m_UserCodeLabel,
        m_CurSubOwnerLabel;
    engine::Ref<engine::Button> m_BtnOwner, m_BtnSubOwner, m_BtnExpulsion, m_BtnConfirm;
    engine::Ref<engine::Object> m_UserInfoObj, m_OwnerViewObj;
    ClubMemberListData m_MemberData;
};

}  // namespace zorvane
