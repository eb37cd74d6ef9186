/*
 * Keeps a panel's clip and passes its depth, alpha and clip on to what stands below it. Changes of
 * the clip's rectangle or offset are told through clipMoved, while hold() works the clip out anew
 * in pixels from the current fields.
 */
#include "engine/widgets/panel.h"

namespace engine {

COMPONENT(Panel)

void Panel::setClip(Vec2 centre, Vec2 size) {
    m_clips = true;
    // Clipping is on by now even if the rectangle is the old one, which is not told again.
    if (centre == m_clipCentre && size == m_clipSize) return;
    m_clipCentre = centre;
    m_clipSize = size;
    clipMoved();
}

void Panel::setClipOffset(Vec2 offset) {
    if (offset == m_clipOffset) return;
    m_clipOffset = offset;
    clipMoved();
}

void Panel::scrollTo(Vec2 position) {
    const Vec3 from = object().position();
    object().setPosition({position.x, position.y, from.z});
    // Moving from 10 to 30 takes 20 off the offset, so the clip stays in place around the panel.
    // The position is set first, since clipMoved fires in here.
    setClipOffset(m_clipOffset - (position - Vec2{from.x, from.y}));
}

void Panel::scrollBy(Vec2 way) {
    const Vec3 from = object().position();
    scrollTo(Vec2{from.x, from.y} + way);
}

Rect Panel::clipArea() const {
    const Vec2 corner = m_clipCentre + m_clipOffset - m_clipSize * 0.5f;
    return {corner.x, corner.y, m_clipSize.x, m_clipSize.y};
}

void Panel::hold(Seen& below) const {
    below.order.panelDepth = m_depth;
    if (m_sortingOrder != 0) below.order.sortingOrder = m_sortingOrder;
    if (!m_sortingLayer.empty()) below.order.sortingLayer = sortingLayerNumber(m_sortingLayer);
    below.alpha *= m_alpha;
    if (!m_clips) return;

    const Rect area = clipArea();
    const Vec2 a = below.toPixels({area.x, area.top(), 0}), b = below.toPixels({area.right(), area.y, 0});
    Vec2 low{std::min(a.x, b.x), std::min(a.y, b.y)}, high{std::max(a.x, b.x), std::max(a.y, b.y)};
    // Measured before an outer clip cuts the rectangle, which would make the scale too small.
    const float pixelsPerUnit = area.width > 0 ? (high.x - low.x) / area.width : 0;
    if (below.clipped) {
        low = {std::max(low.x, below.clip.x), std::max(low.y, below.clip.y)};
        high = {std::min(high.x, below.clip.right()), std::min(high.y, below.clip.top())};
    }
    below.clipped = true;
    // Clips that do not overlap give an empty rectangle instead of a negative size.
    below.clip = {low.x, low.y, std::max(0.f, high.x - low.x), std::max(0.f, high.y - low.y)};
    below.softness = m_softness * pixelsPerUnit;
}

}  // namespace engine
