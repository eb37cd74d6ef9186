/*
 * Finds the object that a finger meets at each pixel. objectsAt asks the cameras from front to
 * back until every pixel has an object or no camera is left. For each camera, hitsOf walks the
 * tree once for all pixels and keeps the front hit of each, with the places and orders that
 * drawing uses too.
 */
#include "engine/widgets/hit.h"

#include <array>

#include "engine/widgets/touch.h"
#include "engine/widgets/widget.h"

namespace engine {

namespace {

using Corners = std::array<Vec2, 4>;

Corners cornersOf(const BoxCollider& box, const Seen& seen) {
    const Rect area = box.area();
    const float z = box.centre.z;
    // The corners go round the box in turn, since inside takes each two neighbours as an edge.
    return {seen.toPixels({area.x, area.y, z}), seen.toPixels({area.right(), area.y, z}),
            seen.toPixels({area.right(), area.top(), z}), seen.toPixels({area.x, area.top(), z})};
}

bool inside(const Corners& corners, Vec2 pixel) {
    int left = 0, right = 0;
    for (int i = 0; i < 4; ++i) {
        const Vec2 a = corners[i], b = corners[(i + 1) % 4];
        // The sign tells on which side of the edge the pixel lies. All four have to agree, but
        // either sign will do, as a mirrored box runs the other way round. Zero, on the edge
        // itself, counts for both.
        const float side = (b.x - a.x) * (pixel.y - a.y) - (b.y - a.y) * (pixel.x - a.x);
        left += side >= 0;
        right += side <= 0;
    }
    return left == 4 || right == 4;
}

struct Hit {
    Object* object = nullptr;
    DrawOrder order;
    float distance = 0;
};

std::vector<Hit> hitsOf(const Camera& camera, std::span<const Vec2> pixels) {
    std::vector<Hit> fronts(pixels.size());
    visitSeen(camera, Component::TakesTouch, [&](Component& component, const Seen& seen) {
        // The cast is unchecked: only box colliders may carry the role TakesTouch.
        const auto& box = static_cast<const BoxCollider&>(component);
        const Corners corners = cornersOf(box, seen);
        for (size_t i = 0; i < pixels.size(); ++i) {
            if ((seen.clipped && !seen.clip.contains(pixels[i])) || !inside(corners, pixels[i])) continue;
            Hit hit{&box.object(), seen.order, seen.view->toScreen(seen.toWorld.apply(box.centre)).z};
            // The widget completes the order as it does for drawing; without this, depth among
            // widgets would not count for touches.
            if (const Ref<Widget> widget = box.object().get<Widget>()) widget->arrange(hit.order);
            Hit& front = fronts[i];
            // On a tie the later one in the tree wins, as it is also drawn over the earlier.
            const bool inFront = camera.orthographic ? hit.order >= front.order : hit.distance <= front.distance;
            if (!front.object || inFront) front = hit;
        }
    });
    return fronts;
}

}  // namespace

std::vector<Ref<Object>> objectsAt(std::span<const Vec2> pixels) {
    std::vector<Ref<Object>> found(pixels.size());
    const std::vector<Ref<Camera>> cameras = camerasInOrder();
    const auto isOpen = [](const Ref<Object>& object) { return !object; };
    for (auto camera = cameras.rbegin(); camera != cameras.rend() && std::ranges::any_of(found, isOpen); ++camera) {
        const std::vector<Hit> hits = hitsOf(**camera, pixels);
        for (size_t i = 0; i < found.size(); ++i)
            if (!found[i]) found[i] = hits[i].object;
    }
    return found;
}

}  // namespace engine
