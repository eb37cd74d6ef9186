#include "game/ui/leagues/competition_window.h"

#include "engine/base/format.h"
#include "game/app/user_info.h"
#include "game/net/requests/club_requests.h"
#include "game/net/requests/league_requests.h"
#include "game/ui/framework/window_manager.h"
#include "game/ui/leagues/away/away_window.h"

namespace zorvane {

using engine::bound;

COMPONENT(CompetitionWindow)

namespace {

int openingLevel(std::string_view contentsType) {
    const auto rows = tables().all<TABLEDATA::JOpenContents>("ContentsType", contentsType);
    return rows.empty() ? 0 : rows.back()->Value;
}

bool isLocked(std::string_view contentsType) { return account().userData.GetTeamLevel() < openingLevel(contentsType); }

void showLock(const engine::Ref<engine::Object>& lock, const engine::Ref<engine::Label>& label, std::string_view contentsType) {
    show(lock, isLocked(contentsType));
    setText(label, engine::format(GetUIText("Commodity_OpenContentsLevel"), openingLevel(contentsType)));
}

}  // namespace

bool mayEnterContents(std::string_view contentsType) {
    if (!isLocked(contentsType)) return true;
    toast("SERVER_ERROR_0417");
    return false;
}

void CompetitionWindow::Init() {
    _windowName = EWINDOW_NAME::CompetitionWindow;
    onClick(m_BtnLeage, this, &CompetitionWindow::OnClickLeage);
    onClick(m_BtnAwayGame, this, &CompetitionWindow::OnClickAwayGame);
    onClick(m_BtnClubBattle, this, &CompetitionWindow::OnClickClubBattle);
}

void CompetitionWindow::enabled() {
    BaseMainWindow::enabled();
    isLeagueAccessible = !isLocked("MainLeague");
    showLock(m_LockLeague, m_LockLeague_Label, "MainLeague");
    showLock(m_LockAwayGame, m_LockAwayGame_Label, "AwayGame");
    ReqMainLeagueStatus();
}

void CompetitionWindow::ReqMainLeagueStatus() {
    testPhotonServer::RequestMainLeagueStatus(bound(this, [this](bool isOpen) {
        isOpenMainLeage = isOpen;
        show(m_LockLeagueSeason, isLeagueAccessible && !isOpen);
    }));
}

void CompetitionWindow::OnClickLeage() {
    if (!mayEnterContents("MainLeague")) return;
    if (!isOpenMainLeage) return toast("League_Ranking_Calc_Text");
    windows().PushWindow(EWINDOW_NAME::LeagueWindow);
}

void CompetitionWindow::OnClickAwayGame() {
    if (!mayEnterContents("AwayGame")) return;
    if (const auto window = windows().PushWindow<AwayWindow>()) window->SetTickInfo(0);
}

void CompetitionWindow::OnClickClubBattle() {
    if (!account().club.Info()) return void(windows().PushWindow(EWINDOW_NAME::ClubWindow));
    testPhotonServer::RequestClubMemberList([](bool ok, const ResGuildMemberList*) {
        if (ok) windows().PushWindow(EWINDOW_NAME::ClubBattleWindow);
    });
}

}  // namespace zorvane
