/*
 * Paints a stadium from flat polygons and spectator pictures, projecting world positions to pixels
 * first. In the world x runs across the court, y upwards and z away from the viewer, with the
 * floor at y 0. The order of the calls in draw decides what covers what: the stands from the back
 * row forwards, the wall, the floor from its widest area inwards, and the lines last. Painter only
 * borrows the canvas, the view and the picture for one draw.
 */
#include "game/match/lifecycle/court_view.h"

#include <numbers>

namespace zorvane {

using engine::Colour;
using engine::Vec2;
using engine::Vec3;

COMPONENT(CourtView)

namespace {

constexpr float kEnd = 8, kNear = -1, kFar = 10, kMiddle = (kNear + kFar) / 2;
constexpr std::string_view kSpectator = "Court_Spectator";
constexpr float kLane = 2.4f;  // around the inside
constexpr float kLine = 0.05f;
constexpr float kWall = 14.5f;
constexpr float kWide = 40;  // further than any screen shows
constexpr Colour kHome{0.23f, 0.55f, 1, 1}, kGuest{0.94f, 0.31f, 0.24f, 1};
// The parts of the spectator's picture, white to take any colour, with the clear rim around each.
constexpr engine::Rect kShirt{0, 0, 0.5f, 1}, kHead{0.5f, 0, 0.5f, 1};
constexpr Colour kSkins[] = {{0.96f, 0.8f, 0.66f, 1}, {0.82f, 0.6f, 0.44f, 1}, {0.55f, 0.38f, 0.27f, 1}};

// Mixes towards black by the share, 0 leaving the colour as it is; the alpha is kept.
Colour shaded(Colour colour, float share) { return engine::lerp(colour, Colour{0, 0, 0, colour.a}, share); }
Colour thin(Colour colour, float alpha) { return {colour.r, colour.g, colour.b, alpha}; }

struct Painter {
    engine::Canvas& canvas;
    const engine::Seen& seen;
    const engine::Art& spectator;

    // The corners must follow one another around the edge, or the polygon crosses itself.
    void quad(Vec3 a, Vec3 b, Vec3 c, Vec3 d, Colour colour) const {
        const Vec2 corners[] = {seen.toPixels(a), seen.toPixels(b), seen.toPixels(c), seen.toPixels(d)};
        canvas.polygon(corners, colour);
    }
    void floor(float left, float right, float near, float far, Colour colour) const {
        quad({left, 0, far}, {right, 0, far}, {right, 0, near}, {left, 0, near}, colour);
    }
    void upright(float left, float right, float z, float low, float high, Colour colour) const {
        quad({left, high, z}, {right, high, z}, {right, low, z}, {left, low, z}, colour);
    }
    // Seen this flat, a line across needs twice the width of one that leads away.
    void outline(float end, float near, float far, Colour colour) const {
        // These reach past the ends by half a line's width, which fills the corners where they
        // meet the lines of the sides.
        for (const float z : {near, far}) floor(-end - kLine, end + kLine, z - 2 * kLine, z + 2 * kLine, colour);
        for (const float x : {-end, end}) floor(x - kLine, x + kLine, near, far, colour);
    }
    void centreSpot(float radius, Colour colour) const {
        std::array<Vec2, 32> corners;
        for (size_t i = 0; i < corners.size(); ++i) {
            const float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(i) / corners.size();
            // The circle is taken on the floor and each corner projected by itself, so perspective
            // flattens it as it does the court.
            corners[i] = seen.toPixels({std::sin(angle) * radius, 0, kMiddle + std::cos(angle) * radius});
        }
        canvas.polygon(corners, colour);
    }

    void tier(int row, Colour seats, const std::vector<Colour>& shirts) const {
        constexpr float kSeat = 0.85f;
        // Each row lies further back, higher and darker than the one before: row 0 is at z 15.1
        // and height 1, row 6 at z 21.7 and height 4.3.
        const float z = kWall + 0.6f + 1.1f * row, y = 1.0f + 0.55f * row, dim = 0.25f + 0.07f * row;
        // How many pixels one world unit covers at this row's depth; the spectators are sized by
        // it, so they shrink with distance.
        const float unit = (seen.toPixels({1, y, z}) - seen.toPixels({0, y, z})).length();
        // At 0.85 apart, 95 seats span the 80 units. Without shirt colours the row stays empty,
        // which also keeps the remainder below from dividing by zero.
        for (int seat = 0; seat < 2 * kWide / kSeat && !shirts.empty(); ++seat) {
            // A scramble of seat and row in place of a random number: it gives the same value in
            // every frame, so a spectator keeps place, shirt and skin. The unsigned product may
            // wrap.
            const unsigned who = (seat * 2654435761u + row * 40503u * seat + row) >> 8;
            // The remainder gives seven different phases, so that the crowd does not hop in step.
            const float hop = 0.05f * std::sin(static_cast<float>(engine::realTime()) * 4 + who % 7);
            // Odd rows are shifted by half a seat, so heads show between those in front.
            const Vec2 at = seen.toPixels({-kWide + kSeat * (seat + row % 2 * 0.5f), y + hop, z});
            // A remainder of 0 leaves the seat empty. Spectators beyond the sides, with one unit
            // to spare, or above the top are skipped.
            if (who % 6 == 0 || at.x < -unit || at.x > canvas.size().x + unit || at.y < 0) continue;
            spectator.draw(canvas, {at.x - unit * 0.29f, at.y - unit * 0.38f, unit * 0.58f, unit * 0.75f},
                           shaded(shirts[who / 6 % shirts.size()], dim), kShirt);
            spectator.draw(canvas, {at.x - unit * 0.19f, at.y - unit * 0.75f, unit * 0.38f, unit * 0.5f},
                           shaded(kSkins[who / 31 % std::size(kSkins)], dim), kHead);
        }
        // Drawn after the row's spectators and slightly in front of them, so it hides their lower
        // parts.
        upright(-kWide, kWide, z - 0.2f, y - 1, y + 0.04f, shaded(seats, 0.06f * row));
    }
};

}  // namespace

void CourtView::draw(engine::Canvas& canvas, const engine::Seen& seen) {
    // The picture is looked up at the first draw and kept for later ones.
    if (!m_spectator) m_spectator.emplace(kSpectator, engine::world().part<engine::Pictures>().find(kSpectator));
    const Painter paint{canvas, seen, *m_spectator};
    canvas.place({});
    canvas.rect({0, 0, canvas.size().x, canvas.size().y}, shaded(stands, 0.5f));
    for (int row = 6; row >= 0; --row) paint.tier(row, stands, crowd);
    paint.upright(-kWide, kWide, kWall, 0, 1, wall);
    paint.upright(-kWide, 0, kWall, 0.86f, 1, kHome);
    paint.upright(0, kWide, kWall, 0.86f, 1, kGuest);
    // Faint panels 3.4 wide repeat every 4 units, the first from -39.7 to -36.3.
    for (float x = -kWide; x < kWide; x += 4) paint.upright(x + 0.3f, x + 3.7f, kWall, 0.18f, 0.7f, thin(lines, 0.1f));

    paint.floor(-kWide, kWide, -14, kWall, ground);
    paint.floor(-kEnd - kLane, kEnd + kLane, kNear - kLane, kFar + kLane, outside);
    paint.floor(-kEnd, kEnd, kNear, kFar, inside);
    // Every second strip one unit wide is slightly darker: -8 to -7, -6 to -5, and so on up to 6
    // to 7.
    for (float x = -kEnd; x < kEnd; x += 2) paint.floor(x, x + 1, kNear, kFar, shaded(inside, 0.035f));
    paint.floor(-kEnd, -kEnd + 0.35f, kNear, kFar, thin(kHome, 0.75f));
    paint.floor(kEnd - 0.35f, kEnd, kNear, kFar, thin(kGuest, 0.75f));
    // The smaller disc covers the middle of this one and leaves a ring 0.14 wide.
    paint.centreSpot(1.9f, lines);
    paint.centreSpot(1.76f, outside);
    paint.outline(kEnd, kNear, kFar, lines);
    paint.outline(kEnd + kLane, kNear - kLane, kFar + kLane, thin(lines, 0.45f));
    // Comes after the centre spot, so that the halfway line runs across it and on to the outer
    // edge.
    paint.floor(-kLine, kLine, kNear - kLane, kFar + kLane, lines);
}

}  // namespace zorvane
