/*
 * Chooses what the club tab shows by asking the server. UpdateView first asks for the club; with
 * one it opens the lobby, without one it goes through the battle results and then asks whether a
 * join request is waiting, which leads to the waiting view or the recommendations. The views start
 * the same walk again through ACT_REFRESH, and setState shows one of the three at most.
 */
#include "game/ui/community/club/club_window.h"

#include "game/account/areas/user_data_club.h"
#include "game/app/state/user_info.h"
#include "game/net/requests/club_requests.h"
#include "game/ui/community/club/club_join.h"
#include "game/ui/community/club/club_lobby_window.h"
#include "game/ui/community/club/club_recommend_view.h"
#include "game/ui/community/club/club_results.h"

namespace zorvane {

using engine::bound;

COMPONENT(ClubWindow)

void ClubWindow::OnEnterWindow() {
    BaseMainWindow::OnEnterWindow();
    m_ViewClubRecommend->ACT_REFRESH = m_ViewClubLobby->ACT_REFRESH = m_ViewJoinWaiting->ACT_REFRESH =
        bound(this, [this] { RefreshView(); });
    // The views stay hidden until the answers tell which one fits.
    setState(eState::NONE);
    UpdateView();
}

// The player may have been expelled from the club that is shown.
void ClubWindow::OnStartWindow() {
    BaseMainWindow::OnStartWindow();
    if (m_ViewClubLobby->isActive() && !account().club.Info()) UpdateView();
}

void ClubWindow::OnExitWindow() {
    BaseMainWindow::OnExitWindow();
    m_visit.end();
    setState(eState::NONE);
}

void ClubWindow::UpdateView() {
    m_visit.end();
    testPhotonServer::RequestClubInfo(m_visit.during([this](int, int result) {
        // Both are needed: a good result without club data counts as having no club.
        if (result == 0 && account().club.Info()) return showLobby();
        collectBattleResults(m_visit, [this] { showWithoutClub(); });
    }));
}

// One that is open already begins anew: whatever led here has left the tab without its list.
void ClubWindow::showLobby() {
    // Read before setState, which shows the lobby and would hide whether it was open before.
    const bool isOpen = m_ViewClubLobby->isActive();
    setState(eState::LOBBY);
    if (isOpen) m_ViewClubLobby->SetData(account().club.Info());
}

void ClubWindow::showWithoutClub() {
    testPhotonServer::RequestClubRequestInfo(m_visit.during([this](bool waits, const GuildInfo* club) {
        setState(waits ? eState::WAITING : eState::RECOMMEND);
        waits ? m_ViewJoinWaiting->SetData(*club) : m_ViewClubRecommend->SetStart();
    }));
}

void ClubWindow::setState(eState state) {
    show(m_ViewClubRecommend, state == eState::RECOMMEND);
    show(m_ViewClubLobby, state == eState::LOBBY);
    show(m_ViewJoinWaiting, state == eState::WAITING);
    for (const auto& guide : {m_ViewNaviChar, m_ViewNaviCharMessage})
        show(guide, state == eState::RECOMMEND || state == eState::WAITING);
}

}  // namespace zorvane
