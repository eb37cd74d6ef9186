/*
 * Runs the club battle window and decides which of its two views is shown. Each start with a club
 * asks the server for the battle's state, then for the application, and only then does UpdateView
 * pick a view from the account() data. ChangeView stores and shows the choice, RefreshView fills
 * it, and a timer waits for the end of the phase, when a message leads back to the club. Leaving
 * the window stops the timer and ends the visit that the requests' callbacks belong to.
 */
#include "game/ui/community/club_battle/club_battle_window.h"

#include "game/account/areas/club_battle_info.h"
#include "game/account/areas/user_data_club.h"
#include "game/app/state/user_info.h"
#include "game/net/requests/club_battle_requests.h"
#include "game/tables/ui_text.h"
#include "game/ui/community/club_battle/club_battle_phases.h"
#include "game/ui/community/club_battle/club_battle_view_play.h"
#include "game/ui/community/club_battle/club_battle_view_ready.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"

namespace zorvane {

COMPONENT(ClubBattleWindow)

void ClubBattleWindow::Init() {
    _windowName = EWINDOW_NAME::ClubBattleWindow;
    onClick(m_btnRank, this, &ClubBattleWindow::OnClickRank);
    onClick(m_btnClubHistory, this, &ClubBattleWindow::OnClickClubHistory);
    onClick(m_btnPlayerHistory, this, &ClubBattleWindow::OnClickPlayerHistory);
    onClick(m_btnBattleCalendar, this, &ClubBattleWindow::OnClickBattleCalendar);
}

// The player may have been expelled meanwhile.
void ClubBattleWindow::OnStartWindow() {
    BaseMainWindow::OnStartWindow();
    if (!account().club.Info()) return void(TryToPopWindow());
    LoadClubBattleState();
    m_ViewPlay->ShowPuppetFlag();
}

void ClubBattleWindow::OnPauseWindow() {
    BaseMainWindow::OnPauseWindow();
    m_ViewPlay->HidePuppetFlag();
}

void ClubBattleWindow::OnExitWindow() {
    BaseMainWindow::OnExitWindow();
    m_ViewReady->InitView();
    // Otherwise the message about the end of the phase could appear after the player has left.
    m_coUpdateClubBattleTimer.stop();
    m_visit.end();
}

void ClubBattleWindow::LoadClubBattleState() {
    ReqClubBattleState(m_visit.during([this] { LoadClubBattleMatchState(); }));
}

void ClubBattleWindow::LoadClubBattleMatchState() {
    testPhotonServer::RequestClubBattleApplyInfo(m_visit.during([this](int, int) { LoadClubBattleHome(); }));
}

void ClubBattleWindow::UpdateView() {
    const ClubBattleInfo& battle = account().CLUB_BATTLE;
    // The view changes only when currentPhase() agrees with the state held in the account; the
    // timer starts either way. A battle in which the club has no match shows the ready view.
    if (const ClubPhase& phase = currentPhase(); phase.status == battle.MATCH_STATE)
        ChangeView(phase.isBattle && battle.STATE_MATCH ? eViewState::PLAY : eViewState::READY);
    UpdateClubBattleTimer();
}

void ClubBattleWindow::ChangeView(eViewState view) {
    // Set before RefreshView, which chooses what to fill by this field.
    m_eViewState = view;
    show(m_ViewReady, view == eViewState::READY);
    show(m_ViewPlay, view == eViewState::PLAY);
    RefreshView();
}

void ClubBattleWindow::RefreshView() {
    if (m_eViewState == eViewState::NONE) return;
    const bool plays = m_eViewState == eViewState::PLAY;
    plays ? m_ViewPlay->RefreshView() : m_ViewReady->UpdateView();
    show(m_btnPlayerHistory, plays);
    show(m_btnBattleCalendar, !plays);
}

void ClubBattleWindow::UpdateClubBattleTimer() { m_coUpdateClubBattleTimer = run(coUpdateClubBattleTimer()); }

// The remaining time is read again each second, so a changed value moves the end; one already at 0
// brings up the message at once.
engine::Routine ClubBattleWindow::coUpdateClubBattleTimer() {
    while (account().CLUB_BATTLE.MatchRemainTime() > 0) co_await engine::realSeconds(1);
    ShowClubBattleStateChangePopup();
}

void ClubBattleWindow::ShowClubBattleStateChangePopup() {
    // Captures nothing, so it does not depend on this window still being there. ClubWindow is
    // pushed last, after the history has been reset.
    const auto backToClub = [] {
        windows().CloseAllPopup(false);
        windows().ResetAllWindowHistory();
        windows().PushWindow(EWINDOW_NAME::ClubWindow);
    };
    windows().ShowPopupConfirmMessage(GetUIText("Commodity_PopupTop_Notice"),
                                      GetUIText("Commodity_PopupText_EndClubBattle"), backToClub);
}

void ClubBattleWindow::OnClickRank() { windows().ShowPopup(ePopup::PopupClubRanking); }
void ClubBattleWindow::OnClickClubHistory() { windows().ShowPopup(ePopup::PopupClubMatchHistory); }
void ClubBattleWindow::OnClickPlayerHistory() { windows().ShowPopup(ePopup::PopupClubBattleHistory); }
void ClubBattleWindow::OnClickBattleCalendar() { windows().ShowPopup(ePopup::PopupClubBattleInfo); }

}  // namespace zorvane
