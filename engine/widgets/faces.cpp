#include "engine/widgets/faces.h"

namespace engine {

namespace {

constexpr Colour kAccent{0.16f, 0.62f, 1, 1}, kTrack{0.06f, 0.09f, 0.18f, 1}, kField{0.08f, 0.11f, 0.21f, 1},
    kLine{0.3f, 0.37f, 0.55f, 1}, kKnob{1, 1, 1, 1}, kShadow{0, 0, 0, 0.35f};

Colour faded(Colour colour, float share) { return {colour.r, colour.g, colour.b, colour.a * share}; }
Colour times(Colour a, Colour b) { return {a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a}; }

}  // namespace

void placeOn(Canvas& canvas, const Seen& seen, Widget& widget) {
    const Rect area = widget.area();
    canvas.place(seen.placement(area.centre(), area.width, area.height));
}

void drawTrack(Canvas& canvas, const Seen& seen, Rect area) {
    const float radius = std::min(area.width, area.height) / 2;
    canvas.rect(area, seen.shown(kTrack), radius);
    canvas.border(area, seen.shown(faded(kLine, 0.5f)), 1.5f, radius);
}

void drawFill(Canvas& canvas, const Seen& seen, Rect area, Colour colour) {
    const Colour lower = times(kAccent, colour), upper = lerp(lower, {1, 1, 1, lower.a}, 0.25f);
    canvas.gradient(area, seen.shown(upper), seen.shown(lower), std::min(area.width, area.height) / 2);
}

void drawKnob(Canvas& canvas, const Seen& seen, Vec2 centre, float radius, float grip) {
    if (grip > 0) canvas.disc(centre, radius * (1 + 0.5f * grip), seen.shown(faded(kAccent, 0.3f * grip)));
    const Rect disc{centre.x - radius, centre.y - radius, 2 * radius, 2 * radius};
    canvas.shadow({disc.x, disc.y + radius * 0.15f, disc.width, disc.height}, seen.shown(kShadow), radius * 0.35f,
                  radius);
    canvas.gradient(disc, seen.shown(kKnob), seen.shown({0.86f, 0.9f, 0.97f, 1}), radius);
}

void drawField(Canvas& canvas, const Seen& seen, Rect area, float focus) {
    constexpr float radius = 12;
    if (focus > 0) canvas.shadow(area, seen.shown(faded(kAccent, 0.5f * focus)), 8, radius);
    canvas.rect(area, seen.shown(kField), radius);
    canvas.border(area, seen.shown(lerp(kLine, kAccent, focus)), 2, radius);
}

}  // namespace engine
