/*
 * Works out where widgets lie: the area around a widget's pivot, and the bounds of a whole tree of
 * them. boundsBelow() starts a Bounds with the transform into the wanted space, and its add()
 * calls itself for the children with their own transforms multiplied on.
 */
#include "engine/widgets/widget.h"

#include <limits>

namespace engine {

namespace {

struct Bounds {
    static constexpr float kFar = std::numeric_limits<float>::max();
    Search search;
    Vec2 low{kFar, kFar}, high{-kFar, -kFar};

    void add(const Object& object, const Affine& place) {
        for (Component* component : object.componentsNow())
            if (Widget* widget = component->has(Component::Draws) ? dynamic_cast<Widget*>(component) : nullptr)
                add(widget->area(), place);
        for (const Object* child : object.childrenNow())
            if (search == Search::All || child->activeSelf()) add(*child, place * Affine::of(child->transform()));
    }
    void add(Rect area, const Affine& place) {
        // A turned widget can have its lowest and highest points at any corner, so all four are
        // transformed.
        for (const Vec2 corner :
             {Vec2{area.x, area.y}, {area.right(), area.y}, {area.x, area.top()}, {area.right(), area.top()}}) {
            const Vec3 at = place.apply({corner.x, corner.y, 0});
            low = {std::min(low.x, at.x), std::min(low.y, at.y)};
            high = {std::max(high.x, at.x), std::max(high.y, at.y)};
        }
    }
};

}  // namespace

Vec2 shareOf(Pivot pivot) {
    static constexpr Vec2 shares[] = {{0.5f, 0.5f}, {0, 1}, {0.5f, 1},   {1, 1}, {0, 0.5f},
                                      {1, 0.5f},    {0, 0}, {0.5f, 0.f}, {1, 0}};
    return shares[std::clamp(static_cast<int>(pivot), 0, 8)];
}

void Widget::setSize(float width, float height) {
    m_width = width;
    m_height = height;
}

void Widget::hold(Seen& below) const {
    below.alpha *= m_colour.a;
    if (!isEnabled()) below.limit({0.5f, 0.5f, 0.5f, 1});
}

Rect Widget::area() {
    const Vec2 share = pivotShare();
    const float w = width(), h = height();
    // The pivot is the origin: 100 x 50 with TopLeft, share 0, 1, gives x 0 and y -50, so the area
    // hangs below it.
    return {-w * share.x, -h * share.y, w, h};
}

Rect boundsBelow(const Object& object, const Object& space, Search search) {
    Bounds bounds{search};
    bounds.add(object, &object == &space ? Affine() : space.toWorld().inverse() * object.toWorld());
    const auto [low, high] = std::pair(bounds.low, bounds.high);
    // With no widget found, low is still above high, which gives an empty Rect.
    return low.x > high.x ? Rect{} : Rect{low.x, low.y, high.x - low.x, high.y - low.y};
}

void show(const Ref<Object>& object, bool shown) {
    if (object) object->setActive(shown);
}

}  // namespace engine
