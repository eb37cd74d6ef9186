/*
 * Draws a named picture, cut down to its filled share. The art is looked up when first needed and
 * kept until change marks it stale.
 */
#include "engine/widgets/sprite.h"

namespace engine {

COMPONENT(Sprite)

Rect filledPart(Rect whole, float share, FillFrom end) {
    Rect part = whole;
    const bool upright = end == FillFrom::Bottom || end == FillFrom::Top;
    (upright ? part.height : part.width) *= share;
    if (end == FillFrom::Right) part.x = whole.right() - part.width;
    // With y down, top() is the lower edge: a quarter of a box 40 high from the bottom is 10 high
    // and starts at 30.
    if (end == FillFrom::Bottom) part.y = whole.top() - part.height;
    return part;
}

void Sprite::change(std::string& field, std::string_view value) {
    if (value == field) return;
    field = value;
    m_stale = true;
}

const Art& Sprite::art() {
    if (std::exchange(m_stale, false)) {
        const Pictures& pictures = world().part<Pictures>();
        m_art = m_name.empty() ? Art() : Art(m_name, pictures.find(m_atlas.empty() ? m_name : m_atlas));
    }
    return m_art;
}

void Sprite::resizeToNatural() {
    const Vec2 size = naturalSize();
    setSize(size.x, size.y);
}

void Sprite::draw(Canvas& canvas, const Seen& seen) {
    if (m_name.empty() || m_fill <= 0) return;
    const Rect box = area();
    canvas.place(seen.placement(box.centre(), box.width, box.height));
    // Box and picture are cut by the same share, so the picture is cropped and not squeezed.
    art().draw(canvas, filledPart({0, 0, box.width, box.height}, fill(), m_fillFrom), shownColour(seen),
               filledPart({0, 0, 1, 1}, fill(), m_fillFrom));
}

}  // namespace engine
