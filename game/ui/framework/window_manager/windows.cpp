// Main windows and the ones inside them.

#include <algorithm>

#include "engine/base/format.h"
#include "engine/base/text.h"
#include "game/app/state/game_manager.h"
#include "game/app/zorvane_scene.h"
#include "game/content/sound_components.h"
#include "game/content/zv_resource_manager.h"
#include "game/ui/framework/base_sub_window.h"
#include "game/ui/framework/popup_base.h"
#include "game/ui/framework/renewed_daily.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/widgets/top_bar/out_game_top_bar.h"

namespace zorvane {

using engine::enumName;
using engine::format;
using engine::Keep;
using engine::Object;
using engine::Ref;

namespace {

constexpr float kHidden = 0.000001f;

// An empty reference is passed over, so hiding and showing also work where there is no window or
// no top bar.
void setScale(const auto& part, float scale) {
    if (part) part->object().setScale({scale, scale, scale});
}

// Those that were opened over a window stand above it, up to the next window.
std::vector<Ref<BaseView>> takePopupsOver(std::vector<Ref<BaseView>>& views, const BaseView& window) {
    // Works on the list from bottom to top. With [Lobby, A, B, Team, C] and Lobby as the window,
    // it returns [A, B] and leaves [Lobby, Team, C]. A window that is not in the list gives
    // nothing. The popups are only taken out here; closing them is up to the caller.
    const auto isPopup = [](const Ref<BaseView>& view) { return view->VIEW_TYPE() == eViewType::popup; };
    const auto own = std::ranges::find_if(views, [&](const Ref<BaseView>& view) { return view.get() == &window; });
    if (own == views.end()) return {};
    const auto last = std::find_if_not(own + 1, views.end(), isPopup);
    std::vector<Ref<BaseView>> popups(own + 1, last);
    views.erase(own + 1, last);
    return popups;
}

// Expects popups that have already left m_listView, so closing one cannot disturb this loop by
// changing that list. Each is tested again, because closing one may destroy another.
void close(const std::vector<Ref<BaseView>>& popups) {
    for (const Ref<BaseView>& popup : popups)
        if (popup) static_cast<PopupBase&>(*popup).SetClose();
}

}  // namespace

Ref<BaseMainWindow> WindowManager::CurrentMainWindow() {
    // Called for its side effect: destroyed views leave the list, so the loop can use each entry
    // without a test.
    top();
    for (auto view = m_listView.rbegin(); view != m_listView.rend(); ++view) {
        if ((*view)->VIEW_TYPE() != eViewType::window) continue;
        // A window inside another answers for the main window that holds it.
        if (const auto sub = dynamic_cast<BaseSubWindow*>(view->get())) return sub->MAIN_WINDOW();
        return dynamic_cast<BaseMainWindow*>(view->get());
    }
    return nullptr;
}

bool WindowManager::IsCurrentSubWindow(EWINDOW_NAME name) {
    const Ref<BaseMainWindow> current = CurrentMainWindow();
    if (!current || current->mWindowName() == EWINDOW_NAME::NONE || current->mWindowName() == name) return false;
    // The thousands tell which windows belong together. With TeamWindow (6000) current,
    // TeamWindow_League (6001) gives 6 on both sides and opens inside it; with LobbyWindow (2000)
    // current, 6 differs from 2 and it opens as a main window. Block 8, that of CommonBase, fits
    // inside any current window.
    const int block = static_cast<int>(name) / 1000;
    return block == static_cast<int>(EWINDOW_NAME::CommonBase) / 1000 ||
           block == static_cast<int>(current->mWindowName()) / 1000;
}

Ref<BaseWindow> WindowManager::PushWindow(EWINDOW_NAME name) {
    // Hidden before the new window is made, which is why a failure has to go through showAgain.
    ActiveAllPopup(false);
    const Ref<BaseWindow> opened = SetChangeWindow(name);
    if (opened)
        playCommonSound(opened->object(), eSoundTrigger::OnActivate);
    else
        showAgain();
    if (ZorvaneScene::Instance()) ZorvaneScene::DoActionSceneBGM_Auto();
    return opened;
}

// What was hidden for a window that could not be made.
void WindowManager::showAgain() {
    const Ref<BaseMainWindow> current = CurrentMainWindow();
    if (GetCurrentPopup())
        ActiveAllPopup(true);
    else if (current && !current->IsWindowActive())
        SetWindowActive(current, true, true);
}

Ref<BaseWindow> WindowManager::SetChangeWindow(EWINDOW_NAME name) {
    const Ref<BaseMainWindow> parent = IsCurrentSubWindow(name) ? CurrentMainWindow() : nullptr;
    // Each name keeps one window for reuse. An unknown name and a window destroyed since both read
    // as empty here, and both lead to a new one.
    Ref<BaseWindow> window = _loadedWindowDic[name];
    if (!window) {
        window = parent ? CreateWindow(name, parent->subWindowParent, eResourceUseType::None)
                        : CreateWindow(name, mWindowParent(), eResourceUseType::OutGame_Common);
        if (!window) {
            engine::logError(format("CreateWindow Failed : {0}", enumName(name)));
            return nullptr;
        }
        // Runs once for each window made, not at each opening; a window inside another gets its
        // main window here.
        const auto sub = dynamic_cast<BaseSubWindow*>(window.get());
        if (parent && sub)
            sub->Init(parent);
        else
            window->Init();
        _loadedWindowDic[name] = window;
    }
    const auto sub = dynamic_cast<BaseSubWindow*>(window.get());
    // A name from the current block still opens as a main window when its object carries no
    // BaseSubWindow.
    if (!parent || !sub) {
        PushMainWindow(window);
        return window;
    }
    // Hidden over the window inside, they would take the back key.
    const std::vector<Ref<BaseView>> leftOver = takePopupsOver(m_listView, *parent);
    parent->PushSubWindow(sub);
    // Closed last, so whatever a closing sets off finds the new window in place.
    close(leftOver);
    return window;
}

Ref<BaseWindow> WindowManager::CreateWindow(EWINDOW_NAME name, Ref<Object> parent, eResourceUseType useType) {
    // TeamWindow_League, for example, is loaded from "OutGame/PrefabUI/Window/teamwindow_league".
    const std::string asset = "OutGame/PrefabUI/Window/" + engine::lowerCase(enumName(name));
    const Ref<Object> made = zvResourceManager::ins()->Instantiate(asset, parent, false, useType);
    if (!made) {
        engine::logError(
            format("WINDOWCREATE FAILED : zvResourceManager.ins.Instantiate FAILED [{0}]", enumName(name)));
        return nullptr;
    }
    const Ref<BaseWindow> window = made->get<BaseWindow>();
    if (!window) {
        engine::logError(format("WINDOWCREATE FAILED : CAN'T FIND [BaseWindow] COMPONENT [{0}]", enumName(name)));
        // Without this the useless object would stay under the parent with nothing referring to
        // it.
        made->destroy();
        return nullptr;
    }
    made->setName(std::string(enumName(name)));
    // True for main windows, false for those made inside one, which come with None.
    made->get<ZVInGameCacheObject>()->isHeld = useType != eResourceUseType::None;
    return window;
}

void WindowManager::PushMainWindow(Ref<BaseWindow> window) {
    if (!window) return;
    if (const Ref<BaseMainWindow> current = CurrentMainWindow()) {
        // Opening the current window again only clears what lies inside and over it; the list and
        // its enter hook are left alone.
        if (current == Ref<BaseMainWindow>(dynamic_cast<BaseMainWindow*>(window.get()))) {
            current->PopAllSubWindow();
            // All before the window comes to light, where it may open one anew.
            const std::vector<Ref<BaseView>> over = takePopupsOver(m_listView, *window);
            close(over);
            if (!over.empty()) RefreshCurrentView();
            return;
        }
        // Both are noted while they are still current. PopWindow calls tellOfMissedMidnight for
        // the window and popup that come back.
        noteCovering(current);
        noteCovering(GetCurrentPopup());
        SetWindowActive(current, false, false);
    }
    // Left behind, they would come back over the window below.
    const std::vector<Ref<BaseView>> leftOver = takePopupsOver(m_listView, *window);
    // Keeps each window in the list once, so opening an older one moves it to the top: [Lobby,
    // Team, Shop] becomes [Lobby, Shop, Team] when Team is opened.
    forget(*window);
    if (mWindowParent()) window->object().setParent(mWindowParent(), Keep::Local);
    // Must precede the activation, so that the enter hook already finds this window as the current
    // one.
    m_listView.push_back(window);
    SetWindowActive(window, true, true);
    close(leftOver);
}

void WindowManager::SetWindowActive(Ref<BaseWindow> window, bool active, bool isEnter) {
    if (!window || !mWindowParent()) return;
    if (!active) {
        // The exit hook runs while the window is still in sight; isEnter plays no part on this
        // path.
        window->OnExitWindow();
        return hide(window);
    }
    show(window);
    // Showing may run code that destroys the window, so it is tested again before its hooks.
    if (!window) return;
    if (isEnter)
        window->OnEnterWindow();
    else
        IS_ACTIVE_POPUP() ? window->OnPauseWindow() : window->OnStartWindow();
}

bool WindowManager::PopWindow() {
    if (const Ref<BaseMainWindow> current = CurrentMainWindow()) {
        playCommonSound(current->object(), eSoundTrigger::OnDeactivate);
        SetWindowActive(current, false, false);
        forget(*current);
        // The window left behind goes to the bottom instead of out: [Lobby, Team, Shop] becomes
        // [Shop, Lobby, Team] and Team is uncovered. A lone window therefore comes straight back.
        m_listView.insert(m_listView.begin(), current);
    }
    if (const Ref<BaseMainWindow> uncovered = CurrentMainWindow()) {
        SetWindowActive(uncovered, true, true);
        // The enter hook may have closed the window or opened another over it.
        if (uncovered && uncovered->IsWindowActive()) tellOfMissedMidnight(uncovered);
    } else {
        SetChangeWindow(EWINDOW_NAME::LobbyWindow);
    }
    if (GetCurrentPopup()) {
        ActiveAllPopup(true);
        tellOfMissedMidnight(GetCurrentPopup());
    }
    if (ZorvaneScene::Instance()) ZorvaneScene::DoActionSceneBGM_Auto();
    // True in every case; only the overload with a name can refuse.
    return true;
}

bool WindowManager::PopWindow(EWINDOW_NAME name) {
    const Ref<BaseMainWindow> current = CurrentMainWindow();
    // With no current window this goes ahead as well, and PopWindow then turns to the lobby.
    return (!current || current->mWindowName() == name) && PopWindow();
}

// Without isEnter the window gets its pause hook if a popup is open and its start hook if not,
// never the enter hook.
void WindowManager::RefreshCurrentWindow() { SetWindowActive(CurrentMainWindow(), true, false); }

void WindowManager::RefreshCurrentView() {
    if (GameManager::ins()->SceneStatus != eScene_Status::OutGame || !mWindowParent()) return;
    if (GetCurrentPopup())
        ActiveAllPopup(true);
    else
        SetWindowActive(dynamic_cast<BaseWindow*>(top().get()), true, false);
}

void WindowManager::HideCurrentWindow() {
    // Shrinking leaves the object active, so it keeps running and no exit hook is called.
    setScale(CurrentMainWindow(), kHidden);
    setScale(_topBar, kHidden);
}

void WindowManager::ShowCurrentWindow() {
    // Acts on whichever window is current now, so it has to be called while the hidden one still
    // is.
    setScale(CurrentMainWindow(), 1);
    setScale(_topBar, 1);
}

}  // namespace zorvane
