/*
 * Draws an effect as a function of its age, so that apart from a trail's path no form keeps
 * anything between frames. `enabled` notes the start, `lateUpdate` records where a trail has been,
 * and `draw` works out age and placement and hands them to a `Painter` or to `drawTrail`. Forms at
 * an object are drawn in units of their own that the placement scales to pixels, the others
 * straight in screen pixels.
 */
#include "engine/motion/effect_shape.h"

#include <numbers>

#include "engine/motion/ease.h"

namespace engine {

COMPONENT(EffectShape)

namespace {

constexpr float kTurn = 2 * std::numbers::pi_v<float>;
constexpr float kRadius = 50;  // forms are drawn 100 across, around the origin and with y down
constexpr float kTrailTime = 0.2f;
constexpr float kFloorSquash = 0.36f;

Vec2 towards(float angle, float distance) { return {std::cos(angle) * distance, std::sin(angle) * distance}; }
float fraction(float value) { return value - std::floor(value); }
// Looks like chance, from 0 to 1.
float scatter(int index) { return fraction(static_cast<float>(index) * 0.618034f); }

// One form at one moment.
struct Painter {
    Canvas& canvas;
    Placement place;
    Colour colour;
    float age;  // from 0 to 1

    // The clamp lets callers pass more than 1 to delay a fade: `2 - 2 * age` stays full until half
    // the time is over.
    Colour faded(float share) const { return {colour.r, colour.g, colour.b, colour.a * std::clamp(share, 0.f, 1.f)}; }
    Colour bright(float share) const { return lerp(faded(share), {1, 1, 1, faded(share).a}, 0.75f); }
    float opened() const { return eased(Ease::OutCubic, age); }
    float pulse() const { return std::sin(age * kTurn); }

    void hoop(float radius, float thickness, Colour fill) const {
        canvas.border({-radius, -radius, 2 * radius, 2 * radius}, fill, thickness, radius);
    }
    void star(Vec2 centre, float radius, int points, Colour fill) const {
        std::array<Vec2, 32> corners;
        // Outer and inner corners take turns, beginning at the top. The array has room for 16
        // points.
        for (int i = 0; i < 2 * points; ++i)
            corners[i] = centre + towards(kTurn * (i / (2.f * points) - 0.25f), i % 2 ? radius / 2 : radius);
        canvas.polygon(std::span(corners).first(2 * points), fill);
    }
    // Points up for a height above 0.
    void pointer(Vec2 tip, float height, Colour fill) const {
        const Vec2 corners[] = {tip, tip + Vec2{height * 0.7f, height}, tip + Vec2{-height * 0.7f, height}};
        canvas.polygon(corners, fill);
    }

    void burst() const {
        const float left = 1 - age;
        star({}, kRadius * (0.4f + 0.6f * opened()), 9, faded(left * left * 2));
        star({}, kRadius * 0.6f * left, 9, bright(left * 2));
        for (int i = 0; i < 10; ++i)
            canvas.disc(towards(i * 2.4f, kRadius * (0.8f + 0.6f * scatter(i)) * opened()), 4 * left, bright(1));
    }
    void ring() const {
        canvas.disc({}, kRadius * opened(), faded((1 - age) * 0.3f));
        hoop(kRadius * (0.2f + 0.8f * opened()), 1 + 7 * (1 - age), faded(2 - 2 * age));
    }
    void aura() const {
        canvas.disc({}, kRadius * (0.9f + 0.06f * pulse()), faded(0.22f));
        hoop(kRadius * (0.9f + 0.06f * pulse()), 2.5f, faded(0.8f));
        // Each bead moves a sixth of a turn, to where the next one began, so a loop closes without
        // a jump.
        for (int i = 0; i < 6; ++i) canvas.disc(towards(kTurn * (age + i) / 6, kRadius * 0.9f), 4, bright(1));
    }
    void arrows(float upwards) const {
        for (int i = 0; i < 5; ++i) {
            // Each arrow runs at its own phase, the same in each frame. Its opacity 5 * way * (1 -
            // way) is 0 at both ends, which hides the leap back, and 1.25, clamped to 1, in the
            // middle.
            const float way = fraction(age + scatter(i));
            pointer({(i - 2) * 19.f, upwards * kRadius * (0.6f - 1.5f * way)}, upwards * 16,
                    faded(2.5f * way * (1 - way) * 2));
        }
    }
    void stars() const {
        for (int i = 0; i < 3; ++i) {
            const Vec2 round = towards(kTurn * (age + i / 3.f), kRadius * 0.8f);
            // Only the path is flattened; the stars themselves stay upright.
            star({round.x, round.y * kFloorSquash}, 16, 5, colour);
        }
    }
    void circle() const {
        canvas.place({place.origin, place.right, place.down * kFloorSquash});
        canvas.disc({}, kRadius, faded(0.35f));
        hoop(kRadius * (1 + 0.05f * pulse()), 8, colour);
        // `target` goes on drawing after this and needs the unflattened placement.
        canvas.place(place);
    }
    // A circle on the floor, and a pointer over the head of who stands in it.
    void target() const {
        circle();
        const Vec2 tip{0, -140 + 5 * pulse()};
        // The larger bright pointer lies beneath and shows as a rim around the coloured one.
        pointer(tip + Vec2{0, 6}, -31, bright(1));
        pointer(tip, -22, colour);
    }
    void frame() const {
        const float reach = kRadius + 2 * pulse();
        canvas.border({-reach, -reach, 2 * reach, 2 * reach}, faded(0.75f + 0.25f * pulse()), 5, 14);
    }
    void lines() const {
        const Vec2 screen = canvas.size();
        for (int i = 0; i < 26; ++i) {
            const float way = fraction(age + scatter(i * i));
            const float width = screen.x * (0.15f + 0.3f * scatter(i + 3));
            // From just outside one edge to just outside the other: on a screen 1000 wide, a line
            // of 200 goes from -200 to 1000. A mirrored object turns the direction round.
            const float x = (place.right.x < 0 ? 1 - way : way) * (screen.x + width) - width;
            canvas.rect({x, screen.y * (i + 0.5f) / 26, width, screen.y / 240 * (1 + i % 3)},
                        i % 2 ? faded(0.5f) : bright(0.5f));
        }
    }
    void cover(float share) const { canvas.rect({0, 0, canvas.size().x, canvas.size().y}, faded(share)); }
    // Pops up, stays and fades.
    void word(const TextLayout& text, bool stays) const {
        // Grows in the first sixth of its time, and fades only in the last fifth.
        const float grown = stays ? 1 : eased(Ease::OutBack, std::min(age * 6, 1.f));
        const float left = stays ? 1 : (1 - age) * 5;
        // Brings the font's size to the height wanted: 2 pixels per unit and a font of 32 give 200
        // / 32 = 6.25. It is taken from `down`, as `right` may be negative and would mirror the
        // letters.
        const float pixels = place.down.y * grown * 2 * kRadius / text.style().size;
        canvas.place({place.origin, {pixels, 0}, {0, pixels}});
        canvas.text(text, text.size() * -0.5f, faded(left), {0.04f, 0.06f, 0.14f, faded(left).a}, 3);
    }
};

}  // namespace

void EffectShape::enabled() {
    m_began = gameTime();
    // Otherwise a trail would stretch from where the object was last switched off.
    m_path.clear();
}

void EffectShape::lateUpdate() {
    // While time stands still, no moments pile up.
    if (form != EffectForm::Trail || frameTime() <= 0) return;
    std::erase_if(m_path, [](const Moment& moment) { return gameTime() - moment.time > kTrailTime; });
    m_path.push_back({gameTime(), object().worldPosition()});
}

void EffectShape::arrange(DrawOrder& order) const {
    if (sortingOrder != 0) return SortedVisual::arrange(order);
    order.depth = std::numeric_limits<int>::max();
}

void EffectShape::draw(Canvas& canvas, const Seen& seen) {
    // A length of 0 leaves the age at 0, so the form stands still and does not run out.
    const float age = length > 0 ? static_cast<float>(gameTime() - m_began) / length : 0;
    // A veil keeps covering the screen after its time.
    if (!loops && age >= 1 && form != EffectForm::Veil) return;
    const Vec2 origin = seen.toPixels({}), right = seen.toPixels({1, 0, 0}) - origin;
    // The longer of the two axes, so that an object turned edge-on keeps its effect's size; of its
    // turning only the mirroring is taken over. With a unit of 80 pixels and size 1, the scale is
    // 0.8.
    const float unit = std::max(right.length(), (seen.toPixels({0, 1, 0}) - origin).length());
    const float pixels = unit * size / (2 * kRadius);
    const Placement place{origin - Vec2{0, lift * unit}, {right.x < 0 ? -pixels : pixels, 0}, {0, pixels}};
    const Painter paint{canvas, place, seen.shown(colour), loops ? fraction(age) : std::min(age, 1.f)};
    // Relies on the enumeration listing the screen forms last, from Lines on.
    canvas.place(form >= EffectForm::Lines ? Placement() : place);
    switch (form) {
        case EffectForm::Burst:
            return paint.burst();
        case EffectForm::Ring:
            return paint.ring();
        case EffectForm::Aura:
            return paint.aura();
        case EffectForm::Rise:
            return paint.arrows(1);
        case EffectForm::Fall:
            return paint.arrows(-1);
        case EffectForm::Stars:
            return paint.stars();
        case EffectForm::Trail:
            return drawTrail(canvas, seen, unit * size / 2);
        case EffectForm::Circle:
            return paint.circle();
        case EffectForm::Target:
            return paint.target();
        case EffectForm::Frame:
            return paint.frame();
        case EffectForm::Word:
            return m_word.set(text, {.size = 32, .bold = true}), paint.word(m_word, loops);
        case EffectForm::Lines:
            return paint.lines();
        case EffectForm::Cover:
            return paint.cover(1);
        case EffectForm::Flash:
            return paint.cover(1 - paint.age);
        case EffectForm::Veil:
            return paint.cover(paint.age);
    }
}

// Beads along the way that it came, ever smaller.
void EffectShape::drawTrail(Canvas& canvas, const Seen& seen, float pixels) const {
    constexpr int kBeads = 6;  // between two frames
    canvas.place({});
    for (size_t i = 1; i < m_path.size(); ++i) {
        // Beads on one spot would add up to a darker blot.
        if (m_path[i].place == m_path[i - 1].place) continue;
        for (int bead = 1; bead <= kBeads; ++bead) {
            const float share = static_cast<float>(bead) / kBeads;
            // From near 0 at the oldest moment to 1 at the newest: with three moments, halfway
            // along the first stretch is 0.25. The loop needs two moments, so the divisor is at
            // least 1.
            const float left = (static_cast<float>(i - 1) + share) / static_cast<float>(m_path.size() - 1);
            const Vec3 at = seen.view->toScreen(lerp(m_path[i - 1].place, m_path[i].place, share));
            canvas.disc({at.x, at.y}, pixels * left,
                        seen.shown({colour.r, colour.g, colour.b, colour.a * left * 0.3f}));
        }
    }
}

}  // namespace engine
