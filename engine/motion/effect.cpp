#include "engine/motion/effect.h"

#include "engine/motion/animator.h"
#include "engine/motion/particles.h"

namespace engine {

std::optional<float> effectLength(const Object& object) {
    float longest = 0;
    for (const Ref<Animator>& animator : object.allBelow<Animator>(Search::ActiveOnly))
        if (animator->isActive()) longest = std::max(longest, animator->length());
    if (longest > 0) return longest;
    for (const Ref<Particles>& particles : object.allBelow<Particles>(Search::ActiveOnly)) {
        if (!particles->isActive()) continue;
        if (particles->loops) return std::nullopt;
        longest = std::max(longest, particles->duration + particles->startDelay);
    }
    return longest;
}

}  // namespace engine
