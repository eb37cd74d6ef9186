/*
 * Sets the enabled state, colours and layers of widgets, reaching below the given object where a
 * single widget is not enough.
 */
#include "game/ui/widgets/widget_states.h"

#include "engine/objects/object.h"
#include "engine/widgets/button.h"
#include "engine/widgets/widget.h"

namespace zorvane::ZorvaneUtil {

void SetButtonEnable(const engine::Ref<engine::Button>& button, bool isEnable, bool isClickAble, float alpha) {
    SetButtonEnable(button, isEnable, isClickAble, {1, 1, 1, 1}, alpha);
}

void SetButtonEnable(const engine::Ref<engine::Button>& button, bool isEnable, bool isClickAble,
                     engine::Colour defaultColor, float alpha) {
    if (!button) return;
    button->setNormalColour(defaultColor);
    // The alpha parameter fades only the disabled look; the normal colour carries its own.
    button->setDisabledColour({0.5f, 0.5f, 0.5f, alpha});
    button->setEnabled(isEnable, isClickAble);
    // The colliders below the button have to follow, since one left on would still catch touches.
    // Disabled but clickable leaves them on; with both flags false they go off.
    for (const auto& collider : button->object().allBelow<engine::BoxCollider>())
        collider->setEnabled(isEnable || isClickAble);
}

void SetWidgetAllColor(const engine::Ref<engine::Object>& object, engine::Colour colour) {
    if (!object) return;
    for (const auto& widget : object->allBelow<engine::Widget>()) widget->setColour(colour);
}

void SetLayerRecursively(const engine::Ref<engine::Object>& object, std::string_view layerName) {
    if (object) object->setLayerBelow(engine::layerNumber(layerName));
}

}  // namespace zorvane::ZorvaneUtil
