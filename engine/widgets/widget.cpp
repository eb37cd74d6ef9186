#include "engine/widgets/widget.h"

#include <limits>

namespace engine {

void Widget::setSize(float width, float height) {
    m_width = width;
    m_height = height;
}

void Widget::hold(Seen& below) const {
    below.alpha *= m_colour.a;
    if (!isEnabled()) below.limit({0.5f, 0.5f, 0.5f, 1});
}

Vec2 Widget::pivotShare() const {
    static constexpr Vec2 shares[] = {{0.5f, 0.5f}, {0, 1}, {0.5f, 1},   {1, 1}, {0, 0.5f},
                                      {1, 0.5f},    {0, 0}, {0.5f, 0.f}, {1, 0}};
    return shares[std::clamp(static_cast<int>(m_pivot), 0, 8)];
}

Rect Widget::area() {
    const Vec2 share = pivotShare();
    const float w = width(), h = height();
    return {-w * share.x, -h * share.y, w, h};
}

Rect boundsBelow(const Object& object, const Object& space) {
    constexpr float far = std::numeric_limits<float>::max();
    Vec2 low{far, far}, high{-far, -far};
    const Affine into = space.toWorld().inverse();
    for (const Ref<Widget>& widget : object.allBelow<Widget>()) {
        const Affine place = into * widget->object().toWorld();
        const Rect area = widget->area();
        for (const Vec2 corner :
             {Vec2{area.x, area.y}, {area.right(), area.y}, {area.x, area.top()}, {area.right(), area.top()}}) {
            const Vec3 at = place.apply({corner.x, corner.y, 0});
            low = {std::min(low.x, at.x), std::min(low.y, at.y)};
            high = {std::max(high.x, at.x), std::max(high.y, at.y)};
        }
    }
    return low.x > high.x ? Rect{} : Rect{low.x, low.y, high.x - low.x, high.y - low.y};
}

void show(const Ref<Object>& object, bool shown) {
    if (object) object->setActive(shown);
}

}  // namespace engine
