/*
 * Works out a point in the UI root's units, converts it through world space to the parent's, and
 * moves the object there without touching its z.
 */
#include "engine/widgets/anchor.h"

namespace engine {

COMPONENT(Anchor)

void Anchor::created() {
    world().part<Screen>().changed.connect(this, [this] { place(); });
}

void Anchor::place() {
    const Ref<UIRoot> root = object().getAbove<UIRoot>();
    const Ref<Object> around = object().parent();
    if (!root || !around) return;
    // Counted from the middle: a share of 1 becomes 0.5.
    const Vec2 share = shareOf(side) - Vec2{0.5f, 0.5f};
    const Vec3 at{share.x * root->activeWidth() + offset.x, share.y * root->activeHeight() + offset.y, 0};
    const Vec3 place = around->pointFromWorld(root->object().pointToWorld(at));
    object().setPosition({place.x, place.y, object().position().z});
}

}  // namespace engine
