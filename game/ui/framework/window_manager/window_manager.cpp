/*
 * Keeps the list of open views, last entry on top, and turns Escape into a back step. top() drops
 * dead entries before it answers, walkDown() goes from the top over a copy, and forget() takes a
 * view out without destroying it. Together they let a visitor remove views during a walk. update()
 * passes the key on unless a tutorial is running, and created() ties screen changes to
 * ChangeSafeArea().
 */
#include "game/ui/framework/window_manager/window_manager.h"

#include <algorithm>

#include "engine/base/lists.h"
#include "engine/widgets/touch.h"
#include "game/ui/framework/base_view.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/lobby/tutorial/tutorial_manager.h"

namespace zorvane {

using engine::Ref;

void WindowManager::created() {
    MonoSingleton::created();
    engine::world().part<engine::Screen>().changed.connect(this, [this] { ChangeSafeArea(); });
}

void WindowManager::update() {
    // First, because a tutorial that does not exist is looked for in the whole scene.
    if (!engine::touches().keyDown("Escape")) return;
    const Ref<TutorialManager> tutorial = TutorialManager::existing();
    if (tutorial && tutorial->IsTutorialRunning()) return;
    if (engine::touches().useBackKey()) OnClickBackKey();
}

// By class name

void WindowManager::findName(std::string_view type, EWINDOW_NAME& found) {
    // A class name must match an enum entry, otherwise this throws and nothing opens.
    if (!engine::parseEnum(type, found)) throw std::logic_error("nothing opens as " + std::string(type));
}
void WindowManager::findName(std::string_view type, ePopup& found) {
    if (!engine::parseEnum(type, found)) throw std::logic_error("nothing opens as " + std::string(type));
}

// The view list

Ref<BaseView> WindowManager::top() {
    // Views marked for destruction still exist for a while, so they are removed along with the
    // empty ones.
    std::erase_if(m_listView, [](const Ref<BaseView>& view) { return !view || view->object().doomed(); });
    return m_listView.empty() ? nullptr : m_listView.back();
}

void WindowManager::walkDown(const std::function<void(BaseView&)>& visit) {
    top();
    const std::vector<Ref<BaseView>> views(m_listView.rbegin(), m_listView.rend());
    // Checks the real list before each visit, so a view that an earlier visit removed is passed
    // over.
    for (const Ref<BaseView>& view : views)
        if (view && engine::contains(m_listView, view)) visit(*view);
}

void WindowManager::forget(const BaseView& view) {
    std::erase_if(m_listView, [&](const Ref<BaseView>& other) { return other.get() == &view; });
}

}  // namespace zorvane
