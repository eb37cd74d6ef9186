/*
 * Shows a scene's listed effects when the popup count is zero and hides them otherwise.
 */
#include "game/app/scene_managers.h"

#include "engine/widgets/widget.h"
#include "game/ui/framework/zv_out_game_ui_mng.h"

namespace zorvane {

COMPONENT(ZorvaneBaseSceneManager)
COMPONENT(ZorvaneMailManager)
COMPONENT(ZorvaneMainGameManager)
COMPONENT(ZorvaneSubGameManager)

void ZorvaneBaseSceneManager::EffectOnOff_Switch() {
    // The same answer goes to the whole list, whatever each effect showed before.
    const bool shown = zvOutGameUIMng::Instance()->currentPopupStackCount < 1;
    for (const engine::Ref<engine::Object>& effect : HideEffectList) engine::show(effect, shown);
}

}  // namespace zorvane
