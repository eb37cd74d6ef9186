/*
 * Turns shapes, pictures and text into coloured, textured triangles and hands them to the renderer
 * in batches. Shapes become outlines, which are cut into small convex cells; emit drops, passes or
 * cuts a cell against the innermost clip, and push appends it to the waiting lists. A batch lasts
 * while the texture stays the same, and useTexture flushes before a change, so the order of
 * drawing holds. Corners are placed as they are made, which is why clips work in pixels. Drawing
 * belongs between begin, which resets placement, clips and texture, and end, which presents the
 * frame only if isWhole still holds.
 */
#include "engine/window/canvas.h"

#include <SDL_image.h>

#include "engine/base/log.h"
#include "engine/window/glyph_atlas.h"
#include "engine/window/picture.h"
#include "engine/window/renderer.h"

namespace engine {
namespace {

constexpr float pi = 3.14159265f;

// Clamps first, since converting a float beyond the range of a byte is undefined. Adding a half
// rounds to the nearest: 0.5 gives 127.5 + 0.5 = 128.
uint8_t toByte(float part) { return static_cast<uint8_t>(std::clamp(part, 0.0f, 1.0f) * 255.0f + 0.5f); }

Vec2 rounded(Vec2 p) { return {std::round(p.x), std::round(p.y)}; }

// Here top() is the edge at y + height, the lower one on screen. Areas that do not meet give a
// size of 0, never a negative one: 0 to 10 and 20 to 30 give x = 20, width 0.
Rect common(Rect a, Rect b) {
    const float x = std::max(a.x, b.x), y = std::max(a.y, b.y);
    return {x, y, std::max(0.0f, std::min(a.right(), b.right()) - x), std::max(0.0f, std::min(a.top(), b.top()) - y)};
}

// Shrinking past nothing stops at 0 and keeps the centre, so the area collapses to a line instead
// of turning inside out: 4 x 10 grown by -3 is 0 x 4.
Rect grown(Rect area, float by) {
    const Vec2 centre = area.centre();
    const float width = std::max(0.0f, area.width + 2 * by), height = std::max(0.0f, area.height + 2 * by);
    return {centre.x - width / 2, centre.y - height / 2, width, height};
}

}  // namespace

// The root of the area that a unit square covers in pixels. Turning and mirroring leave it
// unchanged; 4 across and 1 down give 2.
float Placement::scale() const { return std::sqrt(std::abs(right.x * down.y - right.y * down.x)); }

// The fourth corner follows from the other three, so the result is a parallelogram at most. A
// width or height of 0 flattens that axis instead of dividing by zero.
Placement Placement::between(Vec2 upperLeft, Vec2 upperRight, Vec2 lowerLeft, float width, float height) {
    const auto share = [](float length) { return length > 0 ? 1 / length : 0; };
    return {upperLeft, (upperRight - upperLeft) * share(width), (lowerLeft - upperLeft) * share(height)};
}

// A convex piece of a drawing, in pixels. Clipping adds at most one corner for each side of the clip.
struct Canvas::Cell {
    // Four corners of a quad and one more for each of four cuts make 8, which is all that add has
    // room for.
    std::array<Corner, 8> corners;
    int count = 0;

    void add(const Corner& corner) { corners[count++] = corner; }
};

// Both areas are in pixels and already cut down by the clips around them, so only the last entry
// of the stack has to be looked at.
struct Canvas::Clip {
    Rect area;
    Rect full;  // where nothing has faded yet
};

// Works in the units of the drawing, before placement. A height of 0, as left by {colour, colour},
// means one flat colour and avoids a division by zero.
struct Canvas::Paint {
    Colour upper, lower;
    float top = 0, height = 0;

    Colour at(Vec2 p) const { return height > 0 ? lerp(upper, lower, (p.y - top) / height) : upper; }
};

// The corners of a shape. Outlines of one shape at different sizes have equally many, so that bands fit between.
struct Canvas::Outline {
    static constexpr int mostSteps = 15;
    std::array<Vec2, 4 * (mostSteps + 1)> points;
    int count = 0;

    void add(Vec2 p) { points[count++] = p; }

    // The gap between an arc and its chords stays about the same when the steps grow with the root
    // of the radius. A radius of 16 pixels gives 7 + 1 = 8 steps; 100 would give 19 and is held at
    // 15.
    static int stepsFor(float radiusInPixels) {
        return radiusInPixels <= 0 ? 0
                                   : std::clamp(static_cast<int>(std::sqrt(radiusInPixels) * 1.8f) + 1, 2, mostSteps);
    }
    // The direction after `i` of `steps` parts of a quarter turn; the half of it when there are no steps.
    static Vec2 quarterTurn(int steps, int i) {
        // Built at the first call and kept, so outlines need no sines of their own. A row belongs
        // to a number of steps and is filled only up to that index.
        static const auto table = [] {
            std::array<std::array<Vec2, mostSteps + 1>, mostSteps + 1> directions;
            for (int all = 0; all <= mostSteps; ++all) {
                for (int part = 0; part <= all; ++part) {
                    const float share = all ? static_cast<float>(part) / static_cast<float>(all) : 0.5f;
                    directions[all][part] = {std::cos(share * pi / 2), std::sin(share * pi / 2)};
                }
            }
            return directions;
        }();
        return table[steps][i];
    }
    // A rectangle with round corners.
    static Outline of(Rect area, float radius, int steps) {
        // Upper right, lower right, lower left, upper left: clockwise on screen, the order that
        // grownBy needs to tell outside from inside.
        const std::array<Vec2, 4> centres{{{area.right() - radius, area.y + radius},
                                           {area.right() - radius, area.top() - radius},
                                           {area.x + radius, area.top() - radius},
                                           {area.x + radius, area.y + radius}}};
        Outline outline;
        for (int corner = 0; corner < 4; ++corner) {
            for (int i = 0; i <= steps; ++i) {
                const Vec2 d = quarterTurn(steps, i);
                // The same quarter arc, turned by 90 degrees for each corner: the first runs from
                // up (0, -1) to right (1, 0), the second from right to down. Each arc thus ends
                // where the next side begins.
                const std::array<Vec2, 4> directions{{{d.y, -d.x}, d, {-d.y, d.x}, {-d.x, -d.y}}};
                outline.add(centres[corner] + directions[corner] * radius);
            }
        }
        return outline;
    }
    // Moves every side outwards by `by`.
    Outline grownBy(float by) const {
        Outline outline;
        for (int i = 0; i < count; ++i) {
            const Vec2 before = points[i] - points[(i + count - 1) % count],
                       after = points[(i + 1) % count] - points[i];
            // The outward normals of the sides before and after the corner, given clockwise order.
            // The lower limit on the length keeps coinciding corners from dividing by zero.
            const Vec2 a = Vec2{before.y, -before.x} * (1 / std::max(before.length(), 1e-6f));
            const Vec2 b = Vec2{after.y, -after.x} * (1 / std::max(after.length(), 1e-6f));
            // Dividing by this moves both sides by exactly the wanted distance: at a right angle
            // it is 1, and the corner moves by a + b. The floor of 0.25 keeps a sharp corner from
            // shooting out further than about 2.8 times the distance.
            const float spread = std::max(1 + a.x * b.x + a.y * b.y, 0.25f);
            outline.add(points[i] + (a + b) * (by / spread));
        }
        return outline;
    }
};

// The atlas takes a reference to the renderer, so m_renderer has to stay declared before m_atlas;
// it is then made first and destroyed last.
Canvas::Canvas(int width, int height)
    : m_renderer(memoryRenderer(width, height)), m_atlas(std::make_unique<GlyphAtlas>(*m_renderer)) {}

Canvas::Canvas(SDL_Window* window)
    : m_renderer(windowRenderer(window)), m_atlas(std::make_unique<GlyphAtlas>(*m_renderer)) {}

// Defined here because deleting the atlas needs its full type, which the header only declares.
Canvas::~Canvas() = default;

void Canvas::begin(Colour background) {
    m_size = m_renderer->begin(background);
    m_renderer->pixelsDecoded = m_renderer->pixelsUploaded = 0;
    // While the decoder is still busy the frame counts as incomplete from the start: flush then
    // discards its triangles and end does not present it.
    m_renderer->isWhole = !m_renderer->decoder || m_renderer->decoder->isIdle();
    m_placement = {};
    m_clips.clear();
    // The first drawing of the frame has to choose its texture anew, and no page is referred to
    // while the atlas tidies up.
    m_texture = nullptr;
    m_atlas->tidy();
}

void Canvas::end() {
    flush();
    if (m_renderer->isWhole) m_renderer->present();
}

bool Canvas::savePng(const std::string& path) {
    // Triangles still waiting would be absent from the pixels read back. Drawing may go on
    // afterwards.
    flush();
    SDL_Surface* frame = m_renderer->read();
    const bool saved = frame && IMG_SavePNG(frame, path.c_str()) == 0;
    SDL_FreeSurface(frame);
    if (!saved) logWarning("picture " + path + " cannot be written: " + SDL_GetError());
    return saved;
}

// Adds up the reach of both edges from the placed corner. With a quarter turn, right (0, 1) and
// down (-1, 0), an area of 10 x 4 at the origin gives x = -4, y = 0, width 4, height 10.
Rect Canvas::placed(Rect area) const {
    const Vec2 corner = m_placement({area.x, area.y});
    const Vec2 across = m_placement.right * area.width, along = m_placement.down * area.height;
    return {corner.x + std::min(across.x, 0.0f) + std::min(along.x, 0.0f),
            corner.y + std::min(across.y, 0.0f) + std::min(along.y, 0.0f), std::abs(across.x) + std::abs(along.x),
            std::abs(across.y) + std::abs(along.y)};
}

void Canvas::clip(Rect area, Vec2 softness) {
    // Fades from opposite sides may meet in the middle but not cross: a width of 10 with a
    // softness of 8 uses 5, which leaves a full part of width 0.
    const Vec2 soft{std::min(softness.x, area.width / 2), std::min(softness.y, area.height / 2)};
    const Rect full{area.x + soft.x, area.y + soft.y, area.width - 2 * soft.x, area.height - 2 * soft.y};
    if (m_clips.empty()) {
        m_clips.push_back({area, full});
    } else {
        // Each entry already includes the ones below it, so unclip only has to drop the last.
        m_clips.push_back({common(m_clips.back().area, area), common(m_clips.back().full, full)});
    }
}

// Needs a clip made earlier in the same frame, because begin empties the stack and popping an
// empty one is undefined.
void Canvas::unclip() { m_clips.pop_back(); }

void Canvas::picture(const Picture& picture, const std::array<Vec2, 4>& corners, Rect uv, Colour tint) {
    Raster* const texture = picture.textureFor(m_renderer, *m_atlas);
    // One picture without a texture is enough to hold back the whole frame, so no frame appears
    // with a hole in it.
    m_renderer->isWhole &= texture != nullptr;
    if (!texture) return;
    useTexture(*texture);
    const std::array<uint8_t, 4> colour{toByte(tint.r), toByte(tint.g), toByte(tint.b), toByte(tint.a)};
    const Rect place = picture.m_place;
    // Maps uv from the picture to its place within the texture: with place.x 0.5 and width 0.25, a
    // uv from 0.5 to 1 becomes 0.625 to 0.75. A negative width puts right before left, which
    // mirrors the picture.
    const float left = place.x + uv.x * place.width, right = left + uv.width * place.width;
    const float upper = place.y + uv.y * place.height, lower = upper + uv.height * place.height;
    Cell cell;
    cell.add({m_placement(corners[0]), {left, upper}, colour});
    cell.add({m_placement(corners[1]), {right, upper}, colour});
    cell.add({m_placement(corners[2]), {right, lower}, colour});
    cell.add({m_placement(corners[3]), {left, lower}, colour});
    emit(cell);
}

void Canvas::picture(const Picture& picture, Rect area, Rect uv, Colour tint) {
    this->picture(picture,
                  {Vec2{area.x, area.y}, {area.right(), area.y}, {area.right(), area.top()}, {area.x, area.top()}}, uv,
                  tint);
}

void Canvas::rect(Rect area, Colour colour, float radius) { fillSmoothly(area, radius, {colour, colour}); }

void Canvas::gradient(Rect area, Colour upper, Colour lower, float radius) {
    fillSmoothly(area, radius, {upper, lower, area.y, area.height});
}

// Three bands: a fade in, the solid line and a fade out. At scale 1 with thickness 3, opacity
// rises between 3.5 and 2.5 inside the edge, stays full up to 0.5 inside and is gone 0.5 outside.
// The radius changes with the growth, so the curves stay concentric.
void Canvas::border(Rect area, Colour colour, float thickness, float radius) {
    useFlat();
    const float fringe = this->fringe();
    const int steps = Outline::stepsFor(radius * m_placement.scale());
    const auto at = [&](float growth) {
        return Outline::of(grown(area, growth), std::max(0.0f, radius + growth), steps);
    };
    const Paint paint{colour, colour};
    // At least one pixel. At that limit the solid band has no width and the two fades alone make
    // the line.
    thickness = std::max(thickness, 2 * fringe);
    const Outline inner = at(fringe - thickness), outer = at(-fringe);
    band(at(-thickness - fringe), 0, inner, 1, paint);
    band(inner, 1, outer, 1, paint);
    band(outer, 1, at(fringe), 0, paint);
}

void Canvas::shadow(Rect area, Colour colour, float blur, float radius) {
    useFlat();
    constexpr int rings = 6;
    // Chosen for the largest ring and used for all, because band pairs points by index and needs
    // equal counts.
    const int steps = Outline::stepsFor((radius + blur) * m_placement.scale());
    const auto at = [&](int ring) {
        // Runs from -blur at ring 0 to +blur at ring 6, so the edge of the area itself is ring 3.
        const float growth = blur * (2.0f * static_cast<float>(ring) / rings - 1);
        return Outline::of(grown(area, growth), std::max(0.0f, radius + growth), steps);
    };
    // A smooth step from 1 at the first ring to 0 at the last, flat at both ends so that no crease
    // shows; ring 3 gives 0.5.
    const auto opacity = [](int ring) {
        const float t = 1 - static_cast<float>(ring) / rings;
        return t * t * (3 - 2 * t);
    };
    const Paint paint{colour, colour};
    Outline inner = at(0);
    fill(inner, paint);
    for (int ring = 1; ring <= rings; ++ring) {
        const Outline outer = at(ring);
        band(inner, opacity(ring - 1), outer, opacity(ring), paint);
        inner = outer;
    }
}

void Canvas::disc(Vec2 centre, float radius, Colour colour) {
    rect({centre.x - radius, centre.y - radius, 2 * radius, 2 * radius}, colour, radius);
}

void Canvas::polygon(std::span<const Vec2> corners, Colour colour) {
    useFlat();
    Outline shape;
    for (const Vec2 corner : corners) shape.add(corner);
    const float fringe = this->fringe();
    // Half a pixel inwards here and half a pixel outwards below centre the fade on the true edge.
    // grownBy keeps the number and order of corners, as band requires.
    const Outline inner = shape.grownBy(-fringe);
    fill(inner, {colour, colour});
    band(inner, 1, shape.grownBy(fringe), 0, {colour, colour});
}

// Edges fade within one pixel, which keeps them smooth at any size, place and angle. This is half a pixel in units.
float Canvas::fringe() const { return 0.5f / std::max(m_placement.scale(), 0.001f); }

void Canvas::fillSmoothly(Rect area, float radius, const Paint& paint) {
    useFlat();
    // A square-cornered area on whole pixels needs one cell instead of a fan and a band. The flat
    // texture must be chosen before this, since fillAligned emits at once.
    if (radius <= 0 && fillAligned(area, paint)) return;
    const float fringe = this->fringe();
    // A larger radius would push the centres of the corner arcs past each other.
    radius = std::min({radius, area.width / 2, area.height / 2});
    const int steps = Outline::stepsFor(radius * m_placement.scale());
    const Outline inner = Outline::of(grown(area, -fringe), std::max(0.0f, radius - fringe), steps);
    // Without steps a corner is a single point on the diagonal of its arc, which meets the real
    // corner only at radius 0; hence no fringe is added to the radius then.
    const Outline outer = Outline::of(grown(area, fringe), radius + (steps ? fringe : 0), steps);
    fill(inner, paint);
    band(inner, 1, outer, 0, paint);
}

// Edges that lie between pixels need no fading.
bool Canvas::fillAligned(Rect area, const Paint& paint) {
    if (m_placement.right.y != 0 || m_placement.down.x != 0) return false;
    const std::array<Vec2, 4> corners{
        {{area.x, area.y}, {area.right(), area.y}, {area.right(), area.top()}, {area.x, area.top()}}};
    // Turned placements are ruled out above, so two opposite corners fix all four edges. A
    // deviation up to 0.02 pixels still counts as aligned.
    const Vec2 first = m_placement(corners[0]), last = m_placement(corners[2]);
    if ((first - engine::rounded(first)).length() > 0.02f || (last - engine::rounded(last)).length() > 0.02f)
        return false;
    Cell cell;
    for (const Vec2 corner : corners) cell.add(cornerAt(corner, paint, 1));
    emit(cell);
    return true;
}

// All corners share one uv, so a flat shape reads a single spot of an atlas page; useFlat
// therefore has to come first. Opacity changes only alpha, not the colour.
Corner Canvas::cornerAt(Vec2 point, const Paint& paint, float opacity) const {
    const Colour colour = paint.at(point);
    return {m_placement(point),
            GlyphAtlas::whitePoint,
            {toByte(colour.r), toByte(colour.g), toByte(colour.b), toByte(colour.a * opacity)}};
}

// A fan around the mean of the points, one triangle to a cell, since an outline may have far more
// corners than a cell holds. Every point must be in sight of that mean, or triangles would
// overlap.
void Canvas::fill(const Outline& outline, const Paint& paint) {
    Vec2 middle;
    for (int i = 0; i < outline.count; ++i) middle = middle + outline.points[i];
    middle = middle * (1 / static_cast<float>(outline.count));
    const Corner centre = cornerAt(middle, paint, 1);
    Corner last = cornerAt(outline.points[outline.count - 1], paint, 1);
    for (int i = 0; i < outline.count; ++i) {
        const Corner next = cornerAt(outline.points[i], paint, 1);
        emit({{centre, last, next}, 3});
        last = next;
    }
}

// Joins point i of one outline to point i of the other, so both need the same count and starting
// corner. Beginning with the last point closes the ring.
void Canvas::band(const Outline& inner, float innerOpacity, const Outline& outer, float outerOpacity,
                  const Paint& paint) {
    const int end = inner.count - 1;
    Corner lastInner = cornerAt(inner.points[end], paint, innerOpacity);
    Corner lastOuter = cornerAt(outer.points[end], paint, outerOpacity);
    for (int i = 0; i < inner.count; ++i) {
        const Corner nextInner = cornerAt(inner.points[i], paint, innerOpacity);
        const Corner nextOuter = cornerAt(outer.points[i], paint, outerOpacity);
        emit({{lastInner, lastOuter, nextOuter, nextInner}, 4});
        lastInner = nextInner;
        lastOuter = nextOuter;
    }
}

// What all glyphs of one pass share. text fills it for the outline and then changes it for the
// letters themselves.
struct Canvas::Lettering {
    Vec2 origin;   // in pixels
    int pixels;    // size of the images
    int outline;   // in pixels of the images
    bool aligned;  // images land on whole pixels, unscaled
    Colour colour;
    bool marked;  // colours of marks hold
};

void Canvas::text(const TextLayout& layout, Vec2 upperLeft, Colour colour, Colour outline, float outlineWidth) {
    constexpr int smallest = 4, largest = 200;
    const float scale = m_placement.scale(), wanted = layout.m_style.size * scale;
    // A text that is growing or shrinking is drawn with images of the sizes on the way, one for every 26 percent.
    const bool resting = layout.m_drawnScale == 0 || std::abs(layout.m_drawnScale - scale) < 1e-4f;
    // Remembered on the layout, so that the next drawing can tell whether the size is moving; 0
    // counts as resting. A layout drawn at alternating scales never rests.
    layout.m_drawnScale = scale;
    // Rounds to thirds of a doubling, so a moving text needs few sizes of images: a wanted size of
    // 30 uses images of 32, which letters then shrinks.
    const float near = resting ? wanted : std::exp2(std::round(std::log2(wanted) * 3) / 3);
    const int pixels = std::clamp(static_cast<int>(near + 0.5f), smallest, largest);
    const bool upright = m_placement.right.y == 0 && m_placement.down.x == 0 && m_placement.right.x > 0;
    // Only then can images be copied pixel for pixel. Turned, mirrored or moving texts, and sizes
    // at or beyond the limits, are stretched from the nearest allowed size.
    const bool aligned = resting && upright && m_placement.down.y > 0 && wanted > smallest && wanted < largest;

    const Vec2 origin = m_placement(upperLeft);
    Lettering lettering{aligned ? engine::rounded(origin) : origin, pixels, 0, aligned, outline, false};
    // The outline pass goes first so that the letters cover its inner part. It leaves marked
    // false, which gives marked glyphs the same outline colour as the rest.
    if (outline.a > 0 && outlineWidth > 0) {
        lettering.outline = std::max(1, static_cast<int>(outlineWidth * scale + 0.5f));
        letters(layout, lettering);
    }
    lettering.outline = 0;
    lettering.colour = colour;
    lettering.marked = true;
    letters(layout, lettering);
}

void Canvas::letters(const TextLayout& layout, const Lettering& lettering) {
    // Layout units for one pixel of the image. Size 20 at scale 1.5 with images of 32 gives 0.625,
    // and times the placement 0.9375, which is 30 / 32.
    const float zoom = lettering.aligned ? 1 : layout.m_style.size / static_cast<float>(lettering.pixels);
    const Vec2 right = lettering.aligned ? Vec2{1, 0} : m_placement.right * zoom;
    const Vec2 down = lettering.aligned ? Vec2{0, 1} : m_placement.down * zoom;
    for (const Glyph& glyph : layout.m_glyphs) {
        if (glyph.code <= U' ') continue;
        const GlyphAtlas::Image& image =
            m_atlas->find(glyph.code, layout.m_style.script, glyph.bold, lettering.pixels, lettering.outline);
        if (!image.page) continue;
        useTexture(*image.page);

        Colour colour = lettering.colour;
        if (glyph.coloured && lettering.marked) {
            colour = glyph.colour;
            // A marked glyph keeps its own colour but still fades along with the text.
            colour.a *= lettering.colour.a;
        }
        const std::array<uint8_t, 4> bytes{toByte(colour.r), toByte(colour.g), toByte(colour.b), toByte(colour.a)};

        Vec2 at = m_placement.right * glyph.at.x + m_placement.down * glyph.at.y;
        // Rounded apart from the origin, so the gaps between letters stay the same wherever the
        // text stands.
        if (lettering.aligned) at = engine::rounded(at);
        const Vec2 corner = lettering.origin + at + right * image.offset.x + down * image.offset.y;
        const Vec2 across = right * image.size.x, along = down * image.size.y;
        const Rect uv = image.uv;
        emit({{Corner{corner, {uv.x, uv.y}, bytes},
               {corner + across, {uv.right(), uv.y}, bytes},
               {corner + across + along, {uv.right(), uv.top()}, bytes},
               {corner + along, {uv.x, uv.top()}, bytes}},
              4});
    }
}

void Canvas::useFlat() {
    // Any page of the atlas serves flat shapes, so the current one is kept; shapes and letters on
    // it then share a batch.
    if (!m_atlas->owns(m_texture)) useTexture(m_atlas->newestPage());
}

void Canvas::useTexture(Raster& texture) {
    if (&texture == m_texture) return;
    // Must come before the change, because the waiting triangles belong to the old texture.
    flush();
    m_texture = &texture;
}

void Canvas::emit(const Cell& cell) {
    if (m_clips.empty()) return push(cell);
    const Clip& clip = m_clips.back();
    // The box around the cell settles most cases without cutting: beyond the clip or only touching
    // it, nothing is drawn; with both extremes in the full part, the cell passes unchanged.
    Vec2 low = cell.corners[0].at, high = low;
    for (int i = 1; i < cell.count; ++i) {
        const Vec2 p = cell.corners[i].at;
        low = {std::min(low.x, p.x), std::min(low.y, p.y)};
        high = {std::max(high.x, p.x), std::max(high.y, p.y)};
    }
    if (high.x <= clip.area.x || low.x >= clip.area.right() || high.y <= clip.area.y || low.y >= clip.area.top())
        return;
    if (clip.full.contains(low) && clip.full.contains(high)) return push(cell);
    emitClipped(cell, clip);
}

// Cuts the cell along the borders between its clear, fading and full parts, so that each part fades evenly.
void Canvas::emitClipped(const Cell& cell, const Clip& clip) {
    const auto between = [](const Corner& a, const Corner& b, float t) {
        Corner v{lerp(a.at, b.at, t), lerp(a.uv, b.uv, t), {}};
        for (int i = 0; i < 4; ++i) v.colour[i] = static_cast<uint8_t>(lerp<float>(a.colour[i], b.colour[i], t) + 0.5f);
        return v;
    };
    // The part of a cell on one side of a line across an axis.
    const auto side = [&](const Cell& whole, float Vec2::*axis, float limit, float sign) {
        Cell part;
        for (int i = 0; i < whole.count; ++i) {
            const Corner &a = whole.corners[i], &b = whole.corners[(i + 1) % whole.count];
            // Distances from the line, positive on the side that is kept: sign 1 keeps larger
            // coordinates, -1 smaller ones.
            const float fromA = (a.at.*axis - limit) * sign, fromB = (b.at.*axis - limit) * sign;
            if (fromA >= 0) part.add(a);
            // A new corner arises only where an edge truly crosses; a corner on the line is
            // already kept above and must not appear twice. From 2 to 6 with the limit 5, t is -3
            // / -4 = 0.75.
            if ((fromA > 0 && fromB < 0) || (fromA < 0 && fromB > 0)) part.add(between(a, b, fromA / (fromA - fromB)));
        }
        return part;
    };
    // Corners on a hard edge may lie a hair outside of it.
    const auto ramp = [](float at, const std::array<float, 4>& cuts) {
        // With cuts at 0, 10, 90 and 100, both 5 and 95 give 0.5. The second condition skips hard
        // edges, where the fade has no width to divide by.
        if (at < cuts[1] && cuts[0] < cuts[1]) return std::max((at - cuts[0]) / (cuts[1] - cuts[0]), 0.0f);
        if (at > cuts[2] && cuts[2] < cuts[3]) return std::max((cuts[3] - at) / (cuts[3] - cuts[2]), 0.0f);
        return 1.0f;
    };
    const auto cuts = [](float low, float fullLow, float fullHigh, float high) {
        // Clamping keeps the four cuts in ascending order even when nested clips leave the full
        // part outside the area.
        return std::array{low, std::clamp(fullLow, low, high), std::clamp(fullHigh, low, high), high};
    };
    const std::array xs = cuts(clip.area.x, clip.full.x, clip.full.right(), clip.area.right());
    const std::array ys = cuts(clip.area.y, clip.full.y, clip.full.top(), clip.area.top());
    for (int column = 0; column < 3; ++column) {
        // A hard edge has a strip without width. With no softness at all, only the middle of the
        // nine parts remains.
        if (xs[column] >= xs[column + 1]) continue;
        const Cell strip = side(side(cell, &Vec2::x, xs[column], 1), &Vec2::x, xs[column + 1], -1);
        if (strip.count < 3) continue;
        for (int row = 0; row < 3; ++row) {
            if (ys[row] >= ys[row + 1]) continue;
            Cell part = side(side(strip, &Vec2::y, ys[row], 1), &Vec2::y, ys[row + 1], -1);
            if (part.count < 3) continue;
            for (int i = 0; i < part.count; ++i) {
                Corner& corner = part.corners[i];
                // The fades across and down multiply, so a corner of the clip fades in both
                // directions.
                const float opacity = ramp(corner.at.x, xs) * ramp(corner.at.y, ys);
                corner.colour[3] = static_cast<uint8_t>(static_cast<float>(corner.colour[3]) * opacity + 0.5f);
            }
            push(part);
        }
    }
}

void Canvas::push(const Cell& cell) {
    const int first = static_cast<int>(m_corners.size());
    m_corners.insert(m_corners.end(), cell.corners.begin(), cell.corners.begin() + cell.count);
    // A fan from the first corner, which is right only for convex cells: four corners starting at
    // 10 give 10, 11, 12 and 10, 12, 13.
    for (int i = 2; i < cell.count; ++i) m_triangles.insert(m_triangles.end(), {first, first + i - 1, first + i});
}

void Canvas::flush() {
    // The triangles of an incomplete frame are dropped, yet the lists are emptied either way so
    // that nothing leaks into the next batch.
    if (!m_triangles.empty() && m_renderer->isWhole) m_renderer->draw(*m_texture, m_corners, m_triangles);
    m_corners.clear();
    m_triangles.clear();
}

}  // namespace engine
