// What the back key takes down, and who stops it.

#include <algorithm>

#include "game/app/state/game_manager.h"
#include "game/app/zorvane_application.h"
#include "game/content/sound_components.h"
#include "game/match/hud/zv_in_game_ui_manager/zv_in_game_ui_manager.h"
#include "game/ui/framework/base_main_window.h"
#include "game/ui/framework/popup_base.h"
#include "game/ui/framework/window_manager/window_manager.h"

namespace zorvane {

using engine::Ref;

// Blockers come first, so a disabled Escape does nothing even in a match. A match hands the key to
// its own HUD, and scenes other than InGame and OutGame leave view null and ignore it.
void WindowManager::OnClickBackKey() {
    const auto application = ZorvaneApplication::existing();
    if ((application && application->isEscapeDisable) || isEscapeDisableUseWindow()) return;
    if (GameManager::ins()->SceneStatus == eScene_Status::InGame) {
        if (const auto hud = ZVInGameUIManager::existing()) hud->ProcessBackKey();
        return;
    }
    const Ref<BaseView> view = GameManager::ins()->SceneStatus == eScene_Status::OutGame ? top() : nullptr;
    if (!view) return;
    // A view gets the first say: true from OnClickBackButton means it has dealt with the key, and
    // false lets the manager close it.
    if (as<PopupBase>(view)) {
        if (!view->OnClickBackButton()) CloseCurrentPopup();
        return;
    }
    const auto window = dynamic_cast<BaseMainWindow*>(view.get());
    // One press takes down one layer, so when a sub window was popped the main window stays.
    if (window && window->PopSubWindow()) return playCommonSound(window->object(), eSoundTrigger::OnDeactivate);
    if (!view->OnClickBackButton()) PopWindow();
}

bool WindowManager::isEscapeDisableUseWindow() const {
    return std::ranges::any_of(m_escapeBlockers, [](const engine::AnyRef& owner) { return bool(owner); });
}

void WindowManager::SetEscapeDisableUseWindow(const engine::Component& owner, bool disable) {
    // Removing the owner before adding it keeps one entry per owner, so a single call with false
    // lifts the block however often true was passed. Entries whose owner is gone drop out here
    // too.
    std::erase_if(m_escapeBlockers, [&](const engine::AnyRef& other) { return !other || other.entity() == &owner; });
    if (disable) m_escapeBlockers.emplace_back(&owner);
}

}  // namespace zorvane
