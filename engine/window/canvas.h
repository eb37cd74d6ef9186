#pragma once

#include <array>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "engine/base/math.h"
#include "engine/window/text_layout.h"

struct SDL_Window;

namespace engine {

class GlyphAtlas;
class Picture;
class Renderer;
struct Corner;
struct Raster;

// Where a drawing lands: its point (x, y) comes to `origin + right * x + down * y`, in pixels.
struct Placement {
    Vec2 origin;
    Vec2 right{1, 0};
    Vec2 down{0, 1};

    Vec2 operator()(Vec2 p) const { return origin + right * p.x + down * p.y; }
    // Pixels for one unit of the drawing.
    float scale() const;
    // Lays a drawing of `width` x `height` between three of its corners.
    static Placement between(Vec2 upperLeft, Vec2 upperRight, Vec2 lowerLeft, float width, float height);
};

// Draws a frame, in the order called, into a window or into memory. Points are pixels with y down, unless a
// placement moves, scales, turns or mirrors them.
class Canvas {
public:
    // Without a window or a display.
    Canvas(int width, int height);
    explicit Canvas(SDL_Window* window);
    ~Canvas();

    void begin(Colour background);
    // Shows the frame. Pictures drawn in it may be released afterwards.
    void end();
    // The frame as drawn so far; between `begin` and `end`.
    bool savePng(const std::string& path);

    Vec2 size() const { return m_size; }

    void place(const Placement& placement) { m_placement = placement; }
    // The pixels around an area that is drawn as things are placed now.
    Rect placed(Rect area) const;

    // Everything until `unclip` is drawn inside `area` (pixels, not placed) and inside the clips around it. It fades
    // out towards the edges over `softness` pixels across and down.
    void clip(Rect area, Vec2 softness = {});
    void unclip();

    // Corners: upper left, upper right, lower right, lower left. `uv` is the part of the picture, from 0 to 1 and y
    // down; mirrored when its width or height is negative.
    void picture(const Picture& picture, const std::array<Vec2, 4>& corners, Rect uv = {0, 0, 1, 1}, Colour tint = {});
    void picture(const Picture& picture, Rect area, Rect uv = {0, 0, 1, 1}, Colour tint = {});

    void rect(Rect area, Colour colour, float radius = 0);
    // From one colour at the upper edge to another at the lower one.
    void gradient(Rect area, Colour upper, Colour lower, float radius = 0);
    // Lies inside `area`.
    void border(Rect area, Colour colour, float thickness, float radius = 0);
    // Falls off over `blur` around the area.
    void shadow(Rect area, Colour colour, float blur, float radius = 0);
    void disc(Vec2 centre, float radius, Colour colour);
    // Corners in clockwise order, at most 32, each in sight of their middle.
    void polygon(std::span<const Vec2> corners, Colour colour);

    // `upperLeft` is the layout's corner; outline widths are in the layout's units.
    void text(const TextLayout& layout, Vec2 upperLeft, Colour colour, Colour outline = {0, 0, 0, 0},
              float outlineWidth = 0);

private:
    struct Cell;
    struct Clip;
    struct Paint;
    struct Outline;

    void fill(const Outline& outline, const Paint& paint);
    void band(const Outline& inner, float innerOpacity, const Outline& outer, float outerOpacity, const Paint& paint);
    void fillSmoothly(Rect area, float radius, const Paint& paint);
    float fringe() const;
    bool fillAligned(Rect area, const Paint& paint);
    Corner cornerAt(Vec2 point, const Paint& paint, float opacity) const;

    struct Lettering;
    void letters(const TextLayout& layout, const Lettering& lettering);

    void useFlat();
    void useTexture(Raster& texture);
    void emit(const Cell& cell);
    void emitClipped(const Cell& cell, const Clip& clip);
    void push(const Cell& cell);
    void flush();

    std::shared_ptr<Renderer> m_renderer;
    std::unique_ptr<GlyphAtlas> m_atlas;
    Vec2 m_size;
    Placement m_placement;
    std::vector<Clip> m_clips;
    Raster* m_texture = nullptr;
    std::vector<Corner> m_corners;
    std::vector<int> m_triangles;
};

}  // namespace engine
