/*
 * Lets a player look for a club by filter or by code, and join or create one. SetStart resets the
 * view and asks for a list by the default filter; answers land in m_listClubList, and MakeClubList
 * draws it. Either m_ClubFilter or m_ClubSearchCode is in force, and setting one clears the other,
 * so that the refresh button and the search popup can tell which search to go on with. The popup
 * hands back a filter, or a code with the clubs found, through its actions.
 */
#include "game/ui/community/club/club_recommend_view.h"

#include "engine/base/format.h"
#include "engine/base/lists.h"
#include "engine/base/text.h"
#include "game/app/state/user_info.h"
#include "game/net/protocol/vocabulary.h"
#include "game/net/requests/club_requests.h"
#include "game/tables/mission_records.h"
#include "game/tables/ui_text.h"
#include "game/ui/community/club/club_forms.h"
#include "game/ui/community/club/club_join.h"
#include "game/ui/community/club/club_looks.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/widgets/widget_states.h"

namespace zorvane {

using engine::bound;
using engine::escapeMarkup;
using engine::format;
using engine::Ref;
using ZorvaneUtil::SetButtonEnable;

COMPONENT(ClubListItem)
COMPONENT(ClubRecommendView)
COMPONENT(PopupClubSearch)

namespace {

constexpr int kMemberGroup = 1, kJoinGroup = 2;

// The search conditions of a group, the smallest value first.
std::vector<JClubSearchConditionData> LoadTable(int group) {
    std::vector<JClubSearchConditionData> rows;
    for (const auto& row : tables().all<TABLEDATA::JClubSearchCondition>("ConditionGroupId", group))
        rows.push_back(*row);
    std::ranges::stable_sort(rows, {}, &JClubSearchConditionData::ConditionValue);
    return rows;
}

ClubFilterPtr defaultFilter() {
    return std::make_shared<ClubFilter>(ClubFilter{.eMember = engine::valueAt(LoadTable(kMemberGroup), 0).Id});
}

// A row's ConditionValue is the upper end of a range, and the lower end is one more than the value
// of the row before. With values 0, 10 and 20, the row of 20 shows 11 to 20, and the row of 0
// shows the text for any size.
void showFilter(const ClubFilter& filter, const Ref<engine::Label>& members, const Ref<engine::Label>& join) {
    const auto sizes = LoadTable(kMemberGroup);
    const auto size = std::ranges::find(sizes, filter.eMember, &JClubSearchConditionData::Id);
    const int upper = size == sizes.end() ? 0 : size->ConditionValue;
    // For an Id that is not found, size[-1] is the last row, and min with an upper end of 0 keeps
    // the result at 0. With two rows of 10, min gives 10 as the lower end instead of 11.
    const int lower = size == sizes.begin() ? 0 : std::min(upper, size[-1].ConditionValue + 1);
    const std::string any(GetUIText("Club_Common_None"));
    setText(members, upper == 0 ? any : format(GetUIText("Club_Common_NumberRange"), lower, upper));
    setText(join, filter.eFilterJoinState == eClubFilterState::None
                      ? any
                      : joinTypeText(filter.eFilterJoinState == eClubFilterState::Approval));
}

}  // namespace

void ClubListItem::OnItemUpdate(const GuildInfo& club) {
    setText(m_lblName, escapeMarkup(club.name));
    setText(m_lblDesc, escapeMarkup(club.intro));
    setText(m_lbLevel, clubLevelText(club.level));
    setText(m_lblState, joinTypeText(club.joinType));
    setText(m_lblCount, memberCountText(club));
    showClubMark(m_Mark, club.mark);
}

// Init has to come before InitState: it drops the old filter, and initClubFilter makes a default
// one only when there is none. A start therefore goes back to the default conditions.
void ClubRecommendView::SetStart() {
    Init();
    InitState();
    InitButton();
    UpdateRecommendList(m_ClubFilter);
}

void ClubRecommendView::Init() {
    m_visit.end();
    stopRoutines();
    m_ClubFilter.reset();
    m_listClubList.clear();
    m_ClubListView.Clear();
    setText(m_lblScrollViewMsg, "");
    // stopRoutines may have cut off the countdown before its last step, so the button gets its
    // caption and its use back here.
    InitRecoomendRefreshButton();
}

void ClubRecommendView::InitState() {
    initClubFilter();
    UpdateFilterState();
}

void ClubRecommendView::initClubFilter() {
    if (!m_ClubFilter) m_ClubFilter = defaultFilter();
}

void ClubRecommendView::UpdateFilterState() {
    if (m_ClubFilter) showFilter(*m_ClubFilter, m_lblClubListSearchUserCnt, m_lblClubListSearchCondition);
}

void ClubRecommendView::InitButton() {
    onClick(m_btnCreate, this, &ClubRecommendView::OnClickCreate);
    onClick(m_btnClubRanking, this, &ClubRecommendView::OnClickClubRanking);
    onClick(m_btnClubListSearch, this, &ClubRecommendView::OnClickListSearch);
    onClick(m_btnClubListRefresh, this, &ClubRecommendView::OnClickListRefresh);
}

// Switches the view to a filter search. The labels change at once, while the old list stays until
// a successful answer replaces it; a failed one leaves it standing. A null filter sends no
// request.
void ClubRecommendView::UpdateRecommendList(ClubFilterPtr filter) {
    hide(m_ViewTopSearchCode);
    show(m_ViewTopSearchCondition);
    m_ClubFilter = filter;
    m_ClubSearchCode.clear();
    UpdateFilterState();
    if (!filter) return;
    const auto joins = LoadTable(kJoinGroup);
    // The request takes the Id of a table row. eMember is one already, but the join state is a
    // ConditionValue: Approval is 2, so the row with value 2 is found and its Id sent. Without
    // such a row nothing is asked.
    const auto join =
        std::ranges::find(joins, static_cast<int>(filter->eFilterJoinState), &JClubSearchConditionData::ConditionValue);
    if (join == joins.end()) return;
    const auto take = [this](bool ok, const std::vector<GuildInfo>* clubs) {
        if (!ok || !clubs) return;
        m_listClubList = *clubs;
        MakeClubList();
    };
    testPhotonServer::RequestClubRecommendList(filter->eMember, join->Id, m_visit.during(take));
}

void ClubRecommendView::UpdateSearchCode(std::string code, std::vector<GuildInfo> clubs) {
    show(m_ViewTopSearchCode);
    hide(m_ViewTopSearchCondition);
    setText(m_ViewTopSearchCodeValue, clubCodeText(code));
    m_ClubFilter.reset();
    m_ClubSearchCode = std::move(code);
    m_listClubList = std::move(clubs);
    MakeClubList();
}

void ClubRecommendView::RequestClubCodeSearch() {
    if (m_ClubSearchCode.empty()) return;
    // The code is captured by value, so the answer is shown with the code it was asked for. Unlike
    // in a filter search, an answer without clubs empties the list.
    const auto take = [this, code = m_ClubSearchCode](bool, const std::vector<GuildInfo>* clubs) {
        UpdateSearchCode(code, clubs ? *clubs : std::vector<GuildInfo>());
    };
    testPhotonServer::RequestClubSearchCode(m_ClubSearchCode, m_visit.during(take));
}

void ClubRecommendView::MakeClubList(CUIListView::Scroll scroll) {
    setText(m_lblScrollViewMsg, m_listClubList.empty() ? std::string(GetUIText("Club_Main_ListEmpty")) : "");
    const auto fill = [this](ClubListItem& row, const GuildInfo& club) {
        row.OnItemUpdate(club);
        // The handler holds its own copy of the club, so it does not depend on m_listClubList,
        // which later answers overwrite.
        onClick(row.object().get<engine::Button>(), this, [this, club] { OnItemClicked(club); });
    };
    m_ClubListView.Show<ClubListItem>("ClubListItem", m_listClubList, fill, scroll);
}

void ClubRecommendView::OnItemClicked(const GuildInfo& club) {
    const auto popup = windows().ShowPopup<PopupClubJoin>();
    if (!popup) return;
    // Kept for OnJoinClubFinish, which gets a result but no club and needs the guildCode.
    m_JoinClubInfo = club;
    popup->SetData(club);
    popup->ACT_JOIN = m_visit.during([this](ResponseResult result) { OnJoinClubFinish(result); });
}

// After a join, or when the player turns out to have a club or a request already, this view no
// longer fits, and ACT_REFRESH lets the owner choose the next one. A full club has its entry
// fetched anew and replaced in place, without moving the list. Other results change nothing here.
void ClubRecommendView::OnJoinClubFinish(ResponseResult result) {
    using enum ResponseResult;
    if (result == OK || result == ALREADY_HAVE_GUILD || result == ALREADY_REQUEST_GUILD) return ACT_REFRESH();
    if (result != MAX_GUILD_MEMBER) return;
    const auto renew = [this](bool, const std::vector<GuildInfo>* found) {
        if (!found || found->empty()) return;
        for (GuildInfo& club : m_listClubList)
            if (club.guildCode == found->front().guildCode) club = found->front();
        MakeClubList(CUIListView::Scroll::Stay);
    };
    testPhotonServer::RequestClubSearchCode(m_JoinClubInfo.guildCode, m_visit.during(renew));
}

void ClubRecommendView::OnClickCreate() {
    if (const auto popup = windows().ShowPopup<PopupClubCreate>()) popup->ACT_CREATE = m_visit.during(ACT_REFRESH);
}

void ClubRecommendView::OnClickClubRanking() { windows().ShowPopup(ePopup::PopupClubRanking); }

void ClubRecommendView::OnClickListSearch() {
    const auto popup = windows().ShowPopup<PopupClubSearch>();
    if (!popup) return;
    // The popup opens on the kind of search in force. It gets the view's own filter object, so its
    // arrows edit that filter directly.
    m_ClubFilter ? popup->SetData(m_ClubFilter) : popup->SetData(m_ClubSearchCode);
    popup->ACT_SEARCH = m_visit.during([this](ClubFilterPtr filter) { UpdateRecommendList(filter); });
    popup->ACT_SEARCH_CODE =
        m_visit.during([this](std::string code, std::vector<GuildInfo> clubs) { UpdateSearchCode(code, clubs); });
}

void ClubRecommendView::OnClickListRefresh() {
    m_ClubFilter ? UpdateRecommendList(m_ClubFilter) : RequestClubCodeSearch();
    run(coUpdateRecomendRefreshButtonTimer());
}

// With a time of 5 the caption counts 5, 4, 3, 2, 1, a real second each. The button is disabled
// meanwhile, so a further click cannot start a second countdown beside this one.
engine::Routine ClubRecommendView::coUpdateRecomendRefreshButtonTimer() {
    SetButtonEnable(m_btnClubListRefresh, false);
    for (int left = CLUB_RECOMMEND_LIST_REFRESH_TIME; left > 0; --left) {
        setCaption(m_btnClubListRefresh, format(GetUIText("Commodity_Left_Sec"), left));
        co_await engine::realSeconds(1);
    }
    InitRecoomendRefreshButton();
}

void ClubRecommendView::InitRecoomendRefreshButton() {
    setCaption(m_btnClubListRefresh, GetUIText("Club_Main_Btn_ListRenewal"));
    SetButtonEnable(m_btnClubListRefresh, true);
}

void PopupClubSearch::Init() {
    PopupBase::Init();
    // setState and the arrows dereference m_ClubFilter, so it needs a value even when the popup
    // opens on a code and is given no filter.
    m_ClubFilter = defaultFilter();
    onClick(m_btnCheckCondition, this, [this] { setState(eState::Condition); });
    onClick(m_btnCheck_ID, this, [this] { setState(eState::ID); });
    onClick(m_Condition_Member_Left, this, [this] { stepMember(-1); });
    onClick(m_Condition_Member_Right, this, [this] { stepMember(1); });
    onClick(m_Condition_Join_Left, this, [this] { stepJoin(-1); });
    onClick(m_Condition_Join_Right, this, [this] { stepJoin(1); });
    onClick(m_btnCancel, this, &PopupClubSearch::OnClickClose);
    onClick(m_btnConfirm, this, &PopupClubSearch::OnClickConfirm);
}

void PopupClubSearch::SetData(ClubFilterPtr filter) {
    if (filter) m_ClubFilter = std::move(filter);
    setState(eState::Condition);
}

void PopupClubSearch::SetData(const std::string& code) {
    m_View_ID_Input->setValue(code);
    setState(eState::ID);
}

void PopupClubSearch::setState(eState state) {
    m_eState = state;
    show(m_Condition_On, state == eState::Condition);
    show(m_View_ID_On, state == eState::ID);
    setSprite(m_btnCheckCondition->object().get<engine::Sprite>(),
              state == eState::Condition ? "ConfirmBtn" : "CancelBtn");
    setSprite(m_btnCheck_ID->object().get<engine::Sprite>(), state == eState::ID ? "ConfirmBtn" : "CancelBtn");
    UpdateCondition();
}

void PopupClubSearch::stepMember(int step) {
    const auto sizes = LoadTable(kMemberGroup);
    if (sizes.empty()) return;
    const auto place = std::ranges::find(sizes, m_ClubFilter->eMember, &JClubSearchConditionData::Id) - sizes.begin();
    // Adding the size keeps the sum from going negative, so the ends wrap: of 4 rows, place 0 with
    // step -1 gives (0 - 1 + 4) % 4 = 3. The check for an empty table prevents a division by zero.
    m_ClubFilter->eMember = sizes[(place + step + std::ssize(sizes)) % std::ssize(sizes)].Id;
    UpdateCondition();
}

void PopupClubSearch::stepJoin(int step) {
    constexpr int kCount = static_cast<int>(eClubFilterState::MAX);
    eClubFilterState& state = m_ClubFilter->eFilterJoinState;
    // Wraps over the 3 states before MAX: None with step -1 gives (0 - 1 + 3) % 3 = 2, which is
    // Approval.
    state = eClubFilterState((static_cast<int>(state) + step + kCount) % kCount);
    UpdateCondition();
}

void PopupClubSearch::UpdateCondition() { showFilter(*m_ClubFilter, m_Condition_Member_Value, m_Condition_Join_Value); }

// Players copy a code as they read it, with its mark.
void PopupClubSearch::OnClickConfirm() {
    if (m_eState == eState::Condition) return Answer(ACT_SEARCH, m_ClubFilter);
    // Marks go first and blanks after, so that "# AB12" gives "AB12" without a leading blank.
    // Input of marks and blanks alone ends up empty and is ignored.
    const std::string code(engine::trimmed(engine::replaceAll(m_View_ID_Input->value(), "#", "")));
    if (code.empty()) return;
    // Only a code that finds a club is answered, so the list behind the popup keeps its search
    // otherwise. A failed request and an empty result are treated alike: a toast, and a cleared
    // input for another try.
    const auto take = [this, code](bool, const std::vector<GuildInfo>* clubs) {
        if (clubs && !clubs->empty()) return Answer(ACT_SEARCH_CODE, code, *clubs);
        toast("Club_Main_ListEmpty");
        m_View_ID_Input->setValue("");
    };
    testPhotonServer::RequestClubSearchCode(code, bound(this, take));
}

}  // namespace zorvane
