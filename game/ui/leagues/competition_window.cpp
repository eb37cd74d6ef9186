#include "game/ui/leagues/competition_window.h"

#include "game/account/areas/user_data_club.h"
#include "game/app/state/user_info.h"
#include "game/net/requests/club_requests.h"
#include "game/net/requests/league_requests.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/leagues/away/away_window.h"

namespace zorvane {

using engine::bound;

COMPONENT(CompetitionWindow)

namespace {

constexpr HubEntry kLeague{"MainLeague", HubEntry::Gate::TeamLevel, EWINDOW_NAME::LeagueWindow};

}  // namespace

void CompetitionWindow::Init() { _windowName = EWINDOW_NAME::CompetitionWindow; }

void CompetitionWindow::enabled() {
    HubWindow::enabled();
    showCards({{kLeague, m_BtnLeage, m_LockLeague, m_LockLeague_Label},
               {kAwayGames, m_BtnAwayGame, m_LockAwayGame, m_LockAwayGame_Label}});
    onClick(m_BtnLeage, this, &CompetitionWindow::OnClickLeage);
    onClick(m_BtnAwayGame, this, &CompetitionWindow::OnClickAwayGame);
    onClick(m_BtnClubBattle, this, &CompetitionWindow::OnClickClubBattle);
    ReqMainLeagueStatus();
}

void CompetitionWindow::ReqMainLeagueStatus() {
    testPhotonServer::RequestMainLeagueStatus(bound(this, [this](bool isOpen) {
        isOpenMainLeage = isOpen;
        show(m_LockLeagueSeason, kLeague.isOpen() && !isOpen);
    }));
}

void CompetitionWindow::OnClickLeage() {
    if (!kLeague.admits()) return;
    if (isOpenMainLeage) return void(windows().PushWindow(EWINDOW_NAME::LeagueWindow));
    toast("League_Ranking_Calc_Text");
    ReqMainLeagueStatus();  // for the next touch
}

void CompetitionWindow::OnClickAwayGame() {
    if (!kAwayGames.admits()) return;
    if (const auto window = windows().PushWindow<AwayWindow>()) window->SetTickInfo(0);
}

void CompetitionWindow::OnClickClubBattle() {
    if (!account().club.Info()) return void(windows().PushWindow(EWINDOW_NAME::ClubWindow));
    testPhotonServer::RequestClubMemberList([](bool ok, const ResGuildMemberList*) {
        if (ok) windows().PushWindow(EWINDOW_NAME::ClubBattleWindow);
    });
}

}  // namespace zorvane
