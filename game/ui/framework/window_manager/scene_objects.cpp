// The scene's own objects.

#include "engine/objects/world.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/widgets/top_bar/out_game_top_bar.h"

namespace zorvane {

using engine::Object;
using engine::Ref;

Ref<Object> WindowManager::mUIRoot() {
    // The scene is searched again only after the kept object has gone.
    if (!_uiRoot) _uiRoot = engine::world().find("UI Root");
    return _uiRoot;
}

Ref<Object> WindowManager::mWindowParent() {
    // The call to mUIRoot() in the condition also fills _uiRoot, which the search then uses
    // directly.
    if (!_windowParent && mUIRoot()) _windowParent = _uiRoot->find("WindowParent");
    return _windowParent;
}

Ref<OutGameTopBar> WindowManager::mTopBar() {
    if (_topBar || !mWindowParent()) return _topBar;
    const Ref<Object> bar = _windowParent->find("OutGameTopBar");
    _topBar = bar ? bar->get<OutGameTopBar>() : nullptr;
    // Runs once for each bar found, as later calls return the kept one before this point.
    if (_topBar) _topBar->Init();
    return _topBar;
}

Ref<Object> WindowManager::popupParent() {
    // An inactive parent counts as lost too, because popups attached to it would not be seen.
    if (!_popupParent || !_popupParent->activeInScene()) _popupParent = engine::world().find("PopupParent");
    return _popupParent;
}

Ref<Object> WindowManager::popupSystemParent() {
    if (!_popupSystemParent || !_popupSystemParent->activeInScene())
        _popupSystemParent = engine::world().find("SystemParent");
    return _popupSystemParent;
}

}  // namespace zorvane
