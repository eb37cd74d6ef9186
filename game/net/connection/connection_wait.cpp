/*
 * Runs one wait at a time. The Begin methods choose it, Enter switches to it and restarts the
 * clock, and Update counts the time or keeps a message uncovered. Silence past the limit brings up
 * the player's popup, while too long offline leads straight to the title. Waits begun while the
 * player's popup stands are held back until it is gone.
 */
#include "game/net/connection/connection_wait.h"

#include "game/app/state/game_manager.h"
#include "game/app/zorvane_application.h"
#include "game/net/connection/test_photon_server.h"
#include "game/tables/ui_text.h"
#include "game/ui/framework/popup_message.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/zv_out_game_ui_mng.h"

namespace zorvane {

namespace {

constexpr float kMostSilence = 10;
constexpr float kMostTimeOffline = 30;

// A screen that waits for its answer may hold a blocker over all ordinary popups, and would never take it away.
void putInFront(const engine::Ref<PopupBase>& popup) {
    if (popup) popup->SetPanelDepth(WindowManager::DEPTH_POPUP_SYSTEM);
}

// The loading popup would take the touches that are meant for the message, and a late answer may show it anew.
void uncoverMessage() {
    zvOutGameUIMng::Instance()->HideLoadingPopup(true);
    ZorvaneApplication::Instance()->isEscapeDisable = true;
}

}  // namespace

void ConnectionWait::Begin(For what) {
    // Only the latest request made during the player's popup is kept. A repeated Internet is
    // ignored, so reports at 5 and 20 seconds still end at 30.
    if (m_for == For::Player)
        m_afterPopup = what;
    else if (m_for != For::Internet || what != For::Internet)
        Enter(what);
}

void ConnectionWait::BeginForInternet(engine::Ref<PopupBase> popup) {
    putInFront(popup);
    // The player's popup must stay in m_popup, since hasPopup decides by it when that wait ends.
    if (m_for != For::Player) m_popup = popup;
    Begin(For::Internet);
}

void ConnectionWait::BeginForPlayer(engine::Ref<PopupBase> popup) {
    putInFront(popup);
    m_popup = popup;
    m_afterPopup = For::Nothing;
    // Begin would only queue the request if a player's popup already stood.
    Enter(For::Player);
}

void ConnectionWait::Enter(For what) {
    const For former = std::exchange(m_for, what);
    m_waited = 0;
    m_isCounting = true;
    const auto ui = zvOutGameUIMng::Instance();
    switch (what) {
        case For::Nothing:
            // Connection showed no loading popup, so one that stands now belongs to somebody else.
            if (former != For::Connection) ui->HideLoadingPopup(false);
            return;
        case For::Connection:
            return;
        case For::Answer:
            return ui->ShowLoadingPopup(false);
        case For::Internet:
        case For::Player:
            uncoverMessage();
    }
}

bool ConnectionWait::hasPopup() const { return m_popup && m_popup->object().activeInScene(); }

void ConnectionWait::Update() {
    switch (m_for) {
        case For::Nothing:
            return;
        case For::Connection:
        case For::Answer:
            return UpdateTimer();
        case For::Internet:
            return UpdateServerDisconnectTimer();
        case For::Player:
            // A late answer may also open a window, which hides the popup: nobody could end the wait then.
            hasPopup() ? uncoverMessage() : Enter(m_afterPopup);
    }
}

void ConnectionWait::UpdateTimer() {
    if (m_waited > kMostSilence) return ShowReconnection();
    m_waited += engine::frameTime();
}

void ConnectionWait::UpdateServerDisconnectTimer() {
    if (m_waited > kMostTimeOffline) {
        // The state is cleared first, so the next Update does not ask for the title again.
        Enter(For::Nothing);
        return testPhotonServer::GoLogoScene(true);
    }
    // Stopped at 12 seconds, for example, the sum stays at 12 and this wait no longer runs out.
    if (m_isCounting) m_waited += engine::unscaledFrameTime();
    uncoverMessage();
}

void ConnectionWait::ShowReconnection() {
    const auto restart = [] {
        // uncoverMessage has disabled escape throughout the player's wait, so it is given back
        // before the restart.
        ZorvaneApplication::Instance()->isEscapeDisable = false;
        testPhotonServer::GoLogoScene(true);
    };
    const std::string& title = GetUIText("Commodity_Msg_Notice");
    const std::string& message = GetUIText("NetworkMsg_Reconnection");
    if (GameManager::ins()->SceneStatus == eScene_Status::None)
        BeginForPlayer(ZorvaneApplication::Instance()->ShowNetReconnection(title, message, restart));
    else
        BeginForPlayer(windows().ShowPopupConfirmMessage(title, message, restart));
}

}  // namespace zorvane
