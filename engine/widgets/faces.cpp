/*
 * Draws the plain look of tracks, fills, knobs and text fields in rounded shapes. placeOn has to
 * come first, as it puts the canvas's origin at the widget's upper left corner, from which the
 * other functions measure. Their colours pass through seen.shown, so that fading and greying from
 * above reach them.
 */
#include "engine/widgets/faces.h"

#include "engine/window/theme.h"

namespace engine {

namespace {

Colour faded(Colour colour, float share) { return {colour.r, colour.g, colour.b, colour.a * share}; }

}  // namespace

void placeOn(Canvas& canvas, const Seen& seen, Widget& widget) {
    const Rect area = widget.area();
    canvas.place(seen.placement(area.centre(), area.width, area.height));
}

void drawTrack(Canvas& canvas, const Seen& seen, Rect area) {
    // Half the shorter side rounds the ends fully: an area of 300 x 20 gets a radius of 10.
    const float radius = std::min(area.width, area.height) / 2;
    canvas.rect(area, seen.shown(theme().field), radius);
    canvas.border(area, seen.shown(theme().line), 1.5f, radius);
}

void drawFill(Canvas& canvas, const Seen& seen, Rect area, Colour colour) {
    const Colour upper = lerp(colour, {1, 1, 1, colour.a}, 0.2f);
    canvas.gradient(area, seen.shown(upper), seen.shown(colour), std::min(area.width, area.height) / 2);
}

void drawKnob(Canvas& canvas, const Seen& seen, Vec2 centre, float radius, float grip) {
    // At full grip the halo reaches half a radius beyond the knob. It is drawn first, so that it
    // lies beneath.
    if (grip > 0) canvas.disc(centre, radius * (1 + 0.5f * grip), seen.shown(faded(theme().accent, 0.3f * grip)));
    const Rect disc{centre.x - radius, centre.y - radius, 2 * radius, 2 * radius};
    const Rect below{disc.x, disc.y + radius * 0.15f, disc.width, disc.height};
    canvas.shadow(below, seen.shown({0, 0, 0, 0.35f}), radius * 0.35f, radius);
    canvas.gradient(disc, seen.shown({1, 1, 1, 1}), seen.shown({0.86f, 0.89f, 0.96f, 1}), radius);
}

void drawField(Canvas& canvas, const Seen& seen, Rect area, float focus) {
    const float radius = theme().buttonRadius;
    if (focus > 0) canvas.shadow(area, seen.shown(faded(theme().accent, 0.45f * focus)), 8, radius);
    canvas.rect(area, seen.shown(theme().field), radius);
    canvas.border(area, seen.shown(lerp(theme().line, theme().accent, focus)), 2, radius);
}

}  // namespace engine
