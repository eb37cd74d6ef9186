/*
 * Declares the list in which a player looks for a club, its rows and the popup that sets the
 * search. The owner sets ACT_REFRESH and calls SetStart when the view is to begin; the view then
 * opens the popup and takes back either a filter or a code with its clubs. The filter travels as a
 * shared pointer, so both sides can work on one object, while the clubs found are passed by value.
 */
#pragma once

// Finding a club.

#include "engine/widgets/basic_widgets.h"
#include "engine/widgets/input.h"
#include "game/net/protocol/club_records.h"
#include "game/ui/framework/popup_base.h"
#include "game/ui/widgets/lists/ui_list_view.h"
#include "game/ui/widgets/visit.h"

namespace zorvane {

// The underlying type is named so that the enum can be passed by value here without its full
// definition.
enum class ResponseResult : int;
// The numbers matter: they are matched against ConditionValue in the table, and MAX must stay last
// because its value, 3, is the count by which the arrows wrap.
enum class eClubFilterState { None, Always, Approval, MAX };

struct ClubFilter {
    eClubFilterState eFilterJoinState = eClubFilterState::None;
    int eMember = 0;  // in JClubSearchCondition
};
using ClubFilterPtr = std::shared_ptr<ClubFilter>;  // the search popup edits the list's own

class ClubListItem : public engine::Component {
    FIELDS(ClubListItem, engine::Component, m_Mark, m_lblName, m_lblDesc, m_lblState, m_lblCount, m_lbLevel)
public:
    void OnItemUpdate(const GuildInfo& club);

private:
    engine::Ref<engine::Texture> m_Mark;
    engine::Ref<engine::Label> m_lblName, m_lblDesc, m_lblState, m_lblCount, m_lbLevel;
};

// The clubs that fit a filter, or the one with a code.
class ClubRecommendView : public engine::Component {
    FIELDS(ClubRecommendView, engine::Component, m_btnCreate, m_btnClubRanking, m_ViewTopSearchCondition,
           m_lblClubListSearchUserCnt, m_lblClubListSearchCondition, m_ViewTopSearchCode, m_ViewTopSearchCodeValue,
           m_btnClubListSearch, m_btnClubListRefresh, m_ClubListView, m_lblScrollViewMsg)
public:
    void SetStart();
    void UpdateRecommendList(ClubFilterPtr filter);
    void UpdateSearchCode(std::string code, std::vector<GuildInfo> clubs);
    void OnJoinClubFinish(ResponseResult result);
    void OnClickCreate();
    void OnClickClubRanking();
    void OnClickListSearch();
    void OnClickListRefresh();

    // To be set by the owner before the view is used: it is called after a join and handed to the
    // create popup, as the view does not pick the next screen itself.
    engine::Action<> ACT_REFRESH;

    // Ties the callbacks made with m_visit.during to the time in which the view is enabled.
    void disabled() override { m_visit.end(); }

private:
    static constexpr int CLUB_RECOMMEND_LIST_REFRESH_TIME = 5;

    void Init();
    void InitState();
    void initClubFilter();
    void UpdateFilterState();
    void InitButton();
    void InitRecoomendRefreshButton();
    engine::Routine coUpdateRecomendRefreshButtonTimer();
    void RequestClubCodeSearch();
    void MakeClubList(CUIListView::Scroll scroll = CUIListView::Scroll::ToStart);
    void OnItemClicked(const GuildInfo& club);

    engine::Ref<engine::Button> m_btnCreate, m_btnClubRanking, m_btnClubListSearch, m_btnClubListRefresh;
    engine::Ref<engine::Object> m_ViewTopSearchCondition, m_ViewTopSearchCode;
    engine::Ref<engine::Label> m_lblClubListSearchUserCnt, m_lblClubListSearchCondition, m_ViewTopSearchCodeValue,
        m_lblScrollViewMsg;
    CUIListView m_ClubListView;

    ClubFilterPtr m_ClubFilter;  // none while a code is searched
    std::string m_ClubSearchCode;
    std::vector<GuildInfo> m_listClubList;
    // The club last opened in the join popup; its code is searched again when it proves to be
    // full.
    GuildInfo m_JoinClubInfo;
    Visit m_visit;
};

class PopupClubSearch : public PopupBase {
    FIELDS(PopupClubSearch, PopupBase, m_btnCancel, m_btnConfirm, m_btnCheckCondition, m_Condition_On,
           m_Condition_Member_Left, m_Condition_Member_Right, m_Condition_Member_Value, m_Condition_Join_Left,
           m_Condition_Join_Right, m_Condition_Join_Value, m_btnCheck_ID, m_View_ID_On, m_View_ID_Input)
public:
    void Init() override;
    void SetData(ClubFilterPtr filter);
    void SetData(const std::string& code);
    void OnClickConfirm();

    // A confirmed search goes through one of these two, by the page that is open. The code search
    // is answered with at least one club.
    engine::Action<ClubFilterPtr> ACT_SEARCH;
    engine::Action<std::string, std::vector<GuildInfo>> ACT_SEARCH_CODE;

private:
    enum class eState { Condition, ID };

    void setState(eState state);
    void stepMember(int step);
    void stepJoin(int step);
    void UpdateCondition();

    engine::Ref<engine::Button> m_btnCancel, m_btnConfirm, m_btnCheckCondition, m_btnCheck_ID, m_Condition_Member_Left,
        m_Condition_Member_Right, m_Condition_Join_Left, m_Condition_Join_Right;
    engine::Ref<engine::Object> m_Condition_On, m_View_ID_On;
    engine::Ref<engine::Label> m_Condition_Member_Value, m_Condition_Join_Value;
    engine::Ref<engine::Input> m_View_ID_Input;

    ClubFilterPtr m_ClubFilter;
    eState m_eState = eState::Condition;
};

}  // namespace zorvane
