#include "engine/motion/sprite_renderer.h"

#include <algorithm>

namespace engine {

COMPONENT(SpriteRenderer)

void SpriteRenderer::setColour(Colour colour) {
    const auto kept = [](float part) { return std::clamp(part, 0.f, 1.f); };
    m_colour = {kept(colour.r), kept(colour.g), kept(colour.b), kept(colour.a)};
}

void SpriteRenderer::setAlpha(float alpha) { m_colour.a = std::clamp(alpha, 0.f, 1.f); }

void SpriteRenderer::draw(Canvas& canvas, const Seen& seen) {
    if (sprite.empty()) return;
    Colour colour = m_colour;
    colour.a *= seen.alpha;
    canvas.place(seen.placement({0, 0}, 1, 1));
    canvas.disc({0.5f, 0.5f}, 0.5f, colour);
}

}  // namespace engine
