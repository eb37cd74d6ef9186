/*
 * Reads and sets opacity and colour through the one visual component that `useVisual` picks for an
 * object. With no such component, the opacity reads as 1 and setting does nothing.
 */
#include "engine/motion/appearance.h"

#include "engine/motion/effect_shape.h"
#include "engine/motion/sprite_renderer.h"
#include "engine/widgets/panel.h"
#include "engine/widgets/widget.h"

namespace engine {

namespace {

// The first kind found wins, so a widget hides a sprite beside it. `use` must compile for all four
// types.
template <class Use>
void useVisual(const Object& object, const Use& use) {
    if (const Ref<Widget> widget = object.get<Widget>())
        use(*widget);
    else if (const Ref<Panel> panel = object.get<Panel>())
        use(*panel);
    else if (const Ref<SpriteRenderer> sprite = object.get<SpriteRenderer>())
        use(*sprite);
    else if (const Ref<EffectShape> shape = object.get<EffectShape>())
        use(*shape);
}

}  // namespace

float opacityOf(const Object& object) {
    float opacity = 1;
    useVisual(object, [&](const auto& visual) { opacity = visual.alpha(); });
    return opacity;
}

void setOpacity(const Object& object, float opacity) {
    useVisual(object, [&](auto& visual) { visual.setAlpha(opacity); });
}

void setColour(const Object& object, Colour colour) {
    useVisual(object, [&](auto& visual) {
        // Checked at compile time for each type; one without `setColour` is passed over.
        if constexpr (requires { visual.setColour(colour); }) visual.setColour(colour);
    });
}

}  // namespace engine
