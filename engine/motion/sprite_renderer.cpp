/*
 * Draws a named picture on the canvas at its object's place, scaled so that 100 art pixels make
 * one unit of the match. Setting another name or sheet drops the art that was kept, and the next
 * draw looks it up again.
 */
#include "engine/motion/sprite_renderer.h"

#include <algorithm>

namespace engine {

COMPONENT(SpriteRenderer)

void SpriteRenderer::setSprite(std::string_view name, std::string_view sheet) {
    if (name == m_sprite && sheet == m_sheet) return;
    m_sprite = name;
    m_sheet = sheet;
    m_art.reset();
}

void SpriteRenderer::setColour(Colour colour) {
    const auto kept = [](float part) { return std::clamp(part, 0.f, 1.f); };
    m_colour = {kept(colour.r), kept(colour.g), kept(colour.b), kept(colour.a)};
}

void SpriteRenderer::setAlpha(float alpha) { m_colour.a = std::clamp(alpha, 0.f, 1.f); }

void SpriteRenderer::draw(Canvas& canvas, const Seen& seen) {
    if (m_sprite.empty()) return;
    if (!m_art) m_art.emplace(m_sprite, world().part<Pictures>().find(m_sheet.empty() ? m_sprite : m_sheet));
    constexpr float pixelsPerUnit = 100;
    const Vec2 size = m_art->size();
    // The art is drawn in its own pixels, in a place of its size in the match.
    Placement place = seen.placement({0, 0}, size.x / pixelsPerUnit, size.y / pixelsPerUnit);
    place.right = place.right * (1 / pixelsPerUnit);
    place.down = place.down * (1 / pixelsPerUnit);
    // The origin moves to the far edge before the axis is turned round; the other order would move
    // it the wrong way. An art 200 pixels wide shifts by 2 units, and its pixel 200 then lands on
    // the old origin, so it covers the same area.
    const auto mirror = [&](Vec2& way, float length) {
        place.origin = place.origin + way * length;
        way = way * -1;
    };
    if (flipX) mirror(place.right, size.x);
    if (flipY) mirror(place.down, size.y);
    canvas.place(place);
    m_art->draw(canvas, {0, 0, size.x, size.y}, seen.shown(m_colour));
}

}  // namespace engine
