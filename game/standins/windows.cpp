#include "game/standins/windows.h"

#include "engine/base/format.h"
#include "game/app/game_manager.h"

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

engine::Ref<PopupBase> WindowManager::ShowPopup(ePopup popup, bool) {
    logInfo(format("popup {0}", enumName(popup)));
    return nullptr;
}

void WindowManager::ShowToastPopup(std::string_view msg) { logInfo(format("toast {0}", msg)); }
void WindowManager::ShowToastPopupTable(std::string_view id) { logInfo(format("toast {0}", id)); }

void WindowManager::ShowPopupConfirmMessage(std::string_view title, std::string_view message,
                                            engine::Action<> actConfirm) {
    logInfo(format("message {0}: {1}", title, message));
    actConfirm();
}

}  // namespace zorvane
