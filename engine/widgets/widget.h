#pragma once

#include "engine/widgets/drawing.h"

namespace engine {

ENUM(Pivot, Center = 0, TopLeft = 1, Top = 2, TopRight = 3, Left = 4, Right = 5, BottomLeft = 6, Bottom = 7,
     BottomRight = 8)

// From 0, 0 at the lower left corner to 1, 1 at the upper right one.
Vec2 shareOf(Pivot pivot);

// A rectangle in UI units on a panel: the base of labels, sprites and everything else that players see. Its alpha
// counts for the widgets below it too.
class Widget : public Visual {
    FIELDS(Widget, Visual, m_colour, m_width, m_height, m_pivot, m_depth)
public:
    Colour colour() const { return m_colour; }
    void setColour(Colour colour) { m_colour = colour; }
    float alpha() const { return m_colour.a; }
    void setAlpha(float alpha) { m_colour.a = std::clamp(alpha, 0.f, 1.f); }
    virtual float width() { return m_width; }
    virtual float height() { return m_height; }
    virtual void setSize(float width, float height);
    Pivot pivot() const { return m_pivot; }
    virtual void setPivot(Pivot pivot) { m_pivot = pivot; }
    int depth() const { return m_depth; }
    void setDepth(int depth) { m_depth = depth; }

    // In its object's units, y up.
    Rect area();
    // Where the pivot lies in the area.
    Vec2 pivotShare() const { return shareOf(m_pivot); }

    void hold(Seen& below) const override;
    void arrange(DrawOrder& order) const override { order.depth = m_depth; }

protected:
    explicit Widget(uint8_t roles = 0) : Visual(Draws | HoldsWidgets | roles) {}
    // Its own colour, as it is drawn.
    Colour shownColour(const Seen& seen) const { return seen.shown({m_colour.r, m_colour.g, m_colour.b, 1}); }

    Colour m_colour;
    float m_width = 100;
    float m_height = 100;
    Pivot m_pivot = Pivot::Center;
    int m_depth = 0;
};

// The bounds of all widgets at an object and below it, in the units of `space`; hidden ones too unless the search
// leaves out what is switched off below the object.
Rect boundsBelow(const Object& object, const Object& space, Search search = Search::All);

// Widgets are often optional: these accept a missing one and do nothing.
void show(const Ref<Object>& object, bool shown = true);
template <class T>
void show(const Ref<T>& component, bool shown = true) {
    if (component) component->object().setActive(shown);
}
inline void hide(const auto& part) { show(part, false); }

}  // namespace engine
