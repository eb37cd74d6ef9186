/*
 * Switches the particles below a view on or off and blocks the back key on the view's behalf.
 */
#include "game/ui/framework/base_view.h"

#include "engine/motion/particles.h"
#include "game/ui/framework/window_manager/window_manager.h"

namespace zorvane {

void BaseView::ActiveEffect(bool isActive) {
    using engine::Particles;
    for (const engine::Ref<Particles>& effect : object().allBelow<Particles>()) {
        if (isActive && effect->loops) {
            effect->play(Particles::Alone);
        } else {
            effect->clear(Particles::Alone);
            effect->stop(Particles::Alone);
        }
    }
}

void BaseView::DisableEscape(bool disable) {
    // Releasing asks for a manager that already exists, since without one there is no block to
    // lift.
    const engine::Ref<WindowManager> manager = disable ? WindowManager::ins() : WindowManager::existing();
    if (manager) manager->SetEscapeDisableUseWindow(*this, disable);
}

}  // namespace zorvane
