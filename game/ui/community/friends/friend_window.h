#pragma once

#include <array>

#include "engine/widgets/input.h"
#include "game/ui/community/friends/friend_list_item.h"
#include "game/ui/framework/base_main_window.h"
#include "game/ui/framework/renewed_daily.h"
#include "game/ui/widgets/lists/ui_list_view.h"

namespace zorvane {

class ButtonTab;
class FriendRewardBox;

// The player's friends, players who could be, and those who have asked. Each tab is loaded once in a visit.
class FriendWindow : public BaseMainWindow, public RenewedDaily {
    // clang-format off
    FIELDS(FriendWindow, BaseMainWindow,
           btn_FriendList, btn_FriendAdd, btn_FriendRequestList, bgLabel, friendScroll,
           m_btnNameSort, m_NameSortIcon, m_btnConnectSort, m_ConnectSortIcon,
           friendListObj, btn_FriendShip, friendListCountLabel, dailyRecvFriendPointLabel, m_RewardBox,
           friendAddObj, btn_FriendCodeCopy, btn_Search, btn_Refresh, m_InputFriendCode, m_OwnCode,
           friendRequestListObj, btn_RequestRejection, requestListLabel, isTest)
    // clang-format on
public:
    void Init() override;
    using BaseMainWindow::SetEnterState;
    void SetEnterState(const std::string& Depth1, const std::string& Depth2) override;
    void OnEnterWindow() override;
    void OnExitWindow() override;
    void OnDayChange() override;
    void UpdateData(eFriendTab tab);

    void OnClickFriendTab(int index) { UpdateData(eFriendTab(index)); }
    void OnClickNameSortOrder();
    void OnClickConnectSortOrder();
    void OnClickSearch();
    void OnClickRefresh();
    void OnClickFriendCodeCopy();
    void OnClickPointAll() { ReqFriendAllPoint(); }
    void OnClickAllRejection() { ReqFriendAllReject(); }
    void UpdateFriendStep(eFriendBtnEvent event, const FriendInfo& player);

    void started() override;
    void update() override;

private:
    using Players = std::vector<FriendInfo>;
    using Scroll = CUIListView::Scroll;
    static constexpr float kRefreshSeconds = 10;

    // Friends and recommendations are the account's; only the requests are the window's.
    Players listOf(eFriendTab tab) const;
    void setList(eFriendTab tab, Players players);
    void remove(eFriendTab tab, const std::string& friendCode);
    void markAsked(const std::string& friendCode);
    bool& mustLoad(eFriendTab tab) { return receiveData.at(static_cast<size_t>(tab)); }
    void load(eFriendTab tab, engine::Action<> done);
    void sortList(const std::function<bool(const FriendInfo&, const FriendInfo&)>& before);
    void sortByConnection();

    void InitView();
    void redraw(Scroll scroll = Scroll::ToStart);
    void UpdateListView(FriendListItem& row, const FriendInfo& player);
    void SetUI(eFriendTab tab);
    void showFriendTab(const Players& friends);

    void ReqFriendRequest(const FriendInfo& player);
    void ReqFriendAccept(const FriendInfo& player);
    void ReqFriendReject(const FriendInfo& player);
    void ReqFriendAllReject();
    void ReqFriendDelete(const FriendInfo& player);
    void ReqFriendPoint(const FriendInfo& player);
    void ReqFriendAllPoint();
    void ReqFriendinfo(const FriendInfo& player);
    void ReqFriendMatch(const FriendInfo& player);

    // A reply's handler: tells the player of an error, and otherwise goes on with the reply. The window is kept for as
    // long as there are replies.
    template <class Reply>
    engine::Action<int, int, const Reply*> onSuccess(std::function<void(const Reply&)> next,
                                                     engine::Action<> then = {}) {
        return engine::bound(this, [next, then](int result, int, const Reply* reply) {
            if (succeeded(result)) next(reply ? *reply : Reply());
            then();
        });
    }
    // The same for one player of that tab, who leaves its list when the server says that they do not belong there.
    template <class Reply>
    engine::Action<int, int, const Reply*> onSuccess(eFriendTab tab, std::string friendCode,
                                                     std::function<void(const Reply&)> next) {
        return engine::bound(this, [=, this](int result, int, const Reply* reply) {
            if (succeeded(result)) next(reply ? *reply : Reply());
            if (isOutOfDate(result)) remove(tab, friendCode);
        });
    }
    static bool succeeded(int result);
    static bool isOutOfDate(int result);
    static int friendMaxCount();

    engine::Ref<ButtonTab> btn_FriendList, btn_FriendAdd, btn_FriendRequestList;
    engine::Ref<engine::Object> friendListObj, friendAddObj, friendRequestListObj;
    engine::Ref<engine::Button> m_btnNameSort, m_btnConnectSort, btn_FriendShip, btn_FriendCodeCopy, btn_Search,
        btn_Refresh, btn_RequestRejection;
    engine::Ref<engine::Object> m_NameSortIcon, m_ConnectSortIcon;
    engine::Ref<engine::Label> bgLabel, friendListCountLabel, dailyRecvFriendPointLabel, requestListLabel, m_OwnCode;
    engine::Ref<engine::Input> m_InputFriendCode;
    engine::Ref<FriendRewardBox> m_RewardBox;
    CUIListView friendScroll;
    bool isTest = false;

    eFriendTab curTab = eFriendTab::None;
    eFriendTab m_listedTab = eFriendTab::None;  // the former one, while the chosen one loads
    std::array<bool, 3> receiveData{true, true, true};
    Players friendRequestList;
    float refreshTime = kRefreshSeconds;
    bool isRefresh = true;
    bool isNameOrder = false;       // ascending
    bool isConnecterOrder = false;  // the newest first
};

}  // namespace zorvane
