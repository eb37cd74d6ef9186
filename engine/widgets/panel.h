#pragma once

#include "engine/widgets/drawing.h"

namespace engine {

// Holds widgets: decides with its depth where all of them stand, fades them together, and may cut them off at a
// rectangle.
class Panel : public Visual {
    FIELDS(Panel, Visual, m_depth, m_sortingLayer, m_sortingOrder, m_alpha, m_clips, m_clipCentre, m_clipSize,
           m_softness, m_clipOffset)
public:
    Panel() : Visual(HoldsWidgets) {}

    int depth() const { return m_depth; }
    void setDepth(int depth) { m_depth = depth; }
    // 0 leaves the order of the panel around it.
    int sortingOrder() const { return m_sortingOrder; }
    void setSortingOrder(int order) { m_sortingOrder = order; }
    float alpha() const { return m_alpha; }
    void setAlpha(float alpha) { m_alpha = std::clamp(alpha, 0.f, 1.f); }

    bool clips() const { return m_clips; }
    void setClip(Vec2 centre, Vec2 size);
    void setClipping(bool clips) { m_clips = clips; }
    Vec2 clipOffset() const { return m_clipOffset; }
    void setClipOffset(Vec2 offset);
    // Moves what it shows behind the clip, to where the panel itself then stands: the panel moves by d and its clip
    // offset by -d, and no child moves.
    void scrollTo(Vec2 position);
    void scrollBy(Vec2 way);
    Vec2 softness() const { return m_softness; }
    void setSoftness(Vec2 softness) { m_softness = softness; }
    // The rectangle that is shown, in the panel's own units, with the offset.
    Rect clipArea() const;
    // The shown size without its soft edges.
    Vec2 viewSize() const { return m_clipSize - m_softness * 2; }

    // At every move of the clip: by drags, springs and code alike.
    Signal<> clipMoved;

    void hold(Seen& below) const override;

private:
    int m_depth = 0;
    std::string m_sortingLayer;
    int m_sortingOrder = 0;
    float m_alpha = 1;
    bool m_clips = false;
    Vec2 m_clipCentre;
    Vec2 m_clipSize{400, 400};
    Vec2 m_softness;
    Vec2 m_clipOffset;
};

}  // namespace engine
