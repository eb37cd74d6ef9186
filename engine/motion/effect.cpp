/*
 * Measures how long an effect takes, with animators going before lasting parts. A looping animator
 * state counts as one pass, whereas a single active lasting part without an end makes the whole
 * endless.
 */
#include "engine/motion/effect.h"

#include "engine/motion/animator.h"

namespace engine {

std::optional<float> effectLength(const Object& object) {
    float longest = 0;
    for (const Ref<Animator>& animator : object.allBelow<Animator>(Search::ActiveOnly))
        if (animator->isActive()) longest = std::max(longest, animator->length());
    if (longest > 0) return longest;
    for (const Ref<Component>& component : object.allBelow<Component>(Search::ActiveOnly)) {
        // `Lasting` is no component, so it is reached by a cast across the component's bases.
        const auto* part = component->isActive() ? dynamic_cast<const Lasting*>(component.get()) : nullptr;
        if (!part) continue;
        const std::optional<float> length = part->lasts();
        if (!length) return std::nullopt;
        longest = std::max(longest, *length);
    }
    return longest;
}

}  // namespace engine
