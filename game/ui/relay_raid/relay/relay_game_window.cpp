/*
 * Makes sure that the stages and the squad have arrived before it builds the map and shows how the
 * run stands. OnEnterWindow asks for the stages if the account holds no run, CheckTeamInfo for the
 * squad, and LoadPresetMap then builds the map and calls RefreshView. A failed request on entering
 * ends in leaveWithoutRun. As relayRun() throws without a run, the handlers that can fire early
 * check owned().RelayGameTeam first.
 */
#include "game/ui/relay_raid/relay/relay_game_window.h"

#include "engine/base/format.h"
#include "engine/layouts/template.h"
#include "game/account/account_steps.h"
#include "game/account/areas/relay_game_team_info.h"
#include "game/net/protocol/raid_records.h"
#include "game/net/requests/relay_requests.h"
#include "game/tables/league_records.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/relay_raid/relay/cheer_cards.h"
#include "game/ui/relay_raid/relay/relay_game_map.h"
#include "game/ui/widgets/widget_states.h"

namespace zorvane {

using engine::bound;
using steps::owned;

COMPONENT(RelayGameWindow)

void RelayGameWindow::Init() {
    _windowName = EWINDOW_NAME::RelayGameWindow;
    initButton();
}

void RelayGameWindow::UpdateSafeArea() {
    m_BottomBar_Frame->setSize(windows().SCREEN_WIDTH(), m_BottomBar_Frame->height());
}

void RelayGameWindow::initButton() {
    const auto opens = [this](const engine::Ref<engine::Button>& button, ePopup popup) {
        // The run is checked at the tap and not here, because the buttons are set up before the
        // stages may have arrived.
        onClick(button, this, [popup] {
            if (owned().RelayGameTeam) windows().ShowPopup(popup);
        });
    };
    opens(m_BtnStore, ePopup::PopupRelayGameStore);
    opens(m_BottomBar_Btn_Info, ePopup::PopupRelayCheerCardInfo);
    opens(m_BottomBar_Btn_Edit, ePopup::PopupRelayTeam);
    onClick(m_BottomBar_Btn_Team_Up, this, [] {
        if (owned().IsSetRelayTeam()) windows().ShowPopup(ePopup::PopupRelayGameTeamSlider);
    });
    onClick(m_BottomBar_Btn_Reset, this, &RelayGameWindow::OnClickAllReset);
    onClick(m_btnToolTip, this, [this] { show(m_ToolTip); });
    onClick(m_btnToolTipBack, this, [this] { hide(m_ToolTip); });
}

void RelayGameWindow::OnEnterWindow() {
    BaseMainWindow::OnEnterWindow();
    if (owned().RelayGameTeam) return CheckTeamInfo();
    testPhotonServer::RequestRelayGameStage(bound(this, [this](bool isSuccess) {
        if (!isSuccess || !owned().RelayGameTeam) return leaveWithoutRun();
        CheckTeamInfo();
    }));
}

// The next visit asks again.
void RelayGameWindow::leaveWithoutRun() {
    // The reply can come after the player has left, and then the window now on top must not be
    // closed. The run is dropped either way.
    if (IsWindowActive()) {
        windows().CloseAllPopup(false);
        windows().PopWindow();
    }
    owned().RelayGameTeam.reset();
}

void RelayGameWindow::OnStartWindow() {
    BaseMainWindow::OnStartWindow();
    // On a first visit the run may still be on its way; RefreshView then draws the bar once the
    // map is loaded.
    if (owned().RelayGameTeam) UpdateBottomBar();
    hide(m_ToolTip);
}

void RelayGameWindow::OnExitWindow() {
    BaseMainWindow::OnExitWindow();
    hide(m_ToolTip);
    // The routine reads relayRun() each second, so it must not outlive the visit.
    m_coResetTimer.stop();
}

void RelayGameWindow::CheckTeamInfo() {
    // A squad that has already come from the server is not asked for again, and the map is built
    // at once.
    if (relayRun().IS_SERVER_TEAM_DATA) return LoadPresetMap();
    relayRun().RefreshCharData();
    // Only the second number of the reply is read, and 0 means success.
    testPhotonServer::RequestRelayGameTeamInfo(bound(this, [this](int, int result) {
        // Without its squad the run would go on with a fresh one.
        result == 0 ? LoadPresetMap() : leaveWithoutRun();
    }));
}

void RelayGameWindow::LoadPresetMap() {
    if (m_MapPreset) m_MapPreset->destroyNow();
    // The world's number is padded to two digits, so world 3 loads RelayGameMapPreset_03.
    m_MapPreset = engine::instantiate(engine::format("RelayGameMapPreset_{0:D2}", relayRun().WORLD_ID), m_MapPanel);
    // The map reports its changes through ACT_REFRESH, which brings them to the cheer cards, the
    // reset timer and the bar below.
    if (m_MapPreset) m_MapPreset->get<RelayGameMapPreset>()->ACT_REFRESH = bound(this, &RelayGameWindow::RefreshView);
    RefreshView();
}

void RelayGameWindow::RefreshView() {
    CheackSelectAbleCheerCard();
    CheckWorldStateView();
    ShowResetTimer();
    UpdateBottomBar();
}

void RelayGameWindow::CheckWorldStateView() {
    show(m_View_All_Clear, relayRun().GetWorldState() == eRelayState::Complete);
}

void RelayGameWindow::CheackSelectAbleCheerCard() {
    if (!isCheerDue()) return;
    // Serves both as a direct call and as the reply's handler, hence the two unused numbers with
    // defaults. It looks at the list again because the reply may have left it empty.
    const auto offer = [](int = 0, int = 0) {
        if (!relayRun().SELECT_ABLE_CHEER_CARD.empty()) windows().ShowPopup(ePopup::PopupRelayCheerCardSelect);
    };
    if (!relayRun().SELECT_ABLE_CHEER_CARD.empty()) return offer();
    testPhotonServer::RequestRelayGameGetCheerCardList(bound(this, offer));
}

void RelayGameWindow::UpdateBottomBar() {
    const eRelayState state = relayRun().GetWorldState();
    show(m_BottomBar_DisableTeamInfo, !owned().IsSetRelayTeam());
    show(m_BottomBar_Playing, state == eRelayState::Play);
    show(m_BottomBar_Lose, state == eRelayState::Fail);
    show(m_BottomBar_Complete, state == eRelayState::Complete);
    // The squad can be edited only while the run is Ready, before it is played.
    show(m_BottomBar_Btn_Edit, state == eRelayState::Ready);
    // The labels and effects are matched to kCheerGroups by index, so both lists need an entry for
    // each group.
    for (size_t i = 0; i < kCheerGroups.size(); ++i) {
        const size_t count = ownedCheers(kCheerGroups[i]).size();
        setText(m_BottomBar_ListCheerCard[i], std::to_string(count));
        show(m_BottomBar_ListCheerCardEffect[i], count > 0);
    }
    showSquad(m_BottomBar_Player);
}

void RelayGameWindow::OnClickAllReset() {
    // A completed world has nothing left to lose, so it is reset without asking. In any other
    // state the player must confirm.
    if (owned().RelayGameTeam && relayRun().GetWorldState() == eRelayState::Complete) return requestWorldInitialize();
    askLarge("Commodity_Msg_Notice", "Commodity_PopupText_RelayGameReset",
             bound(this, &RelayGameWindow::requestWorldInitialize));
}

void RelayGameWindow::requestWorldInitialize() {
    testPhotonServer::RequestRelayGameInitialization(bound(this, [this](bool isSuccess) {
        // Starting over from CheckTeamInfo also rebuilds the map, which has to match the WORLD_ID
        // of the run as it is after the reset.
        if (isSuccess && owned().RelayGameTeam) CheckTeamInfo();
    }));
}

void RelayGameWindow::ShowResetTimer() { m_coResetTimer = run(coResetTimer()); }

engine::Routine RelayGameWindow::coResetTimer() {
    // The remaining time is read anew on each pass. If none is left at the start, the loop is
    // skipped and the button is enabled at once.
    while (relayRun().GetWorldResetAbleTime().count > 0) {
        ZorvaneUtil::SetButtonEnable(m_BottomBar_Btn_Reset, false);
        co_await engine::realSeconds(1);
    }
    ZorvaneUtil::SetButtonEnable(m_BottomBar_Btn_Reset, true);
}

}  // namespace zorvane
