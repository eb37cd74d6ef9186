/*
 * Fills the window's tabs and carries out what the player does in them: challenge a rival, ask for
 * new rivals, look at past matches and ranks. The rivals are kept in m_TargetDataList until
 * something resets it, and only an empty one makes UpdateMatchUpView ask the server. A challenge
 * goes from the row through OnClickChallenge to the server and on to openBattle, which finds the
 * rival again by its userSn. Ranks are kept for a while and matches are requested each time their
 * tab is drawn.
 */
#include "game/ui/leagues/main/league_window.h"

#include "engine/base/format.h"
#include "engine/base/lists.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/net/requests/league_requests.h"
#include "game/net/requests/request.h"
#include "game/ui/leagues/league_standing.h"
#include "game/ui/leagues/main/league_rows.h"
#include "game/ui/leagues/popup_league_battle_info.h"
#include "game/ui/shop/buying/popup_shop_buy.h"
#include "game/ui/widgets/forms/tab_bar.h"
#include "game/ui/widgets/rewards/popup_reward.h"

namespace zorvane {

using engine::bound;
using namespace testPhotonServer;

namespace {

constexpr int kTicketProduct = 10002;
constexpr float kRanksLast = 60;  // seconds

void UpdateBestRankView(RankListItem& row, const MainLeagueRank& rank) { row.UpdateView(rank); }
void UpdateUserRankView(RankListItem& row, const MainLeagueRank& rank) { row.UpdateView(rank); }

bool CheckDefTeamEnough() {
    const TeamPtr& defence = account().userData.GetLeagueTeamInfo();
    // A 0 stands for an empty place, so the defence must be complete before the player may attack.
    if (defence && !engine::contains(defence->m_PlaceSnNo(), 0)) return true;
    windows().ShowPopupConfirmMessage(GetUIText("Commodity_PopupTop_Notice"),
                                      GetUIText("Commodity_PopupText_LcakOfDefender"));
    return false;
}

}  // namespace

void LeagueWindow::UpdateMatchUpView() {
    if (m_TargetDataList) return;
    RequestMainLeagueTargetList(bound(this, [this](bool ok) {
        if (!ok || !IsWindowActive()) return;
        // A copy of the shared list; it also marks the rivals as loaded.
        m_TargetDataList = mainLeague().GetTargetList();
        m_MatchUpScrollView.Show<MatchListItem>("MatchListItem", *m_TargetDataList,
                                                std::bind_front(&LeagueWindow::UpdateTargetList, this));
        UpdateUserInfo();
        // Rewards are checked only here because isPlayedThrough needs the rivals' states. While a
        // tutorial takes over, they wait.
        if (!CheckTutorial()) CheckLeagueReward();
    }));
}

void LeagueWindow::UpdateTargetList(MatchListItem& row, const MainLeagueTarget& target) {
    row.UpdateView(target);
    row.ACT_Challenge = bound(this, &LeagueWindow::OnClickChallenge);
}

void LeagueWindow::OnClickListRefresh() {
    // With all rivals beaten or lost to, new ones come without a question or a price.
    if (isPlayedThrough()) return ReqTargetListRefresh(true);
    // Further clicks are ignored until the status has come, so there is one question at a time.
    // The reply frees the button even when it failed.
    if (std::exchange(isRefreshBtnClick, true)) return;
    RequestMainLeagueTargetRefreshStatus(bound(this, [this](const ResMainLeagueTargetRefreshStatus* status) {
        isRefreshBtnClick = false;
        if (status) offerRefresh(status->isFree);
    }));
}

void LeagueWindow::offerRefresh(bool isFree) {
    const Row<JMainLeagueData> rules = tables().GetMainLeagueData(1);
    const std::string& title = GetUIText("Commodity_PopupTop_MatchListRenewal");
    const std::string& caution = GetUIText("Commodity_PopupText_MatchListRenewalCaution");
    const std::string question = GetUIText("Commodity_PopupText_MatchListRenewal") + "\n";
    const engine::Action<> refresh = bound(this, [this] { ReqTargetListRefresh(false); });
    if (isFree) {
        const std::string period =
            engine::format(GetUIText("Commodity_PopupText_MatchListRenewalFree"), rules->MatchListFreeRenewalTime / 60);
        windows().ShowPopupConfirmMessage(title, question + period + "\n\n" + caution, refresh, {});
    } else {
        const UserGoodsData price{GoodsId(rules->MatchListRenewalGoodsId),
                                  rules->MatchListRenewalCost * (mainLeague().ResetCount + 1)};
        windows().ShowPopupGoodsConfirmMessage(title, question + GetUIText("Commodity_PopupText_MatchListRenewalPay"),
                                               caution, price, refresh, {});
    }
}

// The reply's goods are what is left after the price, or what there is with the reward for beating all rivals.
void LeagueWindow::ReqTargetListRefresh(bool isReward) {
    // The list has to be reset first, since UpdateMatchUpView returns at once while it holds one.
    const engine::Action<> reload = bound(this, [this] {
        m_TargetDataList.reset();
        UpdateMatchUpView();
    });
    RequestMainLeageTargetRefresh([isReward, reload](const ResMainLeagueTargetRefresh* reply) {
        if (!reply) return;
        // Goods go to the popup only for a reward that has some. In every other case, also when
        // the popup did not open, they are written straight to the account below.
        if (const auto popup = isReward && !reply->updateGoods.empty() ? windows().ShowPopup<PopupReward>() : nullptr) {
            popup->SetViewLabel("Commodity_PopupTop_CompleteVictory", "");
            popup->SetData(reply->updateGoods);
        } else {
            for (const UserGoods& total : reply->updateGoods) account().userData.teamInfoData.SetGoodsData(total);
        }
        reload();
        // Comes after the goods were handled, so the bar shows the new amounts.
        windows().UpdateGoods();
    });
}

void LeagueWindow::OnClickChallenge(const MainLeagueTarget& target) {
    if (!CheckDefTeamEnough()) return;
    // The userSn is copied because target refers to the row's own data, and the row may show
    // another rival when the answer comes.
    const auto answered = [this, targetSn = target.userSn](int result, const ResMainLeagueBattleIn* reply) {
        if (result == ResponseResult::MAINLEAGUE_NOT_OPEN)
            ShowMainLeageCalculate();
        else if (result == ResponseResult::NOT_ENOUGH_LEAGUE_TICKET)
            offerProduct({ShopType::Normal, tables().GetShopNormalData(kTicketProduct)}, {});
        else if (windows().CommonResultMsgPopup(result) == 0 && reply)
            openBattle(targetSn, *reply);
        // This result has also gone through the common message above; here the old data is thrown
        // away and loaded anew.
        if (result != ResponseResult::MAINLEAGUE_INVALID_TARGET) return;
        forgetVisit();  // the rivals are those of a season that is over
        LoadLeagueData();
    };
    RequestMainLeagueBatleIn(target.userSn, bound(this, answered));
}

void LeagueWindow::openBattle(int64_t targetSn, const ResMainLeagueBattleIn& reply) {
    // The rivals may have been dropped or replaced while the server was asked. If this one is
    // gone, no battle opens.
    if (!m_TargetDataList) return;
    const auto target = std::ranges::find(*m_TargetDataList, targetSn, &MainLeagueTarget::userSn);
    if (target == m_TargetDataList->end()) return;
    // The chosen rival is put into the shared league state before the popup opens.
    mainLeague().SetTargetData(*target);
    const auto popup = windows().ShowPopup<PopupLeagueBattleInfo>();
    if (!popup) return;
    // Makes the next OnStartWindow skip its reload, as the player is leaving for the match.
    popup->ACT_STAGE_BATTLE_START = bound(this, [this] { m_isBattleStart = true; });
    popup->UpdateView(reply);
}

void LeagueWindow::UpdateRecordView() {
    m_SeasonRecord->UpdateView();
    RequestMainLeagueHistory(bound(this, [this](const ResMainLeagueHistory* reply) {
        if (!reply) return;
        m_RecordScrollView.Show<RecordListItem>("RecordListItem", reply->mainLeagueHistories, UpdateHistoryView);
    }));
}

void LeagueWindow::UpdateHistoryView(RecordListItem& row, const MainLeagueHistory& match) { row.UpdateView(match); }

void LeagueWindow::UpdateRankView() { SetRankData(bound(this, &LeagueWindow::OnClickBestRank)); }

void LeagueWindow::SetRankData(engine::Action<> ready) {
    // Coming back to the tab within a minute uses the kept ranks and needs no request.
    if (m_ranksFreshFor > 0) return ready();
    RequestMainLeagueRankList(bound(this, [this, ready](const ResMainLeagueRankList* reply) {
        if (!reply) return;
        // The reply is kept whole, so switching between the best ranks and those near the player
        // needs no further request. Without a reply the old ranks stay and ready is not called.
        m_ranks = *reply;
        m_ranksFreshFor = kRanksLast;
        ready();
    }));
}

void LeagueWindow::showRanks(int tab, const std::vector<MainLeagueRank>& ranks) {
    m_RankTabs->Select(tab);
    m_RankScrollView.Show<RankListItem>("RankListItem", ranks, tab == 0 ? UpdateBestRankView : UpdateUserRankView);
}

}  // namespace zorvane
