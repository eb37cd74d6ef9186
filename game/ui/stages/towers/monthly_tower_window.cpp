/*
 * Shows the underground's floors in the shared tower window, together with the time until they are
 * reset. The answer to `requestProgress` runs `SetData`, which starts the countdown and draws the
 * floors. The countdown leads back to the request, either directly while no end is known or
 * through the message of `tellOfReset`.
 */
#include "game/ui/stages/towers/monthly_tower_window.h"

#include "game/app/state/game_manager.h"
#include "game/net/requests/trial_requests.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/stages/entry/popup_stage_info/popup_stage_info.h"
#include "game/ui/widgets/time_texts.h"

namespace zorvane {

COMPONENT(MonthlyTowerWindow)

void MonthlyTowerWindow::Init() {
    BaseTowerWindow::Init();
    _windowName = EWINDOW_NAME::MonthlyTowerWindow;
}

void MonthlyTowerWindow::OnExitWindow() {
    BaseTowerWindow::OnExitWindow();
    // Both ends of the countdown act for this window, with a message or a new request, so it must
    // not outlive the visit.
    stopCountdown(m_lblRefreshTimer);
}

MonthlyTowerWindow::Look MonthlyTowerWindow::look() const {
    // The four texts are matched to `Look` by position, so a swapped pair would still compile.
    return {"MonthlyTowerStageItem", "Challenge_UndergroundStadium_FloorTitle",
            "Challenge_UndergroundStadium_EnemyForce", "Challenge_UndergroundStadium_Move"};
}

// The countdown from before a match may have run out meanwhile; the answer brings the next one.
void MonthlyTowerWindow::requestProgress() {
    stopCountdown(m_lblRefreshTimer);
    testPhotonServer::RequestUnderGroundStadiumInfo(bound(this, [this](int, int) { SetData(); }));
}

void MonthlyTowerWindow::showInEntry(PopupStageInfo& popup, int floorId) const {
    popup.SetStageInfo(tables().GetUnderGroundStadiumData(floorId));
}

void MonthlyTowerWindow::SetData() {
    countDownToReset(m_lblRefreshTimer, bound(this, &MonthlyTowerWindow::tellOfReset),
                     bound(this, &MonthlyTowerWindow::requestProgress));
    showClimb(undergroundClimb());
}

void MonthlyTowerWindow::tellOfReset() {
    const auto reload = [this] {
        // Popups go first, as one may still show a floor from before the reset.
        windows().CloseAllPopup(false);
        requestProgress();
    };
    windows().ShowPopupConfirmMessage(GetUIText("Commodity_PopupTop_Notice"),
                                      GetUIText("Commodity_PopupText_CloseContents"), bound(this, reload));
}

}  // namespace zorvane
