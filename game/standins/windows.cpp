/*
 * Carries out window manager requests by writing them to the log instead of opening anything. Two
 * calls also steer the program: a confirm message either goes to the onMessage handler or counts
 * as confirmed, and a server result may run the caller's error action and return to the logo
 * scene.
 */
#include "game/standins/windows.h"

#include "engine/base/format.h"
#include "game/app/game_manager.h"
#include "game/app/zorvane_application.h"
#include "game/net/connection/test_photon_server.h"

namespace zorvane {

using engine::enumName;
using engine::format;
using engine::logInfo;

void WindowManager::InitReStart() { GameManager::ins()->SetSceneStatus(eScene_Status::None); }
void WindowManager::InitOutGame() { logInfo("window LobbyWindow"); }
void WindowManager::InitInGame(engine::Ref<engine::Object>) {}

void WindowManager::ShortCutWindow(EWINDOW_NAME window, const std::string& depth_1, const std::string& depth_2) {
    logInfo(format("window {0} {1} {2}", enumName(window), depth_1, depth_2));
}

// The result is null for every popup, so callers must test it before use.
engine::Ref<PopupBase> WindowManager::ShowPopup(ePopup popup, bool) {
    logInfo(format("popup {0}", enumName(popup)));
    return nullptr;
}

void WindowManager::ShowToastPopup(std::string_view msg) { logInfo(format("toast {0}", msg)); }
// Logs the id itself; no text is looked up for it.
void WindowManager::ShowToastPopupTable(std::string_view id) { logInfo(format("toast {0}", id)); }

void WindowManager::ShowPopupConfirmMessage(std::string_view title, std::string_view message,
                                            engine::Action<> actConfirm, engine::Action<> actClose, std::string_view,
                                            std::string_view) {
    logInfo(format("message {0}: {1}", title, message));
    // A handler receives both actions and decides which one to run. Without one the message is
    // confirmed at once, before this call returns, so that a flow waiting for an answer goes on.
    if (onMessage) return onMessage({std::string(title), std::string(message), actConfirm, actClose});
    actConfirm();
}

int WindowManager::CommonResultMsgPopup(int resultValue, int, engine::Action<> exceptionFunction) {
    // These three codes pass without a log entry or the error action. Any other is logged with at
    // least four digits, 202 as SERVER_ERROR_0202.
    if (resultValue == 0 || resultValue == 18 || resultValue == 2400) return resultValue;
    logInfo(format("toast SERVER_ERROR_{0:D4}", resultValue));
    exceptionFunction();
    // Comes after exceptionFunction, so the caller's own handling has run before the scene
    // changes.
    if (resultValue == 202 || resultValue == 204) testPhotonServer::GoLogoScene(true);
    return resultValue;
}

}  // namespace zorvane
