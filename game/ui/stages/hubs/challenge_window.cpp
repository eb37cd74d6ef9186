#include "game/ui/stages/hubs/challenge_window.h"

#include "game/app/state/game_manager.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/net/requests/trial_requests.h"
#include "game/tables/ui_text.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/stages/towers/floors.h"
#include "game/ui/widgets/time_texts.h"

namespace zorvane {

COMPONENT(ChallengeWindow)

namespace {

constexpr float kSecondsUntilRetry = 30;

constexpr HubEntry kWeekly{"WeeklyMatch", HubEntry::Gate::TeamLevel, EWINDOW_NAME::WeeklyWindow};
constexpr HubEntry kTower{"ChallengeTower", HubEntry::Gate::TeamLevel, EWINDOW_NAME::TowerWindow};
constexpr HubEntry kRelay{"RelayGame", HubEntry::Gate::Rule, EWINDOW_NAME::RelayGameWindow};

}  // namespace

void ChallengeWindow::Init() { _windowName = EWINDOW_NAME::ChallengeWindow; }

void ChallengeWindow::enabled() {
    HubWindow::enabled();
    showCards({{kWeekly, weeklyBtn, m_LockWeekly, m_LockWeekly_Label},
               {kTower, towerBtn, m_LockTower, m_LockTower_Label},
               {kRelay, relayBtn, m_LockRelay}});
    setText(m_LockRelay_Label, GetUIText("Commodity_OpenCondition_RelayGame"));
    engine::show(m_Info_Tower, kTower.isOpen());
    // Any row for the underground covers it, at every level.
    const bool isCovered = openingLevel("MonthlyTower").has_value();
    engine::show(m_LockMonthly, isCovered);
    engine::show(m_Info_MonthlyTower, !isCovered);
    UpdateView();
}

void ChallengeWindow::OnEnterWindow() {
    HubWindow::OnEnterWindow();
    RequestUnderGroudnInfoList();
}

void ChallengeWindow::OnExitWindow() {
    HubWindow::OnExitWindow();
    stopCountdown(m_lblMonthlyTowerTimer);
}

void ChallengeWindow::OnClickWeekly() { kWeekly.enter(); }
void ChallengeWindow::OnClickTower() { kTower.enter(); }
void ChallengeWindow::OnClickRelay() { kRelay.enter(); }
void ChallengeWindow::OnClickMonthlyTower() { windows().PushWindow(EWINDOW_NAME::MonthlyTowerWindow); }

void ChallengeWindow::UpdateView() { setText(m_lblTowerState, towerClimb().progressText("Challenge_Tower_Ongoing")); }

void ChallengeWindow::UpdateMontlyTowerInfo() {
    setText(m_lblMonthlyTowerState, undergroundClimb().progressText("Challenge_UndergroundStadium_Ongoing"));
    countDown(m_lblMonthlyTowerTimer, GameManager::ins()->UnderGroundRefreshTime(), untilResetText,
              bound(this, &ChallengeWindow::RequestUnderGroudnInfoList));
}

void ChallengeWindow::RequestUnderGroudnInfoList() {
    if (GameManager::ins()->UnderGroundRefreshTime() > serverNow()) return UpdateMontlyTowerInfo();
    testPhotonServer::RequestUnderGroundStadiumInfo(bound(this, [this](int, int result) {
        UpdateMontlyTowerInfo();
        if (result == 0) return;
        stopCountdown(m_lblMonthlyTowerTimer);
        setText(m_lblMonthlyTowerTimer, "");  // nobody knows how long the month has left
        run(CoAskAgainLater());
    }));
}

engine::Routine ChallengeWindow::CoAskAgainLater() {
    co_await engine::realSeconds(kSecondsUntilRetry);
    RequestUnderGroudnInfoList();
}

}  // namespace zorvane
