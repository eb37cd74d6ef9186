// What stays open over a match, and what the return opens.

#include "engine/base/lists.h"
#include "game/app/state/game_manager.h"
#include "game/ui/framework/base_main_window.h"
#include "game/ui/framework/popup_base.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"

namespace zorvane {

using engine::Keep;
using engine::Object;
using engine::Ref;

void WindowManager::InitOutGame() {
    // No main window means there is nothing to restore, so the lobby is opened as the first one.
    if (!CurrentMainWindow()) {
        PushWindow(EWINDOW_NAME::LobbyWindow);
        return;
    }
    RestoreBackfromInGame();
    // Reading the wish also clears it, so the next return does not open the same window again.
    const EWINDOW_NAME next = std::exchange(m_moveWindow, EWINDOW_NAME::NONE);
    if (next == EWINDOW_NAME::NONE) return;
    // Going to another window starts from a cleared history; for the lobby the list is left as it
    // was restored.
    if (next != EWINDOW_NAME::LobbyWindow) ResetAllWindowHistory();
    PushWindow(next);
}

void WindowManager::InitInGame(Ref<Object> parent) {
    // During a match both kinds of popup hang under the match's own parent. popupParent() and
    // popupSystemParent() look for new ones once that is gone or inactive.
    if (parent) _popupParent = _popupSystemParent = parent;
}

// The topmost window and the popups over it come back; all older views stay hidden.
void WindowManager::RestoreBackfromInGame() {
    // Runs first, so that windows lost with the old scene are not taken from the cache.
    ClearSubWindowCache();
    bool isBelow = false;
    walkDown([&](BaseView& view) {
        const auto popup = dynamic_cast<PopupBase*>(&view);
        const Ref<BaseView> self(&view);
        // Hidden views are attached to the new parents too, since they may be shown later.
        view.object().setParent(popup ? popupParent() : mWindowParent(), Keep::Local);
        if (self) show(self, !isBelow);
        if (isBelow || !self) return;
        if (popup) return popup->initRestore();
        // Set after the first window is met: of lobby, shop and popup, the popup and the shop come
        // back and the lobby is hidden.
        isBelow = true;
        static_cast<BaseWindow&>(view).OnRestoreWindow();
    });
}

void WindowManager::ClearSubWindowCache() {
    std::erase_if(_loadedWindowDic, [](const auto& cached) { return !cached.second; });
}

void WindowManager::SetLobbyWindow() {
    CloseAllPopup(true);
    m_moveWindow = EWINDOW_NAME::LobbyWindow;
}

void WindowManager::ResetAllWindowHistory() {
    SetWindowActive(CurrentMainWindow(), false, false);
    CloseAllPopup(true);
    // Indexing adds an empty entry if the lobby was not loaded; the check below covers that case.
    const Ref<BaseView> lobby = _loadedWindowDic[EWINDOW_NAME::LobbyWindow];
    walkDown([&](BaseView& view) { hide(Ref<BaseView>(&view)); });
    if (!lobby || !engine::contains(m_listView, lobby)) return;
    // Taking it out and adding it again moves the lobby to the end, which is the top, without a
    // second entry.
    forget(*lobby);
    m_listView.push_back(lobby);
}

void WindowManager::InitReStart() {
    // Must come before ClearAll, as the popups are found through m_listView.
    CloseAllPopup(false);
    ClearAll();
    m_moveWindow = EWINDOW_NAME::NONE;
    m_waitingSystemChar.reset();
    GameManager::ins()->SetSceneStatus(eScene_Status::None);
}

void WindowManager::ClearAll() {
    m_listView.clear();
    _loadedWindowDic.clear();
}

void WindowManager::InitPopupList() { CloseAllPopup(true); }

// Gives one window at most: the top view, if that is a main window. With a popup on top the result
// is empty.
std::vector<Ref<BaseMainWindow>> WindowManager::GetMainWindowInListView() {
    const Ref<BaseMainWindow> window = as<BaseMainWindow>(top());
    return window ? std::vector{window} : std::vector<Ref<BaseMainWindow>>();
}

void WindowManager::InitViewList() {
    InitPopupList();
    // Works because InitPopupList has just removed the popups, so a window can be on top and be
    // told that it exits.
    for (const Ref<BaseMainWindow>& window : GetMainWindowInListView()) window->OnExitWindow();
    m_listView.clear();
}

}  // namespace zorvane
