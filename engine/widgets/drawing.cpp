/*
 * Walks the object tree once for each camera and draws what it sees from back to front. Walk hands
 * a Seen down the tree, which gathers place, order, fading and clip, and calls a visitor for the
 * components with a wanted role. drawWorld collects what it is shown, sorts it and draws it before
 * the next camera has its turn. pointOn and pixelOf convert between pixels and an object's units
 * through the front camera that shows the object.
 */
#include "engine/widgets/drawing.h"

#include <algorithm>

namespace engine {

namespace {

// StaysSeen lets a component be visited even while it is switched off itself; its object still has
// to be active.
bool counts(const Component& component) { return component.isActive() || component.has(Component::StaysSeen); }

struct Walk {
    uint64_t layers;
    uint8_t roles;
    const std::function<void(Component&, const Seen&)>& visit;

    void object(const Object& object, const Seen& above) const {
        if (!object.activeInScene()) return;
        // A copy for each object, so that its fades and clips reach its children but not its
        // siblings.
        Seen seen = above;
        seen.toWorld = above.toWorld * Affine::of(object.transform());
        // All holders go first, so that their changes also reach the other components of this
        // object, whatever their order in the list.
        for (Component* component : object.componentsNow())
            if (component->has(Component::HoldsWidgets) && counts(*component))
                static_cast<const Visual*>(component)->hold(seen);
        // The mask decides only about this object's own components. The children are walked in any
        // case, as they may lie on another layer.
        if (layers >> object.layer() & 1)
            for (Component* component : object.componentsNow())
                if (component->has(roles) && counts(*component)) visit(*component, seen);
        for (const Object* child : object.childrenNow()) this->object(*child, seen);
    }
};

// At every touch and frame: most components lie in hidden windows, and a cast of each costs more than the rest
// together.
void findCameras(std::span<Object* const> objects, const Class& type, std::vector<Ref<Camera>>& found) {
    for (const Object* object : objects) {
        if (!object->activeInScene()) continue;
        for (Component* component : object->componentsNow())
            if (&component->type().fields == &type && component->isActive())
                found.push_back(static_cast<Camera*>(component));
        findCameras(object->childrenNow(), type, found);
    }
}

struct Item {
    DrawOrder order;
    Visual* visual;
    Seen seen;
};

}  // namespace

int sortingLayerNumber(std::string_view name) {
    static std::vector<std::string> names{"Default"};
    const auto found = std::ranges::find(names, name);
    // A name not yet known is added for good: the first new one gets 1, the next 2.
    if (found != names.end()) return static_cast<int>(found - names.begin());
    names.emplace_back(name);
    return static_cast<int>(names.size()) - 1;
}

void Seen::limit(Colour colour) {
    // Limits combine on the way down: a brightness of 0.5 followed by 0.8 stays 0.5, while two
    // alphas of 0.5 make 0.25.
    brightest = {std::min(brightest.r, colour.r), std::min(brightest.g, colour.g), std::min(brightest.b, colour.b), 1};
    alpha *= colour.a;
}

Colour Seen::shown(Colour colour) const {
    // All parts shrink alike, so that the hue stays.
    const float own = std::max({colour.r, colour.g, colour.b, 0.001f});
    // With a limit of 0.5, (1, 0.5, 0) becomes (0.5, 0.25, 0), and (0.4, 0.2, 0) stays as it is.
    // The 0.001 above keeps black from dividing by zero.
    return {colour.r * std::min(1.f, brightest.r / own), colour.g * std::min(1.f, brightest.g / own),
            colour.b * std::min(1.f, brightest.b / own), colour.a * alpha};
}

Placement Seen::placement(Vec2 centre, float width, float height) const {
    const float left = centre.x - width / 2, upper = centre.y + height / 2;
    return Placement::between(toPixels({left, upper, 0}), toPixels({left + width, upper, 0}),
                              toPixels({left, upper - height, 0}), width, height);
}

void visitSeen(const Camera& camera, uint8_t roles, const std::function<void(Component&, const Seen&)>& visit) {
    const Camera::View view = camera.view();
    const Walk walk{camera.layerMask(), roles, visit};
    Seen top;
    // The view ends with this function, so a visitor that keeps a Seen has to point it at a view
    // that lives longer.
    top.view = &view;
    top.forTouch = roles & Component::TakesTouch;
    for (const Object* root : world().rootsNow()) walk.object(*root, top);
}

std::vector<Ref<Camera>> camerasInOrder() {
    std::vector<Ref<Camera>> cameras;
    findCameras(world().rootsNow(), classOf<Camera>(), cameras);
    // The sort is stable: of cameras with equal depth, the later one in the tree lies in front.
    std::ranges::stable_sort(cameras, {}, [](const Ref<Camera>& camera) { return camera->depth; });
    return cameras;
}

namespace {

Ref<Camera> cameraOn(const Object& object) {
    std::vector<Ref<Camera>> cameras = camerasInOrder();
    std::erase_if(cameras, [&](const Ref<Camera>& camera) { return !camera->sees(object.layer()); });
    return cameras.empty() ? nullptr : cameras.back();
}

}  // namespace

Vec2 pointOn(const Object& object, Vec2 pixel) {
    const Ref<Camera> camera = cameraOn(object);
    if (!camera) return {};
    // A pixel alone stands for a whole line into the scene; the object's own distance picks the
    // point on it.
    const float distance = camera->toScreen(object.worldPosition()).z;
    const Vec3 point = object.pointFromWorld(camera->toWorld({pixel.x, pixel.y, distance}));
    return {point.x, point.y};
}

Vec2 pixelOf(const Object& object, Vec2 point) {
    const Ref<Camera> camera = cameraOn(object);
    if (!camera) return {};
    const Vec3 pixel = camera->toScreen(object.pointToWorld({point.x, point.y, 0}));
    return {pixel.x, pixel.y};
}

void drawWorld(Canvas& canvas, Colour background) {
    canvas.begin(background);
    std::vector<Item> items;
    for (const Ref<Camera>& camera : camerasInOrder()) {
        const Camera::View view = camera->view();
        items.clear();
        visitSeen(*camera, Component::Draws, [&](Component& component, const Seen& seen) {
            if (seen.alpha <= 0) return;
            auto& visual = static_cast<Visual&>(component);
            Item& item = items.emplace_back(seen.order, &visual, seen);
            // The items are drawn after visitSeen has returned, when the view it used is gone.
            item.seen.view = &view;
            visual.arrange(item.order);
        });
        // Equal orders keep the tree's order, so the later component covers the earlier. hitsOf
        // settles ties the same way.
        std::ranges::stable_sort(items, {}, &Item::order);
        for (const Item& item : items) {
            if (item.seen.clipped) canvas.clip(item.seen.clip, item.seen.softness);
            guarded(item.visual, [&] { item.visual->draw(canvas, item.seen); });
            if (item.seen.clipped) canvas.unclip();
        }
    }
    canvas.end();
}

}  // namespace engine
