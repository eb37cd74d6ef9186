// Popups, over a window or over a match.

#include <algorithm>

#include "engine/base/lists.h"
#include "engine/layouts/template.h"
#include "game/content/sound_components.h"
#include "game/content/zv_resource_manager.h"
#include "game/ui/framework/base_window.h"
#include "game/ui/framework/popup_base.h"
#include "game/ui/framework/renewed_daily.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/lobby/tutorial/tutorial_manager.h"

namespace zorvane {

using engine::enumName;
using engine::Object;
using engine::Ref;

namespace {

// The gap in panel depth between one popup and the next.
constexpr int kDepthStep = 10;

}  // namespace

Ref<PopupBase> WindowManager::ShowPopup(ePopup popup, bool isSystem) {
    const Ref<PopupBase> current = GetCurrentPopup();
    const bool isOpen = current && current->POPUP == popup && current->object().activeInScene();
    // Asking for the popup that is already on top gives back that one, refreshed. A new one is
    // made if it is hidden, is busy answering, or is PopupAttendance, which may therefore be
    // stacked on itself.
    if (!isSystem && isOpen && !current->isAnswering() && popup != ePopup::PopupAttendance) {
        RefreshCurrentWindow();
        return current;
    }
    // There is room for one system popup. The old one is destroyed without SetClose or a closing
    // sound, and the field is emptied first so that it does not point at it meanwhile.
    if (isSystem && m_currentSystemPopup) std::exchange(m_currentSystemPopup, nullptr)->object().destroy();

    const Ref<PopupBase> opened = GetPopupPrefab(popup, isSystem);
    if (!opened) return nullptr;
    opened->POPUP = popup;
    if (isSystem) {
        m_currentSystemPopup = opened;
        // The popup closes itself through this action, so it has to lead to the list or field that
        // holds the popup; system and ordinary ones differ here.
        opened->ACT_CLOSE = [](const Ref<Object>& object) { windows().CloseSystemPopup(object); };
        opened->SetPanelDepth(DEPTH_POPUP_SYSTEM);
    } else {
        // Pausing and reading the depth must come before the push, since both look at the top of
        // m_listView and would otherwise find the new popup.
        CallPauseCurrentPopup();
        noteCovering(current);
        // Over a popup at depth 120 the new one gets 130. Over a window with two popups further
        // down, the base is DEPTH_POPUP + 20 and the result DEPTH_POPUP + 30.
        const int depth = GetCurrentPopupDepth() + kDepthStep;
        m_listView.push_back(opened);
        opened->ACT_CLOSE = [](const Ref<Object>& object) { windows().ClosePopup(object); };
        opened->SetPanelDepth(depth);
    }
    playCommonSound(opened->object(), eSoundTrigger::OnActivate);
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
        // The object exists but carries no PopupBase, so it is destroyed here; nobody else would
        // hold it.
        if (made) made->destroy();
        return nullptr;
    }
    if (const auto marker = made->get<ZVInGameCacheObject>()) marker->isHeld = true;
    // GetPopup compares object names with the enum name, so this name must stay as it is while the
    // popup lives.
    made->setName(name);
    made->setTransform({});
    made->setActive(true);
    return opened;
}

void WindowManager::ClosePopup(Ref<Object> popupObject) {
    const Ref<PopupBase> popup = popupObject ? popupObject->get<PopupBase>() : nullptr;
    // A popup that is no longer in the list is ignored, so closing it twice plays one sound and
    // calls SetClose once.
    if (!popup || !engine::contains(m_listView, Ref<BaseView>(popup))) return;
    // Has to be settled before forget(), after which another view is on top.
    const bool isOnTop = popup == GetCurrentPopup();
    // Leaving the list first makes the view beneath the current one by the time RefreshCurrentView
    // runs.
    forget(*popup);
    playCommonSound(popup->object(), eSoundTrigger::OnDeactivate);
    popup->SetClose();
    RefreshCurrentView();
    // Closing a popup from the middle brings nothing new to the front, so nobody is told then.
    if (isOnTop) tellOfMissedMidnight(GetCurrentPopup());
}

void WindowManager::CloseSystemPopup(Ref<Object> popupObject) {
    // A null object means whichever system popup is open. An object other than the current one is
    // ignored, so a late close from a replaced popup does not take down its successor.
    if (!m_currentSystemPopup || (popupObject && popupObject.get() != &m_currentSystemPopup->object())) return;
    const Ref<PopupBase> popup = std::exchange(m_currentSystemPopup, nullptr);
    playCommonSound(popup->object(), eSoundTrigger::OnDeactivate);
    popup->SetClose();
}

void WindowManager::CloseAllPopup(bool isForce) {
    // Windows stay in the list, and so does the system popup outside it. Force destroys at once,
    // without sound or SetClose; otherwise the popups close in the usual way, from the top down.
    walkDown([&](BaseView& view) {
        const auto popup = dynamic_cast<PopupBase*>(&view);
        if (!popup) return;
        forget(view);
        if (isForce) return popup->object().destroyNow();
        playCommonSound(popup->object(), eSoundTrigger::OnDeactivate);
        popup->SetClose();
    });
}

// Returns true when there was nothing to close and false when a popup was closed. A system popup
// goes first, one per call.
bool WindowManager::CloseCurrentPopup() {
    if (m_currentSystemPopup) {
        CloseSystemPopup();
        return false;
    }
    const Ref<PopupBase> current = GetCurrentPopup();
    if (!current || !current->object().activeInScene()) return true;  // one may wait for the end of a match
    ClosePopup(&current->object());
    return false;
}

// Null when a window is on top, even if popups lie beneath it.
Ref<PopupBase> WindowManager::GetCurrentPopup() { return as<PopupBase>(top()); }

int WindowManager::GetCurrentPopupDepth() {
    const Ref<PopupBase> current = GetCurrentPopup();
    return current && current->PANEL() ? current->PANEL()->depth() : DEPTH_POPUP + kDepthStep * GetPopupCount();
}

int WindowManager::GetPopupCount() {
    // Called for its clean-up alone: dead entries must be gone before the count, which feeds the
    // depth of the next popup.
    top();
    return static_cast<int>(
        std::ranges::count_if(m_listView, [](const Ref<BaseView>& view) { return bool(as<PopupBase>(view)); }));
}

Ref<PopupBase> WindowManager::GetPopup(ePopup popup) const {
    // Searches from the bottom, so of two popups with the same name the lower is found; hidden
    // ones count as well.
    for (const Ref<BaseView>& view : m_listView)
        if (view && view->object().name() == enumName(popup)) return as<PopupBase>(view);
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
    // With window A, popup 1, window B and popup 2 from bottom to top, activating shows 2 and B,
    // hides 1 and leaves A alone. Deactivating hides both popups and does not touch the windows.
    bool isBelow = false;  // an open window covers the rest
    walkDown([&](BaseView& view) {
        const auto popup = dynamic_cast<PopupBase*>(&view);
        if (!popup) {
            if (isBelow || !isActive) return;
            isBelow = true;
            // The cast relies on the list holding nothing but popups and BaseWindow views; another
            // kind of view would break it.
            return SetWindowActive(static_cast<BaseWindow*>(&view), true, false);
        }
        const bool shown = isActive && !isBelow;
        // A popup that is already hidden is skipped, so it is not paused a second time.
        if (shown || view.object().activeSelf()) {
            const Ref<BaseView> self(&view);
            if (!shown) popup->SetPause();
            show(self, shown);
        }
    });
    if (isActive) CallRefreshCurrentPopup();
}

}  // namespace zorvane
