/*
 * Keeps windows and popups in one list, m_listView, whose last entry is the top view, and shows,
 * pauses, hides and closes them by their place in it. PushWindow() takes a window from the cache
 * or makes it, hides what it covers and enters it; PopWindow() uncovers the one beneath.
 * ShowPopup() makes a popup and gives it a close action that leads back to ClosePopup(). A system
 * popup stays outside the list, in a slot of its own. After a match, InitOutGame() brings the
 * views back and then opens the window that was asked for meanwhile.
 */
#include "game/ui/framework/window_manager.h"

#include <algorithm>

#include "engine/base/format.h"
#include "engine/base/lists.h"
#include "engine/base/text.h"
#include "engine/layouts/template.h"
#include "engine/widgets/touch.h"
#include "game/app/state/game_manager.h"
#include "game/app/zorvane_application.h"
#include "game/app/zorvane_scene.h"
#include "game/content/zv_resource_manager.h"
#include "game/match/hud/zv_in_game_ui_manager.h"
#include "game/ui/framework/base_sub_window.h"
#include "game/ui/framework/popup_system_toast.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/lobby/tutorial/tutorial_manager.h"
#include "game/ui/widgets/top_bar/out_game_top_bar.h"

namespace zorvane {

using engine::enumName;
using engine::format;
using engine::Keep;
using engine::Object;
using engine::Ref;

namespace {

constexpr int kDepthStep = 10;
// Too small to be seen, yet not zero; the object stays active.
constexpr float kHidden = 0.000001f;

bool isOutGame() { return GameManager::ins()->SceneStatus == eScene_Status::OutGame; }

// Null for a window, which is how the code below tells the two kinds of view apart.
Ref<PopupBase> popupOf(const Ref<BaseView>& view) { return dynamic_cast<PopupBase*>(view.get()); }

void setScale(const auto& part, float scale) {
    if (part) part->object().setScale({scale, scale, scale});
}

}  // namespace

void WindowManager::created() {
    MonoSingleton::created();
    engine::world().part<engine::Screen>().changed.connect(this, [this] { ChangeSafeArea(); });
}

void WindowManager::update() {
    // First, because a tutorial that does not exist is looked for in the whole scene.
    if (!engine::touches().keyDown("Escape")) return;
    // The key does nothing while a tutorial runs, and the press is not handed to useBackKey()
    // then.
    const Ref<TutorialManager> tutorial = TutorialManager::existing();
    if (tutorial && tutorial->IsTutorialRunning()) return;
    if (engine::touches().useBackKey()) OnClickBackKey();
}

// The view list

Ref<BaseView> WindowManager::top() {
    // Views can be destroyed without being taken off the list, so dead and doomed ones are dropped
    // before the last entry counts as the top. Other methods call top() first for this effect
    // alone.
    std::erase_if(m_listView, [](const Ref<BaseView>& view) { return !view || view->object().doomed(); });
    return m_listView.empty() ? nullptr : m_listView.back();
}

void WindowManager::walkDown(const std::function<void(BaseView&)>& visit) {
    top();
    // A copy, because a visit may change the list. The check before each visit passes over views
    // that an earlier visit has destroyed or taken off, and views added during the walk are not
    // visited.
    const std::vector<Ref<BaseView>> views(m_listView.rbegin(), m_listView.rend());
    for (const Ref<BaseView>& view : views)
        if (view && engine::contains(m_listView, view)) visit(*view);
}

void WindowManager::forget(const BaseView& view) {
    // Takes the view off the list but neither hides nor destroys it.
    std::erase_if(m_listView, [&](const Ref<BaseView>& other) { return other.get() == &view; });
}

// Windows

Ref<BaseMainWindow> WindowManager::CurrentMainWindow() {
    top();
    for (auto view = m_listView.rbegin(); view != m_listView.rend(); ++view) {
        // Popups are passed over, so this finds the window beneath them. For a sub-window the
        // answer is the main window it belongs to.
        if ((*view)->VIEW_TYPE() != eViewType::window) continue;
        if (const auto sub = dynamic_cast<BaseSubWindow*>(view->get())) return sub->MAIN_WINDOW();
        return dynamic_cast<BaseMainWindow*>(view->get());
    }
    return nullptr;
}

bool WindowManager::IsCurrentSubWindow(EWINDOW_NAME name) {
    const Ref<BaseMainWindow> current = CurrentMainWindow();
    if (!current || current->mWindowName() == EWINDOW_NAME::NONE || current->mWindowName() == name) return false;
    // Names are grouped in thousands: were the current window 3000 and the name 3005, both would
    // give block 3. The common block fits under any current window, but a window is not its own
    // sub-window.
    const int block = static_cast<int>(name) / 1000;
    return block == static_cast<int>(EWINDOW_NAME::CommonBase) / 1000 ||
           block == static_cast<int>(current->mWindowName()) / 1000;
}

Ref<BaseWindow> WindowManager::PushWindow(EWINDOW_NAME name) {
    // Popups are paused and hidden first, while they are still above the old window; if no window
    // can be made, showAgain() brings them back.
    ActiveAllPopup(false);
    const Ref<BaseWindow> opened = SetChangeWindow(name);
    if (!opened) showAgain();
    if (ZorvaneScene::Instance()) ZorvaneScene::DoActionSceneBGM_Auto();
    return opened;
}

// What was hidden for a window that could not be made.
void WindowManager::showAgain() {
    const Ref<BaseMainWindow> current = CurrentMainWindow();
    // A popup on top means that popups were hidden, and ActiveAllPopup() also refreshes the window
    // beneath them. Without one, the window is entered again only if it is inactive.
    if (GetCurrentPopup())
        ActiveAllPopup(true);
    else if (current && !current->IsWindowActive())
        SetWindowActive(current, true, true);
}

Ref<BaseWindow> WindowManager::SetChangeWindow(EWINDOW_NAME name) {
    // A name from the current window's group opens inside that window; any other opens as a main
    // window.
    const Ref<BaseMainWindow> parent = IsCurrentSubWindow(name) ? CurrentMainWindow() : nullptr;
    // An unknown name leaves an empty entry here, which reads as not loaded. So does the entry of
    // a window that has since been destroyed, and both are made anew.
    Ref<BaseWindow> window = _loadedWindowDic[name];
    if (!window) {
        window = parent ? CreateWindow(name, parent->subWindowParent, eResourceUseType::None)
                        : CreateWindow(name, mWindowParent(), eResourceUseType::OutGame_Common);
        if (!window) {
            engine::logError(format("CreateWindow Failed : {0}", enumName(name)));
            return nullptr;
        }
        const auto sub = dynamic_cast<BaseSubWindow*>(window.get());
        // Init() runs once, when the window is made; one taken from the cache goes straight to
        // being pushed.
        if (parent && sub)
            sub->Init(parent);
        else
            window->Init();
        _loadedWindowDic[name] = window;
    }
    if (const auto sub = dynamic_cast<BaseSubWindow*>(window.get()); parent && sub)
        parent->PushSubWindow(sub);
    else
        PushMainWindow(window);
    return window;
}

Ref<BaseWindow> WindowManager::CreateWindow(EWINDOW_NAME name, Ref<Object> parent, eResourceUseType useType) {
    // LobbyWindow is loaded from OutGame/PrefabUI/Window/lobbywindow.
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
        // Without its component the object could not be managed, so it is removed rather than left
        // in the scene.
        made->destroy();
        return nullptr;
    }
    made->setName(std::string(enumName(name)));
    // Main windows are marked as held; sub-windows, which are made with None, are not.
    made->get<ZVInGameCacheObject>()->isHeld = useType != eResourceUseType::None;
    return window;
}

void WindowManager::PushMainWindow(Ref<BaseWindow> window) {
    if (!window) return;
    if (const Ref<BaseMainWindow> current = CurrentMainWindow()) {
        if (current == Ref<BaseMainWindow>(dynamic_cast<BaseMainWindow*>(window.get()))) {
            // Opening the window that is already current clears the sub-windows and popups over it
            // and does not enter it a second time. The loop ends because ClosePopup() takes each
            // popup off the list.
            current->PopAllSubWindow();
            while (const Ref<PopupBase> over = GetCurrentPopup()) ClosePopup(&over->object());
            return;
        }
        // The old window leaves and is hidden but keeps its place in the list, where PopWindow()
        // finds it again.
        SetWindowActive(current, false, false);
    }
    // A window reopened from further down moves to the top, so it stands in the list once.
    forget(*window);
    if (mWindowParent()) window->object().setParent(mWindowParent(), Keep::Local);
    // Pushed before it is entered, so that code run by OnEnterWindow() already finds it on top.
    m_listView.push_back(window);
    SetWindowActive(window, true, true);
}

void WindowManager::SetWindowActive(Ref<BaseWindow> window, bool active, bool isEnter) {
    if (!window || !mWindowParent()) return;
    if (!active) {
        // The window hears that it is left while it is still showing.
        window->OnExitWindow();
        return hide(window);
    }
    show(window);
    // Showing may run code that destroys the window, so the reference is checked again.
    if (!window) return;
    // Entering is for a window that is opened or uncovered. A refresh tells it instead either that
    // a popup is over it or that it has the screen to itself.
    if (isEnter)
        window->OnEnterWindow();
    else
        IS_ACTIVE_POPUP() ? window->OnPauseWindow() : window->OnStartWindow();
}

bool WindowManager::PopWindow() {
    if (const Ref<BaseMainWindow> current = CurrentMainWindow()) {
        SetWindowActive(current, false, false);
        forget(*current);
        // The closed window goes to the bottom instead of off the list: Lobby, A, B becomes B,
        // Lobby, A, and A is entered. A lone window therefore comes up again.
        m_listView.insert(m_listView.begin(), current);
    }
    if (const Ref<BaseMainWindow> uncovered = CurrentMainWindow())
        SetWindowActive(uncovered, true, true);
    else
        SetChangeWindow(EWINDOW_NAME::LobbyWindow);
    // Popups that lay over the uncovered window were hidden when it was covered, and return with
    // it.
    if (GetCurrentPopup()) ActiveAllPopup(true);
    return true;
}

bool WindowManager::PopWindow(EWINDOW_NAME name) {
    const Ref<BaseMainWindow> current = CurrentMainWindow();
    // Closes only if the named window is the current one, so a late call cannot close another.
    // With no window at all it goes ahead, which opens the lobby.
    return (!current || current->mWindowName() == name) && PopWindow();
}

void WindowManager::RefreshCurrentWindow() { SetWindowActive(CurrentMainWindow(), true, false); }

void WindowManager::RefreshCurrentView() {
    if (!isOutGame() || !mWindowParent()) return;
    if (GetCurrentPopup())
        ActiveAllPopup(true);
    else
        SetWindowActive(dynamic_cast<BaseWindow*>(top().get()), true, false);
}

void WindowManager::HideCurrentWindow() {
    // Only the scale changes, so the window gets no exit or enter call and keeps its place in the
    // list.
    setScale(CurrentMainWindow(), kHidden);
    setScale(_topBar, kHidden);
}

void WindowManager::ShowCurrentWindow() {
    setScale(CurrentMainWindow(), 1);
    setScale(_topBar, 1);
}

// Popups

Ref<PopupBase> WindowManager::ShowPopup(ePopup popup, bool isSystem) {
    const Ref<PopupBase> current = GetCurrentPopup();
    const bool isOpen = current && current->POPUP == popup && current->object().activeInScene();
    // A second request for the popup on top returns the open one. System popups, popups that are
    // answering and PopupAttendance are made anew.
    if (!isSystem && isOpen && !current->isAnswering() && popup != ePopup::PopupAttendance) {
        RefreshCurrentWindow();
        return current;
    }
    // The slot is emptied before the old popup is destroyed, so a close call that arrives late
    // finds nothing to close.
    if (isSystem && m_currentSystemPopup) std::exchange(m_currentSystemPopup, nullptr)->object().destroy();

    const Ref<PopupBase> opened = GetPopupPrefab(popup, isSystem);
    if (!opened) return nullptr;
    opened->POPUP = popup;
    if (isSystem) {
        m_currentSystemPopup = opened;
        opened->ACT_CLOSE = [](const Ref<Object>& object) { windows().CloseSystemPopup(object); };
        opened->SetPanelDepth(DEPTH_POPUP_SYSTEM);
    } else {
        // Pausing and reading the depth must come before the push, after which the new popup would
        // itself be the current one.
        CallPauseCurrentPopup();
        const int depth = GetCurrentPopupDepth() + kDepthStep;
        m_listView.push_back(opened);
        opened->ACT_CLOSE = [](const Ref<Object>& object) { windows().ClosePopup(object); };
        opened->SetPanelDepth(depth);
    }
    // Comes after the list has changed, so that the window beneath is refreshed with the new popup
    // in place.
    RefreshCurrentWindow();
    TutorialManager::ins()->OnInitPopup(popup);
    return opened;
}

// The packaged ones work before any content is downloaded.
Ref<PopupBase> WindowManager::GetPopupPrefab(ePopup popup, bool isSystem) {
    const std::string name(enumName(popup));
    const Ref<Object> parent = isSystem ? popupSystemParent() : popupParent();
    const bool isPackaged = popup == ePopup::PopupSystemToast || popup == ePopup::Popup_Message;
    const Ref<Object> made =
        isPackaged ? engine::instantiate("StartLoading/LocalPopup/" + name, parent)
                   : zvResourceManager::ins()->Instantiate(name, parent, false, eResourceUseType::OutGame_Common);
    const Ref<PopupBase> opened = made ? made->get<PopupBase>() : nullptr;
    if (!opened) {
        engine::logError("Not PopupPrefabName : " + name);
        // An object that is no popup is removed again, and the caller gets null.
        if (made) made->destroy();
        return nullptr;
    }
    if (const auto marker = made->get<ZVInGameCacheObject>()) marker->isHeld = true;
    // GetPopup() finds a popup by this name.
    made->setName(name);
    made->setTransform({});
    made->setActive(true);
    return opened;
}

void WindowManager::ClosePopup(Ref<Object> popupObject) {
    const Ref<PopupBase> popup = popupObject ? popupObject->get<PopupBase>() : nullptr;
    // A popup that is no longer listed is ignored, so closing it twice does no harm to the view
    // beneath.
    if (!popup || !engine::contains(m_listView, Ref<BaseView>(popup))) return;
    // Off the list before it closes, so that RefreshCurrentView() already finds the next view on
    // top.
    forget(*popup);
    popup->SetClose();
    RefreshCurrentView();
}

void WindowManager::CloseSystemPopup(Ref<Object> popupObject) {
    // Without an object the open system popup is closed, whichever it is; with one, only if it is
    // that popup.
    if (!m_currentSystemPopup || (popupObject && popupObject.get() != &m_currentSystemPopup->object())) return;
    std::exchange(m_currentSystemPopup, nullptr)->SetClose();
}

void WindowManager::CloseAllPopup(bool isForce) {
    walkDown([&](BaseView& view) {
        const auto popup = dynamic_cast<PopupBase*>(&view);
        if (!popup) return;
        forget(view);
        // Force destroys at once; otherwise the popup closes in its own way. Neither refreshes the
        // window beneath, and the system popup stays open.
        isForce ? popup->object().destroyNow() : popup->SetClose();
    });
}

bool WindowManager::CloseCurrentPopup() {
    // The system popup goes first. The result is true only when there was nothing to close.
    if (m_currentSystemPopup) {
        CloseSystemPopup();
        return false;
    }
    const Ref<PopupBase> current = GetCurrentPopup();
    if (!current) return true;
    ClosePopup(&current->object());
    return false;
}

// Null when a window is on top, even if popups lie hidden beneath it.
Ref<PopupBase> WindowManager::GetCurrentPopup() { return popupOf(top()); }

int WindowManager::GetCurrentPopupDepth() {
    const Ref<PopupBase> current = GetCurrentPopup();
    // The first popup gets DEPTH_POPUP + 10 and one over it 10 more. If a window covers two
    // popups, the next starts from DEPTH_POPUP + 20 and gets DEPTH_POPUP + 30.
    return current && current->PANEL() ? current->PANEL()->depth() : DEPTH_POPUP + kDepthStep * GetPopupCount();
}

int WindowManager::GetPopupCount() {
    top();
    return static_cast<int>(
        std::ranges::count_if(m_listView, [](const Ref<BaseView>& view) { return bool(popupOf(view)); }));
}

Ref<PopupBase> WindowManager::GetPopup(ePopup popup) const {
    // Also finds popups hidden under a window, the lowest first, but not the system popup.
    for (const Ref<BaseView>& view : m_listView)
        if (view && view->object().name() == enumName(popup)) return popupOf(view);
    return nullptr;
}

void WindowManager::CallPauseCurrentPopup() {
    if (const Ref<PopupBase> current = GetCurrentPopup()) current->SetPause();
}

void WindowManager::CallRefreshCurrentPopup() {
    const Ref<PopupBase> current = GetCurrentPopup();
    show(current);
    if (current) current->Refresh();
}

void WindowManager::ActiveAllPopup(bool isActive) {
    bool isBelow = false;  // an open window covers the rest
    // For the list Lobby, P, A, Q, true shows Q, refreshes A and hides P, and leaves Lobby alone.
    // False pauses and hides both popups and touches no window.
    walkDown([&](BaseView& view) {
        const auto popup = dynamic_cast<PopupBase*>(&view);
        if (!popup) {
            if (isBelow || !isActive) return;
            isBelow = true;
            return SetWindowActive(static_cast<BaseWindow*>(&view), true, false);
        }
        const bool shown = isActive && !isBelow;
        if (shown || view.object().activeSelf()) {
            // Pausing may destroy the view; the reference then tells show() so.
            const Ref<BaseView> self(&view);
            if (!shown) popup->SetPause();
            show(self, shown);
        }
    });
    // After the walk, so that the top popup refreshes when all views have their final state.
    if (isActive) CallRefreshCurrentPopup();
}

// The back key

void WindowManager::OnClickBackKey() {
    const auto application = ZorvaneApplication::existing();
    if ((application && application->isEscapeDisable) || isEscapeDisableUseWindow()) return;
    if (GameManager::ins()->SceneStatus == eScene_Status::InGame) {
        // During a match the key belongs to the HUD, and the view list is left as it is.
        if (const auto hud = ZVInGameUIManager::existing()) hud->ProcessBackKey();
        return;
    }
    const Ref<BaseView> view = isOutGame() ? top() : nullptr;
    if (!view) return;
    if (popupOf(view)) {
        // The popup may handle the key itself; only if it does not is it closed, or the system
        // popup over it first.
        if (!view->OnClickBackButton()) CloseCurrentPopup();
        return;
    }
    const auto window = dynamic_cast<BaseMainWindow*>(view.get());
    // Back leaves the innermost step first: a sub-window, then whatever the window handles itself,
    // then the window.
    if (window && window->PopSubWindow()) return;
    if (!view->OnClickBackButton()) PopWindow();
}

bool WindowManager::isEscapeDisableUseWindow() const {
    // An owner that has been destroyed no longer blocks the key.
    return std::ranges::any_of(m_escapeBlockers, [](const engine::AnyRef& owner) { return bool(owner); });
}

void WindowManager::SetEscapeDisableUseWindow(const engine::Component& owner, bool disable) {
    if (!disable) return m_escapeBlockers.clear();
    // Removing the owner first keeps it in the list once, however often it asks.
    std::erase_if(m_escapeBlockers, [&](const engine::AnyRef& other) { return !other || other.entity() == &owner; });
    m_escapeBlockers.emplace_back(&owner);
}

// Changes of scene

void WindowManager::InitOutGame() {
    if (!CurrentMainWindow()) {
        PushWindow(EWINDOW_NAME::LobbyWindow);
        return;
    }
    RestoreBackfromInGame();
    // Taken and cleared at once, so the request holds for one return only.
    const EWINDOW_NAME next = std::exchange(m_moveWindow, EWINDOW_NAME::NONE);
    if (next == EWINDOW_NAME::NONE) return;
    // The reset leaves the lobby on top of the history, so going back from the new window leads
    // there.
    if (next != EWINDOW_NAME::LobbyWindow) ResetAllWindowHistory();
    PushWindow(next);
}

void WindowManager::InitInGame(Ref<Object> parent) {
    // Popups now open under the match's object. Once that is gone or inactive, popupParent() and
    // popupSystemParent() look for the scene's own again.
    if (parent) _popupParent = _popupSystemParent = parent;
}

// The topmost window and the popups over it come back; all older views stay hidden.
void WindowManager::RestoreBackfromInGame() {
    ClearSubWindowCache();
    bool isBelow = false;
    walkDown([&](BaseView& view) {
        const auto popup = dynamic_cast<PopupBase*>(&view);
        const Ref<BaseView> self(&view);
        // The views get the current scene's parents and keep their local placement.
        view.object().setParent(popup ? popupParent() : mWindowParent(), Keep::Local);
        if (self) show(self, !isBelow);
        if (isBelow || !self) return;
        if (popup) return popup->initRestore();
        isBelow = true;
        static_cast<BaseWindow&>(view).OnRestoreWindow();
    });
}

void WindowManager::ClearSubWindowCache() {
    // Drops the entries whose window no longer exists, main windows included.
    std::erase_if(_loadedWindowDic, [](const auto& cached) { return !cached.second; });
}

void WindowManager::SetLobbyWindow() {
    CloseAllPopup(true);
    m_moveWindow = EWINDOW_NAME::LobbyWindow;
}

void WindowManager::ResetAllWindowHistory() {
    // The current window is told that it is left; the others are merely hidden below, as they were
    // left when they were covered.
    SetWindowActive(CurrentMainWindow(), false, false);
    CloseAllPopup(true);
    const Ref<BaseView> lobby = _loadedWindowDic[EWINDOW_NAME::LobbyWindow];
    walkDown([&](BaseView& view) { hide(Ref<BaseView>(&view)); });
    if (!lobby || !engine::contains(m_listView, lobby)) return;
    forget(*lobby);
    // Lobby, A, B becomes A, B, Lobby: the older windows stay listed beneath the lobby.
    m_listView.push_back(lobby);
}

void WindowManager::InitReStart() {
    CloseAllPopup(false);
    ClearAll();
    GameManager::ins()->SetSceneStatus(eScene_Status::None);
}

void WindowManager::ClearAll() {
    // Drops the references only; no object is destroyed here.
    m_listView.clear();
    _loadedWindowDic.clear();
}

void WindowManager::InitPopupList() { CloseAllPopup(true); }

std::vector<Ref<BaseMainWindow>> WindowManager::GetMainWindowInListView() {
    // At most one window: the top view, if it is a main window.
    const Ref<BaseMainWindow> window = as<BaseMainWindow>(top());
    return window ? std::vector{window} : std::vector<Ref<BaseMainWindow>>();
}

void WindowManager::InitViewList() {
    // Popups must go first, or one on top would keep the window from getting its exit call. The
    // cache stays, so the windows can be opened again.
    InitPopupList();
    for (const Ref<BaseMainWindow>& window : GetMainWindowInListView()) window->OnExitWindow();
    m_listView.clear();
}

// The scene's objects

Ref<Object> WindowManager::mUIRoot() {
    if (!_uiRoot) _uiRoot = engine::world().find("UI Root");
    return _uiRoot;
}

Ref<Object> WindowManager::mWindowParent() {
    if (!_windowParent && mUIRoot()) _windowParent = _uiRoot->find("WindowParent");
    return _windowParent;
}

Ref<OutGameTopBar> WindowManager::mTopBar() {
    if (_topBar || !mWindowParent()) return _topBar;
    const Ref<Object> bar = _windowParent->find("OutGameTopBar");
    _topBar = bar ? bar->get<OutGameTopBar>() : nullptr;
    // Once for each bar that is found; later calls return the cached one.
    if (_topBar) _topBar->Init();
    return _topBar;
}

Ref<Object> WindowManager::popupParent() {
    if (!_popupParent || !_popupParent->activeInScene()) _popupParent = engine::world().find("PopupParent");
    return _popupParent;
}

Ref<Object> WindowManager::popupSystemParent() {
    if (!_popupSystemParent || !_popupSystemParent->activeInScene())
        _popupSystemParent = engine::world().find("SystemParent");
    return _popupSystemParent;
}

namespace {

float unitsPerPixel() {
    const auto root = engine::world().first<engine::UIRoot>();
    // Without a UI root, lengths stay in pixels.
    return root ? root->unitsPerPixel() : 1;
}
engine::Screen& screen() { return engine::world().part<engine::Screen>(); }

}  // namespace

float WindowManager::SCREEN_WIDTH() const { return screen().width() * unitsPerPixel(); }
float WindowManager::SCREEN_HEIGHT() const { return screen().height() * unitsPerPixel(); }
float WindowManager::MARGIN_LEFT() const { return screen().safeArea().x * unitsPerPixel(); }
float WindowManager::MARGIN_TOP() const { return screen().safeArea().y * unitsPerPixel(); }
// On a screen 2000 wide with a safe area ending at 1950 and half a unit to the pixel, the margin
// is 25 units.
float WindowManager::MARGIN_RIGHT() const { return (screen().width() - screen().safeArea().right()) * unitsPerPixel(); }
float WindowManager::MARGIN_BOTTOM() const { return (screen().height() - screen().safeArea().top()) * unitsPerPixel(); }

void WindowManager::ChangeSafeArea() {
    // The views adjust first, then the listeners hear of the change.
    walkDown([](BaseView& view) { view.UpdateSafeArea(); });
    onOrientationChanged();
}

// The top bar

void WindowManager::UpdateTopBar(EWINDOW_NAME name) {
    if (mTopBar()) _topBar->UpdateView(name);
}
void WindowManager::UpdateTopBarTitleByLocalizeID(std::string_view textId) {
    if (mTopBar()) _topBar->UpdateTitleByLocalize(textId);
}
void WindowManager::UpdateNaviButton() {
    if (mTopBar()) _topBar->CheckNaviAlarm();
}
void WindowManager::UpdateTopBarTipActive(std::string_view locationId) {
    if (mTopBar()) _topBar->ActiveAdviceByLocationID(locationId);
}
void WindowManager::UpdateGoods() {
    if (mTopBar()) _topBar->UpdateGoods();
}
// Each shorter form puts NONE in front and passes on, so a single good ends up in the last of the
// four places.
void WindowManager::SetTopGoods(GoodsId g1, bool link1) { SetTopGoods(GoodsId::NONE, g1, false, link1); }
void WindowManager::SetTopGoods(GoodsId g1, GoodsId g2, bool link1, bool link2) {
    SetTopGoods(GoodsId::NONE, g1, g2, false, link1, link2);
}
void WindowManager::SetTopGoods(GoodsId g1, GoodsId g2, GoodsId g3, bool link1, bool link2, bool link3) {
    SetTopGoods(GoodsId::NONE, g1, g2, g3, false, link1, link2, link3);
}
void WindowManager::SetTopGoods(GoodsId g1, GoodsId g2, GoodsId g3, GoodsId g4, bool link1, bool link2, bool link3,
                                bool link4) {
    if (mTopBar()) _topBar->SetGoods(g1, g2, g3, g4, link1, link2, link3, link4);
}

}  // namespace zorvane
