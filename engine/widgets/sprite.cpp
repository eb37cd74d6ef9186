#include "engine/widgets/sprite.h"

namespace engine {

COMPONENT(Sprite)

Rect filledPart(Rect whole, float share, FillFrom end) {
    Rect part = whole;
    const bool upright = end == FillFrom::Bottom || end == FillFrom::Top;
    (upright ? part.height : part.width) *= share;
    if (end == FillFrom::Right) part.x = whole.right() - part.width;
    if (end == FillFrom::Bottom) part.y = whole.top() - part.height;
    return part;
}

void Sprite::setName(std::string_view name) {
    if (name != m_name) m_name = name;
}

void Sprite::setAtlas(std::string_view name) {
    if (name != m_atlas) m_atlas = name;
}

Vec2 Sprite::naturalSize() { return {m_width, m_height}; }

void Sprite::resizeToNatural() {
    const Vec2 size = naturalSize();
    setSize(size.x, size.y);
}

void Sprite::draw(Canvas& canvas, const Seen& seen) {
    if (m_name.empty() || m_fill <= 0) return;
    const Rect box = area();
    canvas.place(seen.placement(box.centre(), box.width, box.height));
    canvas.rect(filledPart({0, 0, box.width, box.height}, m_fill, m_fillFrom), shownColour(seen), 12);
}

}  // namespace engine
