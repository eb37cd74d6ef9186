#pragma once

#include <compare>
#include <functional>

#include "engine/widgets/view.h"
#include "engine/window/canvas.h"

namespace engine {

// Decides what draws in front and, just so, what takes the touch. Compared from the first member to the last.
struct DrawOrder {
    int sortingLayer = 0;
    int sortingOrder = 0;
    int panelDepth = 0;
    int depth = 0;

    friend auto operator<=>(const DrawOrder&, const DrawOrder&) = default;
};

// Sorting layers draw in the order in which they were first named; "Default" is the first.
int sortingLayerNumber(std::string_view name);

// Where a component stands in this frame, seen through one camera.
struct Seen {
    const Camera::View* view;
    Affine toWorld;
    DrawOrder order;
    float alpha = 1;        // its own and that of everything above it
    Colour brightest;       // no colour exceeds it: a disabled button greys all that lies on it
    bool forTouch = false;  // places as a finger finds them, without what a button only seems to do
    bool clipped = false;
    Rect clip;      // pixels, y down
    Vec2 softness;  // pixels

    Vec2 toPixels(Vec3 local) const {
        const Vec3 pixel = view->toScreen(toWorld.apply(local));
        return {pixel.x, pixel.y};
    }
    void limit(Colour colour);
    Colour shown(Colour colour) const;
    // Places a drawing of `width` x `height` units, y down, whose middle lies at `centre` (y up).
    Placement placement(Vec2 centre, float width, float height) const;
};

// Something that a camera shows, or that changes how what lies below it is shown.
class Visual : public Component {
    FIELDS(Visual, Component)
public:
    // Changes the state for its own object and for everything below: fades, clips, sorts.
    virtual void hold(Seen& /*below*/) const {}
    // Completes the order in which it is drawn itself.
    virtual void arrange(DrawOrder& /*order*/) const {}
    virtual void draw(Canvas& /*canvas*/, const Seen& /*seen*/) {}

protected:
    explicit Visual(uint8_t roles) : Component(roles) {}
};

// Visits the active components that a camera sees and that have one of the roles, in tree order, with their places.
void visitSeen(const Camera& camera, uint8_t roles, const std::function<void(Component&, const Seen&)>& visit);

// The active cameras from back to front.
std::vector<Ref<Camera>> camerasInOrder();

// Where a touched pixel lies in an object's units, and the other way round, seen by the front camera that shows it.
Vec2 pointOn(const Object& object, Vec2 pixel);
Vec2 pixelOf(const Object& object, Vec2 point);

// Draws what all cameras see.
void drawWorld(Canvas& canvas, Colour background);

}  // namespace engine
