/*
 * Runs the three tabs of the friend window: loads a list when its flag asks for it, sorts it and
 * draws it. A tab click or SetEnterState leads to UpdateData, then to load, then to a sort
 * handler, which stores the sorted list and redraws. listOf hands out copies, so a change to one
 * is lost unless setList stores it. curTab is the chosen tab and m_listedTab the one whose rows
 * are drawn; they can differ while a reply is awaited. Apart from this, update() counts down to
 * the next permitted refresh of the recommendations.
 */
#include "game/ui/community/friends/friend_window.h"

#include "engine/device/device.h"
#include "game/account/areas/zv_user_data_friend.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/match/timing/zv_in_game_timer.h"
#include "game/net/protocol/vocabulary.h"
#include "game/net/requests/friend_requests.h"
#include "game/tables/mission_records.h"
#include "game/ui/community/friends/friend_reward_box.h"
#include "game/ui/community/profile/player_texts.h"
#include "game/ui/framework/button_change_state.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/widgets/widget_states.h"

namespace zorvane {

using engine::bound;
using engine::format;
using ZorvaneUtil::SetButtonEnable;

COMPONENT(FriendWindow)

namespace {

// In the order of the tabs, since SetUI picks the text by the tab's value.
constexpr const char* kEmptyTexts[] = {"Friends_Msg_HaveNoFriend", "Friends_Msg_CannotFindUser",
                                       "Friends_Msg_NotFriendRequest"};

void turnArrow(const engine::Ref<engine::Object>& arrow, bool descending) {
    arrow->setAngles({0, 0, descending ? 90.f : -90.f});
}

}  // namespace

void FriendWindow::Init() {
    _windowName = EWINDOW_NAME::FriendWindow;
    InitView();
}

void FriendWindow::InitView() {
    for (int index = 0; const auto& tab : {btn_FriendList, btn_FriendAdd, btn_FriendRequestList}) {
        // The index must equal the tab's enum value, because OnClickFriendTab casts it straight
        // back and SetUI compares it with the current tab.
        tab->INDEX = index++;
        tab->ACT_CLICK_TAB = bound(this, &FriendWindow::OnClickFriendTab);
    }
    onClick(btn_FriendShip, this, &FriendWindow::OnClickPointAll);
    onClick(btn_RequestRejection, this, &FriendWindow::OnClickAllRejection);
    onClick(btn_FriendCodeCopy, this, &FriendWindow::OnClickFriendCodeCopy);
    onClick(btn_Search, this, &FriendWindow::OnClickSearch);
    onClick(btn_Refresh, this, &FriendWindow::OnClickRefresh);
    onClick(m_btnNameSort, this, &FriendWindow::OnClickNameSortOrder);
    onClick(m_btnConnectSort, this, &FriendWindow::OnClickConnectSortOrder);
}

void FriendWindow::started() {
    BaseMainWindow::started();
    if (!isTest) return;
    ZVInGameTimer::Delay(10, bound(this, [this] {
                             Init();
                             UpdateData(eFriendTab::FriendList);
                         }));
}

void FriendWindow::SetEnterState(const std::string& Depth1, const std::string& Depth2) {
    BaseMainWindow::SetEnterState(Depth1, Depth2);
    // A first depth other than "Add" or "Log" opens the friends.
    UpdateData(Depth1 == "Add"   ? eFriendTab::FriendAdd
               : Depth1 == "Log" ? eFriendTab::FriendRequestList
                                 : eFriendTab::FriendList);
}

void FriendWindow::OnEnterWindow() {
    BaseMainWindow::OnEnterWindow();
    if (curTab == eFriendTab::FriendList) m_RewardBox->UpdateFriendBattleRewardView();
}

void FriendWindow::OnExitWindow() {
    BaseMainWindow::OnExitWindow();
    // True means that the list must be loaded, so the next visit asks the server for each tab
    // again.
    receiveData.fill(true);
    refreshTime = kRefreshSeconds;
    isRefresh = false;
}

void FriendWindow::OnDayChange() {
    // Only the chosen tab is loaded now; the others keep their flags and are loaded when they are
    // opened.
    receiveData.fill(true);
    UpdateData(curTab);
}

// The lists

FriendWindow::Players FriendWindow::listOf(eFriendTab tab) const {
    if (tab == eFriendTab::FriendRequestList) return friendRequestList;
    const zvUserData_Friend& store = account().friendData;
    Players players;
    for (const auto& player : tab == eFriendTab::FriendAdd ? store.RecommendList() : store.FriendList())
        players.push_back(*player);
    return players;
}

void FriendWindow::setList(eFriendTab tab, Players players) {
    if (tab == eFriendTab::FriendList) account().friendData.SetFriendList(players);
    if (tab == eFriendTab::FriendAdd) account().friendData.SetRecommendList(players);
    if (tab == eFriendTab::FriendRequestList) friendRequestList = std::move(players);
}

void FriendWindow::remove(eFriendTab tab, const std::string& friendCode) {
    Players players = listOf(tab);
    // A code that is not in the list changes nothing and draws nothing, so callers may try a list
    // without knowing whether the player is in it.
    if (!std::erase_if(players, [&](const FriendInfo& player) { return player.friendCode == friendCode; })) return;
    setList(tab, std::move(players));
    if (tab == curTab) redraw();
}

bool FriendWindow::succeeded(int result) { return windows().CommonResultMsgPopup(result) == 0; }

// These results mean that the list held here lags behind the server, so the player concerned is
// taken out of it.
bool FriendWindow::isOutOfDate(int result) {
    using enum ResponseResult;
    return ResponseResult(result) == NOT_FRIEND || ResponseResult(result) == ALREADY_FRIEND;
}

void FriendWindow::load(eFriendTab tab, engine::Action<> done) {
    // A list that is already held goes on at once. Otherwise `done` runs after the reply, even a
    // failed one: the tab then shows what is held, and its flag stays set so that the next load
    // asks again.
    if (!mustLoad(tab)) return done();
    const auto keep = [this, tab](const Players& players) {
        setList(tab, players);
        mustLoad(tab) = false;
    };
    const auto keepFriends = [this](const ResFriendList& reply) {
        account().friendData.SetData(reply);
        mustLoad(eFriendTab::FriendList) = false;
    };
    const auto keepRecommended = [this, keep](const ResFriendRecommendList& reply) {
        keep(reply.recommendList);
        // Clearing this lets update() count down. At first it is true, which keeps the countdown
        // idle until recommendations arrive.
        isRefresh = false;
    };
    const auto keepRequests = [keep](const ResFriendRequestList& reply) { keep(reply.requestList); };

    using namespace testPhotonServer;
    if (tab == eFriendTab::FriendList) return RequestFriendList(onSuccess<ResFriendList>(keepFriends, done));
    if (tab == eFriendTab::FriendAdd)
        return RequestFriendRecommond(onSuccess<ResFriendRecommendList>(keepRecommended, done));
    RequestFriendRequestList(onSuccess<ResFriendRequestList>(keepRequests, done));
}

void FriendWindow::UpdateData(eFriendTab tab) {
    if (tab == eFriendTab::None) return;
    curTab = tab;
    load(tab, [this, tab] {
        // The player may have changed tabs during the request. The list has been stored by then,
        // but sorting here would redraw and reset the order of the other tab.
        if (tab != curTab) return;
        // The sort handlers flip their flag before using it, so it is set to the opposite first.
        // Here true becomes false, and names run from z to a; for recommendations, false becomes
        // true and the latest login comes first.
        isNameOrder = true;
        if (tab != eFriendTab::FriendAdd) return OnClickNameSortOrder();
        isConnecterOrder = false;
        OnClickConnectSortOrder();
    });
}

void FriendWindow::sortList(const std::function<bool(const FriendInfo&, const FriendInfo&)>& before) {
    Players players = listOf(curTab);
    // Players who compare equal keep their former order. As the sorted list is stored, sorting by
    // login and then by name leaves equal names in login order.
    std::ranges::stable_sort(players, before);
    setList(curTab, std::move(players));
    redraw();
}

void FriendWindow::OnClickNameSortOrder() {
    isNameOrder = !isNameOrder;
    show(m_NameSortIcon);
    hide(m_ConnectSortIcon);
    turnArrow(m_NameSortIcon, !isNameOrder);
    sortList([this](const FriendInfo& a, const FriendInfo& b) {
        // Compared in lower case, so "anna" and "Anna" count as equal.
        const auto order = engine::lowerCase(a.name) <=> engine::lowerCase(b.name);
        return isNameOrder ? order < 0 : order > 0;
    });
}

void FriendWindow::OnClickConnectSortOrder() {
    isConnecterOrder = !isConnecterOrder;
    hide(m_NameSortIcon);
    // The recommendations are sorted by login too, but their sort buttons are disabled, so no
    // arrow is shown.
    show(m_ConnectSortIcon, curTab != eFriendTab::FriendAdd);
    turnArrow(m_ConnectSortIcon, isConnecterOrder);
    sortByConnection();
}

void FriendWindow::sortByConnection() {
    sortList([this](const FriendInfo& a, const FriendInfo& b) {
        return isConnecterOrder ? a.loginTime > b.loginTime : a.loginTime < b.loginTime;
    });
}

// Drawing

void FriendWindow::redraw(Scroll scroll) {
    // A reply can arrive when the window is not active. The lists have been changed by then; only
    // the drawing is left out.
    if (curTab == eFriendTab::None || !object().activeInScene()) return;
    SetUI(curTab);
    // Set before Show, because UpdateListView reads it for the rows.
    m_listedTab = curTab;
    friendScroll.Show<FriendListItem>("FriendListItem", listOf(curTab),
                                      std::bind_front(&FriendWindow::UpdateListView, this), scroll);
}

void FriendWindow::UpdateListView(FriendListItem& row, const FriendInfo& player) {
    // Uses the drawn tab and not curTab: a row drawn again while another tab loads still belongs
    // to the old list and needs its buttons.
    row.UpdateView(player, m_listedTab);
    row.ACT_ItemClick = bound(this, &FriendWindow::UpdateFriendStep);
}

void FriendWindow::SetUI(eFriendTab tab) {
    const int index = static_cast<int>(tab);
    for (const auto& button : {btn_FriendList, btn_FriendAdd, btn_FriendRequestList})
        button->ActiveButton(button->INDEX == index);
    for (int i = 0; const auto& page : {friendListObj, friendAddObj, friendRequestListObj}) show(page, i++ == index);
    for (const auto& sort : {m_btnNameSort, m_btnConnectSort}) SetButtonEnable(sort, tab != eFriendTab::FriendAdd);

    const Players players = listOf(tab);
    setText(bgLabel, GetUIText(kEmptyTexts[index]));
    show(bgLabel, players.empty());
    if (tab == eFriendTab::FriendList) {
        showFriendTab(players);
    } else if (tab == eFriendTab::FriendAdd) {
        setText(m_OwnCode, ownFriendCode());
        SetButtonEnable(btn_Refresh, isRefresh);
    } else {
        setText(requestListLabel, format(GetUIText("Friends_NumberOfApplicant"), std::ssize(players),
                                         tables().GetFriendData(0)->WaitingCount));
        SetButtonEnable(btn_RequestRejection, !players.empty());
    }
}

void FriendWindow::showFriendTab(const Players& friends) {
    setText(dailyRecvFriendPointLabel, format(GetUIText("Friends_DayCount"), account().friendData.DailyRecvFriendPoint,
                                              tables().GetFriendData(0)->DailyMaxReceiveCount));
    setText(friendListCountLabel, format(GetUIText("Friends_FriendCount"), std::ssize(friends), friendMaxCount()));
    SetButtonEnable(btn_FriendShip, std::ranges::any_of(friends, hasPointsToExchange));
    m_RewardBox->UpdateFriendBattleRewardView();
}

int FriendWindow::friendMaxCount() {
    const int level = account().userData.GetTeamLevel();
    // The limit comes from the entry one below the team level, so level 5 asks for 4. Level 1 has
    // no such entry and takes the default, as does a level whose row is missing.
    const auto row = level < 2 ? Row<JAccountInfoData>() : tables().GetAccountInfoData(level - 1);
    return row ? row->MaxFriend : tables().GetGlobalData()->DefaultMaxFriend;
}

// Finding players

void FriendWindow::OnClickSearch() {
    const std::string code(engine::trimmed(m_InputFriendCode->value()));
    if (code.empty()) return;
    // The player's own code gets the same answer as an unknown one, without a request.
    if (code == ownFriendCode()) return toast("Friends_Msg_CannotFindUser");
    const auto found = [this](const ResFriendSearch& reply) {
        // A reply can succeed without finding anybody; a serial of 0 or less tells so.
        if (reply.friendInfo->userSN <= 0) return toast("Friends_Msg_CannotFindUser");
        // The player found replaces the whole list of recommendations. The load flag is left
        // alone, so the result stays until a refresh, a new day or a new visit loads the list
        // again.
        setList(eFriendTab::FriendAdd, {*reply.friendInfo});
        redraw();
    };
    testPhotonServer::RequestFriendSearch(code, onSuccess<ResFriendSearch>(found));
}

void FriendWindow::OnClickRefresh() {
    // Takes the permission and clears it in one step, so a second click before the countdown ends
    // does nothing.
    if (!std::exchange(isRefresh, false)) return;
    refreshTime = kRefreshSeconds;
    SetButtonEnable(btn_Refresh, false);
    // Without this, load would find the list already held and send no request.
    mustLoad(eFriendTab::FriendAdd) = true;
    load(eFriendTab::FriendAdd, [this] {
        // Sorts directly, since the click handler would flip the order at each refresh.
        if (curTab == eFriendTab::FriendAdd) sortByConnection();
    });
}

void FriendWindow::update() {
    if (isRefresh) return;
    refreshTime -= engine::frameTime();
    isRefresh = refreshTime <= 0;
    setCaption(btn_Refresh, isRefresh ? GetUIText("Friends_ReFreshBtn")
                                      : format(GetUIText("Commodity_Left_Sec"), engine::toText(refreshTime, "N0")));
    // Runs once for each countdown, as the next frame returns at the top while isRefresh is true.
    if (isRefresh) SetButtonEnable(btn_Refresh, true);
}

void FriendWindow::OnClickFriendCodeCopy() {
    engine::device().outside.copy(ownFriendCode());
    toast("ToastMsg_CompleteCopy");
}

}  // namespace zorvane
